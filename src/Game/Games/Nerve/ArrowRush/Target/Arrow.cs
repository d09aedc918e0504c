// One arrow: it flies in one of four arcs, rides along in the target, and drops out. Its object's origin is its point.
namespace Orvel.Games.Nerve.ArrowRush;

public sealed class Arrow : Component
{
    private const float FlightSeconds = 0.25f;
    private const float StuckSeconds = 1.15f;
    private const float FallSeconds = 0.45f;
    private const float UprightSeconds = 0.16f;
    private const float OnTheBow = -68;
    private const float PlateHeight = 84;

    /// <summary>How far each arc bends to the left of the straight way, as a share of its length.</summary>
    private static readonly (string Trigger, float Bend)[] s_shots = [("Shoot01", 0.42f), ("Shoot02", 0.16f), ("Shoot03", -0.1f), ("Shoot04", -0.34f)];

    private static readonly SurfaceLook
        s_plate = new() { Top = Look.Night, Bottom = Look.Night, Radius = 36, Rim = SKColors.White, RimWidth = 4 },
        s_gain = s_plate with { Top = Look.Bright, Bottom = Look.Bright };

    private readonly PoseAnimator _animator = new();
    private readonly SceneObject _plate = Make.Box(s_plate, 0, PlateHeight, "Win");
    private readonly Label _win;
    private SceneObject _head = null!, _wings = null!, _streak = null!, _container = null!, _target = null!;
    private Vector2 _from, _spot;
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
            .. s_shots.Select(shot => new PoseState(shot.Trigger, FlightSeconds, part => arrow.Fly(part, shot.Bend)) { Events = [(1, arrow.ShootHit)], Next = static () => "Stuck" }),
            new PoseState("Stuck", StuckSeconds, arrow.Quiver) { Next = static () => "Fall", Events = [(1, arrow.FallStarted)] },
            new PoseState("Fall", FallSeconds, arrow.Fall) { Events = [(1, arrow.ShootCompleted)] },
        ]);
        return new SceneObject("Arrow") { Components = { arrow, arrow._animator } }.With(
            arrow._streak = Make.Drawing(ArrowArt.Streak).At(0, -250),
            ArrowArt.BuildArrow(0, out arrow._head, out arrow._wings),
            arrow._plate);
    }

    /// <param name="from">In the world.</param>
    /// <param name="spot">In the space of the target: the arrow follows it as it turns, so it strikes the very piece that was drawn.</param>
    public void Shoot(Vector2 from, SceneObject target, Vector2 spot, Action onHit, Action<Arrow> onComplete)
    {
        _container = Object.Parent!;
        _target = target;
        _spot = spot;
        _onHit = onHit;
        _onComplete = onComplete;
        _from = _container.ToLocal(from);
        _wings.Require<Image>().Picture = ArrowArt.Wings[Rng.Range(0, ArrowArt.Wings.Count)];
        _head.Active = true;
        _streak.Active = true;
        _plate.Active = false;
        _animator.SetTrigger(s_shots[Rng.Range(0, s_shots.Length)].Trigger);
    }

    /// <summary>On a plate at its point, for as long as it sticks: an amount that rises would seem to be the prize of the piece above.</summary>
    public void ShowWin(long win, bool isGain)
    {
        (_win.Text, _win.Color) = ($"+{StringUtils.ToDotNumber(win)}", isGain ? Look.Night : SKColors.White);
        _plate.Require<Surface>().Look = isGain ? s_gain : s_plate;
        _plate.Size = new Vector2(_win.PreferredSize.X + 44, PlateHeight);
        _plate.Active = true;
        _plate.PopFrom(0.3f, 0.2f);
    }

    private void Fly(float part, float bend)
    {
        // The end of the flight is posed once more after the strike.
        if (Object.Parent != _container)
            return;
        Vector2 to = _container.ToLocal(_target.ToWorld(_spot));
        Vector2 way = to - _from;
        Vector2 corner = _from + way / 2 + bend * new Vector2(-way.Y, way.X);
        Vector2 early = Vector2.Lerp(_from, corner, part), late = Vector2.Lerp(corner, to, part);
        Object.Position = Vector2.Lerp(early, late, part);
        // It leaves as it lay on the bow, and swings into its way.
        Object.Rotation = float.Lerp(OnTheBow, float.RadiansToDegrees(MathF.Atan2(early.X - late.X, late.Y - early.Y)), Math.Min(1, 4 * part));
        Object.Scale = new Vector2(float.Lerp(0.7f, 1, Math.Min(1, 4 * part)) + 0.35f * MathF.Sin(MathF.PI * part));
        _streak.Alpha = Math.Clamp(3 * part - 0.6f, 0, 1);
    }

    private void ShootHit()
    {
        Object.SetParent(_target, keepWorld: true);
        Object.Position = _spot;
        Object.Scale = Vector2.One;
        _rotation = Object.Rotation;
        _head.Active = _streak.Active = false;
        _onHit!();
    }

    private void Quiver(float part)
    {
        Object.Rotation = _rotation + 13 * MathF.Exp(-7 * part) * MathF.Sin(60 * part);
        _plate.Rotation = -Object.Rotation - _target.Rotation;
    }

    private void FallStarted()
    {
        Object.SetParent(_container, keepWorld: true);
        _from = Object.Position;
        _rotation = MathF.IEEERemainder(Object.Rotation, 360);
        _head.Active = true;
        _plate.Active = false;
    }

    private void Fall(float part)
    {
        Object.Rotation = _rotation * (1 - Ease.OutCubic.At(Math.Min(1, part * FallSeconds / UprightSeconds)));
        Object.Position = _from - new Vector2(0, 380 * part * part);
        Object.Scale = new Vector2(Math.Min(1, 2.5f * (1 - part)));
    }

    private void ShootCompleted() => _onComplete!(this);
}
