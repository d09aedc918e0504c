// The bull and the bear behind the desk, who react to the market.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Nerve.DuridEzoroz;

public enum Mood { Calm, Keen, Glad, Cheering, Worried, Beaten, Lurking, Hiding }

/// <summary>
/// Mood can be set at any time: OnUpdate eases the pose towards that mood's targets, then has the
/// face repainted, and PaintFace draws from the same eased values.
/// </summary>
public sealed class Broker : Component
{
    private static readonly Color s_dark = new(0xFF24100C);

    private SceneObject _body = null!, _head = null!, _leftArm = null!, _rightArm = null!, _face = null!;
    private float _age, _mouthY;

    // Horizontal direction of the eyes: -1 is left, 1 is right.
    private float _gaze;

    // Current pose; the brows go from angry (-1) to worried (1).
    private float _rise, _arms, _tilt, _brows, _smile;

    public Mood Mood { get; set; }

    public static SceneObject Bull() => Build("bull", gaze: -1, mouthY: 72);

    public static SceneObject Bear() => Build("bear", gaze: 1, mouthY: 64);

    /// <summary>Paints the smiling bull, standing on the canvas's origin.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        canvas.DrawStanding(TraderArt.Named("bull-body"), 0, 40);
        // Moves the origin up to the head, because the face is painted around (0, 0).
        canvas.Translate(0, -190);
        canvas.DrawStanding(TraderArt.Named("bull-head"), 0, 130);
        // This broker has no scene objects, so only its painting works. Age 1 falls outside both
        // the blink and the glance to the front.
        new Broker { _gaze = -1, _mouthY = 72, _smile = 1, _age = 1 }.PaintFace(canvas, 0, 0);
    }

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        // The gaze shifts the phase, so bull and bear don't breathe in step.
        float breath = MathF.Sin(2.1f * _age + _gaze);
        float beat = MathF.Sin(11 * _age);
        float quiver = MathF.Sin(34 * _age);
        (float rise, float arms, float tilt, float brows, float smile) = Mood switch
        {
            Mood.Keen => (10f, 40f, 7f, -0.8f, 0.3f),
            Mood.Glad => (10 + 6 * beat, 120 + 14 * beat, 5, _gaze > 0 ? -0.8f : 0.3f, 0.8f),
            Mood.Cheering => (8 + 26 * Math.Abs(beat), 148 + 16 * beat, 6 * beat, 0.2f, 1),
            Mood.Worried => (-12, 172 + 3 * quiver, 1.5f * quiver, 1, -0.6f),
            Mood.Beaten => (-62, 0, -14 + 3 * breath, 1, -1),
            Mood.Lurking => (-140 + 12 * MathF.Sin(0.8f * _age), 0, 4 * MathF.Sin(0.6f * _age), -1, 0.2f),
            Mood.Hiding => (-166, 0, -5, 0.9f, -0.5f),
            _ => (2.5f * breath, 4 + 2 * breath, 3 * MathF.Sin(0.7f * _age), 0.25f, 0.55f),
        };
        float blend = SmoothingFactor(13);
        // Has to be computed before _rise changes, since it uses the distance still to go. Ducking
        // from 0 to -166 hits the limit of -0.1, which makes the head 10% wider and flatter, and
        // the effect fades as the body arrives.
        float stretch = Math.Clamp((rise - _rise) / 500, -0.1f, 0.1f);
        _rise = float.Lerp(_rise, rise, blend);
        _arms = float.Lerp(_arms, arms, blend);
        _tilt = float.Lerp(_tilt, tilt, blend);
        _brows = float.Lerp(_brows, brows, blend);
        _smile = float.Lerp(_smile, smile, blend);
        _body.Position = new Vector2(0, _rise);
        // The sign of the gaze mirrors the tilt, so one table of poses serves both animals.
        _head.Rotation = -_gaze * _tilt;
        _head.Scale = new Vector2(1 - stretch, 1 + stretch);
        _leftArm.Rotation = -_arms;
        _rightArm.Rotation = _arms;
        _face.Invalidate();
    }

    private static SceneObject Build(string kind, float gaze, float mouthY)
    {
        var broker = new Broker { _gaze = gaze, _mouthY = mouthY };
        broker._face = new SceneObject("Face") { Components = { new Painter(broker.PaintFace) { MaxOverflow = 130 } } };
        broker._body = new SceneObject("Body").With(
            TraderArt.Part(kind + "-body").At(0, 50),
            broker._leftArm = Arm(-88),
            broker._rightArm = Arm(88),
            broker._head = TraderArt.Part(kind + "-head").At(0, 190).With(broker._face));
        // The pose moves only the inner body, so the root's own position stays free for placing
        // the broker.
        return new SceneObject(kind) { Scale = new Vector2(gaze > 0 ? 0.8f : 0.92f) }.With(broker).With(broker._body);

        SceneObject Arm(float x)
        {
            SceneObject arm = TraderArt.Part(kind + "-arm");
            // Puts the pivot near one end of the arm, so that it swings from there instead of
            // spinning around its middle.
            arm.Pivot = new Vector2(0.5f, 0.82f);
            return arm.At(x, 84);
        }
    }

    private void PaintFace(SKCanvas canvas, float width, float height)
    {
        // Besides the moods with shut eyes, blinks for the last 0.12 of every 3.7 seconds; the
        // gaze sets bull and bear two seconds apart.
        bool isShut = Mood is Mood.Cheering or Mood.Beaten || (_age + _gaze) % 3.7f > 3.58f;
        PaintEye(canvas, -1, isShut);
        PaintEye(canvas, 1, isShut);
        PaintMouth(canvas);
    }

    private void PaintEye(SKCanvas canvas, int side, bool isShut)
    {
        float x = 36 * side;
        float y = -10;
        // When calm, looks straight ahead for the last two of every six seconds; otherwise the
        // pupils sit 6 units up and 6 towards the gaze.
        float glance = Mood == Mood.Calm && _age % 6 > 4 ? 0 : 1;
        // Canvas Y points down, so -12 raises the middle of a shut eye into a happy arch, while 6
        // lets it sag.
        float bend = Mood == Mood.Cheering ? -12 : 6;
        // The first end is the one near the nose. At _brows = 1 it is at Y -54 and the outer end
        // at -39, which looks worried; at -1 they are at -34 and -53, which looks angry.
        canvas.Line(x - 18 * side, y - 34 - 10 * _brows, x + 20 * side, y - 36 + 7 * _brows, s_dark, 10);
        if (isShut)
        {
            canvas.Line(x - 17, y + 4, x, y + 4 + bend, s_dark, 8);
            canvas.Line(x + 17, y + 4, x, y + 4 + bend, s_dark, 8);
            return;
        }
        canvas.Oval(x, y, 24, 26, s_dark);
        canvas.Oval(x, y, 20, 22, SKColors.White);
        canvas.Disc(x + 6 * _gaze * glance, y - 6 * glance, Mood == Mood.Worried ? 8 : 12, s_dark);
        canvas.Disc(x + 6 * _gaze * glance - 4, y - 6 * glance - 4, 4, SKColors.White);
        // Only a worried face sweats, and only on the side away from its gaze. The exact
        // comparison works because _gaze is -1 or 1.
        if (Mood != Mood.Worried || side != -_gaze)
            return;
        // A drop of sweat runs down the temple.
        canvas.Oval(76 * side, -50 + 60 * (1.4f * _age % 1), 8, 13, TraderArt.Cyan);
    }

    // Paints half an oval: the lower half for a smile, the upper for a sad face.
    private void PaintMouth(SKCanvas canvas)
    {
        // The 4 units keep a neutral mouth visible as a thin shape.
        float height = 4 + 22 * Math.Abs(_smile);
        float halfWidth = 22 + 9 * Math.Abs(_smile);
        // The upper half ends at the oval's centre, so a sad mouth's centre moves down by its
        // height. With _mouthY 72, smiles of 1 and -1 both fill Y 72 to 98.
        float y = _smile >= 0 ? _mouthY : _mouthY + height;
        canvas.Arc(new SKRect(-halfWidth, y - height, halfWidth, y + height), _smile >= 0 ? 0 : 180, 180, s_dark);
        // Tongue and teeth need a mouth that is open enough: Calm at 0.55 shows them, Keen at 0.3
        // doesn't.
        if (_smile < 0.5f)
            return;
        canvas.Oval(0, y + 0.7f * height, 13, 0.22f * height, new(0xFFFF6F86));
        canvas.Box(6 - halfWidth, y + 2, 2 * halfWidth - 12, 6, SKColors.White, 3);
    }
}
