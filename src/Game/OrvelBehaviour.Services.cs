// Part of OrvelBehaviour kept outside the `App` folder, which mustn't depend on the services used here.
using Orvel.Services.Leaderboards;
using Orvel.Ui;

namespace Orvel.App;

public abstract partial class OrvelBehaviour
{
    protected static LeaderboardManager LeaderboardManager => GameManager.Instance.LeaderboardManager;

    protected static bool IsRoundRunning =>
        ServiceManager.TryGet(out IMenuService? menus) && menus.GetMenu(MenuType.Main) is IGameScreen { IsGameRunning: true };

    /// <summary>True while a tutorial, a menu or another program covers the board.</summary>
    protected internal static bool IsPlayerAway => IsPlayerAwayFrom(MenuType.Main);

    /// <summary>True while a tutorial, another menu or another program is in front of this menu.</summary>
    protected static bool IsPlayerAwayFrom(MenuType menu) => !GameManager.IsApplicationFocus || IsTutorialActive || SystemPanel.IsOpen
        || (ServiceManager.TryGet(out IMenuService? menus) && (menus.IsNavigating || menus.CurrentMenu != menu));

    /// <summary>True if a popup wouldn't interrupt the player: the game's screen is in sight, and no round is running.</summary>
    protected static bool IsBetweenRounds => !IsRoundRunning && !IsPlayerAway;

    /// <summary>Call every frame: pauses the tween while something covers the menu.</summary>
    protected static void PauseWhileAway(Tween? tween, MenuType menu = MenuType.Main)
    {
        if (IsPlayerAwayFrom(menu))
            tween?.Pause();
        else if (tween is { IsOver: false })
            tween.Play();
    }
}
