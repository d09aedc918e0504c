// A vehicle, which drives through its lane, stops at the barrier or runs the character over.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

public enum VehicleDestination { Start = 0, End = 1, Barrier = 2 }

/// <summary>The object's origin is on the road, below the vehicle's front.</summary>
public abstract class Vehicle : OrvelBehaviour
{
    /// <summary>Speed at which a vehicle runs the character over, in canvas units per second.</summary>
    public const float KillSpeed = 2500;

    private const float MinSpeed = 250;
    private const float MaxSpeed = 600;
    private const float MaxDriveSeconds = 7;
    private const float BrakeSeconds = 0.32f;
    private const float BackSeconds = 0.3f;
    private const float Zoom = 1.15f;
    private const float Length = 500;

    // X of the vehicle's front, from the pedestrian crossing: after reversing, when stopped, and on impact.
    private const float RunUpX = 690;
    private const float StopX = 340;
    private const float HitX = 190;

    /// <summary>Seconds that a vehicle needs to reach the character when it runs them over.</summary>
    public const float SecondsToHit = (RunUpX - HitX) / KillSpeed;

    private SceneObject _streaks = null!;
    private SceneObject _skid = null!;
    private SceneObject _shock = null!;

    protected SceneObject[] Vehicles { get; private set; } = [];

    /// <summary>Parent of the parts that tilt when the vehicle brakes or starts.</summary>
    protected SceneObject Body { get; } = new("Body");

    public int ActiveVehicleIndex { get; private set; } = -1;

    public bool IsPastBarrier => Object.Position.X < StopX - 1;

    // Positions outside the window: to the right, where vehicles start, and to the left. The left one is farther out,
    // because the view zooms out after a round, and vehicles on their way would disappear while still in sight.
    private float StartX => Math.Max(RunUpX + 100, EdgeX(Scene.Root.WorldRect.Right) + 40);
    private float EndX => EdgeX(Scene.Root.WorldRect.X) - 1.5f * Length;

    /// <param name="eyes">Centre of the driver's eyes, from the drawing's top left corner. Wide-open eyes appear there when the vehicle brakes.</param>
    /// <param name="skins">Names of the vehicle's drawings, of which a random one is shown.</param>
    public virtual SceneObject Build(Vector2 eyes, params string[] skins)
    {
        Vehicles = [.. skins.Select(static skin => Part(skin, Zoom))];
        foreach (SceneObject vehicle in Vehicles)
            vehicle.Pivot = Vector2.Zero;
        _shock = Part("shock", Zoom).At(Zoom * eyes.X, Zoom * (Vehicles[0].Size.Y / Zoom - eyes.Y));
        _shock.Active = false;
        _streaks = Part("streaks").At(Length + 170, 110);
        _skid = Part("skid").At(330, 2);
        _streaks.Alpha = _skid.Alpha = 0;
        Body.With(Vehicles).With(_shock);
        return new SceneObject("Vehicle") { Active = false, Components = { this } }
            .At(RunUpX, RoadY)
            .With(_skid, _streaks, Body.At(0, -15));
    }

    /// <summary>Drives to a destination and returns the animation. For `Start`, places the vehicle there at once and returns null.</summary>
    public virtual Tween? MoveTo(VehicleDestination destination, bool useKillSpeed)
    {
        Halt();
        Object.Active = destination != VehicleDestination.Start;
        float x = Object.Position.X;
        switch (destination)
        {
            case VehicleDestination.Start:
                Object.Position = new Vector2(StartX, RoadY);
                return null;
            case VehicleDestination.End when useKillSpeed:
                _streaks.Alpha = 1;
                return Object.MoveXTo(EndX, (x - EndX) / KillSpeed).Ease(Ease.Linear);
            case VehicleDestination.End:
                return Object.MoveXTo(EndX, Math.Min(MaxDriveSeconds, (x - EndX) / Rng.Range(MinSpeed, MaxSpeed))).Ease(Ease.Linear);
            case VehicleDestination.Barrier:
                _streaks.Alpha = 1;
                _streaks.FadeTo(0, BrakeSeconds);
                _skid.FadeTo(1, BrakeSeconds);
                _shock.Active = true;
                Body.PunchRotation(5, 0.5f, 5);
                return Object.MoveXTo(StopX, BrakeSeconds).Ease(Ease.OutCubic);
            default:
                throw new ArgumentOutOfRangeException(nameof(destination), $"Unknown destination: {destination}");
        }
    }

    /// <summary>Reverses away from the character for a run-up, after which it stops or hits them.</summary>
    public virtual void WindUp()
    {
        Halt();
        Object.Active = true;
        Object.MoveXTo(RunUpX, BackSeconds).Ease(Ease.OutQuad);
        Body.RotateTo(-3, BackSeconds);
    }

    /// <summary>Drives out of sight: to the left if the vehicle has passed the barrier, otherwise back to the right.</summary>
    public void Leave()
    {
        Halt();
        if (!Object.ActiveInTree)
        {
            MoveTo(VehicleDestination.Start, useKillSpeed: false);
            return;
        }
        Tween exit = IsPastBarrier
            ? MoveTo(VehicleDestination.End, useKillSpeed: true)!
            : Object.MoveXTo(StartX, BackSeconds).Ease(Ease.InQuad);
        exit.Done(() => MoveTo(VehicleDestination.Start, useKillSpeed: false));
    }

    public void SetRandomVehicleType()
    {
        ActiveVehicleIndex = Rng.Range(0, Vehicles.Length);
        for (int i = 0; i < Vehicles.Length; i++)
            Vehicles[i].Active = i == ActiveVehicleIndex;
    }

    private void Halt()
    {
        Tween.Kill(Object);
        Tween.Kill(_streaks);
        Tween.Kill(_skid);
        Tween.Kill(Body);
        _streaks.Alpha = 0;
        _skid.Alpha = 0;
        Body.Rotation = 0;
        _shock.Active = false;
    }

    private float EdgeX(float windowX) => Object.Parent!.ToLocal(new Vector2(windowX, 0)).X;
}

/// <summary>A car with headlights, and a horn that it sometimes honks for no reason.</summary>
public sealed class Car : Vehicle
{
    private const float SignalChance = 0.1f;

    private SceneObject _beam = null!;

    public override SceneObject Build(Vector2 eyes, params string[] skins)
    {
        _beam = Part("beam").At(-222, 106);
        _beam.Alpha = 0;
        return base.Build(eyes, skins).With(_beam);
    }

    public override Tween? MoveTo(VehicleDestination destination, bool useKillSpeed)
    {
        if (destination == VehicleDestination.End && !useKillSpeed && Rng.Value < SignalChance)
            Signal(Rng.Range(0.5f, 1.5f));
        else if (destination == VehicleDestination.Barrier)
            Shine(0, 0.6f);
        return base.MoveTo(destination, useKillSpeed);
    }

    public override void WindUp()
    {
        base.WindUp();
        Honk();
        Shine(1, 0.12f);
    }

    protected override void OnDeactivated()
    {
        Tween.Kill(_beam);
        _beam.Alpha = 0;
    }

    private void Shine(float alpha, float seconds)
    {
        Tween.Kill(_beam);
        _beam.FadeTo(alpha, seconds);
    }

    private void Signal(float delay)
    {
        Tween.Kill(_beam);
        new Sequence().Interval(delay).Call(Honk)
            .Append(_beam.FadeTo(0.8f, 0.1f))
            .Append(_beam.FadeTo(0.1f, 0.1f).Loops(5, LoopMode.Yoyo))
            .Append(_beam.FadeTo(0, 0.2f))
            .For(_beam);
    }

    private void Honk()
    {
        if (Object.FindAbove<Lane>() is { Object.Alpha: > 0 } && Scene.Root.WorldRect.Contains(Object.WorldPosition))
            Sounds.Play(ZiridurUzovSounds.Honk, Sounds.Step(ActiveVehicleIndex - 1), 0.4f);
    }
}

/// <summary>A boat or tractor that bobs up and down.</summary>
/// <param name="sway">Height of the bobbing.</param>
/// <param name="seconds">Time for one movement up and down again.</param>
public sealed class AnimatedVehicle(float sway, float seconds) : Vehicle
{
    private const float StopLerpDuration = 0.25f;

    private readonly PoseAnimator _animator = new();
    private Tween? _speedTween;

    public override SceneObject Build(Vector2 eyes, params string[] skins)
    {
        _animator.States.Add(new PoseState("Run", seconds, Pose) { Loops = true });
        return base.Build(eyes, skins).With(_animator);
    }

    public override Tween? MoveTo(VehicleDestination destination, bool useKillSpeed)
    {
        Tween? run = base.MoveTo(destination, useKillSpeed);
        _speedTween?.Kill();
        _animator.Speed = 1;
        if (destination == VehicleDestination.Barrier)
            run?.Done(() => _speedTween = Tween.Value(1f, 0f, StopLerpDuration, speed => _animator.Speed = speed).For(this));
        return run;
    }

    private void Pose(float t)
    {
        if (ActiveVehicleIndex >= 0)
            Vehicles[ActiveVehicleIndex].Position = new Vector2(0, sway * MathF.Sin(MathF.Tau * t));
    }
}
