// Shows which of several pages is seen.
namespace Orvel.Ui.Kit;

public sealed class PageDots(int count, int present) : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private int _count = count;
    private float _present = present;

    public int Count { get => _count; set => Set(ref _count, value); }

    /// <summary>The page, or a place between two while they are turned.</summary>
    public float Present { get => _present; set => Set(ref _present, value); }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        float left = width / 2 - (_count - 1) * 18;
        for (int i = 0; i < _count; i++)
        {
            float near = Math.Clamp(1 - MathF.Abs(i - _present), 0, 1), half = 8 + 6 * near;
            s_paint.Color = new Color(0xFF6A57B8).Mix(Look.Bright, near);
            canvas.DrawRoundRect(left + 36 * i - half, height / 2 - 8, 2 * half, 16, 8, 8, s_paint);
        }
    }
}
