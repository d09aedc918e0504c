// Drops simulated balls onto one board and picks the falls worth showing.
using System.Collections.Concurrent;
using Orvel.Engine.Physics;
using Orvel.Games.Plinko;
using Orvel.Games.Plinko.Paths;
using Path = Orvel.Games.Plinko.Paths.Path;

namespace Orvel.PlinkoPaths;

internal sealed class Recorder
{
    private const float Step = 0.02f, Restitution = 0.45f;
    private const float Shortest = 2.5f, Longest = 4;
    private const int Batch = 4000, MostBatches = 200, Candidates = 60;

    private readonly int _rows;
    private readonly float _spacing, _rowHeight, _chip, _gravity;
    private readonly Circle[] _pegs;

    public Recorder(PlinkoBoardModel board)
    {
        _rows = board.RowCount;
        (_spacing, _rowHeight) = PegBoardUtils.CalculateSpacing(PegBoardUtils.StartPegCount, _rows, PegBoardUtils.BoardSize);
        _chip = board.ChipRadius * PegBoardUtils.ChipColliderRatio;
        _pegs = [.. Enumerable.Range(0, _rows).SelectMany(row => PegBoardUtils.GetRow(row, _rows, PegBoardUtils.BoardSize))
            .Select(peg => new Circle(peg.Place, board.PegRadius * PegBoardUtils.PegColliderRatio))];
        // Stronger gravity plays the same falls faster, so that a board with more rows doesn't take much longer.
        _gravity = 2600 + 170 * _rows;
    }

    public RowData Record()
    {
        var found = new List<Vector2[]>[_rows + 1];
        for (int slot = 0; slot < found.Length; slot++)
            found[slot] = [];
        for (int batch = 0; batch < MostBatches && found.Any(falls => falls.Count < 2 * PathData.PathLimit); batch++)
        {
            var falls = new ConcurrentBag<(int Seed, int Slot, Vector2[] Points)>();
            int first = batch * Batch;
            Parallel.For(first, first + Batch, seed =>
            {
                if (Drop(new Random(seed)) is var (slot, points))
                    falls.Add((seed, slot, points));
            });
            // Sort by seed, so that every run keeps the same first `Candidates` falls.
            foreach ((_, int slot, Vector2[] points) in falls.OrderBy(fall => fall.Seed))
                if (found[slot].Count < Candidates)
                    found[slot].Add(points);
        }

        var result = new RowData(_rows);
        for (int slot = 0; slot <= _rows; slot++)
        {
            // A mirrored fall is just as real, and rare slots need every one.
            IEnumerable<Vector2[]> mirrored = found[_rows - slot].Select(points => Array.ConvertAll(points, point => point with { X = -point.X }));
            List<Vector2[]> falls = [.. found[slot], .. mirrored];
            if (falls.Count < PathData.PathLimit)
                throw new InvalidOperationException($"Only {falls.Count} falls into slot {slot} of {_rows} rows.");
            var data = new PathData(slot);
            data.Paths.AddRange(PickDifferent(falls).Select(points => new Path([.. points])));
            result.PathData.Add(data);
        }
        return result;
    }

    // Simulates one fall. Null if it isn't worth watching, e.g. too short or stuck.
    private (int Slot, Vector2[] Points)? Drop(Random random)
    {
        float top = PegBoardUtils.BoardSize.Y / 2;
        float start = top + PegBoardUtils.StartHeight;
        float end = -top - PegBoardUtils.EndDepth;
        var ball = new FallingBall
        {
            Position = new Vector2((2 * random.NextSingle() - 1) * 0.8f * _spacing, start),
            Radius = _chip,
            Gravity = _gravity,
            Restitution = Restitution,
            Drag = 0.5f,
        };
        var points = new List<Vector2>();
        while (ball.Position.Y > end)
        {
            points.Add(new Vector2(MathF.Round(ball.Position.X, 1), MathF.Round(ball.Position.Y - start, 1)));
            ball.Step(Step, _pegs);
            float side = _spacing * (1.5f + Math.Max(0, top - ball.Position.Y) / _rowHeight / 2);
            bool isOutside = MathF.Abs(ball.Position.X) > side;
            bool isStuck = points.Count > 12 && Vector2.Distance(points[^12], points[^1]) < 0.25f * _rowHeight;
            if (isOutside || isStuck || points.Count * Step > Longest)
                return null;
        }
        points.Add(new Vector2(MathF.Round(ball.Position.X, 1), MathF.Round(end - start, 1)));
        int slot = (int)MathF.Floor(ball.Position.X / _spacing + (_rows + 1) / 2f);
        // From the last row of pegs down, it must be clear which slot the chip will reach.
        float middle = (slot - _rows / 2f) * _spacing;
        bool isClear = points.Where(point => point.Y + start < -top).All(point => MathF.Abs(point.X - middle) < _spacing / 2 - 0.4f * _chip);
        return points.Count * Step >= Shortest && slot >= 0 && slot <= _rows && isClear ? (slot, [.. points]) : null;
    }

    // Picks falls that look different: each next one is the least similar to those already picked.
    private static List<Vector2[]> PickDifferent(List<Vector2[]> falls)
    {
        var picked = new List<Vector2[]> { falls[0] };
        float[] distance = [.. falls.Select(fall => Difference(fall, falls[0]))];
        while (picked.Count < PathData.PathLimit)
        {
            int next = Array.IndexOf(distance, distance.Max());
            picked.Add(falls[next]);
            for (int i = 0; i < distance.Length; i++)
                distance[i] = Math.Min(distance[i], Difference(falls[i], falls[next]));
        }
        return picked;
    }

    private static float Difference(Vector2[] one, Vector2[] other)
    {
        float sum = 0;
        int count = Math.Min(one.Length, other.Length);
        for (int i = 0; i < count; i++)
            sum += Vector2.Distance(one[i], other[i]);
        return sum / count;
    }
}
