// Scrolls the texture of an image endlessly, such as for a conveyor belt.
namespace Orvel.Ui.Widgets;

/// <param name="speed">Scrolling speed, in picture widths and heights per second.</param>
public sealed class UVScrollController(Image image, Vector2 speed) : Component
{
    private bool _isPlaying = true;

    public void PlayScroll() => _isPlaying = true;

    public void StopScroll() => _isPlaying = false;

    protected override void OnUpdate()
    {
        if (!_isPlaying)
            return;
        Vector2 offset = image.TextureOffset + speed * Time.Delta;
        image.TextureOffset = new Vector2(offset.X % 1, offset.Y % 1);
    }
}
