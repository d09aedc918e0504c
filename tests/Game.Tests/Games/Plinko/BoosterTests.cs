// Plinko's boosters pay what they show, and leave the board as it was.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Game.Tests.Play;
using Orvel.Games.Plinko;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Games.Plinko;

/// <summary>
/// Plays Plinko's boosters through menus, taps and simulated time, and compares the slots'
/// multipliers, the gates and the gem balance with what they should be. A booster starts in one of
/// two ways: Earn goes through its menu and video, while raising an earned event skips both. A test
/// that needs other timings edits the config before it calls Open. IsBoosted then tells whether the
/// board still differs from its plain state, and CanChoose whether the choice of board and risk is
/// free again.
/// </summary>
public sealed class BoosterTests : PlinkoTable
{
    /// <summary>
    /// The multipliers of the nine slots without any booster, in slot order. The tests rely on
    /// these places: slot 4 is the poorest at 0.3, slots 3 and 5 pay 1, and only the two outer
    /// slots pay 5.
    /// </summary>
    private static readonly float[] s_plain = [5, 1.2f, 1.1f, 1, 0.3f, 1, 1.1f, 1.2f, 5];

    /// <summary>
    /// The boosters that show on the board itself. FreeBalls is left out because it adds to the
    /// balance and changes no slot.
    /// </summary>
    public static TheoryData<MenuType> OnTheBoard => [MenuType.Shield, MenuType.MultiplyGate, MenuType.Jackpot];

    /// <summary>
    /// Shields and the jackpot show as changed multipliers, but a multiply gate leaves those alone,
    /// so an active gate has to count by itself.
    /// </summary>
    private static bool IsBoosted => !Multipliers.SequenceEqual(s_plain) || Gates.Length > 0;
    /// <summary>
    /// A gate that is still in the tree but inactive has closed, and must not count as a boost.
    /// </summary>
    private static MultiplyGate[] Gates => [.. Menu.Object.FindAll<MultiplyGate>().Where(static gate => gate.Object.Active)];

    [Fact]
    public void ANewcomerMeetsTheOffersOneByOneAndARefusedOneLeavesItsButton()
    {
        // Offer the boosters after fewer plays, or this test would take an hour.
        foreach (JToken offer in Config(RemoteConfigKeys.AutoLB))
        {
            // Only delays counted in plays shrink; the other kinds keep theirs. The division is
            // between integers, so a delay of 50 becomes 2, and one below 20 becomes 0.
            if (offer["type"]!.ToObject<AutoLBReadyType>() == AutoLBReadyType.PlayCount)
                offer["initial_delay"] = (int)offer["initial_delay"]! / 20;
        }
        Open();
        // Before the first round no booster has been offered, so no button may show yet.
        Assert.DoesNotContain([MenuType.Shield, MenuType.MultiplyGate, MenuType.Jackpot], booster => ButtonOf(booster).ActiveInTree);
        List<(MenuType Menu, double At)> offers = [];
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change => offers.Add((change.To, Time.Game)));
        // Plays for 900 seconds of game time, with half a second between rounds so that an offer
        // has time to open.
        for (; Time.Game < 900; Run.Step(0.5))
            PlayRound();
        // Drops returns to the main menu and other screens. FreeBalls lies between Shield and
        // Jackpot in the enum, so it stays in the list.
        offers.RemoveAll(static offer => offer.Menu is < MenuType.Shield or > MenuType.Jackpot);
        Assert.Equal([MenuType.Shield, MenuType.FreeBalls, MenuType.MultiplyGate, MenuType.Jackpot], offers.Take(4).Select(static offer => offer.Menu));
        // Pairs each offer with the next one, including those after the first four. Offers at 100
        // and 170 seconds pass, as they are 70 apart.
        Assert.All(offers.Zip(offers.Skip(1)), static pair => Assert.True(pair.Second.At - pair.First.At > 60));
        Restart(1);
        // No offer was accepted, so after a restart the buttons must be there and the boosters
        // still unused.
        Assert.All(
            [MenuType.Shield, MenuType.MultiplyGate, MenuType.Jackpot],
            booster => Assert.Equal((true, "READY!"), (ButtonOf(booster).ActiveInTree, CaptionOf(booster))));
    }

    [Theory]
    [MemberData(nameof(OnTheBoard))]
    public void ABoosterIsEarnedRunsWithRowsAndRiskLockedAndRests(MenuType booster)
    {
        Open();
        Earn(booster);
        // The lock covers the choice of board and risk only; the bet can still be changed while
        // the booster runs.
        Assert.Equal((false, true), (CanChoose, Menu.ControlGroup.BetController.Object.Interactable));
        Run.Step(4);
        Run.Tap("Play");
        // Checks the lock at every step for as long as the boost shows, so the choice can't open
        // early.
        for (Land(); IsBoosted; Run.Step())
            Assert.False(CanChoose);
        Run.Step(0.5);
        // The selector must also look usable again, hence the full opacity.
        Assert.Equal((true, 1), (CanChoose, Menu.ControlGroup.SelectionController.RiskSelector!.Object.Alpha));

        // A booster that has ended must not come back from saved state, nor may its lock.
        Restart(1);
        Assert.Equal((false, true), (IsBoosted, CanChoose));
        // While the booster rests, its button answers with a tooltip and doesn't open the menu.
        Run.Tap(ButtonOf(booster));
        Run.Step(0.5);
        Assert.Equal(MenuType.Main, CurrentMenu);
        Assert.Contains("Back soon", Run.Find("Tooltip").Find<Label>()!.Text);
        // The rest goes on after the restart, and the button must open the menu again once it is
        // over.
        Run.StepUntil(() => CaptionOf(booster) == "READY!", 1200);
        Run.Tap(ButtonOf(booster));
        Run.Step(0.5);
        Assert.Equal(booster, CurrentMenu);
    }

    [Theory]
    [MemberData(nameof(OnTheBoard))]
    public void ABoosterGoesOnAfterAnotherScreenOrAPowerFailureAndLeavesTheBoardAsItWas(MenuType booster)
    {
        // Fifteen seconds leave the jackpot and the gate enough time to outlast the three
        // interruptions below.
        Config(RemoteConfigKeys.JackpotModel)["duration_ms"] = Config(RemoteConfigKeys.MultiplyGateModel)["duration_ms"] = 15_000;
        Open();
        Earn(booster);
        // The shields need time to reach their slots. A snapshot taken earlier would hold
        // multipliers that still change.
        Run.Step(4);
        (float[] multipliers, string? gate) = (Multipliers, GateText());
        // The same booster goes through all three in turn: another screen, a crash with a restart,
        // and a changed machine configuration. After each, the board must equal the first snapshot
        // and still be locked.
        foreach (Action interrupt in (Action[])[() => VisitLeaderboard(1), () => CrashAndRestart(1), static () => new MachineConfigChangedEvent().Raise()])
        {
            interrupt();
            Run.Step(0.5);
            Assert.Equal(multipliers, Multipliers);
            Assert.Equal((gate, false), (GateText(), CanChoose));
        }
        Run.StepUntil(static () => !IsBoosted, 30);
        Run.Step(2);
        Assert.True(CanChoose);
        // Equal multipliers aren't enough: the slots must also have their normal size and no
        // effect left over from the booster.
        Assert.All(Slots, static slot => Assert.Equal((Vector2.One, null), (slot.BackgroundRect.Scale, slot.EffectOverride)));

        // Gives null for boosters without a gate. SingleOrDefault throws if two gates are active,
        // so a gate restored twice fails here as well.
        static string? GateText() => Gates.SingleOrDefault()?.Object.Child("Multiplier")!.Require<Label>().Text;
    }

    [Theory]
    [MemberData(nameof(OnTheBoard))]
    public void AnotherScreenNeitherMovesABoosterNorRefillsItsCountdown(MenuType booster)
    {
        Config(RemoteConfigKeys.JackpotModel)["duration_ms"] = Config(RemoteConfigKeys.MultiplyGateModel)["duration_ms"] = 15_000;
        Open();
        Earn(booster);
        // Leave while the shields are still flying to their slots.
        VisitLeaderboard(60);
        Run.Step(5);
        (Vector2? place, float rest) = (Gates.SingleOrDefault()?.Object.WorldPosition, ShareLeft());
        VisitLeaderboard(60);
        Assert.True(IsBoosted);
        Assert.Equal(place, Gates.SingleOrDefault()?.Object.WorldPosition);
        // The countdown must go on, but the time on the other screen must not be taken from it.
        // With 0.60 left before, between 0.45 and 0.59 must be left now.
        Assert.InRange(ShareLeft(), rest - 0.15f, rest - 0.01f);

        // Brings the three countdowns to one scale, where 1 is full. The shield's rim and the
        // gate's ring shrink, while the jackpot's overlay grows and is therefore inverted: a fill
        // of 0.25 means 0.75 left.
        float ShareLeft() => booster switch
        {
            MenuType.Shield => Slots[4].Shield!.Object.Child("Rim")!.Require<Image>().FillAmount,
            MenuType.MultiplyGate => Gates[0].Object.Find<Ring>()!.Value,
            _ => 1 - Slots[3].FillOverlay.Find<Image>()!.FillAmount,
        };
    }

    /// <summary>
    /// Each case takes away the booster's place or time: a threshold below the poorest slot's 0.3,
    /// a duration of zero, a row that doesn't exist, and a bonus on every slot, which leaves none
    /// for the jackpot.
    /// </summary>
    [Theory]
    [InlineData(MenuType.Shield, RemoteConfigKeys.ShieldModel, "threshold", "0.1")]
    [InlineData(MenuType.Shield, RemoteConfigKeys.ShieldModel, "duration_ms", "0")]
    [InlineData(MenuType.MultiplyGate, RemoteConfigKeys.MultiplyGateModel, "available_rows", "[[99]]")]
    [InlineData(MenuType.Jackpot, RemoteConfigKeys.PlinkoModel, "bonus", """{"charge_count":5,"fewer_time":5,"bonus_multiplier":2}""")]
    public void ABoosterThatFindsNoPlaceLocksNothing(MenuType booster, string key, string field, string value)
    {
        JToken model = Config(key);
        // The path finds the slots of every risk at any depth. A model without such slots gives
        // nothing, so the field is set on the model itself. ToList ends the search before the
        // edits begin.
        foreach (JToken owner in model.SelectTokens("$..slot_by_risk[*]").DefaultIfEmpty(model).ToList())
            owner[field] = JToken.Parse(value);
        // Only the jackpot's case may report errors without failing the test.
        FailOnErrors = booster != MenuType.Jackpot;
        Open();
        Earn(booster);
        // Checked at once and again after four seconds, so that neither the earning nor a late
        // arrival can lock the choice.
        Assert.True(CanChoose);
        Run.Step(4);
        Assert.Equal((false, true), (IsBoosted, CanChoose));
    }

    [Fact]
    public void ShieldsRaiseThePoorSlotsAndNewOnesRenewThem()
    {
        JToken shield = Config(RemoteConfigKeys.ShieldModel);
        // The threshold includes slots that pay exactly 1, so slots 3, 4 and 5 get shields, though
        // only slot 4 changes, from 0.3 to 1.
        shield["threshold"] = 1;
        shield["duration_ms"] = 30_000;
        Open();
        List<ShieldStateChangedEvent> changes = Record<ShieldStateChangedEvent>();
        new ShieldEarnedEvent().Raise();
        Run.Step(31);
        // The old shields must last until the new ones have arrived.
        new ShieldEarnedEvent().Raise();
        // Steps finely through the second shields' time, so that even a short return of 0.3
        // between the old and the new ones is caught.
        for (double end = Time.Game + 32; Time.Game < end; Run.Step(0.1))
            Assert.Equal([5, 1.2f, 1.1f, 1, 1, 1, 1.1f, 1.2f, 5], Multipliers);
        Run.Step(2);
        // Each slot reports the end of its shield once. A second report would mean that the
        // renewal counted as a fall.
        Assert.Equal([3, 4, 5], changes.Where(static change => !change.IsActive).Select(static change => change.Id));
        Assert.Equal((false, true), (IsBoosted, CanChoose));
    }

    [Fact]
    public void AShieldThatFallsWhileAnotherScreenOpensIsGoneAfterwards()
    {
        Config(RemoteConfigKeys.ShieldModel)["duration_ms"] = 1000;
        Open();
        List<ShieldStateChangedEvent> changes = Record<ShieldStateChangedEvent>();
        new ShieldEarnedEvent().Raise();
        // Leaves as soon as the first shield is reported gone, when its fall may still be under
        // way.
        Run.StepUntil(() => changes.Exists(static change => !change.IsActive));
        VisitLeaderboard(1);
        Assert.DoesNotContain(Slots, static slot => slot.Shield is { Object.Active: true });
    }

    /// <summary>
    /// Without shields, with shields still on their way, and with shields in place.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(4)]
    public void TheJackpotRaisesThePoorestSlotWithoutABonusOnceAlsoAmongShields(double secondsOfShields)
    {
        Config(RemoteConfigKeys.ShieldModel)["duration_ms"] = 30_000;
        Config(RemoteConfigKeys.JackpotModel)["duration_ms"] = 15_000;
        Open();
        List<JackpotClosedEvent> closed = Record<JackpotClosedEvent>();
        // Slot 4 pays less, so slot 3 is the right one only because slots with a bonus are passed
        // over.
        Slot slot = Slots[3];
        ButtonLook ownLook = slot.Look;
        if (secondsOfShields > 0)
            new ShieldEarnedEvent().Raise();
        Run.Step(secondsOfShields);
        new JackpotEarnedEvent().Raise();
        Run.Step(5);
        // A second jackpot during the first must neither raise another slot nor restart the
        // countdown.
        new JackpotEarnedEvent().Raise();
        Assert.Equal(
            (5, "5", Slots[0].Look, Slots[0].EffectType),
            (slot.Multiplier, slot.BackgroundRect.Find<Label>()!.Text, slot.Look, slot.EffectType));
        // The two outer slots and slot 3.
        Assert.Equal(3, Multipliers.Count(static multiplier => multiplier == 5));
        // Eighteen seconds after the first jackpot its 15 are over. Had the second one restarted
        // them, they would last until second 20.
        Run.Step(13);
        // Shields that were earned before still run for 30 seconds, so the choice is free only in
        // the case without them.
        Assert.Equal(
            (1, "1", ownLook, secondsOfShields == 0),
            (slot.Multiplier, slot.BackgroundRect.Find<Label>()!.Text, slot.Look, CanChoose));
        Run.Step(20);
        Assert.Equal((1, false, true), (closed.Count, IsBoosted, CanChoose));
    }

    [Theory]
    [InlineData("lands")]
    [InlineData("gate closes")]
    [InlineData("quits")]
    [InlineData("is killed")]
    public void AGateMakesFourChipsOfOneAndEachIsPaidOnce(string then)
    {
        JToken gate = Config(RemoteConfigKeys.MultiplyGateModel);
        // One entry holds all the weight, so the draw has a single outcome and the count of chips
        // below can be exact.
        gate["multipliers_by_chance"] = new JArray(0, 0, 1);
        gate["covered_peg_count"] = 99;
        // In the closing case the gate must vanish while its chips are still falling.
        gate["duration_ms"] = then == "gate closes" ? 1200 : 30_000;
        Open();
        List<FinishEvent> finished = Record<FinishEvent>();
        new MultiplyGateEarnedEvent().Raise();
        Run.Tap("Bets/More");
        Run.Tap("Play");
        // This list is live: the gate's extra chips appear in it later, which the wait below
        // relies on.
        IReadOnlyList<PlinkoChip> chips = Menu.Machine.ChipSpawner.Falling;
        Run.StepUntil(() => chips.Count > 1);
        Assert.Equal((4, true), (chips.Count, PrefsUtils.HasKey("p_mg_001")));
        // Must be summed while the chips still fall, as they leave the list afterwards. At a bet
        // of 20, a slot of 1.2 adds 24 and one of 0.3 adds 6. The decimal keeps float noise from
        // costing a gem when the win is cut to a whole number.
        long expected = 980 + chips.Sum(static chip => (long)(20 * (decimal)chip.Target!.Multiplier));
        if (then == "quits")
            Restart();
        else if (then == "is killed")
            CrashAndRestart();
        else
            Land();
        Run.Step(1);
        // Chips cut off by a restart are paid without a FinishEvent, so only the balance shows
        // their win. Nothing may be owed in any case.
        Assert.Equal((expected, 0, then is "quits" or "is killed" ? 0 : 4), (Gems, Account.OwedGems, finished.Count));
    }

    [Fact]
    public void FreeBallsCostNothingAndAreKeptWhenTheGameIsClosedAfterTheirVideo()
    {
        Open();
        MenuManager.Navigate(MenuType.FreeBalls);
        Run.Step(0.5);
        Assert.Contains("20 balls", Run.Find("FreeBalls/Description").Require<Label>().Text);
        Run.Tap("FreeBalls/Video");
        Run.Step(5);
        // Closes the game after the video but before any ball is played, so the balance must come
        // from what was saved.
        Restart(1);
        Assert.InRange(Gems, 1030, 1500);
        Assert.True(Account.LastFreeBallsUsageTime > 1);
        Run.Tap("Play");
        Assert.Single(Menu.Machine.ChipSpawner.Falling);
    }

    [Fact]
    public void TheRandomPlayerLosesNoGemWhileBoostersComeAndGo()
    {
        using var player = new RandomPlayer(RandomPlayerTests.Setting("SEED", 3), book =>
        {
            GameStart.Build(OrvelApp.Plinko);
            book.Game = GamePlayer.Of(OrvelApp.Plinko, book);
            // Short durations, set again at every play, let boosters start, overlap and end many
            // times within the run.
            Observer.Instance.Get<PlayEvent>().Subscribe(_ =>
            {
                GameConfigs.Instance.ShieldModel.DurationMs = 3000;
                GameConfigs.Instance.MultiplyGateModel.DurationMs = 4000;
                GameConfigs.Instance.JackpotModel.DurationMs = 2500;
                // The range's upper end is exclusive, hence the added 1. FreeBalls can be drawn
                // too.
                if (book.Chance(0.15))
                    MenuManager.Navigate((MenuType)Rng.Range((int)MenuType.Shield, (int)MenuType.Jackpot + 1));
                if (book.Chance(0.1))
                    new ShieldEarnedEvent().Raise();
                if (book.Chance(0.1))
                    new MultiplyGateEarnedEvent().Raise();
                if (book.Chance(0.1))
                    new JackpotEarnedEvent().Raise();
            });
        });
        player.Play(RandomPlayerTests.Setting("ROUNDS", 200));
        Assert.Empty(player.Errors);
    }

    private static SceneObject ButtonOf(MenuType booster) => Menu.Object.Child($"{booster}Button")!.Child("Button")!;

    private static string CaptionOf(MenuType booster) => ButtonOf(booster).Child("Caption")!.Require<Label>().Text;

    /// <summary>
    /// Navigates straight to the booster's menu, so it works even while the button is hidden. The
    /// half second lets the menu open before its video is tapped.
    /// </summary>
    private void Earn(MenuType booster)
    {
        MenuManager.Navigate(booster);
        Run.Step(0.5);
        WatchVideo($"{booster}/Video");
    }
}
