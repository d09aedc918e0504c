// The raccoon who runs the kiosk and reacts to the player's scratching.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Quick.Scratch;

/// <summary>The object's origin is on the counter, in front of the raccoon's chest.</summary>
public sealed class Raccoon : Component
{
    /// <summary>
    /// Names of animator states as well as arguments for SetMood, so a new mood needs both a
    /// constant here and a PoseState in the constructor.
    /// </summary>
    public const string Gasp = "Gasp", Cheer = "Cheer", Sigh = "Sigh";

    private const string Idle = "Idle";
    /// <summary>
    /// Height of the neck above the body's origin. The scene measures upwards and the canvas
    /// downwards, so PaintPortrait uses it with a minus sign.
    /// </summary>
    private const float NeckY = 78;

    private readonly PoseAnimator _animator;
    private SceneObject _body = null!, _tail = null!, _leftArm = null!, _rightArm = null!;
    private SceneObject _head = null!, _cap = null!, _face = null!;

    /// <summary>
    /// The pose on screen. OnUpdate moves it towards _targetPose, which the animator's states set,
    /// so a change of mood glides instead of jumping.
    /// </summary>
    private Pose _pose = new(Eyes: 1);
    private Pose _targetPose;
    /// <summary>
    /// _gaze.X runs from -1 for left to 1 for right, and _gaze.Y from 0 for straight ahead to 1 for
    /// down at the card. _watchedPoint is in the raccoon's local coordinates.
    /// </summary>
    private Vector2 _gaze, _watchedPoint;
    /// <summary>
    /// Starting at -10 keeps IsWatching false at first: at age 0 the difference is 10, not less
    /// than 1.
    /// </summary>
    private float _age, _watchedAt = -10;

    /// <summary>
    /// The states only write _targetPose. Gasp ducks briefly before it stretches (-14, then 16),
    /// and Sigh does the reverse (8, then -24). Each of the moods leads back to Idle, so nobody has
    /// to end one. While the raccoon watches, Idle leans 10 lower, so its rise swings between -13
    /// and -7.
    /// </summary>
    private Raccoon() => _animator = new PoseAnimator
    {
        States =
        {
            new PoseState(Idle, 3, t => _targetPose = new(3 * float.SinPi(2 * t) - (IsWatching ? 10 : 0), 0, 0.1f, 0.9f)) { Loops = true },
            new PoseState(Gasp, 0.7f, t => _targetPose = new(t < 0.12f ? -14 : 16, 0.14f, 0.75f, 1.15f)) { Next = static () => Idle },
            new PoseState(Cheer, 2.2f, t => _targetPose = CheerPose(t)) { Next = static () => Idle },
            new PoseState(Sigh, 1.3f, t => _targetPose = new(t < 0.12f ? 8 : -24, -0.05f, -1, 0.5f)) { Next = static () => Idle },
        },
    };

    private bool IsWatching => _age - _watchedAt < 1;

    public static SceneObject Build()
    {
        // The instance must exist before its parts, because the face's painter is bound to its
        // PaintFace method.
        var raccoon = new Raccoon();
        raccoon._head = new SceneObject("Head").With(
            Kiosk.Part("raccoon-head").At(0, 92),
            raccoon._face = new SceneObject("Face") { Components = { new Painter(raccoon.PaintFace) { MaxOverflow = 110 } } }.At(0, 76),
            raccoon._cap = Kiosk.Part("raccoon-cap"));
        raccoon._body = new SceneObject("Body").With(
            raccoon._tail = Hinged("raccoon-tail", 0.1f, 0.1f).At(110, -30),
            Kiosk.Part("raccoon-body").At(0, 10),
            raccoon._head);
        // The arms hang on the root and not on the body, so they stay in place when the body sways
        // with the gaze.
        return new SceneObject("Raccoon") { Components = { raccoon._animator, raccoon } }.With(
            raccoon._body,
            raccoon.Arm(-1, out raccoon._leftArm),
            raccoon.Arm(1, out raccoon._rightArm));
    }

    /// <summary>Paints the cheering raccoon, for the game's picture in the list of games.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        canvas.DrawStanding("raccoon-tail", 190, 20);
        canvas.DrawStanding("raccoon-body", 0, 80);
        canvas.DrawStanding("raccoon-head", 0, -NeckY + 28);
        canvas.DrawStanding("raccoon-cap", 0, -NeckY - 128);
        canvas.Save();
        canvas.Translate(0, -NeckY - 76);
        // A temporary raccoon without scene objects is enough here, because PaintFace reads only
        // the pose, gaze and age. At age 0 it doesn't blink, and a mouth of 0.8 is painted open.
        new Raccoon { _pose = new(Mouth: 0.8f, Eyes: 1) }.PaintFace(canvas, 0, 0);
        canvas.Restore();
    }

    public void SetMood(string mood) => _animator.Play(mood);

    public void Watch(Vector2 worldPosition)
    {
        // Converted once, at the time of the call. Each call restarts the period in which
        // IsWatching is true.
        _watchedPoint = Object.ToLocal(worldPosition);
        _watchedAt = _age;
    }

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        float smoothing = SmoothingFactor(16);
        // A point 170 to the right gives a gaze of 0.5, and anything beyond 340 counts as 1.
        // Without a recent point, the raccoon looks straight ahead or along the street.
        Vector2 targetGaze = IsWatching ? new(Math.Clamp(_watchedPoint.X / 340, -1, 1), 1) : new(IdleGazeX(), 0);
        _pose = _pose.Towards(_targetPose, smoothing);
        _gaze = Vector2.Lerp(_gaze, targetGaze, 0.7f * smoothing);

        _body.Position = new Vector2(8 * _gaze.X, 0.6f * _pose.Rise);
        // The head is a child of the body, so the movements add up: 0.6 and 0.4 make the full
        // rise, and a gaze of 1 shifts the head by 8 + 10 = 18.
        _head.Position = new Vector2(10 * _gaze.X, NeckY + 0.4f * _pose.Rise);
        _head.Rotation = -5 * _gaze.X;
        // The cap lifts off the head when the raccoon stretches, but the limit of 0 stops it from
        // sinking into the head when it ducks.
        _cap.Position = new Vector2(0, 178 + 0.5f * Math.Max(0, _pose.Rise));
        _tail.Rotation = 7 * MathF.Sin(1.8f * _age) + 0.4f * _pose.Rise;
        // Both arms get the same values, since the left shoulder's negative scale mirrors them.
        _leftArm.Rotation = _rightArm.Rotation = 84 * _pose.Arms;
        _leftArm.Position = _rightArm.Position = new Vector2(78 + 16 * _pose.Arms, 62 + 0.5f * _pose.Rise);
        _face.Invalidate();
    }

    /// <summary>
    /// After a short crouch, the absolute sine gives five hops, with peaks of 36 at t = 0.1, 0.3
    /// and so on up to 0.9. Shut eyes with a wide open mouth make PaintEye draw laughing arcs.
    /// </summary>
    private static Pose CheerPose(float t) => t < 0.05f
        ? new(-24, 0, 0, 0.4f)
        : new(36 * MathF.Abs(float.SinPi(5 * t)), 0.92f + 0.1f * float.SinPi(10 * t), 1, 0);

    private static SceneObject Hinged(string name, float x, float y)
    {
        SceneObject limb = Kiosk.Part(name);
        limb.Pivot = new Vector2(x, y);
        return limb;
    }

    // Draws the upper half of an oval if the height is positive, else the lower half.
    private static void HalfOval(SKCanvas canvas, float x, float y, float radius, float height, uint color) =>
        canvas.Arc(new SKRect(x - radius, y - MathF.Abs(height), x + radius, y + MathF.Abs(height)), height > 0 ? 195 : 15, 150, new(color), 7);

    // Now and then the raccoon looks down the street, to the left or to the right.
    private float IdleGazeX() => _age % 9 > 6.5f ? MathF.Sign(_age % 18 - 9) : 0;

    /// <summary>
    /// Returns the shoulder, but hands out the arm inside it, which OnUpdate can then move without
    /// disturbing the mirroring.
    /// </summary>
    private SceneObject Arm(int side, out SceneObject arm) =>
        new SceneObject("Shoulder") { Scale = new Vector2(side, 1) }.With(arm = Hinged("raccoon-arm", 0.22f, 0.74f));

    private void PaintFace(SKCanvas canvas, float width, float height)
    {
        float mouth = _pose.Mouth;
        // Shuts the eyes for the last 0.12 of every 3.7 seconds.
        bool isBlinking = _age % 3.7f > 3.58f;
        float open = isBlinking ? 0 : _pose.Eyes;
        PaintEye(canvas, -54, open);
        PaintEye(canvas, 54, open);
        // The mouth has three shapes: above 0.3 an oval that grows with the value, below -0.3 a
        // single arc with its corners down, and in between two small arcs that form a smile.
        // Idle's 0.1 therefore smiles.
        if (mouth > 0.3f)
        {
            canvas.Oval(0, 58 + 5 * mouth, 12 + 13 * mouth, 18 * mouth, new(0xFF4A1226));
            canvas.Oval(0, 58 + 14 * mouth, 14 * mouth, 8 * mouth, new(0xFFFF7A8E));
        }
        else if (mouth < -0.3f)
        {
            HalfOval(canvas, 0, 70, 20, 12, 0xFF2A2438);
        }
        else
        {
            HalfOval(canvas, -15, 49, 15, -13, 0xFF2A2438);
            HalfOval(canvas, 15, 49, 15, -13, 0xFF2A2438);
        }
        canvas.Oval(3 * _gaze.X, 33, 20, 14, new(0xFF1E1A2C));
        canvas.Oval(3 * _gaze.X - 6, 28, 7, 3.5f, new(0xFFB8B4D0));
    }

    private void PaintEye(SKCanvas canvas, float x, float open)
    {
        if (open < 0.3f)
        {
            // An almost shut eye is a single line, arched upwards in laughter and downwards in a
            // blink or a sigh.
            HalfOval(canvas, x, 4, 20, _pose.Mouth > 0.5f ? 18 : -6, 0xFFFFFFFF);
            return;
        }
        // Only values above 1 enlarge the eye, as in a gasp with 1.15. Smaller ones lower the lid
        // instead, through the clip below.
        float size = Math.Max(1, open);
        Vector2 pupil = new Vector2(x, -2) + 8 * _gaze;
        canvas.Save();
        // The clip's top edge is the eyelid. At 1 it lies at -32, above the white's top at -28,
        // and at 0.5 it lies at -3 and hides the upper half.
        canvas.ClipRect(new SKRect(x - 30, 26 - 58 * open, x + 30, 34));
        canvas.Oval(x, -2, 24 * size, 26 * size, SKColors.White);
        canvas.Oval(pupil.X, pupil.Y, 16, 17, new(0xFF8A4E1C));
        canvas.Oval(pupil.X, pupil.Y, 11, 12, new(0xFF1A1030));
        canvas.Oval(pupil.X - 5, pupil.Y - 6, 5, 5, SKColors.White);
        canvas.Restore();
    }

    /// <summary>A pose of the raccoon.</summary>
    /// <param name="Rise">How far the raccoon stretches upwards, in canvas units; negative if it ducks.</param>
    /// <param name="Arms">0 if the arms hang down, 1 if they are raised.</param>
    /// <param name="Mouth">-1 for sad, 0 for a smile, 1 for wide open.</param>
    /// <param name="Eyes">0 for shut, 1 for open.</param>
    private readonly record struct Pose(float Rise = 0, float Arms = 0, float Mouth = 0, float Eyes = 0) : IPose;
}
