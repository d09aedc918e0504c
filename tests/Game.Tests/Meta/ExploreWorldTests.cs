// Each newly unlocked city is revealed to the player, even if they leave early.
using Orvel.App.Cities;
using Orvel.Meta.Cities;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Raises the player's level and opens the city screen for different lengths of time, to see how
/// many cards have unlocked and whether a reveal cut short is played again. The constructor
/// registers the screen, which has to happen before Open navigates to it.
/// </summary>
public sealed class ExploreWorldTests : RestartableGame
{
    public ExploreWorldTests() : base(OrvelApp.Dice)
    {
        Start();
        ExploreWorldMenu.Register();
    }

    private static ICityService Cities => ServiceManager.Get<ICityService>();
    private static int OpenCards => Scene.FindAll<CityCardView>().Count(static card => card.IsUnlocked);

    [Fact]
    public void EveryShippedCityHasItsPictures()
    {
        // A picture's name is the city's asset key, a dot and the kind. The name is also the
        // failure message, so the missing picture is told.
        foreach (string city in Cities.Cities.Select(static model => model.RemoteAssetKey))
            foreach (string kind in (string[])["background", "visual", "landmark"])
                Assert.True(Picture.Exists($"{city}.{kind}"), $"{city}.{kind}");
    }

    [Fact]
    public void NewCitiesOpenOneByOneAndAgainForWhoLeavesEarly()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, Cities.Cities[2].UnlockLevel).Raise();
        Open(2);
        Assert.Equal(2, OpenCards);
        Run.PressKey("Escape");
        Run.Step(5);
        // Two cards were open, yet index 1 is still pending after the early exit. The next visit
        // therefore begins again with one open card.
        Assert.Equal((MenuType.Main, 1), (CurrentMenu, Cities.FirstPendingUnlockIndex));

        Open(0.3);
        Assert.Equal(1, OpenCards);
        Run.Step(4);
        Assert.Equal((3, false), (OpenCards, Cities.HasPendingUnlock));
        Run.Tap("City2/Play");
        Run.Step(1);
        Assert.Equal((MenuType.Main, 2), (CurrentMenu, Cities.SelectedIndex));

        Open(0.3);
        Assert.Equal(0.6f, Scene.Root.Child("ExploreWorld")!.Find<ScrollView>()!.VerticalPosition, 0.01f);
        // The level was set to that of index 2, so the city after it can't be played.
        Assert.False(Scene.Root.Child("City3")!.Find<Button>()!.Interactable);
    }

    private void Open(double seconds)
    {
        MenuManager.Navigate(MenuType.ExploreWorld);
        Run.Step(seconds);
    }
}
