// Animation of a padlock that breaks open, for everything the player unlocks.
namespace Orvel.Meta;

public static class LockAnimation
{
    /// <param name="opened">Called when the lock breaks, to reveal what was locked.</param>
    public static Sequence Open(SceneObject padlock, Action opened)
    {
        Tween.Kill(padlock);
        Vector2 home = padlock.Position;
        padlock.Scale = Vector2.One;
        padlock.Rotation = 0;
        var sequence = new Sequence();
        sequence.Insert(0, padlock.ShakePosition(5, 0.3f, 15));
        sequence.Insert(0, padlock.PunchScale(0.3f, 0.4f));
        sequence.Insert(0.4, padlock.ScaleTo(1.3f, 0.2f).Ease(Ease.OutBack));
        sequence.Insert(0.6, padlock.ScaleTo(0, 0.4f).Ease(Ease.InBack));
        sequence.Insert(0.6, padlock.MoveYTo(home.Y + 50, 0.4f).Ease(Ease.InBack));
        // Call `opened` when the padlock is largest: Ease.InBack enlarges it briefly before shrinking it.
        sequence.Insert(0.75, opened);
        return (Sequence)sequence.For(padlock).Done(() => padlock.Position = home);
    }
}
