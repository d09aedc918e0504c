// The lane of one variant of the road game: a carrot to land on, a coin for who has passed, and a barrier that breaks when a vehicle runs the hero over.
using Orvel.Ui.Stating;

namespace Orvel.Games.Ladder.Road;

public sealed class FolwickLane : Lane
{
    private StateBy<BarrierState> _barrierStates = [];
    private SceneObject _carrotParentRect = null!, _coinParentRect = null!;
    private Vector2 _carrotPosition, _coinPosition;
    private Tween? _landing, _passing, _breaking;

    public enum BarrierState { Regular = 0, Broken = 1 }

    public static new SceneObject Build(bool isVertical = false)
    {
        var lane = new FolwickLane();
        SceneObject result = Dress(lane, isVertical);
        lane._carrotParentRect = Make.Icon("Road/carrot", 120).At(0, 110).Named("Carrot");
        lane._coinParentRect = Make.Icon("coin", 120).At(0, 110).Named("Coin");
        lane._carrotPosition = lane._carrotParentRect.Position;
        lane._coinPosition = lane._coinParentRect.Position;

        Image whole = lane.Barrier.Require<Image>();
        whole.Enabled = false;
        SceneObject regular = new SceneObject("Regular") { Components = { new Image(whole.Picture) } }.Stretch();
        SceneObject broken = new SceneObject("Broken").Stretch().With(Half(0.25f, 24, 14), Half(0.75f, -18, -16));
        lane.Barrier.With(regular, broken);
        lane._barrierStates = new() { { BarrierState.Regular, regular }, { BarrierState.Broken, broken } };
        return result.With(lane._carrotParentRect, lane._coinParentRect);

        SceneObject Half(float at, float turn, float aside) => new SceneObject("Half")
        {
            Size = new Vector2(lane.Barrier.Size.X, lane.Barrier.Size.Y / 2),
            Rotation = turn,
            Components = { new Image(whole.Picture) { KeepAspect = false } },
        }.Pin(0.5f, at, aside);
    }

    public override void Setup(LaneModel lane, Action<int>? onMoveRequested, bool isVertical, int number, Color color, int laneIndex)
    {
        Clear(true);
        base.Setup(lane, onMoveRequested, isVertical, number, color, laneIndex);
    }

    public override Lane Land()
    {
        ResetCollectables();
        _landing = new Sequence()
            .Append(_carrotParentRect.MoveTo(Vector2.Zero, 0.2f).Ease(Ease.OutSine))
            .Join(_carrotParentRect.RotateTo(65, 0.2f).Ease(Ease.OutSine))
            .Append(_carrotParentRect.ScaleTo(0, 0.2f).Ease(Ease.InBack));
        return this;
    }

    public override Lane Pass()
    {
        base.Pass();
        _passing?.Kill();
        (_coinParentRect.Position, _coinParentRect.Rotation) = (_coinPosition - new Vector2(0, 100), 0);
        _passing = new Sequence()
            .Join(_coinParentRect.ScaleTo(1, 0.15f).Ease(Ease.OutBack))
            .Join(_coinParentRect.MoveTo(_coinPosition, 0.25f).Ease(Ease.OutBack))
            .Join(_coinParentRect.RotateTo(360, 0.35f).Ease(Ease.OutBack));
        return this;
    }

    /// <summary>Nothing drives here before the hero comes.</summary>
    public override void StartMovement()
    {
        Car.MoveTo(VehicleDestination.Start, false);
        Car.SetRandomVehicleType();
    }

    public override void HandleCarMove(bool willCollide, bool isRespawn)
    {
        if (!willCollide)
        {
            base.HandleCarMove(false, isRespawn);
            return;
        }
        DoKillMove();
        _breaking = new Sequence().Interval((MoveTween?.Duration ?? 0) / 4).Call(() => _barrierStates.State = BarrierState.Broken).For(this).Real();
    }

    public override void Clear(bool isRestart)
    {
        base.Clear(isRestart);
        _breaking?.Kill();
        Barrier.Active = true;
        _barrierStates.State = BarrierState.Regular;
        ResetCollectables();
    }

    private void ResetCollectables()
    {
        _landing?.Kill();
        _passing?.Kill();
        (_carrotParentRect.Position, _carrotParentRect.Scale, _carrotParentRect.Rotation) = (_carrotPosition, Vector2.One, 0);
        (_coinParentRect.Position, _coinParentRect.Scale, _coinParentRect.Rotation) = (_coinPosition, Vector2.Zero, 0);
    }
}
