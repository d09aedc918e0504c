// A Hi-Lo round pays for the right guesses, even if the game is closed.
using Orvel.App.Models;
using Orvel.Games.Cards.HiLo;
using Orvel.Services.Ads;
using Orvel.Tutorial;
using static Orvel.Games.Cards.HiLo.HiloMachine;

namespace Orvel.Game.Tests.Games.Cards.HiLo;

/// <summary>
/// Most tests write a configuration, start the game, put a chosen card on top and tap through the
/// round, then compare the gems. StartOn, Deal and TapAndWait are those steps, and PlayOn joins
/// them up to the opening card. With the bet of 100, a balance of 900 means that the stake is gone
/// and nothing was paid.
/// </summary>
public sealed class HiloTests() : RestartableGame(OrvelApp.HiLo)
{
    /// <summary>
    /// Card ids: the rank is the id modulo 13, starting at the ace with 0. King is the last card of
    /// the last suit, 51 = 3 * 13 + 12.
    /// </summary>
    private const int Ace = 0, Five = 4, Seven = 6, Nine = 8, King = 51;

    private static HiloMainMenu Menu => Scene.Find<HiloMainMenu>()!;
    private static HiloMachine Machine => Menu.Machine;
    private static HiloGameControlGroup Controls => Menu.ControlGroup;
    private static TutorialType? ActiveTutorial => Scene.Find<TutorialController>()!.CurrentTutorial?.TutorialType;

    /// <summary>
    /// A guess pays 52 divided by the number of winning cards, times the multiplier reached before,
    /// where 0 counts as none. A seven has 27 winners either way: 52 / 27 = 1.93, and 3.85 after a
    /// 2. An ace has 3 cards of its own rank left, 52 / 3 = 17.33, and 48 above it, 52 / 48 = 1.08.
    /// </summary>
    [Theory]
    [InlineData(Seven, 0, BetType.LowerOrSame, 1.93, BetType.HigherOrSame, 1.93)]
    [InlineData(Seven, 2, BetType.LowerOrSame, 3.85, BetType.HigherOrSame, 3.85)]
    [InlineData(Ace, 0, BetType.LowerSame, 17.33, BetType.Higher, 1.08)]
    [InlineData(King, 0, BetType.Lower, 1.08, BetType.HigherSame, 17.33)]
    public void EachCardOffersTwoGuessesThatCanGoEitherWay(int card, float before, BetType low, double lowPays, BetType high, double highPays)
    {
        HiloBetModel bet = HiloRules.CalculateBet(card, 1, before);
        Assert.Equal(
            (low, lowPays, high, highPays),
            (bet.Low, Math.Round(bet.Multipliers[low], 2), bet.High, Math.Round(bet.Multipliers[high], 2)));
    }

    /// <summary>
    /// The first guess passes with rtp / target: 0.9 * 27 / 52 = 0.467, cut to 46. A later one uses
    /// last / target without the rtp: 2 * 27 / 104 = 0.519, so 51. In the third case 0.9 / 1.08 =
    /// 0.83 is held down to the limit of 0.8.
    /// </summary>
    [Theory]
    [InlineData(0.9f, 0, 52 / 27f, 46)]
    [InlineData(0.9f, 2, 104 / 27f, 51)]
    [InlineData(0.9f, 0, 1.08f, 80)]
    [InlineData(0, 0, 2, 0)]
    public void OnlyTheFirstGuessBearsTheReturnAndNoneIsSurerThanTheLimit(float rtp, float last, float target, int percent) =>
        Assert.Equal(percent, HiloRules.PassPercent(new HiloModel { Rtp = rtp, MaxProbability = 0.8f }, last, target));

    /// <summary>
    /// Both rounds pay 100 * 52 / 27 = 192.6, cut to 192. The first is taken with guesses to spare;
    /// the second has used its only guess and pays without a tap on "Take".
    /// </summary>
    [Theory]
    [InlineData(3, "Higher Take", 192)]
    [InlineData(1, "Lower", 192)]
    public void ARoundPaysWhenItIsTakenOrHasNoGuessLeft(int guesses, string taps, long paid)
    {
        PlayOn(Seven, isLucky: true, guesses);
        foreach (string tap in taps.Split(' '))
            TapAndWait(tap);
        Run.Step(1.5);
        Assert.True(Machine.Object.IsFrozen, "The last card must stay in sight.");
        Run.Tap("Collect");
        Run.Step(2);
        Assert.Equal((900 + paid, true, guesses), (Gems, Machine.IsReadyToUse, Machine.RemainingBetCount));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AWinOfLessThanAGemDoesNotReturnTheBet(bool crashes)
    {
        StartOn(isLucky: true, guesses: 1);
        // The right guess is now worth 100 * 1.93 * 0.001 = 0.19 gems, which is cut to 0. The
        // round must count as settled with nothing paid, rather than as unfinished with its bet
        // still owed.
        Machine.CurrentRiskModel.MultiplierFactor = 0.001f;
        Deal(Seven);
        TapAndWait("Play");
        Run.Tap("Higher");
        if (crashes)
            CrashAndRestart();
        else
            Run.Step(2);
        Run.Step(2);
        Assert.Equal((900, 0), (Gems, Account.OwedGems));
    }

    [Fact]
    public void NothingCanBeTakenOrGuessedDuringAGuessOrAfterAWrongOne()
    {
        PlayOn(Seven, isLucky: true);
        TapAndWait("Higher");
        // The first guess was surely right. A limit of 0 makes the second surely wrong, since the
        // rtp bears only on the first.
        Menu.Model.MaxProbability = 0;
        Run.Tap("Lower");
        // Calls the handlers directly at ten moments during and after the reveal, so the refusal
        // must come from the menu's logic and not from a button that can't be tapped.
        for (int i = 0; i < 10; i++)
        {
            Run.Step(0.1);
            Menu.OnCollectButtonClicked();
            Menu.MoveNext(Controls.High.BetType);
        }
        // The opening card, the card of the right guess and the card of the wrong one; a further
        // guess would have drawn a fourth.
        Assert.Equal(3, Machine.Deck.UsedCards.Count);
        Assert.False(HiloRules.Fits(Controls.Low.BetType, Machine.Deck.UsedCards[2], Machine.Deck.UsedCards[1]));
        CrashAndRestart(2);
        Assert.Equal(900, Gems);
    }

    [Theory]
    [InlineData(true, false, 900)]
    [InlineData(true, true, 1092)]
    [InlineData(false, true, 900)]
    public void ASeenCardCostsTheStakeAndAGuessCountsBeforeItsCardIsSeen(bool isLucky, bool guesses, long gems)
    {
        PlayOn(Seven, isLucky);
        if (guesses)
            Run.Tap("Higher");
        Run.Step(0.1);
        // The guess is already decided at this point, but the amount on the button must not give
        // it away before the card is shown.
        Assert.Equal(0, Controls.Take.Amount);
        CrashAndRestart(2);
        Assert.Equal(gems, Gems);
    }

    [Theory]
    [InlineData(SkipType.RoundStart)]
    [InlineData(SkipType.Always)]
    public void SkipsCostNoGuessAndCountOverAllRounds(SkipType type)
    {
        PlayOn(Seven, isLucky: true);
        Menu.Model.SkipType = type;
        WatchVideo("Skip");
        Run.Step(1);
        // The skip has replaced the opening card, so two cards are used, but no guess is spent and
        // nothing is won.
        Assert.Equal((2, 3, 0), (Machine.Deck.UsedCards.Count, Machine.RemainingBetCount, Menu.CurrentReward));
        TapAndWait("Higher");
        Assert.Equal(type == SkipType.Always, Controls.SkipButton.Object.Active);

        Run.Tap("Take");
        Visitor.Play(Run, 0);
        TapAndWait("Play");
        WatchVideo("Skip");
        Run.Step(1);
        // The configuration allows 2 skips. One was used in each round, so the button is gone even
        // though this round has just begun.
        Assert.False(Controls.SkipButton.Object.Active);
    }

    [Theory]
    [InlineData("Higher")]
    [InlineData("Higher Take")]
    public void ASkipIsForTheCardThatWasSeen(string taps)
    {
        PlayOn(Seven, isLucky: true);
        Menu.Model.SkipType = SkipType.Always;
        // The video needs 4 seconds to load, while the taps take only 1 or 2. By the time it is
        // ready, the card it was meant to skip has been guessed on, so it must not open.
        Platform.AdNetwork.Current.LoadTime = 4;
        Run.Tap("Skip");
        foreach (string tap in taps.Split(' '))
            TapAndWait(tap);
        Run.Step(5);
        Assert.False(ReVedudu.Instance.IsAnyFullScreenAdOn);
    }

    [Fact]
    public void TheTutorialEndsWithALostRoundAndSureGuessesAreGivenOnce()
    {
        Tutorials = true;
        StartOn(isLucky: false, 3);
        Assert.False(Controls.SkipButton.Object.Active);
        TapAndWait("Play");
        TapAndWait("Higher");
        Run.Step(2);
        Assert.Null(ActiveTutorial);
        Run.Tap("Continue");
        Run.Step(3);

        Deal(Seven);
        TapAndWait("Play");
        Assert.Equal((TutorialType.FirstStepTutorial, Seven), (ActiveTutorial, Machine.CurrentCard!.Id));
        // With an rtp of 0 this guess would surely be wrong, so a reward shows that the tutorial
        // decides it.
        TapAndWait("Higher");
        Assert.True(Menu.CurrentReward > 0);
        CrashAndRestart(3);
        TapAndWait("Play");
        Assert.Null(ActiveTutorial);
    }

    /// <summary>
    /// 749 is 100 * (52 / 19)²: 19 cards win on a five with "Lower" or on a nine with "Higher", and
    /// both taught guesses pay at that rate. On an ace or a king these sides have only 3 winners,
    /// so the tutorial stays away and the guess loses.
    /// </summary>
    [Theory]
    [InlineData(Five, "Lower", 749)]
    [InlineData(Nine, "Higher", 749)]
    [InlineData(Ace, "Lower", 0)]
    [InlineData(King, "Higher", 0)]
    public void TheSureGuessesOfTheTutorialAreNoLongShots(int card, string side, long won)
    {
        Tutorials = true;
        StartOn(isLucky: false, 3);
        Scene.Find<TutorialController>()!.OnCloseButtonClicked();
        Deal(card);
        TapAndWait("Play");
        Assert.Equal((won > 0, card), (ActiveTutorial == TutorialType.FirstStepTutorial, Machine.CurrentCard!.Id));
        TapAndWait(side);
        if (won > 0)
            TapAndWait(side);
        Assert.Equal(won, Menu.CurrentReward);
        Assert.NotEqual(TutorialType.FirstStepTutorial, ActiveTutorial);
    }

    [Fact]
    public void TheFirstGuessesAreTaughtInTheSecondRoundAndThenAnyCardOpens()
    {
        Tutorials = true;
        Seed = 13;
        Start();
        List<int> openings = [];
        // Set to the number of openings heard when the tutorial starts, which is the number of the
        // round it appears in, counted from 1.
        int taughtIn = 0;
        Observer.Instance.Get<HiloRoundStartedEvent>().Subscribe(_ => openings.Add(Machine.CurrentCardRank));
        Observer.Instance.Get<TutorialStartedEvent>().Subscribe(started =>
        {
            if (started.Tutorial.TutorialType == TutorialType.FirstStepTutorial)
                taughtIn = openings.Count;
        });
        Visitor.Play(Run, 10);
        Assert.Equal(2, taughtIn);
        // One opening outside ranks 5 to 9 after the second round is enough to show that the cards
        // are no longer held to the middle.
        Assert.Contains(openings.Skip(2), static rank => rank is < 5 or > 9);
    }

    [Fact]
    public void ALongStripFollowsTheRoundAndReturnsForTheNext()
    {
        PlayOn(Seven, isLucky: true, guesses: 10);
        ScrollView strip = Controls.HistoryController.HitItemScrollRect;
        // Fills nine of the ten places with wide multipliers, to push the last item beyond the
        // visible part unless the strip scrolls along.
        for (int step = 0; step < 9; step++)
            Controls.HistoryController.TryNext(step, new(King, 1234.5f, BetType.Lower));
        Run.Step(1);
        Assert.True(strip.Viewport.Contains(Controls.HistoryController.LastAchievedItem!.Object.WorldPosition));

        Machine.ResetMachine();
        Run.Step(1);
        Assert.Equal(0, strip.HorizontalPosition, 0.01);
    }

    /// <summary>
    /// Writes the configuration before the start. One bet, one board and one risk leave nothing to
    /// select. The limit of 1 lets a lucky guess be certain: on a seven 100 * 27 / 52 is far above
    /// 1 and is held to 1.
    /// </summary>
    private void StartOn(bool isLucky, int guesses)
    {
        // "rtp" 100 makes the first guess surely right, 0 surely wrong.
        WriteFile("remote-config.json", $$"""
            { "hilo_model": { "bets": [100], "rtp": {{(isLucky ? 100 : 0)}}, "max_probability": 1, "first_step_tutorial_count": 2,
              "segments": [{ "boards": [{ "card_count": {{guesses}}, "risks": [{ "skip_count": 2, "multiplier_factor": 1 }] }] }] } }
            """);
        Start(3);
    }

    private void PlayOn(int card, bool isLucky, int guesses = 3)
    {
        StartOn(isLucky, guesses);
        Deal(card);
        TapAndWait("Play");
    }

    private void Deal(int card)
    {
        Machine.ResetMachine(card);
        Run.Step(1);
    }

    private void TapAndWait(string button)
    {
        Run.Tap(button);
        Run.Step(1);
    }
}
