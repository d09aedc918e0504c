// Configuration of Dice: the boards (ranges of numbers), the bets and the return to player.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Table.Dice;

public sealed class DiceModel : RewardedClaimEnabledModel
{
    /// <summary>Return to player, such as 0.96 for 96 %. The multipliers of "under" and "over" are calculated from it.</summary>
    public float BaseMultiplier { get; set; }

    public List<long> BetAmounts { get; set; } = [];
    public List<DiceBoardModel> Boards { get; set; } = [];

    public override void Check()
    {
        Require(BaseMultiplier > 0);
        RequireBets(BetAmounts);
        Require(Boards.Count > 0);
    }
}

/// <summary>A board of Dice: the range of numbers that a roll can show, all equally likely.</summary>
public sealed class DiceBoardModel : JsonModel
{
    private const int DefaultSampleCount = 1000;

    // One shuffle bag per bet amount: otherwise, players could use up the bad rolls with low bets.
    private readonly Dictionary<long, CachedRandomDistribution> _distributionsByBet = [];

    public int Min { get; set; }
    public int Max { get; set; }

    /// <summary>Number of rolls in each shuffle bag; 0 means the default.</summary>
    public int DistributionSampleCount { get => field == 0 ? DefaultSampleCount : field; set; }

    [JsonIgnore] public int Size => Max - Min + 1;

    private float[] Weights => [.. Enumerable.Repeat(1f / Size, Size)];

    public int Roll(int boardIndex, long betAmount) => Min + GetRollDistribution(boardIndex, betAmount).GetValue();

    public CachedRandomDistribution GetRollDistribution(int boardIndex, long betAmount)
    {
        if (!_distributionsByBet.TryGetValue(betAmount, out CachedRandomDistribution? bag))
        {
            bag = DistributorCreation.CreateCachedRandomDistribution(Weights, DistributionSampleCount, $"d_b{boardIndex}_bet{betAmount}", 1);
            _distributionsByBet[betAmount] = bag;
        }
        return bag;
    }

    /// <summary>Counts how often each roll occurs in a full shuffle bag, lowest roll first.</summary>
    public int[] CountResults() => DistributorCreation.CountResults(Weights, DistributionSampleCount);

    public override void Check()
    {
        Require(Min < Max && (long)Max - Min < 100_000);
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(CountResults().Sum() > 0, "a result in every shuffle bag");
    }
}
