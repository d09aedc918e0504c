// Base class of the row of items that shows a round's steps, such as each guess with its multiplier.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Ui.Widgets;

public abstract class BaseGameHistoryController<TArgs, TItem, TItemArgs, TAchievementArgs> : OrvelBehaviour
    where TItem : BaseGameHistoryItem<TItemArgs, TAchievementArgs>
{
    private readonly Dictionary<int, TItem> _spawnedItems = [];
    private ObjectPool<TItem>? _pool;

    /// <summary>Scrolls the row of the round's steps; its content needs a layout component.</summary>
    public required ScrollView HitItemScrollRect { get; init; }

    public TItem? LastAchievedItem { get; private set; }

    /// <summary>Removes the previous round's items. Override it to <see cref="Spawn"/> new ones.</summary>
    public virtual void CreateItems(TArgs args)
    {
        _pool ??= new ObjectPool<TItem>(BuildItem, HitItemScrollRect.Content, 2, 225);
        _pool.ResetPool();
        _spawnedItems.Clear();
    }

    /// <summary>Highlights the step of the round that the player has reached, and scrolls to it.</summary>
    /// <param name="hitCount">The step's number, under which <see cref="Spawn"/> added its item.</param>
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

    /// <summary>Shows this step as passed, once the player reaches a later step of the round.</summary>
    public abstract void MarkSkipped();

    public abstract void ResetItem();
}
