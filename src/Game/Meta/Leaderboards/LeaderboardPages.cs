/*
 * Opens the leaderboard in various conditions as pages of a gallery. The pages share Open, which
 * waits for the configuration, runs an optional first action, navigates to the menu, waits for the
 * Ready state and runs an optional second action. Conditions that affect loading must be set in
 * the first action, because showing the menu starts a refresh at once. Popups open in the second,
 * when the ranking is there to lie below them.
 */
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Ui;

namespace Orvel.Meta.Leaderboards;

internal static class LeaderboardPages
{
    private static LeaderboardMenu Menu => (LeaderboardMenu)MenuManager.Service.GetMenu(MenuType.Leaderboard)!;

    [GalleryPage("leaderboard")]
    private static void Standings() => Open();

    [GalleryPage("leaderboard-podium")]
    private static void OnThePodium() => Open(static () => new PlayerDataUpdateRequestEvent(PlayerDataKeys.LeaderboardScore, 1_250_000L).Raise());

    /// <summary>
    /// The long answer time keeps the screen in Loading, so the wait for Ready goes on and the page
    /// passes no second action.
    /// </summary>
    [GalleryPage("leaderboard-loading")]
    private static void Loading() => Open(static () => CloudLeaderboards.Current.AnswerTime = 3600);

    [GalleryPage("leaderboard-offline")]
    private static void Offline() => Open(static () => Connectivity.IsReachable = false);

    [GalleryPage("leaderboard-unavailable")]
    private static void Unavailable() => Open(static () => CloudAuthentication.Current.Expire());

    [GalleryPage("leaderboard-failed")]
    private static void Failed() => Open(static () => CloudLeaderboards.Current.FailingRequests = 2);

    [GalleryPage("leaderboard-reload")]
    private static void Reload() => Open(then: static () => Menu.OfferReload());

    [GalleryPage("leaderboard-profile")]
    private static void Profile() => Open(then: static () => Menu.ShowEditProfile());

    [GalleryPage("leaderboard-flags")]
    private static void FlagSelection() => Open(then: static () => Menu.OnFlagSelectionButtonClick());

    [GalleryPage("leaderboard-tutorial")]
    private static void TutorialPage() => Tutorial.TutorialPages.Start(TutorialType.Leaderboard);

    private static void Open(Action? before = null, Action? then = null) => OpenAsync(before, then).Forget("a page of the gallery");

    private static async Task OpenAsync(Action? before, Action? then)
    {
        await Frame.Until(static () => GameManager.Instance.LeaderboardManager.IsConfigReady);
        before?.Invoke();
        MenuManager.Navigate(MenuType.Leaderboard);
        // The current menu is checked first, so the state is read only once the leaderboard is
        // showing.
        await Frame.Until(static () => MenuManager.Service.CurrentMenu == MenuType.Leaderboard && Menu.State == LeaderboardMenu.States.Ready);
        then?.Invoke();
    }
}
