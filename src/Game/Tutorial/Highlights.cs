// The objects that a tutorial draws above its dark overlay.
namespace Orvel.Tutorial;

internal sealed class Highlights
{
    private readonly List<Entry> _entries = [];

    public int Count => _entries.Count;

    /// <summary>True while a popup covers the tutorial: highlighted objects mustn't be drawn above the popup.</summary>
    public bool IsSuspended
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (Entry entry in _entries)
                entry.Object.Lift = value ? entry.OriginalLift : entry.Lift;
        }
    }

    public SceneObject this[int index] => _entries[index].Object;

    public void Apply(SceneObject root, Lift lift)
    {
        Entry? entry = Find(root);
        if (entry == null)
            _entries.Add(entry = new Entry(root, root.Lift));
        entry.Lift = lift;
        entry.IsCleared = false;
        if (!IsSuspended)
            root.Lift = lift;
    }

    /// <summary>Marks a highlight for removal by <see cref="DropCleared"/>, once the overlay has faded out.</summary>
    public void Clear(SceneObject root) => Find(root)?.IsCleared = true;

    public void ClearAll() => _entries.ForEach(static entry => entry.IsCleared = true);

    public void DropCleared() => _entries.RemoveAll(static entry =>
    {
        if (entry.IsCleared)
            entry.Object.Lift = entry.OriginalLift;
        return entry.IsCleared;
    });

    private Entry? Find(SceneObject root) => _entries.Find(entry => entry.Object == root);

    private sealed record Entry(SceneObject Object, Lift? OriginalLift)
    {
        public Lift? Lift { get; set; }
        public bool IsCleared { get; set; }
    }
}
