// Video Poker pays what it shows, and a crash doesn't undo a bad draw.
using Orvel.Games.Cards.VideoPoker;
using Orvel.Meta.PayoutInfo;
using Orvel.Play.Popups;

namespace Orvel.Game.Tests.Games.Cards.VideoPoker;

/// <summary>
/// StartWith writes a small payout table with a bet of 20, starts the game on it, and the tests
/// then tap through a round, waiting on the machine's state. "probability" steers the dealt hand
/// and "upgraded_probability" the drawn one, so a table with a single weight for each makes the
/// round predictable.
/// </summary>
public sealed class VideoPokerScreenTests() : RestartableGame(OrvelApp.VideoPoker)
{
    /// <summary>
    /// Deals two pair and draws nothing, unless the held cards rule that out. Holding both pairs
    /// leaves two pair as the weakest outcome, which pays 2.5 * 20 = 50.
    /// </summary>
    private const string AlwaysTwoPair =
        """{ "type": 0, "upgraded_probability": 1 }, { "type": 1, "multiplier": 0.333 }, """
        + """{ "type": 2, "multiplier": 2.5, "probability": 1 }, { "type": 9, "multiplier": 800 }""";

    private static VideoPokerMachine Machine => Scene.Find<VideoPokerMachine>()!;

    [Fact]
    public void HeldCardsStayInTheirPlacesAndEachHandIsPaidWhatItsPlateSays()
    {
        StartWith(hands: 2, AlwaysTwoPair);
        long before = Gems;
        Run.Tap("Play");
        // Tapped while the cards are still being dealt, so it must not hold the card.
        Run.Tap(Machine.GetHand(0).Cards[0].Object);
        Run.StepUntil(static () => Machine.State == VideoPokerMachineState.Selecting);
        VideoPokerHand hand = Machine.GetHand(0);
        Assert.Empty(hand.HeldCardIds);

        List<int> dealt = hand.CardIds;
        hand.Cards.ForEach(card => Run.Tap(card.Object));
        // The one card outside both pairs. All five get held and this one is released, so only its
        // place may change in the draw.
        int odd = dealt.FindIndex(id => !VideoPokerHandEvaluator.IsPartOfCombo(dealt, id));
        Run.Tap(hand.Cards[odd].Object);
        Run.Tap("Draw");
        Run.StepUntil(static () => CurrentMenu == MenuType.Result);
        Assert.Equal(dealt.Select((_, i) => i != odd), dealt.Zip(hand.CardIds, static (before, after) => before == after));
        Assert.Equal("Two Pair", hand.Object.Child("Combo")!.Require<Label>().Text);
        Assert.Equal($"{LocalizationUtils.Gem} 50", hand.Object.Child("Reward")!.Require<Label>().Text);
        Assert.True(Machine.GetHand(1).Object.Child("Lose")!.Active);
        Run.Step(1);
        Run.Tap("Collect");
        Run.Step(2);
        // The bet of 20 covers both hands. The first pays 50, and the second, where nothing was
        // held, pays nothing.
        Assert.Equal(before - 20 + 50, Gems);
    }

    [Fact]
    public void EachChoicePlaysItsOwnTable()
    {
        Start(2);
        Visitor.GetRich();
        // Each entry is board, risk and the royal flush multiplier expected there. Board 0 plays
        // one hand, so the hand count is the index plus 1.
        foreach ((int board, int risk, float royal) in (ReadOnlySpan<(int, int, float)>)[(0, 1, 250), (0, 2, 500), (1, 2, 250), (2, 0, 35)])
        {
            new BoardIndexChangedEvent(board).Raise();
            new RiskFactorChangedEvent(risk).Raise();
            Visitor.Play(Run, 1);
            Assert.Equal((board + 1, royal), (Machine.Hands.Count, Machine.RiskModel.GetMultiplier(VideoPokerCombo.RoyalFlush)));
        }
    }

    [Fact]
    public void EveryHandThatIsPaidIsNamedWhereItLies()
    {
        StartWith(hands: 3, """{ "type": 1, "multiplier": 1, "probability": 1, "upgraded_probability": 1 }""");
        Run.Tap("Play");
        Run.StepUntil(static () => Machine.State == VideoPokerMachineState.Selecting);
        Run.Tap("Draw");
        Run.StepUntil(static () => CurrentMenu == MenuType.Result);
        Assert.Equal(["Pair", "Pair", "Pair"], Machine.Hands.Select(static hand => hand.Object.Child("Combo")!.Require<Label>().Text));
        // The board is frozen, so the hands stay visible around the win popup.
        Assert.True(Scene.Find<StaysAsPlayed>()!.Object.IsFrozen);
    }

    /// <summary>
    /// Before the draw, the dealt two pair is paid: 50 - 20 = 30. After it the drawn hand counts,
    /// which is worthless because nothing was held, so the bet of 20 is lost.
    /// </summary>
    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, -20)]
    public void ACrashPaysTheDealtHandUntilTheDrawIsPressedAndTheDrawnOneFromThen(bool draws, long change)
    {
        StartWith(hands: 1, AlwaysTwoPair);
        long before = Gems;
        Run.Tap("Play");
        if (draws)
        {
            // Gives the deal time to finish, as the draw can only be pressed afterwards.
            Run.Step(2);
            Run.Tap("Draw");
        }
        CrashAndRestart(1);
        Assert.Equal(before + change, Gems);
    }

    /// <summary>
    /// What counts is the sum over all hands against the one bet: 3 * 0.4 = 1.2 wins, 3 * 0.3 = 0.9
    /// doesn't, and getting back exactly the bet isn't a win either.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "VIDEO POKER")]
    [InlineData(1, 2, "WINNER!")]
    [InlineData(3, 0.4, "WINNER!")]
    [InlineData(3, 0.3, "VIDEO POKER")]
    public void TheSignSpeaksOfAWinnerOnlyWhereTheHandsPaidMoreThanTheBet(int hands, float multiplier, string sign)
    {
        StartWith(hands, $$"""{ "type": 1, "multiplier": {{multiplier}}, "probability": 1, "upgraded_probability": 1 }""");
        Run.Tap("Play");
        Run.StepUntil(static () => Machine.State == VideoPokerMachineState.Selecting);
        Run.Tap("Draw");
        Run.StepUntil(() => Machine.FinalHands.Count == hands);
        Assert.Equal(sign, Run.Find("Sign").Require<Label>().Text);
    }

    [Fact]
    public void ThePayoutInfoListsTheWinningHandsFromTheBestDown()
    {
        StartWith(hands: 1, AlwaysTwoPair);
        Run.Tap("PayoutInfo");
        Run.Step(1);
        IEnumerable<Label> labels = Scene.Find<PayoutInfoMenu>()!.Object.FindAll<PayoutInfoRow>().SelectMany(static row => row.Object.FindAll<Label>());
        // Ordered by falling multiplier. The entry of type 0 pays nothing and isn't listed, and
        // 0.333 is shown with two decimals.
        Assert.Equal(["Royal Flush", "800", "Two Pair", "2.5", "Pair", "0.33"], labels.Select(static label => label.Text));
    }

    /// <summary>
    /// `playedHands` equals `hands` where the configuration is accepted. Otherwise one hand is
    /// played instead: four hands, a lone pair entry without weights under decision type 0, and a
    /// type listed twice are all refused. The same pair entry is accepted under decision type 1.
    /// </summary>
    [Theory]
    [InlineData(3, """{ "type": 7, "multiplier": 1, "probability": 1 }, { "type": 9, "multiplier": 9, "upgraded_probability": 1 }""", 0, 3)]
    [InlineData(3, """{ "type": 1, "multiplier": 1 }""", 1, 3)]
    [InlineData(4, AlwaysTwoPair, 0, 1)]
    [InlineData(2, """{ "type": 1, "multiplier": 1 }""", 0, 1)]
    [InlineData(2, AlwaysTwoPair + """, { "type": 2 }""", 0, 1)]
    public void EveryRoundEndsOrItsConfigurationIsRefused(int hands, string combos, int decision, int playedHands)
    {
        // Errors fail the test only where the configuration is expected to be accepted.
        FailOnErrors = playedHands == hands;
        StartWith(hands, combos, decision);
        Assert.Equal(playedHands, Machine.Hands.Count);
        Run.Tap("Play");
        Run.StepUntil(static () => Machine.State == VideoPokerMachineState.Selecting);
        Run.Tap("Draw");
        Run.StepUntil(static () => Machine.State == VideoPokerMachineState.Completed);
        // All hands share one deck, so no card may lie in two of them: three hands must show 15
        // different ids.
        Assert.Equal(5 * playedHands, Machine.Hands.SelectMany(static hand => hand.CardIds).Distinct().Count());
        Run.StepUntil(static () => Machine.State == VideoPokerMachineState.ReadyToPlay);
    }

    /// <summary>
    /// `combos` is pasted into the JSON as the inside of an array, so it must be a comma-separated
    /// list of objects without brackets. The file has to be written before Start.
    /// </summary>
    private void StartWith(int hands, string combos, int decision = 0)
    {
        WriteFile("remote-config.json", $$"""
            { "game_machine_model": { "distribution_sample_count": 10, "decision_type": {{decision}}, "bets": [20],
              "segments": [{ "min_play_count": 0, "boards": [{ "hand_count": {{hands}}, "risks": [{ "combos": [{{combos}}] }] }] }] } }
            """);
        Start(3);
    }
}
