// Agents that turn game events into progress, one for each type of achievement.
using Orvel.App.Models;
using Orvel.Services.Leaderboards;
using Keys = Orvel.Services.Achievements.AchievementDetailKeys;

namespace Orvel.Services.Achievements;

/// <summary>
/// CreateAgent casts the number in an achievement's model to this enum, so the values are a
/// contract with that data: renumbering a member would give its achievements a different agent.
/// </summary>
public enum AchievementType
{
    Play = 0, Win = 1, Balance = 2, Lose = 3, FortuneWheel = 4, LuckyChest = 5, EndlessChain = 6, LeaderboardRank = 7,
    Respawn = 8, Jump = 9, StreakMovement = 10, BadLuck = 11, Login = 12, GameAchievement = 13, WinStreak = 14,
}

public sealed class AchievementAgentFactory : IAchievementAgentFactory
{
    public AchievementAgent CreateAgent(AchievementModel achievement)
    {
        ArgumentNullException.ThrowIfNull(achievement);
        // The cast accepts any number, and one without an arm here ends in the exception. A new
        // enum member therefore needs its own arm too.
        return (AchievementType)achievement.Type switch
        {
            AchievementType.Play => new PlayEventAgent(achievement),
            AchievementType.Win => new WinEventAgent(achievement),
            AchievementType.Balance => new BalanceAgent(achievement),
            AchievementType.Lose => new LoseEventAgent(achievement),
            AchievementType.FortuneWheel => new FortuneWheelAgent(achievement),
            AchievementType.LuckyChest => new LuckyChestAgent(achievement),
            AchievementType.EndlessChain => new EndlessChainAgent(achievement),
            AchievementType.LeaderboardRank => new LeaderboardRankAgent(achievement),
            AchievementType.Respawn => new RespawnAgent(achievement),
            AchievementType.Jump => new JumpAgent(achievement),
            AchievementType.StreakMovement => new StreakMovementAgent(achievement),
            AchievementType.BadLuck => new BadLuckAgent(achievement),
            AchievementType.Login => new LoginAgent(achievement),
            AchievementType.GameAchievement => new GameAchievementEventAgent(achievement),
            AchievementType.WinStreak => new WinStreakAgent(achievement),
            _ => throw new ArgumentOutOfRangeException(nameof(achievement), achievement.Type, "Unknown achievement type."),
        };
    }
}

/// <summary>
/// Connects one event type to one achievement. While the agent is enabled, each T goes through the
/// subclass's GetDetails, and the result is passed to ProcessProgress. Subclasses only decide which
/// events count and what they report.
/// </summary>
public abstract class BaseEventAchievementAgent<T>(AchievementModel achievement) : AchievementAgent(achievement) where T : IEvent
{
    protected static AccountViewModel Account => GameManager.Instance.Account;

    public override void Enable() => Observer.Instance.Get<T>().Subscribe(OnEvent);

    public override void Disable() => Observer.Instance.Get<T>().Unsubscribe(OnEvent);

    /// <summary>Returns null for an event that doesn't count towards the achievement.</summary>
    protected abstract ProgressDetails? GetDetails(T e);

    /// <summary>
    /// The character is read from the account when the event is handled, not from the event itself.
    /// </summary>
    protected static ProgressDetails WithCharacter(double value = 0) => new ProgressDetails(value).Add(Keys.CharacterIndex, Account.SelectedCharacterIndex);

    private void OnEvent(T e)
    {
        // A null result ends here, so an event that doesn't count leaves the progress untouched.
        if (GetDetails(e) is { } details)
            ProcessProgress(details);
    }
}

public sealed class PlayEventAgent(AchievementModel achievement) : BaseEventAchievementAgent<PlayEvent>(achievement)
{
    protected override ProgressDetails GetDetails(PlayEvent e) => WithCharacter(e.BetAmount).Add(Keys.Risk, e.RiskIndex);
}

/// <summary>
/// Shared by the win and lose agents, which filter by WinAmount and then call this GetDetails for
/// the same set of details.
/// </summary>
public abstract class BaseFinishEventAchievementAgent(AchievementModel achievement) : BaseEventAchievementAgent<FinishEvent>(achievement)
{
    protected override ProgressDetails? GetDetails(FinishEvent e)
    {
        ProgressDetails details = WithCharacter(e.WinAmount).Add(Keys.Multiplier, e.EarnedMultiplier).Add(Keys.Risk, e.RiskIndex);
        // The key is left out entirely when the event has no scores, rather than added with a null
        // value.
        return e.Scores == null ? details : details.Add(Keys.Scores, e.Scores);
    }
}

public sealed class WinEventAgent(AchievementModel achievement) : BaseFinishEventAchievementAgent(achievement)
{
    /// <summary>
    /// Any amount above zero is a win; it isn't compared with the bet. LoseEventAgent tests the
    /// exact opposite, so a finished round counts for one of the two and never for both.
    /// </summary>
    protected override ProgressDetails? GetDetails(FinishEvent e) => e.WinAmount > 0 ? base.GetDetails(e) : null;
}

public sealed class LoseEventAgent(AchievementModel achievement) : BaseFinishEventAchievementAgent(achievement)
{
    protected override ProgressDetails? GetDetails(FinishEvent e) => e.WinAmount <= 0 ? base.GetDetails(e) : null;
}

public sealed class StreakCounter(int initial = 0)
{
    public int Current { get; set; } = initial;

    /// <summary>
    /// Returns the count after the increment, so the first win of a streak reports 1, not 0.
    /// </summary>
    public int Advance() => ++Current;

    public void Reset() => Current = 0;
}

public sealed class WinStreakAgent(AchievementModel achievement) : BaseEventAchievementAgent<FinishEvent>(achievement)
{
    /// <summary>
    /// Kept only in this agent's memory: a new agent starts from 0, while Disable and Enable leave
    /// the count as it is.
    /// </summary>
    private readonly StreakCounter _streakCounter = new();

    protected override ProgressDetails? GetDetails(FinishEvent e)
    {
        // The value is the length of the streak so far. Win, win, loss, win reports 1, 2, nothing,
        // 1: a loss resets the counter without reporting a 0.
        if (e.WinAmount > 0)
            return new ProgressDetails(_streakCounter.Advance());
        _streakCounter.Reset();
        return null;
    }
}

public sealed class BalanceAgent(AchievementModel achievement) : BaseEventAchievementAgent<BalanceChangedEvent>(achievement)
{
    /// <summary>
    /// Reports the account's whole balance at this moment, not the amount by which it changed.
    /// </summary>
    protected override ProgressDetails GetDetails(BalanceChangedEvent e) => new(Account.SoftCurrencyBalance);
}

public sealed class FortuneWheelAgent(AchievementModel achievement) : BaseEventAchievementAgent<FortuneWheelEvent>(achievement)
{
    protected override ProgressDetails GetDetails(FortuneWheelEvent e) => new ProgressDetails(e.Reward.Value).Add(Keys.Rewarded, e.IsRewarded);
}

public sealed class LuckyChestAgent(AchievementModel achievement) : BaseEventAchievementAgent<LuckyChestEvent>(achievement)
{
    protected override ProgressDetails GetDetails(LuckyChestEvent e) => new(e.Reward.Value);
}

public sealed class EndlessChainAgent(AchievementModel achievement) : BaseEventAchievementAgent<EndlessChainItemClaimEvent>(achievement)
{
    /// <summary>
    /// The value is the step's first gem reward, or 0 if it has none. Index counts from 0, so the
    /// first of 5 items reports progress 1 of 5.
    /// </summary>
    protected override ProgressDetails GetDetails(EndlessChainItemClaimEvent e) =>
        new ProgressDetails(e.Item.Step.Rewards.Find(static reward => reward.ProductType == ProductType.Gem)?.Value ?? 0)
            .Add(Keys.Progress, e.Item.Index + 1).Add(Keys.Total, e.Item.TotalCount);
}

public sealed class LeaderboardRankAgent(AchievementModel achievement) : BaseEventAchievementAgent<LeaderboardRankChangedEvent>(achievement)
{
    protected override ProgressDetails GetDetails(LeaderboardRankChangedEvent e) =>
        new ProgressDetails(e.CurrentPlayerEntry.Score).Add(Keys.LeaderboardRank, e.CurrentPlayerEntry.Rank);
}

public sealed class GameAchievementEventAgent(AchievementModel achievement) : BaseEventAchievementAgent<GameAchievementEvent>(achievement)
{
    /// <summary>
    /// The value is always 0 here; what tells one event from another is its EventId.
    /// </summary>
    protected override ProgressDetails GetDetails(GameAchievementEvent e) => new ProgressDetails(0).Add(Keys.EventId, e.EventId);
}

/// <summary>
/// Subscribes to nothing: the check runs once, whenever the agent is enabled. LastLoginDateTime
/// must still hold the previous visit then, because with the current one the difference would be
/// about zero.
/// </summary>
public sealed class LoginAgent(AchievementModel achievement) : AchievementAgent(achievement)
{
    public override void Enable()
    {
        // Without a cloud sign-in, the last visit is unknown, and every start would count as a new day.
        DateTime lastVisit = GameManager.Instance.Account.LastLoginDateTime;
        // Days counts full periods of 24 hours, not calendar dates: a visit 23 hours later gives 0
        // and doesn't count, even past midnight, while 47 hours give 1.
        if (lastVisit != default && (Time.UtcNow - lastVisit).Days >= 1)
            ProcessProgress(new ProgressDetails(0));
    }
}

public sealed class RespawnAgent(AchievementModel achievement) : BaseEventAchievementAgent<RunnerRespawnEvent>(achievement)
{
    protected override ProgressDetails GetDetails(RunnerRespawnEvent e) => WithCharacter();
}

public class JumpAgent(AchievementModel achievement) : BaseEventAchievementAgent<RunnerJumpEvent>(achievement)
{
    /// <summary>
    /// Failed jumps don't count. The lane index starts at 0, so a jump with index 4 of 10 lanes
    /// reports progress 5 of 10.
    /// </summary>
    protected override ProgressDetails? GetDetails(RunnerJumpEvent e) =>
        e.IsSuccessful ? WithCharacter().Add(Keys.Progress, e.CurrentLaneIndex + 1).Add(Keys.Total, e.TotalLaneCount) : null;
}

/// <summary>Achievements that start over with each run of the road-crossing game.</summary>
public abstract class BaseRunAgent(AchievementModel achievement) : JumpAgent(achievement)
{
    /// <summary>
    /// The base call keeps the jump subscription; without it, only restarts would arrive. Disable
    /// has to undo both.
    /// </summary>
    public override void Enable()
    {
        base.Enable();
        Observer.Instance.Get<RunnerRestartEvent>().Subscribe(OnRestart);
    }

    public override void Disable()
    {
        base.Disable();
        Observer.Instance.Get<RunnerRestartEvent>().Unsubscribe(OnRestart);
    }

    protected abstract void OnRestart(RunnerRestartEvent e);
}

/// <summary>
/// Counts successful jumps only up to the first failed one of a run.
/// </summary>
public sealed class StreakMovementAgent(AchievementModel achievement) : BaseRunAgent(achievement)
{
    private bool _isRunnerDiedBefore;

    protected override ProgressDetails? GetDetails(RunnerJumpEvent e)
    {
        // Once set, the flag stays set until a restart, whatever the later jumps are. Success,
        // failure, success reports only the first jump.
        _isRunnerDiedBefore |= !e.IsSuccessful;
        return _isRunnerDiedBefore ? null : base.GetDetails(e);
    }

    protected override void OnRestart(RunnerRestartEvent e) => _isRunnerDiedBefore = false;
}

/// <summary>Earned in the road-crossing game, by dying on the same lane several times in a row.</summary>
public sealed class BadLuckAgent(AchievementModel achievement) : BaseRunAgent(achievement)
{
    /// <summary>
    /// The lane of the last death, with -1 for none in this run, and the number of deaths in a row
    /// on it.
    /// </summary>
    private int _lastDiedIndex = -1, _deadCount;

    protected override ProgressDetails? GetDetails(RunnerJumpEvent e)
    {
        // Successful jumps return before the fields are touched, so crossing other lanes between
        // two deaths doesn't break the series.
        if (e.IsSuccessful)
            return null;
        // Deaths on lanes 3, 3, 4 give the counts 1, 2, 1: another lane starts a new series, with
        // this death as its first.
        _deadCount = e.CurrentLaneIndex == _lastDiedIndex ? _deadCount + 1 : 1;
        _lastDiedIndex = e.CurrentLaneIndex;
        // Nothing is reported below the target. With a target of 3, the third death in a row on a
        // lane reports, and so does each further one there.
        return _deadCount >= Achievement.Target ? WithCharacter() : null;
    }

    /// <summary>
    /// The count needs no reset: no lane matches -1, so the next death sets it to 1.
    /// </summary>
    protected override void OnRestart(RunnerRestartEvent e) => _lastDiedIndex = -1;
}
