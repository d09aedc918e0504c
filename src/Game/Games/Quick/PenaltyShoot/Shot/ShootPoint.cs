// A target in the goal that shows its multiplier and takes the player's tap.
using Orvel.Ui.Stating;

namespace Orvel.Games.Quick.PenaltyShoot;

public enum ShootPointVisuals { Default = 0, Golden = 1 }

public readonly record struct PenaltyShootRequestEvent(ShootPoint ShootPoint) : IEvent
{
    public string EventName => EventNames.PenaltyShootRequest;
}

public sealed class ShootPoint : OrvelBehaviour
{
    private readonly StateBy<ShootPointVisuals> _visualState = [];
    private SceneObject _face = null!, _guard = null!;
    private Label _text = null!;

    public int Id { get; private init; }
    public ShootPointModel Model { get; private set; } = null!;

    /// <summary>Payout multiplier for a goal at this target, higher during the golden goal booster.</summary>
    public float Multiplier { get; private set; }

    public static SceneObject Build(int id)
    {
        var point = new ShootPoint { Id = id };
        SceneObject plain = PenaltyArt.Part("target"), golden = PenaltyArt.Part("target-gold");
        point._visualState.Add(ShootPointVisuals.Default, plain);
        point._visualState.Add(ShootPointVisuals.Golden, golden);
        SceneObject text = Make.Text("", 42, weight: 800, outline: 4, outlineColor: PenaltyArt.Navy).Stretch(18, 0, 18, 0).Out(out point._text);
        point._text.AutoShrink = true;
        point._guard = Make.Icon("lock", 50).At(0, 34);
        point._face = new SceneObject("Face") { Size = plain.Size, Cached = true }.With(plain, golden, text, point._guard);
        var button = new Button { Clicked = point.OnShoot };
        button.Pressed += () => point.Show(0.88f, 0.04f);
        button.Released += () => point.Show(1);
        return new SceneObject($"Target{id}") { Size = new Vector2(140), Active = false, Components = { point, button } }.With(point._face);
    }

    /// <param name="isGuarded">True if a goalkeeper frozen in ice blocks this target, so that no shot at it can score.</param>
    public void Configure(ShootPointModel model, ShootPointVisuals visuals, bool isGuarded)
    {
        Model = model;
        Multiplier = visuals == ShootPointVisuals.Golden ? model.GoldenGoalMultiplier : model.Multiplier;
        _text.Text = FormattableString.Invariant($"x{Multiplier:0.##}");
        // No shot at a guarded target can score, so show a lock there instead of the multiplier.
        _visualState.IntState = isGuarded ? -1 : (int)visuals;
        _guard.Active = isGuarded;
        _text.Object.Active = !isGuarded;
        Object.Active = true;
    }

    /// <summary>Animates the target to this scale; 0 hides it.</summary>
    public void Show(float scale, float seconds = 0.22f)
    {
        Tween.Kill(_face);
        _face.ScaleTo(scale, seconds).Ease(scale >= 1 ? Ease.OutBack : Ease.OutQuad);
    }

    private void OnShoot() => new PenaltyShootRequestEvent(this).Raise();
}
