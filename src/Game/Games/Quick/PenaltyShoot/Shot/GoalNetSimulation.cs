// The goal net, a simulated grid of cords that the ball pushes back.
namespace Orvel.Games.Quick.PenaltyShoot;

public sealed class GoalNetSimulation : Graphic
{
    /// <summary>Number of the net's squares across and down.</summary>
    public const int Columns = 24, Rows = 12;

    private const int ColCount = Columns + 1, SolverIterations = 2;
    private const float Gravity = 120, Damping = 0.93f, Stiffness = 0.03f, ReturnForce = 100;
    private const float ImpactRadius = 420;
    private const float ImpactForce = 480;
    private const float ImpactDuration = 0.3f;
    private const float InwardPull = 0.85f;
    private const float DownwardBias = 0.15f;
    private const float ImpactFalloff = 1.6f;
    private const float OuterRingPull = 0.15f;
    private const float DragRadius = 110;

    // Fixed time step, so that a long frame can't tear the net apart.
    private const float Step = 1 / 60f;

    private const float SecondsToRest = 2;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeWidth = 0 };

    private readonly List<PendingImpact> _pendingImpacts = [];
    private NetPoint[] _points = [];
    private NetConstraint[] _constraints = [];
    private SKPoint[] _cordEnds = [];
    private float _unspentTime, _activeTimeLeft;

    public override float Overflow => 60;

    public void ResetNet()
    {
        _pendingImpacts.Clear();
        foreach (ref NetPoint point in _points.AsSpan())
            point.Position = point.PreviousPosition = point.RestPosition;
        _activeTimeLeft = 0;
        Invalidate();
    }

    /// <summary>Dents the net around a point, in this object's coordinates, for ImpactDuration seconds.</summary>
    public void ApplyBallImpact(Vector2 place, float radius = ImpactRadius, float force = ImpactForce)
    {
        _pendingImpacts.Add(new PendingImpact(place, radius, force, 0));
        _activeTimeLeft = SecondsToRest;
    }

    /// <summary>Like <see cref="ApplyBallImpact"/>, but pushes the net only once instead of over several frames.</summary>
    public void ApplyBallImpactInstant(Vector2 place, float radius = ImpactRadius, float force = ImpactForce)
    {
        _activeTimeLeft = SecondsToRest;
        PushKnots(place, radius, force * Step);
    }

    /// <summary>Pulls the net along with the ball that slides down it; call this in every frame.</summary>
    public void ApplyDragForce(Vector2 place, Vector2 direction, float force, float radius = DragRadius)
    {
        _activeTimeLeft = SecondsToRest;
        foreach (ref NetPoint point in _points.AsSpan())
            if (IsInReach(point, place, radius, out Vector2 inward, out float distance))
                point.Position += (direction + 0.3f * inward) * force * (1 - distance) * (1 - distance) * Math.Min(Time.Delta, 2 * Step);
    }

    /// <summary>Deformation of the net at a point: the distance of the nearest knot from its rest position.</summary>
    public float GetDeformationAt(Vector2 place) => _points
        .OrderBy(point => Vector2.DistanceSquared(point.RestPosition, place))
        .Select(static point => Vector2.Distance(point.Position, point.RestPosition))
        .FirstOrDefault();

    public bool IsInsideNet(Vector2 place) => Object.Rect.Contains(place);

    public Vector2 WorldToNetLocal(Vector2 worldPosition) => Object.ToLocal(worldPosition);

    public Vector2 NetLocalToWorld(Vector2 place) => Object.ToWorld(place);

    public float GetNetBottomLocalY() => Object.Rect.Y;

    protected override void OnActivated() => BuildNet();

    protected override void OnRectChanged() => BuildNet();

    // Skips the simulation while the net is at rest and painted from a cached image.
    protected override void OnUpdate()
    {
        Object.Cached = _activeTimeLeft <= 0;
        if (_activeTimeLeft <= 0)
            return;
        _activeTimeLeft -= Time.Delta;
        for (_unspentTime += Time.Delta; _unspentTime > Step / 2; _unspentTime -= Step)
        {
            ApplyImpacts();
            Integrate();
            for (int i = 0; i < SolverIterations; i++)
                Solve();
        }
        Invalidate();
    }

    // Draws each cord as several hairlines, which is much faster than one thick line.
    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        for (int i = 0; i < _cordEnds.Length / 2; i++)
        {
            Vector2 a = _points[_constraints[i].IndexA].Position;
            Vector2 b = _points[_constraints[i].IndexB].Position;
            _cordEnds[2 * i] = new SKPoint(a.X, -a.Y);
            _cordEnds[2 * i + 1] = new SKPoint(b.X, -b.Y);
        }
        float pixel = 1 / canvas.TotalMatrix.ScaleX;
        int strands = Math.Clamp((int)MathF.Round(3.2f / pixel), 1, 5);
        canvas.Translate(width / 2, height / 2);
        for (int i = 0; i < strands; i++)
        {
            s_paint.Color = i > 0 && i == strands - 1 ? new(0x9990ACD6) : new(0xD9EAF4FF);
            canvas.DrawPoints(SKPointMode.Lines, _cordEnds, s_paint);
            canvas.Translate(0.8f * pixel, 0.8f * pixel);
        }
    }

    /// <summary>True if a push at <paramref name="place"/> moves this knot of the net.</summary>
    /// <param name="inward">Direction from the knot to the push.</param>
    /// <param name="distance">Distance from the knot to the push, as a fraction of the radius.</param>
    private static bool IsInReach(in NetPoint point, Vector2 place, float radius, out Vector2 inward, out float distance)
    {
        float length = Vector2.Distance(place, point.Position);
        // Push the knots next to the ball's centre less, or they would be thrown past the ball.
        inward = (place - point.Position) / Math.Max(length, 50);
        distance = length / radius;
        return !point.IsFixed && distance < 1;
    }

    private void BuildNet()
    {
        var size = new Vector2(Object.Width, Object.Height);
        _points = new NetPoint[ColCount * (Rows + 1)];
        for (int i = 0; i < _points.Length; i++)
        {
            (int row, int column) = Math.DivRem(i, ColCount);
            _points[i] = new NetPoint
            {
                RestPosition = size * new Vector2((float)column / Columns - 0.5f, 0.5f - (float)row / Rows),
                IsFixed = row == 0 || column is 0 or Columns,
            };
        }
        // Put the cords first, because Paint leaves out the diagonals after them.
        NetConstraint[] cords = [.. Link(0, 1, Columns, Rows + 1), .. Link(0, ColCount, ColCount, Rows)];
        _constraints = [.. cords, .. Link(0, ColCount + 1, Columns, Rows), .. Link(1, ColCount, Columns, Rows)];
        _cordEnds = new SKPoint[2 * cords.Length];
        ResetNet();
    }

    private IEnumerable<NetConstraint> Link(int first, int second, int columns, int rows) =>
        from row in Enumerable.Range(0, rows)
        from corner in Enumerable.Range(row * ColCount, columns)
        let a = corner + first
        let b = corner + second
        select new NetConstraint(a, b, Vector2.Distance(_points[a].RestPosition, _points[b].RestPosition));

    private void ApplyImpacts()
    {
        for (int i = _pendingImpacts.Count - 1; i >= 0; i--)
        {
            PendingImpact impact = _pendingImpacts[i];
            PushKnots(impact.Place, impact.Radius, impact.Force * MathF.Sin(MathF.PI * impact.Elapsed / ImpactDuration) * Step);
            _pendingImpacts[i] = impact with { Elapsed = impact.Elapsed + Step };
            if (_pendingImpacts[i].Elapsed >= ImpactDuration)
                _pendingImpacts.RemoveAt(i);
        }
    }

    private void PushKnots(Vector2 place, float radius, float push)
    {
        foreach (ref NetPoint point in _points.AsSpan())
        {
            if (!IsInReach(point, place, radius, out Vector2 inward, out float distance))
                continue;
            float pocket = MathF.Pow(1 - distance, ImpactFalloff);
            float ring = MathF.Sin(MathF.PI * distance);
            point.Position += push * (inward * (pocket + ring * OuterRingPull) * InwardPull - Vector2.UnitY * pocket * DownwardBias);
        }
    }

    private void Integrate()
    {
        foreach (ref NetPoint point in _points.AsSpan())
        {
            if (point.IsFixed)
                continue;
            Vector2 pull = ReturnForce * (point.RestPosition - point.Position) - Gravity * Vector2.UnitY;
            Vector2 movement = (point.Position - point.PreviousPosition) * Damping;
            Vector2 next = point.Position + movement + pull * (Step * Step);
            point.PreviousPosition = point.Position;
            point.Position = next;
        }
    }

    private void Solve()
    {
        foreach (NetConstraint constraint in _constraints)
        {
            ref NetPoint a = ref _points[constraint.IndexA], b = ref _points[constraint.IndexB];
            Vector2 between = b.Position - a.Position;
            float length = between.Length();
            if (length < 0.0001f)
                continue;
            Vector2 correction = between * (0.5f * Stiffness * (length - constraint.RestLength) / length);
            if (!a.IsFixed)
                a.Position += correction;
            if (!b.IsFixed)
                b.Position -= correction;
        }
    }

    private struct NetPoint
    {
        public Vector2 Position, PreviousPosition, RestPosition;
        public bool IsFixed;
    }

    private readonly record struct NetConstraint(int IndexA, int IndexB, float RestLength);

    private readonly record struct PendingImpact(Vector2 Place, float Radius, float Force, float Elapsed);
}
