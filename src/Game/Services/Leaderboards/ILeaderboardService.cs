// What a board needs of a cloud. No failure of the cloud comes through: each has a plain answer.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.Services.Leaderboards;

public interface ILeaderboardService : IDisposable
{
    const string DefaultPlayerName = "Player";

    event Action<bool>? OnInitializeStateChanged;

    bool IsInitialized { get; }

    /// <summary>Stays uninitialised while nobody is signed in.</summary>
    Task<ILeaderboardService> InitializeAsync(CancellationToken token);

    /// <summary>The top rows, then those around the player where he isn't among them. What fails gives a row of the player without a place.</summary>
    Task<List<LeaderboardEntry>> FetchPlayers(int topPlayerCount, int rangePlayerCount, CancellationToken token);

    Task<LeaderboardSubmissionResult> SetPlayerScoreAsync(double score, Dictionary<string, string>? metadata, CancellationToken token);

    /// <summary>Null when they can't be read.</summary>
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

    public ILeaderboardService CreateService(LeaderboardServiceType serviceType, string defaultLeaderboardId = "main") => serviceType == LeaderboardServiceType.Skyra
        ? new SkyraLeaderboardService(defaultLeaderboardId)
        : throw new ArgumentOutOfRangeException(nameof(serviceType), "Unsupported leaderboard service type");
}
