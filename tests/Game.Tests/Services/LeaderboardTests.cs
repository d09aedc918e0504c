// A score that couldn't be sent is sent again, but never to the next season.
using Orvel.Platform;
using Orvel.Services.Leaderboards;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Counts the requests that pushing a score or fetching the board sends to the simulated cloud.
/// Push and Fetch both go through Requests, which steps the game until the work is done and returns
/// the number of requests, so most expectations are such counts. StartBoards has to run first,
/// because the boards can be used only once their configuration is ready.
/// </summary>
public sealed class LeaderboardTests : RestartableGame
{
    public LeaderboardTests() : base(OrvelApp.Dice) => StartBoards();

    private static LeaderboardManager Manager => GameManager.Instance.LeaderboardManager;
    private static Leaderboard Board => Manager.Boards[0];
    private static CloudLeaderboards Cloud => CloudLeaderboards.Current;

    [Fact]
    public void OnlyAChangedScoreOrFlagIsSentAndAFailedOneAgain()
    {
        // Select is lazy, so the pushes happen one by one while Equal compares. The second 500 is
        // unchanged, 500.05 is too close to count as a change, and 501 is sent.
        Assert.Equal([1, 0, 0, 1], ((double[])[500, 500, 500.05, 501]).Select(Push));
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.CountryCode, "DE").Raise();
        Assert.Equal(1, Push(501));
        // A failed request counts too, but its score isn't taken as sent: the second -70 goes out
        // again, and the third has nothing new to tell.
        Cloud.FailingRequests = 1;
        Assert.Equal([1, 1, 0], ((double[])[-70, -70, -70]).Select(Push));
        Fetch();
        Assert.Equal((-70, "de"), (Board.CurrentPlayerEntry.Score, Board.CurrentPlayerEntry.Metadata["flag"]));
    }

    [Fact]
    public void AFetchWaitsForItsIntervalUnlessItIsForcedOrFollowsAPushOrAFailure()
    {
        List<int> ranks = [];
        Observer.Instance.Get<LeaderboardRankChangedEvent>().Subscribe(change => ranks.Add(change.CurrentPlayerEntry.Rank));
        // The calls in a tuple run from left to right: the first fetch costs two requests, the
        // second falls within the interval. No score was sent yet, so the player has no row of
        // their own.
        Assert.Equal((2, 0, 50, false), (Fetch(), Fetch(), Board.LeaderboardEntries.Count, Board.CurrentPlayerEntry.IsCurrentPlayer));
        Push(1e9);
        Assert.Equal((1, 0, 1), (Fetch(), Fetch(), Fetch(true)));
        Cloud.FailingRequests = 1;
        // The forced fetch fails, and a failure doesn't start the interval, so the next one asks
        // again without force.
        Assert.Equal((1, 1, 0), (Fetch(true), Fetch(), Fetch()));
        Run.Step(61);
        Assert.Equal(1, Fetch());
        // Rank 0 is the top. The -1 is what the failed fetch reports, between the two good ones
        // before it and the two after it.
        Assert.Equal([0, 0, -1, 0, 0], ranks);
    }

    [Fact]
    public void AScoreSentDuringAFetchShowsAtTheNextOneAndAFetchDuringAnotherStillBringsRows()
    {
        // Left running on purpose: the fetch that follows starts during this one and must still
        // end with rows.
        _ = Manager.Fetch();
        Fetch();
        Assert.NotEmpty(Board.LeaderboardEntries);
        Push(1e9);
        Fetch();

        Task running = Manager.Fetch(true);
        Run.Step(0.1);
        Push(2e9);
        // The fetch has finished, but still shows the score from before the push. The next one
        // asks again without force, because a score was sent in the meantime.
        Assert.Equal((true, 1e9), (running.IsCompletedSuccessfully, Board.CurrentPlayerEntry.Score));
        Assert.Equal((1, 2e9), (Fetch(), Board.CurrentPlayerEntry.Score));
    }

    [Fact]
    public void JustBelowTheTopNoRowComesTwice()
    {
        Fetch();
        // Five points below the last of the 50 rows, the player is just off the top, where the
        // rows around the player meet those of the top. Ranks 0 to 60 must each come once: 50 rows
        // plus 11.
        Push(Board.LeaderboardEntries[^1].Score - 5);
        Fetch();
        Assert.Equal(Enumerable.Range(0, 61), Board.LeaderboardEntries.Select(static row => row.Rank));
        Assert.All(Board.LeaderboardEntries, static row => Assert.Matches("^[A-Za-z0-9_]{1,16}$", row.PlayerName));
        Assert.All(Board.LeaderboardEntries, static row => Assert.Contains(row.Metadata["flag"], Orvel.Ui.Kit.Flags.Codes));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AScoreNeverReachesTheNextSeason(bool isClosedMeanwhile)
    {
        new GemPurchasedEvent(5_000_000, EconomyPlace.Purchase).Raise();
        Push(Account.LeaderboardScore);
        Runtime.Current.Clock.SkipUtc(Board.NextReset - Time.UtcNow + TimeSpan.FromSeconds(1));
        // The extra point makes this a changed score, which would normally be sent. Zero requests
        // show that the end of the season holds it back until the grace time is over.
        Assert.Equal(0, Push(Account.LeaderboardScore + 1));
        Runtime.Current.Clock.SkipUtc(Leaderboard.ResetGrace);
        if (isClosedMeanwhile)
            StartBoards();

        Push(Account.LeaderboardScore);
        Fetch();
        // The new season starts from a score of 0, but the gems stay: 1000 + 5,000,000.
        Assert.Equal((0, "2026-W02", 0, 5_001_000), (Account.LeaderboardScore, Account.LeaderboardVersionID, Board.CurrentPlayerEntry.Score, Gems));
        Assert.InRange(Board.CurrentPlayerEntry.Rank, 50, 150);
        // The game starts on Thursday, 1 January 2026, so the first season ends on Monday the 5th
        // and the second on the 12th.
        Assert.Equal(new DateTime(2026, 1, 12), Board.NextReset);
    }

    [Fact]
    public void AClockSetForwardAndBackLeavesThePlayerOnTheBoardOfToday()
    {
        DateTime end = Board.NextReset;
        // The two jumps cancel out, so in the end the board must name the same reset as at the
        // start.
        foreach (int days in (int[])[30, -30])
        {
            Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(days));
            Push(Account.LeaderboardScore);
            Fetch();
            Assert.True(Board.CurrentPlayerEntry is { IsCurrentPlayer: true, Rank: >= 0 });
        }
        Assert.Equal(end, Board.NextReset);
    }

    [Fact]
    public void ABoardComesBackWithTheSignIn()
    {
        CloudAuthentication.Current.Expire();
        // Without a sign-in, neither call reaches the cloud.
        Assert.Equal((0, 0, false), (Push(5), Fetch(), Board.IsAvailable));
        Requests(CloudAuthentication.Current.SignInAnonymouslyAsync);
        Assert.Equal((3, true, 1000), (Fetch(), Board.IsAvailable, Account.LeaderboardScore));
    }

    [Fact]
    public void WithoutABoardNothingIsAskedFor()
    {
        // The file is written first, so that the boards started next find no leaderboard.
        WriteFile("stand-ins.json", """{ "leaderboards": { "isMissing": true } }""");
        StartBoards();
        Assert.Equal((false, 0, 0), (Manager.Available, Push(5), Fetch(true)));
    }

    [Fact]
    public void TheGameSendsTheScoreAtMostEveryFifteenSeconds()
    {
        // Lets the interval pass, so that the first purchase is sent at once.
        Run.Step(15);
        // The second purchase, to 1020, comes 1 second after a sending and is held back. Waiting
        // alone doesn't send it either; only the third purchase, 16 seconds after the first, does,
        // with the total of 1030.
        foreach ((double wait, double sent) in new[] { (1, 1010), (15, 1010), (1, 1030) })
        {
            new GemPurchasedEvent(10, EconomyPlace.Purchase).Raise();
            Run.Step(wait);
            Assert.Equal(sent, Board.LastRefreshedUserScore);
        }
    }

    private void StartBoards()
    {
        Start();
        Run.StepUntil(static () => Manager.IsConfigReady);
    }

    private int Push(double score) => Requests(() => Manager.SetPlayerScoreAsync(score));

    private int Fetch(bool isForced = false) => Requests(() => Manager.Fetch(isForced));

    private int Requests(Func<Task> start)
    {
        int before = Cloud.Requests;
        Task work = start();
        // The work goes on only while the game is stepped, so blocking on the task instead would
        // hang.
        Run.StepUntil(() => work.IsCompleted);
        // A request that fails in the cloud must not fail the task: the manager has to deal with
        // it.
        Assert.True(work.IsCompletedSuccessfully);
        return Cloud.Requests - before;
    }
}
