// Places gems between the pegs from time to time, for chips to collect.
using Orvel.App.Models;
using Orvel.Play.Chance;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

/// <param name="attractor">The object towards which collected gems fly.</param>
public sealed class BonusItemController(BonusBar bar, SceneObject attractor) : OrvelBehaviour
{
    private const int MaxItems = 10, Samples = 1000, SmallestItem = 38;

    private ObjectPool<BonusItem> _pool = null!;
    private RandomDistribution? _distribution;
    private List<Vector2> _midpoints = [];
    private float _spacing;
    private long _interval = 1, _nextSpawn;
    /// <summary>
    /// Repeats the latest Setup with the same board when a new configuration arrives; null until
    /// the first Setup, when there is nothing to repeat.
    /// </summary>
    private Action? _setUpAgain;

    private static BonusModel Model => Configs.Get<BonusModel>();
    private static BonusUsage Usage => Account.BonusUsage;
    /// <summary>
    /// The saved index may lie beyond a configuration that has become shorter, hence the clamp. The
    /// list must not be empty, which IsUsable ensures.
    /// </summary>
    private static BonusSpawnModel SpawnModel => Model.SpawnModels[Math.Clamp(Usage.SpawnModelIndex, 0, Model.SpawnModels.Count - 1)];

    /// <summary>Places the collectable gems anew after the board or the configuration has changed; each keeps its remaining time.</summary>
    public void Setup(int startPegCount, int rowCount, float hSpacing, float vSpacing, int boardIndex)
    {
        _setUpAgain = () => Setup(startPegCount, rowCount, hSpacing, vSpacing, boardIndex);
        BonusModel model = Model;
        Object.Active = model.IsUsable;
        // Called before the check below, because the bar hides itself if the configuration isn't
        // usable.
        bar.Setup();
        // Read into a list before the pool is reset, as the gems are taken off the board there.
        // Those already leaving report 0 and are dropped.
        List<long> lives = [.. _pool.GetActiveObjects().Select(static item => item.RemainingLifeSpan).Where(static life => life > 0)];
        _pool.ResetPool();
        if (!model.IsUsable)
            return;
        _spacing = hSpacing;
        _midpoints = CalculatePegNeighborMidpoints(startPegCount, rowCount, hSpacing, vSpacing);
        // Ignore configured weights that don't fit the number of positions.
        float[]? configured = model.PointProbabilities.ElementAtOrDefault(boardIndex);
        // The fallback favours the middle: a point at the centre weighs 1, one at 1.5 spacings
        // from it 0.5 and one at 3 spacings 0.2.
        float[] weights = configured?.Length == _midpoints.Count
            ? configured
            : [.. _midpoints.Select(point => 1 / (1 + MathF.Pow(point.X / (1.5f * hSpacing), 2)))];
        _distribution = DistributorCreation.CreateRandomDistribution(weights, Samples);
        CalculateNextSpawn(Account.TotalPlayCount);
        foreach (long life in lives)
            Spawn(life);
    }

    /// <summary>Positions halfway between neighbouring pegs, relative to the board's centre.</summary>
    public static List<Vector2> CalculatePegNeighborMidpoints(int startPegCount, int rowCount, float hSpacing, float vSpacing)
    {
        List<Vector2> points = [];
        for (int row = 0; row < rowCount; row++)
        {
            int pegs = startPegCount + row;
            for (int peg = 0; peg < pegs; peg++)
            {
                // Centres the row around x = 0, with row 0 at the top. Three pegs at a spacing of
                // 40 stand at -40, 0 and 40.
                var position = new Vector2((peg - (pegs - 1) / 2f) * hSpacing, ((rowCount - 1) / 2f - row) * vSpacing);
                if (peg < pegs - 1)
                    Add(position + new Vector2(hSpacing / 2, 0));
                if (row == rowCount - 1)
                    continue;
                // The next row has one more peg and is shifted by half a spacing, so the way to
                // its two nearest pegs is halved at a quarter spacing to either side. Starting
                // with 3 pegs, 2 rows give 2 + 6 + 3 = 11 points.
                Add(position + new Vector2(-hSpacing / 4, -vSpacing / 2));
                Add(position + new Vector2(hSpacing / 4, -vSpacing / 2));
            }
        }
        return points;

        void Add(Vector2 point)
        {
            // The tolerance absorbs rounding. The order and number of points matter, since
            // configured weights are matched to them by index.
            if (!points.Exists(known => Vector2.Distance(known, point) < 0.01f * hSpacing))
                points.Add(point);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pool = new ObjectPool<BonusItem>(BonusItem.Build, Object, 1, MaxItems);
        // The bar pays by the latest configuration, so it must show the latest rewards.
        Subscribe<RemoteConfigSyncedEvent>(_ => _setUpAgain?.Invoke());
    }

    protected override void OnActivated()
    {
        ListenWhileActive<PlinkoPlayEvent>(OnPlay);
        ListenWhileActive<PlayerDataUpdateRequestEvent>(OnPlayerDataUpdated);
    }

    private static void Store(BonusUsage usage) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.BonusUsage, usage).Raise();

    private void OnPlay(PlinkoPlayEvent play)
    {
        if (_distribution == null || !Model.IsUsable)
            return;
        long plays = Account.TotalPlayCount;
        if (plays >= _nextSpawn && Usage.SpawnedCount < SpawnModel.SpawnCount)
        {
            Store(Usage.CopyWith(spawnedCount: Usage.SpawnedCount + 1));
            Spawn(0);
            _nextSpawn = plays + DrawPlaysUntilSpawn();
        }
        // Takes the first model whose limit isn't exceeded, so the limits must ascend. With limits
        // of 100 and 500, play 100 still belongs to the first and play 101 to the second; beyond
        // 500 nothing is found and the current model stays.
        int tier = Model.SpawnModels.FindIndex(model => model.MaxChipCount >= plays);
        if (tier >= 0 && tier != Usage.SpawnModelIndex)
            Store(Usage.CopyWith(spawnModelIndex: tier, spawnedCount: 0));
    }

    private void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent request)
    {
        // A change of model stores a count of 0 and so ends up here, which draws the next spawn
        // from the new model's numbers.
        if (request.Key == PlayerDataKeys.BonusUsage && Model.IsUsable && Usage.SpawnedCount == 0)
            CalculateNextSpawn(Account.TotalPlayCount);
    }

    // Chooses when the next bonus gem appears, so that all are spread evenly over the plays.
    private void CalculateNextSpawn(long plays)
    {
        // With 400 plays left and 8 gems the interval is 50. No gap is drawn longer than that, so
        // all gems fit before the limit. Past the limit, the result is raised to 1.
        _interval = Math.Max(1, (SpawnModel.MaxChipCount - plays) / Math.Max(1, SpawnModel.SpawnCount));
        _nextSpawn = plays + DrawPlaysUntilSpawn();
    }

    /// <summary>
    /// The cap comes before the cast, as a very large interval would overflow an int.
    /// </summary>
    private long DrawPlaysUntilSpawn() => _interval <= 1 ? 1 : Rng.Range(1, (int)Math.Min(_interval, int.MaxValue));

    private void Spawn(long life)
    {
        // Zero stands for a new gem, which draws its own time; a gem placed again passes what it
        // had left.
        if (life <= 0)
            life = (long)Rng.Range((float)Model.MinBonusLifeSpan, Model.MaxBonusLifeSpan);
        // The drawn number is an index into the midpoints, so Setup must have replaced both
        // together. With a spacing of 60, half would be 30, and the gem gets the minimum of 38
        // instead.
        _pool.GetObject()!.Setup(_midpoints[_distribution!.GetValue()], Math.Max(SmallestItem, _spacing / 2), attractor, life);
    }
}
