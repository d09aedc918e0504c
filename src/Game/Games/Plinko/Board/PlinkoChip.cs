// The chips: each knows its slot from the start, carries the wager that it will pay, and replays a fall that ends there.
using Orvel.App.Models;
using Orvel.Engine.Physics;
using Orvel.Play;

namespace Orvel.Games.Plinko;

/// <param name="SpawnDelay">Seconds for which the chip waits unseen, so that those of one gate don't hide each other.</param>
/// <param name="Radius">The width of the chip.</param>
public record PlinkoChipArgs(float SpawnDelay, float Radius, Vector2 StartPosition)
{
    /// <summary>How a chip without a recorded fall is thrown.</summary>
    public Vector2 StartSpeed { get; init; }
}

/// <param name="Target">The slot that was drawn. No other one takes the chip.</param>
public sealed record DeterministicChipArgs(float SpawnDelay, float Radius, List<Vector2> Points, Slot Target) : PlinkoChipArgs(SpawnDelay, Radius, Points[0]);

public class PlinkoChip : OrvelBehaviour
{
    public const string TagName = "PlinkoChip";

    /// <summary>Gates that the chip came from or passed: none of them multiplies it again.</summary>
    public HashSet<long> PassedGateIds { get; } = [];

    /// <summary>Seconds after which a chip that never arrived counts as arrived.</summary>
    public float LifeTime { get; init; } = 20;

    public PlinkoChipArgs LatestArgs { get; private set; } = null!;

    /// <summary>Where it will land.</summary>
    public Slot? Target { get; protected set; }

    /// <summary>What its landing pays; none on a board that is only watched.</summary>
    public Wager? Wager { get; private set; }

    /// <summary>Seconds of game time since it began to fall; below 0 it still waits.</summary>
    public double Age { get; private set; }

    /// <summary>The kind of slot that lies below: what the chip trails behind it shows it.</summary>
    public EffectType Zone { get; private set; } = EffectType.None;

    /// <summary>The chip was paid and is gone.</summary>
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
        Collider.Radius = args.Radius * PegBoardUtils.ChipSolid;
        Collider.Teleport();
    }

    /// <summary>From now on the wager is promised what the chip's slot pays, whatever boosts come and go during the fall.</summary>
    public void Carry(Wager wager)
    {
        Wager = wager;
        Target!.MultiplierChanged += Promise;
        Promise();
    }

    /// <summary>Ends the chip; true for the first who asks.</summary>
    public bool Collect()
    {
        if (IsCollected)
            return false;
        IsCollected = true;
        Target?.MultiplierChanged -= Promise;
        Object.Active = false;
        return true;
    }

    /// <summary>Where the chip was so many seconds ago: its trail is drawn there.</summary>
    public virtual Vector2 Before(float seconds) => Object.Position;

    protected override void OnCreated() => Collider.Entered += OnTouched;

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

    // The slot was known before the chip fell: it pays even if the chip never touched it.
    protected void Arrive()
    {
        if (Target != null)
            Target.Catch(this);
        else
            Collect();
    }

    /// <param name="normal">The direction in which the chip is thrown back.</param>
    protected virtual void OnPegHit(Vector2 normal) { }

    private void Promise() => Wager!.Promise(Target!.GetWin(Wager.Bet));

    private void OnTouched(Contact contact)
    {
        if (contact.Tag == Peg.TagName)
            OnPegHit(contact.Normal);
        else if (contact.Other.Object.Get<EffectZone>() is { } zone)
            Zone = zone.EffectType;
    }
}

/// <summary>Its fall is a list of places; the chip is drawn between the last two, so it glides at any frame rate.</summary>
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

    public override Vector2 Before(float seconds) => At(Age - seconds);

    protected void Replay(List<Vector2> points, Slot target) => (_points, _index, Target) = (points, 0, target);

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
