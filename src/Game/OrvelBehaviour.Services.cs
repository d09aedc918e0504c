// What the components of every layer reach of the services that stand above their base.
using Orvel.Services.Leaderboards;
using Orvel.Ui;

namespace Orvel.App;

public abstract partial class OrvelBehaviour
{
    protected static LeaderboardManager LeaderboardManager => GameManager.Instance.LeaderboardManager;

    /// <summary>A round is in progress on the game's board.</summary>
    protected static bool IsRoundRunning => ServiceManager.TryGet(out IMenuService? menus) && menus.GetMenu(MenuType.Main) is IGameScreen { IsGameRunning: true };

    /// <summary>
    /// The player can't see or reach the board: a lesson or a screen lies over it, or he has left the window. What he has to decide
    /// in time waits until he is back, and so does what he hears of it.
    /// </summary>
    protected internal static bool IsPlayerAway => IsPlayerAwayFrom(MenuType.Main);

    /// <summary>The same for a popup, which is itself a screen that lies over the board.</summary>
    protected static bool IsPlayerAwayFrom(MenuType menu) => !GameManager.IsApplicationFocus || IsTutorialActive || SystemPanel.IsOpen
        || (ServiceManager.TryGet(out IMenuService? menus) && (menus.IsNavigating || menus.CurrentMenu != menu));

    /// <summary>Called in every frame, it lets a tween stand still while the player is away.</summary>
    protected static void WaitForPlayer(Tween? tween, MenuType menu = MenuType.Main)
    {
        if (IsPlayerAwayFrom(menu))
            tween?.Pause();
        else if (tween is { IsOver: false })
            tween.Play();
    }
}
