// A farm track that the rabbit hops across, with a carrot, a coin and a fence.
using Orvel.Games.Common.Roads;
using Orvel.Ui.Stating;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

public sealed class FolwickLane : Lane
{
    // Positions relative to the rabbit's landing place.
    private static readonly Vector2 s_carrotPosition = new(20, 76);
    private static readonly Vector2 s_coinPosition = new(0, 120);

    /// <summary>
    /// Filled by BuildBarrier, so the lane must be built before Setup or Clear sets a state.
    /// </summary>
    private StateBy<BarrierState> _barrierStates = [];
    private SceneObject _carrotParentRect = null!;
    private SceneObject _coinParentRect = null!;
    private Tween? _landing;
    private Tween? _passing;
    private Tween? _breaking;

    public enum BarrierState { Regular = 0, Broken = 1 }

    protected override GroundLook Ground => GroundLook.Track;

    public override void Setup(LaneModel lane, Action<int>? onMoveRequested, int laneIndex)
    {
        // Clear must come first: the base Setup places the next tractor, which a later Clear would
        // send away again.
        Clear(isRestart: true);
        base.Setup(lane, onMoveRequested, laneIndex);
    }

    /// <summary>
    /// The carrot moves to the rabbit in 0.2 seconds, then shrinks to nothing in another 0.2. The
    /// reset first puts back a carrot already eaten.
    /// </summary>
    public override Lane Land()
    {
        ResetCollectables();
        _landing = new Sequence()
            .Append(_carrotParentRect.MoveTo(Vector2.Zero, 0.2f).Ease(Ease.OutSine))
            .Join(_carrotParentRect.RotateTo(65, 0.2f).Ease(Ease.OutSine))
            .Append(_carrotParentRect.ScaleTo(0, 0.2f).Ease(Ease.InBack))
            .For(this);
        return this;
    }

    public override Lane Pass()
    {
        base.Pass();
        _passing?.Kill();
        // Starts the coin 100 below its place, at y = 20, so that it pops up to 120 while it grows
        // and spins.
        _coinParentRect.Position = s_coinPosition - new Vector2(0, 100);
        _coinParentRect.Rotation = 0;
        _passing = new Sequence()
            .Join(_coinParentRect.ScaleTo(1, 0.15f).Ease(Ease.OutBack))
            .Join(_coinParentRect.MoveTo(s_coinPosition, 0.25f).Ease(Ease.OutBack))
            .Join(_coinParentRect.RotateTo(360, 0.35f).Ease(Ease.OutBack))
            .For(this);
        return this;
    }

    /// <summary>Only places the next tractor, out of sight. It drives when the rabbit hops onto this lane.</summary>
    public override void StartMovement() => ReadyNextCar();

    /// <summary>
    /// If the tractor must stop, the fence is made whole and the base class drops it and drives the
    /// tractor up to it. On a collision the fence gives way instead.
    /// </summary>
    public override void HandleCarMove(bool willCollide, bool isRespawn)
    {
        if (!willCollide)
        {
            _barrierStates.State = BarrierState.Regular;
            base.HandleCarMove(willCollide: false, isRespawn);
            return;
        }
        // Must come first, because it sets the MoveTween whose duration times the break below: for
        // a drive of 0.8 seconds, the fence breaks after 0.2.
        DoKillMove();
        _breaking = new Sequence()
            .Interval(MoveTween!.Duration / 4)
            .Call(() => _barrierStates.State = BarrierState.Broken)
            .For(this)
            .Real();
    }

    public override void Clear(bool isRestart)
    {
        base.Clear(isRestart);
        // A pending break would otherwise still fire and smash the fence after the lane has been
        // reset.
        _breaking?.Kill();
        // The base Clear hides the barrier, but here the fence is part of the scenery and stands
        // from the start.
        Barrier.Active = true;
        _barrierStates.State = BarrierState.Regular;
        ResetCollectables();
    }

    protected override SceneObject BuildVehicle() =>
        new AnimatedVehicle(sway: 3, seconds: 0.16f).Build(new(76, 104), "tractor-green", "tractor-red", "tractor-blue");

    protected override SceneObject BuildBarrier()
    {
        SceneObject regular = Part("fence").Named("Regular");
        SceneObject broken = Part("fence-broken").Named("Broken");
        _barrierStates = new() { { BarrierState.Regular, regular }, { BarrierState.Broken, broken } };
        // Needs the size of the whole fence, because Lane uses half the barrier's height to find
        // where it lands.
        return new SceneObject("Fence") { Size = regular.Size }.With(regular, broken);
    }

    protected override SceneObject BuildCrossing() => Part("stump").At(CrossingX(FeetY), FeetY - 22);

    protected override SceneObject BuildNextMark() => Part("pad-lit").At(CrossingX(FeetY), FeetY - 8);

    /// <summary>
    /// The parent sits at the landing place, so the collectables' positions are relative to the
    /// rabbit and Land can move the carrot to zero.
    /// </summary>
    protected override SceneObject BuildExtras() => new SceneObject("Collectables").At(CrossingX(FeetY), FeetY)
        .With(_carrotParentRect = Part("carrot", 0.85f).Named("Carrot"), _coinParentRect = Make.Icon("coin", 90).Named("Coin"));

    private void ResetCollectables()
    {
        // Kill both tweens before setting the values, or they would overwrite them in later
        // frames. The coin's scale of 0 keeps it hidden until Pass.
        _landing?.Kill();
        _passing?.Kill();
        _carrotParentRect.Position = s_carrotPosition;
        _carrotParentRect.Scale = Vector2.One;
        _carrotParentRect.Rotation = 0;
        _coinParentRect.Position = s_coinPosition;
        _coinParentRect.Scale = Vector2.Zero;
        _coinParentRect.Rotation = 0;
    }
}
