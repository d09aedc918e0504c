// The frame of a game's screen, in the real game.
using Orvel.App;
using Orvel.App.Account;
using Orvel.Ui;
using Orvel.Play.Popups;
using Orvel.Ui.Controls;
using Orvel.Ui.Shell;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class GameScreenTests : RestartableGame
{
    public GameScreenTests() : base(OrvelApp.Plinko) => Start(4);

    private static GameControlGroup Controls => Scene.Find<GameControlGroup>()!;

    [Fact]
    public void A_locked_board_opens_for_a_video_and_stays_open()
    {
        Run.Tap("Boards/12");
        Run.Step(10);
        Assert.Equal(0, Controls.SelectionController.SelectedBoardIndex);
        Run.Tap("SampleAd/Continue");
        Run.Step(1);
        Assert.Equal(1, Controls.SelectionController.SelectedBoardIndex);
        Restart(4);
        Assert.Equal(1, Controls.SelectionController.SelectedBoardIndex);
        Assert.Equal(1, GameManager.Instance.Account.UnlockedBoardIndex);
    }

    [Fact]
    public void Without_ads_the_controls_take_the_room_of_the_banner()
    {
        float y = Controls.Object.WorldPosition.Y;
        new GemPurchasedEvent([new ProductItem(ProductType.RemoveAds, 1)], EconomyPlace.Purchase).Raise();
        Run.Step(0.1);
        Assert.Equal(y - 170, Controls.Object.WorldPosition.Y, 1);
        Assert.Null(Scene.Root.Child("BannerStrip") is { ActiveInTree: true } strip ? strip : null);
    }

    [Fact]
    public void A_tooltip_leaves_when_a_popup_covers_what_it_points_at()
    {
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args("Look here", Controls.Object, Tooltip.Placement.Top, 60));
        Run.Step(1);
        Assert.Single(Scene.FindAll<Tooltip>());
        Choose("Settings");
        Run.Step(0.5);
        Assert.Empty(Scene.FindAll<Tooltip>());
    }

    [Fact]
    public void Escape_closes_one_popup_at_a_time_and_never_the_game()
    {
        Choose("Settings");
        Run.Step(0.5);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        for (int i = 0; i < 3; i++)
        {
            Runtime.Current.Input.PressKey("Escape");
            Run.Step(0.3);
            Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
        }
    }

    public static TheoryData<MenuType, long> Popups => new()
    {
        { MenuType.Settings, 0 }, { MenuType.Store, 0 }, { MenuType.RemoveAds, 0 }, { MenuType.Rating, 0 }, { MenuType.InfoBox, 0 }, { MenuType.InsufficientBalance, 0 },
        { MenuType.RewardCollect, 70 }, { MenuType.Result, 70 }, { MenuType.LevelUp, 0 },
    };

    [Theory]
    [MemberData(nameof(Popups))]
    public void Any_popup_opens_once_for_two_taps_and_Escape_leaves_it_with_what_was_won(MenuType type, long won)
    {
        long before = GameManager.Instance.Account.SoftCurrencyBalance;
        object? argument = ArgumentOf(type);
        MenuManager.Navigate(type, argument);
        MenuManager.Navigate(type, argument);
        Run.Step(0.1);
        Assert.Equal(type, MenuManager.Service.CurrentMenu);
        for (int i = 0; i < 2; i++)
        {
            Runtime.Current.Input.PressKey("Escape");
            Run.Step(1.5);
            Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
        }
        Assert.Equal(before + won, GameManager.Instance.Account.SoftCurrencyBalance);
        Run.Tap("Play");
        Run.Step(0.1);
        Assert.Equal(before + won - Controls.CurrentBet, GameManager.Instance.Account.SoftCurrencyBalance);
    }

    private void Choose(string entry)
    {
        Run.Tap("HeaderMenu/Menu");
        Run.Step(0.4);
        Run.Tap($"HeaderMenu/{entry}");
    }

    private static object? ArgumentOf(MenuType type)
    {
        var reward = new RewardArgs([new ProductItem(ProductType.Gem, 70)], [new ProductItem(ProductType.Gem, 140)], EconomyPlace.Play);
        return type switch
        {
            MenuType.InfoBox => new InfoBox.Args(null, null, "NOTIFICATION_TITLE", "NOTIFICATION_DESCRIPTION", "NOTIFICATION_ACCEPT", "NOTIFICATION_REJECT"),
            MenuType.InsufficientBalance => new BaseRewardedFeatureMenu.Args(static () => { }, null),
            MenuType.RewardCollect => reward,
            MenuType.Result => new ResultMenuArgs(reward, 2, null, true, null, null),
            MenuType.LevelUp => new LevelUpArgs(null),
            _ => null,
        };
    }
}
