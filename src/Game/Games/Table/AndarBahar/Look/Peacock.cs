// Animated figure of the dealer: a peacock in a turban that flicks the cards.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Table.AndarBahar.TerraceArt;

namespace Orvel.Games.Table.AndarBahar;

/// <summary>The object's origin is where the table's edge crosses the peacock's body.</summary>
public sealed class Peacock : Component
{
    /// <summary>
    /// Names of the animator's states, as passed to Act. Each needs an entry in the constructor's
    /// list.
    /// </summary>
    public const string Idle = "Idle", DealLeft = "DealLeft", DealRight = "DealRight", Cheer = "Cheer", Regret = "Regret";

    public const float PackHeight = 96;

    public static readonly Vector2 PackPlace = new(0, 66);

    private const float NeckY = 196, FaceY = 46;

    private static readonly Vector2 s_shoulder = new(74, 116);

    private readonly SceneObject _train = Jointed("peacock-train", 0.5f, 0.08f), _innerTrain = Jointed("peacock-inner-train", 0.5f, 0.1f);
    private readonly SceneObject _leftWing = Jointed("peacock-wing", 0.14f, 0.5f), _rightWing = Jointed("peacock-wing", 0.14f, 0.5f);
    private readonly SceneObject _body = new("Body");
    private readonly SceneObject _head = new("Head");
    private readonly SceneObject _crest = Jointed("peacock-crest", 0.5f, 0.05f);
    private readonly SceneObject _pupils = Part("peacock-pupils");
    private readonly SceneObject _jaw = Part("peacock-jaw");
    private readonly SceneObject _shutEyes = Part("peacock-shut-eyes"), _sadEyes = Part("peacock-sad-eyes");
    private readonly PoseAnimator _animator;
    /// <summary>
    /// Current values of the pose, which Follow moves towards the targets frame by frame. They
    /// outlive a change of state, so a new pose starts from wherever the last one got to. The
    /// spread starts at 1, its resting value, or the train would grow from nothing.
    /// </summary>
    private float _gaze, _tilt, _rise, _left, _right, _spread = 1, _quiver, _beak;

    /// <summary>
    /// Deal states run once and go back to Idle through Next; the others loop until Act is called
    /// again. In a deal, the wing's target is 105 until t reaches 0.26, then 0, and Follow smooths
    /// both jumps.
    /// </summary>
    private Peacock() => _animator = new PoseAnimator
    {
        States =
        [
            new(Idle, 8, PoseIdle) { Loops = true },
            new(DealLeft, 1, t => Pose(gaze: -1, rise: t < 0.1f ? -8 : 0, left: t < 0.26f ? 105 : 0)) { Next = static () => Idle },
            new(DealRight, 1, t => Pose(gaze: 1, rise: t < 0.1f ? -8 : 0, right: t < 0.26f ? 105 : 0)) { Next = static () => Idle },
            new(Cheer, 0.9f, PoseCheering) { Loops = true },
            new(Regret, 1.6f, t => Pose(gaze: 0.4f * Wave(t), rise: -20, left: 25, right: 25, spread: 0.72f)) { Loops = true },
        ],
    };

    public static SceneObject Build()
    {
        var peacock = new Peacock();
        // The pupils and jaw get no place here because Pose sets their positions.
        peacock._head.At(0, NeckY).With(
            peacock._crest.At(0, 132),
            Part("peacock-head").At(0, 62),
            peacock._pupils,
            peacock._shutEyes.At(0, FaceY),
            peacock._sadEyes.At(0, FaceY),
            peacock._jaw,
            Part("peacock-beak").At(0, 10));
        // The head, pack and wings belong to the body, so they rise and sink with it, while the
        // train stays put. The mirrored parent lets the left wing share the right wing's drawing
        // and angles.
        peacock._body.With(
            Part("peacock-body").At(0, 90),
            peacock._head,
            Common.Cards.CardArt.Pack(PackHeight, 3).At(PackPlace.X, PackPlace.Y),
            new SceneObject("Mirror") { Scale = new Vector2(-1, 1) }.With(peacock._leftWing.At(s_shoulder.X, s_shoulder.Y)),
            peacock._rightWing.At(s_shoulder.X, s_shoulder.Y));
        return new SceneObject("Peacock") { Components = { peacock._animator, peacock } }.With(
            peacock._train,
            peacock._innerTrain,
            Make.Sparkles(640, 240, 4).At(0, 220),
            peacock._body);
    }

    /// <summary>Paints the peacock with spread wings at the canvas's origin, for the picture in the list of games.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        // Back to front, with x and y for the middle of each part, whereas Build places jointed
        // parts by their pivot. A scale of -1 mirrors the left wing. The jaw's -6 matches a beak
        // value of 12 in Pose (6 - 12), so the beak is open.
        foreach ((string name, float x, float y, float scale) in (ReadOnlySpan<(string, float, float, float)>)
        [
            ("train", 0, 193, 1), ("inner-train", 0, 128, 1), ("wing", 120, 104, 1), ("wing", -120, 104, -1), ("body", 0, 90, 1), ("crest", 0, NeckY + 172, 1),
            ("head", 0, NeckY + 62, 1), ("pupils", 0, NeckY + FaceY, 1), ("jaw", 0, NeckY - 6, 1), ("beak", 0, NeckY + 10, 1),
        ])
        {
            Picture part = Drawing("peacock-" + name);
            canvas.DrawStanding(part, x, part.Size.Y / 2 - y, scale);
        }
    }

    public void Act(string state) => _animator.Play(state);

    /// <summary>
    /// The pivot is a fraction of the part's size. At 0.14 a wing turns about a point near one end,
    /// like a shoulder, instead of its middle.
    /// </summary>
    private static SceneObject Jointed(string name, float pivotX, float pivotY)
    {
        SceneObject part = Part(name);
        part.Pivot = new Vector2(pivotX, pivotY);
        return part;
    }

    // Eases a value towards its target, and snaps when close, so that redrawing can stop.
    private static float Follow(ref float current, float target, float speed = 18) =>
        current = MathF.Abs(target - current) < 0.003f ? target : float.Lerp(target, current, MathF.Exp(-speed * Time.Delta));

    // The peacock glances left, then right, and flicks the wing on that side.
    private void PoseIdle(float time)
    {
        // The two windows meet at 0.42, so the gaze swings straight from left to right without
        // resting in the middle.
        bool isLeft = time is > 0.3f and < 0.42f;
        bool isRight = time is > 0.42f and < 0.54f;
        float gaze = 0;
        if (isLeft)
            gaze = -1;
        else if (isRight)
            gaze = 1;
        Pose(gaze, rise: 3 * Wave(3 * time), left: isLeft ? 95 : 0, right: isRight ? 95 : 0);
    }

    private void PoseCheering(float time)
    {
        float wings = 150 + 18 * Wave(2 * time);
        // A spread above 1 also shuts the eyes in Pose.
        Pose(gaze: 0.8f * Wave(time), rise: 10 + 14 * Wave(2 * time), wings, wings, spread: 1.1f, quiver: 3 * Wave(4 * time), beak: 14);
    }

    /// <param name="left">Angle of the left wing, in degrees.</param>
    /// <param name="right">Angle of the right wing, in degrees.</param>
    private void Pose(float gaze, float rise, float left = 0, float right = 0, float spread = 1, float quiver = 0, float beak = 0)
    {
        // Follow updates _gaze before the second argument reads it, so keep this order. Fully
        // left, the pupils are at x -8 and y 46 - 3 = 43.
        _pupils.Position = new Vector2(8 * Follow(ref _gaze, gaze, 26), FaceY - 3 * MathF.Abs(_gaze));
        // Slower than the pupils (12 against 26), so the eyes move first and the head follows.
        _head.Rotation = Follow(ref _tilt, -9 * gaze, 12);
        // Zero once head and gaze have settled, because the tilt is then -9 times the gaze. In
        // between, the crest swings: with the gaze at -1 and the tilt still 0, it turns by -18.
        _crest.Rotation = 2 * (_tilt + 9 * _gaze);
        _body.Position = new Vector2(0, Follow(ref _rise, rise));
        // A folded wing rests at -92, so a target of 105 raises it to 13.
        _leftWing.Rotation = Follow(ref _left, left) - 92;
        _rightWing.Rotation = Follow(ref _right, right) - 92;
        _train.Scale = _innerTrain.Scale = new Vector2(Follow(ref _spread, spread, 9));
        _train.Rotation = Follow(ref _quiver, quiver);
        // Uses the value just updated above, so the inner train sways against the outer one.
        _innerTrain.Rotation = -_quiver;
        _jaw.Position = new Vector2(0, 6 - Follow(ref _beak, beak));
        // Tests the target, not the eased _spread, so the eyes change as soon as the state does.
        _sadEyes.Active = spread < 1;
        // Shut while cheering. At the normal spread of 1, they blink for the last 0.13 s of every
        // 4.3 s of game time.
        _shutEyes.Active = spread > 1 || spread == 1 && Time.Game % 4.3 > 4.17;
    }
}
