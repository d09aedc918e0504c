// A coarse grid that records where the foil is scratched off, with one bit per cell.
namespace Orvel.Games.Quick.Scratch;

public readonly record struct ScratchCardGrid(int Width, int Height)
{
    private readonly ulong[] _cells = new ulong[Width];

    public bool Valid => Width > 0 && Height > 0;

    /// <summary>Returns a new, unscratched grid for this foil size, or this one if it still fits.</summary>
    /// <param name="gridScale">Number of cells across the brush.</param>
    public ScratchCardGrid Generate(Vector2 size, float brushScale, int gridScale)
    {
        int width = (int)Math.Clamp(size.X / size.Y / brushScale * gridScale, 1, 256);
        int height = (int)Math.Clamp(gridScale / brushScale, 1, 64);
        return (width, height) == (Width, Height) ? this : new ScratchCardGrid(width, height);
    }

    public bool GetVisited(int x, int y) => (_cells[x] >> y & 1) != 0;

    /// <summary>Marks a cell as scratched or intact, and returns whether that changed it.</summary>
    public bool SetVisited(int x, int y, bool value)
    {
        if (GetVisited(x, y) == value)
            return false;
        _cells[x] ^= 1UL << y;
        return true;
    }

    public void ClearVisited() => Array.Clear(_cells);

    /// <summary>The grid cell at a point; a point outside the container gives a cell outside the grid.</summary>
    public (int X, int Y) LocalPointToCell(Rect container, Vector2 point)
    {
        Vector2 cell = (point - container.Min) / container.Size * new Vector2(Width, Height);
        return ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y));
    }

    public Rect CalculateCellRect(Rect container, int x, int y)
    {
        Vector2 size = container.Size / new Vector2(Width, Height);
        return new Rect(container.X + x * size.X, container.Y + y * size.Y, size.X, size.Y);
    }

    public float GetVisitedPercent() => GetVisitedPercent(0, 0, Width, Height);

    /// <summary>Scratched share of a rectangle, from 0 to 1; the parameters <c>right</c> and <c>top</c> are exclusive.</summary>
    public float GetVisitedPercent(int left, int bottom, int right, int top)
    {
        int visited = 0;
        for (int x = left; x < right; x++)
            for (int y = bottom; y < top; y++)
                visited += GetVisited(x, y) ? 1 : 0;
        return visited / (float)Math.Max(1, (right - left) * (top - bottom));
    }
}
