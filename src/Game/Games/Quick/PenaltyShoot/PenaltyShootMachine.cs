// Draws a shot, and shows it: the ball always flies to its target, and the keeper is there or somewhere else.
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui.Effects;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>All is fixed when it is drawn: a booster that begins or ends while the ball flies changes nothing.</summary>
/// <param name="Reward">0 for a miss.</param>
public readonly record struct Shot(ShootPoint Point, bool IsGoal, float Multiplier, long Reward, bool IsKeeperFrozen);

public readonly record struct PenaltyShootCompleteEvent(ShootPoint ShootPoint, bool IsWin) : IEvent { public string EventName => EventNames.PenaltyShootComplete; }

public sealed class PenaltyShootMachine : BaseMachine
{
    private const float RestSeconds = 0.5f;

    private List<ShootPoint> _activeShootPoints = [];

    /// <summary>A target's place in this list is its id.</summary>
    public required IReadOnlyList<ShootPoint> ShootPoints { get; init; }

    public required SceneObject ShootPointsGroup { get; init; }
    public required FreezeController FreezeController { get; init; }
    public required GoldenGoalController GoldenGoalController { get; init; }
    public required PenaltyGoalkeeperAnimator GoalkeeperAnimator { get; init; }
    public required IReadOnlyList<PenaltyShootExecutor> ShootExecutors { get; init; }
    public required StateBy<ShootExecutor> ExecutorStates { get; init; }
    public required RectStater GoalKeeperState { get; init; }
    public required RectStater GoalRectState { get; init; }
    public required PenaltyGoalWinFeedback WinFeedback { get; init; }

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

    /// <summary>An unknown kind is the plain one, without a kicker.</summary>
    public void SetShootVariant(int kickerType)
    {
        int index = kickerType >= 0 && kickerType < ShootExecutors.Count ? kickerType : 0;
        PenaltyShootExecutor = ShootExecutors[index];
        ExecutorStates.IntState = index;
        GoalKeeperState.SetState(index, isImmediate: true);
        GoalRectState.SetState(index, isImmediate: true);
    }

    /// <param name="point">Without one, a target is picked here.</param>
    public Shot Draw(long bet, ShootPoint? point)
    {
        point ??= IsFreezeActive ? FreezeController.SelectShootPoint(_activeShootPoints) : EnumerableUtils.PickRandom(_activeShootPoints);
        bool isGoal = IsFreezeActive ? FreezeController.ResolveIsGoal(point) : point.Model.IsGoal();
        return new Shot(point, isGoal, point.Multiplier, isGoal ? Gems.WinOrStake(bet, point.Multiplier) : 0, IsFreezeActive);
    }

    public async Task ShootAsync(Shot shot, CancellationToken token)
    {
        (IsReadyToUse, IsRunning) = (false, true);
        Aim(shot.Point);
        GoalkeeperAnimator.Watch();
        await PenaltyShootExecutor.PrepareAsync(token);

        Task dive = shot.IsKeeperFrozen ? Task.CompletedTask : DiveAsync(shot, token);
        await PenaltyShootExecutor.AnimateShotAsync(shot.Point, shot.IsGoal, token);
        ShowResult(shot);
        await (shot.IsGoal ? PenaltyShootExecutor.AnimatePostImpactAsync(token) : GoalkeeperAnimator.DeflectBallAsync(PenaltyShootExecutor.Ball.Object, token));
        await dive;
        if (shot.IsGoal)
            WinShow.FlyGems(PenaltyShootExecutor.Ball.Object.WorldPosition, Math.Min(12, 3 + (int)shot.Multiplier));
        await Frame.Delay(RestSeconds, token);

        GetReady();
        new PenaltyShootCompleteEvent(shot.Point, shot.IsGoal).Raise();
    }

    /// <summary>Targets and ball show the boosters that run. A shot under way keeps what it began with.</summary>
    public void UpdateShootPoints()
    {
        if (IsRunning)
            return;
        ShootPointVisuals visuals = IsGoldenGoalActive ? ShootPointVisuals.Golden : ShootPointVisuals.Default;
        _activeShootPoints = [.. CurrentRiskModel.ShootPoints.Select(model => ShootPoints[model.Id])];
        foreach (ShootPoint unused in ShootPoints.Except(_activeShootPoints))
            unused.Object.Active = false;
        foreach (ShootPointModel model in CurrentRiskModel.ShootPoints)
            ShootPoints[model.Id].Configure(model, visuals, isGuarded: IsFreezeActive && FreezeController.IsException(model.Id));
        PenaltyShootExecutor.Ball.Visuals = visuals;
    }

    public void OfferTargets(bool canBeTapped) => ShootPointsGroup.Interactable = ShootPointsGroup.BlocksInput = WinFeedback.IsHintWanted = canBeTapped;

    public override void BreakOff() => ResetMachine();

    private void ResetMachine()
    {
        PenaltyShootExecutor.Kill();
        WinFeedback.Clear();
        GetReady();
    }

    private void GetReady()
    {
        IsRunning = false;
        PenaltyShootExecutor.ResetState();
        GoalkeeperAnimator.Rest();
        UpdateShootPoints();
        Aim(null);
        IsReadyToUse = true;
    }

    private void Aim(ShootPoint? chosen)
    {
        OfferTargets(chosen == null);
        foreach (ShootPoint point in _activeShootPoints)
            point.Show(chosen == null ? 1 : point == chosen ? 1.15f : 0);
    }

    private Task DiveAsync(Shot shot, CancellationToken token)
    {
        ShootPoint aim = shot.IsGoal
            ? EnumerableUtils.PickRandom(PenaltyGoalkeeperAnimator.FindDistantPointsBy(PenaltyGoalkeeperAnimator.FindTriggerIdBy(shot.Point), ShootPoints))
            : shot.Point;
        return GoalkeeperAnimator.DiveAsync(aim, token);
    }

    private void ShowResult(Shot shot)
    {
        shot.Point.Show(0);
        GoalkeeperAnimator.React(isBeaten: shot.IsGoal);
        PenaltyShootExecutor.React(shot.IsGoal);
        WinFeedback.Show(shot);
        if (shot.IsGoal)
            new PenaltyShootGoalEvent(shot.Reward).Raise();
        FeedbackManager.Provider.Feed(shot.IsGoal ? Feedback.PegCollision : Feedback.BallCatch);
        FeedbackManager.Provider.Feed(shot.IsGoal ? Feedback.Success : Feedback.Fail, volume: 0.3f);
    }
}
