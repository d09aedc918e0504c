// Spawners of the scenery beside the canyon's road and of the boulders on it.
using Orvel.Ui.Pooling;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>Creates the scenery beside the road. It stands still until StartSpawning sets it moving and adds more.</summary>
public sealed class PropSpawner(params PropSpawner.SpawnProfile[] profiles) : Component
{
    private float[] _waits = [];
    private ObjectPool<SpriteProp> _pool = null!;
    private bool _isSpawning;

    public void StartSpawning()
    {
        _isSpawning = true;
        _waits = [.. profiles.Select(static profile => profile.NextSpawnInterval)];
        _pool?.GetActiveObjects().ForEach(static prop => prop.ResumeMovement());
    }

    public void PauseSpawning()
    {
        StopSpawning();
        _pool?.GetActiveObjects().ForEach(static prop => prop.PauseMovement());
    }

    /// <summary>Stops adding scenery, but lets the existing props move on until they leave the screen.</summary>
    public void StopSpawning() => _isSpawning = false;

    protected override void OnCreated()
    {
        _pool = new ObjectPool<SpriteProp>(SpriteProp.Build, Object, 20, 25);
        List<(SpawnProfile Profile, float Progress)> initial = [];
        foreach (SpawnProfile profile in profiles)
            for (float time = Rng.Value * profile.NextSpawnInterval; time < profile.Path.Seconds; time += profile.NextSpawnInterval)
                initial.Add((profile, time / profile.Path.Seconds));
        foreach ((SpawnProfile profile, float progress) in initial.OrderByDescending(static prop => prop.Progress))
            Spawn(profile, progress);
        PauseSpawning();
    }

    protected override void OnUpdate()
    {
        for (int i = 0; _isSpawning && i < profiles.Length; i++)
        {
            if ((_waits[i] -= Time.Delta) > 0)
                continue;
            _waits[i] = profiles[i].NextSpawnInterval;
            Spawn(profiles[i], 0);
        }
    }

    private void Spawn(SpawnProfile profile, float progress) =>
        _pool.GetObject()!.Play(profile.Sprites[Rng.Range(0, profile.Sprites.Count)], profile.Path, progress);

    public sealed record SpawnProfile(IReadOnlyList<Picture> Sprites, PropPath Path, float ShortestInterval = 0.7f, float LongestInterval = 1)
    {
        public float NextSpawnInterval => Rng.Range(ShortestInterval, LongestInterval);
    }
}

/// <param name="hitAt">Share of the rolling time after which an obstacle reaches the runner, 0 to 1.</param>
public sealed class ObstacleSpawner(Func<SceneObject> template, IReadOnlyList<PropPath> lanes, float hitAt) : Component
{
    private const int InitialPoolSize = 3, MaxPoolSize = 6;

    private ObjectPool<RollingObstacleProp> _pool = null!;

    /// <summary>Rolls an obstacle down each given lane and waits until all are gone.</summary>
    public Task PlayAsync(IReadOnlyList<int> laneIndexes, int runnerLane, Action onHit, CancellationToken token)
    {
        List<RollingObstacleProp> rolling = [];
        foreach (int lane in laneIndexes)
        {
            rolling.Add(_pool.GetObject()!);
            rolling[^1].Play(lanes[lane], hitAt, lane == runnerLane ? onHit : null);
        }
        return Frame.Until(() => rolling.TrueForAll(static obstacle => !obstacle.Object.Active), token);
    }

    public void ClearObstacles() => _pool?.ResetPool(static obstacle => obstacle.CompleteMovement());

    protected override void OnCreated() => _pool = new ObjectPool<RollingObstacleProp>(template, Object, InitialPoolSize, MaxPoolSize);
}
