// A player's row on a leaderboard: their rank, name, score and country.
using Orvel.App.Models;

namespace Orvel.Services.Leaderboards;

public sealed class LeaderboardEntry : JsonModel
{
    public const string FlagKey = "flag";

    public string? PlayerId { get; set; }
    public string? PlayerName { get; set; }
    public double Score { get; set; }

    /// <summary>0 is first place, -1 is no rank.</summary>
    public int Rank { get; set; }

    public DateTime LastUpdated { get; set; }

    /// <summary>Extra data stored with the score: <see cref="FlagKey"/> holds the country code in lower case.</summary>
    public Dictionary<string, string> Metadata { get; set; } = [];

    public bool IsCurrentPlayer { get; set; }
}

public readonly record struct LeaderboardRankChangedEvent(LeaderboardEntry CurrentPlayerEntry) : IEvent
{
    public string EventName => EventNames.LeaderboardRankChanged;
}
