// Interface of a game's main screen, for the buttons and messages that all games share.
namespace Orvel.Ui;

public interface IGameScreen
{
    /// <summary>Whether players can use the free rounds that they earn with rewarded videos in this game. False for table games.</summary>
    bool HasFreeRounds => true;

    bool IsGameRunning { get; }

    void OnPlayButtonClick(bool isRewarded);

    void OnOtherGamesButtonClicked();

    void OnSettingsBtnClicked();

    void OnLeaderboardButtonClicked();

    void OnRemoveAdsBtnClicked();
}

public static class GameScreenButtons
{
    /// <summary>Makes a button call the game screen that it's on, e.g. <c>button.Calls(screen => screen.OnPlayButtonClick(false))</c>.</summary>
    public static SceneObject Calls(this SceneObject button, Action<IGameScreen> action)
    {
        button.Require<Button>().Clicked += () =>
        {
            if (button.FindAbove<IGameScreen>() is { } screen)
                action(screen);
        };
        return button;
    }
}
