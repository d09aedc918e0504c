// Plays a flight of the balloon, which rises until the cash-out or the crash point.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve.BalloonCrash;

/// <summary>
/// Runs the visible side of a round: Idle, Flying, then Collected or Popped. After Setup, a round
/// calls PrimeAsync, StartFlight, then either CollectAsync or PopAsync, and finally ResetRound; the
/// caller decides when. During the flight, each multiplier update leads to UpdateVisuals, which
/// places balloon, background, height bar and inflation from the elapsed time. CurrentState guards
/// this: as soon as it leaves Flying, the closing animations have the balloon to themselves.
/// </summary>
public sealed class BalloonCrashMachine : BaseFlightMachine
{
    public const float PrimeSeconds = 0.45f;
    public const float HaulSeconds = 0.9f;
    public const float PopCompletionDelay = 0.85f;

    private const float TakeoffDuration = 2;
    private const float GlideDuration = 3;
    private const float BackgroundTravelFactor = 180;
    private const float FastInflateThreshold = 0.2f;
    private const float FastInflateDuration = 3;

    /// <summary>
    /// Each leg starts where the one before ends, so the balloon doesn't jump between them.
    /// </summary>
    private static readonly FlightPathController s_paths = new(
        new FlightPathSettings(new(0, BalloonBoard.GroundY), new(0, -462)),
        new FlightPathSettings(new(0, -462), new(0, -500)),
        new FlightPathSettings(new(0, -500), new(0, 900)));

    /// <summary>
    /// Null until Setup, which is why ResetRound and the colour update allow for a missing
    /// character.
    /// </summary>
    private BalloonCrashCharacter? _character;

    public enum State { Idle = 0, Flying = 1, Collected = 2, Popped = 3 }

    /// <summary>Raised with the cash-out multiplier as soon as the player cashes out.</summary>
    public event Action<float>? OnCollected;

    /// <summary>Raised with the crash point after the balloon has popped and its shreds have fallen.</summary>
    public event Action<float>? OnPopped;

    public required Countryside World { get; init; }
    public required PlanePhaseController PlanePhaseController { get; init; }
    public required SceneObject FlyingObject { get; init; }
    public required Tethers Tethers { get; init; }
    public required HeightBar HeightBar { get; init; }
    public required HintBanner Hint { get; init; }

    public State CurrentState { get; private set; }
    public bool IsFlying => CurrentState == State.Flying;
    public float CurrentMultiplier => MultiplierController.Value;

    /// <summary>Fill level of the balloon, 0 to 1.</summary>
    /// <param name="totalDuration">Seconds of the longest possible flight; with this flight's duration, players would see the pop coming.</param>
    public static float GetInflationProgress(float elapsed, float totalDuration)
    {
        // Short flights fill evenly. This also keeps the divisor further down above zero.
        if (totalDuration <= FastInflateDuration)
            return Math.Min(1, elapsed / totalDuration);
        // Two straight parts that meet at 0.2 after 3 seconds. With a total of 13 seconds, the
        // level is 0.1 after 1.5 seconds and 0.2 + 0.8 × 0.5 = 0.6 after 8.
        return elapsed <= FastInflateDuration
            ? elapsed / FastInflateDuration * FastInflateThreshold
            : float.Lerp(FastInflateThreshold, 1, Math.Min(1, (elapsed - FastInflateDuration) / (totalDuration - FastInflateDuration)));
    }

    public void Setup(FlightBoardModel board, IReadOnlyList<FlightVisualPhase> phases, BalloonCrashCharacter character)
    {
        _character = character;
        HeightBar.Setup(board.MaxMultiplier, character.Data!.ProgressIcon);
        PlanePhaseController.Setup(phases);
        // Comes last, because the machine only reports itself ready once it has a character.
        ResetRound();
    }

    /// <summary>Delays take-off by one pump stroke, so a double click on PLAY can't also cash out.</summary>
    public Task PrimeAsync(float startMultiplier, CancellationToken token)
    {
        // The state stays Idle here, so IsFlying remains false until StartFlight although the
        // round is running.
        IsRunning = true;
        Hint.Show(false);
        MultiplierController.Text.Show(startMultiplier, suffix: "x");
        MultiplierController.Object.Scale = Vector2.Zero;
        MultiplierController.Object.ScaleTo(1, 0.25f).Delay(0.15).Ease(Ease.OutBack);
        _character!.Prime();
        return Frame.Delay(PrimeSeconds, token);
    }

    public void StartFlight(FlightConfig config)
    {
        // Config and state are set before the evaluation starts, because UpdateVisuals reads both.
        Config = config;
        CurrentState = State.Flying;
        IsReadyToUse = false;
        World.StartDrift();
        _character!.SetState(CrashCharacterState.Fly);
        StartEvaluate();
    }

    /// <summary>Ends the flight with a win: ropes pull the balloon down to the ground.</summary>
    public Task CollectAsync(CancellationToken token)
    {
        // Leaving Flying first stops UpdateVisuals from setting the position, which would fight
        // the move to the ground below.
        CurrentState = State.Collected;
        OnCollected?.Invoke(CurrentMultiplier);
        MultiplierController.Hold(Look.Bright);
        Sounds.Play(BalloonCrashSounds.Caught);
        _character!.SetState(CrashCharacterState.Win);
        Tethers.Twang();
        World.Descend(0.7f);
        FlyingObject.MoveTo(s_paths.TakeoffSetting.Start, 0.7f).Ease(Ease.InOutSine);
        // The haul takes 0.7 seconds, so the balloon rests on the ground for another 0.2 before
        // the task ends.
        return Frame.Delay(HaulSeconds, token);
    }

    public async Task PopAsync(CancellationToken token)
    {
        CurrentState = State.Popped;
        World.StopDrift();
        Tethers.Object.Alpha = 0;
        _character!.SetState(CrashCharacterState.Explode);
        // Not awaited, so the shaking runs during the delay that follows.
        _ = FlyingObject.Parent!.ShakePosition(24, 0.35f, 24);
        await Frame.Delay(PopCompletionDelay, token);
        // Passes on the configured crash point rather than the multiplier last shown.
        OnPopped?.Invoke(Config.TargetMultiplier);
    }

    public void ResetRound()
    {
        CurrentState = State.Idle;
        IsRunning = false;
        // A haul that is still running would otherwise go on moving the balloon after its position
        // is reset below.
        Tween.Kill(FlyingObject);
        ResetEvaluate();
        World.Descend(0.4f);
        HeightBar.Lower();
        Hint.Show(true);
        FlyingObject.Position = s_paths.TakeoffSetting.Start;
        Tethers.Object.Alpha = 1;
        _character?.ResetVisual();
        IsReadyToUse = _character != null;
    }

    public override void BreakOff()
    {
        base.BreakOff();
        ResetRound();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        MultiplierController.OnMultiplierUpdated += _ => UpdateVisuals();
        PlanePhaseController.OnColorUpdate += (color, _) => OnPhaseColorUpdate(color);
    }

    private void OnPhaseColorUpdate(Color color)
    {
        Tethers.Color = color;
        _character?.SetCharacterColor(color);
    }

    private void UpdateVisuals()
    {
        // Updates outside a flight must not move the balloon, which then belongs to the haul or
        // the reset.
        if (!IsFlying)
            return;
        float elapsed = MultiplierController.GetFlightTime();
        // Everything here follows from the elapsed time instead of adding up steps, so uneven
        // frames cause no drift.
        FlyingObject.Position = s_paths.GetPosition(elapsed, TakeoffDuration, GlideDuration);
        World.SetFlightHeight(BackgroundTravelFactor * elapsed);
        HeightBar.Show(elapsed / Config.TotalFlyDuration);
        _character!.SetInflation(GetInflationProgress(elapsed, Config.TotalFlyDuration));
    }
}
