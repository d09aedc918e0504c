// The multiplier of Ice Fishing, which climbs on after the player has cashed out.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve.IceFishing;

/// <param name="caught">Label that shows the multiplier of a cash-out, then drops away.</param>
public sealed class IceFishingMultiplierController(Label caught) : MultiplierController
{
    private const float MoveY = 100, Duration = 0.45f, PopScale = 1.15f, SmallScale = 0.5f, SmallRise = 46;

    public static readonly Color Pale = new(0xFFB8DCF4);

    private Tween? _catch;

    /// <summary>Raised after the animation of a catch, which is this game's cash-out, with its multiplier.</summary>
    public event Action<float>? CatchShown;

    /// <summary>Raised after a cash-out, when the multiplier reaches the crash point.</summary>
    public event Action<float>? CrashPointReached;

    public bool IsCaught { get; private set; }

    public void Appear()
    {
        Object.Position = Vector2.Zero;
        Object.Scale = new Vector2(0.4f);
        Object.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }

    public void PlayCatchAnimation(float multiplier)
    {
        SceneObject label = caught.Object;
        OnReset();
        IsCaught = true;
        caught.Text = MultiplierText(multiplier);
        label.Position = Object.Position;
        label.Active = true;
        _catch = new Sequence()
            .Append(label.MoveYTo(label.Position.Y - MoveY, Duration).Ease(Ease.OutCubic))
            .Join(Object.ScaleTo(SmallScale, Duration / 2).Ease(Ease.OutCubic))
            .Join(Object.MoveYTo(SmallRise, Duration / 2).Ease(Ease.OutCubic))
            .Append(label.ScaleTo(PopScale, 0.35f * Duration).Ease(Ease.OutBack))
            .Append(label.ScaleTo(1, 0.25f * Duration).Ease(Ease.OutSine))
            .For(this)
            .Done(() =>
            {
                label.Active = false;
                CatchShown?.Invoke(multiplier);
            });
    }

    public override void OnColorUpdate(Color color, float progress) => base.OnColorUpdate(IsCaught ? Pale : color, progress);

    public override void OnPulse(int phaseIndex) => base.OnPulse(IsCaught ? 0 : phaseIndex);

    protected override void OnCreated()
    {
        base.OnCreated();
        Crashed += () =>
        {
            // If the player hasn't cashed out, keep the message that the fish got away.
            if (!IsCaught)
                return;
            SetState(MultiplierState.Running);
            Text.Text = "";
            CrashPointReached?.Invoke(Value);
        };
    }

    protected override void OnReset()
    {
        _catch?.Kill();
        Tween.Kill(Object);
        IsCaught = false;
        caught.Object.Active = false;
        caught.Object.Scale = Vector2.One;
    }
}
