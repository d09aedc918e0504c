// The interface between a leaderboard and its cloud service. If the cloud fails, methods return a fallback instead of throwing.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.Services.Leaderboards;

public interface ILeaderboardService : IDisposable
{
    const string DefaultPlayerName = "Player";

    event Action<bool>? OnInitializeStateChanged;

    bool IsInitialized { get; }

    /// <summary>Connects to the leaderboard in the cloud. Does nothing while the player isn't signed in.</summary>
    Task<ILeaderboardService> InitializeAsync(CancellationToken token);

    /// <summary>
    /// Returns the top rows, plus the rows around a player who isn't among them. On failure, returns one row for the player, without a
    /// rank.
    /// </summary>
    Task<List<LeaderboardEntry>> FetchPlayers(int topPlayerCount, int rangePlayerCount, CancellationToken token);

    Task<LeaderboardSubmissionResult> SetPlayerScoreAsync(double score, Dictionary<string, string>? metadata, CancellationToken token);

    /// <summary>Null if the request fails.</summary>
    Task<LeaderboardVersions?> GetLeaderboardVersions();
}

public sealed class LeaderboardSubmissionResult : JsonModel
{
    public bool Success { get; init; }
    public int NewRank { get; init; }
    [Newtonsoft.Json.JsonProperty("error")] public string? ErrorMessage { get; init; }
}

public enum LeaderboardServiceType { Skyra = 0 }

public sealed class LeaderboardServiceFactory
{
    public static LeaderboardServiceFactory Instance { get; } = new();

    public ILeaderboardService CreateService(LeaderboardServiceType serviceType, string defaultLeaderboardId = "main") =>
        serviceType == LeaderboardServiceType.Skyra
            ? new SkyraLeaderboardService(defaultLeaderboardId)
            : throw new ArgumentOutOfRangeException(nameof(serviceType), "Unsupported leaderboard service type");
}
