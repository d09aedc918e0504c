// A booster popup grants its booster once, after the video has been watched.
using Orvel.App.Models;
using Orvel.Games.Quick.PenaltyShoot;
using Orvel.Games.Quick.ZezoveRevoved;
using Orvel.Meta.Boosters;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Builds booster popups from small test menus, registers each under a real menu type and plays
/// them through taps. One test looks at which character object is active and leaves by Reject. The
/// other sits through a sample ad and notes, at each grant, which menu was current. The nested
/// classes cover a character booster, a timed booster and one whose reward is a callback in its
/// Args. The game must be started and the template added before MenuManager navigates to the popup.
/// </summary>
public sealed class BoosterPopupTests() : RestartableGame(OrvelApp.Plinko)
{
    /// <summary>
    /// An index in the Args wins over the configured one, and an index out of range goes to the
    /// nearest end. With four characters, 7 shows D, the last one, and -1 shows A. With 1 asked and
    /// 2 configured, B must appear.
    /// </summary>
    [Theory]
    [InlineData(7, 0, "D")]
    [InlineData(1, 2, "B")]
    [InlineData(null, 2, "C")]
    [InlineData(null, -1, "A")]
    public void ThePopupShowsOneCharacterAndLeavesWithANo(int? asked, int configured, string shown)
    {
        Start(1);
        SceneObject[] characters = [new("A"), new("B"), new("C"), new("D")];
        MenuTemplates.Add(MenuType.Freeze, () => BoosterPopup.Build(new Menu(characters), "SHIELD.TITLE", AdPlaces.freeze_rewarded, SKColors.Teal, characters));
        GameConfigs.Instance.Character = configured;
        MenuManager.Navigate(MenuType.Freeze, asked is { } index ? new CharacterBoosterMenu.Args(index) : null);
        Run.Step(0.5);
        // Assert.Single fails both when no character is active and when two are, so the others
        // must be hidden as well.
        Assert.Equal(shown, Assert.Single(characters, static character => character.ActiveInTree).Name);
        Run.Tap("Freeze/Reject");
        Run.Step(0.5);
        Assert.Equal(MenuType.Main, CurrentMenu);
    }

    [Theory]
    [InlineData(MenuType.Freeze)]
    [InlineData(MenuType.GrowingBubble)]
    [InlineData(MenuType.RemoveCup)]
    public void AVideoClosesThePopupAndThenGrantsOnce(MenuType booster)
    {
        Start(8);
        List<MenuType> grantedIn = [];
        // Both subscriptions and the callback passed in the Args write to the same list. A booster
        // that granted twice, or by two of these routes, would leave two entries and fail the
        // comparison below.
        Observer.Instance.Get<FreezeStateChangedEvent>().Subscribe(_ => grantedIn.Add(CurrentMenu));
        Observer.Instance.Get<GrowingBubbleEarnedEvent>().Subscribe(_ => grantedIn.Add(CurrentMenu));
        BaseRewardedFeatureMenu menu = booster switch
        {
            MenuType.Freeze => new Menu([new("A")]),
            MenuType.GrowingBubble => new TimedMenu(),
            _ => new AskedMenu(),
        };
        MenuTemplates.Add(booster, () => BoosterPopup.Build(menu, "SHIELD.TITLE", AdPlaces.freeze_rewarded, SKColors.Teal, "crown"));
        MenuManager.Navigate(booster, new BaseRewardedFeatureMenu.Args(null, () => grantedIn.Add(CurrentMenu)));
        Run.Step(0.5);
        Run.Tap($"{booster}/Video");
        Run.Step(5);
        Run.Tap("SampleAd/Continue");
        Run.Step(0.2);
        // The one entry must be Main: the popup has closed by the time the grant arrives.
        Assert.Equal([MenuType.Main], grantedIn);
        CrashAndRestart();
        // Read after the crash, so the usage time must have reached the saved data. For the other
        // two boosters it has to be still zero.
        Assert.Equal(booster == MenuType.GrowingBubble, Account.GetUsage(GameConfigs.Instance.GrowingBubbleModel).LastUsageTime > 0);
    }

    private sealed class TimedMenu : BaseTimedFeatureMenu<GrowingBubbleFeatureModel, GrowingBubbleEarnedEvent>
    {
        public override MenuType MenuType => MenuType.GrowingBubble;
        protected override string DescriptionKey => "";
        protected override GrowingBubbleFeatureModel Config => Configs.GrowingBubbleModel;
    }

    private sealed class AskedMenu : BaseRewardedFeatureMenu<BaseRewardedFeatureMenu.Args>
    {
        public override MenuType MenuType => MenuType.RemoveCup;
        protected override string DescriptionKey => "";
    }

    private sealed class Menu(SceneObject[] characters) : CharacterBoosterMenu(characters)
    {
        public override MenuType MenuType => MenuType.Freeze;
        protected override string DescriptionKey => "";
        /// <summary>
        /// Raises the event that the video test listens to, which makes this grant visible there.
        /// </summary>
        protected override void Grant() => new FreezeStateChangedEvent(true).Raise();
    }
}
