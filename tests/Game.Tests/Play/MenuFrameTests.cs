// Between rounds, offers take turns, unlocked boards expire, and boosters cool down.
using Orvel.App.Models;
using Orvel.Games.Nerve.ArrowRush;
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Plays a small coin game with a bare Menu and checks what happens around its rounds: offers, the
/// expiry of unlocked boards, booster cooldowns and bet segments. Tests write player data through
/// Store, move time with Run.Step or the wall clock alone with SkipUtc, and read the results from
/// the account, the scene or the records kept in Menu. The unlock tests set the reset interval
/// before they store a board, so that the expiry follows from it. The private classes at the end
/// expose protected members or supply fixed settings.
/// </summary>
public sealed class MenuFrameTests : RestartableGame
{
    private readonly Menu _menu;

    public MenuFrameTests() : base(static () => CoinGame.Build(static group => new Menu { ControlGroups = [group] }))
    {
        Start(1);
        // The base class receives just a factory, so the menu is looked up in the scene after
        // Start.
        _menu = Scene.Find<Menu>()!;
    }

    [Fact]
    public void OffersTakeTurnsAndOneThatIsNotPossibleKeepsItsTurn()
    {
        GameConfigs.Instance.AutoLB!.Clear();
        GameConfigs.Instance.AutoLB.AddRange(new[] { AutoLBReason.RateUs, AutoLBReason.RemoveAds, AutoLBReason.MoreApps }
            .Select(static reason => new AutoPopupUserData { Reason = reason, Type = AutoLBReadyType.PlayCount, Interval = 1, InitialDelay = 1 }));
        // Menu.TryToOffer refuses this reason and records nothing, so the other two must fill all
        // the rounds.
        _menu.Impossible = AutoLBReason.RemoveAds;
        // An offer made before the first round would shift the sequence.
        _menu.Offered.Clear();
        for (int round = 0; round < 4; round++)
        {
            Run.Tap("Play");
            Run.Step(2.5);
        }
        Assert.Equal([AutoLBReason.RateUs, AutoLBReason.MoreApps], _menu.Offered.Take(2).Order());
        // Skip(2) takes all that is left, so this also proves that four rounds gave exactly four
        // offers.
        Assert.Equal(_menu.Offered.Take(2), _menu.Offered.Skip(2));

        // No offer opens over another popup.
        _menu.Offered.Clear();
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(1);
        Assert.Empty(_menu.Offered);
    }

    [Fact]
    public void UnlocksEndWithTheirTimeButNeverInARound()
    {
        GameConfigs.Instance.BoardFeaturesResetIntervalMs = 60_000;
        Store(PlayerDataKeys.Experience, 5);
        // Experience is not an unlock, so no countdown starts.
        Assert.Equal(0, Account.NextBoardFeaturesResetTime);
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 2);
        long end = Account.NextBoardFeaturesResetTime;
        Assert.InRange(end - Time.UtcMilliseconds, 59_000, 60_000);
        Run.Step(10);
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 3);
        // A second unlock, 10 seconds later, doesn't extend the first one's time.
        Assert.Equal(end, Account.NextBoardFeaturesResetTime);

        // Stops about half a second before the end, so that the round started next is still
        // running at 60.2 seconds.
        Run.Step(49.5);
        Run.Tap("Play");
        Run.Step(0.7);
        Assert.True(_menu.IsGameRunning);
        Assert.Equal(0, _menu.Resets);
        // The round ends in this time, and the overdue reset follows.
        Run.Step(2);
        Assert.Equal(1, _menu.Resets);
        Assert.Equal(0, Account.UnlockedBoardIndex);
    }

    /// <summary>
    /// With no step after the clock jump the reset hasn't happened yet; two seconds later it has.
    /// In both cases the unlock stored next replaces the expired one and gets its full 60 seconds.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 1)]
    public void UnlocksEndWithTheWallClockAndTheNextLastsItsWholeTime(double secondsAwake, int resets)
    {
        GameConfigs.Instance.BoardFeaturesResetIntervalMs = 60_000;
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 1);
        Run.Step(50);
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromHours(1));
        Run.Step(secondsAwake);
        Assert.Equal(resets, _menu.Resets);

        Store(PlayerDataKeys.LastUnlockedBoardIndex, 2);
        Run.Step(59);
        Assert.Equal(2, Account.UnlockedBoardIndex);
        // 61 seconds after the new unlock, it has been reset once, whatever came before.
        Run.Step(2);
        Assert.Equal((0, resets + 1), (Account.UnlockedBoardIndex, _menu.Resets));
    }

    // A hidden screen isn't told that its board is locked again, so it has to check when it reopens.
    [Fact]
    public void UnlocksThatEndBehindAnotherScreenAreLockedWhenThePlayerIsBack()
    {
        GameConfigs.Instance.BoardFeaturesResetIntervalMs = 60_000;
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 1);
        Run.Step(58);
        MenuManager.Navigate(MenuType.Leaderboard);
        // 63 seconds have now passed, but the hidden menu hasn't reset anything.
        Run.Step(5);
        Assert.Equal(0, _menu.Resets);
        MenuManager.ReturnPreviousMenu();
        Run.Step(1);
        Assert.Equal((1, 0), (_menu.Resets, Account.UnlockedBoardIndex));
    }

    /// <summary>
    /// Both rows run one reset. With 0 left the board is taken back and a notification shows; with
    /// 1 the menu stores the same index again, so there is nothing to tell.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ThePlayerIsToldThatUnlocksHaveEndedOnlyWhereTheGameTakesThemBack(int left)
    {
        _menu.LeftUnlocked = left;
        GameConfigs.Instance.BoardFeaturesResetIntervalMs = 1000;
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 1);
        Run.Step(2);
        Assert.Equal((1, left == 0), (_menu.Resets, Scene.Root.Child("Notification") is { Active: true }));
    }

    [Fact]
    public void ABoosterIsReadyOnceSeenAndCoolsDownAfterEachUse()
    {
        var button = new Booster
        {
            Container = new SceneObject("Container"),
            TimerText = new Label(""),
            States = new StateBy<TimedFeatureState> { { TimedFeatureState.Enabled } },
            Model = new NoLossModel { Enabled = true, IntervalMs = 60_000 },
        };
        Scene.Root.Add(new SceneObject("Booster") { Components = { button, button.TimerText }, Children = { button.Container } });
        Assert.False(button.Container.Active);

        // The button appears only after the booster's popup has been closed once.
        new MenuChangedEvent(MenuType.NoLoss, MenuType.Main).Raise();
        Assert.Equal((true, TimedFeatureState.Enabled, "READY!"), (button.Container.Active, button.States.State, button.TimerText.Text));

        // Records the use before raising the event, so that the button finds the new time when it
        // reacts.
        Account.RecordUsage(button.Model, Time.UtcMilliseconds);
        new NoLossEarnedEvent().Raise();
        Assert.Equal((TimedFeatureState.Running, "00:01:00"), (button.States.State, button.TimerText.Text));
        Run.Step(61);
        Assert.Equal((TimedFeatureState.Enabled, "READY!"), (button.States.State, button.TimerText.Text));

        Account.RecordUsage(button.Model, Time.UtcMilliseconds);
        new NoLossEarnedEvent().Raise();
        // Sleep adds a 0.1-second step, so 39.6 of 60 seconds are gone and 20.4 remain, shown as
        // 20.
        Sleep(39.5);
        Assert.Equal((TimedFeatureState.Running, "00:00:20"), (button.States.State, button.TimerText.Text));
        // This makes 60.7 seconds in all, past the interval.
        Sleep(21);
        Assert.Equal((TimedFeatureState.Enabled, "READY!"), (button.States.State, button.TimerText.Text));
    }

    [Fact]
    public void ABoosterUsedBeforeTheClockWasSetBackNeitherRunsNorRestsUntilThen()
    {
        var booster = new NoLossModel { Enabled = true, DurationMs = 10_000 };
        Account.RecordUsage(booster, Time.UtcMilliseconds);
        Assert.True(Account.GetUsage(booster).IsActive);
        // The recorded use now lies two days in the future, and must count neither as active nor
        // as a cooldown that long.
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(-2));
        Assert.Equal(new TimedFeatureUsage(1, 0), Account.GetUsage(booster));
    }

    /// <summary>
    /// The segments start at 0, 10 and 50 plays, but index is the position in Model's list, so 0
    /// plays gives index 1. From 12 plays, the 38th finished round reaches 50 and reports a change.
    /// From 50 on there is no next segment, so Finish stays false.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 1, 10)]
    [InlineData(12, 38, 2, 20)]
    [InlineData(50, 5, 0, 30)]
    public void TheSegmentFollowsTheNumberOfPlays(int plays, int roundsToNext, int index, int bet)
    {
        var menu = new SegmentedMenu { ControlGroups = [new GameControlGroup()] };
        Scene.Root.Add(new SceneObject("Segmented") { Components = { menu } });
        for (int i = 0; i < plays; i++)
            new PlayEvent(1, 0).Raise();
        Assert.True(menu.Update(true));
        Assert.Equal((index, bet), (menu.Index, menu.Bet));
        for (int round = 1; round < roundsToNext; round++)
            Assert.False(menu.Finish());
        Assert.Equal(plays < 50, menu.Finish());
    }

    private static void Store(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();

    // Simulates a sleeping computer: only the wall clock advances.
    private void Sleep(double seconds)
    {
        // The short step afterwards lets the scene react to the jump.
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromSeconds(seconds));
        Run.Step(0.1);
    }

    private sealed class Menu : CoinMenu
    {
        public List<AutoLBReason> Offered { get; } = [];
        public AutoLBReason Impossible { get; set; }

        protected override MenuType ClaimMenuType => MenuType.None;
        protected override bool UseBoardFeatureResetting => true;

        protected override bool TryToOffer(AutoLBReason reason)
        {
            if (reason == Impossible)
                return false;
            Offered.Add(reason);
            return true;
        }

        public int Resets { get; private set; }
        public int LeftUnlocked { get; set; }

        /// <summary>
        /// Has to write the index back itself: the default 0 locks the boards again, and 1 keeps
        /// board 1 open.
        /// </summary>
        protected override void ProcessBoardFeatureResetting()
        {
            Resets++;
            Store(PlayerDataKeys.LastUnlockedBoardIndex, LeftUnlocked);
        }
    }

    private sealed class Booster : BaseTimedFeatureButton<NoLossModel, NoLossEarnedEvent>
    {
        public required NoLossModel Model { get; init; }
        public override MenuType TargetMenu => MenuType.NoLoss;
        protected override NoLossModel Config => Model;
        protected override long LastUsageTime => Account.GetUsage(Model).LastUsageTime;
        protected override string LastUsageTimeDataKey => Model.Key;
    }

    private sealed class Segment : PlayCountSegmentedModel
    {
        public long Bet { get; init; }
    }

    private sealed class Model : PlayCountSegmentedModelContainer<Segment>
    {
        /// <summary>
        /// The list is not sorted by play count, so a segment has to be chosen by its MinPlayCount,
        /// not by its position.
        /// </summary>
        public override List<Segment> Segments { get; set; } =
            [new() { MinPlayCount = 50, Bet = 30 }, new() { Bet = 10 }, new() { MinPlayCount = 10, Bet = 20 }];
    }

    private sealed class SegmentedMenu : BaseMainMenuSegmented<Model, Segment, GameControlGroup, CoinMachine>
    {
        public override CoinMachine Machine { get; } = new();
        public int Index => SegmentIndex;
        public long Bet => CurrentSegment.Bet;
        protected override Model MachineModel { get; } = new();
        protected override List<long> LoadBets() => [Bet];
        public bool Update(bool force) => TryToUpdateSegment(force);
        public bool Finish() => ProgressRemainingPlayCount();
    }
}
