// The objects that stand above the dark, each with the place that it goes back to.
namespace Orvel.Tutorial;

internal sealed class Highlights
{
    private readonly List<Entry> _entries = [];

    public int Count => _entries.Count;

    /// <summary>All are back in their places for a while, and not forgotten.</summary>
    public bool IsLowered
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (Entry entry in _entries)
                entry.Object.Lift = value ? entry.Before : entry.Lift;
        }
    }

    public SceneObject this[int index] => _entries[index].Object;

    public void Apply(SceneObject root, Lift lift)
    {
        Entry? entry = Find(root);
        if (entry == null)
            _entries.Add(entry = new Entry(root, root.Lift));
        (entry.Lift, entry.IsCleared) = (lift, false);
        if (!IsLowered)
            root.Lift = lift;
    }

    /// <summary>It goes back with the next <see cref="DropCleared"/>.</summary>
    public void Clear(SceneObject root) => Find(root)?.IsCleared = true;

    public void ClearAll() => _entries.ForEach(static entry => entry.IsCleared = true);

    public void DropCleared() => _entries.RemoveAll(static entry =>
    {
        if (entry.IsCleared)
            entry.Object.Lift = entry.Before;
        return entry.IsCleared;
    });

    private Entry? Find(SceneObject root) => _entries.Find(entry => entry.Object == root);

    private sealed record Entry(SceneObject Object, Lift? Before)
    {
        public Lift? Lift { get; set; }
        public bool IsCleared { get; set; }
    }
}
