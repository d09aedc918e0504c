// Shows a picture, which can be tinted, tiled, scrolled or only partly visible.
namespace Orvel.Engine.Drawing;

public enum ImageFill
{
    None,

    /// <summary>The picture appears from left to right as <see cref="Image.FillAmount"/> grows.</summary>
    Horizontal,

    /// <summary>The picture appears from bottom to top as <see cref="Image.FillAmount"/> grows.</summary>
    Vertical,

    /// <summary>The picture appears clockwise from the top as <see cref="Image.FillAmount"/> grows.</summary>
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
    private (float Width, float Height, float Fill) _wedgeShape;
    private SKShader? _tileShader;
    private SKImage? _tileImage;

    public Picture? Picture { get => _picture; set => Set(ref _picture, value); }

    /// <summary>Temporary picture shown instead of <see cref="Picture"/>, such as the result of a die; null for none.</summary>
    public Picture? Override { get => _override; set => Set(ref _override, value); }

    public ImageFill Fill { get => _fill; set => Set(ref _fill, value); }

    /// <summary>Visible fraction of the picture, 0 to 1, if <see cref="Fill"/> is set.</summary>
    public float FillAmount { get => _fillAmount; set => Set(ref _fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Reverses <see cref="Fill"/>: the picture appears from the right, from the top, or counter-clockwise.</summary>
    public bool FillReversed { get => _fillReversed; set => Set(ref _fillReversed, value); }

    /// <summary>Fits the picture into the rect instead of stretching it.</summary>
    public bool KeepAspect { get => _keepAspect; set => Set(ref _keepAspect, value); }

    /// <summary>Repeats the picture at its natural size instead of fitting it into the rect.</summary>
    public bool Tiled { get => _tiled; set => Set(ref _tiled, value); }

    /// <summary>Scrolls the picture; 1 moves it by its whole width or height.</summary>
    public Vector2 TextureOffset { get => _textureOffset; set => Set(ref _textureOffset, value); }

    /// <summary>
    /// Renders a large picture on a worker thread, so that it doesn't delay a frame. For a moment, the previous picture is
    /// shown, or a blurred draft if there is none. Not for slow movements, which look jerky without a graphics card.
    /// </summary>
    public bool RendersInBackground { get => _slot.RendersInBackground; set => _slot.RendersInBackground = value; }

    private protected Picture? CurrentPicture => _override ?? _picture;

    public override float Overflow => 2;
    protected internal override bool AppliesOpacity => true;

    /// <summary>Gives the object the size of the picture.</summary>
    public void SetNativeSize()
    {
        if (CurrentPicture is { } picture)
            Object.Size = picture.Size;
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (CurrentPicture is not { } picture || (_fill != ImageFill.None && _fillAmount <= 0))
            return;
        _tint.Apply(s_paint, Color, Opacity);
        bool isClipped = _fill != ImageFill.None && _fillAmount < 1;
        if (isClipped)
        {
            canvas.Save();
            ClipFill(canvas, width, height);
        }
        if (_tiled || _textureOffset != Vector2.Zero)
        {
            PaintTiles(canvas, picture, width, height);
        }
        else
        {
            float shownWidth = width, shownHeight = height;
            if (_keepAspect && picture.Size is { X: > 0, Y: > 0 } size)
            {
                float scale = Math.Min(width / size.X, height / size.Y);
                shownWidth = size.X * scale;
                shownHeight = size.Y * scale;
            }
            var corner = new SKPoint((width - shownWidth) / 2, (height - shownHeight) / 2);
            if (_slot.Fetch(canvas, picture, corner, shownWidth, shownHeight, out SKRect area, out SKSamplingOptions sampling) is { } image)
                Resampler.Draw(canvas, image, area, sampling, s_paint, Color);
        }
        if (isClipped)
            canvas.Restore();
    }

    protected internal override void OnDestroyed()
    {
        _tint.Dispose();
        _wedge?.Dispose();
        _tileShader?.Dispose();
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
                // Don't antialias this clip: that would take several times as long as drawing the picture.
                canvas.ClipPath(Wedge(width, height), antialias: false);
                break;
        }
    }

    private SKPath Wedge(float width, float height)
    {
        var shape = (width, height, _fillReversed ? -_fillAmount : _fillAmount);
        if (_wedge != null && _wedgeShape == shape)
            return _wedge;
        _wedge?.Dispose();
        _wedgeShape = shape;
        float radius = MathF.Sqrt(width * width + height * height);
        using var path = new SKPathBuilder();
        path.MoveTo(width / 2, height / 2);
        SKRect circle = SKRect.Create(width / 2 - radius, height / 2 - radius, 2 * radius, 2 * radius);
        path.ArcTo(circle, startAngle: -90, sweepAngle: 360 * _wedgeShape.Fill, forceMoveTo: false);
        path.Close();
        return _wedge = path.Detach();
    }

    // Moves the canvas instead of the picture, so that the repeating shader can be reused.
    private void PaintTiles(SKCanvas canvas, Picture picture, float width, float height)
    {
        Vector2 tile = _tiled ? picture.Size : new Vector2(width, height);
        if (_slot.Fetch(canvas, picture.AsTile, default, tile.X, tile.Y, out _, out _) is not { } image)
            return;
        if (_tileImage != image)
        {
            _tileShader?.Dispose();
            _tileShader = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear));
            _tileImage = image;
        }
        float unitX = tile.X / image.Width, unitY = tile.Y / image.Height;
        float shiftX = Wrap(_textureOffset.X) * tile.X, shiftY = -Wrap(_textureOffset.Y) * tile.Y;
        canvas.Save();
        canvas.Translate(-shiftX, -shiftY);
        canvas.Scale(unitX, unitY);
        s_paint.Shader = _tileShader;
        canvas.DrawRect(SKRect.Create(shiftX / unitX, shiftY / unitY, width / unitX, height / unitY), s_paint);
        s_paint.Shader = null;
        canvas.Restore();
    }

    private static float Wrap(float value) => value - MathF.Floor(value);
}
