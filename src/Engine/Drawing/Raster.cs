// Images of what is costly to draw (vectors, blurs, gradients), made once at the size they are shown and shared.
namespace Orvel.Engine.Drawing;

/// <summary>Something that is drawn once into an image. Sources that are equal share their images.</summary>
internal interface IRasterSource
{
    /// <summary>How far it draws beyond its rect, in canvas units.</summary>
    float Overflow { get; }

    /// <summary>True when copies stand side by side without a gap: no soft edge then.</summary>
    bool IsTile => false;

    /// <summary>True when its image for one rect, stretched, looks much like that for a similar one.</summary>
    bool Stretches => false;

    void PaintOnce(SKCanvas canvas, float width, float height);
}

internal sealed class Raster
{
    /// <summary>Null once the store has dropped it.</summary>
    public SKImage? Image { get; set; }

    /// <summary>Pixels of one canvas unit.</summary>
    public float Scale { get; init; }

    /// <summary>The rect it was made for, in canvas units.</summary>
    public Vector2 Size { get; init; }

    /// <summary>The pixels before the rect's own corner.</summary>
    public int Margin { get; init; }

    public long LastUse { get; set; }
}

internal sealed class RasterStore : IDisposable
{
    private const long Budget = 96 << 20;

    /// <summary>New images that only sharpen old ones wait for the next frame once so many pixels were made in this one.</summary>
    private const long PixelsPerFrame = 150_000;

    /// <summary>A window that has kept its size for so long is no longer being pulled.</summary>
    private const double RestSeconds = 0.15;

    private readonly Dictionary<(object Source, float Width, float Height, float Scale), Raster> _rasters = [];
    private long _bytes, _pixelsMade;
    private (int Width, int Height) _screen;
    private double _restsFrom;

    /// <summary>Pixels of one canvas unit on the screen.</summary>
    public float ScreenScale { get; private set; } = 1;

    /// <summary>The context that draws the screen; images lie on its side.</summary>
    public GRContext? Gpu { get; private set; }

    public bool IsResizing => Time.Real < _restsFrom;

    /// <summary>An image at hand, though of another size, should do for this frame.</summary>
    public bool IsBusy => IsResizing || _pixelsMade >= PixelsPerFrame;

    /// <summary>Counts each time that an image was shown stretched in place of a sharp one.</summary>
    public long Stretched { get; set; }

    public void BeginFrame(GRContext? gpu, int width, int height, float scale)
    {
        if (Gpu != gpu)
            Clear();
        if (_screen != (width, height) && _screen != default)
            _restsFrom = Time.Real + RestSeconds;
        (Gpu, _screen, ScreenScale, _pixelsMade) = (gpu, (width, height), scale, 0);
    }

    public Raster Get(IRasterSource source, float width, float height, float scale)
    {
        var key = ((object)source, width, height, scale);
        if (!_rasters.TryGetValue(key, out Raster? raster))
        {
            raster = Make(source, width, height, scale);
            _rasters[key] = raster;
            _bytes += Bytes(raster);
            _pixelsMade += Bytes(raster) / 4;
            raster.LastUse = Time.Frame;
            if (_bytes > Budget)
                DropUnused();
        }
        raster.LastUse = Time.Frame;
        return raster;
    }

    public void Dispose() => Clear();

    private Raster Make(IRasterSource source, float width, float height, float scale)
    {
        int margin = source.IsTile ? 0 : (int)MathF.Ceiling(source.Overflow * scale) + 1;
        // Whole pixels: straight edges stay sharp.
        int across = Math.Clamp((int)MathF.Round(width * scale), 1, 8192), down = Math.Clamp((int)MathF.Round(height * scale), 1, 8192);
        // The platform's own order of colours: the CPU draws it twenty times as fast as any other.
        var info = new SKImageInfo(across + 2 * margin, down + 2 * margin, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using SKSurface surface = SKSurface.Create(info) ?? throw new InvalidOperationException($"No image of {info.Width} x {info.Height}.");
        surface.Canvas.Clear();
        surface.Canvas.Translate(margin, margin);
        surface.Canvas.Scale(across / width, down / height);
        source.PaintOnce(surface.Canvas, width, height);
        SKImage image = surface.Snapshot();
        if (Gpu != null && image.ToTextureImage(Gpu) is { } texture && texture != image)
        {
            image.Dispose();
            image = texture;
        }
        return new Raster { Image = image, Scale = scale, Size = new Vector2(width, height), Margin = margin };
    }

    private static long Bytes(Raster raster) => raster.Image == null ? 0 : 4L * raster.Image.Width * raster.Image.Height;

    // What nobody has drawn for a while goes first; what is on the screen always stays.
    private void DropUnused()
    {
        foreach (var (key, raster) in _rasters.OrderBy(static pair => pair.Value.LastUse).ToArray())
        {
            if (_bytes < Budget * 3 / 4 || raster.LastUse >= Time.Frame - 2)
                return;
            _bytes -= Bytes(raster);
            _rasters.Remove(key);
            raster.Image?.Dispose();
            raster.Image = null;
        }
    }

    private void Clear()
    {
        foreach (Raster raster in _rasters.Values)
        {
            raster.Image?.Dispose();
            raster.Image = null;
        }
        _rasters.Clear();
        _bytes = 0;
    }
}

/// <summary>One component's hold on an image: sharp at rest, stretched while it grows or shrinks, between pixels while it moves.</summary>
internal struct RasterSlot
{
    private IRasterSource? _source;
    private Raster? _raster;
    private Vector2 _size;
    private float _scale, _x, _y;
    private long _frame;

    /// <summary>The image of a source drawn at a point, for the canvas's present scale, and the area it fills.</summary>
    public SKImage? Fetch(SKCanvas canvas, IRasterSource source, SKPoint at, float width, float height, out SKRect area, out SKSamplingOptions sampling)
    {
        area = default;
        sampling = new SKSamplingOptions(SKFilterMode.Linear);
        if (width < 0.5f || height < 0.5f)
            return null;
        SKMatrix m = canvas.TotalMatrix;
        float scale = MathF.Max(Length(m.ScaleX, m.SkewY), Length(m.SkewX, m.ScaleY));
        if (scale <= 0)
            return null;
        bool rests = MathF.Abs(_x - m.TransX) + MathF.Abs(_y - m.TransY) < 0.01f || _raster == null;
        bool isSharp = Update(source, new Vector2(width, height), scale);
        SKImage? image = _raster!.Image;
        _x = m.TransX;
        _y = m.TransY;
        if (image == null)
            return null;
        float unitX = width / (image.Width - 2 * _raster.Margin), unitY = height / (image.Height - 2 * _raster.Margin);
        float left = at.X - _raster.Margin * unitX, top = at.Y - _raster.Margin * unitY;
        if (rests && isSharp && m.SkewX == 0 && m.SkewY == 0 && m.ScaleX > 0 && MathF.Abs(m.ScaleX - m.ScaleY) < 0.001f * scale)
        {
            // At rest at its own size: pixel on pixel.
            left = (MathF.Round(left * m.ScaleX + m.TransX) - m.TransX) / m.ScaleX;
            top = (MathF.Round(top * m.ScaleY + m.TransY) - m.TransY) / m.ScaleY;
            area = SKRect.Create(left, top, image.Width / m.ScaleX, image.Height / m.ScaleY);
            sampling = new SKSamplingOptions(SKFilterMode.Nearest);
            return image;
        }
        area = SKRect.Create(left, top, image.Width * unitX, image.Height * unitY);
        return image;
    }

    // True when the image was made for this very size.
    private bool Update(IRasterSource source, Vector2 size, float scale)
    {
        long frame = Time.Frame;
        bool wasSeen = frame - _frame <= 1, changes = _scale != scale || _size != size, isSame = ReferenceEquals(_source, source) && _raster?.Image != null;
        (_source, _size, _scale, _frame) = (source, size, scale, frame);
        if (isSame && Fits(_raster!, size, scale))
        {
            _raster!.LastUse = frame;
            return true;
        }
        RasterStore store = Runtime.Get<RasterStore>();
        if (isSame && wasSeen && WillDo(_raster!, store, changes))
            _raster!.LastUse = frame;
        else
            // What appears small is about to grow: its image is made for the size it will have.
            _raster = store.Get(source, size.X, size.Y, _raster == null ? Math.Max(scale, store.ScreenScale) : scale);
        bool fits = Fits(_raster!, size, scale);
        if (!fits)
            store.Stretched++;
        return fits;
    }

    // On its way to another size, the image at hand serves as long as it is neither coarse nor out of shape.
    private readonly bool WillDo(Raster raster, RasterStore store, bool changes)
    {
        Vector2 stretch = _size / raster.Size;
        if (stretch != Vector2.One && (!_source!.Stretches || stretch.X / stretch.Y is < 0.87f or > 1.15f))
            return false;
        return store.IsBusy || changes && stretch.Y * _scale / raster.Scale is > 0.1f and < 1.5f;
    }

    private static bool Fits(Raster raster, Vector2 size, float scale) => raster.Size == size && MathF.Abs(raster.Scale - scale) < 0.001f * scale;

    private static float Length(float a, float b) => b == 0 ? MathF.Abs(a) : a == 0 ? MathF.Abs(b) : MathF.Sqrt(a * a + b * b);
}
