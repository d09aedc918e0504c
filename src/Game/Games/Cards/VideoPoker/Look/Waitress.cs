// The waitress behind the video poker machine, who reacts to the cards and the result.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// The mood drives the waitress's whole animation. SetMood stores it and restarts its clock;
/// OnUpdate then advances the clocks, updates the gum bubble, asks TargetPose for a pose and eases
/// the current pose towards it. The painters for the arms and face read the resulting fields, so
/// they hold no state of their own.
/// </summary>
internal enum Mood { Calm, Watching, Eager, Glad, Sad }

/// <summary>The waitress's origin (0, 0) is at her chest, because the machine hides what's below.</summary>
internal sealed class Waitress : Component
{
    /// <summary>
    /// Neck is the height of the point the head tilts about; HeadMiddle is how far the centre of
    /// the head's picture lies above that point.
    /// </summary>
    private const float Neck = 70, HeadMiddle = 166;
    private const float WinkSeconds = 0.45f, PopSeconds = 0.3f, BubbleSeconds = 1.5f, MoveSeconds = 0.3f;

    /// <summary>
    /// The point of the head's picture that coincides with the face's origin. PaintFace shifts the
    /// canvas by it, so that the outlines below can use the picture's coordinates.
    /// </summary>
    private static readonly Vector2 s_headMiddle = new(170, 212);
    private static readonly Color s_plum = new(0xFF4A1030), s_skin = new(0xFFF9BC90), s_line = new(0xFF7A2E1E), s_gum = new(0xF2FF8FC6);
    /// <summary>
    /// Shared by the mouth and the gum, so set its colour and width before each use.
    /// </summary>
    private static readonly SKPaint s_stroke = new()
    {
        IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
    };

    // Outlines of the glasses and the mouth, in the coordinates of the head's picture.
    private static readonly SKPath s_leftLens = SKPath.ParseSvgPathData("M76 240Q108 243 140 253Q160 261 157 284Q152 314 124 314Q92 314 90 276Q89 256 76 240Z");
    private static readonly SKPath s_rightLens =
        SKPath.ParseSvgPathData("M264 240Q232 243 200 253Q180 261 183 284Q188 314 216 314Q248 314 250 276Q251 256 264 240Z");
    private static readonly SKPath s_smile = SKPath.ParseSvgPathData("M142 337Q156 343 170 340Q184 343 198 335Q190 361 170 361Q150 361 142 337Z");
    private static readonly SKPath s_laugh = SKPath.ParseSvgPathData("M136 331Q170 341 204 329Q204 369 170 369Q136 369 136 331Z");
    private static readonly SKPath s_teeth = SKPath.ParseSvgPathData("M142 335Q170 343 198 334L196 343Q170 351 144 344Z");
    private static readonly SKPath s_frown = SKPath.ParseSvgPathData("M152 356Q170 340 188 356Q170 349 152 356Z");

    /// <summary>
    /// Build assigns the scene objects. The instance in PaintPortrait has none of them, so
    /// PaintFace and what it calls must not touch them.
    /// </summary>
    private SceneObject _body = null!;
    private SceneObject _head = null!;
    private SceneObject _face = null!;
    private SceneObject _arms = null!;
    private SceneObject _tray = null!;
    private SceneObject _front = null!;
    private SceneObject _hand = null!;
    private SceneObject _finger = null!;
    private SceneObject _pack = null!;
    private Mood _mood;
    /// <summary>
    /// The eased pose that is on screen. Its Hand is a position, whereas the Hand from TargetPose
    /// is an offset from the resting hand.
    /// </summary>
    private Pose _pose;
    private float _sink, _age, _secondsInMood, _packHeight;
    /// <summary>
    /// Starts beyond WinkSeconds, so that she doesn't wink on appearing.
    /// </summary>
    private float _secondsSinceWink = 9;

    // Current size of the gum bubble, and its size when it last burst; 0 to 1.
    private float _bubble, _poppedSize;
    /// <summary>
    /// Starts beyond PopSeconds, so that no shreds are drawn before a first pop.
    /// </summary>
    private float _secondsSincePop = 9;

    /// <summary>Height at which the waitress points: the winning row of the pay table.</summary>
    public float? PointAt { get; set; }

    /// <param name="front">The waitress's hands and her pack of cards, to be added in front of the machine.</param>
    public static SceneObject Build(out SceneObject front)
    {
        var self = new Waitress();
        self._arms = new SceneObject("Arms") { Components = { new Painter(self.PaintArms) { MaxOverflow = 420 } } };
        self._body = Part("waitress-body").At(0, -40);
        self._face = new SceneObject("Face") { Components = { new Painter(self.PaintFace) { MaxOverflow = 220 } } }.At(0, HeadMiddle);
        self._head = new SceneObject("Head").At(0, Neck).With(Part("waitress-head").At(0, HeadMiddle), self._face);
        self._tray = Part("tray", 0.8f);
        self._pack = CardArt.Pack(104, layers: 3);
        self._pack.Rotation = 9;
        self._hand = Part("hand", 0.86f);
        self._finger = Part("hand-point", 0.9f);
        // The hands are in front of the machine while the arms stay behind it. They are therefore
        // separate objects, which Place must move together and PaintArms must join up.
        self._front = front = new SceneObject("Front") { BlocksInput = false }.With(self._pack, self._hand, self._finger);
        return new SceneObject("Waitress") { BlocksInput = false }.With(self).With(self._arms, self._body, self._head, self._tray);
    }

    /// <summary>Paints the waitress laughing; the canvas's origin is at her chest.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        // The default pose and clocks are enough for a still picture: a glad face has neither gum
        // nor open eyes to animate.
        var still = new Waitress { _mood = Mood.Glad };
        PaintCentered("waitress-body", 0, -40);
        PaintCentered("waitress-head", 0, Neck + HeadMiddle);
        canvas.Save();
        canvas.Translate(0, -Neck - HeadMiddle);
        still.PaintFace(canvas, 0, 0);
        canvas.Restore();

        // Heights here point up, but the canvas's y points down and DrawStanding takes the bottom
        // edge. A picture 300 high centred at -40 thus stands at 150 + 40 = 190.
        void PaintCentered(string name, float x, float y) => canvas.DrawStanding(Named(name), x, Named(name).Size.Y / 2 - y);
    }

    /// <param name="sink">Length of the waitress's body hidden by the machine, before scaling.</param>
    public void Place(Vector2 edge, float scale, float sink)
    {
        _sink = sink;
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)[Object, _front])
        {
            // Stop an earlier move, or two tweens would pull the same object to different places.
            Tween.Kill(part);
            // Lowers the origin so that the point sink above it lands on the edge at any scale:
            // with sink 100 and scale 0.8, the origin ends 80 below the edge.
            part.MoveTo(edge - new Vector2(0, sink * scale), MoveSeconds).Ease(Ease.OutCubic);
            part.ScaleTo(scale, MoveSeconds).Ease(Ease.OutCubic);
        }
    }

    public void SetMood(Mood mood)
    {
        // The suspense is over, so the bubble bursts. A change from Eager to a calmer mood lets it
        // shrink instead, unless UpdateBubble bursts it.
        if (_mood == Mood.Eager && mood is Mood.Glad or Mood.Sad)
            Pop();
        // Setting the same mood again must not restart its clock, or the hop and the growing
        // bubble would jump back to their start.
        if (_mood == mood)
            return;
        _mood = mood;
        _secondsInMood = 0;
    }

    /// <summary>
    /// PaintFace shuts the right eye until WinkSeconds have passed. While she is glad the wink
    /// can't be seen, since her eyes are drawn as arcs.
    /// </summary>
    public void Wink() => _secondsSinceWink = 0;

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        _secondsInMood += Time.Delta;
        _secondsSinceWink += Time.Delta;
        _secondsSincePop += Time.Delta;
        // Runs after the clocks advance, so a pop in this frame is painted from its very
        // beginning.
        UpdateBubble();
        Pose target = TargetPose();
        float smoothing = Posing.SmoothingFactor(14);
        // Place puts local height _sink at the machine's edge, so the hand rests 26 above that
        // edge.
        Vector2 restingHand = new(-172, _sink + 26);
        bool isPointing = _mood == Mood.Glad && PointAt != null;
        // PointAt is a height in the waitress's own coordinates, before scaling. The sine nudges
        // the finger 8 to either side.
        Vector2 hand = isPointing ? new(-206 + 8 * MathF.Sin(12 * _secondsInMood), PointAt!.Value) : restingHand + target.Hand;
        // The hand becomes a position before the easing, so it glides between resting and pointing
        // instead of jumping.
        _pose = _pose.Towards(target with { Hand = hand }, smoothing);

        // The body follows half of the head's rise, which stretches the neck: a rise of 14 lifts
        // the body by 7.
        _body.Position = new Vector2(0, -40 + 0.5f * _pose.Rise);
        _head.Position = new Vector2(-_pose.Tilt, Neck + _pose.Rise);
        _head.Rotation = _pose.Tilt;
        _tray.Position = new Vector2(226, 166 + _pose.Tray);
        _tray.Rotation = _pose.Spill;
        // Change to the pointing hand once it is more than 40 above its rest, so the swap happens
        // on the way up, and likewise on the way down.
        _finger.Active = isPointing && _pose.Hand.Y > restingHand.Y + 40;
        _hand.Active = !_finger.Active;
        _hand.Position = _finger.Position = _pose.Hand;
        // While the waitress points, lower the pack of cards out of sight.
        _packHeight = float.Lerp(_packHeight, isPointing ? -170 : 48, smoothing);
        _pack.Position = restingHand + new Vector2(4, _packHeight);
        // Switched off once it has sunk past -40, and back on when it rises above that height.
        _pack.Active = _packHeight > -40;
        // The painters read fields that change from frame to frame, so ask for a repaint.
        _face.Invalidate();
        _arms.Invalidate();
    }

    private void UpdateBubble()
    {
        // When calm, the waitress blows a small bubble of gum every few seconds.
        float idle = _age % 8 - 5.6f;
        // Eager fills the bubble in BubbleSeconds and holds it. In the calm cycle of 8 seconds, it
        // grows from 5.6 to 7.4 seconds up to 0.62, stays so until 8, and then the goal falls to
        // 0.
        float goal = _mood switch
        {
            Mood.Eager => Math.Min(1, _secondsInMood / BubbleSeconds),
            Mood.Calm when idle > 0 => 0.62f * Math.Min(1, idle / 1.8f),
            _ => 0,
        };
        // The calm cycle has just restarted under a grown bubble. Test this before the bubble is
        // shrunk below, and keep it quiet, since it recurs while nothing happens.
        if (_mood == Mood.Calm && _bubble > 0.5f && goal == 0)
            Pop(withSound: false);
        // Growth follows the goal at once; shrinking takes 0.2 seconds for a full bubble.
        _bubble = goal > _bubble ? goal : Math.Max(goal, _bubble - 5 * Time.Delta);
    }

    private void Pop(bool withSound = true)
    {
        // A bubble this small is left to shrink, without a sound or shreds.
        if (_bubble < 0.2f)
            return;
        if (withSound)
            Sounds.Play(VideoPokerSounds.Pop);
        // Keep the size before clearing it, because PaintGum scales the shreds by it.
        _poppedSize = _bubble;
        _secondsSincePop = 0;
        _bubble = 0;
    }

    private Pose TargetPose()
    {
        float breath = MathF.Sin(2.1f * _age);
        // The absolute sine bounces between 0 and 1. It shares its rate with the tilt and the
        // tray's spill, so she is upright whenever she lands.
        float hop = MathF.Abs(MathF.Sin(8 * _secondsInMood));
        float tapTime = _age % 6;
        bool isLookingAtCards = _age % 7 > 5;
        // Members left out are 0: no offset, a straight gaze, open eyes. A negative Gaze.Y looks
        // down, towards the cards.
        return _mood switch
        {
            Mood.Watching => new(
                Rise: -4 + 2 * breath, Tilt: 4 + 1.5f * MathF.Sin(1.3f * _age), Gaze: new(-0.8f, -1), Lid: 0.12f, Hand: TappingHand(tapTime)),
            Mood.Eager => new(
                Rise: -10, Tilt: 6, Gaze: new(-0.7f, -1), Tray: 6,
                Hand: new(-10 * MathF.Sin(24 * _secondsInMood), 12 * MathF.Abs(MathF.Sin(12 * _secondsInMood)))),
            Mood.Glad => new(
                Rise: 4 + 14 * hop, Tilt: 5 * MathF.Sin(8 * _secondsInMood), Hand: new(0, 90 * hop),
                Tray: 12 + 22 * hop, Spill: 7 * MathF.Sin(8 * _secondsInMood)),
            Mood.Sad => new(Rise: -16, Tilt: -8, Tray: -34, Spill: -9, Gaze: new(0.3f, -1), Lid: 0.44f),
            _ => new(
                Rise: 3 * breath, Tilt: 2.5f * MathF.Sin(0.9f * _age), Hand: TappingHand(tapTime),
                Tray: 4 * MathF.Sin(1.7f * _age), Spill: 2 * MathF.Sin(1.1f * _age),
                Gaze: isLookingAtCards ? new(-1, -0.6f) : default),
        };
    }

    /// <summary>
    /// Taps for the first 1.2 seconds of the period passed in, then rests. The angle reaches 12
    /// radians, which makes just under four taps.
    /// </summary>
    private static Vector2 TappingHand(float time) => new(0, time < 1.2f ? 12 * MathF.Abs(MathF.Sin(10 * time)) : 0);

    private void PaintArms(SKCanvas canvas, float width, float height)
    {
        // How far the hand is raised, from 30 above the machine's edge; it is 0 at rest. A reach
        // of 100 moves the elbow 11 outwards and 50 up.
        float reach = Math.Max(0, _pose.Hand.Y - _sink - 30);
        // The hand's height is negated, because the canvas's y points down. The arm then ends at
        // the hand, wherever the pose puts it.
        Arm(new(-112, 30), new(-178 - 0.11f * reach, 40 - 0.5f * reach), new(_pose.Hand.X + 26, 16 - _pose.Hand.Y));
        Arm(new(112, 30), new(214, 44), new(226, -66 - _pose.Tray));

        void Arm(SKPoint shoulder, SKPoint elbow, SKPoint wrist)
        {
            // Paint the whole arm in the line colour first and then thinner in the skin colour.
            // This leaves an outline 6 wide, without a seam at the elbow.
            foreach ((Color color, float thickness) in (ReadOnlySpan<(Color, float)>)[(s_line, 50), (s_skin, 38)])
            {
                canvas.Line(shoulder.X, shoulder.Y, elbow.X, elbow.Y, color, thickness);
                canvas.Line(elbow.X, elbow.Y, wrist.X, wrist.Y, color, thickness);
            }
        }
    }

    private void PaintFace(SKCanvas canvas, float width, float height)
    {
        canvas.Save();
        canvas.Translate(-s_headMiddle.X, -s_headMiddle.Y);
        // Shuts both eyes for the last 0.13 seconds of each 3.9.
        bool isBlinking = _age % 3.9f > 3.77f && _mood != Mood.Glad;
        PaintEye(canvas, s_leftLens, 124, isBlinking ? 1 : _pose.Lid);
        PaintEye(canvas, s_rightLens, 216, isBlinking || _secondsSinceWink < WinkSeconds ? 1 : _pose.Lid);
        PaintMouth(canvas);
        PaintGum(canvas);
        canvas.Restore();
    }

    private void PaintEye(SKCanvas canvas, SKPath lens, float x, float lid)
    {
        const float y = 284;
        // Mirrors the offsets and angles: 1 for the eye at 124, -1 for the one at 216.
        float side = x < 170 ? 1 : -1;
        // Glad eyes are two upturned strokes. Returning here skips the lid, so blinks and winks
        // have no effect.
        if (_mood == Mood.Glad)
        {
            canvas.Line(x - 21, y + 8, x, y - 12, s_plum, 10);
            canvas.Line(x + 21, y + 8, x, y - 12, s_plum, 10);
            return;
        }
        if (lid < 0.95f)
        {
            float gazeX = x + 2 * side + 11 * _pose.Gaze.X;
            float gazeY = y - 8 * _pose.Gaze.Y;
            canvas.Disc(gazeX, gazeY, 21, s_plum);
            canvas.Disc(gazeX, gazeY + 3, 15, new(0xFF9A3CC0));
            canvas.Disc(gazeX, gazeY, 11, new(0xFF1E0818));
            canvas.Disc(gazeX - 7, gazeY - 8, 7, SKColors.White);
            canvas.Disc(gazeX + 7, gazeY + 8, 3.5f, SKColors.White);
        }
        // An open eye needs no eyelid, not even its edge.
        if (lid < 0.04f)
            return;
        canvas.Save();
        canvas.ClipPath(lens, antialias: true);
        // The edge runs from 240, the top of the lens, to 302 when shut. A sad lid of 0.44 puts it
        // at about 267.
        float edge = 240 + 62 * lid;
        // The eyelids droop at their outer ends when the waitress is sad.
        canvas.RotateDegrees(side * (_mood == Mood.Sad ? -15 : -3), x, edge);
        canvas.Box(x - 70, edge - 100, 140, 100, s_skin);
        canvas.Line(x - 60, edge, x + 60, edge, s_plum, 8);
        canvas.Restore();
    }

    private void PaintMouth(SKCanvas canvas)
    {
        (SKPath shape, Color color) = _mood switch
        {
            Mood.Glad => (s_laugh, new Color(0xFF6E0E22)),
            Mood.Sad => (s_frown, new(0xFFE8203C)),
            _ => (s_smile, new(0xFFE8203C)),
        };
        canvas.Save();
        // Chew the gum.
        if (_mood is Mood.Calm or Mood.Watching && _bubble == 0)
            canvas.Translate(4 * MathF.Sin(7 * _age), 2 * MathF.Cos(14 * _age));
        canvas.Fill(shape, color);
        if (_mood == Mood.Glad)
        {
            canvas.Oval(170, 363, 17, 8, new(0xFFFF7A8E));
            canvas.Fill(s_teeth, SKColors.White);
        }
        // The outline comes last, to cover the edges of the tongue and teeth.
        s_stroke.Color = new(0xFF7A0E24);
        s_stroke.StrokeWidth = 5;
        canvas.DrawPath(shape, s_stroke);
        canvas.Restore();
    }

    private void PaintGum(SKCanvas canvas)
    {
        const float x = 170, y = 350;
        if (_bubble > 0.02f)
        {
            // Grows from about 9 to 66; a full bubble also trembles by 2.
            float radius = 8 + 58 * _bubble + (_bubble >= 1 ? 2 * MathF.Sin(30 * _age) : 0);
            float middle = y + 0.25f * radius;
            canvas.Disc(x, middle, radius, s_gum);
            s_stroke.Color = new(0xFFB02863);
            s_stroke.StrokeWidth = 6;
            canvas.DrawCircle(x, middle, radius, s_stroke);
            canvas.Arc(SKRect.Create(x - 0.66f * radius, middle - 0.66f * radius, 1.32f * radius, 1.32f * radius), 190, 62, new(0xD9FFFFFF), 0.14f * radius);
        }
        if (_secondsSincePop >= PopSeconds)
            return;

        // Shreds of the burst gum bubble fly outwards.
        float time = _secondsSincePop / PopSeconds;
        // For a full bubble, the inner ends fly from 56 to 91 while the length shrinks from 26 to
        // 0 and the strokes thin out, so the shreds vanish without a jump.
        float near = 70 * _poppedSize * (0.8f + 0.5f * time);
        float far = near + 26 * (1 - time);
        for (int i = 0; i < 9; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 9);
            canvas.Line(x + near * cos, y + near * sin, x + far * cos, y + far * sin, s_gum, 15 * (1 - time));
        }
    }

    /// <param name="Rise">Height of the body above its usual place.</param>
    /// <param name="Tilt">Angle of the head, in degrees.</param>
    /// <param name="Tray">Height of the tray above its usual place.</param>
    /// <param name="Spill">Angle of the tray, in degrees.</param>
    /// <param name="Lid">How far the eyes are shut, from 0 to 1.</param>
    private readonly record struct Pose(
        Vector2 Hand = default, float Rise = 0, float Tilt = 0, float Tray = 0, float Spill = 0, Vector2 Gaze = default, float Lid = 0) : IPose;
}
