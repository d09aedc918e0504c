// Positions of all bet spots on the roulette table, and the picture of its cloth.
using static Orvel.Games.Table.Roulette.RouletteArt;
using static Orvel.Games.Table.Roulette.RouletteBetType;

namespace Orvel.Games.Table.Roulette;

/// <param name="IsCell">True for a printed cell, false for a spot on a line between cells.</param>
internal readonly record struct BetSpot(RouletteBetType Type, int Anchor, SKRect Area, bool IsCell);

/// <summary>
/// Computes where each bet can be placed and paints the cloth from the same rectangles, so that
/// picture and tap areas agree. Cells yields the printed cells and Lines the spots between them,
/// which together form Spots. Other code relies on that order: the index of a number's cell is the
/// number itself, and all cells come before the first line spot. Coordinates start at the top left,
/// with Y pointing down.
/// </summary>
internal static class BetLayout
{
    /// <summary>
    /// Follows from the cell sizes: 14 columns of 74 plus two margins make 1056, and three rows of
    /// 112, two of 84 and two margins make 524. Change them together.
    /// </summary>
    public const float Width = 1056, Height = 524;

    // Margin around the cells printed on the cloth, and their sizes.
    private const float Margin = 10;
    private const float CellWidth = 74;
    private const float CellHeight = 112;
    private const float OutsideHeight = 84;
    /// <summary>
    /// Left is the left edge of numbers 1 to 3, Foot the bottom edge of the number grid.
    /// </summary>
    private const float Left = Margin + CellWidth;
    private const float Foot = Margin + 3 * CellHeight;

    // Width of the bet spots on the lines between cells, where a chip covers several numbers.
    private const float LineSpotWidth = 28;

    /// <summary>Sorted so that <c>Spots[17]</c> is number 17, and spots on lines lie on top.</summary>
    public static IReadOnlyList<BetSpot> Spots { get; } = [.. Cells(), .. Lines()];

    /// <summary>
    /// Static initializers run from top to bottom, so Spots is filled before this picture can use
    /// it.
    /// </summary>
    public static Picture Cloth { get; } = Picture.From(Width, Height, Paint, "roulette-cloth");

    /// <summary>The coloured part of a cell, inside its border.</summary>
    public static SKRect Face(SKRect area) => SKRect.Inflate(area, -2.5f, -2.5f);

    private static IEnumerable<BetSpot> Cells()
    {
        // Zero takes the lower half of the first column, and double zero, added after the last
        // number, the upper half.
        yield return Cell(Straight, 0, Margin, Margin + 1.5f * CellHeight, CellWidth, 1.5f * CellHeight);
        for (int number = 1; number <= RouletteWheelUtils.MaxTableNumber; number++)
            yield return new BetSpot(Straight, number, AreaOf(number), IsCell: true);
        yield return Cell(Straight, RouletteWheelUtils.DoubleZero, Margin, Margin, CellWidth, 1.5f * CellHeight);
        for (int i = 1; i <= 3; i++)
        {
            // Column 1 is the bottom row, as AreaOf puts number 1 there.
            yield return Cell(Column, i, Left + 12 * CellWidth, Foot - i * CellHeight, CellWidth, CellHeight);
            yield return Cell(Dozen, i, Left + 4 * (i - 1) * CellWidth, Foot, 4 * CellWidth, OutsideHeight);
        }
        // The array's order is the order on the cloth from left to right. Each cell is 148 wide,
        // so Even, at index 1, starts at 232.
        foreach ((int i, RouletteBetType type) in new[] { Low, Even, RouletteBetType.Red, RouletteBetType.Black, Odd, High }.Index())
            yield return Cell(type, 0, Left + 2 * i * CellWidth, Foot + OutsideHeight, 2 * CellWidth, OutsideHeight);

        static BetSpot Cell(RouletteBetType type, int anchor, float x, float y, float width, float height) =>
            new(type, anchor, SKRect.Create(x, y, width, height), IsCell: true);
    }

    private static IEnumerable<BetSpot> Lines()
    {
        // Shortened by one spot width, so that the spots along an edge end 14 before the
        // crossings, where the square spots for corners sit.
        const float Across = CellWidth - LineSpotWidth, Along = CellHeight - LineSpotWidth;
        for (int number = 1; number <= RouletteWheelUtils.MaxTableNumber; number++)
        {
            SKRect cell = AreaOf(number);
            // Each number proposes the spots on its right, top and bottom edges. Those for which
            // GetCoveredNumbers finds nothing are dropped below, so edge cases need no handling
            // here.
            BetSpot[] around =
            [
                Zone(Split, number, cell.Right, cell.MidY, LineSpotWidth, Along),
                Zone(SplitUp, number, cell.MidX, cell.Top, Across, LineSpotWidth),
                Zone(Corner, number, cell.Right, cell.Top),
                Zone(Street, number, cell.MidX, cell.Bottom, Across, LineSpotWidth),
                Zone(SixLine, number, cell.Right, cell.Bottom),
            ];
            foreach (BetSpot spot in around.Where(static spot => RouletteWheelUtils.GetCoveredNumbers(spot.Type, spot.Anchor).Count > 0))
                yield return spot;
        }
        // Spots between the zeros and the numbers 1 to 3, from bottom to top.
        yield return Zone(TopLine, 0, Left, Foot);
        // The spots on this line touch without overlapping. Going up from Foot at 346, the top
        // line covers 360 to 332, this split 332 to 248, the first trio 248 to 220, and the zero's
        // split with 2 220 to 192.
        yield return Zone(SplitZero, 1, Left, Foot - 0.5f * CellHeight, LineSpotWidth, Along);
        yield return Zone(SplitZero, 2, Left, Foot - 1.25f * CellHeight);
        yield return Zone(SplitDoubleZero, 2, Left, Foot - 1.75f * CellHeight);
        yield return Zone(SplitDoubleZero, 3, Left, Foot - 2.5f * CellHeight, LineSpotWidth, Along);
        // Trios lie at 234, 178 and 122, in the gaps that the splits leave.
        for (int trio = 1; trio <= 3; trio++)
            yield return Zone(Trio, trio, Left, Foot - (0.5f + 0.5f * trio) * CellHeight);
        // Lies on the border between the two zeros. It spans 16 to 62, clear of the second trio,
        // which begins at 70.
        yield return Zone(SplitZero, RouletteWheelUtils.DoubleZero, Margin + Across / 2 + 6, Foot - 1.5f * CellHeight, Across, LineSpotWidth);

        // Here x and y are the spot's centre, unlike in Cell, which takes the top left corner.
        static BetSpot Zone(RouletteBetType type, int anchor, float x, float y, float width = LineSpotWidth, float height = LineSpotWidth) =>
            new(type, anchor, SKRect.Create(x - width / 2, y - height / 2, width, height), IsCell: false);
    }

    private static SKRect AreaOf(int number)
    {
        // Numbers run upwards in each street, then to the right. Number 17 is in street 5, row 2,
        // at (454, 122). Works from 1 up; the zeros have their own rectangles in Cells.
        int street = (number - 1) / 3;
        int row = (number - 1) % 3 + 1;
        return SKRect.Create(Left + street * CellWidth, Foot - row * CellHeight, CellWidth, CellHeight);
    }

    private static void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Scale(width / Width, height / Height);
        using var paint = new SKPaint { IsAntialias = true };
        // All dark borders are painted before the golden ones, or a cell's dark border would cover
        // the gold of its neighbour.
        foreach ((float margin, Color color) in new[] { (9f, new Color(0xFF053A2C)), (2.5f, Gold) })
        {
            foreach (BetSpot spot in Spots.Where(static spot => spot.IsCell))
                canvas.Box(SKRect.Inflate(spot.Area, margin, margin), color, 8 + margin);
        }
        // These golden areas lie under the cells and show through where their rounded corners
        // meet.
        canvas.Box(Left - 20, Margin + 10, 12 * CellWidth + 40, Foot - Margin - 20, Gold);
        canvas.Box(Left + 10, Foot - 20, 12 * CellWidth - 20, 2 * OutsideHeight + 10, Gold);
        foreach (BetSpot spot in Spots)
        {
            // Line spots come after the cells, so studs end up on top. Simple splits get no stud.
            if (spot.IsCell)
                PaintCell(canvas, spot, paint);
            else if (spot.Type is not (Split or SplitUp or SplitZero or SplitDoubleZero))
                PaintStud(canvas, spot.Area);
        }
    }

    private static void PaintCell(SKCanvas canvas, BetSpot spot, SKPaint paint)
    {
        SKRect face = Face(spot.Area);
        Color color = spot.Type == Straight ? ColorOf(spot.Anchor) : new(0xFF0B7254);
        // The dark box stays visible as an edge 6 high below the face, which is shortened next.
        // The rectangle is a copy, so the spot's area doesn't change.
        canvas.Box(face, color.Mix(SKColors.Black, 0.36f), 9);
        face.Bottom -= 6;
        var bottom = new SKPoint(face.Left, face.Bottom);
        Color[] colors = [color.Mix(SKColors.White, 0.15f), color];
        using (paint.Shader = SKShader.CreateLinearGradient(face.Location, bottom, colors, SKShaderTileMode.Clamp))
            canvas.DrawRoundRect(face, 9, 9, paint);
        // The shader has just been disposed, and the paint is used again for the next cell.
        paint.Shader = null;

        canvas.Save();
        canvas.Translate(face.MidX, face.MidY + 1);
        if (spot.Type is RouletteBetType.Red or RouletteBetType.Black)
        {
            canvas.Polygon(Gold, (-62, 0), (0, -33), (62, 0), (0, 33));
            canvas.Polygon(spot.Type == RouletteBetType.Red ? RouletteArt.Red : RouletteArt.Black, (-53, 0), (0, -28), (53, 0), (0, 28));
            // A translucent triangle over the upper left quarter makes the diamond look shiny.
            canvas.Polygon(new(0x38FFFFFF), (-53, 0), (0, -28), (0, 0));
        }
        else
        {
            using SKPath text = Label.ToPath(RouletteBetSlot.LabelOf(spot.Type, spot.Anchor), spot.Type switch { Straight => 48, Column => 38, _ => 44 });
            // Paints the text's shadow 3 lower, then moves back for the text itself.
            canvas.Translate(0, 3);
            canvas.Fill(text, new(0x59000000));
            canvas.Translate(0, -3);
            canvas.Fill(text, spot.Type == Straight ? SKColors.White : Cream);
        }
        canvas.Restore();
    }

    // Paints a stud on a line between cells, to show that chips can go there.
    private static void PaintStud(SKCanvas canvas, SKRect area)
    {
        // The larger dark disc, 1 lower, forms the rim and shadow of the bright one.
        canvas.Disc(area.MidX, area.MidY + 1, 7.5f, new(0xFF8A5410));
        canvas.Disc(area.MidX, area.MidY, 6, new(0xFFFFE9A0));
    }
}
