// Paints the wheel for any camera: the fixed bowl, the turning rotor, and the ball.
using static Orvel.Games.Table.Roulette.RouletteArt;
using static Orvel.Games.Table.Roulette.RouletteWheelView;

namespace Orvel.Games.Table.Roulette;

/// <summary>Not thread-safe: each thread that paints needs its own instance.</summary>
internal sealed class WheelArt
{
    // Radius of the ball's track in the flat drawings of the wheel.
    private const float TrackRadius = 400;

    // Outer radii of the rotor's rings, from the centre outwards. 1 is the radius of the ball's track.
    private const float Cone = 0.52f, Pockets = 0.69f, Numbers = 0.88f;

    // Heights of the pockets' floor and the number ring, as shares of the ball track's radius.
    private const float Floor = -0.035f, Ring = 0.01f;

    private const float BallRadius = 0.05f;

    /// <summary>
    /// These paths are drawn flat, with the rotor at angle 0 and the ball's track at a radius of
    /// 400. BeginPlane turns and projects them, so they never have to be rebuilt for another angle
    /// or camera.
    /// </summary>
    private static readonly SKPath s_redPockets = Wedges(Cone, Pockets, RouletteWheelUtils.IsRed);
    private static readonly SKPath s_greenPockets = Wedges(Cone, Pockets, RouletteWheelUtils.IsZero);
    private static readonly SKPath s_reds = Wedges(Pockets, Numbers, RouletteWheelUtils.IsRed);
    private static readonly SKPath s_greens = Wedges(Pockets, Numbers, RouletteWheelUtils.IsZero);
    /// <summary>
    /// Pocket 0 lies at angle 0, so this single wedge can highlight any pocket once it is turned by
    /// AngleOf.
    /// </summary>
    private static readonly SKPath s_wedge = Wedges(Cone, Numbers, static number => number == 0);
    private static readonly SKPath[] s_digits = [.. RouletteWheelUtils.Numbers(0, RouletteWheelUtils.DoubleZero).Select(Digits)];

    /// <summary>
    /// Shared by the methods that paint the rotor. Between their calls it keeps the Fill style and
    /// round caps, so whoever changes these must set them back.
    /// </summary>
    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };

    /// <summary>The circle where the fixed bowl meets the turning rotor, as the camera sees it.</summary>
    public static SKRect Seam(WheelCamera camera) => camera.Circle(Numbers, Ring);

    /// <summary>
    /// Paints from the lowest and outermost parts to the highest and innermost, so the order of the
    /// calls decides what hides what. It uses a paint of its own because it is static and has no
    /// instance to borrow one from.
    /// </summary>
    public static void PaintBowl(SKCanvas canvas, WheelCamera camera)
    {
        using var paint = new SKPaint { IsAntialias = true };
        Disc(1.3f, -0.17f, 0x33001A10);
        Disc(1.26f, -0.14f, 0x44001A10);
        // The bowl's outer wall, painted as discs from bottom to top.
        Disc(1.215f, -0.11f, 0xFF2A0C08);
        Disc(1.2f, -0.095f, 0xFF8A5A12, 0xFFFFDC78, 0xFF8A5A12, 0xFF5E3608);
        Disc(1.22f, -0.06f, 0xFF2A0C08);
        Disc(1.215f, -0.045f, 0xFF4A160E, 0xFF8A3018, 0xFF4A160E, 0xFF35100A);
        Disc(1.225f, 0.03f, 0xFF5A1C10, 0xFFA03C1C, 0xFF5A1C10, 0xFF3E120C);
        Disc(1.245f, 0.115f, 0xFF2A0C08);
        Disc(1.228f, 0.125f, 0xFFFFE9A0, 0xFFF0B434, 0xFFB87414, 0xFFE8A830);
        Disc(1.205f, 0.135f, 0xFFB8502A, 0xFF8E2E16, 0xFF6A1E10, 0xFF8E2E16);
        // Arc angles run clockwise from the right, so 200 to 246 degrees lies at the upper left,
        // where the light comes from.
        Gloss(1.16f, 0.14f, 0.035f, 200, 46, 0x66FFE2C0);
        Gloss(1.16f, 0.14f, 0.035f, 251, 5, 0x66FFE2C0);
        Gloss(1.16f, 0.14f, 0.025f, 25, 36, 0x33FFE2C0);
        Disc(1.11f, 0.14f, 0xFFB87414, 0xFFF0B434, 0xFFFFE9A0, 0xFFF0B434);
        Disc(1.088f, 0.14f, 0xFF4A1A0C);
        // Two discs of pale wood: the track where the ball rolls, and the slope from there to the numbers.
        Disc(1.065f, 0.1f, 0xFF9A5424, 0xFFD89448, 0xFFF4C070, 0xFFE0A050);
        Disc(0.985f, 0.06f, 0xFF7A3A18, 0xFFB46A2C, 0xFFD8924A, 0xFFC07A38);
        Gloss(1.03f, 0.085f, 0.018f, 5, 60, 0x80FFF4D8);
        Disc(Numbers + 0.035f, Ring, 0xFF3A140A);
        Disc(Numbers + 0.02f, Ring, 0xFFFFE9A0, 0xFFF0B434, 0xFFC88418, 0xFFF0B434);
        Disc(Numbers, Ring, Black);
        Disc(Pockets, Ring, 0xFF6A420C);
        // The pockets' floor lies lower than the ring, so its oval appears further down the board.
        // Clipping to the opening cuts off what would stick out at the near edge, while the disc
        // painted just before stays visible at the far edge as the wall of the well.
        canvas.Save();
        using var well = new SKRoundRect();
        well.SetOval(camera.Circle(Pockets, Ring));
        canvas.ClipRoundRect(well, antialias: true);
        Disc(Pockets, Floor, 0xFF100C16);
        canvas.Restore();
        Disc(Cone, Floor, 0xFF6A420C);
        Disc(Cone, -0.01f, 0xFFFFE9A0, 0xFFF0B434, 0xFFB87414, 0xFFE8A830);
        Disc(Cone - 0.025f, 0, 0xFFE89A50, 0xFFB8542A, 0xFF7A2612, 0xFF5E1A0E);
        Disc(0.34f, 0.05f, 0xFFF4B468, 0xFFC8642E, 0xFF8E3016, 0xFF742210);
        Disc(0.2f, 0.07f, 0x553A0C04);
        Disc(0.17f, 0.085f, 0xFF6A420C);
        Disc(0.16f, 0.1f, 0xFFFFF4C0, 0xFFFFD24E, 0xFFD8921C, 0xFFB87414);
        PaintDeflectors(canvas, camera, paint);

        void Disc(float radius, float height, params Color[] colors)
        {
            // The gradient runs from the left, a quarter of the oval's height above its middle, to
            // the right, a quarter below. The paint's alpha also scales a shader, so a call with
            // several colours must start with an opaque one.
            SKRect oval = camera.Circle(radius, height);
            using SKShader? shader = colors.Length == 1 ? null : SKShader.CreateLinearGradient(
                new SKPoint(oval.Left, oval.MidY - oval.Height / 4), new SKPoint(oval.Right, oval.MidY + oval.Height / 4), colors, SKShaderTileMode.Clamp);
            paint.Style = SKPaintStyle.Fill;
            paint.Color = colors[0];
            paint.Shader = shader;
            canvas.DrawOval(oval, paint);
            // Detach the shader before it is disposed, and because Gloss and PaintDeflectors set
            // only a colour.
            paint.Shader = null;
        }

        void Gloss(float radius, float height, float width, float from, float sweep, Color color)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeCap = SKStrokeCap.Round;
            // Widths are shares of the track's radius. At a camera distance of 7.85 the scale is
            // 2050 / 7.85 = 261, so a width of 0.035 gives a stroke of 0.8 * 0.035 * 261 = 7.3
            // units.
            paint.StrokeWidth = 0.8f * width * camera.ScaleAt(default);
            paint.Color = color;
            canvas.DrawArc(camera.Circle(radius, height), from, sweep, useCenter: false, paint);
        }
    }

    /// <param name="lit">The pocket to highlight, and how brightly, 0 to 1.</param>
    public void PaintRotor(SKCanvas canvas, WheelCamera camera, float angle, (int Number, float Light)? lit = null)
    {
        // The pockets and the numbers lie at different heights, so each group needs its own plane.
        // Only the zeros and the reds are filled; the black discs from PaintBowl show through
        // everywhere else.
        BeginPlane(canvas, camera, Floor, angle);
        canvas.Fill(s_redPockets, new(0xFFA8142A));
        canvas.Fill(s_greenPockets, new(0xFF0C8044));
        canvas.Restore();

        BeginPlane(canvas, camera, Ring, angle);
        canvas.Fill(s_reds, Red);
        canvas.Fill(s_greens, Green);
        foreach (SKPath digits in s_digits)
            canvas.Fill(digits, SKColors.White);
        canvas.Restore();

        // Frets go over the coloured wedges to hide their borders, and the highlight goes over the
        // frets.
        PaintFrets(canvas, camera, angle);
        if (lit is (int number, float light))
        {
            // Turning the plane by the pocket's own angle as well moves the wedge of pocket 0 onto
            // the lit pocket. With a light of 0 the filling is invisible, but the outline remains.
            BeginPlane(canvas, camera, Ring, angle + AngleOf(number));
            canvas.Fill(s_wedge, new Color(0xFFFFF0A0).Fade(0.4f * light));
            _paint.Style = SKPaintStyle.Stroke;
            _paint.StrokeWidth = 8;
            _paint.Color = Look.Bright.Mix(SKColors.White, light);
            canvas.DrawPath(s_wedge, _paint);
            _paint.Style = SKPaintStyle.Fill;
            canvas.Restore();
        }
        // Comes last because the turret rises above everything else on the rotor.
        PaintTurret(canvas, camera, angle);
    }

    public void PaintBall(SKCanvas canvas, WheelCamera camera, Vector3 ball, Vector3 trailEnd)
    {
        // The distance is measured from the wheel's axis and ignores the height.
        float radius = BallRadius * camera.ScaleAt(ball), distance = new Vector2(ball.X, ball.Z).Length();
        // Estimates the height of the surface below the ball: the pockets' floor up to a distance
        // of 0.69, then a straight rise to 0.06 at the rim. The shadow falls there, so it parts
        // from the ball as the ball gets higher.
        float ground = float.Lerp(Floor, 0.06f, Math.Clamp((distance - Pockets) / (RouletteBallView.RimRadius - Pockets), 0, 1));
        SKPoint center = camera.Project(ball), shadow = camera.Project(ball with { X = ball.X + 0.012f, Y = ground });
        canvas.Oval(shadow.X, shadow.Y, 1.05f * radius, 0.8f * radius, new(0x66100408));
        // The trail ends at the ball's centre, so the ball has to be painted over it.
        Line(canvas, camera.Project(trailEnd), center, 1.5f * radius, new(0x66FFFFFF));
        Dot(canvas, center, 0, 1.13f * radius, new(0xFF3A2A3A));
        Dot(canvas, center, 0, radius, new(0xFFC4BCD4));
        // Each lighter layer stays within the ball: a shift of 0.13 in both directions moves it by
        // 0.18 radii, and 0.18 + 0.8 is just below 1.
        Dot(canvas, center, 0.13f * radius, 0.8f * radius, new(0xFFF4F0F8));
        Dot(canvas, center, 0.34f * radius, 0.32f * radius, SKColors.White);
    }

    private static void PaintDeflectors(SKCanvas canvas, WheelCamera camera, SKPaint paint)
    {
        paint.Style = SKPaintStyle.Fill;
        for (int i = 0; i < 8; i++)
        {
            // The eight deflectors sit 45 degrees apart, starting at 22.5, and don't take the
            // rotor's angle because they belong to the fixed bowl. Even ones are wide and odd ones
            // tall.
            BeginPlane(canvas, camera, 0.05f, 22.5f + 45 * i);
            canvas.Translate(0, -0.955f * TrackRadius);
            (float x, float y) = i % 2 == 0 ? (26, 9) : (10, 15);
            canvas.Polygon(new(0xFF5E3008), (-x - 7, 0), (0, -y - 4), (x + 7, 0), (0, y + 4));
            canvas.Polygon(new(0xFFF0B434), (-x, 0), (0, -y), (x, 0), (0, y));
            canvas.Polygon(new(0xFFFFF4C0), (-x, 0), (0, -y), (0, y));
            canvas.Restore();
        }
    }

    /// <summary>
    /// Leaves the canvas saved, so each call needs a matching Restore. The rotation comes after the
    /// projection in the code and therefore applies to the flat drawing first; the other way round,
    /// the projected oval itself would turn.
    /// </summary>
    private static void BeginPlane(SKCanvas canvas, WheelCamera camera, float height, float angle)
    {
        canvas.Save();
        canvas.Concat(camera.Plane(height, TrackRadius));
        canvas.RotateDegrees(angle);
    }

    /// <summary>
    /// Builds one closed outline for each number that passes the test, centred on the pocket's
    /// angle. The extra point in the middle of the outer edge makes it follow the circle more
    /// closely.
    /// </summary>
    private static SKPath Wedges(float inner, float outer, Func<int, bool> has)
    {
        using var path = new SKPathBuilder();
        foreach (float angle in RouletteWheelUtils.Numbers(0, RouletteWheelUtils.DoubleZero).Where(has).Select(AngleOf))
        {
            path.MoveTo(Above(angle - PocketDegrees / 2, inner));
            path.LineTo(Above(angle - PocketDegrees / 2, outer));
            path.LineTo(Above(angle, outer));
            path.LineTo(Above(angle + PocketDegrees / 2, outer));
            path.LineTo(Above(angle + PocketDegrees / 2, inner));
            path.Close();
        }
        return path.Detach();

        // Angle 0 points away from the player, which is up in the drawing. Z is negated because Y
        // points down on a canvas.
        static SKPoint Above(float angle, float radius) => new(PointAt(angle, radius * TrackRadius, 0).X, -PointAt(angle, radius * TrackRadius, 0).Z);
    }

    // Outline of a number on the rotor's ring, upright when nearest to the player.
    private static SKPath Digits(int number)
    {
        // The steps apply in this order: stretch, move down by 0.795 * 400 = 318 units into the
        // number ring, then turn about the wheel's centre. A pocket at 180 degrees gets no turn
        // and so stands upright at the bottom.
        SKPath path = Label.ToPath(RouletteWheelUtils.Name(number), 0.108f * TrackRadius);
        path.Transform(SKMatrix.CreateScale(0.92f, 1.3f)
            .PostConcat(SKMatrix.CreateTranslation(0, 0.795f * TrackRadius))
            .PostConcat(SKMatrix.CreateRotationDegrees(AngleOf(number) - 180)));
        return path;
    }

    /// <summary>
    /// Frets slope from the cone up to the ring, so they don't lie in one plane and their ends are
    /// projected one by one.
    /// </summary>
    private void PaintFrets(SKCanvas canvas, WheelCamera camera, float angle)
    {
        float unit = camera.ScaleAt(default);
        _paint.StrokeCap = SKStrokeCap.Butt;
        _paint.Color = Gold;
        _paint.StrokeWidth = 0.013f * unit;
        for (int i = 0; i < RouletteWheelUtils.PocketCount; i++)
        {
            // Pockets are centred on multiples of PocketDegrees, so the borders between them are
            // half a pocket further.
            float degrees = angle + (i + 0.5f) * PocketDegrees;
            canvas.DrawLine(camera.Project(PointAt(degrees, Cone, -0.012f)), camera.Project(PointAt(degrees, Pockets, Ring)), _paint);
        }
        // DrawLine strokes whatever the style is, but DrawOval would fill the whole well without
        // this.
        _paint.Style = SKPaintStyle.Stroke;
        canvas.DrawOval(camera.Circle(Pockets, Ring), _paint);
        _paint.Style = SKPaintStyle.Fill;
        _paint.StrokeCap = SKStrokeCap.Round;
    }

    /// <summary>
    /// Paints from the foot upwards, so that the knobs cover the ends of the rods. Everything off
    /// the axis takes the rotor's angle and turns with it, while foot, hub and top stay in place.
    /// </summary>
    private void PaintTurret(SKCanvas canvas, WheelCamera camera, float angle)
    {
        const float Arms = 0.25f;
        float unit = camera.ScaleAt(new(0, Arms, 0));
        for (int i = 0; i < 8; i++)
        {
            SKPoint inner = camera.Project(PointAt(angle + 45 * i, 0.19f, 0.08f));
            SKPoint outer = camera.Project(PointAt(angle + 45 * i, Cone - 0.04f, 0.003f));
            Line(canvas, inner, outer, 0.008f * unit, new(0xB0FFD470));
        }
        SKPoint foot = camera.Project(new(0, 0.12f, 0)), hub = camera.Project(new(0, Arms, 0));
        Knob(canvas, foot, 0.075f * unit);
        Rod(canvas, foot, hub, 0.06f * unit);
        for (int i = 0; i < 4; i++)
        {
            SKPoint end = camera.Project(PointAt(angle + 90 * i, 0.27f, Arms));
            Rod(canvas, hub, end, 0.028f * unit);
            Knob(canvas, end, 0.04f * unit);
        }
        Knob(canvas, hub, 0.062f * unit);
        Knob(canvas, camera.Project(new(0, Arms + 0.08f, 0)), 0.04f * unit);
    }

    private void Rod(SKCanvas canvas, SKPoint from, SKPoint to, float width)
    {
        // Moves the bright streak up and to the left, towards the same light as in Dot. The dark
        // rim adds 6 units to the width, 3 on each side, to match the rim of a Knob.
        var lit = new SKPoint(0.18f * width, 0.18f * width);
        Line(canvas, from, to, width + 6, new(0xFF5E3008));
        Line(canvas, from, to, width, new(0xFFE8A428));
        Line(canvas, from - lit, to - lit, 0.4f * width, new(0xFFFFEC9C));
    }

    private void Knob(SKCanvas canvas, SKPoint center, float radius)
    {
        Dot(canvas, center, 0, radius + 3, new(0xFF5E3008));
        Dot(canvas, center, 0, radius, new(0xFFD8901C));
        Dot(canvas, center, 0.14f * radius, 0.78f * radius, new(0xFFFFD24E));
        Dot(canvas, center, 0.36f * radius, 0.3f * radius, new(0xFFFFFBE0));
    }

    // Paints one layer of a ball or knob, shifted towards the light.
    private static void Dot(SKCanvas canvas, SKPoint center, float shift, float radius, Color color) =>
        canvas.Disc(center.X - shift, center.Y - shift, radius, color);

    private static void Line(SKCanvas canvas, SKPoint from, SKPoint to, float width, Color color) => canvas.Line(from.X, from.Y, to.X, to.Y, color, width);
}
