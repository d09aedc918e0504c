// Decides whether the goat gets past the next boulders, and shows the result on the road.
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>
/// ZanthelMenu drives this class. Setup comes first, as it supplies the model and character that
/// the other methods use. Each step then runs SelectLane, DecideRockLaneIndexes and
/// PlayRockResolveAsync in that order, and ApplySelectedLaneMultiplier only after a pass.
/// </summary>
public sealed class ZanthelMachine(
    PropSpawner props, ObstacleSpawner rocks,
    MultiplierBoard signs, LaneSelectionCountdownView countdown,
    Road road, Thunder thunder, SceneObject track) : BaseMachine
{
    private const int CountdownWarningThresholdSeconds = 5, Lanes = ZanthelRules.LaneCount;

    private readonly CachedPercentDistribution _distribution = new("ct_lane_selection_probability");
    private ZanthelModel _model = null!;
    private ZanthelCharacter _character = null!;
    private Timer? _timer;

    /// <summary>
    /// Raised when the time for a choice runs out; the menu answers by choosing CurrentLaneIndex,
    /// so the goat stays in its lane and the round goes on.
    /// </summary>
    public event Action? LaneSelectionTimedOut;

    public event Action? Hit;

    public int CurrentLaneIndex { get; private set; }

    /// <summary>How many times the goat has got past boulders in this round.</summary>
    public int StepIndex { get; private set; }

    /// <summary>The multiplier won so far; 0 until the goat has got past the first boulders.</summary>
    public float CurrentMultiplier { get; private set; }

    public MultiplierBoard Signs => signs;

    public void Setup(ZanthelModel model, ZanthelCharacter character)
    {
        IsReadyToUse = false;
        _model = model;
        _character = character;
        // Needs the character assigned above, which it sends back to its starting place.
        ResetMachine();
        character.Greet();
    }

    public void ResetMachine()
    {
        IsRunning = false;
        Halt();
        rocks.ClearObstacles();
        thunder.Stop();
        road.PutOutLights();
        _character.SetState(ZanthelCharacter.CharacterState.Idle);
        _character.MoveToInitialPosition();
        CurrentMultiplier = 0;
        // Integer division gives 3 / 2 = 1, the middle lane.
        CurrentLaneIndex = Lanes / 2;
        StepIndex = 0;
        StopLaneSelectionTimer();
        signs.Hide();
        IsReadyToUse = true;
    }

    public void StartGame()
    {
        IsReadyToUse = false;
        IsRunning = true;
        _character.SetState(ZanthelCharacter.CharacterState.Run);
        road.IsScrolling = true;
        props.StartSpawning();
        signs.Show();
    }

    public void StartLaneSelectionTimer()
    {
        // Also hides a countdown left from the previous choice. The timer is created once and
        // reused, while the duration is read from the model at each start.
        StopLaneSelectionTimer();
        _timer ??= new Timer(0, 0, OnTick, OnTimeOver, TimeMode.GameTime);
        _timer.Start(_model.LaneSelectionDurationMs);
    }

    public void StopLaneSelectionTimer()
    {
        _timer?.Stop();
        countdown.Hide();
    }

    public void SelectLane(int laneIndex)
    {
        // Compares with the lane the goat is leaving, so CurrentLaneIndex may change only
        // afterwards. Choosing the same lane plays no jump.
        if (laneIndex > CurrentLaneIndex)
            _character.SetState(ZanthelCharacter.CharacterState.JumpRight);
        else if (laneIndex < CurrentLaneIndex)
            _character.SetState(ZanthelCharacter.CharacterState.JumpLeft);
        CurrentLaneIndex = laneIndex;
        _character.MoveToLane(laneIndex, Lanes, Canyon.LaneWidth, 0.2f);
        signs.SelectLaneSign(laneIndex);
        road.LightLane(laneIndex);
    }

    public float GetTargetMultiplier(ZanthelLaneOptionModel lane) => ZanthelRules.Target(CurrentMultiplier, lane);

    /// <summary>
    /// The chance is current / target, capped by MaxProbability, and a draw of 1 is a pass. Going
    /// from 1.5 to 2 gives 75 percent if the cap is at least 0.75. In the first step, where the
    /// current multiplier is 0, the model's Rtp takes its place.
    /// </summary>
    public bool IsLanePassed(float target) =>
        _distribution.GetValue(ZanthelRules.PassPercent(_model, CurrentMultiplier, target)) == 1;

    /// <summary>
    /// Reads CurrentLaneIndex, so SelectLane must run first. In lane 1 a pass gives lanes 0 and 2,
    /// and a loss gives lane 1 plus either 0 or 2: two boulders both ways, so their number doesn't
    /// reveal the result.
    /// </summary>
    public List<int> DecideRockLaneIndexes(bool isSuccess)
    {
        List<int> others = [.. Enumerable.Range(0, Lanes).Where(lane => lane != CurrentLaneIndex)];
        return isSuccess ? others : [CurrentLaneIndex, EnumerableUtils.PickRandom(others)];
    }

    public Task PlayRockResolveAsync(IReadOnlyList<int> rockLaneIndexes, CancellationToken token)
    {
        thunder.Roll(rockLaneIndexes, CurrentLaneIndex, _character);
        return rocks.PlayAsync(rockLaneIndexes, CurrentLaneIndex, OnHit, token);
    }

    public void ApplySelectedLaneMultiplier(ZanthelLaneOptionModel lane)
    {
        // Builds on the old CurrentMultiplier, so call this once per passed step: after the first,
        // a second call would add AddMultiplier again.
        CurrentMultiplier = GetTargetMultiplier(lane);
        StepIndex++;
        road.PutOutLights();
        _character.ShowGain(CurrentMultiplier);
        // The pitch step goes from 0 at the first pass to 6 at the seventh, and stays there.
        FeedbackManager.Provider.Feed(ZanthelSounds.Passed, pitch: Sounds.Step(Math.Min(StepIndex - 1, 6)));
    }

    public void PlayHappyAnimation()
    {
        Halt();
        _character.SetState(ZanthelCharacter.CharacterState.Happy);
    }

    protected override void OnDeactivated() => StopLaneSelectionTimer();

    protected override void OnDestroyed() => _timer?.Dispose();

    private void Halt()
    {
        road.IsScrolling = false;
        props.PauseSpawning();
    }

    private void OnHit()
    {
        Halt();
        thunder.Stop();
        _character.SetState(ZanthelCharacter.CharacterState.Lose);
        track.ShakePosition(new Vector2(40, 30), 0.5f);
        Hit?.Invoke();
    }

    private void OnTick(Timer timer)
    {
        // Rounds up: 4.2 seconds left shows 5, while 5.2 gives 6 and shows nothing yet.
        int secondsLeft = (int)Math.Ceiling(timer.CurrentTimeBySecond);
        if (secondsLeft <= CountdownWarningThresholdSeconds)
            countdown.Show(secondsLeft);
    }

    private void OnTimeOver(Timer timer)
    {
        countdown.Hide();
        LaneSelectionTimedOut?.Invoke();
    }
}
