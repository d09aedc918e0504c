// Draws many copies of one picture, much faster than an object for each.
namespace Orvel.Engine.Drawing;

public sealed class Sprites(Picture picture) : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private Sprite[] _sprites = [];
    private int _count;
    private RasterSlot _slot;

    /// <summary>Width at which the picture is cached, so that copies of this width look sharpest.</summary>
    public float SharpSize { get; set; } = 64;

    /// <summary>Rounds positions to whole pixels, which is much faster but makes slow movement jerky.</summary>
    public bool SnapsToPixels { get; init; }

    /// <summary>How far the pictures may reach outside the object's rect, in canvas units.</summary>
    public float MaxOverflow { get; set; } = 100;

    public override float Overflow => MaxOverflow;

    public void Clear()
    {
        if (_count > 0)
            Invalidate();
        _count = 0;
    }

    /// <summary>Adds a copy of the picture, centred on a position in the object's local space.</summary>
    /// <param name="size">Width in canvas units.</param>
    public void Add(Vector2 position, float size, float alpha = 1)
    {
        if (_count == _sprites.Length)
            Array.Resize(ref _sprites, Math.Max(16, 2 * _count));
        _sprites[_count++] = new Sprite(position, size, alpha);
        Invalidate();
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_count == 0)
            return;
        float sharpHeight = SharpSize * picture.Size.Y / picture.Size.X;
        if (_slot.Fetch(canvas, picture, default, SharpSize, sharpHeight, out SKRect area, out _) is not { } image)
            return;
        SKMatrix m = canvas.TotalMatrix;
        bool isPixelAligned = SnapsToPixels && m.SkewX == 0 && m.SkewY == 0 && MathF.Abs(area.Width * m.ScaleX - image.Width) < 0.5f;
        Vector2 pivot = new(Object.Pivot.X * width, (1 - Object.Pivot.Y) * height);
        for (int i = 0; i < _count; i++)
        {
            Sprite sprite = _sprites[i];
            s_paint.Color = SKColors.White.Fade(sprite.Alpha * Opacity);
            float scale = sprite.Size / SharpSize;
            float spriteWidth = area.Width * scale, spriteHeight = area.Height * scale;
            float left = pivot.X + sprite.Position.X - spriteWidth / 2;
            float top = pivot.Y - sprite.Position.Y - spriteHeight / 2;
            if (isPixelAligned && scale == 1)
            {
                left = (RasterSlot.Snap(left * m.ScaleX + m.TransX) - m.TransX) / m.ScaleX;
                top = (RasterSlot.Snap(top * m.ScaleY + m.TransY) - m.TransY) / m.ScaleY;
                SKRect pixels = SKRect.Create(left, top, image.Width / m.ScaleX, image.Height / m.ScaleY);
                canvas.DrawImage(image, pixels, new SKSamplingOptions(SKFilterMode.Nearest), s_paint);
            }
            else
            {
                SKRect target = SKRect.Create(left, top, spriteWidth, spriteHeight);
                canvas.DrawImage(image, target, new SKSamplingOptions(SKFilterMode.Linear), s_paint);
            }
        }
    }

    private readonly record struct Sprite(Vector2 Position, float Size, float Alpha);
}
