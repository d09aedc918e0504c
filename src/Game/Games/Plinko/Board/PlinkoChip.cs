// The falling chips, each with a wager and a slot chosen before the fall.
using Orvel.App.Models;
using Orvel.Engine.Physics;
using Orvel.Play;

namespace Orvel.Games.Plinko;

/// <param name="Radius">Diameter of the chip, despite the name.</param>
public record PlinkoChipArgs(float SpawnDelay, float Radius, Vector2 StartPosition)
{
    /// <summary>Initial velocity; ignored by chips that replay a recorded path.</summary>
    public Vector2 StartSpeed { get; init; }
}

/// <param name="Target">The slot chosen for the chip before its fall; all other slots ignore the chip.</param>
public sealed record DeterministicChipArgs(float SpawnDelay, float Radius, List<Vector2> Points, Slot Target)
    : PlinkoChipArgs(SpawnDelay, Radius, Points[0]);

/// <summary>Moves a chip and keeps its wager. The balls are drawn by <see cref="ChipLights"/>, all in one batch.</summary>
public class PlinkoChip : OrvelBehaviour
{
    public const string TagName = "PlinkoChip";

    /// <summary>Gates that this chip has passed or come from: they add no more chips for it.</summary>
    public HashSet<long> PassedGateIds { get; } = [];

    /// <summary>Seconds after which a chip counts as landed, even if it never reached its slot.</summary>
    public float LifeTime { get; init; } = 20;

    public PlinkoChipArgs LatestArgs { get; private set; } = null!;

    /// <summary>The slot where the chip will land, chosen before the fall.</summary>
    public Slot? Target { get; protected set; }

    /// <summary>The bet on this chip; null only in tests and previews, where nothing is paid.</summary>
    public Wager? Wager { get; private set; }

    /// <summary>Seconds since the chip began to fall; negative while it waits to be dropped.</summary>
    public double Age { get; private set; }

    /// <summary>How good the slots below the chip are; the better, the longer the chip's trail.</summary>
    public EffectType Zone { get; private set; } = EffectType.None;

    /// <summary>True while the chip isn't in play: before its first use, and again after it has landed.</summary>
    public bool IsCollected { get; private set; } = true;

    public bool IsFalling => !IsCollected && Age >= 0;

    protected Collider Collider => field ??= Object.Require<Collider>();

    public virtual void Setup(PlinkoChipArgs args)
    {
        LatestArgs = args;
        Target = null;
        Wager = null;
        Age = -args.SpawnDelay;
        IsCollected = false;
        Object.Size = new Vector2(args.Radius);
        Object.Position = args.StartPosition;
        Object.Alpha = IsFalling ? 1 : 0;
        Collider.Radius = args.Radius * PegBoardUtils.ChipColliderRatio;
        Collider.ResetSweep();
    }

    /// <summary>Gives the chip its bet, and saves the win now and whenever a booster changes it, in case the game closes.</summary>
    public void Carry(Wager wager)
    {
        Wager = wager;
        Target!.MultiplierChanged += Promise;
        Promise();
    }

    /// <summary>Removes the chip from the board; returns false if that has already happened.</summary>
    public bool Collect()
    {
        if (IsCollected)
            return false;
        IsCollected = true;
        Target?.MultiplierChanged -= Promise;
        Object.Active = false;
        return true;
    }

    /// <summary>Position of the chip some seconds ago, for drawing its trail; the current one if the path isn't known.</summary>
    public virtual Vector2 GetPositionBefore(float seconds) => Object.Position;

    protected override void OnCreated()
    {
        Collider.Entered += OnTouched;
        Collider.Stayed += FollowZone;
    }

    protected override void OnDeactivated()
    {
        PassedGateIds.Clear();
        Zone = EffectType.None;
    }

    protected override void OnUpdate()
    {
        Age += Time.Delta;
        Object.Alpha = IsFalling ? 1 : 0;
        if (Age > LifeTime)
            Arrive();
    }

    // Pays the chip at its fall's end, even if no collision with its slot was detected.
    protected void Arrive()
    {
        if (Target != null)
            Target.Catch(this);
        else
            Collect();
    }

    /// <param name="normal">Direction from the peg to the chip.</param>
    protected virtual void OnPegHit(Vector2 normal) { }

    private void Promise() => Wager!.Promise(Target!.GetWin(Wager.Bet));

    private void OnTouched(Contact contact)
    {
        if (contact.Tag == Peg.TagName)
            OnPegHit(contact.Normal);
    }

    // Near a border, a chip touches two zones, and can turn back without leaving the first. The one around its centre counts.
    private void FollowZone(Contact contact)
    {
        if (contact.Other.Object.Get<EffectZone>() is { } zone && zone.Object.Contains(Object.WorldPosition))
            Zone = zone.EffectType;
    }
}

/// <summary>A chip that follows a path chosen before its fall.</summary>
public class DeterministicPlinkoChip : PlinkoChip
{
    protected const double SecondsBetweenPoints = 0.02;

    private List<Vector2> _points = [];
    private int _index;

    public override void Setup(PlinkoChipArgs args)
    {
        base.Setup(args);
        if (args is DeterministicChipArgs recorded)
            Replay(recorded.Points, recorded.Target);
    }

    public override Vector2 GetPositionBefore(float seconds) => At(Age - seconds);

    protected void Replay(List<Vector2> points, Slot target)
    {
        _points = points;
        _index = 0;
        Target = target;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        for (int reached = (int)(Age / SecondsBetweenPoints); _index < reached && IsFalling; _index++)
        {
            if (_index + 1 >= _points.Count)
            {
                Arrive();
                return;
            }
            Object.Position = _points[_index + 1];
            Collider.Sweep();
        }
        if (IsFalling)
            Object.Position = At(Age);
    }

    private Vector2 At(double time)
    {
        double step = Math.Clamp(time / SecondsBetweenPoints, 0, _points.Count - 1);
        int from = (int)step;
        return Vector2.Lerp(_points[from], _points[Math.Min(from + 1, _points.Count - 1)], (float)(step - from));
    }
}
