// Arrow Rush: where the arrows stick, what they pay, and the two boosters.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.App.RemoteConfig;
using Orvel.Games.Nerve.ArrowRush;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Nerve.ArrowRush;

/// <summary>
/// Each test edits the model if it needs to, then calls Open, which writes the configuration before
/// starting the game. The default stake in these tests is 10 gems.
/// </summary>
public sealed class ArrowRushTests() : RestartableGame(OrvelApp.ArrowRush)
{
    /// <summary>
    /// The clone lets a test change the model without touching the object that ReadDefaults
    /// returned.
    /// </summary>
    private readonly JObject _model = (JObject)RemoteConfigSettings.ReadDefaults(OrvelApp.ArrowRush)[RemoteConfigKeys.GameMachineModel].DeepClone();

    private static ArrowRushMenu Menu => Scene.Find<ArrowRushMenu>()!;
    private static string[] Labels => [.. Menu.Machine.Board.Object.FindAll<RingLabel>().Select(static label => label.Text)];

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void EveryArrowSticksInThePieceThatPaysHoweverFastTheTargetTurns(int board)
    {
        _model["spin_speed"] = 400;
        Open();
        new BoardIndexChangedEvent(board).Raise();
        List<List<BaseChanceItem>> rings = Menu.GetTarget(board, 0).Rings;
        List<(float Paid, float Seen)> strikes = [];
        for (int i = 0; i < 120; i++)
        {
            // The place is converted to the target's own turning coordinates at the moment of the
            // strike. Converted later, it would point to a different piece, because the target
            // keeps spinning.
            Menu.Machine.Shoot((area, place) => strikes.Add((area.Multiplier, ReadAt(Menu.Machine.Board.SpinRoot.ToLocal(place)))));
            Run.Step(0.05);
        }
        // The last arrows are still flying when the loop ends, so they get half a second to land
        // before the count.
        Run.Step(0.5);
        Assert.Equal(120, strikes.Count);
        Assert.All(strikes, static strike => Assert.Equal(strike.Seen, strike.Paid));

        // Reads the multiplier as a player does: from the nearest label in the ring where the arrow sticks.
        float ReadAt(Vector2 spot)
        {
            // Boundaries shrink as the index grows, so the last ring whose boundary still lies
            // outside the spot is the one that holds it.
            int ring = Enumerable.Range(0, rings.Count).Last(index => spot.Length() < Orvel.Games.Nerve.ArrowRush.Ring.GetBoundary(index, rings.Count));
            // Labels come in ring order, so those of the earlier rings are skipped. If ring 0 has
            // 8 pieces, the labels of ring 1 start at index 8.
            RingLabel label = Menu.Machine.Board.Object.FindAll<RingLabel>().Skip(rings.Take(ring).Sum(static pieces => pieces.Count)).Take(rings[ring].Count)
                .MinBy(candidate => Vector2.Distance(candidate.Object.Position, spot))!;
            // The label starts with an X, which is cut off: "X1.5" is read as 1.5 whatever the
            // machine's culture.
            return float.Parse(label.Text[1..], System.Globalization.CultureInfo.InvariantCulture);
        }
    }

    [Fact]
    public void WithFiftyArrowsUnderWayNothingIsSpentAndEachPaysOnItsOwnStake()
    {
        Open(alwaysHits: 2);
        long before = Gems;
        // Of 55 attempts, 50 are accepted and cost 10 each, 500 in all. The 5 refused ones must
        // cost nothing.
        Assert.Equal(50, Enumerable.Range(0, 55).Count(_ => Menu.Play(false)));
        Assert.Equal(before - 500, Gems);
        // The stake rises to 1000 while the arrows fly. Each must still pay 10 x 2, so 1000 comes
        // back for the 500 spent.
        Menu.ControlGroup.UpdateBets([1000], 9, 0);
        Run.StepUntil(static () => !Menu.IsGameRunning);
        Assert.Equal(before + 500, Gems);
    }

    [Fact]
    public void TwinArrowsPayTwiceForOneBetAndKeepTheOtherBoosterAwayUntilTheyEnd()
    {
        Open(alwaysHits: 1.5f);
        // A usage dated at millisecond 1 is long past. The event after it makes the game look at
        // the boosters again, and the other button is then on offer.
        Account.RecordUsage(GameConfigs.Instance.NoLossModel, 1);
        new MachineConfigChangedEvent().Raise();
        SceneObject other = Scene.Find<NoLossButton>()!.Container;
        Assert.True(other.Active);
        Earn(MenuType.TwinArrow);
        // Two arrows win 15 each for a single bet of 10, a gain of 20.
        Assert.Equal(2 * 15 - 10, Shoot());
        Assert.True(Menu.IsGameRunning);
        Assert.False(other.Active);

        // The game counts as running for as long as the booster lasts, even with no arrow in the
        // air. Twenty seconds is enough to end it.
        Run.Step(20);
        Assert.False(Menu.IsGameRunning);
        Assert.True(other.Active);
        Assert.Equal(15 - 10, Shoot());
    }

    [Fact]
    public void NoLossLiftsThePoorPiecesOutlastsARestartAndEnds()
    {
        Open(alwaysHits: 0);
        Assert.Equal(-10, Shoot());
        Earn(MenuType.NoLoss);
        // The drawn piece still has multiplier 0, but the booster lifts it to 1, so the stake of
        // 10 comes back and the change is 0.
        Assert.Equal(0, Shoot());
        Assert.Equal(["X1", "X3"], Labels);

        // The restart happens while the booster is active. Both the labels and the payout must
        // show that it was restored, and only the 20 seconds below end it.
        Quit();
        Start(3);
        Assert.Equal(["X1", "X3"], Labels);
        Assert.Equal(0, Shoot());
        Run.Step(20);
        Assert.Equal(["X0", "X3"], Labels);
        Assert.Equal(-10, Shoot());
    }

    [Fact]
    public void AnArrowInTheAirIsOwedWhatABoosterMakesOfIt()
    {
        Open(alwaysHits: 0.5f);
        long before = Gems;
        Menu.Play(false);
        // The win is owed from the moment of the shot: 10 x 0.5 = 5.
        Assert.Equal(5, Account.OwedGems);
        // The usage is recorded before the event is raised, so the booster is already active when
        // the game reacts. The arrow is then worth its stake of 10, which the restart pays out,
        // leaving the gems as they were.
        Account.RecordUsage(GameConfigs.Instance.NoLossModel, Time.UtcMilliseconds);
        new NoLossEarnedEvent().Raise();
        Quit();
        Start(3);
        Assert.Equal(before, Gems);
    }

    [Fact]
    public void ABoosterFromTheFutureDoesNotLockTheScreen()
    {
        Open();
        // The usage is dated 86,400,000 ms, one day, ahead, as happens when a device's clock is
        // set back.
        Account.RecordUsage(GameConfigs.Instance.TwinArrowModel, Time.UtcMilliseconds + 86_400_000);
        Quit();
        Start(3);
        Assert.False(Menu.IsGameRunning);
    }

    [Fact]
    public void TheNextSegmentComesOnlyWhenTheLastArrowHasFallen()
    {
        // Arrows pay double at first, and five times the stake once 2 plays are counted.
        _model["segments"] = new JArray(Segment(0, 2), Segment(2, 5));
        Open();
        long before = Gems;
        for (int i = 0; i < 3; i++)
            Menu.Play(false);
        Run.StepUntil(static () => !Menu.IsGameRunning);
        // The third arrow is shot after 2 plays but still belongs to the first segment, because
        // others are in the air. All three gain 10, which makes 30.
        Assert.Equal(before + 30, Gems);
        // With nothing left in the air the second segment applies: 10 x 5 - 10 = 40. Its results
        // are saved under a key of their own, with s1.
        Assert.Equal(40, Shoot());
        Assert.True(PrefsUtils.HasKey("ar_s1_r0_b0"));
    }

    [Fact]
    public void EvenWithBothBoostersAsOftenAsTheyComeNoTargetPaysMoreThanItTakes()
    {
        Open();
        TwinArrowModel twin = GameConfigs.Instance.TwinArrowModel;
        NoLossModel noLoss = GameConfigs.Instance.NoLossModel;
        var model = (ArrowRushModel)GameConfigs.Instance.MachineModel!;
        foreach (RiskModel risk in model.Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks))
        {
            double plain = ArrowRushRules.GetReturn(risk, 10, NoModifier.Instance);
            double lifted = ArrowRushRules.GetReturn(risk, 10, ArrowRushRules.NoLossModifier);
            // Each booster's gain is weighted by the share of time it can be active. With 2
            // arrows, a plain return of 0.9 and 10 s in every 1000 s, the twin adds 0.9 x 0.01 =
            // 0.009. No-loss adds only the difference it makes to the return.
            double gained = (twin.ArrowCount - 1) * plain * twin.DurationMs / twin.IntervalMs + (lifted - plain) * noLoss.DurationMs / noLoss.IntervalMs;
            // The lower bound also checks that the boosters don't make the return worse.
            Assert.InRange(plain + gained, plain, 1);
        }
    }

    [Fact]
    public void AsShippedAPlayerIsOfferedBothBoostersAndKeepsTheirButtons()
    {
        Start(1);
        Visitor.GetRich();
        HashSet<MenuType> seen = [];
        // Subscribing before the visits start records each menu as it opens, even if it has closed
        // again by the end of the visit.
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change => seen.Add(change.To));
        for (int visit = 0; visit < 42; visit++)
        {
            Visitor.Play(Run, 16);
            Run.Step(40);
        }
        Visitor.Play(Run, 0);
        Assert.Superset(new HashSet<MenuType> { MenuType.TwinArrow, MenuType.NoLoss }, seen);
        Assert.True(Scene.Find<TwinArrowButton>()!.Container.Active && Scene.Find<NoLossButton>()!.Container.Active);
    }

    // Rules that apply after so many plays: every arrow wins this multiplier.
    private static JObject Segment(int plays, float multiplier) => JObject.Parse(FormattableString.Invariant(
        $$"""
        {
          "min_play_count": {{plays}},
          "boards": [{ "risks": [{ "rings": [[{ "multiplier": {{multiplier}}, "probability": 1 }, { "multiplier": 3, "probability": -1 }]] }] }]
        }
        """));

    /// <summary>
    /// Without a multiplier the model's own segments stay. With one, a single segment replaces
    /// them, so that each arrow wins that multiplier. The file must be written before Start, which
    /// reads it.
    /// </summary>
    private void Open(float? alwaysHits = null)
    {
        if (alwaysHits is { } multiplier)
            _model["segments"] = new JArray(Segment(0, multiplier));
        WriteFile("remote-config.json", new JObject { [RemoteConfigKeys.AutoLB] = new JArray(), [RemoteConfigKeys.GameMachineModel] = _model }.ToString());
        Start(8);
    }

    /// <summary>
    /// The booster's menu must be open before its video can be watched, so this navigates there and
    /// waits a second. The button's path starts with the name of the menu's object.
    /// </summary>
    private void Earn(MenuType booster)
    {
        MenuManager.Navigate(booster);
        Run.Step(1);
        WatchVideo($"{MenuManager.Service.GetMenu(booster)!.Object.Name}/Video");
    }

    /// <summary>
    /// Returns the net change, stake included: a lost arrow gives -10. The 2.5 seconds let the
    /// arrow land and pay before the gems are read.
    /// </summary>
    private long Shoot()
    {
        long before = Gems;
        Run.Tap("Play");
        Run.Step(2.5);
        return Gems - before;
    }
}
