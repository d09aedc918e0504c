// Video Poker recognises every hand, and no strategy returns more than calculated.
using Orvel.Games.Cards.VideoPoker;
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.VideoPoker.VideoPokerCombo;

namespace Orvel.Game.Tests.Games.Cards.VideoPoker;

/// <summary>
/// Checks the evaluator that names a hand, the generators that build one, and the resolver that
/// picks what a draw becomes. Hands are plain card ids, so no round has to be played; Read turns
/// text such as "Kh" into them.
/// </summary>
public sealed class VideoPokerRulesTests() : RestartableGame(OrvelApp.VideoPoker)
{
    private static VideoPokerModel Model => (VideoPokerModel)GameConfigs.Instance.MachineModel!;

    [Fact]
    public void AllHandsOfADeckComeToTheKnownCounts()
    {
        int[] counts = new int[10];
        int[] hand = new int[5];
        Deal(0, 0);
        Assert.Equal([1_302_540, 1_098_240, 123_552, 54_912, 10_200, 5_108, 3_744, 624, 36, 4], counts);

        void Deal(int place, int from)
        {
            // Each place starts one above the card before it, so every set of five cards comes up
            // once and in one order only: 2,598,960 hands in all. The counts are indexed by the
            // combo's number, from None to RoyalFlush.
            if (place == hand.Length)
                counts[(int)VideoPokerHandEvaluator.GetCombo(hand)]++;
            else
                for (hand[place] = from; hand[place] < 52; hand[place]++)
                    Deal(place + 1, hand[place] + 1);
        }
    }

    /// <summary>
    /// An ace doesn't join king and two in one straight, but it does stand below a two. Four cards
    /// can be judged as well, a flush beats a pair within it, and five of one rank count as four.
    /// </summary>
    [Theory]
    [InlineData("Jh Qd Kc As 2h", None)]
    [InlineData("Ah 2d 3c 4s 5h", Straight)]
    [InlineData("Ah Ad Kh Kd", TwoPair)]
    [InlineData("5h 5h 8h 9h Kh", Flush)]
    [InlineData("5h 5h 5d 5c 5s", FourOfAKind)]
    public void OddHands(string cards, VideoPokerCombo combo) => Assert.Equal(combo, VideoPokerHandEvaluator.GetCombo(Read(cards)));

    [Theory]
    [InlineData("Kh Kd", "Pair TwoPair ThreeOfAKind FullHouse FourOfAKind")]
    [InlineData("Ah Kh", "None Pair TwoPair ThreeOfAKind Straight Flush FullHouse FourOfAKind RoyalFlush")]
    [InlineData("2h 9s Jd", "None Pair TwoPair ThreeOfAKind")]
    [InlineData("5c 6c 7c 8c", "None Pair Straight Flush StraightFlush")]
    [InlineData("7h 7d 7c 7s", "FourOfAKind")]
    public void HeldCardsLeaveTheseWaysOpenAndEachIsBuiltExactly(string cards, string ways)
    {
        Start();
        int[] held = Read(cards);
        int[] deck = [.. CardUtils.Ids.Except(held)];
        List<VideoPokerCombo> reachable = VideoPokerDeterministicResolver.GetReachable(held, deck, 5 - held.Length);
        Assert.Equal(ways, string.Join(' ', reachable));
        foreach (VideoPokerCombo combo in Enum.GetValues<VideoPokerCombo>())
        {
            List<int>? drawn = VideoPokerHandEvaluator.Get(combo).Generate(held, deck, 5 - held.Length);
            // Union drops repeated cards, so a generator that drew a held card again would leave
            // fewer than five and could fail the comparison.
            VideoPokerCombo? built = drawn == null ? null : VideoPokerHandEvaluator.GetCombo([.. held.Union(drawn)]);
            Assert.Equal(reachable.Contains(combo) ? combo : null, built);
        }
    }

    [Fact]
    public void NoWayOfHoldingIsWorthMoreThanTheReturnCounts()
    {
        Start();
        VideoPokerRiskModel[] risks = [.. Model.Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks)];
        foreach (VideoPokerCombo dealt in Enum.GetValues<VideoPokerCombo>().SelectMany(static combo => Enumerable.Repeat(combo, 12)))
        {
            List<int> hand = VideoPokerHandEvaluator.Get(dealt).Generate([], CardUtils.Ids, 5)!;
            Assert.Equal(dealt, VideoPokerHandEvaluator.GetCombo(hand));
            int[] deck = [.. CardUtils.Ids.Except(hand)];
            // Each bit of the mask holds one card: mask 5 holds the first and the third. Mask 31,
            // holding all five, is left out because its value is simply the dealt hand's
            // multiplier, which is compared below.
            List<VideoPokerCombo>[] ways = [.. Enumerable.Range(0, 31).Select(mask => hand.Where((_, i) => (mask >> i & 1) == 1).ToArray())
                .Select(held => VideoPokerDeterministicResolver.GetReachable(held, deck, 5 - held.Length))];
            // The best choice may not exceed the calculated payout, apart from rounding, nor fall
            // below 80% of it.
            foreach (VideoPokerRiskModel risk in risks)
                Assert.InRange(Math.Max(risk.GetMultiplier(dealt), ways.Max(risk.GetExpectedDrawPayout)) / risk.GetBestExpectedPayout(dealt), 0.8, 1 + 1e-9);
        }
    }

    [Fact]
    public void ADrawGoesByExactWeightsAndWhatIsOutOfReachFallsToTheWeakest()
    {
        Start();
        // The upgraded weights add up to 100. None can't be reached, so its 70 goes to Pair, the
        // weakest that can. Of 50,000 draws, 10% or 5000 should be TwoPair and 0.2% or 100
        // FourOfAKind; the ranges below leave room for chance. FullHouse has no weight and must
        // not appear.
        var risk = new VideoPokerRiskModel
        {
            Combos =
            [
                new() { Type = FourOfAKind, UpgradedProbability = 0.2f },
                new() { Type = None, Probability = 1, UpgradedProbability = 70 },
                new() { Type = TwoPair, UpgradedProbability = 10 },
                new() { Type = Pair, UpgradedProbability = 19.8f },
            ],
        };
        var resolver = new VideoPokerDeterministicResolver(risk, 100);
        var counts = Enumerable.Range(0, 50_000).CountBy(_ => resolver.ResolveCombo([Pair, TwoPair, FullHouse, FourOfAKind])!.Value).ToDictionary();
        Assert.Equal([Pair, TwoPair, FourOfAKind], counts.Keys.Order());
        Assert.InRange(counts[TwoPair], 4700, 5300);
        Assert.InRange(counts[FourOfAKind], 60, 140);
        // With only one way open it must be returned, even though the table has no entry for it.
        Assert.Equal(FullHouse, resolver.ResolveCombo([FullHouse]));
    }

    /// <summary>
    /// The id is the rank plus 13 for each suit before it, so "Kh" is 12 and "Kd" is 12 + 13 = 25.
    /// </summary>
    private static int[] Read(string cards) => [.. cards.Split(' ').Select(static card => "A23456789TJQK".IndexOf(card[0]) + 13 * "hdcs".IndexOf(card[1]))];
}
