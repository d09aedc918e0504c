// One step of the road games: vehicles run over the lane until the player steps on it; then one stops at the barrier or runs the hero over.
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.Road;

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

public class Lane : OrvelBehaviour
{
    protected const float Breadth = 250, Length = 1100;

    private const float ToBarrier = 190;

    private static readonly SurfaceLook s_road = SurfaceLook.Plain(new(0xFF2B2352)), s_line = SurfaceLook.Plain(new(0x66FFFFFF), 6);
    private static readonly SurfaceLook s_empty = Look.Well with { Radius = 100, Rim = new(0x80B9A4FF) }, s_gained = Look.Gold.Surface with { Radius = 100, Depth = 8 };

    private Label _multiplierText = null!, _laneNumber = null!;
    private SceneObject _currentMultiplier = null!;
    private Surface _background = null!;
    private StateBy<GoldenHayState> _goldenHayVisuals = [];
    private Vector2 _barrierPosition;
    private GoldenHayState _goldenHayState = GoldenHayState.InActive;
    private LaneModel _lane = new();
    private Action<int>? _onMoveRequested;
    private bool _isVertical, _loopEnabled;
    private Tween? _delay;
    private int _number, _laneIndex;
    private Color _color;

    /// <summary>Seconds between two vehicles.</summary>
    public (float Min, float Max) CarLoopDelayRange { get; init; } = (0, 2);

    public SceneObject MultiplierObject { get; private set; } = null!;
    public SceneObject GoldenHayRect { get; private set; } = null!;
    public bool IsGoldenHayReady => _goldenHayState == GoldenHayState.Ready;

    protected Vehicle Car { get; private set; } = null!;
    protected SceneObject Barrier { get; private set; } = null!;
    protected Tween? MoveTween { get; private set; }

    private bool IsProtected => _goldenHayState is GoldenHayState.Active or GoldenHayState.Tutorial;

    /// <param name="isVertical">The road runs upward and the vehicles to the right; otherwise it runs to the right and they come down.</param>
    public static SceneObject Build(bool isVertical = false) => Dress(new Lane(), isVertical);

    protected static SceneObject Dress(Lane lane, bool isVertical)
    {
        Vector2 way = isVertical ? Vector2.UnitX : -Vector2.UnitY, across = isVertical ? Vector2.UnitY : Vector2.UnitX;
        Vector2 size = isVertical ? new Vector2(Length, Breadth) : new Vector2(Breadth, Length);
        SceneObject start = Place("Start", -Length / 2 - 130), end = Place("End", Length / 2 + 130);

        SceneObject number = Make.Text("", 36, Look.Quiet, 700).Named("Number").Out(out lane._laneNumber);
        number.Position = -way * (Length / 2 - 40);
        lane.MultiplierObject = Make.Box(s_empty, 168, 84, "Multiplier").With(Make.Text("", 46, Look.Unchosen, 800).Stretch().Out(out lane._multiplierText));
        lane._currentMultiplier = Make.Icon("arrow-down", 60).Named("Current").At(0, 90);
        lane.MultiplierObject.Add(lane._currentMultiplier);

        SceneObject board = new SceneObject("Barrier") { Size = new Vector2(44, Breadth - 40), Components = { new Image(s_barrier) }, Rotation = isVertical ? 0 : -90 };
        lane._barrierPosition = board.Position = -way * ToBarrier;
        lane.Barrier = board;

        SceneObject hay = Make.Icon("Road/hay", 130).Named("Hay"), offer = Make.Icon("video-badge", 60).At(50, 50).Named("Offer");
        lane.GoldenHayRect = new SceneObject("GoldenHay") { Size = new Vector2(140, 140), Position = -way * ToBarrier, Children = { hay, offer } };
        lane._goldenHayVisuals = new() { { GoldenHayState.Active, hay }, { GoldenHayState.Ready, hay, offer }, { GoldenHayState.Tutorial, hay } };

        SceneObject[] looks = [.. new[] { "Road/car", "Road/car-blue", "Road/car-yellow" }.Select(static name => new SceneObject(name) { Components = { new Image(Picture.Named(name)) } }.Stretch())];
        SceneObject car = new SceneObject("Vehicle") { Size = new Vector2(230, 126), Rotation = isVertical ? 0 : -90, Children = { looks } };
        lane.Car = new Vehicle { Vehicles = looks, CarStart = start, CarEnd = end, Barrier = Place("Stop", -ToBarrier) };

        SceneObject line = Make.Box(s_line, 0, 0, "Line");
        (line.Size, line.Position) = (isVertical ? new Vector2(Length - 60, 8) : new Vector2(8, Length - 60), across * Breadth / 2);
        return new SceneObject("Lane") { Size = size, Clip = true, Components = { new Surface(s_road), new Button { Clicked = lane.RequestMove }, lane } }
            .Out(out lane._background)
            .With(line, start, end, lane.Car.Barrier, number, lane.MultiplierObject, car.With(lane.Car), board, lane.GoldenHayRect);

        SceneObject Place(string name, float along) => new(name) { Position = way * along };
    }

    public virtual void Setup(LaneModel lane, Action<int>? onMoveRequested, bool isVertical, int number, Color color, int laneIndex)
    {
        (_lane, _onMoveRequested, _isVertical, _number, _color, _laneIndex) = (lane, onMoveRequested, isVertical, number, color, laneIndex);
        SetGoldenHayState(GoldenHayState.InActive);
        SetCurrentMultiplierActive(false);
        _multiplierText.Text = NumberUtils.ToMultiplier(lane.Multiplier);
        StartLoopMove();
        _laneNumber.Text = $"{number}m";
        _background.Look = SurfaceLook.Plain(color.WithAlpha(255));
    }

    public virtual void ResetLane()
    {
        Clear(true);
        Setup(_lane, _onMoveRequested, _isVertical, _number, _color, _laneIndex);
    }

    /// <summary>The hero has landed here.</summary>
    public virtual Lane Land() => this;

    /// <summary>The hero has gone on.</summary>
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
        StopCar();
        Car.MoveTo(VehicleDestination.Start, false);
        Car.SetRandomVehicleType();
        Drive(VehicleDestination.End, false)?.Done(() =>
        {
            if (!_loopEnabled)
                return;
            Car.MoveTo(VehicleDestination.Start, false);
            _delay = new Sequence().Interval(Rng.Range(CarLoopDelayRange.Min, CarLoopDelayRange.Max)).Call(StartMovement).For(this);
        });
    }

    public void StartLoopMove()
    {
        _loopEnabled = true;
        StartMovement();
    }

    /// <summary>The vehicle on its way is the last one.</summary>
    public void Stop() => _loopEnabled = false;

    /// <summary>The player has stepped on the lane: shows what was drawn for it.</summary>
    /// <param name="isRespawn">The step after a second chance is always safe.</param>
    public virtual void HandleCarMove(bool willCollide, bool isRespawn)
    {
        if (willCollide && !isRespawn && !IsProtected)
            DoKillMove();
        else
            HandleNormalMove();
    }

    /// <summary>A vehicle that is past the hero already comes a second time.</summary>
    public void DoKillMove()
    {
        Stop();
        StopCar();
        bool wasPast = IsCarPastBarrier;
        Tween? run = Drive(VehicleDestination.End, true);
        if (wasPast)
            run?.Done(() =>
            {
                Car.MoveTo(VehicleDestination.Start, false);
                Drive(VehicleDestination.End, true);
            });
    }

    /// <summary>Offers the golden hay now and then, because the lane is the next one.</summary>
    public void PrepareAsNextLane()
    {
        if (!_lane.IsGolden)
            return;
        SetGoldenHayState(GoldenHayState.Ready);
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args(LocalizationUtils.GetLocalizedString("GOLDEN_HAY.TOOLTIP"), GoldenHayRect, Tooltip.Placement.Top, 2));
    }

    public void SetGoldenHayState(GoldenHayState state)
    {
        _goldenHayVisuals.State = _goldenHayState = state;
        if (!IsProtected)
            return;
        Stop();
        StopCar();
        Car.MoveTo(VehicleDestination.Start, false);
    }

    public void SetCurrentMultiplierActive(bool isActive) => _currentMultiplier.Active = isActive;

    public void RequestMove() => _onMoveRequested?.Invoke(_laneIndex);

    /// <param name="isRestart">False: the lane is free for another road.</param>
    public virtual void Clear(bool isRestart)
    {
        Stop();
        StopCar();
        SetGoldenHayState(GoldenHayState.InActive);
        Barrier.Active = false;
        SetCurrentMultiplierActive(false);
        ShowMultiplier(isGained: false);
        Car.MoveTo(VehicleDestination.Start, false);
        Object.Active = isRestart;
    }

    protected override void OnDeactivated() => StopCar();

    private bool IsCarPastBarrier => Car.Front > Car.Along(Car.Barrier);

    private void HandleNormalMove()
    {
        Stop();
        StopCar();
        Drive(IsCarPastBarrier ? VehicleDestination.End : VehicleDestination.Barrier, false);
        BarrierAnimation();
        ShowMultiplier(isGained: true);
        SetCurrentMultiplierActive(true);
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
        Barrier.Position = _barrierPosition + (_isVertical ? new Vector2(100, 0) : new Vector2(0, 100));
        Barrier.MoveTo(_barrierPosition, 0.6f).Ease(Ease.OutBounce);
    }

    private void ShowMultiplier(bool isGained)
    {
        MultiplierObject.Require<Surface>().Look = isGained ? s_gained : s_empty;
        _multiplierText.Color = isGained ? Look.Brown : Look.Unchosen;
    }

    private Tween? Drive(VehicleDestination destination, bool useKillSpeed) => MoveTween = Car.MoveTo(destination, useKillSpeed);

    private void StopCar()
    {
        MoveTween?.Kill();
        _delay?.Kill();
    }

    private static readonly Picture s_barrier = Picture.From(44, Breadth - 40, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFFF4F0FF) };
        using var shape = new SKRoundRect(new SKRect(3, 3, width - 3, height - 3), 14);
        canvas.Save();
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, true);
        canvas.DrawPaint(paint);
        (paint.Color, paint.StrokeWidth, paint.Style) = (new(0xFFE2304F), 22, SKPaintStyle.Stroke);
        for (float y = -width; y < height + width; y += 50)
            canvas.DrawLine(-8, y + width, width + 8, y, paint);
        canvas.Restore();
        (paint.Color, paint.StrokeWidth) = (new(0xFF6D1030), 6);
        canvas.DrawRoundRect(shape, paint);
    }, "road barrier");
}
