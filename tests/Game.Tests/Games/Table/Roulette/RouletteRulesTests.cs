// Each roulette bet covers the right numbers, and no combination beats the house.
using Orvel.Games.Table.Roulette;
using static Orvel.Games.Table.Roulette.RouletteBetType;

namespace Orvel.Game.Tests.Games.Table.Roulette;

public sealed class RouletteRulesTests
{
    [Theory]
    [InlineData(Split, 34)]
    [InlineData(SplitUp, 3)]
    [InlineData(Street, 2)]
    [InlineData(Corner, 33)]
    [InlineData(SixLine, 34)]
    [InlineData(Dozen, 0)]
    [InlineData(Column, 4)]
    [InlineData(SplitZero, 3)]
    [InlineData(Trio, 2, 0, 2, 37)]
    [InlineData(SplitZero, 37, 0, 37)]
    [InlineData(TopLine, 99, 0, 1, 2, 3, 37)]
    [InlineData(Column, 3, 3, 6, 9, 12, 15, 18, 21, 24, 27, 30, 33, 36)]
    [InlineData(Black, 0, 2, 4, 6, 8, 10, 11, 13, 15, 17, 20, 22, 24, 26, 28, 29, 31, 33, 35)]
    public void ABetCoversItsNumbersAndABadAnchorNone(RouletteBetType type, int anchor, params int[] numbers) =>
        Assert.Equal(numbers, RouletteWheelUtils.GetCoveredNumbers(type, anchor).Order());

    [Theory]
    [InlineData(Straight, 0.5, 1, 1.0 / 38)]
    [InlineData(Straight, 0.5, 2, 0.5 / 36)]
    [InlineData(Straight, 3, 2, 2.0 / 38)]
    [InlineData(Straight, 0.3, 2, 1.0 / 76)]
    [InlineData(Black, 0.9, 2, 0.95 / 38)]
    public void SeventeenIsWeightedTowardsTheTargetWithinItsBand(RouletteBetType type, double target, double ratio, double weight)
    {
        Orvel.Games.Table.BetsWithOption bet = RouletteRules.CreateBet(type, 17);
        bet.PlaceBet(10);
        double[] weights = RouletteOutcomeSampler.GetWeights(RouletteRules.PayoutsByPocket([bet]), 10, target, ratio);
        Assert.Equal(weight, weights[17], 1e-10);
        Assert.Equal(1, weights.Sum(), 1e-10);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(50)]
    public void NoPatternOfSmallAndLargeChipsReturnsMoreThanItTakes(float ratio)
    {
        var random = new Random(3);
        var segment = new RouletteSegmentModel { MaxWeightRatio = ratio };
        for (int round = 0; round < 200; round++)
        {
            bool coversAll = round == 199;
            var bets = Enumerable.Range(0, coversAll ? 38 : 1 + round % 12)
                .Select(i => coversAll ? RouletteRules.CreateBet(Straight, i) : RouletteRules.CreateBet((RouletteBetType)random.Next(18), random.Next(1, 4)))
                .Where(static bet => Enumerable.Range(0, 38).Any(bet.Detail.HasWon)).Append(RouletteRules.CreateBet(Red, 0)).ToList();
            bets.ForEach(bet => bet.PlaceBet(random.Next(2) == 0 ? 10 : 5000));
            Assert.InRange(segment.GetReturn(bets), 0.92, 0.9475);
        }
    }
}
