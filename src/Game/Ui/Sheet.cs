// A page of the gallery that shows things below each other, each under a caption; it scrolls where it is longer than the window.
namespace Orvel.Ui;

internal static class Sheet
{
    public const float Width = 968;

    /// <param name="start">Called when all stands in the scene.</param>
    public static SceneObject Build(Action? start, params ReadOnlySpan<SceneObject> parts)
    {
        SceneObject list = Make.List(Units.CanvasWidth, 0, out SceneObject content, spacing: 24, padding: 24).Stretch();
        content.With(parts);
        return new SceneObject("Page") { Components = { new Started(start) } }.Stretch().With(Make.Backdrop(), MenuFrame.Column(list));
    }

    /// <summary>A page that needs the player's account is built when that is there.</summary>
    public static SceneObject WithAccount(Action<SceneObject> fill) => new SceneObject("Page") { Components = { new Waiting(fill) } }.Stretch();

    /// <summary>A panel in which things stand side by side, evenly spread.</summary>
    public static SceneObject Part(string caption, params ReadOnlySpan<SceneObject> things)
    {
        float height = 0, free = Width;
        foreach (SceneObject thing in things)
            (height, free) = (Math.Max(height, thing.Size.Y), free - thing.Size.X);
        SceneObject panel = Make.Panel(Width + 64, height + 112, caption).With(Make.Caption(caption).Put(36, 44));
        // What nearly fills the width reaches to both edges.
        float gap = free < 100 && things.Length > 1 ? free / (things.Length - 1) : free / things.Length;
        float x = 32 + (free - gap * (things.Length - 1)) / 2;
        foreach (SceneObject thing in things)
        {
            panel.Add(thing.Put(x, 80 + (height - thing.Size.Y) / 2));
            x += thing.Size.X + gap;
        }
        return panel;
    }

    /// <summary>Empty room of a size, with things placed in it.</summary>
    public static SceneObject Room(float width, float height, params ReadOnlySpan<SceneObject?> things) => new SceneObject("Room") { Size = new Vector2(width, height) }.With(things);

    public sealed class Started(Action? start) : Component
    {
        protected override void OnStart() => start?.Invoke();
    }

    private sealed class Waiting(Action<SceneObject> fill) : Component
    {
        protected override void OnCreated() => Fill().Forget("the account");

        private async Task Fill()
        {
            await Frame.Until(static () => GameManager.Instance.IsDataLoaded, Lifetime);
            fill(Object);
        }
    }
}
