// One design of a scratch card: the title, colours and foil that go with its picture.
using System.Collections.Concurrent;

namespace Orvel.Games.Quick.Scratch;

/// <param name="Ink">Outline colour of the texts.</param>
/// <param name="Metal">Main colour of the foil.</param>
/// <param name="Shade">Darkest colour of the foil.</param>
internal sealed record TicketDesign(string Key, string Title, Color Ink, Color Letters, Color Metal, Color Shade)
{
    /// <summary>
    /// Units in which the foil is painted. TicketFace gives the same size to the objects on the
    /// foil, so the seals and the amounts share one area.
    /// </summary>
    public static readonly Vector2 FoilSize = new(800, 430);

    /// <summary>
    /// The first entry is also the fallback in For, so the list must not be empty and its order
    /// matters.
    /// </summary>
    private static readonly TicketDesign[] s_all =
    [
        new("Scratch/ticket", "SCRATCH.SKIN.TICKET", new(0xFF5E0A22), new(0xFFFFC52E), new(0xFFB9C1D6), new(0xFF4A5478)),
        new("Scratch/treasure", "SCRATCH.SKIN.TREASURE", new(0xFF0A2A52), new(0xFFFFB81F), new(0xFFF0C04A), new(0xFF9A5400)),
        new("Scratch/fruit", "SCRATCH.SKIN.FRUIT", new(0xFF8A1248), new(0xFFFFB3D2), new(0xFFC0D6CC), new(0xFF3E6E60)),
        new("Scratch/space", "SCRATCH.SKIN.SPACE", new(0xFF150A45), new(0xFF6FE6FF), new(0xFFA5B9E8), new(0xFF4038A8)),
    ];

    /// <summary>
    /// Finished covers by rows and columns. Each design has its own cache, since the colours differ
    /// between designs.
    /// </summary>
    private readonly ConcurrentDictionary<(int, int), Picture> _covers = [];

    /// <summary>The design for a skin key, or the first design for an unknown key.</summary>
    public static TicketDesign For(string? key) => Array.Find(s_all, design => design.Key == key) ?? s_all[0];

    /// <summary>The foil, with an embossed star over each amount.</summary>
    public Picture Cover(int rows, int columns) => _covers.GetOrAdd((rows, columns), _ => Picture.From(FoilSize.X, FoilSize.Y, (canvas, width, height) =>
    {
        canvas.Save();
        // From here on everything is painted in units of FoilSize, whatever size the picture is
        // requested in.
        canvas.Scale(width / FoilSize.X, height / FoilSize.Y);
        PaintSheet(canvas);
        // Two rows and three columns give cells of about 267 by 215 and seals with a radius of
        // about 82. Index 4 is then column 1, row 1, with its centre at (400, 322.5).
        Vector2 cell = FoilSize / new Vector2(columns, rows);
        for (int i = 0; i < rows * columns; i++)
            PaintSeal(canvas, cell * new Vector2(i % columns + 0.5f, i / columns + 0.5f), 0.38f * Math.Min(cell.X, cell.Y));
        canvas.Restore();
    }, "scratch-foil"));

    private void PaintSheet(SKCanvas canvas)
    {
        Color light = Metal.Mix(SKColors.White, 0.75f);
        Color dark = Metal.Mix(Shade, 0.32f);
        using SKShader sheen = SKShader.CreateLinearGradient(
            default, new SKPoint(FoilSize.X, FoilSize.Y),
            [Metal, light, Metal, dark, Metal, light, Metal, dark], [0, 0.18f, 0.32f, 0.48f, 0.6f, 0.7f, 0.82f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = sheen };
        canvas.DrawRoundRect(0, 0, FoilSize.X, FoilSize.Y, 26, 26, paint);
        // The shader would take precedence over the paint's colour, so it has to go before the
        // stripes are drawn.
        paint.Shader = null;
        // Paints only where the sheet already is, which keeps the stripes and the rim inside its
        // rounded corners.
        paint.BlendMode = SKBlendMode.SrcATop;
        paint.Color = SKColors.White.Fade(0.2f);
        paint.StrokeWidth = 7;
        // Each stripe runs down to the left by the foil's full height, so x has to go past the
        // right edge by that height to fill the lower right corner.
        for (float x = 0; x < FoilSize.X + FoilSize.Y; x += 34)
            canvas.DrawLine(x + 5, -5, x - FoilSize.Y - 5, FoilSize.Y + 5, paint);
        // Lines are stroked in any style, but the rounded rectangle of the rim would be filled
        // without this.
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 4;
        paint.Color = light;
        canvas.DrawRoundRect(7, 7, FoilSize.X - 14, FoilSize.Y - 14, 20, 20, paint);
    }

    // A light copy below the dark one makes the star look pressed in.
    private void PaintSeal(SKCanvas canvas, Vector2 centre, float radius)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 6, StrokeJoin = SKStrokeJoin.Round };
        foreach ((float down, Color color) in (ReadOnlySpan<(float, Color)>)[(4, Metal.Mix(SKColors.White, 0.9f)), (0, Metal.Mix(Shade, 0.55f))])
        {
            paint.Color = color;
            // Set anew in each pass, because the star leaves the paint at StrokeAndFill, which
            // would fill the second circle.
            paint.Style = SKPaintStyle.Stroke;
            canvas.DrawCircle(centre.X, centre.Y + down, radius, paint);
            paint.Style = SKPaintStyle.StrokeAndFill;
            // Ten corners, 36 degrees apart, starting at the top and going clockwise.
            canvas.DrawPolygon(paint, [.. Enumerable.Range(0, 10).Select(i => (
                    centre.X + Reach(i) * float.SinPi(i / 5f), centre.Y + down - Reach(i) * float.CosPi(i / 5f)))]);
        }

        // Even corners are the star's points and odd ones its notches. A radius of 100 gives 62
        // and 28.
        float Reach(int corner) => radius * (corner % 2 == 0 ? 0.62f : 0.28f);
    }
}
