// The octopus that blows the bubbles and reacts to each tap.
namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>The object's origin is the point on which the octopus sits.</summary>
public sealed class Octopus : Component
{
    /// <summary>
    /// Heights of the neck above the seat and of the face above the neck. Build and PaintPortrait
    /// both use them, which keeps the portrait like the live octopus.
    /// </summary>
    private const float Neck = 40, FaceHeight = 92;

    private static readonly Color s_ink = new(0xFF5A1030), s_skin = new(0xFFFF7A59);
    private static readonly SKPaint s_laugh = new()
    {
        IsAntialias = true, Color = s_ink, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 7, StrokeCap = SKStrokeCap.Round,
    };

    // Joint is the arm's pivot, Place its position on the body, Lift its swing in degrees.
    private static readonly (string Name, Vector2 Joint, Vector2 Place, float Lift)[] s_arms =
        [("arm-up", new(30, 290), new(70, 56), 16), ("arm-side", new(30, 90), new(56, 44), 24), ("arm-down", new(36, 34), new(26, 46), 14)];

    private readonly List<(SceneObject Arm, float Lift)> _arms = [];
    private SceneObject _body = null!, _head = null!, _face = null!;
    private Vector2 _gaze, _aim;
    /// <summary>
    /// The time left for a mood keeps falling below zero, and OnUpdate uses that to tell how long
    /// ago the mood ended.
    /// </summary>
    private float _age, _moodLeft, _targetMood;

    /// <summary>From -1 (dismayed) to 1 (delighted).</summary>
    private float _mood;

    public static SceneObject Build()
    {
        var octopus = new Octopus { _body = new SceneObject("Body") };
        foreach ((string name, Vector2 joint, Vector2 place, float lift) in s_arms)
        {
            foreach (int side in (int[])[-1, 1])
            {
                SceneObject arm = ReefArt.Part(PictureOf(name, side));
                // Joints are measured from the picture's top left corner, but a pivot is a share
                // of the size counted from the bottom, hence the flipped Y.
                arm.Pivot = new Vector2(joint.X / arm.Size.X, 1 - joint.Y / arm.Size.Y);
                octopus._arms.Add((arm, lift));
                // The shoulder does the mirroring, so the same arm rotation gives mirrored
                // movements on both sides.
                octopus._body.Add(new SceneObject("Shoulder") { Scale = new Vector2(side, 1) }.At(side * place.X, place.Y).With(arm));
            }
        }
        octopus._face = new SceneObject("Face") { Components = { new Painter(octopus.PaintFace) { MaxOverflow = 110 } } }.At(0, FaceHeight);
        SceneObject skull = ReefArt.Part("octopus");
        // The skull's lower edge is 24 below the neck, so the head scales and turns about a point
        // inside it. PaintPortrait repeats this 24.
        octopus._head = octopus._body.Add(new SceneObject("Head").At(0, Neck).With(skull.At(0, skull.Size.Y / 2 - 24), octopus._face));
        return new SceneObject("Octopus") { Scale = new Vector2(0.92f) }.With(octopus).With(octopus._body);
    }

    /// <summary>Paints the delighted octopus, sitting on the canvas origin, for the game's picture in the list of games.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        foreach ((string name, Vector2 joint, Vector2 place, _) in s_arms)
        {
            foreach (int side in (int[])[-1, 1])
            {
                Vector2 size = ReefArt.Named(PictureOf(name, side)).Size;
                // Puts the joint where Build does, with Y pointing down. For the upper arm the
                // picture's top is at -290 - 56 = -346, and the joint, 290 lower, at -56.
                canvas.DrawStanding(PictureOf(name, side), side * (place.X - joint.X + size.X / 2), size.Y - joint.Y - place.Y, side);
            }
        }
        canvas.DrawStanding("octopus", 0, 24 - Neck);
        canvas.Translate(0, -Neck - FaceHeight);
        // A mood of 0.45 is above 0.25, which opens the laughing mouth, and below 0.6, which would
        // close the eyes.
        PaintFace(canvas, mood: 0.45f, gaze: new Vector2(0, 0.6f), isBlinking: false);
    }

    public void React(bool isPopped, Vector2 place, bool isBig)
    {
        // The small offset avoids normalizing a zero vector, which would give NaN, when the tap is
        // exactly on the face.
        _aim = Vector2.Normalize(place - _face.WorldPosition + new Vector2(0.01f));
        _targetMood = isPopped ? 1 : -1;
        float popSeconds = isBig ? 1.8f : 0.9f;
        // A new tap replaces the mood and time of the previous one, even if that had longer to
        // run.
        _moodLeft = isPopped ? popSeconds : 0.8f;
    }

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        _moodLeft -= Time.Delta;
        float smoothing = Math.Min(1, 14 * Time.Delta);
        _mood = float.Lerp(_mood, _moodLeft > 0 ? _targetMood : 0, smoothing);
        // Keeps looking at the tapped place for a second after the mood has ended, then lets the
        // eyes wander.
        _gaze = Vector2.Lerp(_gaze, _moodLeft > -1 ? _aim : new Vector2(MathF.Sin(0.7f * _age), 0.6f), smoothing);

        float joy = Math.Max(0, _mood);
        // One hop takes pi / 7, or 0.45 seconds, so a small pop gives about two hops and a big one
        // four.
        float hop = joy * Math.Abs(MathF.Sin(7 * _age));
        // Dismay makes this negative, which squashes the head, while a hop stretches it.
        float stretch = 0.02f * MathF.Sin(2 * _age) + 0.1f * hop + 0.11f * Math.Min(0, _mood);
        _body.Position = new Vector2(0, 34 * hop);
        _head.Scale = new Vector2(1 - 0.7f * stretch, 1 + stretch);
        _head.Rotation = -4 * _gaze.X;
        // Each arm sways with its own phase. With a lift of 24, full dismay turns it by -14.4
        // degrees, and full joy waves it between 0 and 28.8, before the sway.
        for (int i = 0; i < _arms.Count; i++)
            _arms[i].Arm.Rotation = 5 * MathF.Sin(1.5f * _age + 1.9f * i) + _arms[i].Lift * (0.6f * _mood + 0.6f * joy * MathF.Sin(14 * _age + i));
        _face.Invalidate();
    }

    private static string PictureOf(string arm, int side) => arm == "arm-up" && side < 0 ? "arm-wand" : arm;

    /// <summary>
    /// Blinks for the last 0.13 seconds of every 3.7.
    /// </summary>
    private void PaintFace(SKCanvas canvas, float width, float height) => PaintFace(canvas, _mood, _gaze, _age % 3.7f > 3.57f);

    private static void PaintFace(SKCanvas canvas, float mood, Vector2 gaze, bool isBlinking)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            float x = 47 * side;
            // Full dismay puts the brow's inner end at -61 and its outer end at -42, which slants
            // it down outwards. Delight nearly levels it, at -61 and -58.
            canvas.Line(x - 14 * side, -54 - 7 * Math.Abs(mood), x + 16 * side, -50 - 8 * mood, s_ink, 8);
            // Delight closes the eyes to upward arches and takes precedence over a blink, which
            // draws downward ones.
            if (mood > 0.6f || isBlinking)
                canvas.Arc(new SKRect(x - 24, -16, x + 24, 28), mood > 0.6f ? 190 : 10, 160, s_ink, 8);
            else
                PaintEye(canvas, x, gaze);
        }
        if (mood <= 0.25f)
        {
            // Below -0.3 this is the upper part of an oval, a frown; otherwise it is the lower
            // part, a faint smile.
            canvas.Arc(mood < -0.3f ? new SKRect(-18, 52, 18, 80) : new SKRect(-22, 28, 22, 58), mood < -0.3f ? 200 : 20, 140, s_ink, 7);
            return;
        }
        canvas.DrawArc(new SKRect(-24, 28 - 18 * mood, 24, 56 + 18 * mood), 0, 180, useCenter: true, s_laugh);
        canvas.Oval(0, 49 + 16 * mood, 13, 8, s_skin.Mix(ReefArt.Pink, 0.6f));
    }

    private static void PaintEye(SKCanvas canvas, float x, Vector2 gaze)
    {
        // The pupil's radius of 19 plus a shift of 9 equals the white's half-width of 28, so the
        // pupil just stays inside.
        float pupilX = x + 9 * gaze.X;
        float pupilY = -10 * gaze.Y;
        canvas.Oval(x, 0, 33, 38, s_ink);
        canvas.Oval(x, 1, 28, 33, SKColors.White);
        canvas.Disc(pupilX, pupilY, 19, new(0xFF16357E));
        canvas.Disc(pupilX - 6, pupilY - 7, 6.5f, SKColors.White);
        canvas.Disc(pupilX + 7, pupilY + 7, 3, SKColors.White);
    }
}
