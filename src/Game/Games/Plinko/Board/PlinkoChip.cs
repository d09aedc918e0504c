// The chips: each replays a recorded fall that ends in the slot drawn for it.
using Orvel.App.Models;
using Orvel.Engine.Physics;

namespace Orvel.Games.Plinko;

public class PlinkoChipArgs(int spawnCount, float spawnDelay, float radius, Vector2 startPosition)
{
    public int SpawnCount { get; } = spawnCount;

    /// <summary>Seconds between two chips.</summary>
    public float SpawnDelay { get; } = spawnDelay;

    /// <summary>The width of the chip.</summary>
    public float Radius { get; } = radius;

    public Vector2 StartPosition { get; } = startPosition;

    /// <summary>What the chip was dropped for.</summary>
    public long Bet { get; init; }

    /// <summary>What the player gets for the chip whatever happens to it.</summary>
    public long Promised { get; init; }
}

public sealed class DeterministicChipArgs(int spawnCount, float spawnDelay, float radius, List<Vector2> points) : PlinkoChipArgs(spawnCount, spawnDelay, radius, points[0])
{
    public List<Vector2> Points { get; } = points;

    /// <summary>The slot that was drawn. No other one takes the chip.</summary>
    public Slot? Target { get; init; }
}

public sealed class ForcedChipArgs(float force, int spawnCount, float spawnDelay, float radius, Vector2 startPosition) : PlinkoChipArgs(spawnCount, spawnDelay, radius, startPosition)
{
    /// <summary>Added to the chip's speed towards the middle each second.</summary>
    public float Force { get; } = force;
}

public sealed class RecorderChipArgs(int startPegCount, int rowCount, int spawnCount, float radius, float spawnDelay, Vector2 startPosition) : PlinkoChipArgs(spawnCount, spawnDelay, radius, startPosition)
{
    public int StartPegCount { get; } = startPegCount;
    public int RowCount { get; } = rowCount;
}

public class PlinkoChip : OrvelBehaviour
{
    public const string TagName = "PlinkoChip";

    private readonly HashSet<long> _passedGateIds = [];
    private double _age;

    /// <summary>Gates that the chip came from or passed: none of them doubles it again.</summary>
    public HashSet<long> PassedGateIds => _passedGateIds;

    /// <summary>Seconds after which a chip that never arrived counts as arrived.</summary>
    public float LifeTime { get; init; } = 20;

    public PlinkoChipArgs LatestArgs { get; private set; } = null!;

    /// <summary>The kind of slot that lies below: what the chip trails behind it shows it.</summary>
    public EffectType Zone { get; private set; } = EffectType.None;

    protected Collider Collider => field ??= Object.Require<Collider>();

    /// <summary>The chip was paid and is gone.</summary>
    public bool IsCollected { get; private set; } = true;

    public virtual void Setup(PlinkoChipArgs args)
    {
        LatestArgs = args;
        IsCollected = false;
        _age = 0;
        Object.Size = new Vector2(args.Radius);
        Object.Position = args.StartPosition;
        Collider.Radius = args.Radius * PegBoardUtils.ChipSolid;
        Collider.Teleport();
        Object.Active = true;
    }

    /// <summary>Ends the chip; true for the first who asks.</summary>
    public bool Collect()
    {
        if (IsCollected)
            return false;
        IsCollected = true;
        Object.Active = false;
        return true;
    }

    /// <summary>Where the chip was so many seconds ago: its trail is drawn there.</summary>
    public virtual Vector2 Before(float seconds) => Object.Position;

    /// <summary>False for slots that the chip passes.</summary>
    public virtual bool EndsIn(Slot slot) => true;

    protected override void OnCreated()
    {
        base.OnCreated();
        Collider.Entered += OnTouched;
    }

    protected override void OnDeactivated()
    {
        _passedGateIds.Clear();
        Zone = EffectType.None;
        base.OnDeactivated();
    }

    protected override void OnUpdate()
    {
        _age += Time.RealDelta;
        if (_age > LifeTime)
            Expire();
    }

    protected virtual void Expire() => Collect();

    /// <param name="normal">The direction in which the chip is thrown back.</param>
    protected virtual void OnPegHit(Vector2 normal) { }

    private void OnTouched(Contact contact)
    {
        if (contact.Tag == Peg.TagName)
            OnPegHit(contact.Normal);
        else if (contact.Other.Object.Get<EffectZone>() is { } zone)
            Zone = zone.EffectType;
    }
}

/// <summary>Places 20 ms apart are recorded; the chip is drawn between the last two, so it glides at any frame rate.</summary>
public class DeterministicPlinkoChip : PlinkoChip
{
    private const double SecondsBetweenPoints = 0.02;

    private DeterministicChipArgs _args = null!;
    private List<Vector2>? _points;
    private double _time;
    private int _index;

    public bool IsReady => _points is { Count: > 0 };

    public override void Setup(PlinkoChipArgs args)
    {
        _args = (DeterministicChipArgs)args;
        _points = _args.Points;
        _time = 0;
        _index = 0;
        base.Setup(args);
    }

    public override bool EndsIn(Slot slot) => slot == _args.Target;

    public override Vector2 Before(float seconds) => At(_time - seconds);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (_points == null || IsCollected)
            return;
        _time += Time.Delta;
        for (int reached = (int)(_time / SecondsBetweenPoints); _index < reached && !IsCollected; _index++)
        {
            if (_index + 1 >= _points.Count)
            {
                Expire();
                return;
            }
            Object.Position = _points[_index + 1];
            Collider.Sweep();
        }
        if (!IsCollected)
            Object.Position = At(_time);
    }

    // The slot was drawn before the chip fell: it pays even if the chip never touched it.
    protected override void Expire()
    {
        if (_args.Target != null)
            _args.Target.Catch(this);
        else
            base.Expire();
    }

    private Vector2 At(double time)
    {
        double step = Math.Clamp(time / SecondsBetweenPoints, 0, _points!.Count - 1);
        int from = (int)step;
        return Vector2.Lerp(_points[from], _points[Math.Min(from + 1, _points.Count - 1)], (float)(step - from));
    }
}

/// <summary>Falls are recorded by a tool of their own; in the game these chips stand still.</summary>
public class RecorderPlinkoChip : PlinkoChip;
