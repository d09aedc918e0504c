// Hi-Lo's dealer, an animated alligator who laughs or grieves with the player.
namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Calm comes first, so it is the mood of a new Alligator.
/// </summary>
public enum DealerMood { Calm, Inviting, Dealing, Laughing, Sorry }

/// <summary>
/// The dealer is split into two trees, so that the table can lie between his body and his hands.
/// SetMood picks a mood, TargetPose turns it into a pose, and OnUpdate eases `_pose` towards that
/// and moves the parts of both trees. The sleeves and eyes are painted straight from `_pose`.
/// </summary>
public sealed class Alligator : Component
{
    private const float MoodSeconds = 1.3f;

    // Heights of the alligator's features, measured from the centre of the board.
    private const float Waist = 20, Neck = 150, HatBrim = 292, EyeHeight = 258;

    // Distance of each eye from the middle of the face.
    private const float EyeX = 56;

    private static readonly Color s_line = new(0xFF12331C), s_skin = new(0xFF62B84A), s_seam = new(0xFF5A3A34);

    private SceneObject _body = null!;
    private SceneObject _head = null!;
    private SceneObject _jaw = null!;
    private SceneObject _hat = null!;
    private SceneObject _eyes = null!;
    private SceneObject _sleeves = null!;
    private SceneObject _leftHand = null!;
    private SceneObject _rightHand = null!;
    private DealerMood _mood;
    /// <summary>
    /// Starts with the hands where the calm pose rests them. PaintPortrait draws this starting pose
    /// unchanged.
    /// </summary>
    private Pose _pose = new(new(-226, 6), new(226, 34));
    /// <summary>
    /// `_secondsInMood` restarts with each mood and times its gestures; `_age` runs on and times
    /// breathing, drumming and blinking.
    /// </summary>
    private float _secondsInMood, _age;

    /// <param name="front">The dealer's head and hands, to be added in front of the table.</param>
    public static SceneObject Build(out SceneObject front)
    {
        var self = new Alligator();
        self._eyes = new SceneObject("Eyes") { Components = { new Painter(self.PaintEyes) { MaxOverflow = 100 } } }.At(0, EyeHeight - Neck);
        self._jaw = HiloArt.Part("dealer-jaw");
        self._hat = HiloArt.Part("dealer-hat");
        self._head = new SceneObject("Head").At(0, Neck - Waist).With(
            HiloArt.Part("dealer-mouth").At(0, 0), self._jaw, self._hat, HiloArt.Part("dealer-head").At(0, 74), self._eyes);
        self._body = new SceneObject("Body").At(0, Waist).With(HiloArt.Part("dealer-body").At(0, 76));
        self._sleeves = new SceneObject("Sleeves") { Components = { new Painter(self.PaintSleeves) { MaxOverflow = 380 } } };
        self._leftHand = HiloArt.Part("dealer-hand");
        self._rightHand = HiloArt.Part("dealer-hand");
        // Both hands share one drawing, so the left one is mirrored.
        self._leftHand.Scale = new Vector2(-1, 1);
        front = new SceneObject("Front").With(self._head, self._leftHand, self._rightHand);
        // The component sits in this tree but also moves the parts in `front`, so the caller has
        // to place both.
        return new SceneObject("Alligator").With(self).With(self._sleeves, self._body);
    }

    /// <param name="paintTable">Paints the table, between the dealer's body and hands.</param>
    public static void PaintPortrait(SKCanvas canvas, Action paintTable)
    {
        // This instance never enters a scene. That works because PaintSleeves and PaintEyes read
        // only the pose, mood and age, not the scene objects, which are null here.
        var still = new Alligator();
        still.PaintSleeves(canvas, 0, 0);
        PaintCentered("dealer-body", 0, Waist + 76);
        paintTable();
        PaintCentered("dealer-mouth", 0, Neck);
        // An offset of -34 from the neck is where OnUpdate puts a jaw that is about 0.65 open: -12
        // - 34 × 0.65.
        PaintCentered("dealer-jaw", 0, Neck - 34);
        PaintCentered("dealer-hat", 0, HatBrim + 20);
        PaintCentered("dealer-head", 0, Neck + 74);
        PaintCentered("dealer-hand", still._pose.Left.X, still._pose.Left.Y, -1);
        PaintCentered("dealer-hand", still._pose.Right.X, still._pose.Right.Y);
        canvas.Save();
        // PaintEyes draws around the origin, so the origin is moved up to eye height first.
        canvas.Translate(0, -EyeHeight);
        still.PaintEyes(canvas, 0, 0);
        canvas.Restore();

        // Takes the drawing's centre with y pointing up, and passes on its bottom edge with y
        // pointing down. A drawing 200 high centred at 224 gives 100 - 224 = -124.
        void PaintCentered(string name, float x, float y, float scale = 1) =>
            canvas.DrawStanding(HiloArt.Drawing(name), x, HiloArt.Drawing(name).Size.Y / 2 - y, scale);
    }

    /// <summary>
    /// Restarts the clock even if the mood stays the same, which prolongs it.
    /// </summary>
    public void SetMood(DealerMood mood)
    {
        _mood = mood;
        _secondsInMood = 0;
    }

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        _secondsInMood += Time.Delta;
        // Moods end by themselves, so callers needn't set Calm afterwards.
        if (_secondsInMood > MoodSeconds)
            _mood = DealerMood.Calm;
        // The higher factor makes him snap into a mood, and the lower one lets him sink back
        // slowly.
        _pose = _pose.Towards(TargetPose(), Posing.SmoothingFactor(_mood == DealerMood.Calm ? 9 : 20));

        _body.Position = new Vector2(0, Waist + 0.5f * _pose.Rise);
        _head.Position = new Vector2(-_pose.Tilt, Neck + _pose.Rise);
        _head.Rotation = _pose.Tilt;
        // The jaw hangs 12 below the head's origin when closed and 46 when fully open. Sorry's
        // -0.3 presses it up to about -2.
        _jaw.Position = new Vector2(0, -12 - 34 * _pose.Jaw);
        // HatBrim is measured from the board's centre, but the hat is a child of the head, so Neck
        // is subtracted.
        _hat.Position = new Vector2(0, HatBrim + 20 - Neck + _pose.Hat);
        _hat.Rotation = -4 - 0.5f * _pose.Hat;
        _leftHand.Position = _pose.Left;
        _rightHand.Position = _pose.Right;
        // Turn the fingers of raised hands upwards.
        _leftHand.Rotation = -Math.Clamp(1.5f * (_pose.Left.Y - 36), 0, 150);
        // A hand at height 36 or below isn't turned. At 110 it turns 1.5 × 74 = 111 degrees, and
        // from 136 upwards it stays at 150. The left hand turns the other way.
        _rightHand.Rotation = Math.Clamp(1.5f * (_pose.Right.Y - 36), 0, 150);
        // Eyes and sleeves change with the pose without being moved as objects, so they have to be
        // repainted.
        _eyes.Invalidate();
        _sleeves.Invalidate();
    }

    /// <summary>
    /// Values a mood leaves out default to 0, so the easing also undoes what the previous mood had
    /// set, such as Droop.
    /// </summary>
    private Pose TargetPose()
    {
        float breath = MathF.Sin(2 * _age);
        float shake = MathF.Sin(22 * _secondsInMood);
        Vector2 left = new(-226, 6);
        Vector2 right = new(226, 34);
        // When calm, the left hand drums on the table now and then.
        float calmCycle = _age % 9;
        // Drums for the first 1.4 seconds of each nine. Since 9 × 1.4 is about 4π, that makes four
        // taps and ends with the hand almost down, without a jump.
        float drumming = calmCycle < 1.4f ? 16 * MathF.Abs(MathF.Sin(9 * calmCycle)) : 0;
        // Dealing keeps the right hand low for 0.06 seconds before flinging it up. Sorry's head
        // shake fades out within one second, and Math.Max stops it from growing again after that.
        return _mood switch
        {
            DealerMood.Inviting => new(
                new(-290, 110), new(290, 110),
                Rise: 6, Tilt: 4, Jaw: 0.55f, Hat: 10, Gaze: new(_secondsInMood < 0.6f ? -1 : 1, -0.7f)),
            DealerMood.Dealing => new(
                left, _secondsInMood < 0.06f ? new(250, 10) : new(268, 176),
                Rise: 8, Tilt: 7, Jaw: 0.35f, Hat: 4, Gaze: new(0.5f, -0.8f), Lid: -0.1f),
            DealerMood.Laughing => new(
                new(-262, 190 + 14 * shake), new(262, 190 - 14 * shake),
                Rise: 10 + 5 * shake, Tilt: -3, Jaw: 0.85f + 0.2f * shake, Hat: 16 + 7 * shake),
            DealerMood.Sorry => new(
                new(-206, 6), new(206, 10),
                Rise: -14, Tilt: 7 * MathF.Sin(9 * _secondsInMood) * Math.Max(0, 1 - _secondsInMood),
                Jaw: -0.3f, Hat: -8, Gaze: new(0, -1), Lid: 0.42f, Droop: 26),
            _ => new(
                left with { Y = 6 + drumming }, right,
                Rise: 3 * breath, Tilt: 2 * MathF.Sin(0.7f * _age), Jaw: 0.16f, Gaze: new(0, calmCycle > 6 ? -1 : 0), Lid: 0.24f),
        };
    }

    private void PaintSleeves(SKCanvas canvas, float width, float height)
    {
        // The wide dark layer shows as an edge of 6 on each side of the next one. Each layer
        // covers both halves of the arm before the next begins, so no dark edge crosses the elbow.
        ReadOnlySpan<(Color, float, float)> layers = [(s_seam, 72, 0), (new(0xFFDCC6B0), 60, 0), (new(0xFFFFF8EA), 42, 7)];
        foreach ((float side, float x, float y) in (ReadOnlySpan<(float, float, float)>)[(-1, _pose.Left.X, _pose.Left.Y), (1, _pose.Right.X, _pose.Right.Y)])
        {
            SKPoint shoulder = new(122 * side, -132 - 0.5f * _pose.Rise);
            SKPoint elbow = new(214 * side + 0.14f * x, -76 - 0.1f * y);
            // The wrist meets the hand 22 above its centre while it is low, and 22 below once it
            // is at 124 or higher, because the fingers then point up.
            SKPoint wrist = new(x, -y - 22 + Math.Clamp(0.5f * (y - 36), 0, 44));
            foreach ((Color color, float thickness, float up) in layers)
            {
                canvas.Line(shoulder.X, shoulder.Y - up, elbow.X, elbow.Y - up, color, thickness);
                canvas.Line(elbow.X, elbow.Y - up, wrist.X, wrist.Y - up, color, thickness);
            }
            // Red garter around the upper arm.
            SKPoint middle = new(float.Lerp(shoulder.X, elbow.X, 0.58f), float.Lerp(shoulder.Y, elbow.Y, 0.58f));
            canvas.Line(middle.X + 11 * side, middle.Y - 27, middle.X - 11 * side, middle.Y + 27, new(0xFFD8203C), 15);
        }
    }

    private void PaintEyes(SKCanvas canvas, float width, float height)
    {
        // Blinks during the last 0.14 seconds of each 3.7, and only when calm.
        bool isBlinking = _age % 3.7f > 3.56f && _mood == DealerMood.Calm;
        float lid = isBlinking ? 1 : _pose.Lid;
        foreach (float x in (ReadOnlySpan<float>)[-EyeX, EyeX])
        {
            // Laughing eyes are two strokes forming a peak, without pupils or lids.
            if (_mood == DealerMood.Laughing)
            {
                canvas.Line(x - 22, 10, x, -10, s_line, 9);
                canvas.Line(x + 22, 10, x, -10, s_line, 9);
                continue;
            }
            // The pupils sit slightly towards the nose: for an eye at 56 the resting place is
            // 52.64.
            float gazeX = x - 0.06f * x + 9 * _pose.Gaze.X;
            float gazeY = 3 - 8 * _pose.Gaze.Y;
            canvas.Oval(x, 0, 34, 36, s_line);
            canvas.Oval(x, 0, 29, 31, new(0xFFFFFBE0));
            canvas.Oval(gazeX, gazeY, 18, 19, new(0xFFF5A81E));
            canvas.Oval(gazeX, gazeY, 10, 15, new(0xFF1A1408));
            canvas.Oval(gazeX - 6, gazeY - 6, 5, 5, SKColors.White);
            // The dark lid reaches about 5 units lower than the skin-coloured one painted over it,
            // which leaves a line along the lid's edge.
            PaintLid(x, lid + 0.08f, s_line);
            PaintLid(x, lid, s_skin);
        }

        void PaintLid(float x, float closed, Color color)
        {
            canvas.Save();
            // The sign of x mirrors the slant, so that the outer corner of each eye droops.
            canvas.RotateDegrees(Math.Sign(x) * _pose.Droop, x, 0);
            // At 0 the clip ends at -32, just above the oval's top at -31.5, so no lid shows. At 1
            // it ends at 30, which covers nearly the whole eye. Negative values count as 0.
            canvas.ClipRect(new SKRect(x - 32, -33, x + 32, -32 + 62 * Math.Max(0, closed)), antialias: true);
            canvas.Oval(x, 0, 29.5f, 31.5f, color);
            canvas.Restore();
        }
    }

    /// <param name="Tilt">Angle of the head, in degrees.</param>
    /// <param name="Jaw">How far the mouth is open, from 0 to 1.</param>
    /// <param name="Lid">How far the eyes are shut, from 0 to 1.</param>
    /// <param name="Droop">Slant of the eyelids, in degrees, for a sad look.</param>
    private readonly record struct Pose(
        Vector2 Left, Vector2 Right,
        float Rise = 0, float Tilt = 0, float Jaw = 0, float Hat = 0, Vector2 Gaze = default, float Lid = 0, float Droop = 0) : IPose;
}
