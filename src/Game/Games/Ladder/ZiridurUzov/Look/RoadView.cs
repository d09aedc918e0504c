// Perspective view of the road: each lane is drawn behind the one before it, and smaller.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>The player scrolls `rail`, an invisible object, and the lanes follow it.</summary>
public sealed class RoadView(SceneObject rail, SceneObject runner) : Component
{
    /// <summary>Distance to scroll from one lane to the next.</summary>
    public const float Step = 260;

    // Visible lanes, counted from the view's lower edge; the nearest may be almost scrolled out below.
    private const float Farthest = 4, Nearest = -0.99f;

    private readonly List<(SceneObject Object, float Lane)> _items = [];
    private float _runnerLane = -1;
    private float _lastNearestLane = float.NaN;

    public SceneObject Rail => rail;

    /// <summary>Index of the character's lane: -1 at the start, fractional during a hop.</summary>
    public float RunnerLane { get => _runnerLane; set => Put(runner, _runnerLane = value); }

    private float NearestLane => -rail.Position.Y / Step - 1;

    /// <summary>Y of `Rail`, the invisible object that scrolls the view, for this lane to be nearest.</summary>
    public static float RailY(int lane) => -Step * (lane + 1);

    /// <summary>Places an object on a lane, and keeps it there as the view scrolls.</summary>
    public void Add(SceneObject item, float lane)
    {
        _items.RemoveAll(known => known.Object == item);
        _items.Add((item, lane));
        Put(item, lane);
    }

    public void RemoveWhere(Predicate<SceneObject> isGone) => _items.RemoveAll(item => isGone(item.Object));

    protected override void OnLateUpdate()
    {
        if (_lastNearestLane == NearestLane)
            return;
        _lastNearestLane = NearestLane;
        foreach ((SceneObject item, float lane) in _items)
            Put(item, lane);
        Put(runner, _runnerLane);
    }

    private void Put(SceneObject item, float lane)
    {
        float depth = Math.Min(lane - NearestLane, Farthest);
        float scale = ScaleAt(depth);
        Vector2 position = Vanishing + (Near - Vanishing) * scale;
        // The farthest lane appears gradually: while the view scrolls, it rises from behind the lane in front of it.
        if (depth > Farthest - 1)
            position.Y -= (Vanishing.Y - Near.Y) * (ScaleAt(Farthest) - ScaleAt(depth + 1));
        item.Position = position;
        item.Scale = new Vector2(scale);
        item.Alpha = depth is < Farthest and > Nearest ? 1 : 0;
    }

    private static float ScaleAt(float depth) => MathF.Pow(Shrink, depth);
}
