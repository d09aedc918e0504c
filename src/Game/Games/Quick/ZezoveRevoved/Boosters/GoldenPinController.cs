// The golden pin, a booster that stabs the tapped bubble.
using Orvel.Ui.Pooling;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Plays a short stab at a bubble with pins taken from a pool. PlayPinAnimation puts a pin beside
/// the bubble in the same parent and tweens it inwards from a random side, then ReleasePin hides it
/// and takes it back under this object. OnCreated must run first, because it creates the pool.
/// </summary>
public sealed class GoldenPinController : OrvelBehaviour
{
    private const int InitialPoolSize = 10, MaxPoolSize = 15;
    private const float StartOffset = 60, EdgeInsetRatio = 0.1f, StabDuration = 0.08f, HoldDuration = 0.1f, FadeDuration = 0.15f;

    private ObjectPool<Image> _pool = null!;

    public new bool IsActive => Account.GetUsage(Configs.GoldenPinModel).IsActive;

    public void PlayPinAnimation(Bubble bubble)
    {
        SceneObject pin = _pool.GetObject()!.Object;
        // An earlier sequence still running on this pin would also move it, and its Done would
        // hide it mid-stab.
        Tween.Kill(pin);
        float degrees = Rng.Range(0f, 360f);
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        Vector2 outward = new(cos, sin);
        Vector2 centre = bubble.Object.Position;
        pin.SetParent(bubble.Object.Parent, keepWorld: false);
        // Once the pin is the last sibling, moving it can't shift the bubble's index, which is
        // read next.
        pin.MoveToFront();
        pin.SiblingIndex = bubble.Object.SiblingIndex + 1;
        pin.Position = centre + outward * (bubble.Radius + StartOffset);
        // For a pin coming from above, degrees is 90, and a rotation of 180 turns its tip down
        // towards the centre.
        pin.Rotation = degrees + 90;
        pin.Scale = Vector2.One;
        pin.Alpha = 0;
        // With a radius of 98, the tip travels from 158 to 88.2 units from the centre.
        new Sequence()
            .Append(pin.MoveTo(centre + outward * bubble.Radius * (1 - EdgeInsetRatio), StabDuration).Ease(Ease.OutQuad))
            .Join(pin.FadeTo(1, StabDuration / 2))
            .Append(pin.PunchScale(0.15f, HoldDuration, 6, 0.5f))
            .Append(pin.FadeTo(0, FadeDuration))
            .For(pin).Done(() => ReleasePin(pin));
        Sounds.Play(BubbleSounds.Pin);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pool = new ObjectPool<Image>(BuildPin, Object, InitialPoolSize, MaxPoolSize);
    }

    protected override void OnDeactivated()
    {
        _pool.ResetPool(static pin => Tween.Kill(pin.Object));
        base.OnDeactivated();
    }

    // The pin points up, and its pivot is the tip.
    private static SceneObject BuildPin()
    {
        SceneObject pin = ReefArt.Part("pin", 1.1f).Named("Pin");
        pin.Pivot = new Vector2(0.5f, 1);
        return pin;
    }

    private void ReleasePin(SceneObject pin)
    {
        pin.Active = false;
        pin.SetParent(Object, keepWorld: false);
    }
}
