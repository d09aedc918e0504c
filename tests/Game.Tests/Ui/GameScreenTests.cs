// Everything around the board in a real game: controls, header, tooltips, win effects and popups.
using Orvel.App.Models;
using Orvel.Ui;
using Orvel.Play.Popups;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;
using Orvel.Ui.Shell;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

/// <summary>
/// Each case starts a whole game in the constructor and drives it as a player would, by taps, keys
/// and stepped time. What the tests read is the scene, the menu manager and the account, and a
/// restart shows which of it was stored.
/// </summary>
public sealed class GameScreenTests : RestartableGame
{
    public GameScreenTests() : base(OrvelApp.Plinko) => Start(4);

    /// <summary>
    /// Looked up at each use, because a restart builds a new scene and a kept reference would point
    /// into the old one.
    /// </summary>
    private static GameControlGroup Controls => Scene.Find<GameControlGroup>()!;

    [Fact]
    public void ALockedBoardOpensForAVideoAndStaysOpen()
    {
        Run.Tap("Boards/12");
        Run.Step(10);
        // The tap and ten seconds of waiting are not enough: the board is selected only once the
        // video has been left with its Continue button.
        Assert.Equal(0, Controls.SelectionController.SelectedBoardIndex);
        Run.Tap("SampleAd/Continue");
        Run.Step(1);
        Assert.Equal(1, Controls.SelectionController.SelectedBoardIndex);
        Restart(4);
        Assert.Equal(1, Controls.SelectionController.SelectedBoardIndex);
        Assert.Equal(1, GameManager.Instance.Account.UnlockedBoardIndex);
    }

    [Fact]
    public void WithoutAdsTheControlsTakeTheRoomOfTheBanner()
    {
        float y = Controls.Object.WorldPosition.Y;
        new GemPurchasedEvent([new ProductItem(ProductType.RemoveAds, 1)], EconomyPlace.Purchase).Raise();
        Run.Step(0.1);
        // The y axis points up, so the controls move down by 170 into the room of the banner.
        Assert.Equal(y - 170, Controls.Object.WorldPosition.Y, 1);
        // The strip may be gone or merely inactive; the pattern yields null for both and fails
        // only on one that is still active.
        Assert.Null(Scene.Root.Child("BannerStrip") is { ActiveInTree: true } strip ? strip : null);
    }

    [Fact]
    public void ATooltipLeavesWhenAPopupCoversWhatItPointsAt()
    {
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args("Look here", Controls.Object, Tooltip.Placement.Top, 60));
        Run.Step(1);
        Assert.Single(Scene.FindAll<Tooltip>());
        Choose("Settings");
        Run.Step(0.5);
        Assert.Empty(Scene.FindAll<Tooltip>());
    }

    [Fact]
    public void EscapeClosesOnePopupAtATimeAndNeverTheGame()
    {
        Choose("Settings");
        Run.Step(0.5);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        // The first press closes the settings. The other two find nothing but the main menu, which
        // has to stay open.
        for (int i = 0; i < 3; i++)
        {
            Runtime.Current.Input.PressKey("Escape");
            Run.Step(0.3);
            Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
        }
    }

    [Fact]
    public void TheMenuShowsTheFeaturesThatExistAndFoldsInForAChoiceAPressElsewhereOrEscape()
    {
        ExpandableMenuButton menu = Scene.Find<ExpandableMenuButton>()!;
        // The entry must be there exactly when a template for the leaderboard is registered, so
        // the test holds with and without that feature.
        Assert.Equal(MenuTemplates.Has(MenuType.Leaderboard), menu.MenuItems.Any(static entry => entry.Name == "Leaderboard"));
        Choose("RemoveAds");
        Run.Step(0.5);
        Assert.Equal((false, MenuType.RemoveAds), (menu.IsOpen, CurrentMenu));
        Run.PressKey("Escape");
        Run.Step(0.5);
        foreach (Action elsewhere in new Action[] { () => Run.PressKey("Escape"), () => Run.Tap("Play") })
        {
            Run.Tap("HeaderMenu/Menu");
            Assert.True(menu.IsOpen);
            elsewhere();
            Assert.False(menu.IsOpen);
        }
        // The tap that folded the menu in also reached the play button: closing by a press
        // elsewhere does not swallow the press.
        Assert.Equal(1, Account.TotalPlayCount);
    }

    [Fact]
    public void WhoHasRemovedTheAdsIsToldSoInsteadOfBeingOfferedIt()
    {
        new GemPurchasedEvent([new ProductItem(ProductType.RemoveAds, 1)], EconomyPlace.Purchase).Raise();
        Choose("RemoveAds");
        Run.Step(0.5);
        Assert.Equal(MenuType.Main, CurrentMenu);
        Assert.Single(Scene.FindAll<Tooltip>());
    }

    [Theory]
    [InlineData(BestScorePanel.BestScoreType.Number, ">1,500<")]
    [InlineData(BestScorePanel.BestScoreType.Multiplier, ">x2.5<")]
    public void TheBestScoreOnlyRisesAndIsSeenBetweenRounds(BestScorePanel.BestScoreType type, string best)
    {
        // Hide the game's panel, so that only the test's panel stores a best score.
        Scene.Find<BestScorePanel>()!.Object.Active = false;
        SceneObject panel = Scene.Root.Add(BestScorePanel.Build(type));
        Assert.Equal(0, panel.Alpha);
        // The first round sets the best of 1,500 and x2.5. The second has a multiplier of 9 but
        // wins nothing, so it must not count, and the third is lower in both.
        foreach ((long win, float multiplier) in new[] { (1500L, 2.5f), (0, 9), (700, 2) })
            new FinishEvent(win, 0, multiplier, Scores: null).Raise();
        // A panel built after the restart can know the score only from what was stored.
        Restart();
        panel = Scene.Root.Add(BestScorePanel.Build(type));
        Assert.Equal(1, panel.Alpha);
        Assert.Contains(best, panel.Require<Label>().Text);
        Run.Tap("Play");
        Run.Step(0.3);
        Assert.Equal(0, panel.Alpha);
    }

    [Fact]
    public void ABigWinSlowsTimeForAMomentPaysNothingAndLeavesNoTraceWhenTheScreenGoes()
    {
        long before = Gems;
        WinShow.Play(EffectType.SlotBigWin, 5000, Vector2.Zero);
        Run.Step(0.3);
        Assert.True(Time.Scale < 0.5f);
        Run.Step(4);
        // The show is for the eye only: the 5000 is displayed but not added to the balance, and
        // time is back at full speed.
        Assert.Equal((1f, before), (Time.Scale, Gems));
        Assert.Empty(Scene.FindAll<VFX>());

        WinShow.Play(EffectType.SlotBigWin, 5000, Vector2.Zero);
        Run.Step(0.3);
        SceneObject screen = Scene.Find<BaseMenu>()!.Object;
        // The screen goes while time is still slowed, and another show is asked for while it is
        // inactive. If either left its slow motion behind, the whole game would stay slow.
        screen.Active = false;
        WinShow.Play(EffectType.SlotBigWin, 5000, Vector2.Zero);
        Run.Step(2);
        screen.Active = true;
        Assert.Equal(1, Time.Scale);
        Assert.Empty(Scene.FindAll<VFX>());
    }

    [Fact]
    public void GemsOutOfAPopupFlyOverItAndThoseOfTheGameUnderIt()
    {
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(0.5);
        WinShow.FlyGems(Controls.Object, 1);
        // Where the gems start decides their layer, not which menu is open: these come from the
        // controls and get no lift although the settings are on top.
        Assert.Null(Scene.Find<GemVFX>()!.Object.Parent!.Lift);
        // The first gem must be gone by now, or the next search would find it instead of the one
        // from the popup.
        Run.Step(1.5);
        WinShow.FlyGems(Scene.Find<SettingsMenu>()!.Object, 1);
        Assert.NotNull(Scene.Find<GemVFX>()!.Object.Parent!.Lift);
    }

    /// <summary>
    /// Pairs each popup with the gems its closing should add to the balance. It is 70 for the two
    /// that are given a reward, 0 for the rest.
    /// </summary>
    public static TheoryData<MenuType, long> Popups => new()
    {
        { MenuType.Settings, 0 },
        { MenuType.Store, 0 },
        { MenuType.RemoveAds, 0 },
        { MenuType.Rating, 0 },
        { MenuType.InfoBox, 0 },
        { MenuType.InsufficientBalance, 0 },
        { MenuType.RewardCollect, 70 },
        { MenuType.Result, 70 },
        { MenuType.LevelUp, 0 },
    };

    [Theory]
    [MemberData(nameof(Popups))]
    public void AnyPopupOpensOnceForTwoTapsAndEscapeLeavesItWithWhatWasWon(MenuType type, long won)
    {
        long before = GameManager.Instance.Account.SoftCurrencyBalance;
        object? argument = ArgumentOf(type);
        MenuManager.Navigate(type, argument);
        // The second call stands for a quick second tap. A popup opened twice would survive the
        // first Escape or pay its reward again.
        MenuManager.Navigate(type, argument);
        Run.Step(0.1);
        Assert.Equal(type, MenuManager.Service.CurrentMenu);
        // The second Escape comes with no popup left and must neither pay once more nor leave the
        // main menu.
        for (int i = 0; i < 2; i++)
        {
            Runtime.Current.Input.PressKey("Escape");
            Run.Step(1.5);
            Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
        }
        Assert.Equal(before + won, GameManager.Instance.Account.SoftCurrencyBalance);
        // A game that still takes the bet shows that no leftover popup blocks the button.
        Run.Tap("Play");
        Run.Step(0.1);
        Assert.Equal(before + won - Controls.CurrentBet, GameManager.Instance.Account.SoftCurrencyBalance);
    }

    private void Choose(string entry)
    {
        Run.Tap("HeaderMenu/Menu");
        // The entries need this time to unfold before one of them can be tapped.
        Run.Step(0.4);
        Run.Tap($"HeaderMenu/{entry}");
    }

    private static object? ArgumentOf(MenuType type)
    {
        // The two amounts differ so that the balance tells which was paid: Escape has to give the
        // plain 70, not the 140.
        var reward = new RewardArgs([new ProductItem(ProductType.Gem, 70)], [new ProductItem(ProductType.Gem, 140)], EconomyPlace.Play);
        return type switch
        {
            MenuType.InfoBox => new InfoBox.Args(
                OnAccepted: null,
                OnRejected: null,
                "NOTIFICATION_TITLE", "NOTIFICATION_DESCRIPTION", "NOTIFICATION_ACCEPT", "NOTIFICATION_REJECT"),
            MenuType.InsufficientBalance => new BaseRewardedFeatureMenu.Args(static () => { }, null),
            MenuType.RewardCollect => reward,
            MenuType.Result => new ResultMenuArgs(reward, 2, onRejected: null, isWin: true, onMenuShowCompleted: null, finishTemplate: null),
            MenuType.LevelUp => new LevelUpArgs(null),
            _ => null,
        };
    }
}
