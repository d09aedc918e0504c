// One input by a player: a tap, a drag or a key.
namespace Orvel.Players;

/// <param name="From">Where the pointer is pressed, in scene coordinates.</param>
/// <param name="To">Where the pointer is released.</param>
/// <param name="Key">A key to press instead of using the pointer.</param>
public readonly record struct Move(Vector2 From, Vector2 To, string? Key = null)
{
    public static Move Escape => new(default, default, "Escape");

    public bool IsDrag => From != To;

    /// <summary>Null while the object is hidden, blocked, covered or outside the window.</summary>
    public static Move? Tap(SceneObject? target) => Drag(target, Vector2.Zero);

    /// <inheritdoc cref="Tap"/>
    public static Move? Drag(SceneObject? target, Vector2 by)
    {
        if (target is not { ActiveInTree: true, InteractableInTree: true })
            return null;
        Vector2 point = target.ToWorld(target.Rect.Center);
        if (!Scene.Root.WorldRect.Contains(point))
            return null;
        return Input.HitTest(point) is { } hit && (IsWithin(hit, target) || IsWithin(target, hit)) ? new Move(point, point + by) : null;
    }

    /// <summary>Sends the input to the running game: press, drag and release in one frame.</summary>
    public void Make()
    {
        if (Key != null)
        {
            Input.State.PressKey(Key);
            return;
        }
        Input.State.PointerDown(From);
        Input.State.PointerMove((From + To) / 2);
        Input.State.PointerUp(To);
    }

    private static bool IsWithin(SceneObject? inner, SceneObject outer) => inner != null && (inner == outer || IsWithin(inner.Parent, outer));
}
