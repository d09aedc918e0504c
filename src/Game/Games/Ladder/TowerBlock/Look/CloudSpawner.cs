// Adds clouds above the tower with every new floor, so the tower grows into them.
using Orvel.Ui.Pooling;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Spawns one or two pooled clouds after each successful landing and fades them out when the tower
/// is reset, driven by the two BlockManager events that OnCreated subscribes to.
/// </summary>
internal sealed class CloudSpawner(BlockManager blockManager, SceneObject cloudContainer) : Component
{
    private const int MinSpawnCount = 1, MaxSpawnCount = 3, Shapes = 3;
    private const float SpawnY = 620;

    private readonly ObjectPool<Image> _cloudPool = new(
        static () => new SceneObject("Cloud").With(new Image { RendersInBackground = true }), cloudContainer, 0, 30);

    protected override void OnCreated()
    {
        blockManager.OnBlockLandedEvent += OnBlockLanded;
        blockManager.OnTowerReset += ResetClouds;
    }

    private void OnBlockLanded(bool isSuccess)
    {
        // The limit is drawn again before each cloud, and Range excludes its upper end: the first
        // cloud always passes, the second if the draw is 2, a third never.
        for (int spawned = 0; isSuccess && spawned < Rng.Range(MinSpawnCount, MaxSpawnCount); spawned++)
        {
            Image cloud = _cloudPool.GetObject()!;
            cloud.Picture = TowerArt.Named($"cloud-{1 + Rng.Range(0, Shapes)}");
            cloud.SetNativeSize();
            Tween.Kill(cloud.Object);
            float x = Rng.Range(-0.6f, 0.6f) * cloudContainer.Width;
            // Subtracting the container's height cancels its movement: with the container at -300,
            // a cloud's local height is 920 to 1010.
            cloud.Object.Position = new Vector2(x, SpawnY + Rng.Range(0f, 90f) - cloudContainer.Position.Y);
            cloud.Object.Alpha = 0;
            cloud.Object.FadeTo(0.9f, 0.6f);
        }
    }

    private void ResetClouds()
    {
        foreach (Image cloud in _cloudPool.GetActiveObjects())
        {
            Tween.Kill(cloud.Object);
            cloud.Object.FadeTo(0, 0.2f).Done(() => cloud.Object.Active = false);
        }
    }
}
