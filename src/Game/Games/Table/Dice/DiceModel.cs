// The configuration of Dice: its ranges of numbers with their decks, the bets, and what share comes back.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Table.Dice;

public sealed class DiceModel : RewardedClaimEnabledModel
{
    /// <summary>The share of a stake that comes back in the long run, whatever number and side are chosen.</summary>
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

/// <summary>A range of whole numbers, all equally likely.</summary>
public sealed class DiceBoardModel : JsonModel
{
    private const int UsualSampleCount = 1000;

    // With one deck for all bets, a player could wait on small stakes for a deck that has become good.
    private readonly Dictionary<long, CachedRandomDistribution> _distributionsByBet = [];

    public int Min { get; set; }
    public int Max { get; set; }

    /// <summary>The cards of a deck; 0 stands for the usual number.</summary>
    public int DistributionSampleCount { get => field == 0 ? UsualSampleCount : field; set; }

    [JsonIgnore] public int Size => Max - Min + 1;

    private float[] Weights => [.. Enumerable.Repeat(1f / Size, Size)];

    public int Roll(int boardIndex, long betAmount) => Min + GetRollDistribution(boardIndex, betAmount).GetValue();

    public CachedRandomDistribution GetRollDistribution(int boardIndex, long betAmount)
    {
        if (!_distributionsByBet.TryGetValue(betAmount, out CachedRandomDistribution? deck))
            _distributionsByBet[betAmount] = deck = DistributorCreation.CreateCachedRandomDistribution(Weights, DistributionSampleCount, $"d_b{boardIndex}_bet{betAmount}", 1);
        return deck;
    }

    /// <summary>How many cards of a deck each number has, from the lowest up.</summary>
    public int[] CountCards() => DistributorCreation.CountCards(Weights, DistributionSampleCount);

    public override void Check()
    {
        Require(Min < Max && Max < 10_000);
        Require(DistributionSampleCount >= Size && DistributionSampleCount <= 100_000);
    }
}
