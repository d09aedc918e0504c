// Words that put objects in their place while a screen is written down.
namespace Orvel.Ui.Kit;

public static class Placing
{
    public static SceneObject Named(this SceneObject one, string name)
    {
        one.Name = name;
        return one;
    }

    /// <summary>From the middle of the parent, y up.</summary>
    public static SceneObject At(this SceneObject one, float x, float y) => one.Pin(0.5f, 0.5f, x, y);

    /// <summary>From a point of the parent: (0, 0) is its lower left corner, (1, 1) the upper right one.</summary>
    public static SceneObject Pin(this SceneObject one, float anchorX, float anchorY, float x = 0, float y = 0)
    {
        one.Anchor = new Vector2(anchorX, anchorY);
        one.Position = new Vector2(x, y);
        return one;
    }

    /// <summary>Its upper edge so far below the parent's, its middle so far right of the parent's.</summary>
    public static SceneObject Top(this SceneObject one, float down, float x = 0) =>
        one.Pin(0.5f, 1, x + (one.Pivot.X - 0.5f) * one.Size.X, -down - (1 - one.Pivot.Y) * one.Size.Y);

    /// <summary>Its lower edge so far above the parent's, its middle so far right of the parent's.</summary>
    public static SceneObject Bottom(this SceneObject one, float up, float x = 0) =>
        one.Pin(0.5f, 0, x + (one.Pivot.X - 0.5f) * one.Size.X, up + one.Pivot.Y * one.Size.Y);

    /// <summary>Its left edge so far from the parent's, its middle so far above the parent's.</summary>
    public static SceneObject Left(this SceneObject one, float inset, float y = 0) =>
        one.Pin(0, 0.5f, inset + one.Pivot.X * one.Size.X, y + (one.Pivot.Y - 0.5f) * one.Size.Y);

    /// <summary>Its right edge so far from the parent's, its middle so far above the parent's.</summary>
    public static SceneObject Right(this SceneObject one, float inset, float y = 0) =>
        one.Pin(1, 0.5f, -inset - (1 - one.Pivot.X) * one.Size.X, y + (one.Pivot.Y - 0.5f) * one.Size.Y);

    /// <summary>Its upper left corner seen from the parent's, y down, as in a drawing.</summary>
    public static SceneObject Put(this SceneObject one, float x, float y) =>
        one.Pin(0, 1, x + one.Pivot.X * one.Size.X, -y - (1 - one.Pivot.Y) * one.Size.Y);

    /// <summary>Adds children and gives the object back.</summary>
    public static SceneObject With(this SceneObject one, params ReadOnlySpan<SceneObject?> children)
    {
        foreach (SceneObject? child in children)
            one.Children.Add(child);
        return one;
    }

    /// <summary>Adds a component and gives the object back.</summary>
    public static SceneObject With(this SceneObject one, Component component)
    {
        one.Add(component);
        return one;
    }

    /// <summary>Hands out a component of the object or of what lies in it, and goes on: <c>Make.Button("OK").Out(out Button ok)</c>.</summary>
    public static SceneObject Out<T>(this SceneObject one, out T component) where T : class
    {
        component = one.Find<T>() ?? throw new InvalidOperationException($"\"{one.Name}\" has no {typeof(T).Name}.");
        return one;
    }
}
