using System.Numerics;
using Orvel.Engine.Physics;
using Orvel.Games.Plinko;

foreach ((int rows, float g, float e, float d) in new[] { (8, 2600f, .4f, .6f), (12, 2600f, .4f, .6f), (16, 2600f, .4f, .6f), (8, 2200f, .5f, .5f), (12, 2200f, .5f, .5f), (16, 2200f, .5f, .5f), (16, 1800f, .6f, .5f) })
{
    var (h, v) = PegBoardUtils.CalculateSpacing(3, rows, PegBoardUtils.BoardSize);
    float chip = h * .6f, peg = h * .3f;
    Circle[] pegs = Enumerable.Range(0, rows).SelectMany(r => PegBoardUtils.GetRow(r, rows, PegBoardUtils.BoardSize)).Select(p => new Circle(p.Place, peg * PegBoardUtils.PegSolid)).ToArray();
    var random = new Random(1);
    int[] slots = new int[rows + 1]; int outside = 0; double time = 0, hits = 0; int n = 20000, good = 0;
    var times = new List<float>();
    for (int i = 0; i < n; i++)
    {
        var ball = new FallingBall { Radius = chip * PegBoardUtils.ChipSolid, Gravity = g, Restitution = e, Drag = d, Position = new((random.NextSingle() - .5f) * 2 * (h - peg / 2), 380 + 58) };
        float t = 0; int hit = 0; bool bad = false;
        while (ball.Position.Y > -380 - 40 && t < 8) { if (ball.Step(.02f, pegs)) hit++; t += .02f;
            if (MathF.Abs(ball.Position.X) > h * (1.5f + (380 - ball.Position.Y) / v * .5f)) bad = true; }
        int slot = (int)MathF.Floor(ball.Position.X / h + (rows + 1) / 2f);
        if (bad || slot < 0 || slot > rows) { outside++; continue; }
        slots[slot]++; time += t; hits += hit; good++; times.Add(t);
    }
    times.Sort();
    Console.WriteLine($"{rows} g{g} e{e} d{d}: time {time / good:0.00} ({times[times.Count / 20]:0.0}-{times[times.Count * 19 / 20]:0.0}) hits {hits / good:0.0} outside {outside * 100 / n}% {string.Join(' ', slots)}");
}
