// One board: keeps the player's score and flag on it, notices a new season, and holds the rows that were fetched last.
namespace Orvel.Services.Leaderboards;

public sealed class Leaderboard : IDisposable
{
    /// <summary>So long after a season's end the cloud is asked for the next.</summary>
    public static readonly TimeSpan ResetGrace = TimeSpan.FromSeconds(30);

    private readonly ILeaderboardService _leaderboardService;
    private readonly int _topPlayerCount, _rangePlayerCount;
    private readonly long _checkIntervalMs;
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private readonly CancellationToken _token;
    private bool _hasVersion;
    private string? _versionId;
    private DateTime _versionReadAt;

    // Null: the next fetch is due, and the next score is sent whatever it is.
    private double? _lastRefreshedTime;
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

    /// <summary>The account has one score, so only one board's seasons may set it back.</summary>
    public bool LeadsSeasons { get; init; } = true;

    public bool IsAvailable => _leaderboardService.IsInitialized && _hasVersion;

    /// <summary>A blank one while the rows lack the player.</summary>
    public LeaderboardEntry CurrentPlayerEntry { get; private set; } = new();

    public IReadOnlyList<LeaderboardEntry> LeaderboardEntries { get; private set; } = [];
    public double LastRefreshedUserScore { get; private set; }
    public DateTime NextReset { get; private set; }

    /// <summary>Whether the board has seasons; null until that is known.</summary>
    public bool? IsRecursive { get; private set; }

    private static AccountViewModel Account => GameManager.Instance.Account;
    private bool IsSeasonOver => IsRecursive == true && NextReset <= Time.UtcNow;

    // The season that was read may not have begun yet.
    private bool IsClockSetBack => Time.UtcNow < _versionReadAt;

    /// <summary>True when a new season was found and announced.</summary>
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
            (_versionId, _lastRefreshedTime, _lastSubmittedCountryCode) = (versions.VersionId, null, null);
        if (!LeadsSeasons || Account.LeaderboardVersionID == versions.VersionId)
            return false;
        new LeaderboardResetEvent(versions.VersionId).Raise();
        return true;
    }

    public async Task Fetch(bool forceFetch = false)
    {
        await SyncIfNeed();
        if (!IsAvailable || !forceFetch && Time.Real <= _lastRefreshedTime + _checkIntervalMs / 1000.0)
            return;
        List<LeaderboardEntry> entries = await _leaderboardService.FetchPlayers(_topPlayerCount, _rangePlayerCount, _token);
        LeaderboardEntry? own = entries.Find(static entry => entry.IsCurrentPlayer);
        // What has failed is asked for again at the next call.
        _lastRefreshedTime = own is { Rank: < 0 } ? null : Time.Real;
        CurrentPlayerEntry = own ?? new LeaderboardEntry();
        if (own != null)
            new LeaderboardRankChangedEvent(own).Raise();
        LeaderboardEntries = entries;
    }

    public async Task SetPlayerScoreAsync(double score)
    {
        string code = Account.CountryCode.ToLowerInvariant();
        if (!IsAvailable || !IsSeasonOver && !IsClockSetBack && Math.Abs(LastRefreshedUserScore - score) < 0.1f && code == _lastSubmittedCountryCode)
            return;
        string? season = _versionId;
        await SyncIfNeed();
        // What was won in one season never stands on the next one's board.
        if (IsSeasonOver)
            return;
        (LastRefreshedUserScore, _lastSubmittedCountryCode) = (season == _versionId ? score : 0, code);
        _lastRefreshedTime = null;
        LeaderboardSubmissionResult result = await _leaderboardService.SetPlayerScoreAsync(LastRefreshedUserScore, new() { [LeaderboardEntry.FlagKey] = code }, _token);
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

    // The rows at hand still show the old name.
    private void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (update.Key == PlayerDataKeys.IsNameSet)
            _lastRefreshedTime = null;
    }

    private void OnServiceInitializedStateChanged(bool initialized)
    {
        if (!initialized)
            (IsRecursive, _hasVersion, NextReset) = (null, false, default);
    }
}
