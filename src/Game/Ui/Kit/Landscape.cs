// Paints and animates parts of a game's background, such as stars, hills and trees.
namespace Orvel.Ui.Kit;

public static class Landscape
{
    /// <summary>Fills the area with colours from top to bottom.</summary>
    /// <param name="stops">Colour positions, 0 (top) to 1 (bottom).</param>
    public static void Sky(SKCanvas canvas, float width, float height, float[] stops, params Color[] colors)
    {
        using SKShader shades = SKShader.CreateLinearGradient(default, new SKPoint(0, height), colors, stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shades };
        canvas.DrawRect(0, 0, width, height, paint);
    }

    /// <summary>Draws a soft light around a point.</summary>
    public static void Glow(SKCanvas canvas, float x, float y, float radius, Color color)
    {
        using SKShader shades = SKShader.CreateRadialGradient(
            new SKPoint(x, y), radius, [color, color.Fade(0.3f), color.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shades };
        canvas.DrawRect(x - radius, y - radius, 2 * radius, 2 * radius, paint);
    }

    /// <summary>Draws stars of several sizes; the same seed gives the same sky.</summary>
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

    /// <summary>Draws soft hills, and fills everything below them.</summary>
    /// <param name="haze">Light on the hilltops; violet by default.</param>
    public static void Hills(SKCanvas canvas, float width, float top, float bottom, float rise, float length, Color color, float shift = 0, Color? haze = null)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, bottom);
        for (float x = 0; x <= width + 20; x += 20)
        {
            float wave = (x - width / 2) / length + shift;
            path.LineTo(x, top - rise * (0.6f * MathF.Sin(wave * MathF.Tau) + 0.4f * MathF.Sin(wave * 2.3f * MathF.Tau + 1)));
        }
        path.LineTo(width + 20, bottom);
        path.Close();
        using SKPath hills = path.Detach();
        using SKShader shades = SKShader.CreateLinearGradient(
            new SKPoint(0, top - rise), new SKPoint(0, bottom), [color.Mix(haze ?? new(0xFF8A5CFF), 0.16f), color], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shades };
        canvas.DrawPath(hills, paint);
    }

    /// <summary>Draws a full moon with its halo, in warm colours by default.</summary>
    public static void Moon(SKCanvas canvas, float x, float y, float radius, Color halo, Color? face = null, Color? craters = null)
    {
        Glow(canvas, x, y, 3.25f * radius, halo);
        canvas.Disc(x, y, radius, face ?? new(0xFFFFEFC8));
        Color dark = craters ?? new(0xFFF2D6B0);
        (float X, float Y, float Size)[] spots = [(0.37f, 0.28f, 0.26f), (-0.33f, -0.35f, 0.16f), (-0.24f, 0.48f, 0.12f), (0.48f, -0.37f, 0.1f)];
        foreach ((float spotX, float spotY, float size) in spots)
            canvas.Disc(x + spotX * radius, y + spotY * radius, size * radius, dark);
    }

    /// <summary>Draws a round tree standing on a point, 250 high at size 1.</summary>
    public static void Tree(SKCanvas canvas, float x, float y, float size, Color trunk, Color leaves, Color litLeaves)
    {
        canvas.Box(x - 9 * size, y - 90 * size, 18 * size, 90 * size, trunk, 5);
        canvas.Disc(x - 46 * size, y - 120 * size, 52 * size, leaves);
        canvas.Disc(x + 46 * size, y - 124 * size, 54 * size, leaves);
        canvas.Disc(x, y - 180 * size, 66 * size, leaves);
        canvas.Disc(x - 16 * size, y - 196 * size, 44 * size, litLeaves);
    }

    /// <summary>Draws a street lamp standing on a point, 230 high at size 1.</summary>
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

    /// <summary>Draws a string of lights that sags between two points.</summary>
    public static void Bulbs(SKCanvas canvas, (float X, float Y) from, (float X, float Y) to, Color light, int count = 7)
    {
        for (int i = 1; i <= count; i++)
        {
            float progress = i / (count + 1f);
            float x = from.X + (to.X - from.X) * progress;
            float y = from.Y + (to.Y - from.Y) * progress + 150 * progress * (1 - progress);
            canvas.Disc(x, y, 13, light.Fade(0.2f));
            canvas.Disc(x, y, 5, light);
        }
    }

    /// <summary>A cloud in one colour, lighter on top.</summary>
    public static Picture Cloud(Color color) => Picture.From(400, 150, (canvas, width, height) =>
    {
        canvas.Scale(width / 400, height / 150);
        using SKShader shades = SKShader.CreateLinearGradient(
            default, new SKPoint(0, 150), [color.Mix(SKColors.White, 0.25f), color.Fade(0.15f)], SKShaderTileMode.Clamp);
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

    /// <summary>Lets the object drift sideways, and wrap around at its parent's edges.</summary>
    public static SceneObject Drifting(this SceneObject obj, float unitsPerSecond)
    {
        obj.Add(new Drift(unitsPerSecond));
        return obj;
    }

    /// <summary>Lets the object swing about a pivot.</summary>
    /// <param name="seconds">Duration of one swing from side to side.</param>
    public static SceneObject Swinging(this SceneObject obj, Vector2 pivot, float degrees, float seconds)
    {
        obj.Pivot = pivot;
        return obj.With(new Animations.LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = degrees, Duration = seconds });
    }

    private sealed class Drift(float speed) : Component
    {
        protected override void OnUpdate()
        {
            float edge = (Object.Parent!.Width + Object.Width) / 2;
            float x = Object.Position.X + speed * Time.RealDelta;
            if (x > edge)
                x = -edge;
            else if (x < -edge)
                x = edge;
            Object.Position = Object.Position with { X = x };
        }
    }
}
