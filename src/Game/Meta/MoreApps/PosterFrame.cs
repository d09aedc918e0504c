// Draws the golden frame around every poster, and the lights that run along it.
namespace Orvel.Meta.MoreApps;

/// <summary>
/// Frames a poster by painting gold plates, then the poster itself clipped to the rounded opening,
/// while the bulbs run as a separate scene object. Both work in units of Size, 812 x 988, where
/// s_outer is the outer edge of the gold and s_sockets holds the bulb positions. The painted
/// sockets and the glowing bulbs therefore meet only if Bulbs lies exactly over a framed picture
/// shown at that size.
/// </summary>
internal static class PosterFrame
{
    private const float Border = 26, Radius = 58, Outside = 28;

    /// <summary>Size of a framed poster with its shadow.</summary>
    public static readonly Vector2 Size = new Vector2(704, 880) + new Vector2(2 * (Border + Outside));

    /// <summary>
    /// Static fields are set from top to bottom, so s_outer and s_sockets have no values yet here;
    /// the drawing callbacks read them and must run only later.
    /// </summary>
    public static readonly Picture Empty = Around(Picture.From(800, 1000, static (canvas, width, height) =>
    {
        Landscape.Sky(canvas, width, height, [0, 1], new Color(0xFF3A1D8F), Look.Night);
        Landscape.Glow(canvas, width / 2, 0.38f * height, 0.55f * width, new(0xB3A35BFF));
    }));

    private static readonly SKRect s_outer = new(Outside, Outside, Size.X - Outside, Size.Y - Outside);
    /// <summary>
    /// Has to stay below s_outer, which FindSockets reads.
    /// </summary>
    private static readonly SKPoint[] s_sockets = FindSockets();

    /// <summary>Draws a poster with its frame as one picture.</summary>
    public static Picture Around(Picture poster) => Picture.From(Size.X, Size.Y, (canvas, width, height) =>
    {
        canvas.Scale(width / Size.X, height / Size.Y);
        SKRect inner = SKRect.Inflate(s_outer, -Border, -Border);
        PaintFrame(canvas);
        using var opening = new SKRoundRect(inner, Radius - Border);
        // Clips only after the frame is painted, as the clip would cut the frame away. The opening
        // is 704 x 880, with corners of 58 - 26 = 32.
        canvas.ClipRoundRect(opening, antialias: true);
        canvas.Translate(inner.Left, inner.Top);
        poster.Paint(canvas, inner.Width, inner.Height);
        canvas.Translate(0, inner.Height - 230);
        Landscape.Sky(canvas, inner.Width, 230, [0, 0.55f, 1], Look.Night.WithAlpha(0), Look.Night.Fade(0.55f), Look.Night.Fade(0.8f));
    }, "poster");

    public static SceneObject Bulbs() => new("Bulbs") { Size = Size, Components = { new RunningLights() } };

    private static void PaintFrame(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        Plate(22, 10, Look.Scrim.WithAlpha(36));
        Plate(12, 14, Look.Scrim.WithAlpha(60));
        Plate(4, 10, new(0xFF7A3D00));
        Plate(4, 0, new(0xFF9A5200));
        Color[] gold = [new(0xFFFFE680), new(0xFFFFC52E), new(0xFFF08C0A)];
        using (paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0.4f * Size.X, Size.Y), gold, SKShaderTileMode.Clamp))
            Plate(0, 0, SKColors.White);
        // The shader is disposed by now, and while set it would override the colors used below.
        paint.Shader = null;
        // Reaches 4 units beyond the opening, so a dark lip stays visible around the poster, with
        // 22 units of gold outside it.
        Plate(4 - Border, 0, new(0xFF7A3D00));
        paint.Color = new(0xFFC87400);
        foreach (SKPoint socket in s_sockets)
            canvas.DrawCircle(socket, 7.5f, paint);

        void Plate(float larger, float down, Color color)
        {
            SKRect area = SKRect.Inflate(s_outer, larger, larger);
            // Limits the shift so that the plate ends inside the picture: 22 larger and 10 down
            // becomes 28 - 22 = 6 down, and the bottom edge is at 960 + 22 + 6 = 988.
            area.Offset(0, Math.Min(down, Outside - larger));
            paint.Color = color;
            canvas.DrawRoundRect(area, Radius + larger, Radius + larger, paint);
        }
    }

    // Positions of the light bulbs, evenly spaced along the frame.
    private static SKPoint[] FindSockets()
    {
        const int Count = 48;
        // 11 units, the middle of the 22 units of visible gold.
        const float Inset = Border / 2 - 2;
        using var builder = new SKPathBuilder();
        using var line = new SKRoundRect(SKRect.Inflate(s_outer, -Inset, -Inset), Radius - Inset);
        builder.AddRoundRect(line);
        using SKPath path = builder.Detach();
        using var outline = new SKPathMeasure(path);
        // The outline is closed, so the last bulb stops one step before the full length, where it
        // would cover the first.
        return [.. Enumerable.Range(0, Count).Select(i => outline.GetPosition(i * outline.Length / Count))];
    }

    private sealed class RunningLights : Graphic
    {
        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            float phase = (float)(Time.Real * 1.2 % 1);
            for (int i = 0; i < s_sockets.Length; i++)
            {
                // Every fourth bulb shines alike. At phase 0 bulbs 0, 4, 8 are brightest, at 0.25
                // bulbs 1, 5, 9, so the light moves on 4.8 bulbs a second. 48 is a multiple of 4,
                // which hides the seam.
                float light = Math.Max(0, MathF.Cos(MathF.Tau * (phase - i / 4f)));
                if (light > 0.05f)
                    canvas.Disc(s_sockets[i].X, s_sockets[i].Y, 10 + 8 * light, new Color(0xFFFFF3B0).Fade(0.4f * light));
                canvas.Disc(s_sockets[i].X, s_sockets[i].Y, 5.5f + 2.5f * light, new Color(0xFFFFE9A0).Mix(SKColors.White, light));
            }
        }
    }
}
