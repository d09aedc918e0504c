// No strategy for selling in Durid Ezoroz makes a profit in the long run.
using Orvel.Games.Nerve.DuridEzoroz;
using Xunit.Abstractions;

namespace Orvel.Game.Tests.Games.Nerve.DuridEzoroz;

/// <summary>
/// Simulates many charts for each risk, lets each selling rule play all of them, and compares the
/// average share of the stake that comes back.
/// </summary>
public sealed class SellingRuleTests(ITestOutputHelper output) : RestartableGame(OrvelApp.DuridEzoroz)
{
    /// <summary>
    /// The result is an average over random charts, so a smaller number would make it stray outside
    /// the narrow limits at the end.
    /// </summary>
    private const int Charts = 6000;
    private const int LooksASecond = 20;

    // A fast player's reaction time and an impossible one, in twentieths of a second.
    private static readonly int[] s_reactions = [4, 0];

    [Fact]
    public void OnEveryBoardAndRiskOrdinaryRulesReturnEnoughAndNoneMoreThanTheStake()
    {
        Start();
        var model = (StockTraderModel)GameConfigs.Instance.MachineModel!;
        List<double> best = [], ordinary = [];
        foreach (StockTraderRiskModel risk in model.Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks))
        {
            // The charts are drawn once for each risk and shared by all rules, so differences
            // between rules don't come from luck with the draw.
            Look[][] charts = [.. Enumerable.Range(0, Charts).Select(_ => Watch(new ChartPlaybackPlan(RawChartData.Draw(model, risk)), model.Scale))];
            (string Name, double[] Shares)[] results =
            [
                .. OrdinaryRules().Concat(ExtremeRules()).AsParallel().AsOrdered().Select(rule => (rule.Name, Play(charts, rule.Sells))),
            ];
            (string Name, double[] Shares) poorest = results.Take(OrdinaryRules().Count()).MinBy(static result => result.Shares[0]);
            // The ordinary rules come first and AsOrdered keeps them there, so the poorest can be
            // picked from the front of the results. Index 0 is the player with a reaction of 4
            // looks.
            output.WriteLine($"{risk.MaxMultiplier} %: the poorest ordinary rule {poorest.Shares[0]:P1} ({poorest.Name})");
            ordinary.Add(poorest.Shares[0]);
            foreach ((int player, int reaction) in s_reactions.Index())
            {
                (string name, double[] shares) = results.MaxBy(result => result.Shares[player]);
                // With an even number of rules, this takes the upper of the two middle values.
                double median = results.Select(result => result.Shares[player]).Order().ElementAt(results.Length / 2);
                output.WriteLine(
                    $"{risk.MaxMultiplier} %, reaction of {reaction} looks: best rule {shares[player]:P1} ({name}), "
                    + $"median of {results.Length} rules {median:P1}");
                best.Add(shares[player]);
            }
        }
        // Even the best rule with no reaction time must not return more than the stake. The lower
        // limits keep the game from becoming too harsh.
        Assert.All(best, static share => Assert.InRange(share, 0.9, 1));
        Assert.All(ordinary, static share => Assert.InRange(share, 0.91, 0.97));
    }

    /// <summary>
    /// A rule is a name and a condition. Play sells at the first look for which the condition is
    /// true, so a rule needs no memory beyond what Look carries.
    /// </summary>
    private static IEnumerable<(string Name, Func<Look, bool> Sells)> OrdinaryRules()
    {
        foreach (float seconds in (float[])[0, 0.5f, 1, 2, 4, 7])
            yield return ($"after {seconds} s", look => look.Seconds >= seconds);
        foreach ((int target, int stop) in ((int, int)[])[(1, 15), (1, 40), (10, 15), (10, 40), (25, 15), (25, 40), (50, 15)])
            yield return Between(target, stop);
        foreach (int target in (int[])[10, 25, 50, 100])
            yield return ($"at +{target}, or after 7 s", look => look.Percent >= target || look.Seconds >= 7);
        yield return ("20 below a peak", static look => look.Percent < look.Peak - 20);
    }

    /// <summary>
    /// These rules search for a profit in unusual ways, such as waiting for a recovery or selling
    /// at the first sign of a fall.
    /// </summary>
    private static IEnumerable<(string Name, Func<Look, bool> Sells)> ExtremeRules()
    {
        foreach (int target in (int[])[-20, 0, 30, 60])
            yield return ($"at {target} after 2 s, or after 9 s", look => look.Seconds >= 2 && look.Percent >= target || look.Seconds >= 9);
        // A stop of 101 acts only at -101 % or lower, where the stake is already lost, so these
        // rules hold on through any fall.
        foreach ((int target, int stop) in ((int, int)[])[(50, 40), (100, 15), (100, 40), (1, 101), (10, 101), (25, 101), (50, 101), (100, 101)])
            yield return Between(target, stop);
        foreach (int seconds in (int[])[5, 8, 11])
            yield return ($"falling above -50 after {seconds} s", look => look.Seconds >= seconds && look is { Percent: > -50, Change: < 0 });
        foreach (int from in (int[])[-101, 0, 30])
        {
            foreach (int fall in (int[])[1, 8, 20, 40])
                yield return ($"{fall} below a peak above {from}", look => look.Seconds > 0.3f && look.Peak > from && look.Percent < look.Peak - fall);
            // Change is measured between two looks, a twentieth of a second apart, so a speed of 2
            // means 40 percentage points a second. The first 0.3 s are ignored.
            foreach (float speed in (float[])[0, 2, 3.5f, 5])
                yield return ($"falling by {speed} above {from}", look => look.Seconds > 0.3f && look.Percent > from && look.Change < -speed);
        }
    }

    private static (string Name, Func<Look, bool> Sells) Between(int target, int stop) =>
        ($"at +{target} or -{stop}", look => look.Percent >= target || look.Percent <= -stop);

    /// <summary>
    /// Samples the chart as a player would see it, 20 times a second. Dividing by the scale turns
    /// heights back into percentages.
    /// </summary>
    private static Look[] Watch(ChartPlaybackPlan plan, float scale)
    {
        // The cast drops a last incomplete look: 9.98 s gives 199 looks, not 200.
        var looks = new Look[(int)(plan.Duration * LooksASecond)];
        for (int i = 0; i < looks.Length; i++)
        {
            float seconds = (float)i / LooksASecond;
            float percent = plan.At(seconds).Y / scale;
            // The first look has nothing before it, so it is compared with itself: its change is 0
            // and its peak is its own percentage.
            Look before = i == 0 ? new Look(0, percent, 0, percent) : looks[i - 1];
            looks[i] = new Look(seconds, percent, percent - before.Percent, Math.Max(percent, before.Peak));
        }
        return looks;
    }

    /// <summary>
    /// Returns the average multiplier for each reaction time. Each sale is divided by the number of
    /// charts as it is added, so a chart without a sale counts as 0.
    /// </summary>
    private static double[] Play(Look[][] charts, Func<Look, bool> sells)
    {
        double[] shares = new double[s_reactions.Length];
        foreach (Look[] chart in charts)
        {
            // The index is -1 if the rule never sells, and the loop below is then skipped.
            int decided = Array.FindIndex(chart, sells.Invoke);
            for (int player = 0; player < shares.Length && decided >= 0; player++)
            {
                // The sale comes later than the decision: one made at look 10 with a reaction of 4
                // sells at look 14, 0.2 s later, at that look's price. Past the end of the chart
                // it pays nothing.
                int sold = decided + s_reactions[player];
                if (sold < chart.Length)
                    shares[player] += StockTraderRules.GetMultiplier(chart[sold].Percent) / charts.Length;
            }
        }
        return shares;
    }

    /// <summary>
    /// Change is the difference from the previous look, and Peak is the highest percentage so far,
    /// this look included.
    /// </summary>
    private readonly record struct Look(float Seconds, float Percent, float Change, float Peak);
}
