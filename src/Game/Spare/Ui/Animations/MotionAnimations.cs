// Animations that move an object to or from its original position.
namespace Orvel.Ui.Animations;

/// <summary>Slides an object in from an offset to its original position, or out to the offset.</summary>
public class MotionAnimation : BaseRectAnimation
{
    public virtual Vector2 FromAnchoredPosition { get; init; }

    /// <summary>True to slide the object in, false to slide it out.</summary>
    public bool IsIn { get; init; }

    /// <summary>True to move by <see cref="FromAnchoredPosition"/> from the starting point, instead of to a fixed end.</summary>
    public bool IsRelative { get; init; }

    /// <summary>Moves only horizontally.</summary>
    public bool KeepY { get; init; }

    protected override Sequence CreateSequence()
    {
        SceneObject target = TargetRect;
        Vector2 offset = FromAnchoredPosition, home = OriginalAnchoredPosition;
        (target.Position, Vector2 end) = (IsIn, IsRelative) switch
        {
            (true, true) => (target.Position, target.Position + offset),
            (true, false) => (home + offset, home),
            (false, true) => (home, home + offset),
            (false, false) => (target.Position, home + offset),
        };
        return Looped(KeepY ? target.MoveXTo(end.X, Duration) : target.MoveTo(end, Duration));
    }
}

public class LoopedMotionAnimation : MotionAnimation
{
    public LoopedMotionAnimation() => Loop = -1;
}

/// <summary>A looped movement by a random distance, which is chosen at each start and kept for all loops.</summary>
public sealed class LoopedRandomizedMotionAnimation : LoopedMotionAnimation
{
    public Vector2 MinAnchoredPosition { get; init; }
    public Vector2 MaxAnchoredPosition { get; init; }

    public override Vector2 FromAnchoredPosition =>
        new(Rng.Range(MinAnchoredPosition.X, MaxAnchoredPosition.X), Rng.Range(MinAnchoredPosition.Y, MaxAnchoredPosition.Y));
}

/// <summary>Moves an object between two positions, each relative to its anchor in the parent.</summary>
public sealed class AnchorPositionAnimation : BaseRectAnimation
{
    [Flags]
    public enum AnimationType { None = 0, From = 1, To = 2, Both = 3 }

    /// <summary>Says which of From and To are used. The object's original position replaces an unused one.</summary>
    public AnimationType Type { get; init; } = AnimationType.Both;

    public Vector2 From { get; init; }
    public Vector2 To { get; init; }
    public bool SetStartPosition { get; init; }

    protected override Sequence CreateSequence()
    {
        if (SetStartPosition)
            TargetRect.Position = Type.HasFlag(AnimationType.From) ? From : OriginalAnchoredPosition;
        return Looped(TargetRect.MoveTo(Type.HasFlag(AnimationType.To) ? To : OriginalAnchoredPosition, Duration));
    }
}
