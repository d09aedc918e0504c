// Panels and buttons: a rounded, shaded shape with a shadow, cached as an image.
namespace Orvel.Engine.Drawing;

public enum Gloss
{
    None,

    /// <summary>A highlight over the upper part with a curved lower edge, for buttons.</summary>
    Curve,

    /// <summary>A narrow highlight near the top edge, for small tiles, bars and ribbons.</summary>
    Strip,
}

/// <summary>The style of a surface; equal styles of the same size share one image.</summary>
public sealed record SurfaceLook : IRasterSource
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    public Color Top { get; init; } = SKColors.White;
    public Color Bottom { get; init; } = SKColors.White;

    /// <summary>Optional third colour of the gradient, between Top and Bottom.</summary>
    public Color? Middle { get; init; }

    /// <summary>Height at which the gradient reaches the colour <see cref="Middle"/>: 0 is the top, 1 the bottom.</summary>
    public float MiddleAt { get; init; } = 0.5f;

    /// <summary>Corner radius in canvas units; half the height or more makes a pill.</summary>
    public float Radius { get; init; } = 32;

    /// <summary>Colour of a line just inside the edge; transparent for none.</summary>
    public Color Rim { get; init; }

    public float RimWidth { get; init; } = 3;

    /// <summary>Distance between the shape's edge and the <see cref="Rim"/> line, in canvas units.</summary>
    public float RimInset { get; init; } = 1;

    /// <summary>Visible height of the darker <see cref="Base"/> that makes a button look thick, in canvas units.</summary>
    public float Depth { get; init; }

    public Color Base { get; init; }

    public Gloss Gloss { get; init; }
    public float GlossAlpha { get; init; } = 0.22f;

    /// <summary>Opacity of the soft shadow, 0 to 1.</summary>
    public float Shadow { get; init; }

    public float ShadowDrop { get; init; } = 10;
    public float ShadowBlur { get; init; } = 12;

    /// <summary>Colour of a soft light around the shape; transparent for none.</summary>
    public Color Glow { get; init; }

    public float GlowSize { get; init; } = 16;

    public static SurfaceLook Plain(Color color, float radius = 0) => new() { Top = color, Bottom = color, Radius = radius };

    /// <summary>This look without depth and shadow: the front of a button, which moves when the button is pressed.</summary>
    public SurfaceLook Face() => this with { Depth = 0, Shadow = 0 };

    /// <summary>The parts of a button that stay in place while its <see cref="Face"/> is pressed.</summary>
    public SurfaceLook BaseAndShadow() => this with { Top = default, Middle = null, Bottom = default, Gloss = Gloss.None, Rim = default };

    float IRasterSource.Overflow => Overflow;

    /// <summary>True for a rectangle of one colour, which is drawn directly instead of as an image.</summary>
    internal bool IsFlat => Top == Bottom && Middle == null && Radius == 0 && Rim.Alpha == 0 && Gloss == Gloss.None && Overflow == 0;

    internal float Overflow => Math.Max(
        Math.Max(Depth, Shadow > 0 ? Depth + ShadowDrop + 2.6f * ShadowBlur : 0),
        Glow.Alpha > 0 ? 2.8f * GlowSize : 0);

    void IRasterSource.PaintOnce(SKCanvas canvas, float width, float height)
    {
        using SKShader gradient = CreateGradient(height);
        Paint(canvas, width, height, gradient);
    }

    internal void Paint(SKCanvas canvas, float width, float height, SKShader gradient)
    {
        float radius = Math.Min(Radius, Math.Min(width, height) / 2);
        var face = new SKRect(0, 0, width, height);
        SKPaint paint = s_paint;
        paint.Style = SKPaintStyle.Fill;

        if (Glow.Alpha > 0)
        {
            using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, GlowSize);
            paint.MaskFilter = blur;
            paint.Color = Glow;
            canvas.DrawRoundRect(face, radius, radius, paint);
            paint.MaskFilter = null;
        }
        if (Shadow > 0)
        {
            using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowBlur);
            paint.MaskFilter = blur;
            paint.Color = SKColors.Black.Fade(Shadow);
            canvas.DrawRoundRect(OffsetDown(face, Depth + ShadowDrop), radius, radius, paint);
            paint.MaskFilter = null;
        }
        if (Depth > 0)
        {
            paint.Color = Base;
            canvas.DrawRoundRect(OffsetDown(face, Depth), radius, radius, paint);
        }

        paint.Color = SKColors.Black;
        paint.Shader = gradient;
        canvas.DrawRoundRect(face, radius, radius, paint);
        paint.Shader = null;
        PaintGloss(canvas, paint, width, height, radius);
        if (Rim.Alpha > 0)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = RimWidth;
            paint.Color = Rim;
            float inset = RimInset + RimWidth / 2, corner = Math.Max(0, radius - inset);
            canvas.DrawRoundRect(SKRect.Inflate(face, -inset, -inset), corner, corner, paint);
        }
    }

    internal SKShader CreateGradient(float height) => Middle is { } middle
        ? SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, height), [Top, middle, Bottom], [0, MiddleAt, 1], SKShaderTileMode.Clamp)
        : SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, height), [Top, Bottom], SKShaderTileMode.Clamp);

    private void PaintGloss(SKCanvas canvas, SKPaint paint, float width, float height, float radius)
    {
        paint.Color = SKColors.White.Fade(GlossAlpha);
        if (Gloss == Gloss.Strip)
        {
            float inset = Math.Min(Math.Max(6, 0.35f * radius), width / 4);
            float top = Math.Max(4, 0.08f * height);
            float stripHeight = Math.Max(8, 0.24f * height);
            canvas.DrawRoundRect(SKRect.Create(inset, top, width - 2 * inset, stripHeight), stripHeight / 2, stripHeight / 2, paint);
        }
        else if (Gloss == Gloss.Curve)
        {
            float top = 7, side = 0.15f * radius, fall = 0.3f * height;
            using var path = new SKPathBuilder();
            path.MoveTo(0.7f * radius, top);
            path.LineTo(width - 0.7f * radius, top);
            path.QuadTo(width - side, top, width - side, top + fall);
            path.QuadTo(width / 2, top + fall + 0.16f * height, side, top + fall);
            path.QuadTo(side, top, 0.7f * radius, top);
            path.Close();
            using SKPath light = path.Detach();
            canvas.DrawPath(light, paint);
        }
    }

    private static SKRect OffsetDown(SKRect rect, float distance) => SKRect.Create(rect.Left, rect.Top + distance, rect.Width, rect.Height);
}

public sealed class Surface : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private SurfaceLook _look = new();
    private RasterSlot _slot;
    private Tint _tint;
    private Vector2 _lastSize;
    private SKShader? _gradient;
    private (SurfaceLook, float) _gradientKey;

    public Surface() { }

    public Surface(SurfaceLook look) => _look = look;

    public SurfaceLook Look { get => _look; set => Set(ref _look, value); }

    /// <inheritdoc cref="Image.RendersInBackground"/>
    public bool RendersInBackground { get => _slot.RendersInBackground; set => _slot.RendersInBackground = value; }

    public override float Overflow => _look.Overflow + 2;
    protected internal override bool AppliesOpacity => true;

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (width < 0.5f || height < 0.5f)
            return;
        if (_look.IsFlat)
        {
            _tint.Apply(s_paint, Color, Opacity);
            s_paint.Color = _look.Top.Fade(s_paint.Color.Alpha / 255f);
            canvas.DrawRect(0, 0, width, height, s_paint);
            return;
        }
        var size = new Vector2(width, height);
        bool isResizing = _lastSize != size && _lastSize != Vector2.Zero;
        _lastSize = size;
        if (isResizing && Opacity >= 1 && Color == SKColors.White)
        {
            // During a resize, cache only the gradient: a whole image would fit just one frame.
            if (_gradient == null || _gradientKey != (_look, height))
            {
                _gradient?.Dispose();
                _gradient = _look.CreateGradient(height);
                _gradientKey = (_look, height);
            }
            _look.Paint(canvas, width, height, _gradient);
            return;
        }
        _tint.Apply(s_paint, Color, Opacity);
        if (_slot.Fetch(canvas, _look, default, width, height, out SKRect area, out SKSamplingOptions sampling) is { } image)
            Resampler.Draw(canvas, image, area, sampling, s_paint, Color);
    }

    protected internal override void OnDestroyed()
    {
        _tint.Dispose();
        _gradient?.Dispose();
    }
}
