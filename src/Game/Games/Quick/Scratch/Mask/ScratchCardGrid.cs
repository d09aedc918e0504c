// Where the foil is gone, coarsely: one bit for each cell, the lowest row first.
namespace Orvel.Games.Quick.Scratch;

public readonly record struct ScratchCardGrid(int Width, int Height)
{
    private readonly ulong[] _cells = new ulong[Width];

    /// <summary>So many cells that <paramref name="gridScale"/> of them lie across the brush.</summary>
    public static ScratchCardGrid Generate(Vector2 size, float brushScale, int gridScale) =>
        new((int)Math.Clamp(size.X / size.Y / brushScale * gridScale, 1, 256), (int)Math.Clamp(gridScale / brushScale, 1, 64));

    public bool GetVisited(int x, int y) => (_cells[x] >> y & 1) != 0;

    public void SetVisited(int x, int y) => _cells[x] |= 1UL << y;

    public float GetVisitedPercent() => GetVisitedPercent(0, 0, Width, Height);

    /// <summary>The visited share of a block of cells, without those at its right and upper end.</summary>
    public float GetVisitedPercent(int left, int bottom, int right, int top)
    {
        int visited = 0;
        for (int x = left; x < right; x++)
            for (int y = bottom; y < top; y++)
                visited += GetVisited(x, y) ? 1 : 0;
        return visited / (float)Math.Max(1, (right - left) * (top - bottom));
    }
}
