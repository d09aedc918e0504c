// One step of the road: vehicles cross it until the player steps on it; then one stops at the barrier or runs the character over.
using Orvel.Games.Common.Roads;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>The golden hay protects the lane on which it lies.</summary>
public enum GoldenHayState
{
    Active = 0,

    /// <summary>Offered for a video.</summary>
    Ready = 1,

    InActive = 2,

    /// <summary>Shown by the tutorial; protects as well.</summary>
    Tutorial = 3,
}

/// <summary>Its object's origin is where the crossing enters it.</summary>
public class Lane : OrvelBehaviour
{
    /// <summary>From the barrier's release until it hits the ground.</summary>
    public const float DropSeconds = 0.13f;

    private const float LongestPause = 0.8f, BarrierX = 278, PlateX = 335, DropHeight = 430;

    private static readonly SurfaceLook
        s_waiting = new() { Top = new(0xFF54618C), Bottom = new(0xFF3A4570), Radius = 28, Depth = 8, Base = new(0xFF222A4C), Rim = new(0xFFFFF6DC), RimWidth = 5, RimInset = 4 },
        s_next = Look.Green.Surface with { Radius = 28, Depth = 8 },
        s_gained = Look.Gold.Surface with { Radius = 28, Depth = 8 };

    private Label _multiplierText = null!;
    private Surface _plate = null!;
    private SceneObject _nextMark = null!, _tip = null!;
    private Vehicle _spareCar = null!;
    private Burst _sparks = null!;
    private StateBy<GoldenHayState> _goldenHayVisuals = [];
    private LaneModel _lane = new();
    private Action<int>? _onMoveRequested;
    private bool _loopEnabled;
    private Tween? _delayTween;
    private int _laneIndex;

    /// <summary>The plate in front of the road, where no traffic hides it.</summary>
    public SceneObject MultiplierObject { get; private set; } = null!;

    public SceneObject GoldenHayRect { get; private set; } = null!;
    public SceneObject Barrier { get; private set; } = null!;
    public Vehicle Car { get; private set; } = null!;
    public GoldenHayState GoldenHay { get; private set; } = GoldenHayState.InActive;
    public bool IsGoldenHayReady => GoldenHay == GoldenHayState.Ready;
    public bool IsProtected => GoldenHay is GoldenHayState.Active or GoldenHayState.Tutorial;

    protected Tween? MoveTween { get; private set; }
    protected virtual GroundLook Ground => GroundLook.Road;

    public virtual SceneObject Build()
    {
        Barrier = BuildBarrier().Named("Barrier").Standing(BarrierX, RoadY - 22);
        MultiplierObject = Make.Box(s_waiting, 290, 112, "Multiplier").At(PlateX, 48).Out(out _plate).With(Make.Text("", 98, SKColors.White, weight: 800).Out(out _multiplierText));
        _sparks = MultiplierObject.Add(new Burst { Count = 18, Speed = (260, 760), Spread = 100, Area = new Vector2(120, 30), Size = (14, 34) });
        (_multiplierText.Object.Size, _multiplierText.AutoShrink) = (new Vector2(262, 110), true);
        _nextMark = BuildNextMark().Named("Next");
        _nextMark.With(new PoseAnimator { States = { new PoseState("Glow", 1.1f, t => _nextMark.Alpha = 0.72f + 0.28f * MathF.Cos(MathF.Tau * t)) { Loops = true } } });

        SceneObject ground = LaneGround.Build(Ground).With(new Button { Clicked = RequestMove });
        foreach (float x in (ReadOnlySpan<float>)[-1500, -860, -330, 700, 1180, 1900])
            ground.Add(Heavy("verge").Pin(0.5f, 0, x, 44));
        SceneObject traffic = new SceneObject("Traffic").With(BuildVehicle().Out(out _spareCar), BuildVehicle().Out(out Vehicle car));
        Car = car;
        SceneObject lane = new SceneObject("Lane") { Components = { this } }.With(
            ground, BuildCrossing().Named("Crossing"), _nextMark, BuildExtras(), traffic, Barrier, MultiplierObject, BuildGoldenHay());
        Barrier.Active = _nextMark.Active = false;
        ShowMultiplier(s_waiting);
        return lane;
    }

    public virtual void Setup(LaneModel lane, Action<int>? onMoveRequested, int laneIndex)
    {
        _lane = lane;
        _onMoveRequested = onMoveRequested;
        _laneIndex = laneIndex;
        SetGoldenHayState(GoldenHayState.InActive);
        _multiplierText.Text = NumberUtils.ToMultiplier(lane.Multiplier);
        StartLoopMove();
        Car.SkipAhead();
    }

    public virtual void ResetLane()
    {
        Clear(true);
        Setup(_lane, _onMoveRequested, _laneIndex);
    }

    /// <summary>The character is coming.</summary>
    public virtual Lane Land() => this;

    /// <summary>The character has gone on.</summary>
    public virtual Lane Pass() => this;

    /// <summary>One vehicle, and after a pause the next.</summary>
    public virtual void StartMovement()
    {
        if (!_loopEnabled)
            return;
        ReadyNextCar();
        DriveOn();
    }

    public void StartLoopMove()
    {
        _loopEnabled = true;
        StartMovement();
    }

    /// <summary>The vehicle on its way is the last one.</summary>
    public void Stop() => _loopEnabled = false;

    /// <summary>
    /// The breath before the answer, the same whatever was drawn: a vehicle takes its run-up. One that is past the barrier
    /// darts out of the character's way, and another takes its part.
    /// </summary>
    public void WindUp()
    {
        Stop();
        WithdrawOffers();
        ShowMultiplier(s_next);
        if (Car.IsPastBarrier)
        {
            Car.Leave();
            (Car, _spareCar) = (_spareCar, Car);
            ReadyNextCar();
        }
        else if (!Car.Object.Active)
        {
            ReadyNextCar();
        }
        Car.WindUp();
    }

    /// <summary>Shows what was drawn for the step on this lane.</summary>
    /// <param name="isRespawn">The step after a second chance is always safe.</param>
    public virtual void HandleCarMove(bool willCollide, bool isRespawn)
    {
        if (willCollide && !isRespawn && !IsProtected)
            DoKillMove();
        else
            HandleNormalMove();
    }

    /// <summary>Offers the golden hay now and then, because the lane is the next one.</summary>
    public void PrepareAsNextLane()
    {
        if (!_lane.IsGolden)
            return;
        SetGoldenHayState(GoldenHayState.Ready);
        GoldenHayRect.Scale = Vector2.Zero;
        GoldenHayRect.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args(Text("GOLDEN_HAY.TOOLTIP"), _tip, Tooltip.Placement.Top, 2));
    }

    /// <summary>Its crossing lights up.</summary>
    public void MarkAsNext()
    {
        _nextMark.Active = true;
        ShowMultiplier(s_next);
    }

    /// <summary>Neither the light nor the hay invites any more; hay that was bought stays.</summary>
    public void WithdrawOffers()
    {
        _nextMark.Active = false;
        ShowMultiplier(s_waiting);
        _tip.Find<Tooltip>()?.Leave();
        SetGoldenHayState(IsProtected ? GoldenHayState.Active : GoldenHayState.InActive);
    }

    public void SetGoldenHayState(GoldenHayState state)
    {
        _goldenHayVisuals.State = GoldenHay = state;
        if (!IsProtected)
            return;
        Stop();
        Car.Leave();
    }

    public void RequestMove() => _onMoveRequested?.Invoke(_laneIndex);

    /// <param name="isRestart">False: the lane is free for another road.</param>
    public virtual void Clear(bool isRestart)
    {
        Stop();
        _delayTween?.Kill();
        Object.Active = isRestart;
        SetGoldenHayState(GoldenHayState.InActive);
        Barrier.Active = _nextMark.Active = false;
        ShowMultiplier(s_waiting);
        Car.Leave();
        _spareCar.Leave();
    }

    protected override void OnDeactivated()
    {
        MoveTween?.Kill();
        _delayTween?.Kill();
    }

    protected virtual SceneObject BuildVehicle() => new Car().Build(new(165, 71), "car-red", "car-pickup", "car-bus", "car-violet");

    protected virtual SceneObject BuildBarrier() => Part("barrier");

    /// <summary>What the character hops on.</summary>
    protected virtual SceneObject BuildCrossing() => OnCrossing(Heavy("crossing"));

    /// <summary>The light that invites it there.</summary>
    protected virtual SceneObject BuildNextMark() => OnCrossing(Part("crossing-lit"));

    protected virtual SceneObject? BuildExtras() => null;

    protected void DoKillMove()
    {
        Stop();
        Drive(VehicleDestination.End, true);
        new Sequence().Interval(Vehicle.SecondsToHit).Call(() => ShowMultiplier(s_waiting)).For(this);
    }

    protected void ReadyNextCar()
    {
        _delayTween?.Kill();
        Car.MoveTo(VehicleDestination.Start, false);
        Car.SetRandomVehicleType();
    }

    // The drawings of the crossing begin at the kerb, and their middle there lies 150 from the left.
    private static SceneObject OnCrossing(SceneObject bars)
    {
        bars.Pivot = Vector2.Zero;
        return bars.At(CrossingX(Verge) - 150, Verge - 10);
    }

    private void DriveOn() => Drive(VehicleDestination.End, false)!.Done(() =>
    {
        Car.MoveTo(VehicleDestination.Start, false);
        _delayTween = new Sequence().Interval(Rng.Range(0, LongestPause)).Call(StartMovement).For(this);
    });

    // Offered, it floats in a bubble over the road; bought, it lies on the lane.
    private SceneObject BuildGoldenHay()
    {
        SceneObject bale = Part("hay", 0.95f).Named("Bale").At(-50, -44).With(Make.Sparkles(200, 150, 4));
        SceneObject bubble = Make.Box(Look.Violet.Surface with { Radius = 90, Rim = SKColors.White, RimWidth = 6 }, 178, 170, "Bubble").With(Part("hay", 0.75f));
        SceneObject loading = Make.Spinner(90);
        loading.Active = false;
        SceneObject video = new SceneObject("HayVideo")
        {
            Size = new Vector2(210, 180),
            Components = { new Button(), new BaseRewardedVideoBtn { AdPlace = AdPlaces.duvarad_adir_golden_hay, LoadingObj = loading } },
        }.With(Make.Icon("video-badge", 80).At(66, 60), loading);
        _goldenHayVisuals = new() { { GoldenHayState.Active, bale }, { GoldenHayState.Ready, bubble, video }, { GoldenHayState.Tutorial, bale, video } };
        _goldenHayVisuals.State = GoldenHay;
        // The next lane is seen smaller, its message is not.
        _tip = new SceneObject("Tip") { Size = Shrink * video.Size, Scale = new Vector2(1 / Shrink) };
        GoldenHayRect = new SceneObject("GoldenHay") { Size = video.Size }.With(bale, bubble, video);
        return new SceneObject("HayPlace") { Size = video.Size }.At(BarrierX + 20, RoadY + 122).With(GoldenHayRect, _tip);
    }

    private void HandleNormalMove()
    {
        Stop();
        if (Car.IsPastBarrier || !Car.Object.Active)
            ReadyNextCar();
        Drive(VehicleDestination.Barrier, false);
        BarrierAnimation();
        ShowMultiplier(s_gained);
        MultiplierObject.PunchScale(0.25f, 0.3f);
        _sparks.Play();
    }

    private void BarrierAnimation()
    {
        if (IsProtected)
        {
            GoldenHayRect.PunchScale(0.3f, 0.3f);
            return;
        }
        SetGoldenHayState(GoldenHayState.InActive);
        Barrier.Active = true;
        Tween.Kill(Barrier);
        float ground = RoadY - 22 + Barrier.Size.Y / 2;
        (Barrier.Position, Barrier.Scale) = (new Vector2(BarrierX, ground + DropHeight), Vector2.One);
        new Sequence().Append(Barrier.MoveYTo(ground, DropSeconds).Ease(Ease.InQuad)).Append(Barrier.PunchScale(new Vector2(0.14f, -0.2f), 0.3f, 6)).For(Barrier);
    }

    private void ShowMultiplier(SurfaceLook look)
    {
        _plate.Look = look;
        (_multiplierText.Color, _multiplierText.Outline) = look == s_gained ? (Look.Brown, 0) : (SKColors.White, 7);
    }

    private Tween? Drive(VehicleDestination destination, bool useKillSpeed) => MoveTween = Car.MoveTo(destination, useKillSpeed);
}
