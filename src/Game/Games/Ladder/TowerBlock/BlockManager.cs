// The floors of the tower: creates them, drops them, and keeps track of those that land safely.
using Orvel.Ui.Pooling;

namespace Orvel.Games.Ladder.TowerBlock;

public sealed class BlockManager(SceneObject towerContainer, SceneObject foundationBlock) : Component
{
    private const int Patterns = 7;

    private readonly ObjectPool<TowerBlock> _blockPool = new(TowerBlock.Build, towerContainer, 5, 20);
    private readonly List<TowerBlock> _towerBlocks = [];
    private int _blockCounter, _pattern;

    /// <summary>Raised just before the blocks are removed, so listeners can still read the tower's height.</summary>
    public event Action? OnTowerReset;

    /// <summary>Despite its name, passes the bottom edge of the top block, relative to the block's centre.</summary>
    public event Action<float>? OnTowerTopChanged;

    /// <summary>Raised when a dropped block touches the tower; true if it will stay there.</summary>
    public event Action<bool>? OnBlockHitTargetEvent;

    /// <summary>Raised when a drop is over; true if the block stays on the tower.</summary>
    public event Action<bool>? OnBlockLandedEvent;

    /// <summary>The block hanging on the crane; null after it's dropped.</summary>
    public TowerBlock? CurrentBlock { get; private set; }

    public IReadOnlyList<TowerBlock> TowerBlocks => _towerBlocks;
    public int TowerHeight => _towerBlocks.Count;
    public SceneObject TopObject => TowerHeight == 0 ? foundationBlock : _towerBlocks[^1].Object;

    public TowerBlock GetNewCurrentBlock()
    {
        // Never repeat the previous block's pattern, so that neighbouring floors look different.
        _pattern = (_pattern + Rng.Range(1, Patterns)) % Patterns;
        return CurrentBlock = _blockPool.GetObject()!.Initialize(_blockCounter++, TowerArt.Floor(_pattern));
    }

    public Vector2 GetNextDropPosition() => GetNextDropPosition(foundationBlock.Position.X);

    /// <summary>Where the animation lets the block land; the result is already decided.</summary>
    public Vector2 GetNextDropPosition(float dropXPosition)
    {
        float centre = foundationBlock.Position.X;
        float maxOffset = TowerBlock.Width / 3;
        return new(
            Math.Clamp(dropXPosition, centre - maxOffset, centre + maxOffset),
            TopObject.Position.Y + (TopObject.Height + TowerBlock.Height) / 2);
    }

    public void DropBlock(bool isSuccess)
    {
        if (CurrentBlock is not { } block)
        {
            Log.Error("No current block to drop! _currentBlock is NULL!");
            return;
        }
        CurrentBlock = null;
        block.Object.SetParent(towerContainer, keepWorld: true);
        block.AnimateDrop(
            GetNextDropPosition(block.Object.Position.X),
            isSuccess,
            onHitTarget: () => OnBlockHitTargetEvent?.Invoke(isSuccess),
            onComplete: () => OnBlockLanded(isSuccess, block));
    }

    public void ResetManager()
    {
        OnTowerReset?.Invoke();
        _blockPool.ResetPool();
        _towerBlocks.Clear();
        _blockCounter = 0;
        NotifyTowerTopChanged();
    }

    private void OnBlockLanded(bool isSuccess, TowerBlock block)
    {
        if (isSuccess)
        {
            _towerBlocks.Add(block);
            NotifyTowerTopChanged();
        }
        else
        {
            block.Object.Active = false;
        }
        OnBlockLandedEvent?.Invoke(isSuccess);
    }

    private void NotifyTowerTopChanged() => OnTowerTopChanged?.Invoke(TopObject.Rect.Y);
}
