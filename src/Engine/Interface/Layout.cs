// The base of what arranges an object's children, and the marks that children may carry.
namespace Orvel.Engine.Interface;

public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    public Margins(float all) : this(all, all, all, all) { }

    public Vector2 Size => new(Left + Right, Top + Bottom);
}

/// <summary>Something whose content wants a certain size: a text, a layout.</summary>
public interface IPreferredSize
{
    Vector2 PreferredSize { get; }
}

/// <summary>How one child takes part in the layout above it.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>The child stands where it likes and takes no room.</summary>
    public bool Ignore { get; set; }

    /// <summary>Its part of the room that a filling layout gives out.</summary>
    public float Share { get; set; } = 1;
}

/// <summary>Gives its object the size that its text or its layout wants.</summary>
public sealed class FitContent : Component
{
    public bool Width { get; set; } = true;
    public bool Height { get; set; } = true;

    /// <summary>Added around a text.</summary>
    public Vector2 Extra { get; set; }

    public void Apply()
    {
        if (!IsActive || Object.Get<IPreferredSize>() is not { } content)
            return;
        Vector2 wanted = content.PreferredSize + Extra;
        Vector2 by = new(Width ? wanted.X - Object.Width : 0, Height ? wanted.Y - Object.Height : 0);
        if (by.LengthSquared() > 0.0001f)
            Object.Size += by;
    }

    protected internal override void OnActivated() => Apply();

    protected internal override void OnLateUpdate() => Apply();
}

/// <summary>
/// Arranges the active children whenever one of them comes, goes, or changes its size or place in the row. Switched off,
/// it leaves them free to move.
/// </summary>
public abstract class Layout : Component, IPreferredSize
{
    private readonly List<SceneObject> _items = [];
    private int _seen;

    public Margins Padding { get; set; }

    /// <summary>Where the whole stands when there is room to spare: (0, 1) is the top left corner.</summary>
    public Vector2 Align { get; set; } = new(0.5f, 0.5f);

    public Vector2 PreferredSize
    {
        get
        {
            Collect();
            return ContentSize(_items) + Padding.Size;
        }
    }

    /// <summary>Arranges the children now, what lies in them first.</summary>
    public void Rebuild()
    {
        if (!IsActive)
            return;
        Collect();
        for (int i = 0; i < _items.Count; i++)
        {
            _items[i].Get<Layout>()?.Rebuild();
            _items[i].Get<FitContent>()?.Apply();
        }
        Object.Get<FitContent>()?.Apply();
        Arrange(_items, new Vector2(Object.Width, Object.Height) - Padding.Size);
        _seen = HashChildren();
    }

    protected internal override void OnActivated() => Rebuild();

    protected internal override void OnRectChanged() => Rebuild();

    protected internal override void OnLateUpdate()
    {
        if (_seen != HashChildren())
            Rebuild();
    }

    /// <summary>What the children need, without the padding.</summary>
    protected abstract Vector2 ContentSize(IReadOnlyList<SceneObject> items);

    protected abstract void Arrange(IReadOnlyList<SceneObject> items, Vector2 room);

    /// <summary>Puts a child's top left corner at a distance from that of the padded area.</summary>
    protected void Put(SceneObject item, float left, float top, Vector2 size)
    {
        item.Anchor = new Vector2(0, 1);
        item.Size = size;
        item.Position = new Vector2(Padding.Left + left + item.Pivot.X * size.X, -Padding.Top - top - (1 - item.Pivot.Y) * size.Y);
    }

    private void Collect()
    {
        _items.Clear();
        foreach (SceneObject child in Object.Children)
            if (child.Active && child.Get<LayoutItem>() is not { Ignore: true })
                _items.Add(child);
    }

    private int HashChildren()
    {
        var seen = new HashCode();
        foreach (SceneObject child in Object.Children)
        {
            if (!child.Active || child.Get<LayoutItem>() is { Ignore: true })
                continue;
            seen.Add(System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(child));
            seen.Add(child.Width);
            seen.Add(child.Height);
        }
        return seen.ToHashCode();
    }
}
