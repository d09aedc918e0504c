// One step of the road: vehicles run down the lane until the player steps on it; then one stops at the barrier or runs the character over.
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

/// <summary>Its object stands at the height of the board's middle.</summary>
public class Lane : OrvelBehaviour
{
    private const float LongestPause = 0.8f, PavingWidth = 190, Drop = 100, TextRise = 4;

    private static readonly SurfaceLook s_plaque = Look.Gold.Surface with { Radius = 36, Depth = 8 };

    private Label _multiplierText = null!, _currentMultiplierText = null!, _laneNumber = null!;
    private Image _multiplierImage = null!, _arch = null!;
    private SceneObject _currentMultiplier = null!, _nextMark = null!;
    private Flat _background = null!;
    private Vehicle _spareCar = null!;
    private StateBy<GoldenHayState> _goldenHayVisuals = [];
    private LaneModel _lane = new();
    private Action<int>? _onMoveRequested;
    private bool _loopEnabled;
    private Tween? _delayTween;
    private int _number, _laneIndex;
    private Color _color;

    public SceneObject MultiplierObject { get; private set; } = null!;

    /// <summary>The number on the disc. It stands over the traffic until the character comes, so that it can always be read.</summary>
    public SceneObject MultiplierText => _multiplierText.Object;

    public SceneObject GoldenHayRect { get; private set; } = null!;
    public SceneObject Barrier { get; private set; } = null!;

    /// <summary>What lies here is under the wheels.</summary>
    public SceneObject Floor { get; } = new("Floor");

    public Vehicle Car { get; private set; } = null!;
    public GoldenHayState GoldenHay { get; private set; } = GoldenHayState.InActive;
    public bool IsGoldenHayReady => GoldenHay == GoldenHayState.Ready;
    public bool IsProtected => GoldenHay is GoldenHayState.Active or GoldenHayState.Tutorial;

    protected Tween? MoveTween { get; private set; }
    protected virtual string GroundPicture => "ground-road";
    protected virtual string DiscPicture => "disc";

    public virtual SceneObject Build()
    {
        Barrier = BuildBarrier().Named("Barrier").At(0, BarrierY);
        MultiplierObject = Part(DiscPicture).Named("Multiplier").At(0, DiscY).Out(out _multiplierImage);
        _currentMultiplier = Make.Box(s_plaque, 200, 76, "Current").At(0, DiscY - 86).With(Amount(58, 176).Out(out _currentMultiplierText));
        _currentMultiplierText.Color = Look.Brown;
        _nextMark = Part("next").Named("Next").At(0, DiscY + 104).With(new PoseAnimator
        {
            States = { new PoseState("Bob", 0.7f, t => _nextMark.Position = new Vector2(0, DiscY + 96 + 22 * MathF.Sin(MathF.PI * t))) { Loops = true } },
        });

        // The vehicles are cut off where the arch hides them.
        SceneObject traffic = new SceneObject("Traffic") { Size = new Vector2(LaneSize + 20, 1000), Clip = true }.At(0, ViaductFoot + 150 - 500);
        traffic.Add(new SceneObject("Vehicles").At(0, -traffic.Position.Y).With(BuildVehicle().Out(out _spareCar), BuildVehicle().Out(out Vehicle car)));
        Car = car;

        float middle = ViaductFoot - LaneLength / 2;
        SceneObject lane = new SceneObject("Lane") { Components = { this } }.With(
            new SceneObject("Paving") { Size = new Vector2(PavingWidth, LaneLength + 140), Components = { new Flat() } }.At(0, middle + 70).Out(out _background),
            Heavy(GroundPicture).Named("Ground").At(0, middle).With(new Button { Clicked = RequestMove }),
            BuildUnderDisc(), MultiplierObject, Floor, _currentMultiplier, traffic, Amount(54, 146).At(0, DiscY + TextRise).Out(out _multiplierText),
            Heavy("arch").Standing(0, ViaductFoot).Out(out _arch).With(Make.Text("", 36, SKColors.White, 800).Named("Number").At(-1, 39).Out(out _laneNumber)),
            Barrier, _nextMark, BuildGoldenHay());
        Barrier.Active = _nextMark.Active = false;
        ShowMultiplier(isGained: false);
        return lane;
    }

    public virtual void Setup(LaneModel lane, Action<int>? onMoveRequested, int number, Color color, int laneIndex)
    {
        (_lane, _onMoveRequested, _number, _color, _laneIndex) = (lane, onMoveRequested, number, color, laneIndex);
        SetGoldenHayState(GoldenHayState.InActive);
        SetCurrentMultiplierActive(false);
        _multiplierText.Text = _currentMultiplierText.Text = NumberUtils.ToMultiplier(lane.Multiplier);
        _laneNumber.Text = LocalizationUtils.GetLocalizedString("CR.METRES", number);
        _background.Color = Paving(color).WithAlpha(255);
        _arch.Picture = Named(laneIndex % 3 == 1 ? "arch" : "arch-plain");
        StartLoopMove();
    }

    public virtual void ResetLane()
    {
        Clear(true);
        Setup(_lane, _onMoveRequested, _number, _color, _laneIndex);
    }

    /// <summary>The character is coming.</summary>
    public virtual Lane Land() => this;

    /// <summary>The character has gone on.</summary>
    public virtual Lane Pass()
    {
        SetCurrentMultiplierActive(false);
        return this;
    }

    /// <summary>One vehicle, and after a pause the next.</summary>
    public virtual void StartMovement()
    {
        if (!_loopEnabled)
            return;
        ReadyNextCar();
        Drive(VehicleDestination.End, false)!.Done(() =>
        {
            Car.MoveTo(VehicleDestination.Start, false);
            _delayTween = new Sequence().Interval(Rng.Range(0, LongestPause)).Call(StartMovement).For(this);
        });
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
        MultiplierText.At(0, TextRise).SetParent(MultiplierObject);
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
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args(LocalizationUtils.GetLocalizedString("GOLDEN_HAY.TOOLTIP"), GoldenHayRect.Parent!, Tooltip.Placement.Top, 2));
    }

    /// <summary>An arrow says that a tap leads here.</summary>
    public void MarkAsNext() => _nextMark.Active = true;

    /// <summary>Neither the arrow nor the hay invites any more; hay that was bought stays.</summary>
    public void WithdrawOffers()
    {
        _nextMark.Active = false;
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

    public void SetCurrentMultiplierActive(bool isActive) => _currentMultiplier.Active = isActive;

    public void RequestMove() => _onMoveRequested?.Invoke(_laneIndex);

    /// <param name="isRestart">False: the lane is free for another road.</param>
    public virtual void Clear(bool isRestart)
    {
        Stop();
        _delayTween?.Kill();
        Object.Active = isRestart;
        SetGoldenHayState(GoldenHayState.InActive);
        Barrier.Active = _nextMark.Active = false;
        SetCurrentMultiplierActive(false);
        ShowMultiplier(isGained: false);
        MultiplierText.At(0, DiscY + TextRise).SetParent(Object);
        Car.Leave();
        _spareCar.Leave();
    }

    protected override void OnDeactivated()
    {
        MoveTween?.Kill();
        _delayTween?.Kill();
    }

    protected virtual SceneObject BuildVehicle() => new Car().Build("car-red", "car-pickup", "car-bus", "car-violet");

    protected virtual SceneObject BuildBarrier() => Part("barrier");

    protected virtual SceneObject? BuildUnderDisc() => null;

    /// <summary>The colour of its ground, from the one that its place in the road has.</summary>
    protected virtual Color Paving(Color color) => color;

    protected void DoKillMove()
    {
        Stop();
        Drive(VehicleDestination.End, true);
    }

    protected void ReadyNextCar()
    {
        _delayTween?.Kill();
        Car.MoveTo(VehicleDestination.Start, false);
        Car.SetRandomVehicleType();
    }

    private static SceneObject Amount(float size, float width)
    {
        SceneObject text = Make.Text("", size, SKColors.White, 800).Out(out Label label);
        (text.Size, label.AutoShrink) = (new Vector2(width, 76), true);
        return text;
    }

    // Offered, it floats in a bubble over the traffic; bought, it lies on the lane.
    private SceneObject BuildGoldenHay()
    {
        SceneObject bale = Part("hay", 1.1f).Named("Bale").With(Make.Sparkles(200, 150, 4));
        SceneObject bubble = Make.Box(Look.Violet.Surface with { Radius = 90, Rim = SKColors.White, RimWidth = 6 }, 168, 160, "Bubble").With(Part("hay", 0.7f));
        SceneObject loading = Make.Spinner(90);
        loading.Active = false;
        SceneObject video = new SceneObject("HayVideo")
        {
            Size = new Vector2(200, 170),
            Components = { new Button(), new BaseRewardedVideoBtn { AdPlace = AdPlaces.duvarad_adir_golden_hay, LoadingObj = loading } },
        }.With(Make.Icon("video-badge", 72).At(62, 56), loading);
        _goldenHayVisuals = new() { { GoldenHayState.Active, bale }, { GoldenHayState.Ready, bubble, video }, { GoldenHayState.Tutorial, bale, video } };
        _goldenHayVisuals.State = GoldenHay;
        GoldenHayRect = new SceneObject("GoldenHay") { Size = video.Size }.With(bale, bubble, video);
        return new SceneObject("HayPlace") { Size = video.Size }.At(0, BarrierY - 8).With(GoldenHayRect);
    }

    private void HandleNormalMove()
    {
        Stop();
        if (Car.IsPastBarrier || !Car.Object.Active)
            ReadyNextCar();
        Drive(VehicleDestination.Barrier, false);
        BarrierAnimation();
        ShowMultiplier(isGained: true);
        SetCurrentMultiplierActive(true);
        _currentMultiplier.Scale = Vector2.Zero;
        _currentMultiplier.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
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
        Barrier.Position = new Vector2(0, BarrierY + Drop);
        Barrier.MoveYTo(BarrierY, 0.4f).Ease(Ease.OutBounce);
    }

    private void ShowMultiplier(bool isGained)
    {
        _multiplierImage.Picture = Named(isGained ? "disc-gold" : DiscPicture);
        (_multiplierText.Color, _multiplierText.Outline) = isGained ? (Look.Brown, 0) : (SKColors.White, 6);
    }

    private Tween? Drive(VehicleDestination destination, bool useKillSpeed) => MoveTween = Car.MoveTo(destination, useKillSpeed);
}
