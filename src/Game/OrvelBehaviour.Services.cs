// The part of OrvelBehaviour that accesses menus, leaderboards and other services which the App folder doesn't depend on.
using Orvel.Services.Leaderboards;
using Orvel.Ui;

namespace Orvel.App;

public abstract partial class OrvelBehaviour
{
    protected static LeaderboardManager LeaderboardManager => GameManager.Instance.LeaderboardManager;

    protected static bool IsRoundRunning =>
        ServiceManager.TryGet(out IMenuService? menus) && menus.GetMenu(MenuType.Main) is IGameScreen { IsGameRunning: true };

    /// <summary>
    /// True while the player can't see or reach the board, because a tutorial, another screen or another window is in front. Timed
    /// decisions and notices wait until the player returns.
    /// </summary>
    protected internal static bool IsPlayerAway => IsPlayerAwayFrom(MenuType.Main);

    /// <summary>True while the player can't see or reach this menu.</summary>
    protected static bool IsPlayerAwayFrom(MenuType menu) => !GameManager.IsApplicationFocus || IsTutorialActive || SystemPanel.IsOpen
        || (ServiceManager.TryGet(out IMenuService? menus) && (menus.IsNavigating || menus.CurrentMenu != menu));

    /// <summary>Pauses a tween while the player is away. Call it every frame.</summary>
    protected static void PauseWhileAway(Tween? tween, MenuType menu = MenuType.Main)
    {
        if (IsPlayerAwayFrom(menu))
            tween?.Pause();
        else if (tween is { IsOver: false })
            tween.Play();
    }
}
