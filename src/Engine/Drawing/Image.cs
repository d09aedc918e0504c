// Shows a picture in its object's rect: tinted, partly filled, tiled or scrolling.
namespace Orvel.Engine.Drawing;

public enum ImageFill
{
    None,

    /// <summary>From the left.</summary>
    Horizontal,

    /// <summary>From the bottom.</summary>
    Vertical,

    /// <summary>Clockwise from the top.</summary>
    Radial,
}

public class Image(Picture? picture = null) : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private Picture? _picture = picture, _override;
    private ImageFill _fill;
    private float _fillAmount = 1;
    private bool _fillReversed, _keepAspect = true, _tiled;
    private Vector2 _textureOffset;
    private RasterSlot _slot;
    private Tint _tint;
    private SKPath? _wedge;
    private (float Width, float Height, float Fill) _wedgeOf;
    private SKShader? _tiles;
    private SKImage? _tilesOf;

    public Picture? Picture { get => _picture; set => Set(ref _picture, value); }

    /// <summary>Shown in place of the picture while it is set.</summary>
    public Picture? Override { get => _override; set => Set(ref _override, value); }

    public ImageFill Fill { get => _fill; set => Set(ref _fill, value); }

    /// <summary>The part that is seen, from 0 to 1.</summary>
    public float FillAmount { get => _fillAmount; set => Set(ref _fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Fills from the other end, or against the clock.</summary>
    public bool FillReversed { get => _fillReversed; set => Set(ref _fillReversed, value); }

    /// <summary>Fits the picture into the rect instead of stretching it.</summary>
    public bool KeepAspect { get => _keepAspect; set => Set(ref _keepAspect, value); }

    /// <summary>Repeats the picture at its own size instead of fitting it.</summary>
    public bool Tiled { get => _tiled; set => Set(ref _tiled, value); }

    /// <summary>Shifts the picture inside the rect, in lengths of the picture; it goes on without end.</summary>
    public Vector2 TextureOffset { get => _textureOffset; set => Set(ref _textureOffset, value); }

    /// <summary>
    /// For a large picture that appears in the middle of play and moves only quickly. It never holds up a frame: it is worked out on
    /// another thread and comes a moment later, and without a graphics card it isn't smoothed while it moves.
    /// </summary>
    public bool RendersInBackground { get => _slot.RendersInBackground; set => _slot.RendersInBackground = value; }

    private protected Picture? Shown => _override ?? _picture;

    public override float Overflow => 2;
    protected internal override bool FadesItself => true;

    /// <summary>Gives the object the size of the picture.</summary>
    public void SetNativeSize()
    {
        if (Shown is { } shown)
            Object.Size = shown.Size;
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (Shown is not { } shown || (_fill != ImageFill.None && _fillAmount <= 0))
            return;
        _tint.Apply(s_paint, Color, Opacity);
        bool clip = _fill != ImageFill.None && _fillAmount < 1;
        if (clip)
        {
            canvas.Save();
            ClipFill(canvas, width, height);
        }
        if (_tiled || _textureOffset != Vector2.Zero)
        {
            PaintTiles(canvas, shown, width, height);
        }
        else
        {
            float w = width, h = height;
            if (_keepAspect && shown.Size is { X: > 0, Y: > 0 } size)
            {
                float scale = Math.Min(width / size.X, height / size.Y);
                (w, h) = (size.X * scale, size.Y * scale);
            }
            float x = (width - w) / 2, y = (height - h) / 2;
            if (_slot.Fetch(canvas, shown, new SKPoint(x, y), w, h, out SKRect area, out SKSamplingOptions sampling) is { } image)
                Resampler.Draw(canvas, image, area, sampling, s_paint, Color);
        }
        if (clip)
            canvas.Restore();
    }

    protected internal override void OnDestroyed()
    {
        _tint.Dispose();
        _wedge?.Dispose();
        _tiles?.Dispose();
    }

    private void ClipFill(SKCanvas canvas, float width, float height)
    {
        switch (_fill)
        {
            case ImageFill.Horizontal:
                float x = _fillReversed ? width * (1 - _fillAmount) : 0;
                canvas.ClipRect(SKRect.Create(x, -2, width * _fillAmount, height + 4), antialias: true);
                break;
            case ImageFill.Vertical:
                float y = _fillReversed ? 0 : height * (1 - _fillAmount);
                canvas.ClipRect(SKRect.Create(-2, y, width + 4, height * _fillAmount), antialias: true);
                break;
            case ImageFill.Radial:
                // A smoothed cut takes several times as long as the picture.
                canvas.ClipPath(Wedge(width, height), antialias: false);
                break;
        }
    }

    private SKPath Wedge(float width, float height)
    {
        var shape = (width, height, _fillReversed ? -_fillAmount : _fillAmount);
        if (_wedge != null && _wedgeOf == shape)
            return _wedge;
        _wedge?.Dispose();
        _wedgeOf = shape;
        float radius = MathF.Sqrt(width * width + height * height);
        using var path = new SKPathBuilder();
        path.MoveTo(width / 2, height / 2);
        path.ArcTo(SKRect.Create(width / 2 - radius, height / 2 - radius, 2 * radius, 2 * radius), -90, 360 * _wedgeOf.Fill, false);
        path.Close();
        return _wedge = path.Detach();
    }

    // The shader repeats the picture; moving the canvas below a rect that stays scrolls it without a new shader.
    private void PaintTiles(SKCanvas canvas, Picture shown, float width, float height)
    {
        Vector2 tile = _tiled ? shown.Size : new Vector2(width, height);
        if (_slot.Fetch(canvas, shown.AsTile, default, tile.X, tile.Y, out _, out _) is not { } image)
            return;
        if (_tilesOf != image)
        {
            _tiles?.Dispose();
            _tiles = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear));
            _tilesOf = image;
        }
        float unitX = tile.X / image.Width, unitY = tile.Y / image.Height;
        float shiftX = Wrap(_textureOffset.X) * tile.X, shiftY = -Wrap(_textureOffset.Y) * tile.Y;
        canvas.Save();
        canvas.Translate(-shiftX, -shiftY);
        canvas.Scale(unitX, unitY);
        s_paint.Shader = _tiles;
        canvas.DrawRect(SKRect.Create(shiftX / unitX, shiftY / unitY, width / unitX, height / unitY), s_paint);
        s_paint.Shader = null;
        canvas.Restore();
    }

    private static float Wrap(float value) => value - MathF.Floor(value);
}
