// Collected bonus gems fill a bar, and a full bar always pays.
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

public sealed class BonusTests : RestartableGame
{
    private readonly BonusItemController _items;

    public BonusTests() : base(OrvelApp.Plinko)
    {
        // Written before Start, so that the game begins with it. Lives of 5000 to 5001
        // milliseconds make the moment when items leave predictable. The first bar takes 2 gems
        // and pays 50 + 25, the second takes 3 and pays 100.
        WriteFile("remote-config.json", """
            {
              "bonus_model_v2": {
                "enabled": true, "min_bonus_life_span": 5000, "max_bonus_life_span": 5001,
                "spawn_model": [{ "max_chip_count": 20, "spawn_count": 4 }, { "max_chip_count": 1000000, "spawn_count": 1 }],
                "bar_model": [
                  { "required_collect_count": 2, "rewards": [{ "product_type": 0, "value": 50 }, { "product_type": 0, "value": 25 }] },
                  { "required_collect_count": 3, "rewards": [{ "product_type": 0, "value": 100 }] }
                ]
              }
            }
            """);
        Start();
        // The pattern also fails on null, so this waits both for the machine to exist and for it
        // to be ready.
        Run.StepUntil(static () => Scene.Find<BasePlinkoMachine>() is { IsReadyToUse: true });
        _items = Scene.Find<BonusItemController>()!;
    }

    [Fact]
    public void ItemsStandHalfwayBetweenNeighbouringPegs()
    {
        // The pegs stand at -1, 0 and 1 in the upper row and at -1.5, -0.5, 0.5 and 1.5 in the
        // lower. That makes 2 + 3 midpoints within the rows and 6 between a peg and its two
        // neighbours below, 11 in all.
        Vector2[] expected =
        [
            new(-0.5f, 0.5f), new(-1.25f, 0), new(-0.75f, 0), new(0.5f, 0.5f), new(-0.25f, 0), new(0.25f, 0),
            new(0.75f, 0), new(1.25f, 0), new(-1, -0.5f), new(0, -0.5f), new(1, -0.5f),
        ];
        Assert.Equal(expected, BonusItemController.CalculatePegNeighborMidpoints(3, 2, 1, 1));
        // With 8 rows of 3 to 10 pegs there are 44 midpoints within rows and 2 x 42 between them,
        // which makes 128.
        Assert.Equal([128, 266, 452], new[] { 8, 12, 16 }.Select(rows => BonusItemController.CalculatePegNeighborMidpoints(3, rows, 60, 50).Count));
    }

    [Fact]
    public void EveryTierBringsItsItemsAndTheyLeaveByThemselves()
    {
        _items.Setup(3, 8, 100, 100, 0);
        // Twenty plays of one chip use up the first tier exactly, so all four of its items must
        // have appeared.
        for (int play = 0; play < 20; play++)
        {
            new PlayEvent(10, 0).Raise();
            new PlinkoPlayEvent(1, false).Raise();
        }
        Assert.Equal((4, 0), (Account.BonusUsage.SpawnedCount, Account.BonusUsage.SpawnModelIndex));
        Assert.Equal(4, _items.Object.FindAll<BonusItem>().Count(item => item.Object.Active));
        // The 21st chip opens the second tier, whose items are counted from zero.
        new PlayEvent(10, 0).Raise();
        new PlinkoPlayEvent(1, false).Raise();
        Assert.Equal((0, 1), (Account.BonusUsage.SpawnedCount, Account.BonusUsage.SpawnModelIndex));
        // Longer than the life of about 5 seconds, which leaves time for the items to go.
        Run.Step(7);
        Assert.DoesNotContain(_items.Object.FindAll<BonusItem>(), item => item.Object.Active);
    }

    /// <summary>
    /// The item lives 5 seconds. After 2 it must survive 8 seconds on another screen, so time away
    /// doesn't count against it. After 5.3 it is already leaving and must be gone on return.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(5.3)]
    public void AnItemLivesOnAfterALookAtAnotherScreenUnlessItWasLeaving(double secondsBefore)
    {
        BonusItem item = _items.Object.Add(BonusItem.Build()).Require<BonusItem>();
        item.Setup(Vector2.Zero, 40, _items.Object, 5000);
        Run.Step(secondsBefore);
        VisitLeaderboard(8);
        Assert.Equal(secondsBefore < 5, item.Object.Active);
        // More than the 3 seconds that the surviving item has left.
        Run.Step(5);
        Assert.False(item.Object.Active);
    }

    [Fact]
    public void AnItemThatIsTakenFromAFullBoardLivesItsWholeTimeAgain()
    {
        _items.Setup(3, 8, 100, 100, 0);
        BonusItem item = _items.Object.Add(BonusItem.Build()).Require<BonusItem>();
        item.Setup(Vector2.Zero, 40, _items.Object, 5000);
        Run.Step(4);
        item.Setup(Vector2.Zero, 40, _items.Object, 5000);
        Run.Step(4);
        // 5000 - 4000 = 1000 milliseconds remain, counted from the second Setup. Had the first 4
        // seconds counted too, the life would be over.
        Assert.InRange(item.RemainingLifeSpan, 900, 1100);
    }

    /// <summary>
    /// The delays place the end of the game at different moments after the bar fills. Each must
    /// give the same 75 gems, neither lost nor paid twice.
    /// </summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.5)]
    [InlineData(0.75)]
    [InlineData(4)]
    public void TheFullBarPaysOnceWheneverTheGameEnds(double secondsBeforeTheEnd)
    {
        long before = Account.SoftCurrencyBalance;
        new BonusCollectEvent().Raise();
        Run.Step(0.6);
        // One gem of the two needed pays nothing yet.
        Assert.Equal(before, Account.SoftCurrencyBalance);
        new BonusCollectEvent().Raise();
        Run.Step(secondsBeforeTheEnd);
        Restart(4);
        Assert.Equal(
            (before + 75, 1, 0),
            (Account.SoftCurrencyBalance, Account.BonusUsage.BarModelIndex, Account.BonusUsage.CollectedCount));
    }

    [Fact]
    public void AChestOpensAsSoonAsTheBarIsFull()
    {
        // The constructor has already started the game with its own configuration, so this one
        // needs the Restart below. A single gem fills the bar, and its reward is a chest.
        WriteFile("remote-config.json", """
            {
              "auto_lb": [],
              "bonus_model_v2": {
                "enabled": true, "min_bonus_life_span": 5000, "max_bonus_life_span": 5001,
                "spawn_model": [{ "max_chip_count": 1000000, "spawn_count": 1 }],
                "bar_model": [{ "required_collect_count": 1, "rewards": [{ "product_type": 3, "value": 1 }] }]
              }
            }
            """);
        Restart(2);
        Run.Tap("Play");
        new BonusCollectEvent().Raise();
        Run.Step(0.4);
        // The count is already back at zero while the chest is open, so the gem can't fill the bar
        // a second time.
        Assert.Equal((MenuType.LuckyChest, 0), (CurrentMenu, Account.BonusUsage.CollectedCount));
    }

    [Fact]
    public void TheBarShowsAllItsRewardsInTurnAfterAnotherScreenAndAfterAChangeToo()
    {
        Configure(50);
        Restart(2);
        VisitLeaderboard(8);
        Assert.Equal(["50", "???"], RewardsShown());
        // No Restart follows, so the running game must take up the change itself. The eight gems
        // raised next stay below the nine that would fill the bar and replace its rewards.
        Configure(70);
        // Gems that are being counted when the change arrives don't hold it up.
        for (int gem = 0; gem < 8; gem++, Run.Step(0.3))
            new BonusCollectEvent().Raise();
        Assert.Equal(["70", "???"], RewardsShown());

        void Configure(int gems) => WriteFile("remote-config.json", $$"""
            {
              "auto_lb": [],
              "bonus_model_v2": {
                "enabled": true, "min_bonus_life_span": 5000, "max_bonus_life_span": 5001,
                "spawn_model": [{ "max_chip_count": 20, "spawn_count": 4 }],
                "bar_model": [{ "required_collect_count": 9, "rewards": [{ "product_type": 0, "value": {{gems}} }, { "product_type": 3, "value": 1 }] }]
              }
            }
            """);

        // Reads the label once a second for eight seconds. The set drops repeats and the result is
        // sorted, so it doesn't matter which reward comes up first.
        IEnumerable<string> RewardsShown()
        {
            Label amount = Scene.Find<BonusBar>()!.Object.Child("Amount")!.Require<Label>();
            HashSet<string> shown = [];
            for (int i = 0; i < 8; i++, Run.Step(1))
                shown.Add(amount.Text);
            return shown.Order();
        }
    }

    /// <summary>
    /// With no chest segments, a chest has nothing to give. In the first case the bar with only a
    /// chest is skipped, so one gem fills the next bar and pays 50. In the second the chest drops
    /// out and the 20 beside it remains. In the third nothing is left, so there is no bar at all.
    /// </summary>
    [Theory]
    [InlineData(
        """[{"required_collect_count":1,"rewards":[{"product_type":3,"value":1}]},"""
        + """{"required_collect_count":1,"rewards":[{"product_type":0,"value":50}]}]""",
        50)]
    [InlineData("""[{"required_collect_count":1,"rewards":[{"product_type":3,"value":1},{"product_type":0,"value":20}]}]""", 20)]
    [InlineData("""[{"required_collect_count":1,"rewards":[{"product_type":3,"value":1}]}]""", 0)]
    public void AChestWithoutRewardsIsPassedOver(string bars, long paid)
    {
        WriteFile("remote-config.json", $$"""
            {
              "lucky_chest_model": { "segments": [] },
              "auto_lb": [],
              "bonus_model_v2": {
                "enabled": true, "min_bonus_life_span": 5000, "max_bonus_life_span": 5001,
                "spawn_model": [{ "max_chip_count": 20, "spawn_count": 4 }],
                "bar_model": {{bars}}
              }
            }
            """);
        Restart(2);
        Assert.Equal(paid > 0, Scene.Find<BonusBar>() != null);
        long before = Gems;
        new BonusCollectEvent().Raise();
        Run.Step(5);
        // Still on the main menu: no chest screen has opened.
        Assert.Equal((before + paid, Orvel.Foundation.MenuType.Main), (Gems, CurrentMenu));
    }

    [Fact]
    public void WhatIsCollectedWhileTheBarPaysCountsForTheNextOneAfterARestartToo()
    {
        long before = Account.SoftCurrencyBalance;
        // Raised with no time between them, so the later gems arrive before the first bar has
        // finished paying. Two fill the first bar for 75, three fill the second for 100, and one
        // is left over.
        for (int i = 0; i < 6; i++)
            new BonusCollectEvent().Raise();
        Restart(9);
        Assert.Equal((before + 175, 1), (Account.SoftCurrencyBalance, Account.BonusUsage.CollectedCount));
    }
}
