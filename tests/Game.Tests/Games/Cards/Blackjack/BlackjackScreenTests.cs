// A Blackjack round pays what the table shows, even if the game is closed.
using Orvel.App.Models;
using Orvel.Game.Tests.Tutorial;
using Orvel.Games.Cards.Blackjack;
using Orvel.Services.Ads;

namespace Orvel.Game.Tests.Games.Cards.Blackjack;

/// <summary>
/// Each test lets Sit fix the cards, then plays through the buttons of the real screen while Run
/// moves the time on. The tests compare three things: the gems in the account, the gems still owed,
/// and what the table shows. A player starts with 1000 gems, and the lowest bet is 10.
/// </summary>
public sealed class BlackjackScreenTests() : RestartableGame(OrvelApp.Blackjack)
{
    /// <summary>
    /// Searched for on each use, since a restart builds a new screen and a kept reference would
    /// point to the old one.
    /// </summary>
    private static BlackjackMainMenu Menu => Scene.Find<BlackjackMainMenu>()!;
    private static BlackjackMachine Machine => Menu.Machine;
    private static BlackjackResultMenu Result => Scene.Find<BlackjackResultMenu>()!;
    /// <summary>
    /// Pairs each hand with its pile by index, so the texts come in the order of the hands.
    /// </summary>
    private static IEnumerable<CardPile> Piles => Machine.LocalSeat.Hands.Select(static (_, index) => Machine.LocalSeat.GetPile(index));

    /// <summary>
    /// In the row with "x1.67" the first 8 gets 3 and 9 and is doubled, and the second gets a ten.
    /// Stakes of 20 and 10 return 40 and 10, which is 50 / 30 and a gain of 20. For the split aces,
    /// 25 and 20 return for two stakes of 10, which is x2.25: the first hand keeps its blackjack,
    /// the second counts as a plain 21.
    /// </summary>
    [Theory]
    [InlineData("T 7", "T 9", "T T", "Stand", 10, "19 WIN", BlackjackHandResult.Win, "", "x2")]
    [InlineData("T 9", "T 7", "T T", "Stand", -10, "17 LOST", BlackjackHandResult.Lose, "", "")]
    [InlineData("T 9", "T 7", "T 9", "Stand", -10, "17 LOST", BlackjackHandResult.Lose, "", "")]
    [InlineData("A 6", "A 6", "T 2 5", "Stand", 0, "7/17 PUSH", BlackjackHandResult.Push, "Push", "x1")]
    [InlineData("T 6 K", "T 6 K", "T 8", "Hit", -10, "26 BUST", BlackjackHandResult.Lose, "DealerBust", "")]
    [InlineData("T 6", "A K", "A Q", "", 15, "11/21 BLACKJACK", BlackjackHandResult.Blackjack, "Blackjack", "x2.5")]
    [InlineData("A K", "5 6", "9 9", "", -10, "11 LOST", BlackjackHandResult.Lose, "", "")]
    [InlineData("T 8", "5 6 2", "T T", "Double", -20, "13 LOST", BlackjackHandResult.Lose, "", "")]
    [InlineData("T 8", "8 8 3 T 9", "T T", "Split Double Stand", 20, "20 WIN, 18 PUSH", BlackjackHandResult.Win, "DoubleWin Push SplitWin", "x1.67")]
    [InlineData("T 8", "A A K Q", "T T", "Split", 25, "11/21 BLACKJACK, 11/21 WIN", BlackjackHandResult.Blackjack, "Blackjack SplitWin", "x2.25")]
    public void TheTableThePopupAndTheGemsAgree(
        string dealer, string player, string bot, string taps,
        long gain, string shown, BlackjackHandResult result, string feats, string multiplier)
    {
        Sit(dealer, player, bot);
        List<BlackjackAchievementEventType> earned = [];
        Observer.Instance.Get<GameAchievementEvent>().Subscribe(feat => earned.Add((BlackjackAchievementEventType)feat.EventId));
        Play(taps);
        // Checked a tenth of a second after the last tap, while the cards may still be moving.
        // OwedGems holds what is won but not yet paid in. Split aces need no further decision, so
        // that row is checked only at the end.
        Assert.True(Gems + Account.OwedGems == 1000 + gain || taps == "Split", "The last decision must settle the payout.");

        Run.StepUntil(static () => CurrentMenu == MenuType.Result, 15);
        Run.Step(0.8);
        Assert.Equal(shown, string.Join(", ", Piles.Select(static pile => $"{pile.ScoreText} {pile.Verdict.Text}")));
        Assert.Equal(result, Result.ResultState.State);
        // Relies on the order of the enum: events before SplitWin are left out of the comparison.
        Assert.Equal(feats, string.Join(' ', earned.Where(static feat => feat >= BlackjackAchievementEventType.SplitWin)));
        // A lost round shows the loss, and its popup goes away without a key. The others show the
        // multiplier and wait for Escape.
        if (result == BlackjackHandResult.Lose)
            Assert.EndsWith($" {gain}", Result.RewardTexts[0].Text);
        else
        {
            Assert.Equal(multiplier, ResultNote);
            Run.PressKey("Escape");
        }
        Run.Step(1.2);
        Assert.Equal((1000 + gain, MenuType.Main, false), (Gems, CurrentMenu, Menu.IsGameRunning));
    }

    /// <summary>
    /// The stake is gone once the round starts, and a win counts only when no decision is open. 19
    /// without a tap leaves 990, but a blackjack needs no decision and gives 1015. After Stand, 19
    /// beats the dealer's 17. Two open hands after a split cost both stakes.
    /// </summary>
    [Theory]
    [InlineData("T 9", "", 990)]
    [InlineData("A K", "", 1015)]
    [InlineData("T 9", "Stand", 1010)]
    [InlineData("5 6 T", "Double", 1020)]
    [InlineData("8 8", "Split", 980)]
    public void APowerFailurePaysWhatWasCertain(string player, string taps, long gems)
    {
        Sit("T 2 5", player, "T 2 3 4");
        Play(taps);
        CrashAndRestart();
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void TheBlackjackOfASplitIsKeptWhenTheOtherHandIsLeft()
    {
        Sit("T 7", "A A K 5");
        Play("Split");
        Run.StepUntil(static () => Machine.IsAwaitingLocalAction);
        CrashAndRestart();
        // Two stakes of 10 are gone, and the first hand's blackjack pays 25. The 16 of the other
        // hand was still open and pays nothing.
        Assert.Equal(1005, Gems);
    }

    [Fact]
    public void TheFirstCardsMoveNoChips()
    {
        Sit("T 7", "5 6", "9 9");
        Run.Tap("Play");
        // Taken right after the tap, so any chip that the first cards push aside would show in the
        // second reading.
        string chips = Places();
        Run.Step(0.6);
        Assert.Equal(chips, Places());

        static string Places() => string.Join(", ", Machine.Table.ActivePlayerSeats.Select(static seat => seat.GetPile(0).Object.WorldRect));
    }

    [Fact]
    public void SteeredRoundsFromOneDeckEndOnTheCardsAndGemsThatWerePromised()
    {
        Sit("", "", plays: 50);
        Machine.CardDealer.SetDeckCount(1);
        // The new number of decks is set first and the machine reset after it, so that the rounds
        // below are played with a single deck.
        Machine.ResetMachine();
        var random = new Random(5);
        string cards = "";
        long gems = 0;
        // Notes what each decision promises. A later decision in the same round replaces the
        // earlier one, so the last one is compared.
        Observer.Instance.Get<BlackjackDecidedEvent>().Subscribe(end =>
        {
            cards = string.Join(' ', end.Hands.Append(end.DealerHand).SelectMany(static hand => hand.CardIds));
            gems = Gems + Account.OwedGems;
        });
        for (int i = 0; i < 30; i++)
        {
            // Give all hands cards of one rank, often more than the single deck has.
            foreach (BlackjackRoundModel round in Machine.CurrentRiskModel.Boards[0].RoundModels)
                round.Profiles = [.. Enumerable.Range(0, 1 + i % 5).Select(_ => ProfileOf(rank: i % 13))];
            Run.Tap("Play");
            // The condition also plays: whenever the machine waits, it makes the next choice,
            // until the result is shown or 60 seconds are over.
            Run.StepUntil(() =>
            {
                if (Machine is { IsAwaitingLocalAction: true, ActiveHand: { } hand })
                    Menu.OnActionClicked(Choose(hand));
                return CurrentMenu == MenuType.Result;
            }, 60);
            // The dealer's pile comes last, as in the event, so both texts list the cards in the
            // same order.
            IEnumerable<CardPile> piles = Piles.Append(Machine.Table.DealerSeat.GetPile(0));
            Assert.Equal(cards, string.Join(' ', piles.SelectMany(static pile => pile.Cards).Select(static card => card.Id)));
            Run.Step(0.5);
            Move.Escape.Make();
            Run.Step(1.2);
            Assert.Equal(gems, Gems);
        }

        BlackjackPlayerProfile ProfileOf(int rank) => new()
        {
            ModeProbabilities = [1, 1, 1, 6],
            PredefinedCards = [.. Enumerable.Range(0, random.Next(6)).Select(suit => rank + 13 * suit)],
        };

        BlackjackAction Choose(BlackjackHand hand)
        {
            if (hand.CanSplit && Machine.LocalSeat.CanAddHand)
                return BlackjackAction.Split;
            if (Machine.CanLocalSwapNow)
                return BlackjackAction.Swap;
            // Relies on the order of the enum: 0 and 1 can be played with any hand, and 2 is the
            // double.
            return (BlackjackAction)random.Next(hand.CanDoubleDown ? 3 : 2);
        }
    }

    /// <summary>
    /// Perfect Pairs holds 50 and TwentyOnePlusThree 10. Two sevens of hearts pay 31 times the bet,
    /// 1550. With a third one as the dealer's open card, the other bet adds 101 times 10, which
    /// makes 2560. Both multiples include the stake.
    /// </summary>
    [Theory]
    [InlineData("Ks 9", 1550)]
    [InlineData("7 T", 2560)]
    public void SideBetsAreUnlockedByAVideoAndPaidTogetherWhenTheirCardsAreSeen(string dealer, long won)
    {
        Sit(dealer, "7 7", plays: 6);
        WatchVideo("PerfectPairs");
        Assert.Equal((true, BetSlot.PerfectPairs), (Account.SideBetPerfectPairsUnlocked, Menu.BetSelection.SelectedSlot));
        Run.Drag("Bets/Slider", new Vector2(90, 0));
        WatchVideo("TwentyOnePlusThree");
        Run.Tap("MainBet");
        // The slider shows the bet of the selected slot, here the main bet of 10, while the menu
        // counts all three: 10 + 50 + 10.
        Assert.Equal((10, 70), (Menu.ControlGroup.CurrentBet, Menu.CurrentBet));

        Run.Tap("Play");
        // The side bets are decided by the first cards, so the win is owed at once, but it's paid
        // only when those cards have been seen.
        Assert.Equal((930, won), (Gems, Account.OwedGems));
        List<long> payments = [];
        Observer.Instance.Get<GemsMovedEvent>().Subscribe(moved => payments.Add(moved.Amount));
        Run.Step(3);
        // One movement of gems for both bets, not one for each.
        Assert.Equal([won], payments);
        Assert.Equal((930 + won, 0), (Gems, Account.OwedGems));
        Run.Tap("Stand");
        Run.Step(6);
        // The 14 loses to the dealer, so the main bet adds nothing to the side bets.
        Assert.Equal(930 + won, Gems);

        Run.Tap("PerfectPairs");
        Assert.Equal((50, 70), (Menu.ControlGroup.CurrentBet, Menu.CurrentBet));
        // The first tap selected the slot, and this one takes its bet of 50 off and goes back to
        // the main bet. 10 and 10 remain.
        Run.Tap("PerfectPairs");
        Assert.Equal((BetSlot.Main, 20), (Menu.BetSelection.SelectedSlot, Menu.CurrentBet));

        Menu.BetSelection.SetBet(BetSlot.TwentyOnePlusThree, 0);
        Run.Tap("PerfectPairs");
        Assert.Equal([BetSlot.PerfectPairs], Menu.BetSelection.PlacedSideBets);
    }

    [Fact]
    public void AFreeRoundLeavesOutThePlacedSideBets()
    {
        // The pair of sevens would win the side bet.
        Sit("Ks 9", "7 7", plays: 6);
        WatchVideo("PerfectPairs");
        Assert.Equal([BetSlot.PerfectPairs], Menu.BetSelection.PlacedSideBets);
        new RewardedPlayEarnedEvent(100).Raise();
        Run.Step(3);
        // The round is worth 100, but no gems leave the account and none are owed, although the
        // pair is on the table.
        Assert.Equal((true, 100, 1000, 0), (Machine.IsAwaitingLocalAction, Menu.RoundBet, Gems, Account.OwedGems));
    }

    [Fact]
    public void ANewSegmentLeavesTheSideBetOnTheTable()
    {
        Sit("T 9", "T 8", plays: 6);
        var model = (BlackjackModel)GameConfigs.Instance.MachineModel!;
        // One more round brings the count to 7 and with it this segment. It shares the risks of
        // the first one, so the cards that Sit has fixed stay in force.
        model.Segments.Add(new BlackjackSegmentModel { MinPlayCount = 7, Risks = model.Segments[0].Risks });
        new MachineConfigChangedEvent().Raise();
        WatchVideo("PerfectPairs");
        Play("Stand");
        Run.StepUntil(static () => Machine.IsReadyToUse, 15);
        Assert.Equal((7, BetSlot.Main, 10, 20), (Machine.CurrentSegment.MinPlayCount, Menu.BetSelection.SelectedSlot, Menu.MainBet, Menu.CurrentBet));
    }

    [Fact]
    public async Task ASwapCostsAVideoAndCannotBeTakenBackAsHitsAndSplitsCan()
    {
        Sit("T 7", "8 8d 2 3 4 5", plays: 3);
        Play("Split Hit");
        // The hit is undone first, which leaves 8 + 2 and 8 + 3, and then the split, which leaves
        // the pair.
        foreach (string left in (string[])["10, 11", "16"])
        {
            Run.Step(1.5);
            // The undo is started but not awaited yet, because it needs game time that only Step
            // provides. Awaiting it at once would wait forever.
            Task<bool> undone = Machine.UndoLastActionAsync();
            Run.Step(2);
            Assert.True(await undone);
            Assert.Equal(left, string.Join(", ", Piles.Select(static pile => pile.ScoreText)));
        }
        // The second stake is back, and the shoe lacks only the two cards of the player and the
        // two of the dealer.
        Assert.Equal((990, 416 - 4), (Gems, Machine.CardDealer.Deck.Cards.Count));

        WatchVideo("Swap");
        Run.Step(2);
        // The swap puts the 5 in the place of an 8. One more card leaves the shoe, and the 8
        // doesn't return to it.
        Assert.Equal(("13", 0, 416 - 5), (Piles.Single().ScoreText, Machine.RemainingSwaps, Machine.CardDealer.Deck.Cards.Count));
        Assert.False(await Machine.UndoLastActionAsync());
        Assert.False(Menu.ControlGroup.SwapButton.Object.Active);
    }

    [Theory]
    [InlineData("Stand", 2, 990)]
    [InlineData("Hit", 3, 990)]
    [InlineData("Double", 3, 980)]
    [InlineData("Swap", 2, 990)]
    public void TheSwapTutorialEndsWithTheFirstActionWhicheverItIs(string action, int cards, long gems)
    {
        Sit("T 7", "5 6 2 3", plays: 3);
        // The tutorial counts as done until it's forgotten here, and only then does the next round
        // show it.
        TutorialGame.Forget(TutorialType.CardSwap);
        Run.Tap("Play");
        Run.StepUntil(static () => Visitor.IsInTutorial);
        Run.Step(1);
        Run.Tap(action);
        Run.Step(1);
        TutorialGame.AssertNothingIsLeft();
        Assert.Equal(
            (true, cards, gems),
            (TutorialUtils.IsCompleted(TutorialType.CardSwap), Machine.LocalSeat.Hands[0].CardIds.Count, Gems));
    }

    [Fact]
    public void ASwapIsForTheHandThatWasPlayed()
    {
        Sit("T 7", "8 8 T T", plays: 3);
        Play("Split");
        Run.StepUntil(static () => Machine.IsAwaitingLocalAction);
        // The video takes 4 seconds to load, so Stand comes while it's still on the way and the
        // turn passes to the second hand. By the end 6 seconds have gone by, and neither an ad nor
        // a swap may have reached that hand.
        Platform.AdNetwork.Current.LoadTime = 4;
        Run.Tap("Swap");
        Run.Step(1);
        Run.Tap("Stand");
        Run.Step(5);
        Assert.Equal(
            (false, "18, 18"),
            (ReVedudu.Instance.IsAnyFullScreenAdOn, string.Join(", ", Piles.Select(static pile => pile.ScoreText))));
    }

    [Fact]
    public void TheMainBetStaysThoughTheSliderShowedASideBetAsThePlayerLeft()
    {
        Sit("", "", plays: 6);
        Run.Drag("Bets/Slider", new Vector2(90, 0));
        WatchVideo("PerfectPairs");
        // The drag came before the side bet was unlocked, so it set the main bet to 100. The side
        // bet adds 10 and is the one that the slider shows now.
        Assert.Equal((100, 110), (Menu.MainBet, Menu.CurrentBet));
        Run.Tap("Cities");
        Run.Step(4);
        Move.Escape.Make();
        Run.Step(1);
        // Coming back drops the side bet and its selection. The main bet must not take over the 10
        // that the slider showed last.
        Assert.Equal((BetSlot.Main, 100, 100), (Menu.BetSelection.SelectedSlot, Menu.ControlGroup.CurrentBet, Menu.CurrentBet));
    }

    [Fact]
    public void ADoubleThatTheGemsDoNotReachForOpensTheStoreAndTheHandGoesOn()
    {
        Sit("T 7", "5 6 T");
        // 1000 - 981 leaves 19, and the bet takes 10 of them. The 9 that remain are one too few
        // for a double.
        new GemSpentEvent(981, EconomyPlace.None).Raise();
        Play("Double");
        Run.Step(1);
        Assert.Equal((MenuType.Store, 9), (CurrentMenu, Gems));
        Move.Escape.Make();
        new GemPurchasedEvent(1, EconomyPlace.None).Raise();
        Run.Step(1);
        Run.Tap("Double");
        // The bought gem makes the double possible. 21 beats 17, so the stake of 20 returns as 40.
        Assert.Equal((0, 40), (Gems, Account.OwedGems));
    }

    [Fact]
    public void ARoundThatFailsGivesEveryStakeBack()
    {
        // This test provokes an error on purpose, which would otherwise make it fail.
        FailOnErrors = false;
        Sit("T 7", "5 6");
        Play("");
        Run.StepUntil(static () => Machine.IsAwaitingLocalAction);
        // Takes out every card that's left, so the double finds none to draw and the round breaks
        // off.
        while (Machine.CardDealer.Deck.Cards is [var card, ..])
            Machine.CardDealer.Deck.DrawCard(card);
        Run.Tap("Double");
        Run.Step(1);
        Assert.Contains("Blackjack round failed unexpectedly", Assert.Single(Run.Errors));
        // The first stake and that of the double are both back, nothing is owed, and the table is
        // ready for the next round.
        Assert.Equal((1000, 0, false, true), (Gems, Account.OwedGems, Menu.IsGameRunning, Machine.IsReadyToUse));
    }

    [Fact]
    public void ACityBringsItsOwnBets()
    {
        Start(1);
        // The level is raised before the city is chosen, as SelectCity has to accept it.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 5).Raise();
        Run.Tap("Cities");
        Run.Step(4);
        Assert.True(ServiceManager.Get<Orvel.App.Cities.ICityService>().SelectCity(1));
        Move.Escape.Make();
        Run.Step(1);
        Assert.Equal(
            (20, "Cities/golden_harbor.background"),
            (Menu.CurrentBet, Menu.Object.Child("City")!.Require<Image>().Picture!.Name));
    }

    [Fact]
    public void AConfigurationWithSeveralRisksAndTablesOffersThemAndPlaysByThem()
    {
        const string Board = """{ "round_models": [{ "probability": 1, "profiles": [{ "mode_probabilities": [0, 0, 0, 1], "predefined_cards": [9, 8] }] }] }""";
        // Written before Start, because the launch reads it. The double dollar sign keeps single
        // braces as JSON and fills in only what stands in two.
        WriteFile("remote-config.json", $$"""
            {
              "game_machine_model": {
                "segments": [{
                  "bets": [10],
                  "risks": [{ "boards": [{{Board}}, {{Board}}] }, { "push_payout": 0.5, "boards": [{{Board}}] }]
                }]
              }
            }
            """);
        Start(3);
        // Both choices are offered, since there are two risks and the first has two boards.
        Assert.Equal((true, true), Menu.ControlGroup.SelectionController.SetVisibilities());
        new BoardIndexChangedEvent(1).Raise();
        // The second risk has one board only, so the board chosen before doesn't exist there and
        // the round has to start all the same.
        new RiskFactorChangedEvent(1).Raise();
        Run.Step(1);
        Play("Stand");
        Run.StepUntil(static () => !Menu.IsGameRunning, 6);
        // Ids 9 and 8 are a ten and a nine, and both sides hold 19. The second risk returns half
        // the stake for a push: 1000 - 10 + 5.
        Assert.Equal(995, Gems);
    }

    /// <summary>
    /// Starts a game in which the cards are known. Texts go to the dealer, the player and the bot
    /// in this order, and a missing bot is left out. What isn't given, or lies beyond the end of a
    /// text, is drawn at random.
    /// </summary>
    private void Sit(string dealer, string player, string? bot = null, long plays = 0)
    {
        Start(1);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, plays).Raise();
        // The number of plays decides what is offered, so the bets are set up again after it has
        // changed.
        Menu.BetSelection.Init();
        GameConfigs.Instance.AutoLB!.Clear();
        // Every round model gets the same hands, so it doesn't matter which one the machine picks.
        foreach (BlackjackRoundModel round in Machine.CurrentRiskModel.Boards[0].RoundModels)
            round.Profiles = [.. new[] { dealer, player, bot }.OfType<string>().Select(ProfileOf)];

        static BlackjackPlayerProfile ProfileOf(string cards) =>
            new() { ModeProbabilities = [0, 0, 0, 1], PredefinedCards = BlackjackRulesTests.Ids(cards) };
    }

    private void Play(string taps)
    {
        Run.Tap("Play");
        foreach (string tap in taps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // A tap counts only while the machine waits for the player, so each one is held back
            // until then. After the last one just a tenth of a second passes, which lets a test
            // look at the round, or crash it, before it has ended.
            Run.StepUntil(static () => Machine.IsAwaitingLocalAction);
            Run.Tap(tap);
        }
        Run.Step(0.1);
    }
}
