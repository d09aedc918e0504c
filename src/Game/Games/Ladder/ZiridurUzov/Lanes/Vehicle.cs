// What comes down a lane: out of its arch, and on to the end or up to the barrier.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

public enum VehicleDestination { Start = 0, End = 1, Barrier = 2 }

public abstract class Vehicle : OrvelBehaviour
{
    /// <summary>Units a second.</summary>
    public const float KillSpeed = 2500;

    private const float MinSpeed = 200, MaxSpeed = 600, BrakeSeconds = 0.3f, BackSeconds = 0.28f;

    // Where its middle stands: hidden in the arch, looking out of it, at the barrier, and hidden behind the meadow.
    private const float StartY = 430, ArchY = 226, StopY = BarrierY + 124, EndY = -720;

    private const float ToBumper = 114;

    /// <summary>From the arch until it reaches the character.</summary>
    public const float SecondsToHit = (ArchY - ToBumper - FeetY - 70) / KillSpeed;

    protected SceneObject[] Vehicles { get; private set; } = [];

    public int ActiveVehicleIndex { get; private set; } = -1;

    /// <summary>It can't stop at the barrier any more.</summary>
    public bool IsPastBarrier => Object.Position.Y < StopY - 1;

    /// <param name="skins">Its looks, of which one is shown.</param>
    public virtual SceneObject Build(params string[] skins)
    {
        Vehicles = [.. skins.Select(static skin => Heavy(skin))];
        return new SceneObject("Vehicle") { Active = false, Components = { this }, Children = { Vehicles } }.At(0, StartY);
    }

    /// <summary>Null when it is there at once.</summary>
    public virtual Tween? MoveTo(VehicleDestination destination, bool useKillSpeed)
    {
        Tween.Kill(Object);
        Object.Active = destination != VehicleDestination.Start;
        switch (destination)
        {
            case VehicleDestination.Start:
                Object.Position = new Vector2(0, StartY);
                return null;
            case VehicleDestination.End:
                return Object.MoveYTo(EndY, (Object.Position.Y - EndY) / (useKillSpeed ? KillSpeed : Rng.Range(MinSpeed, MaxSpeed))).Ease(Ease.Linear);
            case VehicleDestination.Barrier:
                return Object.MoveYTo(StopY, BrakeSeconds).Ease(Ease.OutBack);
            default:
                throw new ArgumentOutOfRangeException(nameof(destination), $"Unknown destination: {destination}");
        }
    }

    /// <summary>It takes its run-up in the arch.</summary>
    public virtual void WindUp()
    {
        Tween.Kill(Object);
        Object.Active = true;
        Object.MoveYTo(ArchY, BackSeconds).Ease(Ease.OutQuad);
    }

    /// <summary>Out of sight by the shorter way.</summary>
    public void Leave()
    {
        Tween.Kill(Object);
        if (Object.ActiveInTree)
            (IsPastBarrier ? MoveTo(VehicleDestination.End, true)! : Object.MoveYTo(StartY, BackSeconds).Ease(Ease.InQuad)).Done(() => MoveTo(VehicleDestination.Start, false));
        else
            MoveTo(VehicleDestination.Start, false);
    }

    public void SetRandomVehicleType()
    {
        ActiveVehicleIndex = Rng.Range(0, Vehicles.Length);
        for (int i = 0; i < Vehicles.Length; i++)
            Vehicles[i].Active = i == ActiveVehicleIndex;
    }
}

/// <summary>Flashes its lights and sounds its horn: always at the character, and now and then for no reason.</summary>
public sealed class Car : Vehicle
{
    private const float SignalChance = 0.1f;

    private SceneObject _lights = null!;

    public override SceneObject Build(params string[] skins)
    {
        _lights = Part("lights", 0.92f).At(0, -120);
        _lights.Alpha = 0;
        return base.Build(skins).With(_lights);
    }

    public override Tween? MoveTo(VehicleDestination destination, bool useKillSpeed)
    {
        if (destination == VehicleDestination.End && !useKillSpeed && Rng.Value < SignalChance)
            StartSignalAnimation(Rng.Range(0.5f, 1.5f));
        return base.MoveTo(destination, useKillSpeed);
    }

    public override void WindUp()
    {
        base.WindUp();
        StartSignalAnimation(0);
    }

    protected override void OnDeactivated()
    {
        Tween.Kill(_lights);
        _lights.Alpha = 0;
    }

    private void StartSignalAnimation(float delay)
    {
        Tween.Kill(_lights);
        new Sequence().Interval(delay).Call(Honk)
            .Append(_lights.FadeTo(1, 0.1f))
            .Append(_lights.FadeTo(0.2f, 0.1f).Loops(8, LoopMode.Yoyo))
            .Append(_lights.FadeTo(0, 0.2f))
            .For(_lights);
    }

    private void Honk()
    {
        if (Scene.Root.WorldRect.Contains(Object.WorldPosition))
            Sounds.Play(ZiridurUzovSounds.Honk, Sounds.Step(ActiveVehicleIndex - 1), 0.4f);
    }
}

/// <summary>Chugs along, and comes to rest at the barrier.</summary>
/// <param name="hasWake">It is a boat.</param>
public sealed class AnimatedVehicle(bool hasWake) : Vehicle
{
    private const float StopLerpDuration = 0.25f;

    private readonly PoseAnimator _animator = new();
    private SceneObject? _wake;
    private Tween? _speedTween;

    public override SceneObject Build(params string[] skins)
    {
        SceneObject vehicle = base.Build(skins);
        if (hasWake)
            (_wake = vehicle.Add(Part("wake", 1.06f).At(0, -64))).MoveToBack();
        _animator.States.Add(new PoseState("Run", hasWake ? 0.7f : 0.16f, Pose) { Loops = true });
        return vehicle.With(_animator);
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
        float wave = MathF.Sin(MathF.Tau * t);
        if (ActiveVehicleIndex >= 0)
            Vehicles[ActiveVehicleIndex].Position = new Vector2(0, 3 * wave);
        _wake?.Alpha = _animator.Speed * (0.75f + 0.25f * wave);
    }
}
