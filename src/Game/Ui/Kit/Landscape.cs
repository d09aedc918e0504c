// What worlds are painted of: stars, moon, hills, clouds, trees, lamps. Every game puts them together in its own colours.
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
        for (int i = 0; i < count; i++)
        {
            float x = random.NextSingle() * width;
            float y = MathF.Pow(random.NextSingle(), 1.4f) * height;
            float size = 1.2f + 2.6f * MathF.Pow(random.NextSingle(), 3);
            canvas.Disc(x, y, size, SKColors.White.Fade((0.25f + 0.65f * random.NextSingle()) * (1 - 0.7f * y / height)));
        }
    }

    /// <summary>A row of soft hills: their tops lie around a height, everything below is filled.</summary>
    /// <param name="haze">The light of the sky on their tops; that of a violet night without one.</param>
    public static void Hills(SKCanvas canvas, float width, float top, float bottom, float rise, float length, Color color, float shift = 0, Color? haze = null)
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
        using SKShader shades = SKShader.CreateLinearGradient(new SKPoint(0, top - rise), new SKPoint(0, bottom), [color.Mix(haze ?? new(0xFF8A5CFF), 0.16f), color], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shades };
        canvas.DrawPath(hills, paint);
    }

    /// <summary>A full moon in its halo, a warm one unless it gets other colours.</summary>
    public static void Moon(SKCanvas canvas, float x, float y, float radius, Color halo, Color? face = null, Color? craters = null)
    {
        Glow(canvas, x, y, 3.25f * radius, halo);
        canvas.Disc(x, y, radius, face ?? new(0xFFFFEFC8));
        Color dark = craters ?? new(0xFFF2D6B0);
        foreach ((float right, float down, float size) in new[] { (0.37f, 0.28f, 0.26f), (-0.33f, -0.35f, 0.16f), (-0.24f, 0.48f, 0.12f), (0.48f, -0.37f, 0.1f) })
            canvas.Disc(x + right * radius, y + down * radius, size * radius, dark);
    }

    /// <summary>A round tree that stands on a point; at the size 1 it is 250 high.</summary>
    public static void Tree(SKCanvas canvas, float x, float y, float size, Color trunk, Color leaves, Color litLeaves)
    {
        canvas.Box(x - 9 * size, y - 90 * size, 18 * size, 90 * size, trunk, 5);
        canvas.Disc(x - 46 * size, y - 120 * size, 52 * size, leaves);
        canvas.Disc(x + 46 * size, y - 124 * size, 54 * size, leaves);
        canvas.Disc(x, y - 180 * size, 66 * size, leaves);
        canvas.Disc(x - 16 * size, y - 196 * size, 44 * size, litLeaves);
    }

    /// <summary>A street lamp that stands on a point, in its pool of light; at the size 1 it is 230 high.</summary>
    public static void Lamp(SKCanvas canvas, float x, float y, float size, Color post, Color light)
    {
        float top = y - 210 * size;
        Glow(canvas, x, top, 170 * size, light.Fade(0.5f));
        canvas.Save();
        canvas.Scale(1, 0.23f, x, y);
        Glow(canvas, x, y, 170 * size, light.Fade(0.26f));
        canvas.Restore();
        canvas.Box(x - 5 * size, top, 10 * size, y - top, post, 4);
        canvas.Box(x - 16 * size, y - 8 * size, 32 * size, 10 * size, post, 4);
        canvas.Disc(x, top, 19 * size, light.Mix(SKColors.White, 0.4f));
    }

    /// <summary>A chain of lights that sags between two points.</summary>
    public static void Bulbs(SKCanvas canvas, (float X, float Y) from, (float X, float Y) to, Color light, int count = 7)
    {
        for (int i = 1; i <= count; i++)
        {
            float part = i / (count + 1f);
            float x = from.X + (to.X - from.X) * part;
            float y = from.Y + (to.Y - from.Y) * part + 150 * part * (1 - part);
            canvas.Disc(x, y, 13, light.Fade(0.2f));
            canvas.Disc(x, y, 5, light);
        }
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

    /// <summary>Lets an object swing about a point of its own, so many seconds from one side to the other.</summary>
    public static SceneObject Swinging(this SceneObject one, Vector2 pivot, float degrees, float seconds)
    {
        one.Pivot = pivot;
        return one.With(new Animations.LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = degrees, Duration = seconds });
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
