// One component's hold on an image: sharp at rest, stretched while it grows or shrinks, between pixels while it moves.
namespace Orvel.Engine.Drawing;

internal struct RasterSlot
{
    private IRasterSource? _source;
    private Raster? _raster;
    private Vector2 _size;
    private float _scale, _x, _y;
    private long _frame;
    private (RasterKey Key, Task<SKImage> Image)? _coming;

    /// <inheritdoc cref="Image.RendersInBackground"/>
    public bool RendersInBackground { get; set; }

    /// <summary>The whole pixel at a place. Halves always go the same way, or what moves by one pixel would change within.</summary>
    public static float Snap(float place) => MathF.Floor(place + 0.501f);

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
        bool rests = MathF.Abs(_x - m.TransX) + MathF.Abs(_y - m.TransY) < 0.01f || _raster == null || Runtime.Get<RasterStore>().IsStill;
        bool isSharp = RendersInBackground && Runtime.Get<RasterStore>().IsRunning ? UpdateOnWorker(source, new Vector2(width, height), scale) : Update(source, new Vector2(width, height), scale);
        SKImage? image = _raster?.Image;
        _x = m.TransX;
        _y = m.TransY;
        if (image == null)
            return null;
        float unitX = width / (image.Width - 2 * _raster!.Margin), unitY = height / (image.Height - 2 * _raster.Margin);
        float left = at.X - _raster.Margin * unitX, top = at.Y - _raster.Margin * unitY;
        if (rests && isSharp && m.SkewX == 0 && m.SkewY == 0 && m.ScaleX > 0 && MathF.Abs(m.ScaleX - m.ScaleY) < 0.001f * scale)
        {
            // At rest at its own size: pixel on pixel.
            left = (Snap(left * m.ScaleX + m.TransX) - m.TransX) / m.ScaleX;
            top = (Snap(top * m.ScaleY + m.TransY) - m.TransY) / m.ScaleY;
            area = SKRect.Create(left, top, image.Width / m.ScaleX, image.Height / m.ScaleY);
            sampling = new SKSamplingOptions(SKFilterMode.Nearest);
            return image;
        }
        // To smooth a whole backdrop costs the CPU more than a frame, and nobody sees it while the window is being pulled.
        if (!isSharp && image.Width * image.Height > 250_000 && Runtime.Get<RasterStore>() is { Gpu: null, IsResizing: true })
            sampling = new SKSamplingOptions(SKFilterMode.Nearest);
        // A small figure that sways would get ragged edges, and is cheap to smooth.
        if (RendersInBackground && Runtime.Get<RasterStore>().Gpu == null && (m.SkewX == 0 || image.Width * image.Height > 70_000))
            sampling = new SKSamplingOptions(SKFilterMode.Nearest);
        area = SKRect.Create(left, top, image.Width * unitX, image.Height * unitY);
        return image;
    }

    // True when the image was made for this very size.
    private bool Update(IRasterSource source, Vector2 size, float scale)
    {
        long frame = Time.Frame;
        bool wasSeen = frame - _frame <= 1;
        bool changes = _scale != scale || _size != size;
        bool isSame = ReferenceEquals(_source, source) && _raster?.Image != null;
        _source = source;
        _size = size;
        _scale = scale;
        _frame = frame;
        if (_coming is { Image.IsCompleted: true } came)
        {
            _coming = null;
            Raster made = Runtime.Get<RasterStore>().Keep(came.Key, came.Image.Result);
            if (isSame && source.Equals(came.Key.Source) && !_raster!.Key.Fits(size, scale))
                _raster = made;
        }
        if (!isSame || !_raster!.Key.Fits(size, scale))
            Replace(Runtime.Get<RasterStore>(), isSame && wasSeen && (source.Stretches || size == _raster!.Key.Size), changes);
        _raster!.LastUse = frame;
        return _raster.Key.Fits(size, scale);
    }

    // Until the right image has come, the last one serves, of whatever source and size.
    private bool UpdateOnWorker(IRasterSource source, Vector2 size, float scale)
    {
        RasterStore store = Runtime.Get<RasterStore>();
        bool changes = _scale != scale || _size != size;
        _size = size;
        _scale = scale;
        _frame = Time.Frame;
        if (_coming is { Image.IsCompleted: true } came)
            (_coming, _raster) = (null, store.Keep(came.Key, came.Image.Result));
        bool isSame = _raster is { Image: not null } && ReferenceEquals(_raster.Key.Source, source);
        var wanted = new RasterKey(source, size, scale);
        if (store.Has(wanted))
            _raster = store.Get(wanted);
        else if (!isSame || !changes && !_raster!.Key.Fits(size, scale))
            _coming ??= (wanted, wanted.RenderOnWorker());
        _source = _raster?.Key.Source;
        _raster?.LastUse = _frame;
        bool isSharp = ReferenceEquals(_source, source) && _raster!.Key.Fits(size, scale);
        if (!isSharp)
            store.Stretched++;
        return isSharp;
    }

    private void Replace(RasterStore store, bool canWait, bool changes)
    {
        // What appears small is about to grow: its image is made for the size it will have.
        var wanted = new RasterKey(_source!, _size, _raster == null ? Math.Max(_scale, store.ScreenScale) : _scale);
        if (!canWait)
        {
            _raster = store.Get(wanted);
        }
        else if (!WillDo(store, changes))
        {
            if (store.WouldStall(wanted))
                _coming ??= (wanted, wanted.RenderOnWorker());
            else
                _raster = store.Get(wanted);
        }
        if (!_raster!.Key.Fits(_size, _scale))
            store.Stretched++;
    }

    // On its way to another size, the image at hand serves as long as it is neither coarse nor out of shape.
    private readonly bool WillDo(RasterStore store, bool changes)
    {
        Vector2 stretch = _size / _raster!.Key.Size;
        return stretch.X / stretch.Y is > 0.95f and < 1.05f && (store.IsBusy || changes && stretch.Y * _scale / _raster.Key.Scale is > 0.1f and < 1.5f);
    }

    private static float Length(float a, float b) => b == 0 ? MathF.Abs(a) : a == 0 ? MathF.Abs(b) : MathF.Sqrt(a * a + b * b);
}
