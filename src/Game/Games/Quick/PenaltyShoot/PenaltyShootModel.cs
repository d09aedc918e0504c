// Configuration of Penalty Shoot: targets, multipliers and chances of a goal.
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Nested as segments, boards, risks and targets. The machine picks a board and a risk by index, so
/// the order of these lists matters.
/// </summary>
public sealed class PenaltyShootModel : PlayCountSegmentedModelContainer<PenaltyShootSegmentModel>
{
    public override List<PenaltyShootSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>Expected payouts at the worst and the best target.</summary>
    public IEnumerable<GameReturn> GetReturns()
    {
        foreach (PenaltyShootSegmentModel segment in Segments)
        {
            foreach ((int board, PenaltyShootBoardModel risks) in segment.Boards.Index())
            {
                foreach ((int risk, PenaltyShootRiskModel targets) in risks.Risks.Index())
                {
                    // Holds one share for each pair of target and bet, as whole gems can make the
                    // share depend on the bet. Min and Max throw on an empty list, so a target and
                    // a bet are needed.
                    double[] shares = [.. targets.ShootPoints.SelectMany(point => Bets.Select(point.GetReturn))];
                    string name = $"{targets.ShootPoints.Count} targets, risk {risk}";
                    yield return new GameReturn($"{name}, worst target", shares.Min(), board, risk);
                    yield return new GameReturn($"{name}, best target", shares.Max(), board, risk);
                }
            }
        }
    }

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
    }
}

public sealed class PenaltyShootSegmentModel : PlayCountSegmentedModel
{
    public List<PenaltyShootBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class PenaltyShootBoardModel : JsonModel
{
    public List<PenaltyShootRiskModel> Risks { get; set; } = [];

    /// <summary>
    /// The menu reads Risks[0] of each board to describe it.
    /// </summary>
    public override void Check() => Require(Risks.Count > 0);
}

public sealed class PenaltyShootRiskModel : JsonModel
{
    public List<ShootPointModel> ShootPoints { get; set; } = [];

    public override void Check()
    {
        Require(ShootPoints.Count > 0);
        // A repeated id would put its target into the machine's list twice, and a random pick
        // would favour it.
        Require(ShootPoints.DistinctBy(static point => point.Id).Count() == ShootPoints.Count, "each target only once");
    }
}

public sealed class ShootPointModel : JsonModel
{
    public const int TargetCount = 10;
    private const int SampleCount = 100;

    /// <summary>
    /// Created at the first draw and then kept, so the draws continue through one list; a later
    /// change of WinProbability has no effect on it.
    /// </summary>
    private RandomDistribution? _distribution;

    /// <summary>Index of the target, from 0 to 9.</summary>
    public int Id { get; set; }

    public float Multiplier { get; set; }
    public float GoldenGoalMultiplier { get; set; }
    public float WinProbability { get; set; }

    /// <summary>
    /// The goal comes first: IsGoal compares the result with 0, and GetReturn reads odds[0].
    /// </summary>
    private float[] Weights => [WinProbability, 1 - WinProbability];

    /// <summary>Draws from a shuffled list of results, so that the share of goals matches WinProbability.</summary>
    public bool IsGoal() => (_distribution ??= DistributorCreation.CreateRandomDistribution(Weights, SampleCount)).GetValue() == 0;

    /// <summary>
    /// Uses the same weights and sample count as IsGoal, with the normal multiplier. If 40 of 100
    /// results are goals and a bet of 10 pays 24, the return is 40 * 24 / 100 / 10 = 0.96.
    /// </summary>
    public double GetReturn(long bet)
    {
        int[] odds = DistributorCreation.CountResults(Weights, SampleCount);
        return (double)odds[0] * Gems.WinOrStake(bet, Multiplier) / odds.Sum() / bet;
    }

    public override void Check()
    {
        Require(Id is >= 0 and < TargetCount);
        // Above 1, the weight of a save would be negative: 1.2 would give -0.2.
        Require(WinProbability <= 1);
    }
}
