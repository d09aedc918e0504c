// The player's look along the crossing: every lane stands behind the one before it, and is smaller.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>What is scrolled is only a rail that says how far along the eye is; all that is seen is placed by it.</summary>
public sealed class RoadView(SceneObject rail, SceneObject runner) : Component
{
    /// <summary>So far the rail goes for a lane.</summary>
    public const float Step = 260;

    // Further lanes are still behind the crest, and passed ones below the meadow in front.
    private const float Farthest = 4, Nearest = -0.99f;

    private readonly List<(SceneObject Object, float Lane)> _things = [];
    private float _runnerLane = -1, _eye = float.NaN;

    public SceneObject Rail => rail;

    /// <summary>The lane on which the character stands or over which it flies: -1 at the start.</summary>
    public float RunnerLane { get => _runnerLane; set => Put(runner, _runnerLane = value); }

    private float Eye => -rail.Position.Y / Step - 1;

    /// <summary>Where the rail has to be to look at a lane from close by.</summary>
    public static float RailY(int lane) => -Step * (lane + 1);

    /// <summary>From now on it stands on this lane.</summary>
    public void Add(SceneObject thing, float lane)
    {
        _things.RemoveAll(known => known.Object == thing);
        _things.Add((thing, lane));
        Put(thing, lane);
    }

    public void Forget(Predicate<SceneObject> isGone) => _things.RemoveAll(thing => isGone(thing.Object));

    protected override void OnLateUpdate()
    {
        if (_eye == Eye)
            return;
        _eye = Eye;
        foreach ((SceneObject thing, float lane) in _things)
            Put(thing, lane);
        Put(runner, _runnerLane);
    }

    private void Put(SceneObject thing, float lane)
    {
        float depth = Math.Min(lane - Eye, Farthest), scale = ScaleAt(depth);
        Vector2 place = Vanishing + (Near - Vanishing) * scale;
        // A lane that comes into sight rises from behind the crest.
        if (depth > Farthest - 1)
            place.Y -= (Vanishing.Y - Near.Y) * (ScaleAt(Farthest) - ScaleAt(depth + 1));
        thing.Position = place;
        thing.Scale = new Vector2(scale);
        thing.Alpha = depth is < Farthest and > Nearest ? 1 : 0;
    }

    private static float ScaleAt(float depth) => MathF.Pow(Shrink, depth);
}
