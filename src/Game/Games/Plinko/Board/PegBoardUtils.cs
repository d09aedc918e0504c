// Where the pegs of a board stand.
namespace Orvel.Games.Plinko;

public static class PegBoardUtils
{
    /// <summary>Pegs of the top row; each row below has one more.</summary>
    public const int StartPegCount = 3;

    /// <summary>The area of the pegs: its width and height are those between the outermost of them.</summary>
    public static readonly Vector2 BoardSize = new(900, 760);

    /// <summary>Chips start this far above the top row, and vanish in their slot this far below the bottom row.</summary>
    public const float StartHeight = 58, EndDepth = 76;

    /// <summary>The part of a chip's and a peg's width that its solid circle has as radius.</summary>
    public const float ChipSolid = 0.46f, PegSolid = 0.45f;

    public static int CalculateRowCountFromLastRowPegCount(int startPegCount, int lastRowPegCount) => lastRowPegCount - startPegCount + 1;

    /// <summary>The pegs of the first rows together.</summary>
    public static int CalculatePegCount(int startPegCount, int row) => startPegCount * row + row * (row - 1) / 2;

    public static (float Horizontal, float Vertical) CalculateSpacing(int startPegCount, int rowCount, Vector2 board) =>
        (board.X / (startPegCount + rowCount - 2), board.Y / (rowCount - 1));

    /// <summary>The pegs of one row from left to right, seen from the board's middle. A square board has more beside the triangle's own.</summary>
    public static IEnumerable<(Vector2 Place, bool IsOwn)> GetRow(int row, int rowCount, Vector2 board, BoardShape shape = BoardShape.Triangle)
    {
        (float h, float v) = CalculateSpacing(StartPegCount, rowCount, board);
        int columns = rowCount + 2, own = row + StartPegCount, first = (columns - own) / 2;
        float start = h * -(row + 2) * 0.5f, halfWidth = h * (rowCount + 1) * 0.5f;
        for (int column = 0; column < columns; column++)
        {
            var place = new Vector2(start + h * (column - first), v * (rowCount - 1) * 0.5f - v * row);
            bool isOwn = column >= first && column < first + own;
            if (isOwn || (shape == BoardShape.Square && MathF.Abs(place.X) <= halfWidth + 0.01f))
                yield return (place, isOwn);
        }
    }
}
