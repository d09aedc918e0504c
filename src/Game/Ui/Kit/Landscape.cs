// What worlds are painted of: stars, hills, clouds. Every game puts them together in its own colours.
namespace Orvel.Ui.Kit;

public static class Landscape
{
    /// <summary>Fills the area from top to bottom with these colours.</summary>
    public static void Sky(SKCanvas canvas, float width, float height, float[] at, params Color[] colors)
    {
        using SKShader shades = SKShader.CreateLinearGradient(default, new SKPoint(0, height), colors, at, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shades };
        canvas.DrawRect(0, 0, width, height, paint);
    }

    /// <summary>A soft light around a point.</summary>
    public static void Glow(SKCanvas canvas, float x, float y, float radius, Color color)
    {
        using SKShader shades = SKShader.CreateRadialGradient(new SKPoint(x, y), radius, [color, color.Fade(0.3f), color.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shades };
        canvas.DrawRect(x - radius, y - radius, 2 * radius, 2 * radius, paint);
    }

    /// <summary>Stars of several sizes, denser towards the top; the same seed gives the same sky.</summary>
    public static void Stars(SKCanvas canvas, float width, float height, int count, int seed = 1)
    {
        var random = new Random(seed);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < count; i++)
        {
            float x = random.NextSingle() * width, y = MathF.Pow(random.NextSingle(), 1.4f) * height, size = 1.2f + 2.6f * MathF.Pow(random.NextSingle(), 3);
            paint.Color = SKColors.White.Fade((0.25f + 0.65f * random.NextSingle()) * (1 - 0.7f * y / height));
            canvas.DrawCircle(x, y, size, paint);
        }
    }

    /// <summary>A row of soft hills: their tops lie around a height, everything below is filled.</summary>
    public static void Hills(SKCanvas canvas, float width, float top, float bottom, float rise, float length, Color color, float shift = 0)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, bottom);
        for (float x = 0; x <= width + 20; x += 20)
        {
            float at = (x - width / 2) / length + shift;
            path.LineTo(x, top - rise * (0.6f * MathF.Sin(at * MathF.Tau) + 0.4f * MathF.Sin(at * 2.3f * MathF.Tau + 1)));
        }
        path.LineTo(width + 20, bottom);
        path.Close();
        using SKPath hills = path.Detach();
        using SKShader shades = SKShader.CreateLinearGradient(new SKPoint(0, top - rise), new SKPoint(0, bottom), [color.Mix(new(0xFF8A5CFF), 0.16f), color], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shades };
        canvas.DrawPath(hills, paint);
    }

    /// <summary>A cloud in one colour, lighter on top.</summary>
    public static Picture Cloud(Color color) => Picture.From(400, 150, (canvas, width, height) =>
    {
        canvas.Scale(width / 400, height / 150);
        using SKShader shades = SKShader.CreateLinearGradient(default, new SKPoint(0, 150), [color.Mix(SKColors.White, 0.25f), color.Fade(0.15f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shades };
        using var path = new SKPathBuilder();
        path.AddRoundRect(new SKRoundRect(new SKRect(10, 90, 390, 146), 28));
        using SKPath body = path.Detach();
        SKPath whole = body;
        foreach ((float x, float y, float radius) in new[] { (110f, 88f, 48f), (190f, 66f, 62f), (276f, 84f, 50f) })
        {
            using var puff = new SKPathBuilder();
            puff.AddCircle(x, y, radius);
            using SKPath circle = puff.Detach();
            SKPath next = whole.Op(circle, SKPathOp.Union);
            if (whole != body)
                whole.Dispose();
            whole = next;
        }
        canvas.DrawPath(whole, paint);
        whole.Dispose();
    }, "cloud");

    /// <summary>Lets an object drift sideways across its parent and come back in on the other side.</summary>
    public static SceneObject Drifting(this SceneObject one, float unitsPerSecond)
    {
        one.Add(new Drift(unitsPerSecond));
        return one;
    }

    private sealed class Drift(float speed) : Component
    {
        protected override void OnUpdate()
        {
            float room = (Object.Parent!.Width + Object.Width) / 2, x = Object.Position.X + speed * Time.RealDelta;
            Object.Position = Object.Position with { X = x > room ? -room : x < -room ? room : x };
        }
    }
}
