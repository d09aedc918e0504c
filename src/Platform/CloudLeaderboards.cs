// Stands in for the cloud's leaderboards: a season is a week, and everybody but the player is simulated.
using System.Globalization;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

/// <param name="Rank">0 is the first place.</param>
/// <param name="Metadata">What was sent with the score, as JSON text.</param>
public sealed record ScoreRecord(string PlayerId, string? PlayerName, int Rank, double Score, DateTime UpdatedTime, string? Metadata);

/// <param name="NextReset">The smallest date for a board that is never reset.</param>
public sealed record LeaderboardVersions(string VersionId, DateTime NextReset);

public enum LeaderboardExceptionReason { LeaderboardNotFound, Unauthorized, ServiceUnavailable }

public sealed class LeaderboardException(LeaderboardExceptionReason reason) : Exception($"The leaderboard refuses: {reason}.")
{
    public LeaderboardExceptionReason Reason => reason;
}

[JsonObject(MemberSerialization.OptIn)]
public sealed class CloudLeaderboards
{
    public static CloudLeaderboards Current => Runtime.Get<CloudLeaderboards>();

    /// <summary>Seconds until the cloud answers.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 0.15;

    /// <summary>So many requests fail before one succeeds.</summary>
    [JsonProperty] public int FailingRequests { get; set; }

    /// <summary>The cloud knows no board of any name.</summary>
    [JsonProperty] public bool IsMissing { get; set; }

    [JsonProperty] public int RivalCount { get; set; } = 150;

    /// <summary>How many requests have come, answered or not.</summary>
    public int Requests { get; private set; }

    private static CloudAuthentication Player => CloudAuthentication.Current;
    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();
    private static DateTime SeasonStart => Time.UtcNow.Date.AddDays(-(((int)Time.UtcNow.DayOfWeek + 6) % 7));
    private static string VersionId => string.Create(CultureInfo.InvariantCulture, $"{ISOWeek.GetYear(Time.UtcNow)}-W{ISOWeek.GetWeekOfYear(Time.UtcNow):00}");

    public async Task<LeaderboardVersions> GetVersionsAsync(string boardId)
    {
        await AnswerAsync();
        return new LeaderboardVersions(VersionId, SeasonStart.AddDays(7));
    }

    public async Task<IReadOnlyList<ScoreRecord>> GetScoresAsync(string boardId, int offset, int limit)
    {
        await AnswerAsync();
        // Nobody stands on a board without a name.
        if (Player.PlayerName.Length == 0)
            await Player.GetPlayerNameAsync();
        return [.. Standings(boardId).Skip(offset).Take(limit)];
    }

    /// <summary>The player with so many rows above and below; nothing while the player has no score in this season.</summary>
    public async Task<IReadOnlyList<ScoreRecord>> GetPlayerRangeAsync(string boardId, int rangeLimit)
    {
        await AnswerAsync();
        List<ScoreRecord> all = Standings(boardId);
        return all.Find(IsPlayer) is { } own ? all.FindAll(one => Math.Abs(one.Rank - own.Rank) <= rangeLimit) : [];
    }

    /// <summary>The latest score counts, also a lower one.</summary>
    public async Task<ScoreRecord> AddPlayerScoreAsync(string boardId, double score, IReadOnlyDictionary<string, string>? metadata)
    {
        await AnswerAsync();
        Store.SetText(KeyOf(boardId), JsonConvert.SerializeObject(new StoredScore(VersionId, score, Time.UtcNow, metadata == null ? null : JsonConvert.SerializeObject(metadata))));
        return Standings(boardId).First(IsPlayer);
    }

    private static string KeyOf(string boardId) => $"cloud_score_{boardId}";

    private static bool IsPlayer(ScoreRecord record) => record.PlayerId == Player.PlayerId;

    // A damaged score is none: the game sends it again.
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

    // Of equal scores the player's is the last.
    private List<ScoreRecord> Standings(string boardId)
    {
        IEnumerable<ScoreRecord> all = Rivals.Of($"{boardId} {VersionId}", RivalCount, (Time.UtcNow - SeasonStart).TotalDays / 7);
        if (Read(boardId) is { } own && own.VersionId == VersionId)
            all = all.Append(new ScoreRecord(Player.PlayerId, Player.PlayerName, 0, own.Score, own.UpdatedTime, own.Metadata));
        return [.. all.OrderByDescending(static one => one.Score).Select(static (one, rank) => one with { Rank = rank })];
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
