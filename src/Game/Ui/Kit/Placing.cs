// Fluent extension methods that name, place and fill scene objects while a screen is built.
namespace Orvel.Ui.Kit;

public static class Placing
{
    public static SceneObject Named(this SceneObject obj, string name)
    {
        obj.Name = name;
        return obj;
    }

    /// <summary>Places the object relative to the parent's centre, y up.</summary>
    public static SceneObject At(this SceneObject obj, float x, float y) => obj.Pin(0.5f, 0.5f, x, y);

    /// <summary>Offsets the object from an anchor: (0, 0) is the parent's bottom left.</summary>
    public static SceneObject Pin(this SceneObject obj, float anchorX, float anchorY, float x = 0, float y = 0)
    {
        obj.Anchor = new Vector2(anchorX, anchorY);
        obj.Position = new Vector2(x, y);
        return obj;
    }

    /// <summary>Aligns the object to the parent's top edge with a margin, horizontally centred plus an offset.</summary>
    public static SceneObject Top(this SceneObject obj, float inset, float offsetX = 0) =>
        obj.Pin(0.5f, 1, offsetX + (obj.Pivot.X - 0.5f) * obj.Size.X, -inset - (1 - obj.Pivot.Y) * obj.Size.Y);

    /// <summary>Aligns the object to the parent's bottom edge with a margin, horizontally centred plus an offset.</summary>
    public static SceneObject Bottom(this SceneObject obj, float inset, float offsetX = 0) =>
        obj.Pin(0.5f, 0, offsetX + (obj.Pivot.X - 0.5f) * obj.Size.X, inset + obj.Pivot.Y * obj.Size.Y);

    /// <summary>Aligns the object to the parent's left edge with a margin, vertically centred plus an offset.</summary>
    public static SceneObject Left(this SceneObject obj, float inset, float offsetY = 0) =>
        obj.Pin(0, 0.5f, inset + obj.Pivot.X * obj.Size.X, offsetY + (obj.Pivot.Y - 0.5f) * obj.Size.Y);

    /// <summary>Aligns the object to the parent's right edge with a margin, vertically centred plus an offset.</summary>
    public static SceneObject Right(this SceneObject obj, float inset, float offsetY = 0) =>
        obj.Pin(1, 0.5f, -inset - (1 - obj.Pivot.X) * obj.Size.X, offsetY + (obj.Pivot.Y - 0.5f) * obj.Size.Y);

    /// <summary>Places the object's top-left corner relative to the parent's, y down, as in a drawing.</summary>
    public static SceneObject Put(this SceneObject obj, float x, float y) =>
        obj.Pin(0, 1, x + obj.Pivot.X * obj.Size.X, -y - (1 - obj.Pivot.Y) * obj.Size.Y);

    public static SceneObject With(this SceneObject obj, params ReadOnlySpan<SceneObject?> children)
    {
        foreach (SceneObject? child in children)
            obj.Children.Add(child);
        return obj;
    }

    public static SceneObject With(this SceneObject obj, Component component)
    {
        obj.Add(component);
        return obj;
    }

    /// <summary>Finds a component on the object or its descendants, and returns the object: <c>Make.Button("OK").Out(out Button ok)</c>.</summary>
    public static SceneObject Out<T>(this SceneObject obj, out T component) where T : class
    {
        component = obj.Find<T>() ?? throw new InvalidOperationException($"\"{obj.Name}\" has no {typeof(T).Name}.");
        return obj;
    }
}
