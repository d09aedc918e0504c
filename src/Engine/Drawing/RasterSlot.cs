// A component's cached image, replaced when its drawing or size changes.
namespace Orvel.Engine.Drawing;

internal struct RasterSlot
{
    /// <summary>Resolution of a draft, as a fraction of the sharp image's: so low that no frame is late because of it.</summary>
    private const float DraftScale = 1 / 8f;

    private IRasterSource? _source;
    private Raster? _raster;
    private Vector2 _size;
    private float _scale, _x, _y;
    private long _lastFrame;
    private (RasterKey Key, Task<SKImage> Image)? _pending;

    /// <inheritdoc cref="Image.RendersInBackground"/>
    public bool RendersInBackground { get; set; }

    /// <summary>Rounds to the nearest pixel, with 0.5 always up, so that objects moving together keep their distances.</summary>
    public static float Snap(float coordinate) => MathF.Floor(coordinate + 0.501f);

    /// <summary>Returns the cached image of a drawing, or null while it isn't ready.</summary>
    public SKImage? Fetch(
        SKCanvas canvas, IRasterSource source, SKPoint corner, float width, float height, out SKRect area, out SKSamplingOptions sampling)
    {
        area = default;
        sampling = new SKSamplingOptions(SKFilterMode.Linear);
        if (width < 0.5f || height < 0.5f)
            return null;
        SKMatrix m = canvas.TotalMatrix;
        float scale = MathF.Max(Length(m.ScaleX, m.SkewY), Length(m.SkewX, m.ScaleY));
        if (scale <= 0)
            return null;
        RasterStore store = Runtime.Get<RasterStore>();
        bool isAtRest = MathF.Abs(_x - m.TransX) + MathF.Abs(_y - m.TransY) < 0.01f || _raster == null || store.AssumesRest;
        var size = new Vector2(width, height);
        bool isSharp = RendersInBackground && store.DrewLastFrame ? UpdateOnWorker(source, size, scale) : Update(source, size, scale);
        SKImage? image = _raster?.Image;
        _x = m.TransX;
        _y = m.TransY;
        if (image == null)
            return null;
        float unitX = width / (image.Width - 2 * _raster!.Margin), unitY = height / (image.Height - 2 * _raster.Margin);
        float left = corner.X - _raster.Margin * unitX, top = corner.Y - _raster.Margin * unitY;
        bool isUpright = m.SkewX == 0 && m.SkewY == 0 && m.ScaleX > 0 && MathF.Abs(m.ScaleX - m.ScaleY) < 0.001f * scale;
        if (isAtRest && isSharp && isUpright)
        {
            // Align to whole pixels and copy them as they are: sharp, and faster than smoothing.
            left = (Snap(left * m.ScaleX + m.TransX) - m.TransX) / m.ScaleX;
            top = (Snap(top * m.ScaleY + m.TransY) - m.TransY) / m.ScaleY;
            area = SKRect.Create(left, top, image.Width / m.ScaleX, image.Height / m.ScaleY);
            sampling = new SKSamplingOptions(SKFilterMode.Nearest);
            return image;
        }
        // Without a graphics card, don't smooth large images during a window resize, because that's too slow.
        if (!isSharp && image.Width * image.Height > 250_000 && store is { Gpu: null, IsResizing: true })
            sampling = new SKSamplingOptions(SKFilterMode.Nearest);
        // The factor 2 allows for an image that has shrunk since its draft was rendered.
        bool isDraft = _raster.Key.Scale < 2 * DraftScale * scale;
        // Without a graphics card, smoothing is slow: keep it only for drafts and small rotated images, which would look jagged.
        if (RendersInBackground && store.Gpu == null && !isDraft && (m.SkewX == 0 || image.Width * image.Height > 70_000))
            sampling = new SKSamplingOptions(SKFilterMode.Nearest);
        area = SKRect.Create(left, top, image.Width * unitX, image.Height * unitY);
        return image;
    }

    // Returns false while an older, stretched image stands in for the new one.
    private bool Update(IRasterSource source, Vector2 size, float scale)
    {
        long frame = Time.Frame;
        bool wasDrawnLastFrame = frame - _lastFrame <= 1;
        bool isChanging = _scale != scale || _size != size;
        bool isSame = ReferenceEquals(_source, source) && _raster?.Image != null;
        _source = source;
        _size = size;
        _scale = scale;
        _lastFrame = frame;
        if (_pending is { Image.IsCompleted: true } finished)
        {
            _pending = null;
            Raster rendered = Runtime.Get<RasterStore>().Keep(finished.Key, finished.Image.Result);
            if (isSame && source.Equals(finished.Key.Source) && !_raster!.Key.Fits(size, scale))
                _raster = rendered;
        }
        if (!isSame || !_raster!.Key.Fits(size, scale))
        {
            bool canWait = isSame && wasDrawnLastFrame && (source.CanStretch || size == _raster!.Key.Size);
            ReplaceImage(Runtime.Get<RasterStore>(), canWait, isChanging);
        }
        _raster!.LastUse = frame;
        return _raster.Key.Fits(size, scale);
    }

    // Until a worker thread has rendered the new image, shows the previous one, or a blurred draft if there is none.
    private bool UpdateOnWorker(IRasterSource source, Vector2 size, float scale)
    {
        RasterStore store = Runtime.Get<RasterStore>();
        bool isChanging = _scale != scale || _size != size;
        _size = size;
        _scale = scale;
        _lastFrame = Time.Frame;
        if (_pending is { Image.IsCompleted: true } finished)
        {
            _raster = store.Keep(finished.Key, finished.Image.Result);
            _pending = null;
        }
        bool isSame = _raster is { Image: not null } && ReferenceEquals(_raster.Key.Source, source);
        var wanted = new RasterKey(source, size, scale);
        if (store.Has(wanted))
            _raster = store.Get(wanted);
        else if (!isSame || !isChanging && !_raster!.Key.Fits(size, scale))
            _pending ??= (wanted, wanted.RenderOnWorker());
        if (_raster?.Image == null)
            _raster = store.Get(wanted with { Scale = DraftScale * scale });
        _source = _raster.Key.Source;
        _raster.LastUse = _lastFrame;
        bool isSharp = ReferenceEquals(_source, source) && _raster.Key.Fits(size, scale);
        if (!isSharp)
            store.StretchedCount++;
        return isSharp;
    }

    private void ReplaceImage(RasterStore store, bool canWait, bool isChanging)
    {
        // An object that first appears small usually grows: render its image for the full size at once.
        var wanted = new RasterKey(_source!, _size, _raster == null ? Math.Max(_scale, store.ScreenScale) : _scale);
        if (!canWait)
        {
            _raster = store.Get(wanted);
        }
        else if (!IsCloseEnough(store, isChanging))
        {
            if (store.WouldStall(wanted))
                _pending ??= (wanted, wanted.RenderOnWorker());
            else
                _raster = store.Get(wanted);
        }
        if (!_raster!.Key.Fits(_size, _scale))
            store.StretchedCount++;
    }

    // True if the old image looks good enough when stretched, so that rendering a new one can wait.
    private readonly bool IsCloseEnough(RasterStore store, bool isChanging)
    {
        Vector2 stretch = _size / _raster!.Key.Size;
        bool isInProportion = stretch.X / stretch.Y is > 0.95f and < 1.05f;
        bool isSharpEnough = stretch.Y * _scale / _raster.Key.Scale is > 0.1f and < 1.5f;
        return isInProportion && (store.IsBusy || isChanging && isSharpEnough);
    }

    private static float Length(float a, float b)
    {
        if (b == 0)
            return MathF.Abs(a);
        return a == 0 ? MathF.Abs(b) : MathF.Sqrt(a * a + b * b);
    }
}
