// Sends the player's score to the leaderboard, at most once every 15 seconds.
namespace Orvel.Play;

internal sealed class ScoreSender
{
    private const double ScoreUpdateInterval = 15;

    private double _lastLeaderboardUpdateTime;
    private long _lastLeaderboardUpdatedScore;

    public void SendScoreToLeaderboard()
    {
        // Both fields start at 0, so the first send waits until Time.Real has passed 15.
        if (Time.Real <= _lastLeaderboardUpdateTime + ScoreUpdateInterval)
            return;
        // An unchanged score uses up the interval too: a check at 20 that sends nothing still
        // blocks the next one until after 35.
        _lastLeaderboardUpdateTime = Time.Real;
        long score = GameManager.Instance.Account.LeaderboardScore;
        if (score == _lastLeaderboardUpdatedScore)
            return;
        _lastLeaderboardUpdatedScore = score;
        GameManager.Instance.LeaderboardManager.SetPlayerScoreAsync(score).Forget("sending the score");
        new LeaderboardScoreChangedEvent().Raise();
    }
}
