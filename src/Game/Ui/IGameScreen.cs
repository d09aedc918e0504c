// Actions that a game's screen runs for buttons common to all games, such as Settings.
namespace Orvel.Ui;

public interface IGameScreen
{
    /// <summary>Whether free rounds from rewarded videos can be played in this game.</summary>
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
    /// <summary>Makes a tap on the button run an action on the game screen that contains it.</summary>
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
