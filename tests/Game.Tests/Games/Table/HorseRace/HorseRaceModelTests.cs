// A horse wins as often as its odds say, whatever its lane.
using Orvel.Games.Table.HorseRace;
using Race = Orvel.Games.Table.HorseRace.HorseRace;

namespace Orvel.Game.Tests.Games.Table.HorseRace;

/// <summary>
/// Checks how races are drawn: the field, the odds, the running paths and the winner. Kind and
/// Model build small configurations, so that each test can set the number of horses and their odds
/// and work out what must follow. GetRace takes a race from a stock that the model refills itself,
/// and the frequency test draws enough races to compare the winners with their odds.
/// </summary>
public sealed class HorseRaceModelTests() : RestartableGame(OrvelApp.HorseRace)
{
    [Fact]
    public void EveryRaceIsFullAndOnlyItsWinnerReachesTheLine()
    {
        Start(1);
        HorseRaceModel model = Model(6, Kind(2, 3, 3, 5));
        model.SlowerHorseRunningDistance = 1;
        for (int i = 0; i < 200; i++)
        {
            Race race = model.GetRace();
            // Races are made three at a time and each call takes one out, so 2, 1 and 0 remain
            // before the next refill.
            Assert.Equal((2 - i % 3, 6), (model.HorseRaces.Count, race.HorseOdds.Count));
            Assert.All(race.HorseOdds, static odd => Assert.True(odd is >= 3 and <= 5 && odd == MathF.Round(odd, 1)));
            Assert.All(race.RunPaths.Index(), path =>
            {
                if (path.Index == race.WinnerHorseId)
                    Assert.InRange(path.Item[^1], 0.9999, 1.0001);
                else
                    Assert.InRange(path.Item[^1], 0.6999, 0.9901);
            });
            int winner = race.WinnerHorseId;
            IReadOnlyList<float[]> paths = race.RunPaths;
            // Create runs between two readings of the paths, so it must keep both the winner and
            // the paths already drawn.
            Assert.Equal((winner, paths), (race.Create().WinnerHorseId, race.RunPaths));
        }
        Assert.Equal(0.8f, Assert.Single(Race.DivideFloatRandomly(0.8f, 1)), 1e-6);
        // Halves go to the even tenth: 2.25 becomes 2.2, and 2.35 becomes 2.4.
        Assert.Equal((2.2f, 2.4f), (Race.RoundOdd(2.25f), Race.RoundOdd(2.35f)));
    }

    [Fact]
    public void AHorseWinsAsOftenAsItsOddsSayInWhicheverLane()
    {
        Start(1);
        HorseRaceModel model = Model(3, Kind(1, 1, 2, 2), Kind(2, 2, 4, 4));
        Race[] races = [.. Enumerable.Range(0, 3000).Select(_ => model.GetRace())];
        // Chances follow the inverse of the odds: 1/2 against 1/4 and 1/4 gives the horse at 2
        // half of the 3000 races.
        Assert.InRange(races.Count(static race => race.HorseOdds[race.WinnerHorseId] == 2), 1400, 1600);
        // With three lanes, each should win about 1000 times if the lane has no influence.
        Assert.All(races.CountBy(static race => race.WinnerHorseId), static lane => Assert.InRange(lane.Value, 900, 1100));
    }

    [Fact]
    public void AKindThatAddsNoHorseSendsTheTurnBackToTheFirst()
    {
        HorseModel a = Kind(1, 1, 2, 2);
        HorseModel b = Kind(0, 2, 3, 3);
        HorseModel c = Kind(1, 1, 4, 4);
        var counts = new Queue<int>([1, 0, 1, 2, 1, 3]);
        // The turns go a 1, b 0, back to a 1, b 2, c 1, then a again. Its 3 are cut to the one
        // free place, and the field comes out grouped by kind.
        Assert.Equal([a, a, a, b, b, c], Model(6, a, b, c).FillField(_ => counts.Dequeue()));
    }

    [Fact]
    public void WhatCouldNeverBeRunIsRefused()
    {
        Action<HorseRaceModel>[] faults =
        [
            static model => model.Horses.Insert(0, Kind(0, 0, 2, 2)),
            static model => model.Horses.Clear(),
            static model => model.MaxHorseCount = 7,
            static model => model.SampleVariationSize = 0,
            static model => model.SingleSampleSize = 0,
            static model => model.NumberOfRunPathParts = 0,
            static model => model.RaceTime = 0,
        ];
        // The unchanged model must pass first, so that each refusal below is due to its one fault.
        Model(6, Kind(1, 2, 2, 3)).Check();
        Assert.All(faults, static fault =>
        {
            // A new model for each fault, since the fault changes it.
            HorseRaceModel model = Model(6, Kind(1, 2, 2, 3));
            fault(model);
            Assert.Throws<InvalidDataException>(model.Check);
        });
    }

    private static HorseModel Kind(int least, int most, int minOdd, int maxOdd) =>
        new() { MinHorseNumber = least, MaxHorseNumber = most, MinOddWin = minOdd, MaxOddWin = maxOdd, MinOddWager = 1, MaxOddWager = 1 };

    private static HorseRaceModel Model(int horses, params HorseModel[] kinds) => new()
    {
        BetAmounts = [10],
        Horses = [.. kinds],
        MaxHorseCount = horses,
        SingleSampleSize = 100,
        SampleVariationSize = 3,
        NumberOfRunPathParts = 8,
        RaceTime = 1000,
    };
}
