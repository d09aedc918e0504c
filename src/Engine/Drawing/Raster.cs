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

/// <summary>What an image is made for: a source, its rect in canvas units, and the pixels of one unit.</summary>
internal readonly record struct RasterKey(IRasterSource Source, Vector2 Size, float Scale)
{
    /// <summary>The pixels before the rect's own corner.</summary>
    public int Margin => Source.IsTile ? 0 : (int)MathF.Ceiling(Source.Overflow * Scale) + 1;

    public long Pixels => (long)Across * Down;

    // Whole pixels: straight edges stay sharp.
    private int Across => Math.Clamp((int)MathF.Round(Size.X * Scale), 1, 8192);
    private int Down => Math.Clamp((int)MathF.Round(Size.Y * Scale), 1, 8192);

    public bool Fits(Vector2 size, float scale) => Size == size && MathF.Abs(Scale - scale) < 0.001f * scale;

    public SKImage Render() => Render(Paint);

    /// <summary>The source only says here what it draws; the pixels are worked out on another thread.</summary>
    public Task<SKImage> RenderOnWorker()
    {
        using var recorder = new SKPictureRecorder();
        Paint(recorder.BeginRecording(SKRect.Create(Across + 2 * Margin, Down + 2 * Margin)));
        (RasterKey key, SKPicture drawing) = (this, recorder.EndRecording());
        return Frame.Run(() =>
        {
            using (drawing)
                return key.Render(canvas => canvas.DrawPicture(drawing));
        });
    }

    private SKImage Render(Action<SKCanvas> paint)
    {
        // The platform's own order of colours: the CPU draws it twenty times as fast as any other.
        var info = new SKImageInfo(Across + 2 * Margin, Down + 2 * Margin, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using SKSurface surface = SKSurface.Create(info) ?? throw new InvalidOperationException($"No image of {info.Width} x {info.Height}.");
        surface.Canvas.Clear();
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    private void Paint(SKCanvas canvas)
    {
        canvas.Translate(Margin, Margin);
        canvas.Scale(Across / Size.X, Down / Size.Y);
        Source.PaintOnce(canvas, Size.X, Size.Y);
    }
}

internal sealed class Raster(RasterKey key, SKImage image)
{
    public RasterKey Key { get; } = key;
    public int Margin { get; } = key.Margin;

    /// <summary>Null once the store has dropped it.</summary>
    public SKImage? Image { get; set; } = image;

    public long LastUse { get; set; } = Time.Frame;
}

internal sealed class RasterStore : IDisposable
{
    private const long Budget = 96 << 20;

    /// <summary>New images that only sharpen old ones wait for the next frame once so many pixels were made in this one.</summary>
    private const long PixelsPerFrame = 150_000;

    /// <summary>A window that has kept its size for so long is no longer being pulled.</summary>
    private const double RestSeconds = 0.15;

    private readonly Dictionary<RasterKey, Raster> _rasters = [];
    private long _bytes, _pixelsMade, _frame = -2;
    private (int Width, int Height) _screen;
    private double _restsFrom;

    /// <summary>Pixels of one canvas unit on the screen.</summary>
    public float ScreenScale { get; private set; } = 1;

    /// <summary>The context that draws the screen; images lie on its side.</summary>
    public GRContext? Gpu { get; private set; }

    public bool IsResizing => Time.Real < _restsFrom;

    /// <summary>The frame before was drawn too: this is no single picture, and what isn't ready can follow in the next.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>An image at hand, though of another size, should do for this frame.</summary>
    public bool IsBusy => IsResizing || _pixelsMade >= PixelsPerFrame;

    /// <summary>What is drawn now stays as it is for a while, wherever it stood in the last frame.</summary>
    public bool IsStill { get; set; }

    /// <summary>Counts each time that an image was shown stretched in place of a sharp one.</summary>
    public long Stretched { get; set; }

    public void BeginFrame(GRContext? gpu, int width, int height, float scale)
    {
        if (Gpu != gpu)
            Clear();
        if (_screen != (width, height) && _screen != default)
            _restsFrom = Time.Real + RestSeconds;
        Gpu = gpu;
        _screen = (width, height);
        ScreenScale = scale;
        _pixelsMade = 0;
        (IsRunning, _frame) = (_frame == Time.Frame - 1, Time.Frame);
    }

    /// <summary>Making this image here and now would hold up the frame.</summary>
    public bool WouldStall(RasterKey key) => key.Pixels > PixelsPerFrame && !Has(key);

    public bool Has(RasterKey key) => _rasters.ContainsKey(key);

    public Raster Get(RasterKey key)
    {
        if (!_rasters.TryGetValue(key, out Raster? raster))
            return Keep(key, key.Render());
        raster.LastUse = Time.Frame;
        return raster;
    }

    public Raster Keep(RasterKey key, SKImage image)
    {
        if (_rasters.ContainsKey(key))
        {
            image.Dispose();
            return Get(key);
        }
        if (Gpu != null && image.ToTextureImage(Gpu) is { } texture && texture != image)
        {
            image.Dispose();
            image = texture;
        }
        Raster raster = _rasters[key] = new Raster(key, image);
        _bytes += Bytes(raster);
        _pixelsMade += key.Pixels;
        if (_bytes > Budget)
            DropUnused();
        return raster;
    }

    public void Dispose() => Clear();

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
