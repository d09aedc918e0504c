// Endless background motions: objects passing by, swinging, or hovering about.
namespace Orvel.Ui.Animations;

/// <summary>Lets objects such as clouds or birds pass by one after another.</summary>
public sealed class LoopedGroupMoveAnimation : Component
{
    /// <summary>
    /// Number of the current run, raised by each Stop. A pass remembers the number it started with,
    /// so a completion callback from before a Stop can't start another pass.
    /// </summary>
    private int _run;

    public enum Axis { Horizontal = 0, Vertical = 1 }

    public required IReadOnlyList<SceneObject> Items { get; init; }
    /// <summary>
    /// Only the coordinate along MoveAxis is used, and it is copied unconverted, so both references
    /// must share the items' coordinate space.
    /// </summary>
    public required SceneObject StartReference { get; init; }
    public required SceneObject EndReference { get; init; }
    public Axis MoveAxis { get; init; }

    /// <summary>Range of the x positions at which objects pass by, if they move vertically.</summary>
    public (float Min, float Max) HorizontalRange { get; init; } = (-300, 300);

    /// <summary>Range of the y positions at which objects pass by, if they move horizontally.</summary>
    public (float Min, float Max) VerticalRange { get; init; } = (0, 150);

    public (float Min, float Max) MoveDurationRange { get; init; } = (10, 16);
    public (float Min, float Max) DelayRange { get; init; } = (0.3f, 1.2f);
    /// <summary>
    /// Extra seconds per index before an item's first pass only: with the defaults, item 2 waits
    /// 1.5 plus 0.3 to 1.2 seconds.
    /// </summary>
    public float StaggerPerIndex { get; init; } = 0.75f;
    /// <summary>
    /// Largest sideways distance between the start and end of a pass, which slants the path a
    /// little and may lead out of the lane's range.
    /// </summary>
    public float EndPerpendicularJitter { get; init; } = 20;
    public bool PlayOnEnable { get; init; } = true;

    public void Play()
    {
        // Ends the passes under way, or each item would get a second chain of moves; it also
        // raises _run before the loop reads it.
        Stop();
        for (int i = 0; i < Items.Count; i++)
            Move(i, StaggerPerIndex * i + Pick(DelayRange), _run);
    }

    /// <summary>
    /// Leaves the items where they are; ResetToStart also moves them back, but neither starts them
    /// again.
    /// </summary>
    public void Stop()
    {
        _run++;
        foreach (SceneObject item in Items)
            Tween.Kill(item);
    }

    public void ResetToStart()
    {
        Stop();
        for (int i = 0; i < Items.Count; i++)
            Items[i].Position = PositionAt(StartReference, PickLane(i));
    }

    protected override void OnActivated()
    {
        if (PlayOnEnable)
            Play();
    }

    protected override void OnDeactivated() => Stop();

    private static float Pick((float Min, float Max) range) => Rng.Range(range.Min, range.Max);

    private float PickLane(int index)
    {
        (float min, float max) = MoveAxis == Axis.Horizontal ? VerticalRange : HorizontalRange;
        // Gives each item its own band of the range, so that items don't bunch up. With a range of
        // 0 to 150 and three items, index 1 gets a lane between 50 and 100.
        return min + (max - min) / Items.Count * (index + Rng.Value);
    }

    private Vector2 PositionAt(SceneObject reference, float lane) =>
        MoveAxis == Axis.Horizontal ? new Vector2(reference.Position.X, lane) : new Vector2(lane, reference.Position.Y);

    /// <summary>
    /// Sends an item on one pass and, when it arrives, calls itself for the next with a new lane,
    /// duration and delay. The item jumps to the start before the delay, so it waits there and not
    /// at the end.
    /// </summary>
    private void Move(int index, float delay, int run)
    {
        float lane = PickLane(index);
        SceneObject item = Items[index];
        item.Position = PositionAt(StartReference, lane);
        Vector2 end = PositionAt(EndReference, lane + Rng.Range(-EndPerpendicularJitter, EndPerpendicularJitter));
        item.MoveTo(end, Pick(MoveDurationRange)).Ease(Ease.InOutSine).Delay(delay).Done(() =>
        {
            if (run == _run)
                Move(index, Pick(DelayRange), run);
        });
    }
}

/// <summary>Swings an object slightly around its current rotation.</summary>
public sealed class LoopedLocalZOscillationAnimation : Component
{
    private Tween? _swing;
    private float _base;

    public SceneObject? Target { get; init; }
    public float HalfAmplitudeDegrees { get; init; } = 0.5f;
    public float Duration { get; init; } = 1.5f;
    public Ease Ease { get; init; } = Ease.InOutSine;

    protected override void OnActivated()
    {
        SceneObject target = Target ?? Object;
        // Remembered as the centre of the swing and restored on deactivation, so that repeated
        // activations don't let the rotation drift.
        _base = target.Rotation;
        // Duration covers one direction, so a full swing back and forth takes twice as long: 3
        // seconds by default.
        _swing = Tween.Value(_base - HalfAmplitudeDegrees, _base + HalfAmplitudeDegrees, Duration, angle => target.Rotation = angle)
            .Ease(Ease).Loops(-1, LoopMode.Yoyo).For(this);
    }

    protected override void OnDeactivated()
    {
        // Kill the tween first, or it could overwrite the restored rotation.
        _swing?.Kill();
        (Target ?? Object).Rotation = _base;
    }
}

/// <summary>Moves an object to random places within another rect.</summary>
public sealed class HoverInsideRectAnimation : Component
{
    private Tween? _move;

    /// <summary>Object whose area limits the movement, by default the moving object's parent.</summary>
    public SceneObject? Bounds { get; init; }

    public float MinMoveDuration { get; init; } = 0.8f;
    public float MaxMoveDuration { get; init; } = 1.6f;
    /// <summary>
    /// Keeps the object's position, not its outline, this far from the edges: an area 200 wide
    /// leaves 180 to choose from.
    /// </summary>
    public float EdgePadding { get; init; } = 10;
    public Ease Ease { get; init; } = Ease.InOutSine;

    /// <summary>
    /// Picks a random place and moves there, then calls itself on arrival. A call in between drops
    /// the current move and heads elsewhere; without bounds or a parent, the object stays put.
    /// </summary>
    public void StartHover()
    {
        _move?.Kill();
        if ((Bounds ?? Object.Parent) is not { } bounds)
            return;
        Rect area = bounds.Rect.Inflate(-EdgePadding);
        var to = new Vector2(Rng.Range(area.X, area.Right), Rng.Range(area.Y, area.Top));
        _move = Object.MoveTo(to, Rng.Range(MinMoveDuration, MaxMoveDuration)).Ease(Ease).Done(StartHover);
    }

    protected override void OnActivated() => StartHover();

    protected override void OnDeactivated() => _move?.Kill();
}
