// Draws the symbols for suits and ranks as vector shapes.
namespace Orvel.Games.Common.Cards;

/// <summary>
/// Holds the outlines of suits and ranks as SVG path text and paints them at a given place and
/// size. The public methods prepare a paint and work out the scale, then share Paint, which parses
/// the path and draws it. Suit shapes have their origin at the top left of a 100-unit square, rank
/// shapes at their centre, so the two are placed differently.
/// </summary>
public static class CardSigns
{
    // SVG paths by suit, in a square of 100 x 100.
    private static readonly string[] s_suits =
    [
        "M50 94C38 78 3 60 3 33C3 17 15 8 28 8C38 8 46 14 50 24C54 14 62 8 72 8C85 8 97 17 97 33C97 60 62 78 50 94Z",
        "M50 0Q67 28 91 50Q67 72 50 100Q33 72 9 50Q33 28 50 0Z",
        "M50 2A22 22 0 0 1 67 38A22 22 0 1 1 54 69Q56 88 68 97H32Q44 88 46 69A22 22 0 1 1 33 38A22 22 0 0 1 50 2Z",
        "M50 1C62 20 95 36 95 60C95 73 85 81 74 81C66 81 59 77 54 71Q56 88 68 98H32Q44 88 46 71C41 77 34 81 26 81C15 81 5 73 5 60C5 36 38 20 50 1Z",
    ];

    // SVG paths by rank, drawn as strokes: centred on the origin, 40 high.
    private static readonly string[] s_ranks =
    [
        "M-14 19L0-19L14 19M-9 9H9",
        "M-11-13C-6-22 12-21 11-8C10 1-8 8-11 19H12",
        "M-10-16C0-23 11-18 10-10C9-4 4-2-2-2C18-2 15 29-11 16",
        "M7 19V-19H4L-14 9H14",
        "M10-19H-8L-10-2C18-10 19 29-11 16",
        "M8-19C-6-20-12-8-12 5C-12 24 12 23 12 7C12-6-6-7-12 4",
        "M-12-19H12Q1-2-3 19",
        "M0-2C-14-5-13-19 0-19C13-19 14-5 0-2C-16 1-16 19 0 19C16 19 16 1 0-2",
        "M-8 19C6 20 12 8 12-5C12-24-12-23-12-7C-12 6 6 7 12-4",
        "M-19-15L-13-19V19M9-19C-3-19-3 19 9 19C21 19 21-19 9-19",
        "M-1-19H8V7C8 22-9 22-11 12",
        "M0-19C-19-19-19 18 0 18C19 18 19-19 0-19M3 8L14 22",
        "M-11-19V19M12-19L-10 3M-2-3L13 19",
    ];

    /// <summary>Paints a flat suit symbol, centred on a point.</summary>
    public static void PaintSuit(SKCanvas canvas, CardSuite suit, float x, float y, float size, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        // Moves from the centre to the square's top left corner: size 25 at x = 23 starts at 10.5
        // with a scale of 0.25. The suit's enum value is the array index, so both orders must
        // match.
        Paint(canvas, s_suits[(int)suit], x - size / 2, y - size / 2, size / 100, paint);
    }

    public static void PaintGlossySuit(SKCanvas canvas, CardSuite suit, float x, float y, float size, Color color)
    {
        // Runs from a light tone through the plain colour to a dark one. The gradient's centre and
        // radius are in the shape's 100-unit square, because Paint scales the canvas before
        // drawing; the highlight thus keeps its place at the upper left at any size.
        Color[] tones = [color.Mix(SKColors.White, 0.42f), color, color.Mix(SKColors.Black, 0.28f)];
        using SKShader shader = SKShader.CreateRadialGradient(new(34, 28), 75, tones, [0, 0.42f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        Paint(canvas, s_suits[(int)suit], x - size / 2, y - size / 2, size / 100, paint);
    }

    /// <summary>
    /// Accepts ranks 1 to 13; others fall outside the array and throw. The stroke width is in glyph
    /// units and scales along, so 8.5 becomes about 6.4 at height 30.
    /// </summary>
    public static void PaintRank(SKCanvas canvas, int rank, float x, float y, float height, Color color)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = color,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 8.5f,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        Paint(canvas, s_ranks[rank - 1], x, y, height / 40, paint);
    }

    private static void Paint(SKCanvas canvas, string shape, float x, float y, float scale, SKPaint paint)
    {
        using SKPath path = SKPath.ParseSvgPathData(shape);
        // Translating before scaling keeps x and y in the caller's units; Restore leaves the
        // caller's transform untouched.
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }
}
