// A scrolling page of captioned panels, for the gallery where developers look at controls and screens.
namespace Orvel.Ui;

internal static class GallerySheet
{
    public const float Width = 968;

    /// <param name="start">Called after the whole page has been added to the scene.</param>
    public static SceneObject Build(Action? start, params ReadOnlySpan<SceneObject> parts)
    {
        SceneObject list = Make.List(Units.CanvasWidth, 0, out SceneObject content, spacing: 24, padding: 24).Stretch();
        content.With(parts);
        return new SceneObject("Page") { Components = { new Started(start) } }.Stretch().With(Make.Backdrop(), MenuFrame.Column(list));
    }

    /// <summary>An empty page that is filled as soon as the player's account has loaded.</summary>
    public static SceneObject WithAccount(Action<SceneObject> fill) => new SceneObject("Page") { Components = { new Waiting(fill) } }.Stretch();

    /// <summary>A captioned panel with objects side by side, evenly spaced.</summary>
    public static SceneObject Section(string caption, params ReadOnlySpan<SceneObject> things)
    {
        float height = 0;
        float freeWidth = Width;
        foreach (SceneObject thing in things)
        {
            height = Math.Max(height, thing.Size.Y);
            freeWidth -= thing.Size.X;
        }
        SceneObject panel = Make.Panel(Width + 64, height + 112, caption).With(Make.Caption(caption).Put(36, 44));
        // Put the outer objects of a nearly full row at its edges, to widen the gaps.
        float gap = freeWidth < 100 && things.Length > 1 ? freeWidth / (things.Length - 1) : freeWidth / things.Length;
        float x = 32 + (freeWidth - gap * (things.Length - 1)) / 2;
        foreach (SceneObject thing in things)
        {
            panel.Add(thing.Put(x, 80 + (height - thing.Size.Y) / 2));
            x += thing.Size.X + gap;
        }
        return panel;
    }

    public static SceneObject Area(float width, float height, params ReadOnlySpan<SceneObject?> things) =>
        new SceneObject("Room") { Size = new Vector2(width, height) }.With(things);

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
