// Plinko boards return what they should, and no chip falls through a peg.
using Orvel.App.RemoteConfig;
using Orvel.Games.Plinko;
using Orvel.Games.Plinko.Paths;
using Path = System.IO.Path;

namespace Orvel.Game.Tests.Games;

/// <summary>
/// Checks the default Plinko configuration, the recorded falls and the peg layout by calling the
/// game's rules directly, with no running game. Model supplies the default boards to the tests of
/// odds and of falls. The odds test asks PlinkoOdds for returns and hit counts, while the fall test
/// replays recorded points against the pegs that PegBoardUtils lays out and measures clearance with
/// Distance. The remaining tests feed small made-up inputs to the unpacker, the parser of falls,
/// the fallback chances and the row layout.
/// </summary>
public sealed class PlinkoRulesTests
{
    private static PlinkoModel Model => RemoteConfigSettings.ReadDefaults(OrvelApp.Plinko)[RemoteConfigKeys.PlinkoModel].ToObject<PlinkoModel>()!;

    [Fact]
    public void EveryBoardReturnsNearlyAllOverItsWholeBag()
    {
        // Model parses the defaults anew at every read, so one copy is kept for all the loops.
        PlinkoModel model = Model;
        Assert.Equal([8, 12, 16], model.BoardModels.Select(board => board.RowCount));
        foreach (PlinkoBoardModel board in model.BoardModels)
            for (int risk = 0; risk < 3; risk++)
            {
                // The return is checked bet by bet, so that one bad bet can't hide in an average.
                foreach (long bet in model.BetsByRiskSegments!.SelectMany(segment => segment.BetsByRisk[risk].Bets))
                    Assert.InRange(PlinkoOdds.GetReturn(model, board, risk, bet), 0.95, 0.97);
                int[] counts = PlinkoOdds.CountResults(model, board, risk);
                Assert.All(counts, count => Assert.True(count > 0, $"A slot of {board.RowCount} rows can never be hit."));
                Assert.All(board.GetSlotsByRisk(risk), slot => Assert.True(slot.Multiplier > 0));
            }
    }

    [Fact]
    public void FallsThatAreCutOffAnywhereFailInsteadOfUnpackingToAPart()
    {
        // The numbers 0 to 39,999 joined make 188,890 digits, so a file cut in half still holds
        // much readable text that must not be passed off as the whole.
        string text = string.Concat(Enumerable.Range(0, 40_000));
        string folder = Directory.CreateTempSubdirectory("orvel-").FullName;
        string plain = Path.Combine(folder, "plain");
        string packed = Path.Combine(folder, "packed");
        string unpacked = Path.Combine(folder, "unpacked");
        File.WriteAllText(plain, text);
        BrotliTools.CompressFile(plain, packed);
        byte[] bytes = File.ReadAllBytes(packed);
        BrotliTools.DecompressFile(packed, unpacked);
        Assert.Equal((text, text), (BrotliTools.DecompressBytes(bytes), File.ReadAllText(unpacked)));
        foreach (int length in (int[])[0, 1, bytes.Length / 2, bytes.Length - 1])
        {
            File.WriteAllBytes(packed, bytes[..length]);
            Assert.Throws<InvalidDataException>(() => BrotliTools.DecompressFile(packed));
            Assert.Throws<InvalidDataException>(() => BrotliTools.DecompressFile(packed, unpacked));
        }
        // The target file still holds the text of the intact run, so a failed unpacking must leave
        // an existing file as it was.
        Assert.Equal(text, File.ReadAllText(unpacked));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void AFallWhosePointsAreNoListIsEmptyAndCostsNoOther()
    {
        const string Falls =
            """{"points":[{"x":1,"y":2,"z":{"w":3}},7,{"y":2.5}]},{"points":{"x":1,"of":[{}]}},"""
            + """{"points":3},{"points":null},{"points":[{"x":4}]}""";
        var recorded = new RowDataWrapper($$"""{"rowData":[{"rowCount":8,"pathData":[{"slotIndex":3,"paths":[{{Falls}}]}]}]}""");
        // A missing coordinate counts as 0 and the bare 7 is skipped, so the first fall has two
        // points. Points that are an object, a number or null give an empty fall instead of an
        // error.
        Assert.Equal([[new(1, 2), new(0, 2.5f)], [], [], [], [new(4, 0)]], recorded.RowData.Single().PathData.Single().Paths.Select(fall => fall.Points));
        // Five falls were parsed, but Find leaves out the three without points.
        Assert.Equal(2, recorded.Find(8, 3).Count);
    }

    [Fact]
    public void EverySlotHasTenFallsThatEndInItAndPassNoPeg()
    {
        var recorded = new RowDataWrapper(BrotliTools.DecompressFile(RowDataWrapper.BrotliFilePath));
        foreach (PlinkoBoardModel board in Model.BoardModels)
        {
            (float spacing, _) = PegBoardUtils.CalculateSpacing(PegBoardUtils.StartPegCount, board.RowCount, PegBoardUtils.BoardSize);
            Vector2[] pegs =
            [
                .. Enumerable.Range(0, board.RowCount)
                    .SelectMany(row => PegBoardUtils.GetRow(row, board.RowCount, PegBoardUtils.BoardSize))
                    .Select(peg => peg.Place),
            ];
            // Recorded points are relative to the place where a chip starts, above the top edge,
            // so this is added before they are compared with pegs.
            var start = new Vector2(0, PegBoardUtils.BoardSize.Y / 2 + PegBoardUtils.StartHeight);
            // Chip and peg touch when their centres are this far apart: the sum of both collider
            // radii.
            float reach = board.ChipRadius * PegBoardUtils.ChipColliderRatio + board.PegRadius * PegBoardUtils.PegColliderRatio;
            for (int slot = 0; slot <= board.RowCount; slot++)
            {
                List<Orvel.Games.Plinko.Paths.Path> falls = recorded.Find(board.RowCount, slot);
                int differentFalls = falls.Select(fall => fall.Points[fall.Points.Count / 2]).Distinct().Count();
                Assert.True(falls.Count >= 10 && differentFalls > 7, $"slot {slot} of {board.RowCount} rows");
                foreach (List<Vector2> points in falls.Select(fall => fall.Points))
                {
                    Assert.InRange(points.Count * 0.02, 2.5, 4.05);
                    // Slots are centred on X = 0. With 8 rows, slot 0 lies 4 spacings to the left,
                    // slot 4 in the middle and slot 8 at 4 to the right; the last point may be off
                    // by half a spacing.
                    Assert.InRange(points[^1].X - (slot - board.RowCount / 2f) * spacing, -spacing / 2, spacing / 2);
                    for (int i = 1; i < points.Count; i++)
                        foreach (Vector2 peg in pegs)
                            Assert.True(
                                Distance(peg, points[i - 1] + start, points[i] + start) > reach - 1.5f,
                                $"A chip passes through a peg on its way to slot {slot} of {board.RowCount} rows.");
                }
            }
        }
    }

    [Fact]
    public void BoardsWithoutChancesOfTheirOwnAreBinomial()
    {
        double[] chances = BasePlinkoMachine.GetProbabilities(9, 0.75);
        // Each binomial chance is raised to 0.75 and divided by the sum of all. For the first of
        // nine slots, 1/256 becomes 1/64, and 0.015625 / 1.578 is 0.0099.
        Assert.Equal([0.009901, 0.047097, 0.120516, 0.202683, 0.239607], chances.Take(5).Select(chance => Math.Round(chance, 6)));
        Assert.Equal(1, chances.Sum(), 9);
        Assert.Throws<ArgumentOutOfRangeException>(() => BasePlinkoMachine.GetProbabilities(0, 1));
    }

    [Fact]
    public void ASquareBoardFillsItsSides()
    {
        var size = new Vector2(9, 7);
        float[] Columns(BoardShape shape) => [.. PegBoardUtils.GetRow(0, 8, size, shape).Select(peg => MathF.Round(peg.Place.X))];
        Assert.Equal([-1, 0, 1], Columns(BoardShape.Triangle));
        Assert.Equal([-4, -3, -2, -1, 0, 1, 2, 3, 4], Columns(BoardShape.Square));
        // The top row of the triangle has 3 pegs and each row adds one, so row 7 has 10.
        Assert.Equal(10, PegBoardUtils.GetRow(7, 8, size).Count());
    }

    private static float Distance(Vector2 point, Vector2 from, Vector2 to)
    {
        Vector2 line = to - from;
        // The clamp keeps the nearest place between both ends, and a chip that rests between two
        // points gives a line of length 0, which must not be divided by.
        float fraction = line.LengthSquared() > 0 ? Math.Clamp(Vector2.Dot(point - from, line) / line.LengthSquared(), 0, 1) : 0;
        return Vector2.Distance(point, from + fraction * line);
    }
}
