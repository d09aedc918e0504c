// Reads and updates one leaderboard in the cloud, and returns an empty or default result if a request fails.
using Newtonsoft.Json;
using Orvel.Platform;

namespace Orvel.Services.Leaderboards;

/// <summary>
/// Keeps a connection state that follows the player's sign-in: InitializeAsync listens for its
/// loss, and OnSignInLost then clears IsInitialized, which raises OnInitializeStateChanged.
/// Fetching and submitting call InitializeAsync first, so they reconnect after a new sign-in, while
/// GetLeaderboardVersions leaves that to its caller. ReadAsync turns cloud rows into entries or, on
/// failure, into one row for the player with rank -1. Cancellation isn't treated as a failure and
/// reaches the caller.
/// </summary>
public sealed class SkyraLeaderboardService(string boardId) : ILeaderboardService
{
    private readonly string _boardId = boardId ?? throw new ArgumentNullException(nameof(boardId));
    private readonly CloudAuthentication _authentication = CloudAuthentication.Current;
    private string _playerId = "";

    public event Action<bool>? OnInitializeStateChanged;

    public bool IsInitialized
    {
        get;
        private set
        {
            // Raises the event only on a real change, so a sign-in that expires and is then signed
            // out is reported once.
            if (field == value)
                return;
            field = value;
            OnInitializeStateChanged?.Invoke(value);
        }
    }

    private static CloudLeaderboards Cloud => CloudLeaderboards.Current;

    public async Task<ILeaderboardService> InitializeAsync(CancellationToken token)
    {
        if (IsInitialized)
            return this;
        if (!_authentication.IsSignedIn)
        {
            Log.Warning("The cloud leaderboard needs the cloud authentication: the player must sign in through it first.");
            return this;
        }
        // Removes the handlers of an earlier connection, which stay attached after a lost sign-in,
        // so that they are never attached twice.
        StopListening();
        _authentication.Expired += OnSignInLost;
        _authentication.SignedOut += OnSignInLost;
        // Set before IsInitialized, because that raises the event, and rows are matched to the
        // player by this id.
        _playerId = _authentication.PlayerId;
        IsInitialized = true;
        await Frame.Next(token);
        return this;
    }

    public async Task<List<LeaderboardEntry>> FetchPlayers(int topPlayerCount, int rangePlayerCount, CancellationToken token)
    {
        await InitializeAsync(token);
        List<LeaderboardEntry> rows = await ReadAsync(Cloud.GetScoresAsync(_boardId, 0, topPlayerCount));
        rows = rows.Count == 0 ? [CreateDefaultEntry()] : [.. rows.DistinctBy(static row => row.PlayerId).OrderBy(static row => row.Rank)];
        // The default row counts as the player's, so a failed or empty first request ends here
        // without a second one. Otherwise, with top ranks 0 to 2, a player at rank 4 and a range
        // of 2, the second request brings ranks 2 to 6; the repeated rank 2 is dropped, leaving 0
        // to 6.
        if (rows.Exists(static row => row.IsCurrentPlayer))
            return rows;
        // Add the rows around the player, some of which may be there already.
        return [.. rows.UnionBy(await ReadAsync(Cloud.GetPlayerRangeAsync(_boardId, rangePlayerCount)), static row => row.PlayerId)];
    }

    public async Task<LeaderboardSubmissionResult> SetPlayerScoreAsync(double score, Dictionary<string, string>? metadata, CancellationToken token)
    {
        await InitializeAsync(token);
        try
        {
            return new LeaderboardSubmissionResult { Success = true, NewRank = (await Cloud.AddPlayerScoreAsync(_boardId, score, metadata)).Rank };
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            HandleExceptions(error);
            // NewRank stays 0 here, which is also the rank of first place, so callers must check
            // Success first.
            return new LeaderboardSubmissionResult { ErrorMessage = error.Message };
        }
    }

    public async Task<LeaderboardVersions?> GetLeaderboardVersions()
    {
        try
        {
            return await Cloud.GetVersionsAsync(_boardId);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            HandleExceptions(error);
            // Null makes Leaderboard.SyncIfNeed keep the season it knows and ask again at a later
            // call.
            return null;
        }
    }

    public void Dispose() => StopListening();

    private static void HandleExceptions(Exception error)
    {
        // A missing leaderboard, or a connection that timed out or was cancelled, isn't logged;
        // other errors are.
        bool isExpected = error is LeaderboardException { Reason: LeaderboardExceptionReason.LeaderboardNotFound }
            or HttpRequestException { InnerException: TimeoutException or OperationCanceledException };
        if (!isExpected)
            EventLog.Current.Write($"exception {error}");
    }

    private static Dictionary<string, string> ReadMetadata(string? text)
    {
        // Bad text costs only this row its metadata; an exception leaving here would make
        // ReadAsync give up the whole list.
        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, string>>(text ?? "") ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static string NameOrDefault(string? name) => string.IsNullOrEmpty(name) ? ILeaderboardService.DefaultPlayerName : name;

    private async Task<List<LeaderboardEntry>> ReadAsync(Task<IReadOnlyList<ScoreRecord>> request)
    {
        try
        {
            return [.. (await request).Select(ConvertSkyraScoreToEntry)];
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            HandleExceptions(error);
            return [CreateDefaultEntry()];
        }
    }

    /// <summary>
    /// Cuts the name at the first #, so "Ann#1234" becomes "Ann". The default name is put in before
    /// that, because a null name can't be split.
    /// </summary>
    private LeaderboardEntry ConvertSkyraScoreToEntry(ScoreRecord record) => new()
    {
        PlayerId = record.PlayerId,
        PlayerName = NameOrDefault(record.PlayerName).Split('#')[0],
        Score = record.Score,
        Rank = record.Rank,
        LastUpdated = record.UpdatedTime,
        Metadata = ReadMetadata(record.Metadata),
        IsCurrentPlayer = record.PlayerId == _playerId,
    };

    private LeaderboardEntry CreateDefaultEntry() =>
        new() { PlayerId = _playerId, PlayerName = NameOrDefault(_authentication.PlayerName), Rank = -1, LastUpdated = Time.UtcNow, IsCurrentPlayer = true };

    private void OnSignInLost() => IsInitialized = false;

    private void StopListening()
    {
        _authentication.Expired -= OnSignInLost;
        _authentication.SignedOut -= OnSignInLost;
    }
}
