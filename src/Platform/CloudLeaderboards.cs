// Simulates weekly leaderboards, where everyone except the player is simulated.
using System.Globalization;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

/// <param name="Rank">0 is first place.</param>
/// <param name="Metadata">Extra data that was sent with the score, as JSON.</param>
public sealed record ScoreRecord(string PlayerId, string? PlayerName, int Rank, double Score, DateTime UpdatedTime, string? Metadata);

/// <param name="NextReset">DateTime.MinValue if the leaderboard is never reset.</param>
public sealed record LeaderboardVersions(string VersionId, DateTime NextReset);

public enum LeaderboardExceptionReason { LeaderboardNotFound, Unauthorized, ServiceUnavailable }

public sealed class LeaderboardException(LeaderboardExceptionReason reason) : Exception($"The leaderboard request failed: {reason}.")
{
    public LeaderboardExceptionReason Reason => reason;
}

[JsonObject(MemberSerialization.OptIn)]
public sealed class CloudLeaderboards
{
    public static CloudLeaderboards Current => Runtime.Get<CloudLeaderboards>();

    /// <summary>How long the simulated cloud takes to answer a request, in seconds.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 0.15;

    /// <summary>Number of requests that fail before the simulated cloud answers one.</summary>
    [JsonProperty] public int FailingRequests { get; set; }

    /// <summary>If true, no leaderboard is found, to test how the game copes with that.</summary>
    [JsonProperty] public bool IsMissing { get; set; }

    [JsonProperty] public int RivalCount { get; set; } = 150;

    /// <summary>Number of requests so far, so that tests can check for too many.</summary>
    public int Requests { get; private set; }

    private static CloudAuthentication Player => CloudAuthentication.Current;
    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();
    private static DateTime SeasonStart => Time.UtcNow.Date.AddDays(-(((int)Time.UtcNow.DayOfWeek + 6) % 7));

    private static string VersionId =>
        string.Create(CultureInfo.InvariantCulture, $"{ISOWeek.GetYear(Time.UtcNow)}-W{ISOWeek.GetWeekOfYear(Time.UtcNow):00}");

    public async Task<LeaderboardVersions> GetVersionsAsync(string boardId)
    {
        await AnswerAsync();
        return new LeaderboardVersions(VersionId, SeasonStart.AddDays(7));
    }

    public async Task<IReadOnlyList<ScoreRecord>> GetScoresAsync(string boardId, int offset, int limit)
    {
        await AnswerAsync();
        // Create a name for the player if they have none, because the leaderboard shows it.
        if (Player.PlayerName.Length == 0)
            await Player.GetPlayerNameAsync();
        return [.. Standings(boardId).Skip(offset).Take(limit)];
    }

    /// <summary>Returns the player and up to rangeLimit neighbours on each side.</summary>
    public async Task<IReadOnlyList<ScoreRecord>> GetPlayerRangeAsync(string boardId, int rangeLimit)
    {
        await AnswerAsync();
        List<ScoreRecord> all = Standings(boardId);
        return all.Find(IsPlayer) is { } own ? all.FindAll(record => Math.Abs(record.Rank - own.Rank) <= rangeLimit) : [];
    }

    /// <summary>Replaces the player's last score, even if the new one is lower.</summary>
    public async Task<ScoreRecord> AddPlayerScoreAsync(string boardId, double score, IReadOnlyDictionary<string, string>? metadata)
    {
        await AnswerAsync();
        string? metadataText = metadata == null ? null : JsonConvert.SerializeObject(metadata);
        var stored = new StoredScore(VersionId, score, Time.UtcNow, metadataText);
        Store.SetText(KeyOf(boardId), JsonConvert.SerializeObject(stored));
        return Standings(boardId).First(IsPlayer);
    }

    private static string KeyOf(string boardId) => $"cloud_score_{boardId}";

    private static bool IsPlayer(ScoreRecord record) => record.PlayerId == Player.PlayerId;

    // Treats a damaged score as missing: the game will send it again.
    private static StoredScore? Read(string boardId)
    {
        try
        {
            return JsonConvert.DeserializeObject<StoredScore>(Store.GetText(KeyOf(boardId)));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // Returns all scores, best first; the player comes after rivals with the same score.
    private List<ScoreRecord> Standings(string boardId)
    {
        IEnumerable<ScoreRecord> all = Rivals.Create($"{boardId} {VersionId}", RivalCount, (Time.UtcNow - SeasonStart).TotalDays / 7);
        if (Read(boardId) is { } own && own.VersionId == VersionId)
            all = all.Append(new ScoreRecord(Player.PlayerId, Player.PlayerName, 0, own.Score, own.UpdatedTime, own.Metadata));
        return [.. all.OrderByDescending(static record => record.Score).Select(static (record, index) => record with { Rank = index })];
    }

    private async Task AnswerAsync()
    {
        Requests++;
        await Frame.DelayReal(AnswerTime);
        if (!Connectivity.IsReachable)
            throw new HttpRequestException("There is no network.", new TimeoutException());
        if (!Player.IsSignedIn)
            throw new LeaderboardException(LeaderboardExceptionReason.Unauthorized);
        if (IsMissing)
            throw new LeaderboardException(LeaderboardExceptionReason.LeaderboardNotFound);
        if (FailingRequests > 0)
        {
            FailingRequests--;
            throw new LeaderboardException(LeaderboardExceptionReason.ServiceUnavailable);
        }
    }

    private sealed record StoredScore(string VersionId, double Score, DateTime UpdatedTime, string? Metadata);
}
