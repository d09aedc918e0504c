// Single rounds in every way they can be paid, interrupted or refused.
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Plays coin rounds through the real buttons on a headless host and compares the balance before
/// and after. Start must come first in each test: it builds the game, captures the menu, fixes the
/// multiplier and remembers the balance that Change is measured from. The bet is 10 unless a test
/// changes it, so a multiplier of 1.9 pays 19 and leaves a change of 9. Time moves when a test
/// steps the host, which lets it act in the middle of a round. The nested Menu supplies the popup
/// and video multipliers, counts preparations and can make a round fail.
/// </summary>
public sealed class RoundTests : IDisposable
{
    /// <summary>
    /// Null until Start has run, which is why Dispose checks for it.
    /// </summary>
    private RestartableGame? _game;
    /// <summary>
    /// Set by the build callback inside Start, so it is unusable before that.
    /// </summary>
    private Menu _menu = null!;
    private long _before;

    private HeadlessHost Run => _game!.Run;

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData(MenuType.None, 1.9f, 19)]
    [InlineData(MenuType.None, 0, 0)]
    [InlineData(MenuType.RewardCollect, 2.9f, 29)]
    [InlineData(MenuType.RewardCollect, 0, 0)]
    [InlineData(MenuType.Result, 2.9f, 29)]
    [InlineData(MenuType.Result, 0, 0)]
    public void ARoundSpendsItsBetAndPaysItsWinOnce(MenuType claim, float multiplier, long win)
    {
        Start(claim, multiplier);
        Run.Tap("Play");
        // The second tap comes while the round is running and must not take another 10.
        Run.Tap("Play");
        Assert.Equal(-10, Change);
        Assert.True(_menu.IsGameRunning);
        Run.Step(5);
        // Result opens after wins and losses, RewardCollect after a win alone, and None lets the
        // round pay without a popup.
        bool hasPopup = claim == MenuType.Result || claim == MenuType.RewardCollect && win > 0;
        Assert.Equal(hasPopup ? claim : MenuType.Main, MenuManager.Service.CurrentMenu);
        if (hasPopup)
        {
            // While the popup is open the win is still held back, so just the stake is missing
            // from the balance.
            Assert.Equal(-10, Change);
            Run.Tap(claim == MenuType.Result && win == 0 ? "Continue" : "Collect");
            Run.Step(1);
        }
        Assert.Equal(win - 10, Change);
        Assert.False(_menu.IsGameRunning);
        Assert.Equal(0, Account.OwedGems);
    }

    /// <summary>
    /// A video doubles a win, 29 * 2 = 58. After a loss it pays 2.5 times the bet instead, 10 * 2.5
    /// = 25. The ordinary win isn't added on top.
    /// </summary>
    [Theory]
    [InlineData(MenuType.RewardCollect, 2.9f, 58)]
    [InlineData(MenuType.Result, 2.9f, 58)]
    [InlineData(MenuType.Result, 0, 25)]
    public void AVideoPaysInsteadOfTheButton(MenuType claim, float multiplier, long reward)
    {
        Start(claim, multiplier);
        Run.Tap("Play");
        Run.Step(5);
        WatchVideo();
        Run.Step(1);
        Assert.Equal(reward - 10, Change);
        Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
    }

    /// <summary>
    /// Escape on a win pays the plain 19, not the doubled amount, and on a loss it pays nothing.
    /// The second press checks that a closed popup doesn't pay again.
    /// </summary>
    [Theory]
    [InlineData(MenuType.RewardCollect, 1.9f, 9)]
    [InlineData(MenuType.Result, 1.9f, 9)]
    [InlineData(MenuType.Result, 0, -10)]
    public void EscapeCollectsAWinAndNothingElse(MenuType claim, float multiplier, long change)
    {
        Start(claim, multiplier);
        Run.Tap("Play");
        Run.StepUntil(() => MenuManager.Service.CurrentMenu == claim);
        Run.PressKey("Escape");
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal(change, Change);
    }

    /// <summary>
    /// The stake is taken before the machine throws, so a change of 0 means that it came back. The
    /// 9 at the end shows that the failure left nothing behind to block or distort the next round.
    /// </summary>
    [Fact]
    public void AFailingMachineGivesTheStakeBackAndTheNextRoundBegins()
    {
        Start(MenuType.None, 1.9f);
        _menu.Failing = true;
        Run.Tap("Play");
        Run.Step(2);
        Assert.Equal(0, Change);
        Assert.False(_menu.IsGameRunning);
        _menu.Failing = false;
        Run.Tap("Play");
        Run.Step(2);
        Assert.Equal(9, Change);
    }

    [Fact]
    public void AnotherScreenBreaksTheRoundOffAndPaysWhatWasDrawn()
    {
        Start(MenuType.None, 1.9f);
        Run.Tap("Play");
        // Leaving in the middle of the round hides the menu, and the drawn win of 19 is paid
        // without waiting for the animation. The longer step afterwards would reveal a second
        // payment.
        MenuManager.Navigate(MenuType.Boot);
        Run.Step(0.5);
        Assert.Equal((false, 9), (_menu.IsShowing, Change));
        Run.Step(3);
        Assert.Equal(9, Change);
        MenuManager.Navigate(MenuType.Main);
        Run.Step(1);
        Assert.False(_menu.IsGameRunning);
    }

    [Fact]
    public void AMachineThatGetsReadyBehindAnotherScreenEndsItsRound()
    {
        Start(MenuType.None, 0);
        Run.Tap("Play");
        // The round has begun by now, so it is left waiting for the machine. It becomes ready
        // while the menu is hidden, and the round must not hang once the menu returns.
        _menu.Machine.IsReadyToUse = false;
        Run.Step(2);
        MenuManager.Navigate(MenuType.Boot);
        Run.Step(0.5);
        _menu.Machine.IsReadyToUse = true;
        MenuManager.Navigate(MenuType.Main);
        Run.Step(1);
        Assert.False(_menu.IsGameRunning);
    }

    [Fact]
    public void TheNextRoundNeedNotWaitForThePauseAfterTheLast()
    {
        Start(MenuType.None, 0);
        for (int round = 1; round <= 3; round++)
        {
            Run.Tap("Play");
            // After 1.1 seconds the round is over but the pause after it isn't. A tap refused
            // during the pause would leave the change 10 short of the expected loss.
            Run.Step(1.1);
            Assert.Equal(-10 * round, Change);
        }
    }

    [Fact]
    public void ARoundIsRefusedOfflineAndWithoutGems()
    {
        Start(MenuType.None, 1.9f);
        Connectivity.IsReachable = false;
        Run.Tap("Play");
        Run.Step(1);
        Assert.Equal(MenuType.InfoBox, MenuManager.Service.CurrentMenu);
        Run.PressKey("Escape");
        Run.Step(1);
        Connectivity.IsReachable = true;

        // Leaves 9 gems, one fewer than the bet. Change has to count from 9 from here on.
        new GemSpentEvent(Account.SoftCurrencyBalance - 9, EconomyPlace.None).Raise();
        _before = 9;
        Run.Tap("Play");
        Assert.Equal(0, Change);
        Assert.False(_menu.IsGameRunning);
        // One more gem makes exactly 10, which must be enough to play.
        new GemPurchasedEvent(1, EconomyPlace.None).Raise();
        // Clears whatever the refused tap opened, so that the next tap reaches the Play button.
        MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main);
        Run.Step(1);
        Run.Tap("Play");
        Assert.True(_menu.IsGameRunning);
    }

    [Fact]
    public void APlayAskedForWhileTheMachineLoadsStartsByItselfAndStaysFree()
    {
        Start(MenuType.None, 1.9f);
        _menu.Machine.IsReadyToUse = false;
        // False means that the round hasn't started yet; the request is remembered and the loading
        // sign is shown. Setting the machine ready starts the round at once, without a step. The
        // final 19 contains no stake, so the delayed play was still free.
        Assert.False(_menu.Play(true));
        Assert.True(_menu.ControlGroup.PlayLoading.Active);
        _menu.Machine.IsReadyToUse = true;
        Assert.True(_menu.IsGameRunning);
        Run.Step(2);
        Assert.Equal(19, Change);
    }

    /// <summary>
    /// The earned round of 50 waits until the round on 10 has ended. It changes RoundBet and the
    /// label but not the chosen CurrentBet. The paid round brings 19 - 10 = 9 and the free one 50 *
    /// 1.9 = 95. Another four seconds prove that it isn't played twice.
    /// </summary>
    [Fact]
    public void AnEarnedRoundWaitsForTheRunningOneAndIsPlayedOnItsOwnBet()
    {
        Start(MenuType.None, 1.9f);
        Run.Tap("Play");
        new RewardedPlayEarnedEvent(50).Raise();
        Assert.Equal(10, _menu.RoundBet);
        Run.StepUntil(() => _menu.RoundBet == 50);
        Assert.Equal(("50 <color=#FFD84D>FREE</color>", 10), (ShownBet(), _menu.ControlGroup.CurrentBet));
        Run.Step(4);
        Assert.Equal((9 + 95, "10"), (Change, ShownBet()));
        Run.Step(4);
        Assert.Equal(9 + 95, Change);

        // Finds the one label that starts with the gem sign and returns the rest of its text.
        // Single throws if there is no such label or more than one.
        string ShownBet() => Run.Find("Bets").FindAll<Label>()
            .Select(static label => label.Text)
            .Single(static text => text.StartsWith(LocalizationUtils.Gem))[LocalizationUtils.Gem.Length..]
            .Trim();
    }

    [Fact]
    public void AnEarnedRoundLeavesThePopupOfTheLastOneItsVideo()
    {
        Start(MenuType.Result, 2.9f);
        Run.Tap("Play");
        new RewardedPlayEarnedEvent(50).Raise();
        Run.Step(5);
        // Five seconds on, the earned round still hasn't started, because it would take the open
        // popup and its video away. The video then pays 29 * 2 = 58, and the free round on 50 adds
        // 145 after Collect.
        Assert.Equal((-10, false), (Change, _menu.IsGameRunning));
        WatchVideo();
        Run.Step(5);
        Run.Tap("Collect");
        Assert.Equal(-10 + 58 + 145, Change);
    }

    [Fact]
    public void AWinIsPaidAtOnceWhenItsPopupShowsAnotherReward()
    {
        Start(MenuType.RewardCollect, 1.9f);
        Run.Tap("Play");
        // Fills the popup with another reward while the round is running. The win of 19 can't be
        // shown there, so it is paid directly: 19 - 10 + 100 = 109.
        MenuManager.Navigate(MenuType.RewardCollect, new RewardArgs([new(ProductType.Gem, 100)], adRewards: null, EconomyPlace.Rewarded));
        Run.Step(3);
        Run.Tap("Collect");
        Assert.Equal((109, 0), (Change, Account.OwedGems));
    }

    [Fact]
    public void ALossPaysNothingAlsoWithArgumentsOfTheGamesOwn()
    {
        Start(MenuType.Result, 0);
        var reward = new RewardArgs([new(ProductType.Gem, 100)], adRewards: null, EconomyPlace.Play);
        // Opens the popup without a round, so no bet is taken. The reward of 100 in the arguments
        // must stay unpaid because isWin is false.
        MenuManager.Navigate(
            MenuType.Result,
            new ResultMenuArgs(reward, 0, onRejected: null, isWin: false, onMenuShowCompleted: null, finishTemplate: null));
        Run.Step(1);
        Run.Tap("Continue");
        Assert.Equal((0, 0), (Change, Account.OwedGems));
    }

    [Fact]
    public void EachRoundIsPreparedForOnce()
    {
        Start(MenuType.None, 0);
        new GemSpentEvent(Account.SoftCurrencyBalance - 20, EconomyPlace.None).Raise();
        // The gems last for two rounds, so the third press starts none.
        for (int press = 0; press < 3; press++)
        {
            Run.Tap("Play");
            // Wait for the round's end: the next tap should come during the pause after it.
            Run.Step(1.1);
        }
        Assert.Equal(2, _menu.Prepared);
    }

    [Fact]
    public void AChangedConfigurationWaitsForTheEndOfTheRound()
    {
        Start(MenuType.None, 1.9f);
        Run.Tap("Play");
        ((CoinModel)GameConfigs.Instance.MachineModel!).Bets = [30];
        new MachineConfigChangedEvent().Raise();
        // The new bets must not touch a round in progress. It pays 19 on its stake of 10, and the
        // bet becomes 30 after that.
        Assert.Equal(10, _menu.CurrentBet);
        Run.Step(2);
        Assert.Equal((9, 30), (Change, _menu.CurrentBet));
    }

    [Fact]
    public void PlayingBringsExperienceAndAfterALevelItsReward()
    {
        Start(MenuType.None, 0);
        // Three points more than the first level needs, so one round leads to level 2 with 3 left
        // over.
        GameConfigs.Instance.BallDropExperience = GameConfigs.Instance.Levels[0].Experience + 3;
        Run.Tap("Play");
        Run.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.LevelUp);
        Assert.Equal((2, 3), (Account.Level, Account.Experience));
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal(GameConfigs.Instance.Levels[0].Reward!.Value - 10, Change);
        Assert.Equal(0, Account.PendingLevelUpCount);
        Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
    }

    private static AccountViewModel Account => GameManager.Instance.Account;

    private long Change => Account.SoftCurrencyBalance - _before;

    /// <summary>Ends the popup's video with two reports, which must pay only once.</summary>
    internal static void WatchVideo(StatusCode status = StatusCode.Success)
    {
        // Single needs exactly one video button in the scene, so the popup has to be open already.
        var video = Scene.FindAll<BaseRewardedVideoBtn>().Single();
        video.AdRequestInProgress = true;
        for (int i = 0; i < 2; i++)
            new RewardedVideoCompleteEvent(new RewardedVideoShowCompleteArgs(status, video.AdPlace.ToString())).Raise();
    }

    /// <summary>
    /// Builds and starts the game, then changes its configuration, and reads the balance last. Both
    /// multipliers are equal, so the result doesn't depend on which one is drawn. Errors are
    /// tolerated because one test makes a round throw.
    /// </summary>
    private void Start(MenuType claim, float multiplier)
    {
        _game = new RestartableGame(() => CoinGame.Build(group => _menu = new Menu(claim) { ControlGroups = [group] })) { FailOnErrors = false };
        _game.Start(1);
        ((CoinModel)GameConfigs.Instance.MachineModel!).Multipliers = [multiplier, multiplier];
        // Leaves level-up as the one scheduled popup, so no other can cover the board in the
        // middle of a test.
        GameConfigs.Instance.AutoLB!.Clear();
        GameConfigs.Instance.AutoLB.Add(new() { Reason = Orvel.App.Models.AutoLBReason.LevelUp, Type = Orvel.App.Models.AutoLBReadyType.PlayCount });
        _before = Account.SoftCurrencyBalance;
    }

    private sealed class Menu(MenuType claim) : CoinMenu
    {
        public bool Failing { get; set; }
        public int Prepared { get; private set; }

        protected override MenuType ClaimMenuType => claim;
        protected override float RewardedClaimMultiplier => 2;
        protected override float ReclaimMultiplier => 2.5f;

        protected override void PrepareMenuToNewGame()
        {
            Prepared++;
            base.PrepareMenuToNewGame();
        }

        /// <summary>
        /// Fails half a second into the round rather than at once, so the exception arrives when
        /// the stake is already spent. Failing is read at the start of each round and can be
        /// switched between rounds.
        /// </summary>
        protected override async Task PlayRoundAsync()
        {
            if (!Failing)
            {
                await base.PlayRoundAsync();
                return;
            }
            await Frame.Delay(0.5, Lifetime);
            throw new InvalidOperationException("The coin rolled away.");
        }
    }
}
