// What the buttons and messages around a game's board ask of its screen.
namespace Orvel.Ui;

public interface IGameScreen
{
    /// <summary>It can play a round that a video brought; a table can't, and doesn't offer one.</summary>
    bool HasFreeRounds => true;

    /// <summary>A round is in progress.</summary>
    bool IsGameRunning { get; }

    void OnPlayButtonClick(bool isRewarded);

    void OnOtherGamesButtonClicked();

    void OnSettingsBtnClicked();

    void OnLeaderboardButtonClicked();

    void OnRemoveAdsBtnClicked();
}

public static class GameScreenButtons
{
    /// <summary>A click on the button calls the game's screen in which it stands.</summary>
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
