// Drawings of an arrow, in three small parts because a large rotated picture is slow to draw.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Draws the shaft, feathers and head of an arrow as separate pictures that point up, plus the
/// trail and the splinter. BuildArrow joins the parts into scene objects and hands out head and
/// feathers, while PaintArrow lays the same parts onto a canvas for a still picture. Draw sets up
/// each picture in its own width and height, and Shape fills and outlines the SVG paths in it.
/// </summary>
internal static class ArrowArt
{
    private static readonly Color s_wood = new(0xFFE8862A);
    private static readonly Color s_steel = new(0xFFE4F0FF);
    private static readonly Color s_steelEdge = new(0xFF2A3450);

    private static readonly Picture s_head = Draw(46, 58, static canvas => Shape(canvas, "M23 4l19 50-19-8-19 8z", s_steel, s_steelEdge));

    // Also draws the arrow's hole in the target, hidden under its head until the hit.
    private static readonly Picture s_shaft = Draw(36, 108, static canvas =>
    {
        Shape(canvas, "M5 9a13 6 0 1 1 26 0a13 6 0 1 1-26 0z", TargetArt.Dark, TargetArt.Dark);
        Shape(canvas, "M13 10H23L25 105H11z", s_wood, TargetArt.Dark);
        Shape(canvas, "M16 14h2v90H14z", new(0xFFFFE0A8), default);
        Shape(canvas, "M11 9h14l8 25-15-7-15 7z", s_steel, s_steelEdge);
    });

    /// <summary>
    /// One picture per arrow colour, in the order that the color arguments below index, so color
    /// must lie from 0 to 5.
    /// </summary>
    public static IReadOnlyList<Picture> Feathers { get; } =
    [
        .. new Color[] { new(0xFFFF4560), new(0xFFFFD23F), new(0xFF3FB4FF), new(0xFF7BE04A), new(0xFFFF7AD9), new(0xFFA070FF) }
            .Select(static color => Draw(70, 86, canvas =>
            {
                Shape(canvas, "M35 3Q3 14 3 44v38l32-20z", color.Mix(SKColors.White, 0.15f), color.Mix(TargetArt.Dark, 0.8f));
                Shape(canvas, "M35 3q32 11 32 41v38L35 62z", color.Mix(TargetArt.Dark, 0.15f), color.Mix(TargetArt.Dark, 0.8f));
                // Covers the seam between the vanes; the path stays open at the top, so no outline
                // crosses the joint with the shaft.
                Shape(canvas, "M28 0v72a7 7 0 0 0 14 0V0", s_wood, TargetArt.Dark);
            })),
    ];

    /// <summary>The white trail of a flying arrow.</summary>
    public static Picture Streak { get; } = Draw(26, 190, static canvas =>
    {
        using SKShader fade = SKShader.CreateLinearGradient(default, new SKPoint(0, 190), [new(0xE6FFFFFF), new(0x00FFF0C0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        canvas.DrawPolygon(paint, (0, 0), (26, 0), (13, 190));
    });

    public static Picture Splinter { get; } = Draw(22, 10, static canvas => Shape(canvas, "M0 5l9-5 13 4-12 6z", SKColors.White, default));

    /// <summary>Builds an arrow with its origin at the front end of the shaft.</summary>
    public static SceneObject BuildArrow(int color, out SceneObject head, out SceneObject feathers) => new SceneObject("Body").With(
        Make.Drawing(s_shaft).At(0, -46),
        feathers = Make.Drawing(Feathers[color]).At(0, -136),
        head = Make.Drawing(s_head).At(0, -1));

    /// <summary>Paints an arrow as part of a larger picture.</summary>
    public static void PaintArrow(SKCanvas canvas, float x, float y, float degrees, float scale, int color, bool isStuck)
    {
        using var _ = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        // These are bottom edges with y down, while BuildArrow gives centres with y up. They must
        // match: 46 + 108 / 2 = 100, 136 + 86 / 2 = 179 and 1 + 58 / 2 = 30.
        canvas.DrawStanding(s_shaft, 0, 100);
        canvas.DrawStanding(Feathers[color], 0, 179);
        if (!isStuck)
            canvas.DrawStanding(s_head, 0, 30);
    }

    private static Picture Draw(float width, float height, Action<SKCanvas> paint) => Picture.From(width, height, (canvas, wide, high) =>
    {
        // Scales part units to the size asked for: a 46 wide head painted 92 wide is scaled by 2.
        canvas.Scale(wide / width, high / height);
        paint(canvas);
    }, "arrow-part");

    private static void Shape(SKCanvas canvas, string outline, Color fill, Color line)
    {
        using SKPath path = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { IsAntialias = true, Color = fill, StrokeWidth = 4.5f, StrokeJoin = SKStrokeJoin.Round };
        canvas.DrawPath(path, paint);
        // The outline goes over the fill, centred on the path, so 2.25 units of it lie outside and
        // need room in the picture.
        paint.IsStroke = true;
        paint.Color = line;
        canvas.DrawPath(path, paint);
    }
}
