// Reuses objects that appear and disappear often.
namespace Orvel.Ui.Pooling;

/// <summary>Describes one type of objects in a pool: how to build them, and how many there may be.</summary>
public sealed class PoolItem<T>(Func<SceneObject> item, SceneObject parent, int initialSize, int maxSize) where T : Component
{
    private T? _spare;
    private Type? _itemType;

    public SceneObject Parent => parent;
    public int InitialSize => initialSize;
    public int MaxSize => maxSize;

    public Type ItemType => _itemType ??= NextObject.GetType();

    /// <summary>The object that <see cref="Make"/> returns next.</summary>
    public T NextObject => _spare ??= item().Require<T>();

    internal T Make()
    {
        T made = NextObject;
        _itemType = made.GetType();
        _spare = null;
        made.Object.Active = false;
        parent.Add(made.Object);
        return made;
    }
}

public sealed class ObjectPool<TItem> : IDisposable where TItem : Component
{
    private readonly List<(PoolItem<TItem> Kind, List<TItem> Copies)> _objects = [];
    private readonly bool _reuseFromHead;

    /// <param name="reuseFromHead">True takes back the oldest object when all are in use; false returns none.</param>
    public ObjectPool(IEnumerable<PoolItem<TItem>> items, bool reuseFromHead = true)
    {
        _reuseFromHead = reuseFromHead;
        foreach (PoolItem<TItem> kind in items)
        {
            List<TItem> copies = [];
            for (int i = 0; i < kind.InitialSize; i++)
                copies.Add(kind.Make());
            _objects.Add((kind, copies));
        }
    }

    public ObjectPool(Func<SceneObject> item, SceneObject parent, int initialSize, int maxSize, bool reuseFromHead = true)
        : this([new PoolItem<TItem>(item, parent, initialSize, maxSize)], reuseFromHead)
    {
    }

    /// <summary>Returns a free object, or null if all are in use and can't be taken back.</summary>
    /// <param name="concrete">False also accepts a derived type.</param>
    public TItem? GetObject(bool concrete = true) => GetObject(typeof(TItem), concrete);

    /// <param name="concrete">False also accepts a derived type.</param>
    public T? GetObject<T>(bool concrete = true) where T : class => GetObject(typeof(T), concrete) as T;

    public TItem? GetObject(Type itemType, bool concrete = true)
    {
        if (Find(itemType, concrete) is not var (kind, copies))
            return null;
        copies.RemoveAll(static copy => !copy.IsAlive);
        TItem? free = copies.Find(static copy => !copy.Object.Active);
        if (free == null && copies.Count < kind.MaxSize)
        {
            free = kind.Make();
            copies.Add(free);
        }
        if (free == null && (!_reuseFromHead || copies.Count == 0))
        {
            Log.Warning($"There are no available objects of type {itemType.Name}!");
            return null;
        }
        if (free == null)
        {
            free = copies[0];
            copies.RemoveAt(0);
            copies.Add(free);
        }
        free.Object.Active = true;
        return free;
    }

    public List<TItem?> GetObjects(int count, bool concrete = true) => GetObjects<TItem>(count, concrete);

    public List<T?> GetObjects<T>(int count, bool concrete = true) where T : class =>
        [.. Enumerable.Range(0, count).Select(_ => GetObject<T>(concrete))];

    public List<TItem> GetActiveObjects() => [.. Copies.Where(static copy => copy.IsAlive && copy.Object.Active)];

    /// <summary>Deactivates all objects, so that <see cref="GetObject(bool)"/> can return them again.</summary>
    public void ResetPool(Action<TItem>? onReset = null)
    {
        foreach (TItem copy in GetActiveObjects())
        {
            onReset?.Invoke(copy);
            copy.Object.Active = false;
        }
    }

    /// <summary>Shrinks the pool to its initial size. It also destroys objects in use, so call <see cref="ResetPool"/> first.</summary>
    public void Shrink()
    {
        foreach (var (kind, copies) in _objects)
        {
            if (copies.Count <= kind.InitialSize)
                continue;
            foreach (TItem copy in copies.Skip(kind.InitialSize))
                copy.Object.Destroy();
            copies.RemoveRange(kind.InitialSize, copies.Count - kind.InitialSize);
        }
    }

    public void RemoveAll()
    {
        foreach (TItem copy in Copies)
            copy.Object.Destroy();
        _objects.Clear();
    }

    public void Dispose() => RemoveAll();

    private IEnumerable<TItem> Copies => _objects.SelectMany(static entry => entry.Copies);

    private (PoolItem<TItem>, List<TItem>)? Find(Type itemType, bool concrete)
    {
        foreach (var entry in _objects)
            if (entry.Kind.ItemType == itemType)
                return entry;
        if (!concrete)
            foreach (var entry in _objects)
                if (entry.Kind.ItemType.IsAssignableTo(itemType))
                    return entry;
        return null;
    }
}
