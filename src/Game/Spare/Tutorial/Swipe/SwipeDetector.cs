// Raises an event when the player makes the expected swipe anywhere on the screen.
namespace Orvel.Tutorial;

public enum SwipeDetectionType
{
    /// <summary>Reports every press at once, without checking whether a swipe follows.</summary>
    OnPointerDown = 0,
    OnPointerUp = 1,
}

/// <param name="RequireExactPath">True if the swipe must reach the waypoints in order.</param>
/// <param name="PathTolerance">Distance at which a waypoint counts as reached.</param>
public sealed record SwipeDetectionConfig(
    float MinSwipeDistance = 50, float AngleTolerance = 30, bool RequireExactPath = false, float PathTolerance = 100,
    SwipeDetectionType DetectionType = SwipeDetectionType.OnPointerUp);

/// <param name="parentRect">The object in whose coordinates the swipe is measured.</param>
public sealed class SwipeDetector(SwipePathModel pathModel, SwipeDetectionConfig? config, SceneObject parentRect) : Component
{
    private const float StepLength = 20;

    private readonly List<Vector2> _swipePath = [];
    private readonly HashSet<int> _waypointsReached = [];
    private List<Vector2> _targetLocalPath = [];
    private bool _isTracking;

    /// <summary>Raised after the expected swipe, and in OnPointerDown mode also on each press.</summary>
    public event Action? OnSwipeDetected;

    public SwipeDetectionConfig Config { get; } = config ?? new();

    protected override void OnActivated() => Input.AnyPressed += OnSwipeStart;

    protected override void OnDeactivated()
    {
        Input.AnyPressed -= OnSwipeStart;
        _isTracking = false;
    }

    protected override void OnUpdate()
    {
        if (!_isTracking)
            return;
        TrackPointer(parentRect.ToLocal(Input.Pointer.Position));
        _isTracking = Input.Pointer.IsDown;
        if (!_isTracking && (pathModel.Angle is { } angle ? DetectAngleSwipe(angle) : DetectWaypointSwipe()))
            OnSwipeDetected?.Invoke();
    }

    // Locates the waypoints again for each swipe, because the game window may have been resized.
    private void OnSwipeStart(Pointer pointer)
    {
        _isTracking = true;
        _swipePath.Clear();
        _swipePath.Add(parentRect.ToLocal(pointer.Start));
        _waypointsReached.Clear();
        _targetLocalPath = SwipePathHelper.RectTransformsToLocalPath(pathModel.Waypoints, parentRect);
        if (Config.DetectionType == SwipeDetectionType.OnPointerDown)
            OnSwipeDetected?.Invoke();
    }

    // Also checks points between the pointer's last and new position, because a fast swipe could jump over a waypoint.
    private void TrackPointer(Vector2 point)
    {
        Vector2 from = _swipePath[^1];
        int steps = 1 + (int)(Vector2.Distance(from, point) / StepLength);
        for (int step = 1; step <= steps; step++)
            TrackWaypointProximity(Vector2.Lerp(from, point, (float)step / steps));
        if (point != from)
            _swipePath.Add(point);
    }

    private void TrackWaypointProximity(Vector2 point)
    {
        for (int i = 0; i < _targetLocalPath.Count; i++)
            if ((!Config.RequireExactPath || _waypointsReached.Count == i) && SwipePathHelper.IsNearWaypoint(point, _targetLocalPath[i], Config.PathTolerance))
                _waypointsReached.Add(i);
    }

    private bool DetectAngleSwipe(float angle) => Vector2.Distance(_swipePath[0], _swipePath[^1]) >= Config.MinSwipeDistance
        && SwipePathHelper.IsAngleWithinTolerance(SwipePathHelper.CalculateAngle(_swipePath[0], _swipePath[^1]), angle, Config.AngleTolerance);

    private bool DetectWaypointSwipe() =>
        pathModel.IsWaypointBased
        && SwipePathHelper.CalculatePathDistance(_swipePath) >= Config.MinSwipeDistance
        && _waypointsReached.Count == _targetLocalPath.Count;
}
