// The leaderboard's background: an arena at night, with a full crowd under floodlights.
namespace Orvel.Meta.Leaderboards;

/// <summary>
/// Paints the whole scene into one picture, which Build stretches over the background and covers
/// with moving sparkles. Paint works from back to front: sky, lamp masts, seven tiers of
/// spectators, floor, light beams and prizes, so each layer hides the lower ends of the one behind.
/// Masts and tiers follow the same curve, StandsOffset, and must be changed together. The crowd
/// comes from seeded random numbers and looks the same each time it is painted.
/// </summary>
internal static class Arena
{
    private const float StandsTop = 470, Floor = 900;
    private const int Tiers = 7;

    private static readonly Color[] s_colors = [new(0xFFFF5D6C), new(0xFFFFD84D), new(0xFF4BC8FF), new(0xFF5FE36A), new(0xFFFF8FE0), new(0xFFFFFFFF)];
    private static readonly float[] s_floodlights = [-1900, -1150, -470, 470, 1150, 1900];
    /// <summary>
    /// Keep this below s_colors and s_floodlights: static fields are initialized in textual order,
    /// and Paint reads both arrays.
    /// </summary>
    private static readonly Picture s_picture = Picture.From(Units.CanvasWidth, Units.CanvasHeight, Paint, "arena");

    public static SceneObject Build() => new SceneObject("Arena") { Components = { new Image(s_picture) { KeepAspect = false, RendersInBackground = true } } }
        .With(new SceneObject("Flashes") { Size = new Vector2(3400, 360), Components = { new Sparkles { Count = 14, Size = 30 } } }.Top(StandsTop - 60));

    private static void Paint(SKCanvas canvas, float width, float height)
    {
        Landscape.Sky(canvas, width, height, [0, 0.14f, 0.3f], new(0xFF150B4F), new(0xFF33198F), new(0xFF7B36B8));
        Landscape.Stars(canvas, width, StandsTop, (int)(width / 14), 3);
        using var paint = new SKPaint { IsAntialias = true };
        // Moves x = 0 to the middle for all that follows. The sky and stars count from the left
        // edge, so they come first.
        canvas.Translate(width / 2, 0);
        // A mast ends 190 below the upper edge of the stands, and the tiers painted next hide its
        // foot.
        foreach (float x in s_floodlights)
            canvas.Box(x - 8, LampHeight(x), 16, 400, new(0xFF2A1670));
        for (int tier = 0; tier < Tiers; tier++)
            PaintTier(canvas, width / 2, tier);
        PaintFloor(canvas, paint, width / 2, height);
        foreach (float x in s_floodlights)
            PaintFloodlight(canvas, paint, x, LampHeight(x));
        PaintPrizes(canvas, -1);
        PaintPrizes(canvas, 1);
        Landscape.Glow(canvas, 0, 480, 430, new(0xA6FFC85A));
    }

    // Vertical offset of the stands at a horizontal distance from the centre: they curve up towards both sides.
    private static float StandsOffset(float x) => -150 * (1 - MathF.Exp(-x * x / 1_200_000));

    /// <summary>
    /// Lamps hang 210 above the stands' edge: at x = 470 the offset is about -25, which gives 470 -
    /// 25 - 210 = 235. Further out they hang higher.
    /// </summary>
    private static float LampHeight(float x) => StandsTop + StandsOffset(x) - 210;

    /// <summary>
    /// Draws one row of spectators, then the ground that covers their lower halves. From the back
    /// tier (near = 0) to the front one (near = 1), figures grow from 11 to 16 and the curve
    /// flattens to a straight line.
    /// </summary>
    private static void PaintTier(SKCanvas canvas, float halfWidth, int tier)
    {
        float near = tier / (Tiers - 1f);
        float top = StandsTop + 56 * tier;
        float size = 11 + 5 * near;
        Color ground = new Color(0xFF4B2AA0).Mix(new(0xFF25136B), near);
        int count = (int)(halfWidth / (2.7f * size)) + 2;
        for (int i = -count; i <= count; i++)
        {
            // Gives each spectator a seed of its own within the tier: i = 2 adds 30 and i = -2
            // adds 26, so the two sides don't mirror each other. Changing the order of the random
            // calls below changes the crowd.
            var random = new Random(1000 * tier + i * i * 7 + i);
            float x = (i + 0.5f * (tier % 2)) * 2.7f * size;
            float y = Y(x) - size * (0.3f + 0.6f * random.NextSingle());
            canvas.Oval(x, y + size, 1.15f * size, 1.3f * size, s_colors[random.Next(s_colors.Length)].Mix(ground, 0.62f));
            canvas.Disc(x, y - 0.8f * size, 0.72f * size, new Color(0xFFFFC9A8).Mix(ground, 0.5f + 0.25f * random.NextSingle()));
        }
        // Paints the ground twice, the second time 6 lower, which leaves a light strip along the
        // tier's edge.
        foreach ((float down, Color color) in new[] { (0f, ground.Mix(SKColors.White, 0.16f)), (6, ground) })
        {
            IEnumerable<(float, float)> edge = Enumerable.Range(-20, 41).Select(i => (i * halfWidth / 20, Y(i * halfWidth / 20) + down + 8));
            canvas.Polygon(color, [.. edge, (halfWidth, Floor), (-halfWidth, Floor)]);
        }

        float Y(float x) => top + StandsOffset(x) * (1 - near);
    }

    /// <summary>
    /// Shares its paint with PaintFloodlight. Both set the colour to opaque white for a gradient,
    /// since the paint's alpha also scales a shader, and clear the shader before it is disposed.
    /// </summary>
    private static void PaintFloor(SKCanvas canvas, SKPaint paint, float halfWidth, float height)
    {
        var top = new SKPoint(0, Floor);
        var bottom = new SKPoint(0, height);
        using SKShader shade = SKShader.CreateLinearGradient(top, bottom, [new(0xFF4A28A8), Look.Night], SKShaderTileMode.Clamp);
        (paint.Color, paint.Shader) = (SKColors.White, shade);
        canvas.DrawRect(-halfWidth, Floor, 2 * halfWidth, height, paint);
        (paint.Color, paint.Shader) = (new(0x10FFFFFF), null);
        // Stripes widen from 180 at the back to 420 at the front, which gives the floor its depth:
        // i = 2 runs from 360-540 to 840-1260.
        for (int i = -14; i < 14; i += 2)
            canvas.DrawPolygon(paint, (180 * i, Floor), (180 * (i + 1), Floor), (420 * (i + 1), height), (420 * i, height));
        canvas.Box(-halfWidth, Floor - 66, 2 * halfWidth, 8, new(0xFFE0A62A));
        for (int i = -(int)(halfWidth / 64) - 1; i < halfWidth / 64; i++)
        {
            // The remainder of 5 leaves out the sixth colour, white.
            Color color = s_colors[Math.Abs(i) % 5].Mix(Look.Ink, 0.25f);
            canvas.Polygon(color, (64 * i + 4, Floor - 58), (64 * i + 60, Floor - 58), (64 * i + 32, Floor - 8));
        }
    }

    private static void PaintFloodlight(SKCanvas canvas, SKPaint paint, float x, float y)
    {
        // Turns the beam 380 towards the middle: a lamp at 470 aims at 90, one at -1900 at -1520.
        float aim = x - Math.Sign(x) * 380;
        var lamps = new SKPoint(x, y);
        var target = new SKPoint(aim, Floor + 150);
        using SKShader beam = SKShader.CreateLinearGradient(lamps, target, [new(0x66FFF2C4), new(0x00FFF2C4)], SKShaderTileMode.Clamp);
        (paint.Color, paint.Shader) = (SKColors.White, beam);
        // The beam reaches 150 below the gradient's target, where it is already transparent, so
        // its lower edge can't be seen.
        canvas.DrawPolygon(paint, (x - 40, y), (x + 40, y), (aim + 260, Floor + 300), (aim - 260, Floor + 300));
        (paint.Color, paint.Shader) = (new(0xFF2A1670), null);
        canvas.DrawRoundRect(x - 56, y - 38, 112, 76, 18, 18, paint);
        Landscape.Glow(canvas, x, y, 150, new(0x80FFF2C4));
        for (int lamp = 0; lamp < 6; lamp++)
            canvas.Disc(x - 32 + 32 * (lamp % 3), y - 16 + 32 * (lamp / 3), 12, new(0xFFFFF8DC));
    }

    /// <summary>
    /// Paints a small group further back, then a larger one nearer. Offsets grow with the scale, so
    /// cup and gems keep their arrangement.
    /// </summary>
    private static void PaintPrizes(SKCanvas canvas, int side)
    {
        foreach ((float x, float y, float scale) in new[] { (1720f, 1260f, 1.3f), (1080, 1560, 2.3f) })
        {
            Landscape.Glow(canvas, side * x, y - 130 * scale, 210 * scale, new(0x59FFC85A));
            canvas.DrawStanding(Picture.Named("Leaderboards/cup"), side * x, y, scale);
            canvas.DrawStanding(Picture.Named("gems-3"), side * x - 105 * scale, y + 24 * scale, 0.8f * scale);
            canvas.DrawStanding(Picture.Named("gems-2"), side * x + 105 * scale, y + 30 * scale, 0.7f * scale);
        }
    }
}
