// The lucky chest opens only after a video, and pays its reward exactly once.
using Orvel.App.Models;
using Orvel.Meta.LuckyChest;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Drives the lucky chest menu of a Dice game with taps, simulated time and restarts, and compares
/// the gems with the balance noted before the chest was opened. The constructor starts the game, so
/// a test begins with one running. Open brings up the menu; WatchVideo has to follow before Collect
/// pays anything.
/// </summary>
public sealed class LuckyChestTests : RestartableGame
{
    public LuckyChestTests() : base(OrvelApp.Dice) => Start();

    private static LuckyChestMenu Chest => (LuckyChestMenu)MenuManager.Service.GetMenu(MenuType.LuckyChest)!;

    [Fact]
    public void TheRewardsComeInTheirOrderAndTheLastOneRepeats()
    {
        List<long> heard = [];
        Observer.Instance.Get<LuckyChestEvent>().Subscribe(chest => heard.Add(chest.Reward.Value));
        long before = Gems;
        for (int opening = 0; opening < 6; opening++)
        {
            Open();
            WatchVideo("LuckyChest/Video");
            Run.Step(1.5);
            Run.Tap("LuckyChest/Collect");
            // Asks for the same reward again, right after the tap. If that paid too, the final
            // balance would exceed the sum of the rewards heard.
            Chest.Collect();
            Run.Step(1);
            Assert.Equal(MenuType.Main, CurrentMenu);
        }
        // Five rewards meet six openings, so the sixth stays on the last one: 5550 gems in all.
        Assert.Equal([300, 500, 750, 1000, 1500, 1500], heard);
        Assert.Equal(before + heard.Sum(), Gems);
    }

    [Fact]
    public void APrizeThatIsNoGemsIsGivenAsWhatItIs()
    {
        GameConfigs.Instance.LuckyChest = new LuckyChestModel { Segments = [new() { Rewards = [new ProductItem(ProductType.SpecialWheel, 2)] }] };
        long before = Gems;
        Open();
        WatchVideo("LuckyChest/Video");
        Run.Step(1.5);
        Assert.Equal("<sprite name=\"wheel\"> 2", Run.Find("LuckyChest/Amount").Require<Label>().Text);
        Run.Tap("LuckyChest/Collect");
        Run.Step(1);
        Assert.Equal((before, 2), (Gems, Account.GetProductValue(ProductType.SpecialWheel)));
    }

    [Theory]
    [InlineData("escape")]
    [InlineData("another screen")]
    [InlineData("quit")]
    [InlineData("kill")]
    public void AnOpeningChestPaysOnceHoweverItEnds(string end)
    {
        long before = Gems;
        Open();
        WatchVideo("LuckyChest/Video");
        // Half a second is less than the 1.5 seconds the other tests wait before collecting, so
        // the end comes while the chest is still opening.
        Run.Step(0.5);
        switch (end)
        {
            case "escape": Run.PressKey("Escape"); break;
            case "another screen": MenuManager.Navigate(MenuType.MoreApps, closeCurrentMenu: true); break;
            case "quit": Quit(); break;
            default: CrashAndRestart(); break;
        }
        if (Runtime.IsRunning)
            Run.Step(1);
        Restart(1);
        // 300 is the first reward of the list. Zero owed gems show that nothing is left over to be
        // paid again at a later start.
        Assert.Equal((before + 300, 0), (Gems, Account.OwedGems));
    }

    [Fact]
    public void AClosedChestGivesNothing()
    {
        long before = Gems;
        Open();
        Chest.Collect();
        Run.Step(1);
        Run.Tap("LuckyChest/Reject");
        Run.Step(1);
        // The index stays at -1, so a refused chest doesn't use up a reward.
        Assert.Equal((MenuType.Main, before, -1), (CurrentMenu, Gems, Account.LastLuckyChestIndex));
    }

    private void Open()
    {
        MenuManager.Navigate(MenuType.LuckyChest);
        Run.Step(1);
    }
}
