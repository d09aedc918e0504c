// The settings of a tutorial's pointer: its type, and its position around the target.
namespace Orvel.Tutorial;

public enum TutorialPointerType { None = 0, Arrow = 1, Hand = 2, Swipe = 3, MoveAndClick = 4 }

public enum ArrowPointerColor { Blue = 0, Green = 1, Pink = 2, Yellow = 3 }

/// <param name="Angle">Side of the target on which the pointer appears, in degrees clockwise from the top.</param>
/// <param name="RadiusOffset">Distance between the pointer and the target's edge; negative is inside.</param>
public record PointerArgs(
    TutorialPointerType PointerType = TutorialPointerType.Arrow,
    Vector2 Offset = default, float Angle = 0, float RadiusOffset = 0, bool FaceCenter = true,
    ArrowPointerColor ArrowPointerColor = ArrowPointerColor.Blue)
{
    /// <summary>A hand that taps a button on its right side, 100 units inside the edge.</summary>
    public static PointerArgs Hand { get; } = new(TutorialPointerType.Hand, Angle: 90, RadiusOffset: -100);
}

/// <param name="MoveFromOffset">The hand's starting point, relative to the place where it taps.</param>
public sealed record MoveAndClickArgs(
    Vector2 Offset = default, float Angle = 0, float RadiusOffset = 0, bool FaceCenter = true,
    Vector2 MoveFromOffset = default, float MoveDuration = 0.5f, float StayDuration = 0.2f)
    : PointerArgs(TutorialPointerType.MoveAndClick, Offset, Angle, RadiusOffset, FaceCenter);

/// <param name="RadiusOffset">Distance from the target's edge to the swipe's start; exactly 0 starts at the centre instead.</param>
public sealed record SwipeArgs(SwipePathModel SwipePath, Vector2 Offset = default, float RadiusOffset = 0)
    : PointerArgs(TutorialPointerType.Swipe, Offset, SwipePath.Angle ?? 0, RadiusOffset, FaceCenter: false)
{
    /// <param name="swipeAngle">In degrees counter-clockwise: 0 to the right, 90 up.</param>
    public SwipeArgs(float swipeAngle, float swipeDistance, Vector2 offset = default, float radiusOffset = 0)
        : this(new SwipePathModel(swipeAngle, swipeDistance), offset, radiusOffset) { }
}
