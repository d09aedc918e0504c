// A row of boxes, one for each step of a round.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Ui.Widgets;

public abstract class BaseGameHistoryController<TArgs, TItem, TItemArgs, TAchievementArgs> : OrvelBehaviour
    where TItem : BaseGameHistoryItem<TItemArgs, TAchievementArgs>
{
    private readonly Dictionary<int, TItem> _spawnedItems = [];
    private ObjectPool<TItem>? _pool;

    /// <summary>The scrolling row, whose content needs a layout component to position the boxes.</summary>
    public required ScrollView HitItemScrollRect { get; init; }

    /// <summary>The box of the latest step that the round has reached.</summary>
    public TItem? LastAchievedItem { get; private set; }

    /// <summary>Removes the previous round's boxes; override it to create new ones with <see cref="Spawn"/>.</summary>
    public virtual void CreateItems(TArgs args)
    {
        _pool ??= new ObjectPool<TItem>(BuildItem, HitItemScrollRect.Content, 2, 225);
        _pool.ResetPool();
        _spawnedItems.Clear();
    }

    /// <summary>Makes the step for this number of hits the current one: lights up its box and scrolls to it.</summary>
    public virtual void TryNext(int hitCount, TAchievementArgs achievementArgs)
    {
        if (!_spawnedItems.TryGetValue(hitCount, out TItem? reached))
        {
            Log.Error($"No item found for {hitCount} hit");
            return;
        }
        LastAchievedItem?.MarkSkipped();
        reached.MarkAchieved(achievementArgs);
        LastAchievedItem = reached;
        HitItemScrollRect.Content.Require<Orvel.Engine.Interface.Layout>().Rebuild();
        HitItemScrollRect.ScrollToItem(reached.Object, HitItemScrollRect.Viewport.Width / 2, scrollDirection: ScrollDirection.Horizontal);
    }

    public virtual void ResetItems()
    {
        LastAchievedItem = null;
        foreach (TItem item in _spawnedItems.Values)
            item.ResetItem();
        ResetScroll();
    }

    protected abstract SceneObject BuildItem();

    protected void Spawn(int step, TItemArgs args)
    {
        TItem item = _pool!.GetObject()!;
        item.Object.MoveToFront();
        item.Setup(args);
        _spawnedItems[step] = item;
    }

    private void ResetScroll()
    {
        ScrollView scroll = HitItemScrollRect;
        Tween.Kill(scroll);
        Tween.Value(scroll.HorizontalPosition, 0, 0.5f, value => scroll.HorizontalPosition = value).For(scroll);
    }
}

public abstract class BaseGameHistoryItem<TItemArgs, TAchievementArgs> : OrvelBehaviour
{
    public abstract void Setup(TItemArgs args);

    public abstract void MarkAchieved(TAchievementArgs achievementArgs);

    /// <summary>Called on the box of the latest step when the round reaches the next one.</summary>
    public abstract void MarkSkipped();

    public abstract void ResetItem();
}
