// Hands out the blocks, drops them onto the tower, and knows which of them stand.
using Orvel.Ui.Pooling;

namespace Orvel.Games.Ladder.TowerBlock;

public sealed class BlockManager(SceneObject towerContainer, SceneObject foundationBlock) : Component
{
    private const int Patterns = 7;

    private readonly ObjectPool<TowerBlock> _blockPool = new(TowerBlock.Build, towerContainer, 5, 20);
    private readonly List<TowerBlock> _towerBlocks = [];
    private int _blockCounter, _pattern;

    /// <summary>The blocks of the tower are about to be put away.</summary>
    public event Action? OnTowerReset;

    /// <summary>The tower has another top, whose lower edge lies there in its own space.</summary>
    public event Action<float>? OnTowerTopChanged;

    /// <summary>A block touches the tower; it tells whether it will stay.</summary>
    public event Action<bool>? OnBlockHitTargetEvent;

    /// <summary>A block has come to rest, on the tower or off it.</summary>
    public event Action<bool>? OnBlockLandedEvent;

    /// <summary>The one on the crane.</summary>
    public TowerBlock? CurrentBlock { get; private set; }

    public IReadOnlyList<TowerBlock> TowerBlocks => _towerBlocks;
    public int TowerHeight => _towerBlocks.Count;
    public SceneObject TopObject => TowerHeight == 0 ? foundationBlock : _towerBlocks[^1].Object;

    public TowerBlock GetNewCurrentBlock()
    {
        // Any but the one before.
        _pattern = (_pattern + Rng.Range(1, Patterns)) % Patterns;
        return CurrentBlock = _blockPool.GetObject()!.Initialize(_blockCounter++, TowerArt.Floor(_pattern));
    }

    public Vector2 GetNextDropPosition() => GetNextDropPosition(foundationBlock.Position.X);

    /// <summary>On top, where it was let go, but at most a third of a block off the middle: the place never decides whether it stays.</summary>
    public Vector2 GetNextDropPosition(float dropXPosition)
    {
        float middle = foundationBlock.Position.X, third = TowerBlock.Width / 3;
        return new(Math.Clamp(dropXPosition, middle - third, middle + third), TopObject.Position.Y + (TopObject.Height + TowerBlock.Height) / 2);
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
        block.AnimateDrop(GetNextDropPosition(block.Object.Position.X), isSuccess, () => OnBlockHitTargetEvent?.Invoke(isSuccess), () => OnBlockLanded(isSuccess, block));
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
