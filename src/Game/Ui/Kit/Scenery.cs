// Pictures that the kit draws itself: the default background, confetti, and the folded ends of ribbons.
namespace Orvel.Ui.Kit;

internal static class Scenery
{
    private static readonly Color[] s_sky = [new(0xFF3A1D8F), new(0xFF24136B), new(0xFF120A3D)];
    private static readonly Color[] s_halo = [new(0x8CA35BFF), new(0x2E6F3BFF), new(0x006F3BFF)];

    /// <summary>The default background, for a window of any size.</summary>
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

    /// <summary>A piece of confetti, white so that it can be tinted.</summary>
    public static Picture Paper { get; } = Picture.From(32, 20, static (canvas, width, height) =>
    {
        canvas.Box(1, 1, width - 2, height - 2, SKColors.White, 4);
    }, "paper");

    /// <summary>A path of wedges that spread from the origin like rays of light.</summary>
    /// <param name="degrees">Width of each wedge.</param>
    public static SKPath RayPath(int count, float radius, float degrees)
    {
        using var path = new SKPathBuilder();
        for (int i = 0; i < count; i++)
        {
            float middle = i * MathF.Tau / count;
            float halfAngle = degrees / 2 * MathF.PI / 180;
            path.MoveTo(0, 0);
            path.LineTo(radius * MathF.Cos(middle - halfAngle), radius * MathF.Sin(middle - halfAngle));
            path.LineTo(radius * MathF.Cos(middle + halfAngle), radius * MathF.Sin(middle + halfAngle));
            path.Close();
        }
        return path.Detach();
    }
}

/// <summary>The folded ends of a ribbon, visible to the left and right of its front.</summary>
internal sealed class RibbonEnds : Graphic
{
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
        canvas.Fill(_path, Color);
    }

    protected override void OnDestroyed() => _path?.Dispose();
}
