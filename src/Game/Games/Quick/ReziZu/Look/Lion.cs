// The stone lion on Rezi Zu's fountain, which reacts to each toss.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Quick.ReziZu.Square;

namespace Orvel.Games.Quick.ReziZu;

/// <summary>The origin is the middle of the ledge on which the lion leans.</summary>
public sealed class Lion : Component
{
    private const float HeadHeight = 168;

    /// <summary>
    /// The stroke width carries over from one draw to the next, so PaintEyes and PaintShutEye set
    /// it before they draw. PaintPortrait brings its own paint instead of changing this one.
    /// </summary>
    private static readonly SKPaint s_line = NewLine();

    private readonly SceneObject _head = Part("lion-head");
    /// <summary>
    /// The order must follow the numeric values of Mood, because OnUpdate shows the mouth whose
    /// index equals (int)Mood.
    /// </summary>
    private readonly SceneObject[] _mouths = [Part("lion-calm"), Part("lion-tense"), Part("lion-glad"), Part("lion-sad")];
    private readonly SceneObject[] _arms = [Part("lion-arm"), Part("lion-arm")];
    private readonly SceneObject[] _paws = [Part("lion-paw"), Part("lion-paw")];
    private readonly Painter _eyes;
    /// <summary>
    /// The three weights ease towards 1 for the current mood and towards 0 for the others, so poses
    /// blend when Mood changes. Calm has no weight: it is the pose left when all three are near 0.
    /// </summary>
    private float _time, _tense, _glad, _sad;

    private Lion() => _eyes = new Painter((canvas, _, _) => PaintEyes(canvas, Mood, _time));

    public Mood Mood { get; set; }

    /// <param name="paws">A separate object, to be placed in front of the ledge.</param>
    public static SceneObject Build(out SceneObject paws)
    {
        var lion = new Lion();
        foreach (SceneObject mouth in lion._mouths)
            lion._head.Add(mouth.At(0, -73));
        lion._head.Add(new SceneObject("Eyes") { Size = new Vector2(200, 100) }.At(0, 30).With(lion._eyes));
        foreach (SceneObject arm in lion._arms)
            arm.Pivot = new Vector2(0.5f, 0.8f);
        // The paws get their own parent, yet OnUpdate of the same Lion still moves them, so both
        // objects must use the same origin.
        paws = new SceneObject("Paws").With(lion._paws);
        return new SceneObject("Lion").With(lion._head).With(lion._arms).With(lion);
    }

    /// <summary>Paints the cheering lion's head around the canvas origin, for the game's picture in the list of games.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        canvas.DrawStanding(Drawing("lion-head"), 0, 205);
        canvas.DrawStanding(Drawing("lion-glad"), 0, 146);
        using var _ = new SKAutoCanvasRestore(canvas);
        // PaintShutEye works in the 200-wide area of the eyes object, whose middle is x = 100. The
        // shift puts that middle on the origin, so the eyes land at x = -47 and 47.
        canvas.Translate(-100, -80);
        using SKPaint line = NewLine();
        foreach (int side in (int[])[-1, 1])
            PaintShutEye(canvas, side, isGlad: true, line);
    }

    protected override void OnUpdate()
    {
        _time = (_time + Time.Delta) % 3600;
        float smoothing = SmoothingFactor(13);
        // In a change from Glad to Sad one weight falls as fast as the other rises. The sum holds,
        // and the paws don't drop back to the ledge in between.
        float raised = Math.Min(1, _glad + _sad);
        float beat = MathF.Sin(11 * _time);
        _tense += smoothing * ((Mood == Mood.Tense ? 1 : 0) - _tense);
        _glad += smoothing * ((Mood == Mood.Glad ? 1 : 0) - _glad);
        _sad += smoothing * ((Mood == Mood.Sad ? 1 : 0) - _sad);
        // At rest the head sways 4 units around 168. Full tension adds 26, full joy adds 5 to 23
        // with the beat, and full sadness takes off 12.
        float headY = HeadHeight + 4 * MathF.Sin(1.6f * _time) + 26 * _tense + _glad * (14 + 9 * beat) - 12 * _sad;
        _head.Position = new Vector2(_sad * 9 * MathF.Sin(7 * _time), headY);
        for (int i = 0; i < _mouths.Length; i++)
            _mouths[i].Active = i == (int)Mood;
        for (int i = 0; i < 2; i++)
        {
            float side = 2 * i - 1;
            // The sine is negated for one side and cut off at 0, so while one paw lifts, by up to
            // 12 units, the other stays down.
            float drum = _tense * 12 * Math.Max(0, side * MathF.Sin(16 * _time));
            // Arm and paw test the same value against the same limit, so exactly one of them
            // shows. At the swap the paw has already risen 25 units.
            _arms[i].Active = raised > 0.25f;
            _paws[i].Active = raised <= 0.25f;
            // Full joy puts the arms at x = -262 and 262, bobbing in turn around y = 190. Full
            // sadness brings them in unevenly, to (-58, 176) and (124, 120).
            _arms[i].Position = new Vector2(
                side * (236 + 26 * _glad - (i == 0 ? 178 : 112) * _sad),
                _glad * (190 + 14 * side * beat) + (i == 0 ? 176 : 120) * _sad);
            _arms[i].Rotation = side * (26 * _sad - _glad * (16 + 6 * beat));
            _paws[i].Position = new Vector2(side * 236, 6 + drum + 100 * raised);
        }
        _eyes.Invalidate();
    }

    private static SKPaint NewLine() =>
        new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, Color = new(0xFF6B5636) };

    private static void PaintEyes(SKCanvas canvas, Mood mood, float time)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            // A calm lion blinks for 0.14 seconds out of every 3.7, while a glad one keeps its
            // eyes shut.
            if (mood == Mood.Glad || (mood == Mood.Calm && time % 3.7f < 0.14f))
            {
                PaintShutEye(canvas, side, mood == Mood.Glad, s_line);
                continue;
            }
            float x = 100 + 47 * side;
            float eyeHeight = mood == Mood.Tense ? 27 : 22;
            float gaze = mood == Mood.Tense ? 5 * MathF.Sin(14 * time) : 7 * MathF.Sin(0.9f * time);
            canvas.Oval(x, 60, 22, eyeHeight, SKColors.White);
            s_line.StrokeWidth = 5;
            canvas.DrawOval(x, 60, 22, eyeHeight, s_line);
            canvas.Disc(x + gaze - 2 * side, 67, 13, new(0xFF3B4A18));
            canvas.Disc(x + gaze - 2 * side - 4, 62, 4.5f, SKColors.White);
            s_line.StrokeWidth = 9;
            // The sad brow is highest at its inner end and slopes down outwards: for side 1 it
            // runs from (129, 18) to (167, 31). The other brows are arcs tied to eyeHeight, so
            // they rise 5 units with the wider tense eye.
            if (mood == Mood.Sad)
                canvas.DrawLine(x - 18 * side, 18, x + 20 * side, 31, s_line);
            else
                canvas.DrawArc(SKRect.Create(x - 26, 46 - eyeHeight, 52, 36), 215 + 8 * side, 110, useCenter: false, s_line);
        }
    }

    private static void PaintShutEye(SKCanvas canvas, int side, bool isGlad, SKPaint line)
    {
        line.StrokeWidth = 8;
        // Angles run clockwise from the right, so 190 to 350 draws the upper half, a glad arch,
        // and 10 to 170 the lower half, a closed lid.
        canvas.DrawArc(SKRect.Create(79 + 47 * side, isGlad ? 46 : 42, 42, 36), isGlad ? 190 : 10, 160, useCenter: false, line);
    }
}
