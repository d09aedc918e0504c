// Submits the player's score to all leaderboards, and fetches their rows.
using Orvel.App.Models;

namespace Orvel.Services.Leaderboards;

public sealed class LeaderboardModel : JsonModel
{
    public List<LeaderboardTableModel> Leaderboards { get; init; } = [];
}

public sealed class LeaderboardTableModel : JsonModel
{
    public string BoardId { get; init; } = "";
    public int TopN { get; init; }

    /// <summary>Number of rows to fetch on each side of the player's own row, if they rank below <see cref="TopN"/>.</summary>
    public int RangeN { get; init; }

    /// <summary>Minimum time between two requests to the server, ignored by forced updates.</summary>
    public long UpdateIntervalMs { get; init; }

    public override void Check() => Require(BoardId.Length > 0 && TopN > 0 && RangeN >= 0);
}

public sealed class LeaderboardManager : IDisposable
{
    private readonly List<Leaderboard> _boards = [];

    public bool IsConfigReady { get; private set; }
    public bool Available => _boards.Count > 0;
    public bool IsReadyToUseAPI => IsConfigReady && Available;
    public IReadOnlyList<Leaderboard> Boards => _boards;

    /// <summary>Sets up the configured leaderboards, leaving out any that don't respond.</summary>
    public async Task InitializeAsync()
    {
        LeaderboardModel model = await RemoteConfigManager.GetConfigAsync(RemoteConfigKeys.LeaderboardModel, defaultVal: new LeaderboardModel());
        foreach (LeaderboardTableModel table in model.Leaderboards)
        {
            var board = new Leaderboard(table.BoardId, table.UpdateIntervalMs, table.TopN, table.RangeN) { CanResetAccountScore = !Available };
            await board.SyncIfNeed();
            if (board.IsAvailable)
                _boards.Add(board);
            else
                board.Dispose();
        }
        IsConfigReady = true;
    }

    public Task SetPlayerScoreAsync(double score) => OnEveryBoard(board => board.SetPlayerScoreAsync(score));

    public Task Fetch(bool forceFetch = false) => OnEveryBoard(board => board.Fetch(forceFetch));

    public void Dispose() => _boards.ForEach(static board => board.Dispose());

    private Task OnEveryBoard(Func<Leaderboard, Task> work) => IsReadyToUseAPI ? Task.WhenAll(_boards.Select(work)) : Task.CompletedTask;
}
