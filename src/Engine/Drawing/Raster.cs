// Caches images of drawings that are slow to draw, such as vectors, blurs and gradients.
namespace Orvel.Engine.Drawing;

/// <summary>A drawing to cache as an image; equal drawings share one image.</summary>
internal interface IRasterSource
{
    /// <summary>Margin around the rect for shadows, in canvas units.</summary>
    float Overflow { get; }

    /// <summary>If true, the image gets no transparent margin, because it's repeated edge to edge.</summary>
    bool IsTile => false;

    /// <summary>True if the old image may be stretched until one of the new size is rendered.</summary>
    bool CanStretch => false;

    void PaintOnce(SKCanvas canvas, float width, float height);
}

/// <summary>Identifies a cached image by its source, its size in canvas units, and the pixels per unit.</summary>
internal readonly record struct RasterKey(IRasterSource Source, Vector2 Size, float Scale)
{
    /// <summary>Pixels added on each side of the rect, for shadows and smooth edges.</summary>
    public int Margin => Source.IsTile ? 0 : (int)MathF.Ceiling(Source.Overflow * Scale) + 1;

    public long PixelCount => (long)PixelWidth * PixelHeight;

    // The image's size in whole pixels, so that straight edges stay sharp.
    private int PixelWidth => Math.Clamp((int)MathF.Round(Size.X * Scale), 1, 8192);
    private int PixelHeight => Math.Clamp((int)MathF.Round(Size.Y * Scale), 1, 8192);

    public bool Fits(Vector2 size, float scale) => Size == size && MathF.Abs(Scale - scale) < 0.001f * scale;

    public SKImage Render() => Render(Paint);

    /// <summary>Records the drawing commands now, and renders the pixels on a worker thread.</summary>
    public Task<SKImage> RenderOnWorker()
    {
        using var recorder = new SKPictureRecorder();
        Paint(recorder.BeginRecording(SKRect.Create(PixelWidth + 2 * Margin, PixelHeight + 2 * Margin)));
        RasterKey key = this;
        SKPicture drawing = recorder.EndRecording();
        return Frame.Run(() =>
        {
            using (drawing)
                return key.Render(canvas => canvas.DrawPicture(drawing));
        });
    }

    private SKImage Render(Action<SKCanvas> paint)
    {
        // Use the platform's colour type: without a graphics card, others are drawn up to 20 times slower.
        var info = new SKImageInfo(PixelWidth + 2 * Margin, PixelHeight + 2 * Margin, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using SKSurface surface = SKSurface.Create(info) ?? throw new InvalidOperationException($"No image of {info.Width} x {info.Height}.");
        surface.Canvas.Clear();
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    private void Paint(SKCanvas canvas)
    {
        canvas.Translate(Margin, Margin);
        canvas.Scale(PixelWidth / Size.X, PixelHeight / Size.Y);
        Source.PaintOnce(canvas, Size.X, Size.Y);
    }
}

internal sealed class Raster(RasterKey key, SKImage image)
{
    public RasterKey Key { get; } = key;
    public int Margin { get; } = key.Margin;

    /// <summary>The rendered image, or null after the cache has dropped it to save memory.</summary>
    public SKImage? Image { get; set; } = image;

    public long LastUse { get; set; } = Time.Frame;
}

internal sealed class RasterStore : IDisposable
{
    private const long MaxBytes = 96 << 20;

    /// <summary>After this many new pixels in a frame, images that only replace a stretched one wait for the next frame.</summary>
    private const long PixelsPerFrame = 150_000;

    /// <summary>Seconds without a change of size after which a resize of the game window counts as finished.</summary>
    private const double ResizeSeconds = 0.15;

    private readonly Dictionary<RasterKey, Raster> _rasters = [];
    private long _bytes, _newPixels, _frame = -2;
    private (int Width, int Height) _screen;
    private double _resizeEnd;

    /// <summary>Pixels per canvas unit on the screen.</summary>
    public float ScreenScale { get; private set; } = 1;

    /// <summary>Null without a graphics card.</summary>
    public GRContext? Gpu { get; private set; }

    public bool IsResizing => Time.Real < _resizeEnd;

    /// <summary>True if the previous frame was drawn too; a single screenshot can't wait for sharper images.</summary>
    public bool DrewLastFrame { get; private set; }

    /// <summary>True if this frame should reuse old images, even stretched ones, instead of rendering new ones.</summary>
    public bool IsBusy => IsResizing || _newPixels >= PixelsPerFrame;

    /// <summary>If true, draws moving pictures like resting ones: sharp, but in steps of whole pixels.</summary>
    public bool AssumesRest { get; set; }

    /// <summary>Number of times that an image was drawn stretched because the sharp one wasn't ready.</summary>
    public long StretchedCount { get; set; }

    public void BeginFrame(GRContext? gpu, int width, int height, float scale)
    {
        if (Gpu != gpu)
            Clear();
        if (_screen != (width, height) && _screen != default)
            _resizeEnd = Time.Real + ResizeSeconds;
        Gpu = gpu;
        _screen = (width, height);
        ScreenScale = scale;
        _newPixels = 0;
        DrewLastFrame = _frame == Time.Frame - 1;
        _frame = Time.Frame;
    }

    /// <summary>True if the image is missing and so large that rendering it now would delay the frame.</summary>
    public bool WouldStall(RasterKey key) => key.PixelCount > PixelsPerFrame && !Has(key);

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
        _newPixels += key.PixelCount;
        if (_bytes > MaxBytes)
            DropUnused();
        return raster;
    }

    public void Dispose() => Clear();

    private static long Bytes(Raster raster) => raster.Image == null ? 0 : 4L * raster.Image.Width * raster.Image.Height;

    // Drops the longest unused images until the cache is three quarters full, but never those on the screen.
    private void DropUnused()
    {
        foreach (var (key, raster) in _rasters.OrderBy(static pair => pair.Value.LastUse).ToArray())
        {
            if (_bytes < MaxBytes * 3 / 4 || raster.LastUse >= Time.Frame - 2)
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
