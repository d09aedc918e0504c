// A pose of the smith, and the key poses that his animations blend between.
namespace Orvel.Games.Ladder.Forge;

/// <summary>Positions are in board coordinates, angles in degrees, counter-clockwise.</summary>
/// <param name="Hand">The hand with the hammer; `Elbow` belongs to the same arm.</param>
/// <param name="Hammer">At 0, the handle is level and the hammer's face points down.</param>
/// <param name="Grip">The hand with the sword; `GripElbow` belongs to the same arm.</param>
/// <param name="Frown">Negative raises the eyebrows in worry.</param>
internal readonly record struct SmithPose(
    Vector2 Elbow, Vector2 Hand, float Hammer, Vector2 GripElbow, Vector2 Grip, float Sword = 0,
    float Crouch = 0, float Lean = 0, float Nod = 0, float Tilt = 0,
    Vector2 Gaze = default, float Lid = 0, float Frown = 0, float Mouth = 0, float Smile = 0, float Soot = 0) : IPose
{
    public static readonly SmithPose Ready = new(
        Elbow: new(300, 596), Hand: new(226, 510), Hammer: 94, GripElbow: new(846, 574), Grip: new(880, 702),
        Gaze: new(-0.3f, 0.9f), Lid: 0.12f, Frown: 0.15f, Mouth: 0.3f, Smile: 0.45f);

    /// <summary>A short crouch, just before the smith raises the hammer or the sword.</summary>
    public static readonly SmithPose Dipped = Ready with
    {
        Elbow = new(300, 616),
        Hand = new(240, 570),
        Hammer = 78,
        Crouch = 20,
        Lean = -1.5f,
        Nod = 8,
        Frown = 0.8f,
        Mouth = 0,
        Smile = 0,
    };

    public static readonly SmithPose Raised = Ready with
    {
        Elbow = new(272, 414),
        Hand = new(362, 312),
        Hammer = 166,
        GripElbow = new(822, 564),
        Crouch = -22,
        Lean = -5,
        Nod = -4,
        Tilt = -5,
        Lid = 0.1f,
        Frown = 1,
        Mouth = 0.35f,
        Smile = 0,
    };

    public static readonly SmithPose Struck = Ready with
    {
        Elbow = new(250, 580),
        Hand = new(322, 604),
        Hammer = 0,
        GripElbow = new(858, 584),
        Grip = new(880, 708),
        Crouch = 36,
        Lean = 4,
        Nod = 12,
        Tilt = 5,
        Lid = 0.85f,
        Frown = 1,
        Mouth = 0.6f,
    };

    public static readonly SmithPose Pleased = Ready with
    {
        Elbow = new(274, 544),
        Hand = new(230, 452),
        Hammer = 99,
        Crouch = -18,
        Nod = -8,
        Tilt = 6,
        Frown = -0.3f,
        Mouth = 1,
        Smile = 1,
    };

    public static readonly SmithPose Proud = Pleased with
    {
        Elbow = new(276, 560),
        Hand = new(226, 470),
        GripElbow = new(822, 640),
        Grip = new(916, 730),
        Sword = -90,
        Lean = 2,
        Tilt = 7,
    };

    public static readonly SmithPose Shocked = Ready with
    {
        Elbow = new(268, 540),
        Hand = new(226, 446),
        Hammer = 101,
        GripElbow = new(862, 540),
        Grip = new(920, 440),
        Sword = -50,
        Crouch = -24,
        Nod = -14,
        Gaze = default,
        Lid = -0.35f,
        Frown = -1,
        Mouth = 1,
        Smile = 0,
        Soot = 1,
    };

    public static readonly SmithPose Dejected = Ready with
    {
        Elbow = new(296, 610),
        Hand = new(250, 706),
        Hammer = 108,
        GripElbow = new(826, 612),
        Grip = new(850, 730),
        Crouch = 34,
        Nod = 16,
        Tilt = -7,
        Lid = 0.45f,
        Frown = -1,
        Mouth = 0,
        Smile = 0,
        Soot = 1,
    };
}
