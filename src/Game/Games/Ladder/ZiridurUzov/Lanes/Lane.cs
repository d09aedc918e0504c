// A lane of the road, whose vehicles stop for the character or run it over.
using Orvel.Games.Common.Roads;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>State of a lane's golden hay, a bale that stops all vehicles.</summary>
public enum GoldenHayState
{
    /// <summary>Golden hay lies on this lane and stops all vehicles.</summary>
    Active = 0,

    /// <summary>The player can watch a video for golden hay, which stops all vehicles on this lane.</summary>
    Ready = 1,

    InActive = 2,

    /// <summary>While a tutorial explains golden hay, the hay already stops all vehicles on this lane.</summary>
    Tutorial = 3,
}

/// <summary>The object's origin (0, 0) is on the lane's lower edge, in the middle of the pedestrian crossing.</summary>
public class Lane : OrvelBehaviour
{
    /// <summary>Seconds that the barrier takes to fall to the ground.</summary>
    public const float DropSeconds = 0.13f;

    private const float LongestPause = 0.8f;
    private const float BarrierX = 278;
    private const float PlateX = 335;
    private const float DropHeight = 430;

    private static readonly SurfaceLook s_waiting = new()
    {
        Top = new(0xFF54618C),
        Bottom = new(0xFF3A4570),
        Radius = 28,
        Depth = 8,
        Base = new(0xFF222A4C),
        Rim = new(0xFFFFF6DC),
        RimWidth = 5,
        RimInset = 4,
    };

    private static readonly SurfaceLook s_next = Look.Green.Surface with { Radius = 28, Depth = 8 };
    private static readonly SurfaceLook s_gained = Look.Gold.Surface with { Radius = 28, Depth = 8 };

    private Label _multiplierText = null!;
    private Surface _plate = null!;
    private SceneObject _nextMark = null!;
    private SceneObject _tip = null!;
    private Vehicle _spareCar = null!;
    private Burst _sparks = null!;
    private StateBy<GoldenHayState> _goldenHayVisuals = [];
    private LaneModel _lane = new();
    private Action<int>? _onMoveRequested;
    private bool _loopEnabled;
    private Tween? _delayTween;
    private int _laneIndex;

    /// <summary>The sign with the lane's multiplier, in front of the road so no vehicle hides it.</summary>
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
        MultiplierObject = Make.Box(s_waiting, 290, 112, "Multiplier").At(PlateX, 48)
            .Out(out _plate)
            .With(Make.Text("", 98, SKColors.White, weight: 800).Out(out _multiplierText));
        _sparks = MultiplierObject.Add(new Burst { Count = 18, Speed = (260, 760), Spread = 100, Area = new Vector2(120, 30), Size = (14, 34) });
        _multiplierText.Object.Size = new Vector2(262, 110);
        _multiplierText.AutoShrink = true;
        _nextMark = BuildNextMark().Named("Next");
        var glow = new PoseState("Glow", 1.1f, t => _nextMark.Alpha = 0.72f + 0.28f * MathF.Cos(MathF.Tau * t)) { Loops = true };
        _nextMark.With(new PoseAnimator { States = { glow } });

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
        // A new road already has traffic: its first vehicles begin somewhere along their way.
        if (MoveTween is { IsPlaying: true } drive)
            drive.Seek(Rng.Range(0, 0.8f) * drive.Duration);
    }

    public virtual void ResetLane()
    {
        Clear(isRestart: true);
        Setup(_lane, _onMoveRequested, _laneIndex);
    }

    /// <summary>Called when the character hops onto this lane. Returns this lane, so that calls can be chained.</summary>
    public virtual Lane Land() => this;

    /// <summary>Called when the character leaves this lane. Returns this lane, so that calls can be chained.</summary>
    public virtual Lane Pass() => this;

    /// <summary>Sends vehicles along the lane, one after another with a pause.</summary>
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

    /// <summary>Sends no more vehicles after the current one.</summary>
    public void Stop() => _loopEnabled = false;

    /// <summary>Makes a vehicle reverse for a run-up at the character, even on safe hops, for suspense.</summary>
    public void WindUp()
    {
        Stop();
        WithdrawOffers();
        ShowMultiplier(s_next);
        // Use the spare vehicle if this one can no longer stop at the barrier.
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

    /// <summary>After a hop, makes the vehicle stop at the barrier or run the character over.</summary>
    /// <param name="isRespawn">True after a second chance: the vehicle then always stops.</param>
    public virtual void HandleCarMove(bool willCollide, bool isRespawn)
    {
        if (willCollide && !isRespawn && !IsProtected)
            DoKillMove();
        else
            HandleNormalMove();
    }

    /// <summary>On some lanes, chosen at random, offers a video for golden hay, which stops all vehicles.</summary>
    public void PrepareAsNextLane()
    {
        if (!_lane.IsGolden)
            return;
        SetGoldenHayState(GoldenHayState.Ready);
        GoldenHayRect.Scale = Vector2.Zero;
        GoldenHayRect.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args(Text("GOLDEN_HAY.TOOLTIP"), _tip, Tooltip.Placement.Top, 2));
    }

    public void MarkAsNext()
    {
        _nextMark.Active = true;
        ShowMultiplier(s_next);
    }

    /// <summary>Removes the highlight and video offer for golden hay; hay that already stops vehicles stays.</summary>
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

    /// <param name="isRestart">True keeps the lane for another round; false returns it to the pool.</param>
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

    /// <summary>Builds the place where the character lands: a pedestrian crossing, unless the type of lane overrides it.</summary>
    protected virtual SceneObject BuildCrossing() => OnCrossing(Heavy("crossing"));

    /// <summary>Builds the glow on the pedestrian crossing, shown when the next hop leads to this lane.</summary>
    protected virtual SceneObject BuildNextMark() => OnCrossing(Part("crossing-lit"));

    protected virtual SceneObject? BuildExtras() => null;

    protected void DoKillMove()
    {
        Stop();
        Drive(VehicleDestination.End, useKillSpeed: true);
        new Sequence().Interval(Vehicle.SecondsToHit).Call(() => ShowMultiplier(s_waiting)).For(this);
    }

    protected void ReadyNextCar()
    {
        _delayTween?.Kill();
        Car.MoveTo(VehicleDestination.Start, useKillSpeed: false);
        Car.SetRandomVehicleType();
    }

    // Places the stripes of the pedestrian crossing, plain or glowing, with their lower edge at the kerb.
    private static SceneObject OnCrossing(SceneObject stripes)
    {
        stripes.Pivot = Vector2.Zero;
        return stripes.At(CrossingX(Verge) - 150, Verge - 10);
    }

    private void DriveOn() => Drive(VehicleDestination.End, useKillSpeed: false)!.Done(() =>
    {
        Car.MoveTo(VehicleDestination.Start, useKillSpeed: false);
        _delayTween = new Sequence().Interval(Rng.Range(0, LongestPause)).Call(StartMovement).For(this);
    });

    // Builds the golden hay, a bonus that makes a lane safe.
    private SceneObject BuildGoldenHay()
    {
        SceneObject bale = Part("hay", 0.95f).Named("Bale").At(-50, -44).With(Make.Sparkles(200, 150, 4));
        SurfaceLook bubbleLook = Look.Violet.Surface with { Radius = 90, Rim = SKColors.White, RimWidth = 6 };
        SceneObject bubble = Make.Box(bubbleLook, 178, 170, "Bubble").With(Part("hay", 0.75f));
        SceneObject loading = Make.Spinner(90);
        loading.Active = false;
        SceneObject video = new SceneObject("HayVideo")
        {
            Size = new Vector2(210, 180),
            Components = { new Button(), new BaseRewardedVideoBtn { AdPlace = AdPlaces.duvarad_adir_golden_hay, LoadingObj = loading } },
        }.With(Make.Icon("video-badge", 80).At(66, 60), loading);
        _goldenHayVisuals = new()
        {
            { GoldenHayState.Active, bale },
            { GoldenHayState.Ready, bubble, video },
            { GoldenHayState.Tutorial, bale, video },
        };
        _goldenHayVisuals.State = GoldenHay;
        // Enlarge the tooltip, because the lane it belongs to is drawn smaller.
        _tip = new SceneObject("Tip") { Size = Shrink * video.Size, Scale = new Vector2(1 / Shrink) };
        GoldenHayRect = new SceneObject("GoldenHay") { Size = video.Size }.With(bale, bubble, video);
        return new SceneObject("HayPlace") { Size = video.Size }.At(BarrierX + 20, RoadY + 122).With(GoldenHayRect, _tip);
    }

    private void HandleNormalMove()
    {
        Stop();
        if (Car.IsPastBarrier || !Car.Object.Active)
            ReadyNextCar();
        Drive(VehicleDestination.Barrier, useKillSpeed: false);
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
        Barrier.Position = new Vector2(BarrierX, ground + DropHeight);
        Barrier.Scale = Vector2.One;
        new Sequence()
            .Append(Barrier.MoveYTo(ground, DropSeconds).Ease(Ease.InQuad))
            .Append(Barrier.PunchScale(new Vector2(0.14f, -0.2f), 0.3f, 6))
            .For(Barrier);
    }

    private void ShowMultiplier(SurfaceLook look)
    {
        _plate.Look = look;
        (_multiplierText.Color, _multiplierText.Outline) = look == s_gained ? (Look.Brown, 0) : (SKColors.White, 7);
    }

    private Tween? Drive(VehicleDestination destination, bool useKillSpeed) => MoveTween = Car.MoveTo(destination, useKillSpeed);
}
