// Decides the result of each shot, then plays the matching animation.
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui.Effects;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>Result of a shot, decided before the ball moves. A booster that starts or ends during the shot doesn't change it.</summary>
/// <param name="Reward">Gems won; 0 for a save.</param>
public readonly record struct Shot(ShootPoint Point, bool IsGoal, float Multiplier, long Reward, bool IsKeeperFrozen);

public readonly record struct PenaltyShootCompleteEvent(ShootPoint ShootPoint, bool IsWin) : IEvent
{
    public string EventName => EventNames.PenaltyShootComplete;
}

/// <summary>
/// The menu calls Setup for the selected board and risk, then Draw for each round, and passes the
/// resulting Shot to ShootAsync. The booster controllers are asked for their state each time rather
/// than copied here; only the Shot keeps what was true at the draw.
/// </summary>
public sealed class PenaltyShootMachine : BaseMachine
{
    private const float RestSeconds = 0.5f;

    /// <summary>
    /// The targets used at the current risk, from which Draw picks. UpdateShootPoints rebuilds the
    /// list, so it is empty until the first Setup.
    /// </summary>
    private List<ShootPoint> _activeShootPoints = [];

    /// <summary>All targets in the goal; a target's id is its index.</summary>
    public required IReadOnlyList<ShootPoint> ShootPoints { get; init; }

    public required SceneObject ShootPointsGroup { get; init; }
    public required FreezeController FreezeController { get; init; }
    public required GoldenGoalController GoldenGoalController { get; init; }
    public required PenaltyGoalkeeperAnimator GoalkeeperAnimator { get; init; }
    /// <summary>
    /// Indexed by kicker type. ExecutorStates, GoalKeeperState and GoalRectState are set to the
    /// same index, so their states must keep the same order.
    /// </summary>
    public required IReadOnlyList<PenaltyShootExecutor> ShootExecutors { get; init; }
    public required StateBy<ShootExecutor> ExecutorStates { get; init; }
    public required RectStater GoalKeeperState { get; init; }
    public required RectStater GoalRectState { get; init; }
    public required PenaltyGoalWinFeedback WinFeedback { get; init; }

    /// <summary>
    /// Null until SetShootVariant has run, which is why Setup calls that before ResetMachine.
    /// </summary>
    public PenaltyShootExecutor PenaltyShootExecutor { get; private set; } = null!;
    public PenaltyShootBoardModel CurrentBoardModel { get; private set; } = new();
    public PenaltyShootRiskModel CurrentRiskModel { get; private set; } = new();
    public bool IsFreezeActive => FreezeController.IsOn;
    public bool IsGoldenGoalActive => GoldenGoalController.IsOn;

    public void Setup(PenaltyShootModel model, int segmentIndex, int boardIndex, int riskIndex)
    {
        CurrentBoardModel = model.Segments[segmentIndex].Boards[boardIndex];
        CurrentRiskModel = CurrentBoardModel.Risks[riskIndex];
        SetShootVariant(RemoteConfigManager.GetConfig(RemoteConfigKeys.KickerType, 0));
        GoalkeeperAnimator.ConfigureVisual(riskIndex);
        ResetMachine();
    }

    /// <summary>Type 1 shows a kicker; otherwise, the ball flies off by itself.</summary>
    public void SetShootVariant(int kickerType)
    {
        // A type without an executor falls back to 0, so a wrong config value can't break the
        // game.
        int index = kickerType >= 0 && kickerType < ShootExecutors.Count ? kickerType : 0;
        PenaltyShootExecutor = ShootExecutors[index];
        ExecutorStates.IntState = index;
        GoalKeeperState.SetState(index, isImmediate: true);
        GoalRectState.SetState(index, isImmediate: true);
    }

    /// <param name="point">The target that the player tapped, or null to pick one at random.</param>
    public Shot Draw(long bet, ShootPoint? point)
    {
        point ??= IsFreezeActive
            ? FreezeController.SelectShootPoint(_activeShootPoints)
            : EnumerableUtils.PickRandom(_activeShootPoints);
        // During a freeze the controller decides the result; otherwise the target's own model
        // draws it.
        bool isGoal = IsFreezeActive ? FreezeController.ResolveIsGoal(point) : point.Model.IsGoal();
        long reward = isGoal ? Gems.WinOrStake(bet, point.Multiplier) : 0;
        return new Shot(point, isGoal, point.Multiplier, reward, IsFreezeActive);
    }

    public async Task ShootAsync(Shot shot, CancellationToken token)
    {
        // IsReadyToUse makes the menu ignore further taps, and IsRunning keeps a booster's change
        // from altering the targets until GetReady.
        IsReadyToUse = false;
        IsRunning = true;
        ShowTargets(shot.Point);
        GoalkeeperAnimator.PrepareForShot();
        await PenaltyShootExecutor.PrepareAsync(token);

        // Started but not awaited yet, so that the goalkeeper dives while the ball flies. A frozen
        // goalkeeper stays put, and the await further down returns at once.
        Task dive = shot.IsKeeperFrozen ? Task.CompletedTask : DiveAsync(shot, token);
        await PenaltyShootExecutor.AnimateShotAsync(shot.Point, shot.IsGoal, token);
        ShowResult(shot);
        await (shot.IsGoal
            ? PenaltyShootExecutor.AnimatePostImpactAsync(token)
            : GoalkeeperAnimator.DeflectBallAsync(PenaltyShootExecutor.Ball.Object, token));
        await dive;
        // The number of gems grows with the multiplier up to 12: a multiplier of 2.5 gives 3 + 2 =
        // 5, and 9 or more gives 12.
        if (shot.IsGoal)
            WinShow.FlyGems(PenaltyShootExecutor.Ball.Object.WorldPosition, Math.Min(12, 3 + (int)shot.Multiplier));
        await Frame.Delay(RestSeconds, token);

        // Comes before the event, so that its listeners find the machine ready again.
        GetReady();
        new PenaltyShootCompleteEvent(shot.Point, shot.IsGoal).Raise();
    }

    /// <summary>Sets the targets' multipliers and looks, and the ball's look, for the active booster. Does nothing during a shot.</summary>
    public void UpdateShootPoints()
    {
        if (IsRunning)
            return;
        ShootPointVisuals visuals = IsGoldenGoalActive ? ShootPointVisuals.Golden : ShootPointVisuals.Default;
        // A model's id is an index into ShootPoints, so each id must be less than the number of
        // targets.
        _activeShootPoints = [.. CurrentRiskModel.ShootPoints.Select(model => ShootPoints[model.Id])];
        foreach (ShootPoint unused in ShootPoints.Except(_activeShootPoints))
            unused.Object.Active = false;
        foreach (ShootPointModel model in CurrentRiskModel.ShootPoints)
            ShootPoints[model.Id].Configure(model, visuals, isGuarded: IsFreezeActive && FreezeController.IsException(model.Id));
        PenaltyShootExecutor.Ball.Visuals = visuals;
    }

    public void SetTargetsTappable(bool canBeTapped)
    {
        WinFeedback.IsHintEnabled = canBeTapped;
        ShootPointsGroup.BlocksInput = canBeTapped;
        ShootPointsGroup.Interactable = canBeTapped;
    }

    public override void BreakOff() => ResetMachine();

    private void ResetMachine()
    {
        PenaltyShootExecutor.Kill();
        WinFeedback.Clear();
        GetReady();
    }

    /// <summary>
    /// The order matters: UpdateShootPoints does nothing while IsRunning is set, ShowTargets goes
    /// through the list that it rebuilds, and IsReadyToUse comes last so that no shot starts on a
    /// half-reset board.
    /// </summary>
    private void GetReady()
    {
        IsRunning = false;
        PenaltyShootExecutor.ResetState();
        GoalkeeperAnimator.Rest();
        UpdateShootPoints();
        ShowTargets(null);
        IsReadyToUse = true;
    }

    // Shows all targets, or only the chosen one during its shot.
    private void ShowTargets(ShootPoint? chosen)
    {
        SetTargetsTappable(chosen == null);
        // Without a chosen target all show at scale 1; during a shot the chosen one grows to 1.15
        // and the others shrink to 0.
        float scaleOfOthers = chosen == null ? 1 : 0;
        foreach (ShootPoint point in _activeShootPoints)
            point.Show(point == chosen ? 1.15f : scaleOfOthers);
    }

    /// <summary>
    /// For a save, the goalkeeper dives at the shot's target. For a goal he must miss, so he aims
    /// at a random one of the points that count as distant from the right dive.
    /// </summary>
    private Task DiveAsync(Shot shot, CancellationToken token)
    {
        ShootPoint aim = shot.Point;
        if (shot.IsGoal)
        {
            string rightDive = PenaltyGoalkeeperAnimator.FindTriggerIdBy(shot.Point);
            aim = EnumerableUtils.PickRandom(PenaltyGoalkeeperAnimator.FindDistantPointsBy(rightDive, ShootPoints));
        }
        return GoalkeeperAnimator.DiveAsync(aim, token);
    }

    /// <summary>
    /// Called when the ball arrives, before the dive has been awaited.
    /// </summary>
    private void ShowResult(Shot shot)
    {
        shot.Point.Show(0);
        GoalkeeperAnimator.React(isBeaten: shot.IsGoal);
        PenaltyShootExecutor.React(shot.IsGoal);
        WinFeedback.Show(shot);
        // Announces the reward during the animation; the menu pays it only after ShootAsync has
        // ended.
        if (shot.IsGoal)
            new PenaltyShootGoalEvent(shot.Reward).Raise();
        FeedbackManager.Provider.Feed(shot.IsGoal ? Feedback.PegCollision : Feedback.BallCatch);
        FeedbackManager.Provider.Feed(shot.IsGoal ? Feedback.Success : Feedback.Fail, volume: 0.3f);
    }
}
