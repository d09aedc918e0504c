// Tells the leaderboard how many gems the player has won, at most once in 15 seconds.
namespace Orvel.Play;

internal sealed class ScoreSender
{
    private const double ScoreUpdateInterval = 15;

    private double _lastLeaderboardUpdateTime;
    private long _lastLeaderboardUpdatedScore;

    /// <summary>Called whenever the balance has changed: there is no later try for a score that came too early.</summary>
    public void SendScoreToLeaderboard()
    {
        if (Time.Real <= _lastLeaderboardUpdateTime + ScoreUpdateInterval)
            return;
        _lastLeaderboardUpdateTime = Time.Real;
        long score = GameManager.Instance.Account.LeaderboardScore;
        if (score == _lastLeaderboardUpdatedScore)
            return;
        _lastLeaderboardUpdatedScore = score;
        GameManager.Instance.LeaderboardManager.SetPlayerScoreAsync(score).Forget("sending the score");
        new LeaderboardScoreChangedEvent().Raise();
    }
}
