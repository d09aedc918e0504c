// One leaderboard, with its season, the rows fetched last, and the player's submitted score.
namespace Orvel.Services.Leaderboards;

public sealed class Leaderboard : IDisposable
{
    /// <summary>Wait after a season's end, because the cloud may not have the next season at once.</summary>
    public static readonly TimeSpan ResetGrace = TimeSpan.FromSeconds(30);

    private readonly ILeaderboardService _leaderboardService;
    private readonly int _topPlayerCount, _rangePlayerCount;
    private readonly long _checkIntervalMs;
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private readonly CancellationToken _token;
    private bool _hasVersion;
    private string? _versionId;
    private DateTime _versionReadAt;

    // Incremented when the rows must be fetched again, for example because of a new score.
    private int _revision;

    // Value of _revision when the current rows were requested; -1 if that failed.
    private int _fetchedRevision = -1;

    private double _lastRefreshedTime;

    // Country sent with the last score; null if the score must be sent again.
    private string? _lastSubmittedCountryCode;

    public Leaderboard(string boardId, long checkIntervalMs = 60_000, int topPlayerCount = 100, int rangePlayerCount = 10)
    {
        _checkIntervalMs = checkIntervalMs;
        _topPlayerCount = topPlayerCount;
        _rangePlayerCount = rangePlayerCount;
        _token = _cancellationTokenSource.Token;
        _leaderboardService = LeaderboardServiceFactory.Instance.CreateService(LeaderboardServiceType.Skyra, boardId);
        _leaderboardService.OnInitializeStateChanged += OnServiceInitializedStateChanged;
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Subscribe(OnPlayerDataUpdated);
    }

    /// <summary>If several leaderboards share the player's score, only one may reset it for a new season.</summary>
    public bool CanResetAccountScore { get; init; } = true;

    public bool IsAvailable => _leaderboardService.IsInitialized && _hasVersion;

    /// <summary>The player's own row, or a blank one if it wasn't fetched.</summary>
    public LeaderboardEntry CurrentPlayerEntry { get; private set; } = new();

    public IReadOnlyList<LeaderboardEntry> LeaderboardEntries { get; private set; } = [];
    public double LastRefreshedUserScore { get; private set; }
    public DateTime NextReset { get; private set; }

    /// <summary>True if seasons recur, each starting with an empty leaderboard; null until the cloud has answered.</summary>
    public bool? IsRecursive { get; private set; }

    private static AccountViewModel Account => GameManager.Instance.Account;
    private bool IsSeasonOver => IsRecursive == true && NextReset <= Time.UtcNow;

    // If the system clock was set back, the season that was read may not have begun yet.
    private bool IsClockSetBack => Time.UtcNow < _versionReadAt;

    /// <summary>Looks for a new season; returns true if it resets the player's score.</summary>
    public async Task<bool> SyncIfNeed()
    {
        await _leaderboardService.InitializeAsync(_token);
        bool isDue = IsRecursive == null || IsClockSetBack || IsSeasonOver && NextReset + ResetGrace < Time.UtcNow;
        if (!_leaderboardService.IsInitialized || !isDue || await _leaderboardService.GetLeaderboardVersions() is not { } versions)
            return false;
        NextReset = versions.NextReset;
        IsRecursive = versions.NextReset != default;
        _hasVersion = true;
        _versionReadAt = Time.UtcNow;
        if (_versionId != versions.VersionId)
        {
            _versionId = versions.VersionId;
            _revision++;
            _lastSubmittedCountryCode = null;
        }
        if (!CanResetAccountScore || Account.LeaderboardVersionID == versions.VersionId)
            return false;
        new LeaderboardResetEvent(versions.VersionId).Raise();
        return true;
    }

    public async Task Fetch(bool forceFetch = false)
    {
        await SyncIfNeed();
        bool isDue = _fetchedRevision != _revision || Time.Real > _lastRefreshedTime + _checkIntervalMs / 1000.0;
        if (!IsAvailable || !forceFetch && !isDue)
            return;
        int revision = _revision;
        List<LeaderboardEntry> entries = await _leaderboardService.FetchPlayers(_topPlayerCount, _rangePlayerCount, _token);
        LeaderboardEntry? playerEntry = entries.Find(static entry => entry.IsCurrentPlayer);
        // A negative rank means the fetch failed: try again at the next call.
        _fetchedRevision = playerEntry is { Rank: < 0 } ? -1 : revision;
        _lastRefreshedTime = Time.Real;
        CurrentPlayerEntry = playerEntry ?? new LeaderboardEntry();
        if (playerEntry != null)
            new LeaderboardRankChangedEvent(playerEntry).Raise();
        LeaderboardEntries = entries;
    }

    public async Task SetPlayerScoreAsync(double score)
    {
        string code = Account.CountryCode.ToLowerInvariant();
        bool isUnchanged = Math.Abs(LastRefreshedUserScore - score) < 0.1f && code == _lastSubmittedCountryCode;
        if (!IsAvailable || !IsSeasonOver && !IsClockSetBack && isUnchanged)
            return;
        string? season = _versionId;
        await SyncIfNeed();
        // Never submit the score of one season to the leaderboard of the next.
        if (IsSeasonOver)
            return;
        LastRefreshedUserScore = season == _versionId ? score : 0;
        _lastSubmittedCountryCode = code;
        _revision++;
        LeaderboardSubmissionResult result =
            await _leaderboardService.SetPlayerScoreAsync(LastRefreshedUserScore, new() { [LeaderboardEntry.FlagKey] = code }, _token);
        if (!result.Success)
            _lastSubmittedCountryCode = null;
    }

    public void Dispose()
    {
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Unsubscribe(OnPlayerDataUpdated);
        _leaderboardService.OnInitializeStateChanged -= OnServiceInitializedStateChanged;
        _leaderboardService.Dispose();
        _cancellationTokenSource.Cancel();
        _cancellationTokenSource.Dispose();
    }

    // Fetches the rows again after the player's name has changed, because they still show the old one.
    private void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (update.Key == PlayerDataKeys.IsNameSet)
            _revision++;
    }

    private void OnServiceInitializedStateChanged(bool initialized)
    {
        if (initialized)
            return;
        IsRecursive = null;
        _hasVersion = false;
        NextReset = default;
    }
}
