// Pointers in the form of a gloved hand that taps, moves in and taps, or swipes.
namespace Orvel.Tutorial;

public abstract class BaseHandPointer : BaseTutorialPointer
{
    protected const float TiltAngle = 12;

    private static readonly Vector2 s_fingertip = new(59 / 150f, 1 - 14 / 190f);

    private readonly SceneObject _ripple = new("Ripple")
    {
        Size = new Vector2(130),
        Components = { new Ring { Value = 1, Thickness = 10, Track = default, Color = SKColors.White } },
    };

    /// <param name="reach">Distance from the hand's fingertip to the point around which the hand turns.</param>
    /// <param name="side">1 for the right hand, -1 for the left.</param>
    protected void ShowHand(float reach, int side)
    {
        Image.Picture = Picture.Named("Tutorial/hand");
        Image.SetNativeSize();
        Image.Object.Pivot = s_fingertip;
        Image.Object.Position = new Vector2(0, reach);
        Image.Object.Scale = new Vector2(side, 1);
        _ripple.Position = Image.Object.Position;
        _ripple.Alpha = 0;
        Figure.Add(_ripple).MoveToBack();
    }

    /// <summary>A ring that spreads from the fingertip and fades out.</summary>
    protected Tween Ripple() => Tween.Value(0f, 1f, 0.4f, progress =>
    {
        _ripple.Scale = new Vector2(0.25f + 0.75f * progress);
        _ripple.Alpha = progress > 0 ? 1 - progress * progress : 0;
    });
}

/// <summary>A hand that taps, and moves to a free place nearby if it would cover text.</summary>
public abstract class BaseTappingPointer : BaseHandPointer
{
    private const float Reach = 60;

    // Degrees by which a hand beside its target points upwards, to fit into a narrow window.
    private const float Lean = 55;

    private HandPlace _place;
    private Vector2 _rest;
    private Vector2 _windowSize;
    private Rect _target;
    private bool _coversNoText;

    /// <summary>1 for the right hand, -1 for the left one.</summary>
    protected int Side => _place.Side;

    /// <summary>The area that the hand covers while it taps.</summary>
    public override Rect Area => (_place with { Tip = RestPosition + Back * Forwards }).Area;

    /// <summary>Distance that the hand moves forward to tap.</summary>
    protected virtual float TapDistance => 0;

    private float Back => Reach + TapDistance;

    protected Vector2 Forwards => Direction(90 + _place.Angle);

    protected override Vector2 RestPosition => TargetCenter + _rest;

    protected override void ConfigureVisual()
    {
        _windowSize = Scene.Root.WorldRect.Size;
        _target = Target!.WorldRect;
        _place = PreferredPlace().FindFree(Target, ReadableObjects);
        _rest = _place.Tip - Back * Forwards - TargetCenter;
        _coversNoText = !HandPlace.CoversText(_place.Area, Target);
        Figure.Rotation = _place.Angle;
        ShowHand(Reach, Side);
    }

    protected override void OnLateUpdate()
    {
        if (Target is { ActiveInTree: true } target && NeedsNewPlace(target))
            Show(target, Args);
        else
            base.OnLateUpdate();
    }

    // True after resizing, or if the hand covers text or leaves the window.
    private bool NeedsNewPlace(SceneObject target)
    {
        Rect area = Area;
        Rect newTarget = target.WorldRect;
        Rect window = Scene.Root.WorldRect;
        if (_windowSize != window.Size || Vector2.Distance(newTarget.Size, _target.Size) > 4)
            return true;
        if (_coversNoText && HandPlace.CoversText(area, target))
            return true;
        bool isInWindow = window.Contains(area.Min) && window.Contains(area.Max);
        return Vector2.Distance(newTarget.Center, _target.Center) > 40 && !isInWindow;
    }

    // The hand's position if the target has no texts to avoid.
    private HandPlace PreferredPlace()
    {
        float facing = MathF.IEEERemainder(180 - Args.Angle, 360);
        Vector2 tip = TargetCenter + Math.Max(MoveDistance, TargetRadius + Args.RadiusOffset - Reach) * Direction(90 - Args.Angle) + Args.Offset;
        return new HandPlace(tip, facing - Lean * float.SinPi(facing / 180), Args.Angle % 360 > 180 ? -1 : 1);
    }
}

public sealed class TutorialHandPointer : BaseTappingPointer
{
    protected override float TapDistance => MoveDistance;

    protected override Sequence CreateAnimationSequence()
    {
        Vector2 forward = MoveDistance * Forwards;
        Vector2 aside = Side * new Vector2(-forward.Y, forward.X);
        float rest = Figure.Rotation;
        float tilt = Side * TiltAngle;
        var loop = new Sequence();
        Swing(-0.12f * forward, -0.25f * TiltAngle, 0.55f * TapDownDuration, Ease.OutSine);
        Swing(forward + 0.18f * aside, tilt, TapDownDuration, Ease.OutQuad).Join(Figure.ScaleTo(0.97f, 0.75f * TapDownDuration).Ease(Ease.OutSine));
        Swing(-0.08f * aside, 0.15f * tilt, ReleaseDuration, Ease.InOutSine).Join(Figure.ScaleTo(1, 0.85f * ReleaseDuration).Ease(Ease.OutSine));
        Swing(0.036f * aside, 0.06f * tilt, 0.35f * ReleaseDuration, Ease.OutSine);
        Swing(Vector2.Zero, 0, 0.3f * ReleaseDuration, Ease.OutSine);
        return loop.Insert(1.55f * TapDownDuration, Ripple());

        Sequence Swing(Vector2 to, float turn, float seconds, Ease ease) =>
            loop.Append(Figure.MoveTo(to, seconds).Ease(ease)).Join(Figure.RotateTo(rest + turn, seconds).Ease(ease));
    }
}

public sealed class TutorialMoveAndClickPointer : BaseTappingPointer
{
    protected override Sequence CreateAnimationSequence()
    {
        MoveAndClickArgs move = Args as MoveAndClickArgs ?? new();
        float rest = Figure.Rotation;
        // Keep the hand's starting point inside the window, even if the target is at the edge.
        Rect area = Area;
        Rect window = Scene.Root.WorldRect;
        Figure.Position = Vector2.Clamp(
            move.MoveFromOffset,
            Vector2.Min(Vector2.Zero, window.Min - area.Min),
            Vector2.Max(Vector2.Zero, window.Max - area.Max));
        return new Sequence()
            .Append(Figure.MoveTo(Vector2.Zero, move.MoveDuration).Ease(Ease.OutQuad))
            .Append(Figure.ScaleTo(0.85f, 0.15f).Ease(Ease.OutBack))
            .Join(Figure.RotateTo(rest + Side * TiltAngle, 0.15f).Ease(Ease.OutBack))
            .Append(Figure.ScaleTo(1, 0.15f))
            .Join(Figure.RotateTo(rest, 0.15f))
            .Interval(move.StayDuration)
            .Insert(move.MoveDuration + 0.1f, Ripple())
            // Fade the hand out before the loop restarts, so that it doesn't visibly jump back.
            .Insert(0, Figure.FadeTo(1, 0.15f).From(0))
            .Insert(move.MoveDuration + move.StayDuration + 0.15f, Figure.FadeTo(0, 0.15f));
    }
}

public sealed class TutorialSwipePointer : BaseHandPointer
{
    private const int SamplesPerCurve = 20;

    // The points of the swipe, relative to the target's centre.
    private Vector2[] _path = [];

    /// <summary>The start of the swipe, in scene coordinates.</summary>
    public Vector2 From => TargetCenter + _path[0];

    public Vector2 To => TargetCenter + _path[^1];

    protected override Vector2 RestPosition => From;

    public override void Show(SceneObject target, PointerArgs args)
    {
        _path = args is SwipeArgs swipe ? [.. PathOf(swipe, target.WorldRect).Select(point => point + args.Offset)] : [];
        if (_path.Length >= 2)
        {
            base.Show(target, args);
            return;
        }
        Log.Warning("TutorialSwipePointer: Cannot show, invalid path");
        Hide();
    }

    protected override void ConfigureVisual() => ShowHand(0, 1);

    protected override Sequence CreateAnimationSequence()
    {
        IReadOnlyList<Vector2> path = SwipePathHelper.GenerateBezierPath(_path, SamplesPerCurve);
        Figure.Alpha = 0;
        Figure.Rotation = 20;
        return new Sequence()
            .Append(Figure.FadeTo(1, 0.2f).Ease(Ease.OutCubic))
            .Interval(0.3f)
            .Append(Tween.Path(path, 0.8f, point => Figure.Position = point - _path[0]).Ease(Ease.InOutSine))
            .Interval(0.2f)
            .Append(Figure.FadeTo(0, 0.2f).Ease(Ease.InCubic))
            .Interval(0.1f)
            .Insert(0.2f, Ripple());
    }

    private static IEnumerable<Vector2> PathOf(SwipeArgs swipe, Rect target)
    {
        if (swipe.SwipePath.Angle is not { } angle)
            return swipe.SwipePath.Waypoints.Where(static point => point.IsAlive).Select(point => point.WorldRect.Center - target.Center);
        float start = swipe.RadiusOffset == 0 ? 0 : Math.Max(target.Width, target.Height) / 2 + swipe.RadiusOffset;
        return [start * Direction(angle), (start + swipe.SwipePath.Distance) * Direction(angle)];
    }
}
