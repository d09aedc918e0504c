// Many copies of one picture, drawn one after the other: much faster than as many objects. Filled anew for each frame.
namespace Orvel.Engine.Drawing;

public sealed class Sprites(Picture picture) : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private Sprite[] _sprites = [];
    private int _count;
    private RasterSlot _slot;

    /// <summary>The width at which the picture is drawn sharp, in canvas units; copies of this very size cost least.</summary>
    public float SharpSize { get; set; } = 64;

    /// <summary>Copies of the sharp size stand on whole pixels. Nobody sees it in soft lights, and it is several times as fast.</summary>
    public bool Snaps { get; init; }

    /// <summary>How far copies may lie beyond the rect.</summary>
    public float MaxOverflow { get; set; } = 100;

    public override float Overflow => MaxOverflow;

    public void Clear()
    {
        if (_count > 0)
            Changed();
        _count = 0;
    }

    /// <summary>One more copy; its place is that of its middle in the object's own space.</summary>
    /// <param name="size">Its width in canvas units.</param>
    public void Add(Vector2 place, float size, float alpha = 1)
    {
        if (_count == _sprites.Length)
            Array.Resize(ref _sprites, Math.Max(16, 2 * _count));
        _sprites[_count++] = new Sprite(place, size, alpha);
        Changed();
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_count == 0 || _slot.Fetch(canvas, picture, default, SharpSize, SharpSize * picture.Size.Y / picture.Size.X, out SKRect area, out _) is not { } image)
            return;
        SKMatrix m = canvas.TotalMatrix;
        bool snaps = Snaps && m.SkewX == 0 && m.SkewY == 0 && MathF.Abs(area.Width * m.ScaleX - image.Width) < 0.5f;
        Vector2 pivot = new(Object.Pivot.X * width, (1 - Object.Pivot.Y) * height);
        for (int i = 0; i < _count; i++)
        {
            Sprite one = _sprites[i];
            s_paint.Color = SKColors.White.Fade(one.Alpha * Opacity);
            float scale = one.Size / SharpSize, wide = area.Width * scale, high = area.Height * scale;
            float left = pivot.X + one.Place.X - wide / 2, top = pivot.Y - one.Place.Y - high / 2;
            if (snaps && scale == 1)
            {
                left = (RasterSlot.Snap(left * m.ScaleX + m.TransX) - m.TransX) / m.ScaleX;
                top = (RasterSlot.Snap(top * m.ScaleY + m.TransY) - m.TransY) / m.ScaleY;
                canvas.DrawImage(image, SKRect.Create(left, top, image.Width / m.ScaleX, image.Height / m.ScaleY), new SKSamplingOptions(SKFilterMode.Nearest), s_paint);
            }
            else
            {
                canvas.DrawImage(image, SKRect.Create(left, top, wide, high), new SKSamplingOptions(SKFilterMode.Linear), s_paint);
            }
        }
    }

    private readonly record struct Sprite(Vector2 Place, float Size, float Alpha);
}
