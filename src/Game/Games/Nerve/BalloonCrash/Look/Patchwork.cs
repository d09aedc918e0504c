// Paints the patchwork of fields below the balloon.
namespace Orvel.Games.Nerve.BalloonCrash;

/// <summary>
/// Places the land in a grid whose row 0 lies at the horizon, with higher rows nearer the viewer.
/// Paint lists the fields, and At bends each grid point into the picture, so crops, hedges,
/// buildings and trees share one geometry.
/// </summary>
internal static class Patchwork
{
    /// <summary>Distance from the picture's upper edge down to the farthest fields, where the land begins.</summary>
    public const float Horizon = 150;

    private const int Steps = 4;

    private static readonly Color[] s_crops =
        [new(0xFF7CE4B0), new(0xFFFFEC6E), new(0xFF4FCE98), new(0xFFFFF6A8), new(0xFFB4EE7C), new(0xFFF8D650), new(0xFFA8F4CC), new(0xFFFFC2B4)];

    private static readonly Color s_haze = new(0xFFE4FAC8), s_hedge = new(0xFF249C74);

    public static void Paint(SKCanvas canvas, float width, float height)
    {
        Landscape.Hills(canvas, width, Horizon - 62, Horizon + 60, 44, 900, new(0xFF9CE6D0), 0.3f, SKColors.White);
        Landscape.Hills(canvas, width, Horizon - 24, Horizon + 90, 24, 640, new(0xFF78DABA), 0.9f, s_haze);
        // From here x counts from the picture's centre and y down from the horizon. The shift
        // stays on the canvas after the method returns.
        canvas.Translate(width / 2, Horizon);
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        var fields = new List<(int Column, int Row)>();
        for (int row = 0; Depth(row) < height; row++)
        {
            // Half a row in columns, plus three spare ones because At moves each row to the right
            // by 0.22 columns more. A width of 1080 gives row 0 540 / 104 = 5, plus 3: columns -8
            // to 7.
            int reach = (int)(width / 2 / Breadth(row)) + 3;
            fields.AddRange(Enumerable.Range(-reach, 2 * reach).Select(column => (column, row)));
        }
        // Finish the land before the first tree: trees stand on a field's near edge, where the
        // next row's fields would cover them.
        fields.ForEach(field => PaintField(canvas, paint, field.Column, field.Row));
        fields.ForEach(field => PaintHedge(canvas, paint, field.Column, field.Row));
    }

    private static float Depth(float row) => 62 * (MathF.Pow(1.36f, row) - 1);

    private static float Breadth(float row) => 104 + 0.42f * Depth(row);

    // Converts a position in the skewed grid of fields to a point of the picture.
    private static SKPoint At(float column, float row)
    {
        float depth = Depth(row);
        float x = (column + 0.22f * row + 0.16f * MathF.Sin(1.9f * column + row)) * Breadth(row);
        // The bend depends on the grid point alone, so neighbouring fields get the same points for
        // their common edge and leave no gap.
        return new SKPoint(x, depth + (9 + 0.075f * Math.Min(depth, 500)) * MathF.Sin(x / (150 + 0.2f * depth) + 0.55f * row));
    }

    // Returns a pseudo-random number that is always the same for the farm field in this column and row.
    private static int PseudoRandom(int column, int row, int limit) =>
        (int)(((uint)(column * 7919 + row * 104729 + 77) * 2654435761u >> 13) % limit);

    /// <summary>
    /// Haze falls from half at row 0 to 0.06 at row 4; nearer rows have none.
    /// </summary>
    private static Color Hazed(Color color, int row) => color.Mix(s_haze, Math.Max(0, 0.5f - 0.11f * row));

    private static void PaintField(SKCanvas canvas, SKPaint paint, int column, int row)
    {
        // A draw of 0 out of 17 picks the last crop. The others step by 1 per column and 3 per
        // row, so neighbours differ. Adding 7 keeps the index valid for negative columns: column
        // -8 in row 0 gives -1, then 6.
        Color crop = Hazed(PseudoRandom(column, row, 17) == 0 ? s_crops[^1] : s_crops[((column + 3 * row) % 7 + 7) % 7], row);
        var corners = new List<(float, float)>();
        for (int i = 0; i < 4 * Steps; i++)
        {
            float along = i % Steps / (float)Steps;
            SKPoint point = (i / Steps) switch
            {
                0 => At(column + along, row),
                1 => At(column + 1, row + along),
                2 => At(column + 1 - along, row + 1),
                _ => At(column, row + 1 - along),
            };
            corners.Add((point.X, point.Y));
        }
        paint.Color = crop;
        paint.Style = SKPaintStyle.Fill;
        canvas.DrawPolygon(paint, [.. corners]);
        paint.Color = crop.Mix(crop.Red > 240 ? new(0xFFD89A10) : s_hedge, 0.26f);
        paint.StrokeWidth = Breadth(row) / 52;
        // Kinds 0 and 1 get six furrows, 2 gets six by three dots, and 3 stays plain, as do the
        // two farthest rows.
        int kind = PseudoRandom(column, row, 4);
        for (int i = 1; i < 7 && kind < 3 && row > 1; i++)
        {
            if (kind < 2)
                canvas.DrawLine(At(column + i / 7f, row + 0.14f), At(column + i / 7f, row + 0.86f), paint);
            for (int j = 1; j < 4 && kind == 2; j++)
                canvas.DrawCircle(At(column + i / 7f, row + j / 4f), paint.StrokeWidth, paint);
        }
        paint.Color = Hazed(s_hedge, row);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = Breadth(row) / 44;
        canvas.DrawPolygon(paint, [.. corners]);
        paint.Style = SKPaintStyle.Fill;
    }

    private static void PaintHedge(SKCanvas canvas, SKPaint paint, int column, int row)
    {
        float size = Breadth(row) / 900;
        // Swapped arguments give a draw separate from the field's own wherever column and row
        // differ. Draw 7 means a barn and 7 % 4 = 3 trees of shrinking size; draw 0 means a
        // cottage without trees.
        int kind = PseudoRandom(row, column, 14);
        SKPoint middle = At(column + 0.5f, row + 0.7f);
        if (kind is 0 or 7 && row > 1)
            canvas.DrawStanding(BalloonArt.Art(kind == 0 ? "cottage" : "barn"), middle.X, middle.Y, (kind == 0 ? 3 : 1.4f) * size);
        for (int i = 0; i < kind % 4; i++)
        {
            SKPoint foot = At(column + 0.17f * i, row + 1);
            Landscape.Tree(canvas, foot.X, foot.Y + 4, size * (1 - 0.14f * i), Hazed(new(0xFF8A6440), row), Hazed(s_hedge, row), Hazed(new(0xFF52CC8C), row));
        }
    }
}
