/*
 * Runs small parts of the interface inside a whole game: experiment variants, a panel whose look
 * follows the remote configuration, swapped pictures, free gems and the automatic offer of a help.
 * Where the configuration matters, a test writes remote-config.json before it starts the game, or
 * rewrites it later and steps until the change has arrived. Otherwise the tests tap or raise
 * events themselves, and read the result from the scene, the account or the event log. Two nested
 * classes at the end stand in for real components, one counting its calls and one granting a
 * reward as it opens.
 */
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;
using static Orvel.Ui.Stating.BaseAbTestItem;

namespace Orvel.Game.Tests.Ui;

public sealed class SmallComponentTests() : RestartableGame(OrvelApp.Plinko)
{
    /// <summary>
    /// Both objects are active until the item is applied. A missing key gives variant A, 1 gives B,
    /// and 7, which has no variant, hides both. Manual leaves both visible, because nobody calls
    /// Apply.
    /// </summary>
    [Theory]
    [InlineData(TimeType.Enable, "{}", true, false)]
    [InlineData(TimeType.Created, """{ "look": 1 }""", false, true)]
    [InlineData(TimeType.ConfigSynced, """{ "look": 7 }""", false, false)]
    [InlineData(TimeType.Manual, """{ "look": 1 }""", true, true)]
    public void AnExperimentShowsTheVariantOfItsKeyAtItsTime(TimeType time, string config, bool showsA, bool showsB)
    {
        WriteFile("remote-config.json", config);
        Start(1);
        SceneObject a = new(), b = new();
        Scene.Root.Add(new SceneObject()).Add(new AbTestItem(time, "look") { States = { { AbTestUiState.A, a }, { AbTestUiState.B, b } } });
        Assert.Equal((showsA, showsB), (a.Active, b.Active));
    }

    [Fact]
    public void ANewPlayersExperimentWaitsForTheConfigurationOnceAndNotBeyondItsEnd()
    {
        // The unreadable file below is meant to cause an error, which would otherwise fail the
        // test.
        FailOnErrors = false;
        WriteFile("remote-config.json", "{ not yet");
        Start();
        Counted waiting = Add(), destroyed = Add();
        // Switching the item off and on must not make it wait twice, or it would be applied twice
        // once the file can be read. The destroyed one must stay at 0.
        waiting.Enabled = false;
        waiting.Enabled = true;
        destroyed.Object.Destroy();
        Assert.Equal(0, waiting.Applied);
        WriteFile("remote-config.json", "{}");
        Run.Step(10);
        Assert.Equal((1, 0), (waiting.Applied, destroyed.Applied));

        static Counted Add() => Scene.Root.Add(new SceneObject()).Add(new Counted());
    }

    [Fact]
    public void TheDesignOfThePanelChangesItsRelatedLooksAfterTheRound()
    {
        Start(1);
        SceneObject balls = Run.Find("Play").Child("Balls")!;
        Visitor.Begin(Run);
        WriteFile("remote-config.json", """{ "control_group_design": 1 }""");
        // The new design arrives while the round is still running, so the balls stay hidden until
        // it has ended.
        Run.StepUntil(static () => GameConfigs.Instance.ControlGroupDesign == 1);
        Assert.Equal((true, false), (Visitor.IsInRound, balls.Active));
        Run.StepUntil(() => balls.Active);
    }

    /// <summary>
    /// The globe is the picture at the time SwapImage is built, and the star is set afterwards. An
    /// unknown key keeps the star, or returns to the globe if resets is true. A blank key gives the
    /// globe even without it.
    /// </summary>
    [Theory]
    [InlineData("Pages/harbour", false, "Pages/harbour.landmark")]
    [InlineData("nowhere", false, "star")]
    [InlineData("nowhere", true, "globe")]
    [InlineData(" ", false, "globe")]
    public void AKeyShowsItsPictureOrLeavesTheLastOrTheFirst(string key, bool resets, string shown)
    {
        Launch();
        var image = new Image(Picture.Named("globe"));
        var swap = new SwapImage(image, SwapImageAssetType.Landmark) { ResetToDefaultOnFail = resets };
        image.Picture = Picture.Named("star");
        swap.Load(key);
        Assert.Equal(shown, image.Picture.Name);
    }

    [Fact]
    public void TheButtonOfTheOtherGamesIsReported()
    {
        Start(2);
        Run.Tap("OtherGames");
        Assert.Single(EventLog.Current.Lines, "main_lobby button_type=more_apps");
    }

    [Fact]
    public void OnlyTheStoresOwnVideoGivesItsFreeGems()
    {
        Start(7);
        Run.Tap("AddGems");
        Run.Step(0.5);
        // A completed video of another place must leave the store open and the gems as they are.
        new RewardedVideoCompleteEvent(new RewardedVideoShowCompleteArgs(StatusCode.Success, nameof(AdPlaces.main_lobby_free_play))).Raise();
        Run.Step(0.5);
        Assert.Equal(MenuType.Store, CurrentMenu);
        long gems = Gems;
        Run.Tap("FreeGems/Free");
        Run.Step(5);
        Run.Tap("SampleAd/Continue");
        Run.Step(1);
        Assert.Equal(MenuType.RewardCollect, CurrentMenu);
        // The reward menu is still open when the game restarts, so the gems must have been added
        // and stored before the player collects them.
        Restart();
        Assert.Equal(gems + GameConfigs.Instance.ProductList.Rewarded!.Item!.Value, Gems);
    }

    /// <summary>
    /// The threshold of 10 and the interval of 5 give offers at 10, 15 and 20 plays. Setup runs
    /// again before every play and must not upset that count.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { 10, 15, 20 })]
    [InlineData(false, new int[0])]
    public void AHelpIsOfferedAtItsUnlockAndThenEveryFewPlays(bool enabled, int[] offeredAt)
    {
        Start();
        MenuTemplates.Add(MenuType.RemoveCup, static () => MenuFrame.Popup(new Offer()));
        RewardedFeatureButton button = Scene.Root.Add(RewardedFeatureButton.Build(RewardedFeatureType.RemoveCup, "bomb")).Require<RewardedFeatureButton>();
        var config = new AutoPopupPlayCountFeatureModel { Enabled = enabled, PlayCountThreshold = 10, PlayCountInterval = 5 };
        List<int> earnedAt = [];
        Observer.Instance.Get<RewardedFeatureEarnedEvent>().Subscribe(_ => earnedAt.Add((int)Account.TotalPlayCount));
        for (int plays = 1; plays <= 20; plays++)
        {
            button.Setup(config, MenuType.RemoveCup);
            new PlayEvent(10, 0).Raise();
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, plays).Raise();
            button.SetButtonActive(true);
            Assert.Equal(enabled && plays >= 10, button.Object.Active);
            // The offer has already granted its reward when this returns true. Closing its menu
            // clears the way for the next one.
            if (button.ShowAutoPopup())
                MenuManager.ReturnPreviousMenu();
            Run.Step(0.3);
        }
        Assert.Equal(offeredAt, earnedAt);
    }

    private sealed class Counted() : BaseAbTestItem(TimeType.ConfigSynced, "look")
    {
        public int Applied { get; private set; }

        public override void Apply() => Applied++;
    }

    // Grants its reward as soon as it opens, as if its video had been watched.
    private sealed class Offer : BaseMenu
    {
        public override MenuType MenuType => MenuType.RemoveCup;

        protected override void OnAfterShow(object? param) => ((BaseRewardedFeatureMenu.Args)param!).OnRewardCompleted!();
    }
}
