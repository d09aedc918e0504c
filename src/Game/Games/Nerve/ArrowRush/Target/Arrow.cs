// An arrow, which flies in an arc and sticks in the turning target.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Flies an arrow along a curve to a spot on the turning target, lets it quiver there, then drops
/// it upright and hands it back. Shoot stores the shot and triggers one of the flight states; the
/// animator then goes on to Stuck and Fall by itself. Fly, Quiver and Fall pose the arrow from a
/// progress of 0 to 1, while the events at 1 change its parent and run the callbacks. All of them
/// rely on fields that Shoot sets, so it must come first.
/// </summary>
public sealed class Arrow : Component
{
    private const float FlightSeconds = 0.25f;
    private const float StuckSeconds = 1.15f;
    private const float FallSeconds = 0.45f;
    private const float TurnUprightSeconds = 0.16f;
    private const float RotationOnBow = -68;
    private const float PlateHeight = 84;

    /// <summary>Each flight's animation, and its curve to the left as a share of the distance.</summary>
    private static readonly (string Trigger, float Bend)[] s_shots = [("Shoot01", 0.42f), ("Shoot02", 0.16f), ("Shoot03", -0.1f), ("Shoot04", -0.34f)];

    private static readonly SurfaceLook
        s_plate = new() { Top = Look.Night, Bottom = Look.Night, Radius = 36, Rim = SKColors.White, RimWidth = 4 },
        s_gain = s_plate with { Top = Look.Bright, Bottom = Look.Bright };

    private readonly PoseAnimator _animator = new();
    private readonly SceneObject _plate = Make.Box(s_plate, 0, PlateHeight, "Win");
    private readonly Label _win;
    private SceneObject _head = null!, _feathers = null!, _streak = null!;
    private SceneObject _container = null!, _target = null!;
    /// <summary>
    /// _from is in the container's space: first the start of the flight, later the start of the
    /// fall. _spot is in the target's space and so turns with it.
    /// </summary>
    private Vector2 _from, _spot;
    /// <summary>
    /// Angle of the stuck arrow relative to the target, and later that of the falling arrow
    /// relative to the container.
    /// </summary>
    private float _rotation;
    private Action? _onHit;
    private Action<Arrow>? _onComplete;

    private Arrow() => _plate.Add(Make.Text("", 60, weight: 800).Out(out _win));

    public static SceneObject Build()
    {
        var arrow = new Arrow();
        arrow._animator.States.AddRange(
        [
            new PoseState("Idle", 0, static _ => { }),
            .. s_shots.Select(shot => new PoseState(shot.Trigger, FlightSeconds, progress => arrow.Fly(progress, shot.Bend))
            {
                Events = [(1, arrow.ShootHit)],
                Next = static () => "Stuck",
            }),
            new PoseState("Stuck", StuckSeconds, arrow.Quiver) { Next = static () => "Fall", Events = [(1, arrow.FallStarted)] },
            new PoseState("Fall", FallSeconds, arrow.Fall) { Events = [(1, arrow.ShootCompleted)] },
        ]);
        return new SceneObject("Arrow") { Components = { arrow, arrow._animator } }.With(
            arrow._streak = Make.Drawing(ArrowArt.Streak).At(0, -250),
            ArrowArt.BuildArrow(0, out arrow._head, out arrow._feathers),
            arrow._plate);
    }

    /// <param name="from">Start of the flight, in world space.</param>
    /// <param name="spot">Hit position relative to the turning target.</param>
    public void Shoot(Vector2 from, SceneObject target, Vector2 spot, Action onHit, Action<Arrow> onComplete)
    {
        // The arrow must already have a parent here. It is remembered to tell whether the arrow
        // has landed, and to return to for the fall.
        _container = Object.Parent!;
        _target = target;
        _spot = spot;
        _onHit = onHit;
        _onComplete = onComplete;
        _from = _container.ToLocal(from);
        _feathers.Require<Image>().Picture = ArrowArt.Feathers[Rng.Range(0, ArrowArt.Feathers.Count)];
        _head.Active = true;
        _streak.Active = true;
        _plate.Active = false;
        _animator.SetTrigger(s_shots[Rng.Range(0, s_shots.Length)].Trigger);
    }

    /// <summary>Shows the win on a plate at the arrow: a rising text would look like the prize of the piece above.</summary>
    public void ShowWin(long win, bool isGain)
    {
        _win.Text = $"+{StringUtils.ToDotNumber(win)}";
        _win.Color = isGain ? Look.Night : SKColors.White;
        _plate.Require<Surface>().Look = isGain ? s_gain : s_plate;
        // The width comes from the label's preferred size, so the text must be set before this.
        _plate.Size = new Vector2(_win.PreferredSize.X + 44, PlateHeight);
        _plate.Active = true;
        _plate.PopFrom(0.3f, 0.2f);
    }

    private void Fly(float progress, float bend)
    {
        // Ignore the flight's last frame if the arrow already sticks in the target.
        if (Object.Parent != _container)
            return;
        // Worked out anew on each frame, because the target keeps turning during the flight and
        // the curve has to end on the moving spot.
        Vector2 to = _container.ToLocal(_target.ToWorld(_spot));
        Vector2 line = to - _from;
        // (-Y, X) is the line turned a quarter to the left. For a line of (0, 100) and a bend of
        // 0.42, the control point lies 42 to the left of its middle, and the arrow itself strays
        // by half of that, 21.
        Vector2 control = _from + line / 2 + bend * new Vector2(-line.Y, line.X);
        // Blending the blends of neighbouring points gives a quadratic Bézier curve. The line from
        // early to late is also its tangent, which the rotation below uses.
        Vector2 early = Vector2.Lerp(_from, control, progress);
        Vector2 late = Vector2.Lerp(control, to, progress);
        Object.Position = Vector2.Lerp(early, late, progress);
        // Turn the arrow quickly from its angle on the bow into the direction of flight.
        float turned = Math.Min(1, 4 * progress);
        // Straight up gives 0 degrees and straight to the right -90, since positive angles turn to
        // the left.
        Object.Rotation = float.Lerp(RotationOnBow, float.RadiansToDegrees(MathF.Atan2(early.X - late.X, late.Y - early.Y)), turned);
        // Grows from 0.7, swells to 1.35 halfway and lands at 1, as if the arrow came towards the
        // viewer.
        Object.Scale = new Vector2(float.Lerp(0.7f, 1, turned) + 0.35f * MathF.Sin(MathF.PI * progress));
        // Invisible for the first fifth of the flight, and fully visible from just over half of
        // it.
        _streak.Alpha = Math.Clamp(3 * progress - 0.6f, 0, 1);
    }

    private void ShootHit()
    {
        // Keeping the world transform preserves the angle at which the arrow arrived. Position and
        // scale are then set exactly, so that no rounding or swelling remains.
        Object.SetParent(_target, keepWorld: true);
        Object.Position = _spot;
        Object.Scale = Vector2.One;
        // Must be read after the change of parent, so that the angle is relative to the target.
        _rotation = Object.Rotation;
        _head.Active = false;
        _streak.Active = false;
        _onHit!();
    }

    private void Quiver(float progress)
    {
        // A swing that starts at 0, so nothing jumps on impact, and dies away: its reach is 13
        // degrees at first and about 0.4 at half time.
        Object.Rotation = _rotation + 13 * MathF.Exp(-7 * progress) * MathF.Sin(60 * progress);
        // The plate inherits the rotation of both arrow and target; taking off both keeps its text
        // level.
        _plate.Rotation = -Object.Rotation - _target.Rotation;
    }

    private void FallStarted()
    {
        // Back in the container, the arrow falls straight down instead of being carried round by
        // the target.
        Object.SetParent(_container, keepWorld: true);
        _from = Object.Position;
        // Brings the angle into -180 to 180, so that Fall turns the arrow upright the short way:
        // 350 becomes -10.
        _rotation = MathF.IEEERemainder(Object.Rotation, 360);
        _head.Active = true;
        _plate.Active = false;
    }

    private void Fall(float progress)
    {
        // Progress is converted to seconds, so turning upright takes 0.16 of the fall's 0.45
        // seconds.
        Object.Rotation = _rotation * (1 - Ease.OutCubic.At(Math.Min(1, progress * FallSeconds / TurnUprightSeconds)));
        Object.Position = _from - new Vector2(0, 380 * progress * progress);
        // Stays at full size until progress 0.6, then shrinks to nothing by the end.
        Object.Scale = new Vector2(Math.Min(1, 2.5f * (1 - progress)));
    }

    private void ShootCompleted() => _onComplete!(this);
}
