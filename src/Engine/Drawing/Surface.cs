// Panels, wells and control faces: a rounded, shaded shape, drawn once with its shadow and shown as an image.
namespace Orvel.Engine.Drawing;

public enum Gloss
{
    None,

    /// <summary>Light over the upper part, ending in a curve: buttons.</summary>
    Curve,

    /// <summary>A narrow light strip below the upper edge: small tiles, bars, ribbons.</summary>
    Strip,
}

/// <summary>How a surface is made. Equal looks of one size share one image.</summary>
public sealed record SurfaceLook : IRasterSource
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    public Color Top { get; init; } = SKColors.White;
    public Color Bottom { get; init; } = SKColors.White;

    /// <summary>A third colour between the two, at <see cref="MiddleAt"/> of the height.</summary>
    public Color? Middle { get; init; }

    public float MiddleAt { get; init; } = 0.5f;

    /// <summary>The corners' radius; half the height or more makes a pill or a circle.</summary>
    public float Radius { get; init; } = 32;

    /// <summary>A line just inside the edge.</summary>
    public Color Rim { get; init; }

    public float RimWidth { get; init; } = 3;

    /// <summary>From the edge to the outer side of the rim.</summary>
    public float RimInset { get; init; } = 1;

    /// <summary>The darker body below the face, seen for this many units.</summary>
    public float Depth { get; init; }

    public Color Base { get; init; }

    public Gloss Gloss { get; init; }
    public float GlossAlpha { get; init; } = 0.22f;

    /// <summary>How dark the soft shadow is; 0 for none.</summary>
    public float Shadow { get; init; }

    public float ShadowDrop { get; init; } = 10;
    public float ShadowBlur { get; init; } = 12;

    /// <summary>A soft light around the shape in this colour.</summary>
    public Color Glow { get; init; }

    public float GlowSize { get; init; } = 16;

    /// <summary>One flat colour.</summary>
    public static SurfaceLook Plain(Color color, float radius = 0) => new() { Top = color, Bottom = color, Radius = radius };

    /// <summary>The face alone, for a control whose face moves.</summary>
    public SurfaceLook Face() => this with { Depth = 0, Shadow = 0 };

    /// <summary>What stays when the face moves: the body and the shadow.</summary>
    public SurfaceLook Body() => this with { Top = default, Middle = null, Bottom = default, Gloss = Gloss.None, Rim = default };

    float IRasterSource.Overflow => Overflow;

    /// <summary>One colour from edge to edge: needs no image.</summary>
    internal bool IsFlat => Top == Bottom && Middle == null && Radius == 0 && Rim.Alpha == 0 && Gloss == Gloss.None && Overflow == 0;

    internal float Overflow => Math.Max(
        Math.Max(Depth, Shadow > 0 ? Depth + ShadowDrop + 2.6f * ShadowBlur : 0),
        Glow.Alpha > 0 ? 2.8f * GlowSize : 0);

    void IRasterSource.PaintOnce(SKCanvas canvas, float width, float height)
    {
        using SKShader shades = CreateGradient(height);
        Paint(canvas, width, height, shades);
    }

    internal void Paint(SKCanvas canvas, float width, float height, SKShader shades)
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
            canvas.DrawRoundRect(Moved(face, Depth + ShadowDrop), radius, radius, paint);
            paint.MaskFilter = null;
        }
        if (Depth > 0)
        {
            paint.Color = Base;
            canvas.DrawRoundRect(Moved(face, Depth), radius, radius, paint);
        }

        paint.Color = SKColors.Black;
        paint.Shader = shades;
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
            float strip = Math.Max(8, 0.24f * height);
            canvas.DrawRoundRect(SKRect.Create(inset, top, width - 2 * inset, strip), strip / 2, strip / 2, paint);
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

    private static SKRect Moved(SKRect rect, float down) => SKRect.Create(rect.Left, rect.Top + down, rect.Width, rect.Height);
}

public sealed class Surface : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private SurfaceLook _look = new();
    private RasterSlot _slot;
    private Tint _tint;
    private Vector2 _lastSize;
    private SKShader? _shades;
    private (SurfaceLook, float) _shadesOf;

    public Surface() { }

    public Surface(SurfaceLook look) => _look = look;

    public SurfaceLook Look { get => _look; set => Set(ref _look, value); }

    /// <inheritdoc cref="Image.RendersInBackground"/>
    public bool RendersInBackground { get => _slot.RendersInBackground; set => _slot.RendersInBackground = value; }

    public override float Overflow => _look.Overflow + 2;
    protected internal override bool FadesItself => true;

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
        bool resizing = _lastSize != size && _lastSize != Vector2.Zero;
        _lastSize = size;
        if (resizing && Opacity >= 1 && Color == SKColors.White)
        {
            // On its way to another size: an image of every step would serve one frame only.
            if (_shades == null || _shadesOf != (_look, height))
            {
                _shades?.Dispose();
                (_shades, _shadesOf) = (_look.CreateGradient(height), (_look, height));
            }
            _look.Paint(canvas, width, height, _shades);
            return;
        }
        _tint.Apply(s_paint, Color, Opacity);
        if (_slot.Fetch(canvas, _look, default, width, height, out SKRect area, out SKSamplingOptions sampling) is { } image)
            Resampler.Draw(canvas, image, area, sampling, s_paint, Color);
    }

    protected internal override void OnDestroyed()
    {
        _tint.Dispose();
        _shades?.Dispose();
    }
}
