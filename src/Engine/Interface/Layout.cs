// The base class of layouts, which arrange an object's children.
namespace Orvel.Engine.Interface;

public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    public Margins(float all) : this(all, all, all, all) { }

    public Vector2 Size => new(Left + Right, Top + Bottom);
}

/// <summary>A component with a natural size, such as a text or a layout.</summary>
public interface IPreferredSize
{
    Vector2 PreferredSize { get; }
}

/// <summary>Optional settings for one child of a layout.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>If true, the layout skips this child, which then keeps its position and takes up no space.</summary>
    public bool Ignore { get; set; }

    /// <summary>In a row or column with <see cref="LinearLayout.Fill"/>: the child's length relative to the others'.</summary>
    public float Share { get; set; } = 1;
}

/// <summary>Resizes its object to fit the object's text or layout.</summary>
public sealed class FitContent : Component
{
    public bool Width { get; set; } = true;
    public bool Height { get; set; } = true;

    /// <summary>Total horizontal and vertical padding around the content.</summary>
    public Vector2 Extra { get; set; }

    public void Apply()
    {
        if (!IsActive || Object.Get<IPreferredSize>() is not { } content)
            return;
        Vector2 target = content.PreferredSize + Extra;
        Vector2 change = new(Width ? target.X - Object.Width : 0, Height ? target.Y - Object.Height : 0);
        if (change.LengthSquared() > 0.0001f)
            Object.Size += change;
    }

    protected internal override void OnActivated() => Apply();

    protected internal override void OnLateUpdate() => Apply();
}

/// <summary>Arranges the active children whenever one is added, removed, resized or reordered. Disable it to move them freely.</summary>
public abstract class Layout : Component, IPreferredSize
{
    private readonly List<SceneObject> _items = [];
    private int _arrangedHash;

    public Margins Padding { get; set; }

    /// <summary>Alignment of the children, from (0, 0) at the bottom left to (1, 1).</summary>
    public Vector2 Align { get; set; } = new(0.5f, 0.5f);

    public Vector2 PreferredSize
    {
        get
        {
            Collect();
            return ContentSize(_items) + Padding.Size;
        }
    }

    /// <summary>Arranges the children immediately, nested layouts first.</summary>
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
        _arrangedHash = HashChildren();
    }

    protected internal override void OnActivated() => Rebuild();

    protected internal override void OnRectChanged() => Rebuild();

    protected internal override void OnLateUpdate()
    {
        if (_arrangedHash != HashChildren())
            Rebuild();
    }

    /// <summary>Space that the children need, without the padding.</summary>
    protected abstract Vector2 ContentSize(IReadOnlyList<SceneObject> items);

    protected abstract void Arrange(IReadOnlyList<SceneObject> items, Vector2 room);

    /// <summary>Resizes and places a child, measured from the top left corner inside the padding.</summary>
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
        var hash = new HashCode();
        foreach (SceneObject child in Object.Children)
        {
            if (!child.Active || child.Get<LayoutItem>() is { Ignore: true })
                continue;
            hash.Add(System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(child));
            hash.Add(child.Width);
            hash.Add(child.Height);
        }
        return hash.ToHashCode();
    }
}
