// Plinko's screen: payouts of falling chips, the chosen bet, and risks that videos unlock.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Games.Plinko;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Plinko;

/// <summary>
/// Plays Plinko in a running game and compares the gems, bets, risks and slot boosts with what the
/// player was shown. A test edits copies of the defaults through Config, then calls Open, which
/// writes them and starts the game; a later Configure changes them while it runs. Taps and raised
/// events drive the screen, Run.Step and Land let game time pass, and Restart or a restored
/// Snapshot shows what was saved. The balance starts at 1000 gems and the lowest bet is 10, which
/// the expected sums build on.
/// </summary>
public sealed class PlinkoScreenTests : PlinkoTable
{
    [Theory]
    [InlineData(true, 12)]
    [InlineData(false, 3)]
    public void QuittingPaysWhatLandingWouldWhenABoostBeginsOrEndsInTheFall(bool begins, long win)
    {
        // All chance goes to slot 4, the middle of the nine, so the chip's landing place is known
        // beforehand.
        Config(RemoteConfigKeys.PlinkoModel)["boards"]![0]!["win_percentages"]![0]!["probabilities"]![0] = new JArray(0, 0, 0, 0, 1, 0, 0, 0, 0);
        Open();
        if (!begins)
        {
            Slots[4].RewardedButton.VideoCompleted!(null!);
            // Half a second of the boost is left, so it ends within the second that follows the
            // tap on Play.
            Run.Step(Slots[4].ChargeableSlot!.FewerTime - 0.5);
        }
        Run.Tap("Play");
        if (begins)
            Slots[4].RewardedButton.VideoCompleted!(null!);
        Run.Step(1);
        // The snapshot is taken while the chip still falls. The running game then lands it, and a
        // second game started from the snapshot must settle the same chip with the same win: 1000
        // - 10 + 12, or + 3 without the boost.
        string killed = Snapshot();
        Land();
        Assert.Equal(990 + win, Gems);
        Folder = killed;
        Start();
        Assert.Equal(990 + win, Gems);
    }

    [Fact]
    public void TheOddsChangeWithTheNumberOfPlaysAlsoAfterARestart()
    {
        Config(RemoteConfigKeys.PlinkoModel)["boards"]![0]!["win_percentages"] =
            JToken.FromObject(new[] { Tier(plays: 0, slot: 2), Tier(plays: 3, slot: 4), Tier(plays: 5, slot: 6) });
        Open();
        int[] hit = [PlayedSlot(), PlayedSlot(), PlayedSlot(), PlayedSlot()];
        Restart(1);
        // A tier counts the plays made before: plays 1 to 3 follow 0 to 2 earlier ones and hit
        // slot 2, plays 4 and 5 hit slot 4, and from play 6 it is slot 6. The restart comes after
        // play 4, so a lost count would show slot 2 again.
        Assert.Equal([2, 2, 2, 4, 4, 6, 6], [.. hit, PlayedSlot(), PlayedSlot(), PlayedSlot()]);

        static object Tier(int plays, int slot) => new
        {
            min_play_count = plays,
            probabilities = new[] { Enumerable.Range(0, 9).Select(index => index == slot ? 1 : 0) },
        };

        int PlayedSlot()
        {
            Run.Tap("Play");
            // The slot is drawn when the chip is released, so the newest chip already knows it and
            // needn't land.
            return Menu.Machine.ChipSpawner.Falling[^1].Target!.Index;
        }
    }

    [Fact]
    public void ChipsWaitBehindAVideoAndEachIsPaidAsItLands()
    {
        Open();
        List<FinishEvent> finished = Record<FinishEvent>();
        new FreeBallsEarnedEvent(10).Raise();
        Run.Step(0.4);
        // The wins of the chips in the air are already owed here, which gives the sum to expect
        // later.
        long owed = Account.OwedGems;
        ReVedudu.Instance.LoadRewardedVideo("slot_rewarded");
        Run.StepUntil(static () => ReVedudu.Instance.IsLoaded("slot_rewarded"));
        ReVedudu.Instance.ShowRewardedVideo("slot_rewarded");
        Run.Step(25);
        // The video has covered the game for 25 seconds, far longer than a fall takes, yet no chip
        // may have landed.
        Assert.Empty(finished);
        Run.Tap("SampleAd/Continue");
        Land();
        // Free balls cost no stake, so the balance grows by exactly what was owed.
        Assert.Equal((10, owed, 1000 + owed), (finished.Count, finished.Sum(static finish => finish.WinAmount), Gems));
    }

    [Fact]
    public void TheBetStaysAsThePlayerChoseIt()
    {
        Open();
        // The balance rises from 1000 to 2600, and the bet must stay at 10 until the player raises
        // it.
        new GemPurchasedEvent(1600, EconomyPlace.None).Raise();
        Assert.Equal(10, Menu.CurrentBet);
        for (int i = 0; i < 5; i++)
            Run.Tap("Bets/More");
        List<PlayEvent> plays = Record<PlayEvent>();
        Run.Tap("Play");
        Run.Tap("Play");
        // The first play lowers the balance to 2100, which must not lower the bet of the second.
        Assert.Equal([500, 500], plays.Select(static play => play.BetAmount));
        Land();
        Assert.Equal(500, Menu.CurrentBet);

        // More gems offer higher bets at once, but don't change the chosen one.
        new GemPurchasedEvent(11_000_000, EconomyPlace.None).Raise();
        Assert.Equal((500, 250_000), (Menu.CurrentBet, Menu.ControlGroup.BetController.Bets[^1]));
        // The chosen bet stays the same, even if the player can't afford it.
        new GemSpentEvent(Gems - 300, EconomyPlace.None).Raise();
        Run.Tap("Play");
        Run.Step(0.5);
        Assert.Equal((MenuType.InsufficientBalance, 500, 300), (CurrentMenu, Menu.CurrentBet, Gems));
    }

    [Fact]
    public void NoBetRisesWithTheBalance()
    {
        Open();
        List<BetsByRiskSegment> segments = ((PlinkoModel)GameConfigs.Instance.MachineModel!).BetsByRiskSegments!;
        // Compares neighbouring segments risk by risk. An empty Except means that the richer one
        // still offers all bets of the poorer, so a growing balance can't take the chosen bet away
        // and force another.
        foreach ((BetsByRiskSegment poorer, BetsByRiskSegment richer) in segments.Zip(segments.Skip(1)))
            Assert.All(poorer.BetsByRisk.Zip(richer.BetsByRisk), static risk => Assert.Empty(risk.First.Bets.Except(risk.Second.Bets)));
    }

    [Fact]
    public void FreeBallsFallTogetherOnceAndArePaidOnTheBetThatWasChosen()
    {
        Open();
        for (int i = 0; i < 3; i++)
            Run.Tap("Bets/More");
        new FreeBallsEarnedEvent(10).Raise();
        Run.Step();
        Assert.Equal(10, Menu.Machine.ChipSpawner.Falling.Count(static chip => chip.IsFalling));
        // The wins are worked out for the bet of 100 at the release; the bet is lowered to 50
        // while the chips fall, which must not change them.
        long expected = Menu.Machine.ChipSpawner.Falling.Sum(static chip => chip.Target!.GetWin(100));
        Menu.ControlGroup.BetSelector.Previous();
        Land();
        Assert.Equal((1000 + expected, 50), (Gems, Menu.CurrentBet));
        Run.Tap("Play");
        // One paid chip and no more shows that the free balls were used up by the first drop.
        Assert.Single(Menu.Machine.ChipSpawner.Falling);
    }

    // The default bet, here 20, counts only when the bets are first shown.
    [Fact]
    public void TheBetOutlivesAnotherRiskBoardScreenAndConfiguration()
    {
        // Config hands back the very token that Configure writes, so edits made to it further down
        // reach the running game with the next Configure.
        JToken model = Config(RemoteConfigKeys.PlinkoModel);
        JToken segment = model["bets_by_risk_segments"]![0]!;
        foreach (JToken bets in segment["bets_by_risk"]!)
            bets["default_index"] = 1;
        Open();
        Assert.Equal(20, Menu.CurrentBet);
        for (int i = 0; i < 2; i++)
            Run.Tap("Bets/More");
        WatchVideo("Medium");
        Assert.Equal((1, 100), (Menu.SelectedRiskIndex, Menu.CurrentBet));
        WatchVideo("Boards/12");
        Run.StepUntil(static () => Menu.Machine.IsReadyToUse);
        Assert.Equal((1, 100), (Menu.SelectedBoardIndex, Menu.CurrentBet));
        LookAtTheLeaderboard();
        Assert.Equal(100, Menu.CurrentBet);

        // The bet of 100 is no longer offered, so the next lower one is chosen.
        foreach (JToken bets in model.SelectTokens("bets_by_risk_segments[*].bets_by_risk[*]"))
            bets["bets"] = new JArray(10, 50, 250);
        Configure();
        // Three offered bets show that the running game has read the new file.
        Run.StepUntil(static () => Menu.ControlGroup.BetController.Bets.Count == 3);
        Assert.Equal(50, Menu.CurrentBet);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASlotKeepsItsChargeAndItsBoostBehindTheLeaderboard(bool isConfigured)
    {
        // Called for its side effect: the default model is written at the start, so the later
        // change differs from it in the minimum balance alone.
        Config(RemoteConfigKeys.PlinkoModel);
        Open();
        Slot slot = Slots.First(static slot => slot.BonusActive);
        slot.CurrentCharge = 5;
        LookAtTheLeaderboard();
        Assert.Equal(5, slot.CurrentCharge);

        slot.CurrentCharge = slot.ChargeableSlot!.ChargeCount;
        LookAtTheLeaderboard();
        WatchVideo("ChargedSlot");
        float boosted = slot.Multiplier;
        float seconds = slot.ChargeableSlot.FewerTime;
        Assert.Equal(slot.Model.Multiplier * slot.ChargeableSlot.BonusMultiplier, boosted);
        if (isConfigured)
        {
            Config(RemoteConfigKeys.PlinkoModel)["min_balance_for_play"] = 7;
            Configure();
        }
        // The stay away lasts as long as the whole boost, which must stand still meanwhile and run
        // down only on the game's own screen.
        LookAtTheLeaderboard(seconds);
        Run.Step(seconds - 5);
        Assert.Equal((boosted, false), (slot.Multiplier, CanChoose));
        Run.Step(5);
        Assert.Equal((slot.Model.Multiplier, 0, true), (slot.Multiplier, slot.CurrentCharge, CanChoose));
        Assert.Equal(isConfigured ? 7 : 0, Account.MinBalanceForPlay);
    }

    [Fact]
    public void ARiskLocksAgainAfterItsTimeAndTheBoostOfASlot()
    {
        // A plain value has nothing inside to edit, so it is exchanged within the configuration
        // that holds it.
        Config(RemoteConfigKeys.BoardFeaturesResetInterval).Replace(60_000);
        Open();
        WatchVideo("Medium");
        Assert.Equal(1, Menu.SelectedRiskIndex);
        // With the 6 seconds below, this passes the 60 of the interval. The slot's boost starts in
        // between and holds the risk open until it ends itself.
        Run.Step(55);
        Slot slot = Slots.First(static slot => slot.BonusActive);
        slot.RewardedButton.VideoCompleted!(null!);
        float boosted = slot.Multiplier;
        Run.Step(6);
        Assert.Equal((1, boosted), (Menu.SelectedRiskIndex, slot.Multiplier));
        Run.Step(slot.ChargeableSlot!.FewerTime);
        Assert.Equal((0, 0), (Menu.SelectedRiskIndex, Menu.ControlGroup.SelectionController.LastUnlockedRiskIndex));
        Restart(1);
        Assert.Equal((0, 0), (Menu.SelectedRiskIndex, Menu.ControlGroup.SelectionController.LastUnlockedRiskIndex));
    }

    [Fact]
    public void ABoardIsNotSetUpAnewWhileAVideoForItsSlotRunsOrIsWorthSomething()
    {
        Open();
        Slot slot = Slots.First(static slot => slot.BonusActive);
        ChargeableSlot bonus = slot.ChargeableSlot!;
        float boosted = slot.Multiplier * bonus.BonusMultiplier;
        slot.CurrentCharge = bonus.ChargeCount;
        Run.Tap(slot.RewardedButton.Object);
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        // The new configuration arrives while the video plays. It must wait through video and
        // boost, as setting up the board would lose the reward, and take effect once the boost is
        // over.
        Config(RemoteConfigKeys.PlinkoModel)["min_balance_for_play"] = 7;
        Configure();
        Run.Step(5);
        Run.Tap("SampleAd/Continue");
        Run.Step(bonus.FewerTime - 1);
        Assert.Equal((boosted, false), (slot.Multiplier, CanChoose));
        Run.Step(3);
        Assert.Equal((true, 7), (CanChoose, Account.MinBalanceForPlay));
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
        // Same arguments as before: a board whose setup was broken off by hiding must not count as
        // already done.
        menu.Machine.Setup(model, model.BoardModels[1], 1, 0);
        Run.StepUntil(() => menu.Machine.IsReadyToUse, 3);
    }

    private void LookAtTheLeaderboard(double seconds = 1)
    {
        // Leaves through the menu's own button and comes back, with a second for the game screen
        // to settle.
        Menu.OnLeaderboardButtonClicked();
        Run.Step(seconds);
        Assert.Equal(MenuType.Leaderboard, CurrentMenu);
        MenuManager.ReturnPreviousMenu();
        Run.Step(1);
    }
}
