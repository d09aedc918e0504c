// A page indicator dot, highlighted for the current page.
namespace Orvel.Ui.Widgets;

public sealed class PreviewItem : Component
{
    private readonly Image _image = new(Deselected);

    public static Picture Selected { get; } = Dot("present dot", 15, Look.Bright);
    public static Picture Deselected { get; } = Dot("dot", 10, new(0xFF6A57B8));

    public static SceneObject Build()
    {
        var dot = new PreviewItem();
        return new SceneObject("Dot") { Size = new Vector2(56), Components = { dot._image, dot } };
    }

    public void SetSprite(Picture? sprite) => _image.Override = sprite;

    /// <summary>Returns the button that handles taps on this page indicator, after adding it if needed.</summary>
    public Button GetButtonComponent() => Object.Get<Button>() ?? Object.Add(new Button());

    private static Picture Dot(string name, float radius, Color color) => Picture.From(56, 56, (canvas, width, height) =>
    {
        canvas.Disc(width / 2, height / 2, radius * width / 56, color);
    }, name);
}
