// Announces how many free balls are dropping.
namespace Orvel.Games.Plinko;

public sealed class FreeBallsEffects : OrvelBehaviour
{
    private const float Seconds = 1.3f;

    private readonly SceneObject _number = Make.Text("", 150, Look.Bright, weight: 800, outline: 8);
    private readonly SceneObject _emblem = BoosterArt.Emblem("FREE_BALLS.TITLE", BoosterArt.FreeBallsColor, -130);

    /// <summary>
    /// The component makes its number and emblem in its own fields, so it must exist before the
    /// tree is put together from them.
    /// </summary>
    public static SceneObject Build()
    {
        var effects = new FreeBallsEffects();
        return new SceneObject("FreeBalls") { Components = { effects }, Children = { effects._emblem.With(effects._number) } };
    }

    protected override void OnActivated() => ListenWhileActive<FreeBallsEarnedEvent>(earned =>
    {
        // The number is a child of the emblem, so the flare on the emblem shows it too; the text
        // is set first so that no old count appears.
        _number.Require<Label>().Text = $"{earned.BallCount}";
        Sounds.Play(PlinkoSounds.FreeBalls);
        BoosterArt.Flare(_emblem, Seconds);
    });
}
