// Calculates the positions of a board's pegs.
namespace Orvel.Games.Plinko;

public static class PegBoardUtils
{
    /// <summary>Number of pegs in the top row; each row below has one more.</summary>
    public const int StartPegCount = 3;

    /// <summary>Size of the peg area, measured between the centres of the outermost pegs.</summary>
    public static readonly Vector2 BoardSize = new(900, 760);

    /// <summary>Distance above the top row of pegs where a fall starts, and below the bottom row where it ends.</summary>
    public const float StartHeight = 58, EndDepth = 76;

    /// <summary>Collision radius of chips and pegs, as a share of their width.</summary>
    public const float ChipColliderRatio = 0.46f, PegColliderRatio = 0.45f;

    public static int CalculateRowCountFromLastRowPegCount(int startPegCount, int lastRowPegCount) => lastRowPegCount - startPegCount + 1;

    /// <summary>Total number of pegs in the rows above the given one.</summary>
    public static int CalculatePegCount(int startPegCount, int row) => startPegCount * row + row * (row - 1) / 2;

    public static (float Horizontal, float Vertical) CalculateSpacing(int startPegCount, int rowCount, Vector2 board) =>
        (board.X / (startPegCount + rowCount - 2), board.Y / (rowCount - 1));

    /// <summary>A row's pegs; `IsInTriangle` is false for those that only a square board has.</summary>
    public static IEnumerable<(Vector2 Place, bool IsInTriangle)> GetRow(
        int row, int rowCount, Vector2 board, BoardShape shape = BoardShape.Triangle)
    {
        (float h, float v) = CalculateSpacing(StartPegCount, rowCount, board);
        int columns = rowCount + 2;
        int trianglePegs = row + StartPegCount;
        int firstColumn = (columns - trianglePegs) / 2;
        float start = h * -(row + 2) * 0.5f;
        float halfWidth = h * (rowCount + 1) * 0.5f;
        for (int column = 0; column < columns; column++)
        {
            var position = new Vector2(start + h * (column - firstColumn), v * (rowCount - 1) * 0.5f - v * row);
            bool isInTriangle = column >= firstColumn && column < firstColumn + trianglePegs;
            if (isInTriangle || (shape == BoardShape.Square && MathF.Abs(position.X) <= halfWidth + 0.01f))
                yield return (position, isInTriangle);
        }
    }
}
