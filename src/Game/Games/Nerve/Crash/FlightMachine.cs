// Plays a flight of the rocket or plane, from ignition to escape or explosion.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve.Crash;

/// <summary>
/// FlyingAway lasts from the cash-out or crash until Land.
/// </summary>
public enum FlightState { Idle = 0, Flying = 1, FlyingAway = 2 }

/// <summary>
/// After Setup, a round calls IgniteAsync, Fly, StopFlight and CompleteFlight in this order.
/// Between Fly and StopFlight, multiplier updates run Move, which places the craft, its trail and
/// its exhaust. BreakOff returns to the ground from any state.
/// </summary>
public sealed class FlightMachine : BaseFlightMachine
{
    /// <summary>
    /// Take-off falls on the third, long beep of CrashSounds.Ignition, which starts at 0.5 s;
    /// change both together.
    /// </summary>
    private const float IgnitionSeconds = 0.5f;
    private const float ScaleAloft = 0.8f;

    /// <summary>
    /// The take-off path comes first, and the other two begin where it ends, here (250, 20). Change
    /// these points together, or the paths no longer join.
    /// </summary>
    private static readonly FlightPathController s_planePaths = new(
        new FlightPathSettings(new(-250, -276), new(250, 20), EasingTypeY: EasingType.EaseInQuad) { Resolution = 30 },
        new FlightPathSettings(new(250, 20), new(290, -50)),
        new FlightPathSettings(new(250, 20), new(900, 400)));

    private static readonly FlightPathController s_rocketPaths = new(
        new FlightPathSettings(new(0, -166), new(0, 10)) { Resolution = 20 },
        new FlightPathSettings(new(0, 10), new(0, -40)),
        new FlightPathSettings(new(0, 10), new(0, 1200)));

    /// <summary>
    /// Null until the first Setup, which must come before ignition, flight or landing.
    /// </summary>
    private KestivaCharacter? _character;

    public required CrashWorld World { get; init; }
    public required PlanePhaseController PlanePhaseController { get; init; }
    public required SceneObject FlyingObject { get; init; }
    public required FlightPathLineController Trail { get; init; }
    public required LaunchSite Site { get; init; }
    public required Explosion Explosion { get; init; }

    public FlightState State { get; private set; }

    /// <summary>True from take-off until the craft is back on the ground, even after the cash-out or crash.</summary>
    public bool IsFlying => State != FlightState.Idle;

    public bool IsVerticalFlight => _character!.IsRocket;

    private FlightPathController PathController => IsVerticalFlight ? s_rocketPaths : s_planePaths;

    public void Setup(KestivaCharacter character, IReadOnlyList<FlightVisualPhase> phases)
    {
        bool hasChanged = _character != character;
        _character = character;
        // UpdateCraft runs even for a new character, because |= doesn't skip its right side. Land
        // follows only after a change, and already uses the new character's paths.
        hasChanged |= character.UpdateCraft();
        PlanePhaseController.Setup(phases);
        Site.Setup(IsVerticalFlight);
        if (hasChanged)
            Land();
        IsReadyToUse = true;
    }

    /// <summary>Delays take-off while the engine starts, so a double click on PLAY can't also cash out.</summary>
    public Task IgniteAsync(float startMultiplier, CancellationToken token)
    {
        IsRunning = true;
        MultiplierController.Text.Show(startMultiplier, suffix: "x");
        MultiplierController.Object.Scale = Vector2.Zero;
        MultiplierController.Object.ScaleTo(1, 0.3f).Delay(0.1).Ease(Ease.OutBack);
        _character!.Ignite();
        Site.Smoke();
        Sounds.Play(CrashSounds.Ignition);
        return Frame.Delay(IgnitionSeconds, token);
    }

    public void Fly(FlightConfig config)
    {
        if (IsFlying)
            return;
        // Config and State must be set before StartEvaluate: Move reads the durations from Config
        // and ignores updates in states other than Flying.
        Config = config;
        UpdateState(FlightState.Flying);
        new FlightStartedEvent().Raise();
        World.OnFlightStart(config);
        Site.Smoke();
        _character!.SetState(CrashCharacterState.Fly);
        StartEvaluate();
    }

    /// <summary>Ends the flight: the craft escapes with the win, or explodes.</summary>
    public void StopFlight(bool isTaken)
    {
        // Leaving Flying first makes Move ignore later updates, so the craft stays where the
        // explosion is placed.
        UpdateState(FlightState.FlyingAway);
        RaiseFlyAway();
        World.OnFlightEnd();
        Trail.Fade();
        _character!.SetState(isTaken ? CrashCharacterState.Win : CrashCharacterState.Explode);
        if (isTaken)
        {
            MultiplierController.Hold(Look.Bright);
            Sounds.Play(CrashSounds.Away);
        }
        else
        {
            Explosion.Play(FlyingObject.Position, _character.Paint);
        }
    }

    public void CompleteFlight()
    {
        RaiseFlightCompleted();
        Land();
    }

    public override void BreakOff()
    {
        base.BreakOff();
        Land();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        MultiplierController.OnMultiplierUpdated += _ => Move();
        PlanePhaseController.OnColorUpdate += (color, progress) =>
        {
            Trail.Color = color;
            _character?.SetCharacterColor(color, progress);
        };
    }

    private void UpdateState(FlightState state)
    {
        State = state;
        IsReadyToUse = state == FlightState.Idle;
    }

    private void Move()
    {
        if (State != FlightState.Flying)
            return;
        float seconds = MultiplierController.GetFlightTime();
        float share = FlightPathController.GetTakeoffShare(seconds, Config.TakeOffDuration);
        FlyingObject.Position = PathController.GetPosition(seconds, Config.TakeOffDuration, Config.GlideDuration);
        FlyingObject.Scale = new Vector2(float.Lerp(1, ScaleAloft, share));
        if (!IsVerticalFlight)
        {
            // The direction is taken over the last 3 % of the take-off, and a quarter of its angle
            // is used: a climb of 48 degrees tilts the plane by 12.
            Vector2 heading = PathController.TakeoffSetting.At(share) - PathController.TakeoffSetting.At(share - 0.03f);
            FlyingObject.Rotation = float.RadiansToDegrees(MathF.Atan2(heading.Y, heading.X)) / 4;
        }
        World.Climb(seconds);
        // Read the nozzle's position after the craft has been moved, or trail and smoke would lag
        // behind it.
        Trail.Draw(PathController, _character!.ExhaustIn(Object), share, IsVerticalFlight);
        // 270 degrees blows the rocket's smoke straight down, 195 the plane's backwards and
        // slightly down, both turned with the craft.
        Site.Exhaust(_character.ExhaustIn(Object), FlyingObject.Rotation + (IsVerticalFlight ? 270 : 195));
    }

    /// <summary>
    /// Puts craft, trail, world and multiplier back for the next flight. State is set directly,
    /// since UpdateState would report the machine as ready before the reset is done.
    /// </summary>
    private void Land()
    {
        State = FlightState.Idle;
        ResetEvaluate();
        Trail.Clear();
        World.OnFlightReset();
        FlyingObject.Position = PathController.TakeoffSetting.Start;
        FlyingObject.Rotation = 0;
        FlyingObject.Scale = Vector2.One;
        _character!.SetState(CrashCharacterState.Idle);
        IsReadyToUse = true;
    }
}
