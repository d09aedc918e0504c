// What lies behind the controls: the night, turning rays, glints, and the ends of ribbons.
namespace Orvel.Ui.Kit;

internal static class Scenery
{
    private static readonly Color[] s_sky = [new(0xFF3A1D8F), new(0xFF24136B), new(0xFF120A3D)];
    private static readonly Color[] s_halo = [new(0x8CA35BFF), new(0x2E6F3BFF), new(0x006F3BFF)];

    /// <summary>Fills any window: the light comes from a point in its upper part.</summary>
    public static Picture Night { get; } = Picture.From(1080, 1920, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        using (paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, height), s_sky, [0, 0.45f, 1], SKShaderTileMode.Clamp))
            canvas.DrawRect(0, 0, width, height, paint);
        paint.Shader = null;
        paint.Color = SKColors.White.WithAlpha(7);
        var light = new SKPoint(width / 2, 0.29f * height);
        using (SKPath rays = RayPath(12, width + height, 15))
        {
            canvas.Save();
            canvas.Translate(light.X, light.Y);
            canvas.DrawPath(rays, paint);
            canvas.Restore();
        }
        paint.Color = SKColors.White;
        using (paint.Shader = SKShader.CreateRadialGradient(new SKPoint(light.X, light.Y + 60), 760, s_halo, [0, 0.5f, 1], SKShaderTileMode.Clamp))
            canvas.DrawRect(0, 0, width, height, paint);
        paint.Shader = null;
    }, "night");

    /// <summary>A piece of confetti, coloured where it is thrown.</summary>
    public static Picture Paper { get; } = Picture.From(32, 20, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawRoundRect(1, 1, width - 2, height - 2, 4, 4, paint);
    }, "paper");

    /// <summary>Wedges around the origin, so many degrees wide.</summary>
    public static SKPath RayPath(int count, float radius, float degrees)
    {
        using var path = new SKPathBuilder();
        for (int i = 0; i < count; i++)
        {
            float middle = i * MathF.Tau / count, half = degrees / 2 * MathF.PI / 180;
            path.MoveTo(0, 0);
            path.LineTo(radius * MathF.Cos(middle - half), radius * MathF.Sin(middle - half));
            path.LineTo(radius * MathF.Cos(middle + half), radius * MathF.Sin(middle + half));
            path.Close();
        }
        return path.Detach();
    }
}

/// <summary>Rays of light that turn slowly and end softly.</summary>
public sealed class Rays : Graphic
{
    // Rays that end in sight do it in steps: a true gradient costs the CPU eight times as much.
    private static readonly float[] s_softly = [1, 0.84f, 0.68f], s_endless = [1];

    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private SKPath? _path;
    private float _turn;

    public int Count { get; init; } = 16;
    public float DegreesPerSecond { get; set; } = 6;

    public override float Overflow => 0;

    protected override void OnUpdate()
    {
        if (DegreesPerSecond == 0)
            return;
        _turn = (_turn + DegreesPerSecond * Time.RealDelta) % 360;
        Changed();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        _path ??= Scenery.RayPath(Count, 1, 180f / Count);
        float[] steps = width > 3 * Units.CanvasWidth ? s_endless : s_softly;
        s_paint.Color = Color.Fade(1f / steps.Length);
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(_turn);
        float radius = 1;
        foreach (float step in steps)
        {
            canvas.Scale(step * width / 2 / radius);
            radius = step * width / 2;
            canvas.DrawPath(_path, s_paint);
        }
    }

    protected override void OnDestroyed() => _path?.Dispose();
}

/// <summary>Small stars of light that flare up one after the other, each time at another place.</summary>
public sealed class Sparkles : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };
    private static readonly SKPath s_star = Star();

    private Glint[] _glints = [];

    public int Count { get; init; } = 8;

    /// <summary>The size of the largest, in canvas units.</summary>
    public float Size { get; init; } = 56;

    protected override void OnActivated()
    {
        _glints = new Glint[Count];
        for (int i = 0; i < Count; i++)
            _glints[i] = New(Rng.Range(0f, 1f));
    }

    protected override void OnUpdate()
    {
        foreach (ref Glint glint in _glints.AsSpan())
        {
            glint.Age += Time.RealDelta / glint.Life;
            if (glint.Age >= 1)
                glint = New(0);
        }
        Changed();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        foreach (Glint glint in _glints)
        {
            float light = MathF.Sin(MathF.PI * Math.Clamp(glint.Age, 0, 1)), size = Size * glint.Size * light;
            if (size < 1)
                continue;
            canvas.Save();
            canvas.Translate(glint.Place.X * width, glint.Place.Y * height);
            canvas.RotateDegrees(30 * glint.Age);
            canvas.Scale(size / 2);
            s_paint.Color = Color.Fade(light);
            canvas.DrawPath(s_star, s_paint);
            canvas.Restore();
        }
    }

    private static Glint New(float age) => new()
    {
        Place = new Vector2(Rng.Value, Rng.Value),
        Size = Rng.Range(0.35f, 1f),
        Life = Rng.Range(0.9f, 2.2f),
        Age = age,
    };

    private static SKPath Star()
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, -1);
        path.QuadTo(0.1f, -0.1f, 1, 0);
        path.QuadTo(0.1f, 0.1f, 0, 1);
        path.QuadTo(-0.1f, 0.1f, -1, 0);
        path.QuadTo(-0.1f, -0.1f, 0, -1);
        path.Close();
        return path.Detach();
    }

    private struct Glint
    {
        public Vector2 Place;
        public float Size, Life, Age;
    }
}

/// <summary>The folded ends of a ribbon, seen left and right of its front.</summary>
internal sealed class RibbonEnds : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private SKPath? _path;
    private Vector2 _size;

    public RibbonEnds(Color color) => Color = color;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_path == null || _size != new Vector2(width, height))
        {
            _path?.Dispose();
            _size = new Vector2(width, height);
            using var path = new SKPathBuilder();
            path.MoveTo(0, 0);
            path.LineTo(width, 0);
            path.LineTo(width - 46, height / 2);
            path.LineTo(width, height);
            path.LineTo(0, height);
            path.LineTo(46, height / 2);
            path.Close();
            _path = path.Detach();
        }
        s_paint.Color = Color;
        canvas.DrawPath(_path, s_paint);
    }

    protected override void OnDestroyed() => _path?.Dispose();
}
