// Plinko as the player has it: what a falling chip is worth, his bet, and the risks that videos open.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Games.Plinko;
using Orvel.Services.Ads;

namespace Orvel.Game.Tests.Games.Plinko;

public sealed class PlinkoScreenTests : PlinkoTable
{
    [Theory]
    [InlineData(true, 12)]
    [InlineData(false, 3)]
    public void QuittingPaysWhatLandingWouldWhenABoostBeginsOrEndsInTheFall(bool begins, long win)
    {
        Config(RemoteConfigKeys.PlinkoModel)["boards"]![0]!["win_percentages"]![0]!["probabilities"]![0] = new JArray(0, 0, 0, 0, 1, 0, 0, 0, 0);
        Open();
        if (!begins)
        {
            Slots[4].RewardedButton.VideoCompleted!(null!);
            Run.Step(Slots[4].ChargeableSlot!.FewerTime - 0.5);
        }
        Run.Tap("Play");
        if (begins)
            Slots[4].RewardedButton.VideoCompleted!(null!);
        Run.Step(1);
        string killed = Snapshot();
        Land();
        Assert.Equal(990 + win, Gems);
        Folder = killed;
        Start();
        Assert.Equal(990 + win, Gems);
    }

    [Fact]
    public void ChipsWaitBehindAVideoAndEachIsPaidAsItLands()
    {
        Open();
        List<FinishEvent> finished = Record<FinishEvent>();
        new FreeBallsEarnedEvent(10).Raise();
        Run.Step(FreeBallsShow.Seconds + 0.4);
        long owed = Account.OwedGems;
        ReVedudu.Instance.LoadRewardedVideo("slot_rewarded");
        Run.StepUntil(static () => ReVedudu.Instance.IsLoaded("slot_rewarded"));
        ReVedudu.Instance.ShowRewardedVideo("slot_rewarded");
        Run.Step(25);
        Assert.Empty(finished);
        Run.Tap("SampleAd/Continue");
        Land();
        Assert.Equal((10, owed, 1000 + owed), (finished.Count, finished.Sum(static one => one.WinAmount), Gems));
    }

    [Fact]
    public void TheBetStaysAsThePlayerChoseIt()
    {
        Open();
        new GemPurchasedEvent(1600, EconomyPlace.None).Raise();
        Assert.Equal(10, Menu.CurrentBet);
        for (int i = 0; i < 5; i++)
            Run.Tap("Bets/More");
        List<PlayEvent> plays = Record<PlayEvent>();
        Run.Tap("Play");
        Run.Tap("Play");
        Assert.Equal([500, 500], plays.Select(static play => play.BetAmount));
        Land();
        Assert.Equal(500, Menu.CurrentBet);

        // Richer, he keeps even a bet that the list of the rich doesn't have; poorer, one that he can't afford gives way.
        for (int i = 0; i < 5; i++)
            Run.Tap("Bets/Less");
        new GemPurchasedEvent(20_000, EconomyPlace.None).Raise();
        Assert.Equal(10, Menu.CurrentBet);
        for (int i = 0; i < 5; i++)
            Run.Tap("Bets/More");
        new GemSpentEvent(Gems - 300, EconomyPlace.None).Raise();
        new GemPurchasedEvent(1, EconomyPlace.None).Raise();
        Assert.Equal(200, Menu.CurrentBet);
    }

    [Fact]
    public void ARiskComesWithItsOwnBetAndLocksAgainAfterItsTime()
    {
        Config(RemoteConfigKeys.PlinkoModel)["bets_by_risk_segments"]![0]!["bets_by_risk"]![1]!["default_index"] = 3;
        Config(RemoteConfigKeys.BoardFeaturesResetInterval).Replace(60_000);
        Open();
        WatchVideo("Medium");
        Assert.Equal((1, 100), (Menu.SelectedRiskIndex, Menu.CurrentBet));
        Run.Step(61);
        Assert.Equal((0, 0), (Menu.SelectedRiskIndex, Menu.ControlGroup.SelectionController.LastUnlockedRiskIndex));
        Restart(1);
        Assert.Equal((0, 0), (Menu.SelectedRiskIndex, Menu.ControlGroup.SelectionController.LastUnlockedRiskIndex));
    }

    [Fact]
    public void ABoardWhoseVideoRunsAsTheOthersAreLockedStaysForItsWholeTime()
    {
        Config(RemoteConfigKeys.BoardFeaturesResetInterval).Replace(60_000);
        Open();
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 1);
        Run.Step(58);
        Run.Tap("Boards/16");
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        Run.Step(5);
        Run.Tap("SampleAd/Continue");
        Run.Step(50);
        Assert.Equal((2, 2), (Account.UnlockedBoardIndex, Menu.SelectedBoardIndex));
        Run.Step(11);
        Assert.Equal((0, 0), (Account.UnlockedBoardIndex, Menu.SelectedBoardIndex));
    }

    [Theory]
    [InlineData("configuration")]
    [InlineData("locking")]
    public void ABoardIsNotSetUpAnewWhileAVideoForItsSlotRunsOrIsWorthSomething(string reason)
    {
        Config(RemoteConfigKeys.BoardFeaturesResetInterval).Replace(reason == "locking" ? 60_000 : 600_000);
        Open();
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 1);
        Run.Step(58);
        Slot slot = Slots.First(static slot => slot.BonusActive);
        ChargeableSlot bonus = slot.ChargeableSlot!;
        float boosted = slot.Multiplier * bonus.BonusMultiplier;
        slot.CurrentCharge = bonus.ChargeCount;
        Run.Tap(slot.RewardedButton.Object);
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        if (reason == "configuration")
        {
            Config(RemoteConfigKeys.PlinkoModel)["min_balance_for_play"] = 7;
            Configure();
        }
        Run.Step(5);
        Run.Tap("SampleAd/Continue");
        Run.Step(bonus.FewerTime - 1);
        Assert.Equal((boosted, false, 1), (slot.Multiplier, CanChoose, Menu.SelectedBoardIndex));
        Run.Step(3);
        Assert.Equal(reason == "locking" ? (true, 0, 0) : (true, 1, 7), (CanChoose, Menu.SelectedBoardIndex, Account.MinBalanceForPlay));
    }

    [Fact]
    public void ABoardThatWasHiddenWhileItsPegsCameIsPutUpAgain()
    {
        Open();
        PlinkoMainMenu menu = Menu;
        var model = (PlinkoModel)GameConfigs.Instance.MachineModel!;
        menu.Machine.Setup(model, model.BoardModels[1], 1, 0);
        menu.Object.Active = false;
        Run.Step(1);
        menu.Object.Active = true;
        menu.Machine.Setup(model, model.BoardModels[1], 1, 0);
        Run.StepUntil(() => menu.Machine.IsReadyToUse, 3);
    }
}
