// Each roll of three dice wins on the right bets, and all rolls are equally likely.
using Orvel.Games.Table;
using Orvel.Games.Table.SicBo;

namespace Orvel.Game.Tests.Games.Table.SicBo;

public sealed class SicBoRulesTests
{
    [Theory]
    [InlineData(2, 2, 5, "Two 40, Five 20, AnyDouble 20, Small 20, Odd 20")]
    [InlineData(4, 4, 4, "Four 60, AnyDouble 20, AnyTriple 20")]
    [InlineData(1, 2, 3, "One 20, Two 20, Three 20, AllDifferent 20, Small 20, Even 20")]
    [InlineData(6, 3, 1, "One 20, Three 20, Six 20, AllDifferent 20, Small 20, Even 20")]
    [InlineData(5, 1, 5, "One 20, Five 40, AnyDouble 20, Big 20, Odd 20")]
    public void TenGemsOnEverySpotAtDoubleOddsWin(int first, int second, int third, string wins)
    {
        IEnumerable<string> won = SicBoRules.BetTypes
            .Select(type => (Type: type, Reward: RewardOf(type)))
            .Where(static spot => spot.Reward > 0)
            .Select(static spot => $"{spot.Type} {spot.Reward}");
        Assert.Equal(wins, string.Join(", ", won));

        long RewardOf(SicBoBetType type)
        {
            var option = new BetsWithOption(2, SicBoRules.CreateDetail(type));
            option.PlaceBet(10);
            return SicBoRules.Judge(type, option, [first, second, third]).Reward;
        }
    }

    [Fact]
    public void TheFirstOptionOfAKindHoldsHoweverItIsSpelled()
    {
        var segment = new SicBoSegmentModel
        {
            Multipliers =
            [
                new() { TypeName = "anydouble", Multiplier = 2 },
                new() { TypeName = "any_double", Multiplier = 3 },
                new() { TypeName = "9", Multiplier = 30 },
            ],
        };
        Assert.Equal([2, 30, 0], new[] { SicBoBetType.AnyDouble, SicBoBetType.AnyTriple, SicBoBetType.Big }.Select(segment.GetMultiplier));
        Assert.Equal(
            (0, 6),
            (new SicBoSegmentModel { FreeBetCount = -1 }.FreeBetCount, new SicBoSegmentModel { FreeBetCount = 9 }.FreeBetCount));
    }

    [Fact]
    public void WhatCannotBePlayedIsRefused()
    {
        Action[] checks =
        [
            new SicBoBetOption { TypeName = "seven" }.Check,
            new SicBoBetOption { TypeName = "14" }.Check,
            new DiceChanceItem { DiceNumbers = [1, 2] }.Check,
            new DiceChanceItem { DiceNumbers = [1, 2, 7] }.Check,
            new SicBoSegmentModel { DiceChanceItems = [new() { DiceNumbers = [1, 2, 3] }] }.Check,
        ];
        Assert.All(checks, static check => Assert.Throws<InvalidDataException>(check));
    }

    [Fact]
    public void ABagHoldsEveryRollFiveTimesUnlessRollsAreListed()
    {
        (int[] Dice, int Count)[] rolls = SicBoOutcomeSampler.CountResults([]);
        Assert.Equal(216, rolls.Where(static roll => roll.Count == 5).DistinctBy(static roll => string.Concat(roll.Dice)).Count());
        Assert.Equal([3, 3, 3], Assert.Single(SicBoOutcomeSampler.CountResults([new() { DiceNumbers = [3, 3, 3], WinProbability = 0.2f }])).Dice);
    }
}
