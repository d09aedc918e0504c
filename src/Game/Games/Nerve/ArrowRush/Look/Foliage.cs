// Draws autumn leaves and treetops.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Supplies the leaf pictures and paints leaves and treetops directly onto a canvas. PaintLeaf
/// scales and turns one of two shared outlines, and serves both the Leaves pictures and the leaves
/// around a crown. PaintCrown layers three tones and takes its variation from the caller's Random,
/// so the same seed gives the same tree.
/// </summary>
internal static class Foliage
{
    /// <summary>
    /// Order matters: Leaves draws the first three as maple and the last as beech, and Glade picks
    /// from the first three by index. Must stand above Leaves, whose initialiser reads it.
    /// </summary>
    public static readonly Color[] Colors = [new(0xFFFFC22E), new(0xFFE8402A), new(0xFFFF8A1E), new(0xFFB8C238)];

    // Outlines of two leaves, 100 high and centred on the origin.
    private static readonly SKPath s_maple = SKPath.ParseSvgPathData(
        "M0-50l12 22 16-6-4 26 22-10-4 16 10 8-28 18 4 12-26-4v18h-4V32l-26 4 4-12-28-18 10-8-4-16 22 10-4-26 16 6z");
    private static readonly SKPath s_beech = SKPath.ParseSvgPathData("M0-50C30-24 34 20 2 38v12h-4V38C-34 20-30-24 0-50z");

    public static IReadOnlyList<Picture> Leaves { get; } = [.. Colors.Select(static (color, i) => Picture.From(56, 56, (canvas, width, height) =>
        PaintLeaf(canvas, width / 2, height / 2, 0.9f * width, 0, color, isMaple: i < 3, isOutlined: true), "arrow-leaf"))];

    public static void PaintLeaf(SKCanvas canvas, float x, float y, float size, float degrees, Color color, bool isMaple, bool isOutlined = false)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        using var _ = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        // The outlines are 100 high, so size is the height in canvas units; the line widths below
        // scale along with it.
        canvas.Scale(size / 100);
        canvas.DrawPath(isMaple ? s_maple : s_beech, paint);
        if (!isOutlined)
            return;
        paint.IsStroke = true;
        paint.StrokeWidth = 6;
        paint.Color = color.Mix(TargetArt.Dark, 0.7f);
        canvas.DrawPath(isMaple ? s_maple : s_beech, paint);
        paint.StrokeWidth = 4;
        paint.Color = color.Mix(TargetArt.Dark, 0.35f);
        canvas.DrawLine(0, 32, 0, -26, paint);
        canvas.DrawLine(0, 22, isMaple ? 26 : 14, 0, paint);
        canvas.DrawLine(0, 22, isMaple ? -26 : -14, 0, paint);
    }

    /// <summary>Paints a treetop in three tones.</summary>
    /// <param name="leafSize">Size of the single leaves, or 0 for distant trees.</param>
    public static void PaintCrown(SKCanvas canvas, Random random, float x, float y, float radius, Color shade, Color lit, float leafSize = 0)
    {
        for (int tone = 0; tone < 3; tone++)
        {
            // For a radius of 100 the tones reach 100, 76 and 52, each lighter and further up and
            // left, as if lit from there.
            float reach = radius * (1 - 0.24f * tone);
            float middleX = x - 0.1f * radius * tone;
            float middleY = y - 0.15f * radius * tone;
            float start = random.NextSingle();
            Color color = shade.Mix(lit, tone / 2f);
            canvas.Oval(middleX, middleY, 0.8f * reach, 0.58f * reach, color);
            for (int puff = 0; puff < 9; puff++)
            {
                (float sin, float cos) = MathF.SinCos(start + puff * MathF.Tau / 9);
                canvas.Disc(middleX + 0.75f * reach * cos, middleY + 0.5f * reach * sin, reach * (0.24f + 0.12f * random.NextSingle()), color);
            }
            // Eleven slots with a shift of up to 0.6 slot keep neighbours at least 0.4 slot apart.
            // A leafSize of 0 skips the loop and draws no random numbers.
            for (int leaf = 0; leafSize > 0 && leaf < 11; leaf++)
            {
                float angle = start + (leaf + 0.6f * random.NextSingle()) * MathF.Tau / 11;
                (float sin, float cos) = MathF.SinCos(angle);
                float leafX = middleX + 1.03f * reach * cos;
                float leafY = middleY + 0.79f * reach * sin;
                float size = leafSize * (0.7f + 0.5f * random.NextSingle());
                // The outline's tip points up, so 90 degrees more turn it outward: at angle 0, on
                // the right, it points right.
                PaintLeaf(canvas, leafX, leafY, size, float.RadiansToDegrees(angle) + 90, color, isMaple: true);
            }
        }
    }
}
