// The jockey's face on a horse's badge, which reacts to the result.
namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Shows a jockey's face and moves it to fit a mood. PlayResult and ResetAnimation both go through
/// Show, which swaps the picture and triggers the state named after the mood; that state then calls
/// Pose with its progress.
/// </summary>
public sealed class RiderProfileView(HorseData horse) : Component
{
    private readonly Image _face = new(horse.Jockey.Face(Mood.Idle));
    private readonly PoseAnimator _animator = new();

    public Mood Mood { get; private set; }

    public static SceneObject Build(HorseData horse)
    {
        var view = new RiderProfileView(horse);
        // State names must equal the names of Mood, which Show passes as triggers. Idle time grows
        // with the horse's number, so neighbours drift apart. Losing doesn't loop: it slows
        // towards -13 degrees and 5 units down.
        view._animator.States.AddRange(
            new(nameof(Mood.Idle), 2.4f + 0.23f * horse.Number, time => view.Pose(3 * MathF.Sin(MathF.Tau * time), 0)) { Loops = true },
            new(nameof(Mood.Win), 0.7f, time => view.Pose(9 * MathF.Sin(MathF.Tau * time), 14 * MathF.Abs(MathF.Sin(MathF.Tau * time)))) { Loops = true },
            new(nameof(Mood.Lose), 0.4f, time => view.Pose(-13 * time * (2 - time), -5 * time)));
        return new SceneObject("Profile") { Size = new Vector2(108) }
            .With(view)
            .With(view._animator)
            .With(new SceneObject("Jockey").With(view._face).Stretch());
    }

    public void PlayResult(bool isWinner) => Show(isWinner ? Mood.Win : Mood.Lose);

    public void ResetAnimation() => Show(Mood.Idle);

    private void Show(Mood mood)
    {
        Mood = mood;
        _face.Picture = horse.Jockey.Face(mood);
        _animator.SetTrigger(mood.ToString());
    }

    private void Pose(float degrees, float rise)
    {
        _face.Object.Rotation = degrees;
        _face.Object.Position = new Vector2(0, rise);
    }
}
