// Moves the character across the road, after deciding the result of each hop.
using Orvel.Games.Common.Roads;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Ui.Pooling;
using Orvel.Ui.Scrolling;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;
using static Orvel.Games.Ladder.ZiridurUzov.ZiridurUzovCharacter;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>
/// A round is a chain of states. Setup ends in ReadyToPlay, and each Move passes through Moving to
/// Idle or, after a lost hop, to RunnerDied. Collect or the finish line leads to RoadEnd, whose
/// pause ends in OnGameCompleted. The listener must then call Clear(isRestart: true), which brings
/// the character back and opens the next round.
/// </summary>
public sealed class ZiridurUzovMachine : BaseMachine
{
    private const float BreathSeconds = 0.25f, LastLaneSeconds = 0.65f, ReturnSeconds = 1, CheerSeconds = 2;

    /// <summary>
    /// Shares its indexes with _laneModels: lane i shows model i. Clear can empty this list while
    /// the models stay until the next Setup.
    /// </summary>
    private readonly List<Lane> _activeLanes = [];
    private List<LaneModel> _laneModels = [];
    /// <summary>
    /// Null until the first Setup, which BreakOff uses to tell whether there is a road at all.
    /// </summary>
    private ZiridurUzovModel? _config;
    private ZiridurUzovCharacter _activeCharacter = null!;
    private ObjectPool<Lane> _pool = null!;
    /// <summary>
    /// Set when a hop begins and cleared when the accident is handled, so one lost hop can end the
    /// round only once.
    /// </summary>
    private bool _isStepLost;

    // The running animation or pause, whose callback continues or ends the round. A new one cancels it, callback included.
    private Tween? _animation;

    /// <summary>
    /// The return that a tap on Go started while the view was scrolled away; Move checks it so that
    /// further taps don't start another.
    /// </summary>
    private Tween? _viewReturn;

    /// <summary>
    /// The numeric order matters: the menu treats values above ReadyToPlay as being within a round.
    /// </summary>
    public enum GameState { Preparing = -1, ReadyToPlay = 0, Idle = 1, Moving = 2, RunnerDied = 3, RoadEnd = 4 }

    public required RoadView View { get; init; }
    public required SceneObject LaneContainer { get; init; }
    public required SceneObject FinishLine { get; init; }
    public required SceneObject RunnerParent { get; init; }
    public required ScrollView Scroll { get; init; }
    public required ScrollController ScrollController { get; init; }
    public required RoadProgress Progress { get; init; }
    public required Burst Dust { get; init; }
    public required Burst Confetti { get; init; }
    public required SceneObject Shaker { get; init; }

    /// <summary>Called before a hop's result is shown, with the new multiplier: 0 if lost.</summary>
    public Action<float>? OnResultDecided { get; set; }

    /// <summary>
    /// Called with true after the cheering pause of a win, and with false from Restart. The state
    /// is still RoadEnd or RunnerDied at that moment.
    /// </summary>
    public Action<bool, float>? OnGameCompleted { get; set; }

    public Action<GameState>? OnGameStateUpdate { get; set; }

    public GameState State { get; private set; } = GameState.Preparing;

    /// <summary>Index of the character's lane: -1 at the start, the number of lanes at the finish.</summary>
    public int CurrentLaneIndex { get; private set; } = -1;

    public IReadOnlyList<Lane> Lanes => _activeLanes;
    public int TotalLaneCount => _activeLanes.Count;
    public float CurrentMultiplier => MultiplierAt(CurrentLaneIndex);
    public Vector2 RunnerTransform => _activeCharacter.Object.ToWorld(new Vector2(0, 120));

    /// <summary>
    /// Lane 0 while the character is at the start, and null on the last lane or at the finish.
    /// </summary>
    private Lane? NextLane => _activeLanes.ElementAtOrDefault(CurrentLaneIndex + 1);
    private SceneObject Rail => View.Rail;

    /// <summary>
    /// The start counts as 1, and the finish repeats the last lane: with 5 lanes, index 5 reads
    /// model 4. Other indexes need a built road with at least one lane.
    /// </summary>
    public float MultiplierAt(int laneIndex) => laneIndex < 0 ? 1 : _laneModels[Math.Min(laneIndex, TotalLaneCount - 1)].Multiplier;

    public void Setup(ZiridurUzovModel config, int selectedRiskIndex, int selectedBoardIndex, BaseCharacter character)
    {
        bool isNew = character != _activeCharacter;
        _activeCharacter = (ZiridurUzovCharacter)character;
        // Clearing first also puts the state back to Preparing. SetState ignores a repeated state,
        // so without this a rebuild from ReadyToPlay would neither mark the new first lane nor
        // notify the menu.
        Clear(isRestart: false);
        if (isNew)
        {
            Progress.Icon = character.Data!.ProgressIcon;
            _activeCharacter.SetState(CharacterState.Happy);
        }
        _config = config;
        _laneModels = config.Roads[selectedBoardIndex].GetLanes(selectedRiskIndex);
        ScrollController.Interval = config.ScrollIntervalSeconds;
        BuildRoad(_activeCharacter.Animal.Lanes);
        SetState(GameState.ReadyToPlay);
    }

    public void Move()
    {
        // Taps during a hop, after an accident or while the road is being reset are dropped here.
        if (State is not (GameState.ReadyToPlay or GameState.Idle))
            return;
        // The hop waits until the view is back on the character: Move runs again when the return
        // is done, and then gets past this check.
        if (ScrollController.IsScrolling)
        {
            // Let a running return finish: if each tap restarted it, quick taps would hold up the hop.
            if (_viewReturn is null or { IsOver: true })
                Schedule(_viewReturn = ReturnView().Done(Move));
            return;
        }
        // Advance before anything is decided, so that CurrentMultiplier and NextLane already refer
        // to the new lane. Once the index equals the lane count, the character is at the finish,
        // where no random result is drawn.
        CurrentLaneIndex++;
        if (CurrentLaneIndex < TotalLaneCount)
            StepOnLane();
        else
            Hop().Done(() => FinishGame(isWin: true));
    }

    public void Collect()
    {
        // Idle is reached only after a hop, so nothing can be collected from ReadyToPlay or in
        // mid-hop.
        if (State == GameState.Idle)
            FinishGame(isWin: true);
    }

    /// <summary>As configured, continues or pays out a lost round in return for a watched video.</summary>
    public void Respawn()
    {
        if (State != GameState.RunnerDied)
            throw new InvalidOperationException($"CurrentState : {State}, user can not respawn.");
        RetryStrategy strategy = _config!.RetryStrategy;
        if (strategy == RetryStrategy.RestartFromBeginning)
        {
            FinishGame(isWin: false);
            return;
        }
        // After an accident in lane 4, repeating the hop goes back to index 3 and that lane's
        // multiplier. The other strategies keep index 4, as if the hop had succeeded.
        if (strategy == RetryStrategy.RespawnSameState)
            CurrentLaneIndex--;
        // Replaces the result of 0 that was reported for the lost hop, before the payout or the
        // comeback begins.
        OnResultDecided?.Invoke(CurrentMultiplier);
        if (strategy == RetryStrategy.CollectReward)
            FinishGame(isWin: true);
        else
            ComeBack(staysOnLane: strategy == RetryStrategy.RespawnNextState);
    }

    /// <summary>Ends a lost round, so a new one can start, if no second chance was used.</summary>
    public void Restart()
    {
        if (State == GameState.RunnerDied)
            OnGameCompleted?.Invoke(false, CurrentMultiplier);
    }

    /// <summary>Ends all animations and sends the character back to the start.</summary>
    /// <param name="isRestart">True keeps the road's lanes for the next round; false removes them.</param>
    public void Clear(bool isRestart)
    {
        SetState(GameState.Preparing);
        // Cancels the running animation with its callback, which could otherwise continue the old
        // round on a cleared road.
        Schedule(null);
        _isStepLost = false;
        _activeLanes.ForEach(lane => lane.Clear(isRestart));
        if (!isRestart)
            _activeLanes.Clear();
        // Read before the index is reset. Without a restart, the trip back is needed only if the
        // character has left the start; a restart makes it in either case, because Reopen runs at
        // its end.
        bool isAway = CurrentLaneIndex >= 0;
        CurrentLaneIndex = -1;
        if (isRestart)
            ReturnToStart().Done(Reopen);
        else if (isAway)
            ReturnToStart();
    }

    public Lane? GetIronHayLaneForTutorial()
    {
        // With a minimum of 4, standing on lane 3 gives 4 <= 4 and no tutorial, while standing on
        // lane 4 allows it for lane 5. The state check comes first, so _config is set whenever it
        // is read.
        if (State != GameState.Idle || CurrentLaneIndex + 1 <= _config!.IronHayTutorialMinLane)
            return null;
        return NextLane is { IsGoldenHayReady: true } lane ? lane : null;
    }

    public override void BreakOff()
    {
        base.BreakOff();
        if (_config == null)
            return;
        Clear(isRestart: true);
        // Clear has just scheduled the trip back to the start, so _animation is not null;
        // completing it skips the one-second journey.
        _animation!.Complete();
        _activeCharacter.ShowRelief();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The animals' lane types have to be among these kinds, since BuildRoad asks the pool for
        // them by type and relies on getting a lane.
        _pool = new([Kind<Lane>(), Kind<WaterLane>(), Kind<FolwickLane>()]);

        PoolItem<Lane> Kind<T>() where T : Lane, new() => new(static () => new T().Build(), LaneContainer, 0, ZiridurUzovModel.MostLanes);
    }

    protected override void OnActivated()
    {
        ListenWhileActive<RunnerDiedEvent>(_ => OnRunnerDied());
        ListenWhileActive<RewardedVideoCompleteEvent>(OnRewardedCompleted);
    }

    private void BuildRoad(Type[] kinds)
    {
        int count = _laneModels.Count;
        View.RemoveWhere(static item => !item.Active);
        for (int i = 0; i < count; i++)
        {
            // Kinds repeat along the road: with two of them, lanes 0, 2 and 4 share the first. The
            // array must not be empty, or the remainder would divide by zero.
            Lane lane = _pool.GetObject(kinds[i % kinds.Length])!;
            // Draw each lane behind the previous one, which is nearer to the player.
            lane.Object.MoveToBack();
            View.Add(lane.Object, i);
            lane.Setup(_laneModels[i], OnLaneMoveRequested, i);
            _activeLanes.Add(lane);
        }
        // Placed at index count, the value CurrentLaneIndex takes at the finish. The rail
        // therefore needs count + 1 steps beyond the board's height.
        View.Add(FinishLine, count);
        Rail.Size = Rail.Size with { Y = BoardHeight + RoadView.Step * (count + 1) };
    }

    private void SetState(GameState state)
    {
        // Repeated states have no effect, so callers that need the notification must come from a
        // different state.
        if (state == State)
            return;
        State = state;
        // Only ever turns IsRunning off; the menu turns it on when a round starts.
        IsRunning &= state != GameState.ReadyToPlay;
        Scroll.Enabled = state is GameState.ReadyToPlay or GameState.Idle;
        // Uses CurrentLaneIndex, which must therefore be updated before the state is set.
        if (state is GameState.ReadyToPlay or GameState.Idle)
            NextLane?.MarkAsNext();
        OnGameStateUpdate?.Invoke(state);
        // Reads the property instead of the argument, because the callback above may already have
        // moved on to another state.
        IsReadyToUse = TotalLaneCount > 0 && State == GameState.ReadyToPlay;
    }

    private void Schedule(Tween? next)
    {
        // Passing null just cancels. Killing comes first so that two animations never compete to
        // decide how the round goes on.
        _animation?.Kill();
        _animation = next?.For(this);
    }

    // Scrolls back to the character after the player has dragged the view.
    private Sequence ReturnView()
    {
        Scroll.CancelDrag();
        Scroll.Enabled = false;
        return ScrollController.ResetToStart(true);
    }

    // Moves the character and the view to the current lane.
    private Sequence Hop(float seconds = HopSeconds, Ease ease = Ease.OutQuad)
    {
        // Finish any scrolling at once, since the scroll controller and the hop would both move
        // the rail.
        if (ScrollController.IsScrolling)
            ReturnView().Complete();
        Scroll.StopMovement();
        Tween.Kill(Rail);
        // In Preparing, this is the trip back after a reset: no jump, no lane to pass and no
        // Moving state, so the buttons stay as they are.
        if (State != GameState.Preparing)
        {
            _activeCharacter.SetState(CharacterState.Jump);
            // Hopping onto lane 0 looks up index -1, finds nothing and passes no lane.
            _activeLanes.ElementAtOrDefault(CurrentLaneIndex - 1)?.Pass();
            SetState(GameState.Moving);
        }
        // With 5 lanes, the start gives 0 / 6, lane 2 gives 3 / 6 and the finish 6 / 6. The added
        // 1 also keeps the divisor above zero when the lanes have been removed.
        Progress.MoveTo((CurrentLaneIndex + 1f) / (TotalLaneCount + 1));
        Sequence hop = new Sequence()
            .Join(Tween.Value(View.RunnerLane, CurrentLaneIndex, seconds, lane => View.RunnerLane = lane).Ease(ease))
            .Join(Rail.MoveYTo(RoadView.RailY(CurrentLaneIndex), seconds).Ease(ease));
        // The hop is already scheduled when it is returned; callers append their pauses and
        // callbacks to this same sequence, so cancelling it cancels those too.
        Schedule(hop);
        return hop;
    }

    private Sequence ReturnToStart()
    {
        // Expects CurrentLaneIndex to be -1 already. FlapBack follows Hop because Hop may set the
        // jumping pose.
        Sequence hop = Hop(ReturnSeconds, Ease.InOutSine);
        _activeCharacter.FlapBack();
        return hop;
    }

    private void Reopen()
    {
        _activeLanes.ForEach(static lane => lane.StartLoopMove());
        SetState(GameState.ReadyToPlay);
    }

    private void StepOnLane()
    {
        Lane lane = _activeLanes[CurrentLaneIndex];
        // Read `IsDead` first, which takes the next random result: safe lanes should use up losses too.
        _isStepLost = _laneModels[CurrentLaneIndex].IsDead && !lane.IsProtected;
        // Announced before the hop is shown, so the menu has recorded the win or loss even if the
        // animation is cut short.
        OnResultDecided?.Invoke(_isStepLost ? 0 : CurrentMultiplier);

        lane.Land().WindUp();
        Sounds.Play(ZiridurUzovSounds.Rev);
        // The vehicle moves only after the landing and a breath of 0.25 seconds; both outcomes
        // look alike until then.
        Sequence step = Hop().Interval(BreathSeconds).Call(() => lane.HandleCarMove(_isStepLost, isRespawn: false));
        if (_isStepLost)
        {
            // Waits until the vehicle reaches the character. The round is not ended here but in
            // OnRunnerDied, when RunnerDiedEvent arrives.
            step.Interval(Vehicle.SecondsToHit).Done(_activeCharacter.TriggerDeath);
            return;
        }
        step.Call(() => Sounds.Play(ZiridurUzovSounds.Brake)).Interval(Lane.DropSeconds).Call(ShowSafe);
        // After the last lane there is nothing left to risk, so the character goes on to the
        // finish without waiting for the player.
        if (NextLane == null)
            step.Interval(LastLaneSeconds).Done(StepOnFinish);
        else
            step.Done(AwaitPlayer);
    }

    private void ShowSafe()
    {
        Dust.Play();
        Shaker.PunchPosition(new Vector2(0, -14), 0.22f);
        Shaker.PunchScale(0.025f, 0.3f, 4);
        Sounds.Play(ZiridurUzovSounds.Barrier);
        // The step rises with each lane and stays at 9 from lane 9 onwards.
        Sounds.Play(ZiridurUzovSounds.Gain, Sounds.Step(Math.Min(CurrentLaneIndex, 9)));
        _activeCharacter.ShowRelief();
    }

    private void AwaitPlayer()
    {
        // Prepare the lane before going Idle, because the menu's Idle handler asks at once whether
        // its golden hay is ready.
        NextLane?.PrepareAsNextLane();
        SetState(GameState.Idle);
    }

    private void StepOnFinish()
    {
        // Move refuses to run from Moving, so pass through Idle first. The index then grows to the
        // lane count, which makes Move finish the round.
        SetState(GameState.Idle);
        Move();
    }

    private void ComeBack(bool staysOnLane)
    {
        // If the hop is to be repeated, the index has already been lowered, so the lane of the
        // accident is among those reset.
        foreach (Lane ahead in _activeLanes.Skip(CurrentLaneIndex + 1))
            ahead.ResetLane();
        // Repeating the very first hop means returning to the start, but in Idle instead of
        // ReadyToPlay: the round and its bet go on.
        if (CurrentLaneIndex < 0)
        {
            ReturnToStart().Done(AwaitPlayer);
            return;
        }
        _activeLanes[CurrentLaneIndex].Land().HandleCarMove(willCollide: false, isRespawn: true);
        Hop().Call(ShowSafe).Done(staysOnLane ? () => SetState(GameState.Idle) : AwaitPlayer);
    }

    private void FinishGame(bool isWin)
    {
        // A win is reported after two seconds of cheering. A loss only cancels the current
        // animation, and the state stays RunnerDied until Respawn or Restart is called.
        Schedule(isWin ? new Sequence().Interval(CheerSeconds).Done(() => OnGameCompleted?.Invoke(true, CurrentMultiplier)) : null);
        if (ScrollController.IsScrolling)
            ReturnView().Done(() => Scroll.Enabled = false);
        NextLane?.WithdrawOffers();
        _activeLanes.ForEach(static lane => lane.Stop());
        _activeCharacter.SetState(isWin ? CharacterState.Happy : CharacterState.Lose);
        if (isWin)
        {
            FinishLine.Require<PoseAnimator>().SetTrigger("Finish");
            Confetti.Play();
        }
        else
        {
            Sounds.Play(ZiridurUzovSounds.Crash);
            Shaker.ShakePosition(new Vector2(20), 0.35f);
        }
        SetState(isWin ? GameState.RoadEnd : GameState.RunnerDied);
    }

    private void OnLaneMoveRequested(int laneIndex)
    {
        // Tapping a lane works only for the one directly ahead, and only in Idle: the first hop
        // has to come through the menu, which starts the round.
        if (State == GameState.Idle && laneIndex == CurrentLaneIndex + 1)
            Move();
    }

    // Ignore stray events: the round ends only if the hop was decided beforehand to fail.
    private void OnRunnerDied()
    {
        if (State != GameState.Moving || !_isStepLost)
            return;
        _isStepLost = false;
        FinishGame(isWin: false);
    }

    private void OnRewardedCompleted(RewardedVideoCompleteEvent video)
    {
        // Videos watched for other offers raise the same event, so the place is checked; at the
        // end of the road there is no lane to protect.
        if (video.Args is not { IsSuccess: true, Place: nameof(AdPlaces.duvarad_adir_golden_hay) } || NextLane is not { } lane)
            return;
        lane.SetGoldenHayState(GoldenHayState.Active);
        lane.GoldenHayRect.PunchScale(0.3f, 0.3f);
        Sounds.Play(Sounds.BonusReveal);
    }
}
