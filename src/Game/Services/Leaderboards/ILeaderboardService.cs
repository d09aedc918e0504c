// Connects a leaderboard to its cloud service. Failed requests return an empty or default result instead of throwing.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.Services.Leaderboards;

public interface ILeaderboardService : IDisposable
{
    const string DefaultPlayerName = "Player";

    event Action<bool>? OnInitializeStateChanged;

    bool IsInitialized { get; }

    /// <summary>Connects to the cloud leaderboard and returns this service; without a sign-in, it stays unconnected.</summary>
    Task<ILeaderboardService> InitializeAsync(CancellationToken token);

    /// <summary>Returns the top rows and those around the player, or only the player's row on failure.</summary>
    Task<List<LeaderboardEntry>> FetchPlayers(int topPlayerCount, int rangePlayerCount, CancellationToken token);

    Task<LeaderboardSubmissionResult> SetPlayerScoreAsync(double score, Dictionary<string, string>? metadata, CancellationToken token);

    /// <summary>Returns the current season's id and its end, or null if the request fails.</summary>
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
