// Turns a clock's hand by 90 degrees each second.
namespace Orvel.Meta.EndlessChain;

/// <summary>
/// Plays one endless sequence on its object while active: four half-second turns, each followed by
/// a half-second rest, ending at -360, which looks like the 0 it restarts from.
/// </summary>
public sealed class ClockAnimation : Component
{
    public void Play()
    {
        Tween.Kill(Object);
        Object.Rotation = 0;
        var turn = new Sequence();
        for (int quarter = 1; quarter <= 4; quarter++)
            turn.Append(Object.RotateTo(-90 * quarter, 0.5f).Ease(Ease.OutElastic, 0.7f)).Interval(0.5);
        turn.Loops(-1).For(Object);
    }

    protected override void OnActivated() => Play();

    protected override void OnDeactivated() => Tween.Kill(Object);
}
