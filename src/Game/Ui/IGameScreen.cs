// What the buttons and messages around a game's board need to know and call on its main screen.
namespace Orvel.Ui;

public interface IGameScreen
{
    /// <summary>Whether the game can play free rounds, which are earned by videos. Table games can't, so they don't offer any.</summary>
    bool HasFreeRounds => true;

    /// <summary>Whether a round is in progress.</summary>
    bool IsGameRunning { get; }

    void OnPlayButtonClick(bool isRewarded);

    void OnOtherGamesButtonClicked();

    void OnSettingsBtnClicked();

    void OnLeaderboardButtonClicked();

    void OnRemoveAdsBtnClicked();
}

public static class GameScreenButtons
{
    /// <summary>Makes a click on the button call the game's screen that contains it.</summary>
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
