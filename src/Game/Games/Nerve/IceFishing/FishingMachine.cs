// Animates a round: the throw of the line, then the fight with the fish until the crash point.
using System.Collections;
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve.IceFishing;

public enum FishingState { NotInitialized = -1, Idle = 0, Throwing = 1, Reeling = 2, Resolving = 3 }

public sealed class FishingMachine : BaseFlightMachine
{
    private const float ResultDelay = 0.35f;

    private Routine? _fishingRoutine;
    private TaskCompletionSource? _throw;

    /// <summary>Raised when the fish has bitten. From now on the player can catch it, which cashes out.</summary>
    public event Action? OnCatchAvailable;

    /// <summary>Raised when the fisher stops reeling in, and lands the fish or loses it.</summary>
    public event Action? OnForwardReelingEnded;

    public event Action? OnFishingReset;

    public required FisherCharacter Character { get; init; }
    public required Fish Fish { get; init; }
    public required FishingLine Line { get; init; }
    public required IceHole Hole { get; init; }
    public required PlanePhaseController Phases { get; init; }

    /// <summary>Seconds between the result and the next cast.</summary>
    public float ResetDelay { get; init; } = 5;

    public FishingState State { get; private set; } = FishingState.NotInitialized;

    /// <summary>True from the throw until the board is reset after the result.</summary>
    public bool IsFishing => State != FishingState.Idle;

    /// <summary>Despite its name, still true after the player's catch, until the fisher stops reeling.</summary>
    public bool CanCatch => State == FishingState.Reeling;

    public Vector2 WinPlace => Hole.Object.ToWorld(new Vector2(-IceHole.X - 200, -330));

    private IceFishingMultiplierController Number => (IceFishingMultiplierController)MultiplierController;

    public void UpdateConfig(IReadOnlyList<FlightVisualPhase> phases, int riskIndex)
    {
        Phases.Setup(phases);
        SetFishVisualRisk(riskIndex);
        ResetMachine();
    }

    public void SetFishVisualRisk(int riskIndex) => Fish.Species = Species.All[Math.Clamp(riskIndex, 0, Species.All.Count - 1)];

    /// <summary>Casts the line and waits for the bite. Completes in the frame in which the multiplier starts.</summary>
    public async Task StartFishingAsync(FlightConfig config, CancellationToken token)
    {
        Config = config;
        IsRunning = true;
        _throw = new TaskCompletionSource();
        SetState(FishingState.Throwing);
        Character.SetState(FisherState.Throw);
        Fish.Play(FishState.Lured);
        // Only start the multiplier after the throw, or a double click on the play button would catch at once.
        await _throw.Task.WaitAsync(token);

        SetState(FishingState.Reeling);
        Character.SetReelProgress(0);
        Fish.Play(FishState.Fighting);
        Line.State = LineState.Taut;
        Sounds.Play(FishingSounds.Bite);
        OnCatchAvailable?.Invoke();
        Number.Appear();
        StartEvaluate();
    }

    /// <summary>Shows the catch, but lets the multiplier climb on to show how long the line would have held.</summary>
    public void Catch(float multiplier)
    {
        Number.PlayCatchAnimation(multiplier);
        Fish.Play(FishState.Beaten);
        Character.HasCatch = true;
        Sounds.Play(FishingSounds.Caught);
    }

    public override void BreakOff()
    {
        base.BreakOff();
        ResetMachine();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Character.ThrowAnimationFinished += () => _throw?.TrySetResult();
        Character.LineReleased += () => Line.State = LineState.Cast;
        MultiplierController.OnMultiplierUpdated += _ => Reel();
        MultiplierController.Crashed += () => _fishingRoutine = StartRoutine(Resolve());
        Phases.OnPhaseChanged += PlayCreak;
    }

    private void SetState(FishingState state)
    {
        State = state;
        IsReadyToUse = state == FishingState.Idle;
    }

    private void Reel()
    {
        if (CanCatch)
            Character.SetReelProgress(Number.GetFlightTime() / Config.TotalFlyDuration);
    }

    private void PlayCreak(int phase)
    {
        if (phase > 1 && !Number.IsCaught)
            Sounds.Play(FishingSounds.Creak, Sounds.Step(phase - 2));
    }

    private IEnumerator Resolve()
    {
        bool isCaught = Number.IsCaught;
        SetState(FishingState.Resolving);
        OnForwardReelingEnded?.Invoke();
        RaiseFlyAway();
        Character.ReelBack();
        Fish.Play(isCaught ? FishState.Landed : FishState.Fleeing);
        Line.State = isCaught ? LineState.Dangling : LineState.Snapped;
        Hole.Splash();
        if (!isCaught)
            Number.Object.ShakePosition(16, 0.3f, 30);
        Sounds.Play(isCaught ? FishingSounds.Landed : FishingSounds.Snap);
        yield return Wait.Seconds(Character.ReelReverseDuration);

        Character.SetState(isCaught ? FisherState.Win : FisherState.Lose);
        yield return Wait.Seconds(ResetDelay + (isCaught ? ResultDelay : 0));

        _fishingRoutine = null;
        RaiseFlightCompleted();
        ResetMachine();
    }

    private void ResetMachine()
    {
        _fishingRoutine?.Stop();
        _fishingRoutine = null;
        _throw = null;
        ResetEvaluate();
        OnFishingReset?.Invoke();
        if (!IsFishing)
            return;
        Character.SetState(FisherState.Idle);
        Fish.SwimIn();
        Line.State = LineState.Dangling;
        SetState(FishingState.Idle);
    }
}
