// The leaderboard screen: loads the ranking, and switches between the ranking, the player's profile and error messages.
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Services.Leaderboards;
using Orvel.Ui;
using Orvel.Ui.Scrolling;

namespace Orvel.Meta.Leaderboards;

public sealed partial class LeaderboardMenu : BaseMenu, IInfinityScrollReloader
{
    private const float ScrollToPlayerSeconds = 2, BottomPinSlack = 20;

    private readonly Timer _cooldownTimer;
    private IReadOnlyList<LeaderboardEntry> _entries = [];
    /// <summary>
    /// Index of the player in _entries, or -1 while there is no ranking or the player is not in it.
    /// </summary>
    private int _currentPlayerIndex = -1;
    /// <summary>
    /// Set when a flag is confirmed, so that closing the profile loads the ranking again; each
    /// refresh clears it.
    /// </summary>
    private bool _hasNewFlag;
    /// <summary>
    /// The remote values last seen, against which OnConfigChanged compares.
    /// </summary>
    private string _configSeen = "";

    // Number of the latest refresh, used to ignore the results of earlier ones.
    private int _refresh;

    public enum States { Loading = 0, Ready = 1, Reload = 2, Unavailable = 3, EditProfile = 4, FlagSelection = 5, Offline = 6 }

    public override MenuType MenuType => MenuType.Leaderboard;

    public States State => _states.State;

    /// <summary>
    /// Joins all values into one string, so that one comparison finds a change in any of them.
    /// </summary>
    private static string RemoteValues => string.Concat(RemoteConfigService.Current.AllValues);

    public static void Register()
    {
        MenuTemplates.Add(MenuType.Leaderboard, static () => new LeaderboardMenu().Object);
        ScreenButtons.Add(MenuEntry.Leaderboard, LeaderboardButton.Build);
    }

    /// <summary>
    /// Clears the screen, waits for the configuration, sends the score, fetches the boards and
    /// shows the result. Several calls can overlap, so each takes a number and drops its result if
    /// the number is no longer the latest.
    /// </summary>
    public async Task UpdateViewAsync(bool forceFetch)
    {
        int refresh = ++_refresh;
        // Emptied before any waiting, so that BackToStandings can tell from the empty list that
        // this refresh never finished, and start another.
        _entries = [];
        _currentPlayerIndex = -1;
        _hasNewFlag = false;
        _failure.Active = false;
        _infinityScroll.Setup(_currentPlayerIndex, 0, ascendingIndexTopToBottom: true);
        _podium.Show(_entries);
        SetState(Connectivity.IsReachable ? States.Loading : States.Offline);
        if (State == States.Offline)
            return;
        // Also ends when a newer refresh has begun, so an outdated one does not keep waiting for
        // the configuration.
        await Frame.Until(() => LeaderboardManager.IsConfigReady || refresh != _refresh, Lifetime);
        // The score is sent before the fetch, so that the fetched ranking can include it.
        await LeaderboardManager.SetPlayerScoreAsync(Account.LeaderboardScore);
        await LeaderboardManager.Fetch(forceFetch);
        if (refresh != _refresh)
            return;
        // Only the first board is used. An empty list and a board that is not available both lead
        // to the Unavailable state.
        if (LeaderboardManager.Boards is [{ IsAvailable: true } board, ..])
            ShowStandings(board);
        else
            SetState(States.Unavailable);
    }

    /// <summary>The player's own row, in the list or pinned to its edge; null if neither is visible.</summary>
    public LeaderboardListItem? GetPlayerRow()
    {
        // A pinned row goes first, because it is active only while it stands in for the row in the
        // list.
        LeaderboardListItem? pinned = Array.Find(_stickyItems, static item => item.IsActive);
        if (pinned != null || !_infinityScroll.IsActive)
            return pinned;
        return _infinityScroll.GetItem(_currentPlayerIndex)?.Get<LeaderboardListItem>();
    }

    /// <summary>
    /// Called by the scroll view to fill a row with the entry at an index. Only the player's row is
    /// bound to its index; a row that now shows someone else must be unbound.
    /// </summary>
    public void Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity)
    {
        var row = (LeaderboardListItem)baseItem;
        row.Load(_entries[index], ShowEditProfile);
        if (row.IsCurrentPlayer)
            row.Bind(index);
        else
            row.Unbind();
    }

    public override void OnBackPressed()
    {
        // Goes back one level at a time: from the flags to the profile, from the profile or the
        // reload question to the standings, and otherwise out of the screen.
        Action back = State switch
        {
            States.FlagSelection => OnCancelFlagSelectionButtonClick,
            States.EditProfile => OnCloseProfileButtonClick,
            States.Reload => OnDontReloadButtonClick,
            _ => ReturnPreviousMenu,
        };
        back();
    }

    internal void ShowEditProfile() => SetState(States.EditProfile);

    internal void OnFlagSelectionButtonClick()
    {
        SetState(States.FlagSelection);
        _flagSelectionController.Prepare();
    }

    internal void OfferReload()
    {
        // Makes a running refresh outdated, or its result would replace the question with the
        // standings.
        _refresh++;
        SetState(States.Reload);
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        // Taken before listening starts, so that only changes made while the screen is open lead
        // to the reload question.
        _configSeen = RemoteValues;
        RemoteConfigManager.OnConfigChanged += OnConfigChanged;
        Subscribe<PlayerDataUpdateRequestEvent>(OnSetInformation);
        ShowCountdown(LeaderboardManager.Boards is [var board, ..] ? board : null);
        Refresh();
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        RemoteConfigManager.OnConfigChanged -= OnConfigChanged;
        Unsubscribe<PlayerDataUpdateRequestEvent>(OnSetInformation);
        _cooldownTimer.Stop();
        // Results that arrive after hiding are then ignored.
        _refresh++;
    }

    /// <summary>
    /// The next opening then starts with Loading instead of a popup left open. It also means that a
    /// Ready state belongs to the current opening.
    /// </summary>
    protected override void OnAfterHide() => SetState(States.Loading);

    private void Refresh(bool forceFetch = false) => UpdateViewAsync(forceFetch).Forget("the standings");

    /// <summary>
    /// Changes state through one place, so that the tutorial stops in states where it cannot go on.
    /// Loading, Ready and EditProfile let it continue.
    /// </summary>
    private void SetState(States state)
    {
        _states.State = state;
        if (state is not (States.Loading or States.Ready or States.EditProfile))
            StopOwnTutorial();
    }

    // Stops the leaderboard's tutorial, which would wait forever for the player's row if there is no ranking.
    private static void StopOwnTutorial()
    {
        if (IsTutorialActive && TutorialService.CurrentTutorial is { TutorialType: TutorialType.Leaderboard } tutorial)
            TutorialService.StopTutorial(tutorial);
    }

    private void ShowStandings(Leaderboard board)
    {
        _entries = board.LeaderboardEntries;
        _currentPlayerIndex = _entries.ToList().FindIndex(static entry => entry.IsCurrentPlayer);
        // A ranking with a single entry of negative rank counts as failed, and shows the notice
        // with the retry button.
        _failure.Active = _entries is [{ Rank: < 0 }];
        SetState(States.Ready);
        ShowCountdown(board);
        _podium.Show(_entries);
        // Both pinned rows get the board's own entry for the player, so they do not depend on the
        // index found above.
        foreach (LeaderboardListItem item in _stickyItems)
            item.Load(board.CurrentPlayerEntry, ShowEditProfile);
        _infinityScroll.Setup(
            _currentPlayerIndex,
            _entries.Count,
            ascendingIndexTopToBottom: true,
            LeaderboardListItem.Height,
            LeaderboardListItem.Height - BottomPinSlack);
        if (_failure.Active || _currentPlayerIndex < 0)
            StopOwnTutorial();
    }

    private void ShowCountdown(Leaderboard? board)
    {
        _cooldownTimer.Stop();
        // Milliseconds to the next reset, such as 5,400,000 for 90 minutes. With no board, one
        // that does not recur or a reset already past, it is zero or less and the countdown is
        // hidden.
        double remaining = board is { IsRecursive: true } ? (board.NextReset - Time.UtcNow).TotalMilliseconds : 0;
        _countdown.Active = remaining > 0;
        if (remaining > 0)
            _cooldownTimer.Start(remaining);
    }

    private void OnConfigChanged(object? sender, EventArgs change)
    {
        // OnConfigChanged is also raised when nothing has changed, so compare the values.
        if (_configSeen == RemoteValues)
            return;
        // Stored before asking, so the same change asks only once.
        _configSeen = RemoteValues;
        OfferReload();
    }

    private void OnSetInformation(PlayerDataUpdateRequestEvent update)
    {
        // A newly set name forces a fetch. Other keys are ignored, so a new flag waits until the
        // profile is closed.
        if (update.Key == PlayerDataKeys.IsNameSet)
            Refresh(true);
    }

    private void OnReloadButtonClick() => Refresh();

    private void OnDontReloadButtonClick() => BackToStandings();

    private void OnCloseProfileButtonClick() => BackToStandings();

    /// <summary>
    /// Returns without loading if the ranking is still valid. A new flag, or a refresh that was cut
    /// off and left no entries, needs a new load.
    /// </summary>
    private void BackToStandings()
    {
        if (_hasNewFlag || _entries.Count == 0)
            Refresh();
        else
            SetState(States.Ready);
    }

    private void OnStickyItemClick() => _infinityScroll.SetScrollAnimated(_currentPlayerIndex, ScrollToPlayerSeconds);

    private void OnCancelFlagSelectionButtonClick() => ShowEditProfile();

    /// <summary>
    /// Raises the new country code, then returns to the profile, which is still open, and updates
    /// the flag there. The ranking follows when BackToStandings sees _hasNewFlag.
    /// </summary>
    private void OnConfirmFlagSelection()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.CountryCode, _flagSelectionController.SelectedCountryCode).Raise();
        _hasNewFlag = true;
        ShowEditProfile();
        _editProfileController.ApplyFlag();
    }
}
