// Paints the static parts of the lake: sky, northern lights, mountains, shore, ice and water.
namespace Orvel.Games.Nerve.IceFishing;

/// <summary>
/// Draws the lake's still pictures with code, from shapes, gradients and named drawings. PaintSky
/// and the two light painters each fill a picture of their own, while PaintLand paints everything
/// from the mountains down to the lake bed. PaintLand first moves the origin to the middle of the
/// ice's front edge, and its helpers rely on that: x runs from -halfWidth to halfWidth, and
/// negative y is above the edge. Layers go from back to front, so the order of calls decides what
/// covers what. Variation comes from Noise, which depends only on an index.
/// </summary>
internal static class LakeArt
{
    /// <summary>Height of mountains, shore and ice; below them is water.</summary>
    public const float LandHeight = 460;

    /// <summary>
    /// Shore is the y of the ice's far edge, 150 above its front edge; Thickness is the rough
    /// height of the front face below it.
    /// </summary>
    private const float Shore = -150, Thickness = 76;

    public static void PaintSky(SKCanvas canvas, float width, float height)
    {
        Landscape.Sky(canvas, width, height, [0, 0.16f, 0.34f, 0.5f], new(0xFF03102A), new(0xFF06284A), new(0xFF0C5868), new(0xFF1C8C88));
        Landscape.Stars(canvas, width, 0.4f * height, (int)(width / 7), 11);
        Landscape.Moon(canvas, width / 2 - 1080, 240, 70, new(0x5590E8FF), new(0xFFF0FAFF), new(0xFFC8E0F0));
    }

    /// <summary>
    /// The margin of 130 keeps the wavy lower edge inside the picture: the waves shift it by up to
    /// 0.25 * 340 = 85, and the rays reach up to about 39 further down.
    /// </summary>
    public static void PaintGreenLights(SKCanvas canvas, float width, float height) =>
        PaintCurtain(canvas, width, height - 130, 340, new(0xFF20FF9C), new(0xFF10C8E8));

    public static void PaintPinkLights(SKCanvas canvas, float width, float height) =>
        PaintCurtain(canvas, width, height - 110, 260, new(0xFFFF4CE0), new(0xFF7A3CFF));

    // Paints northern lights as vertical rays, brightest along their wavy lower edge.
    private static void PaintCurtain(SKCanvas canvas, float width, float bottom, float rayHeight, Color low, Color high)
    {
        // The gradient is defined for a ray of height 1, from y -1 to 0.1, so that one shader
        // serves all rays; the scaling below stretches it to each ray's height.
        const float Step = 4;
        using SKShader ray = SKShader.CreateLinearGradient(new SKPoint(0, -1), new SKPoint(0, 0.1f),
            [high.Fade(0), high.Fade(0.3f), low.Fade(0.75f), low.Mix(SKColors.White, 0.4f), low.Fade(0)], [0, 0.45f, 0.78f, 0.89f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = ray };
        for (float x = -width / 2; x < width / 2; x += Step)
        {
            // The offset depends on the ray height, so the green and pink curtains (1700 and 1300)
            // fold in different places.
            float phase = x + 5 * rayHeight;
            float folds = MathF.Sin(phase / 17 + 2 * MathF.Sin(phase / 71)) * MathF.Sin(phase / 47);
            // The paint's opacity multiplies the shader's. It stays between 0.74 - 0.26 = 0.48 and
            // 1.
            paint.Color = SKColors.White.Fade(0.74f + 0.12f * folds + 0.14f * MathF.Sin(phase / 210));
            // Translate and Scale accumulate, so each ray must start from the saved state.
            canvas.Save();
            canvas.Translate(width / 2 + x, bottom + 0.17f * rayHeight * MathF.Sin(phase / 190) + 0.08f * rayHeight * MathF.Sin(phase / 73));
            canvas.Scale(1, rayHeight * (1 + 0.16f * folds));
            canvas.DrawRect(0, -1, Step, 1.1f, paint);
            canvas.Restore();
        }
    }

    /// <summary>
    /// The height includes the water: what remains below LandHeight is the depth passed to
    /// PaintWater. The moved origin isn't restored here, so the helpers must be called after
    /// Translate.
    /// </summary>
    public static void PaintLand(SKCanvas canvas, float width, float height)
    {
        float halfWidth = width / 2;
        canvas.Translate(halfWidth, LandHeight);
        // The farther range comes first, so that the lower and darker one overlaps its feet.
        PaintMountains(canvas, halfWidth, 430, 290, new(0xFF1C5480), new(0xFF9CD8E8));
        PaintMountains(canvas, halfWidth, 310, 150, new(0xFF16406C), new(0xFF6CA8D0));
        // Plants a forest along the shore in steps of 46. The sine leaves clearings of about five
        // trees in every 17; one spans i = -1 to 4, just around the middle.
        for (int i = -(int)(halfWidth / 46) - 1; i < halfWidth / 46 + 1; i++)
        {
            if (MathF.Sin(i * 0.37f + 4.2f) > -0.55f)
                canvas.DrawStanding("pine", 46 * i + 20 * Noise(i), Shore + 8, 0.26f + 0.24f * Noise(i + 50));
        }
        // The surface hides the feet of mountains and forest. The front face comes after the water
        // because both start at y 0 and the ice must cover the water's top.
        PaintSurface(canvas, halfWidth);
        PaintWater(canvas, halfWidth, height - LandHeight);
        PaintCut(canvas, halfWidth);
        foreach ((string name, float x, float y, float scale) in (ReadOnlySpan<(string, float, float, float)>)
        [
            ("pine", -520, -124, 0.8f), ("pine", 560, -132, 0.7f), ("hut", 300, -122, 0.42f),
            ("pine", -690, -110, 1.1f), ("pine", -1480, -90, 1.5f), ("pine", -1330, -110, 1.1f),
            ("pine", 1440, -90, 1.5f), ("pine", 1600, -110, 1.15f), ("pine", 2080, -80, 1.6f),
            ("pine", -2120, -90, 1.4f), ("hut", -1820, -70, -0.8f), ("hut", 1120, -30, 1.15f),
            ("sled", -850, -20, 0.95f), ("snowman", -1150, -24, -0.95f), ("snowman", 1820, -30, 0.8f),
        ])
        {
            // The extra 200 keeps objects whose middle is outside the picture but whose side may
            // still show.
            if (Math.Abs(x) < halfWidth + 200)
                canvas.DrawStanding(name, x, y, scale);
        }
    }

    /// <summary>
    /// Looks up the drawing by name and passes it to the overload that takes the drawing itself.
    /// </summary>
    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) =>
        canvas.DrawStanding(FishingSpot.Drawn(name), x, y, scale);

    // Noise from 0 to 1, stable across redraws.
    private static float Noise(int index) => Math.Abs(437.585f * MathF.Sin(7.31f * index + 1)) % 1;

    /// <summary>
    /// Needs as many colours as stops. The rectangle is 2 wider on each side, so no gap shows at
    /// the picture's borders.
    /// </summary>
    private static void Fill(SKCanvas canvas, float halfWidth, float top, float bottom, float[] stops, params Color[] colors)
    {
        using SKShader shade = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, bottom), colors, stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(-halfWidth - 2, top, 2 * halfWidth + 4, bottom - top, paint);
    }

    private static void PaintMountains(SKCanvas canvas, float halfWidth, int spacing, float tallest, Color rock, Color snow)
    {
        // Starts and ends beyond the borders, because the slopes of a peak outside the picture can
        // still reach into it.
        for (int i = -(int)(halfWidth / spacing) - 2; i < halfWidth / spacing + 2; i++)
        {
            float x = (i + 0.5f * Noise(i + spacing)) * spacing;
            // Mountains near the middle are lower, to leave more sky for the northern lights.
            float high = tallest * (0.7f + 0.3f * Noise(i + 9)) * Math.Min(1, 0.6f + Math.Abs(x) / 1500);
            // At the middle, a range with tallest 290 gets peaks of 122 to 174; the reduction ends
            // 600 away from it, where 0.6 + 600 / 1500 reaches 1.
            float top = Shore - high;
            float wide = 1.5f * high;
            canvas.Polygon(rock, (x - wide, Shore + 2), (x, top), (x + wide, Shore + 2));
            // The outer points, 0.42 and -0.36, have equal shares of width and height and so lie
            // exactly on the slopes. The points between them make the snow's jagged lower edge.
            canvas.Polygon(snow,
                (x, top), (x + 0.42f * wide, top + 0.42f * high), (x + 0.2f * wide, top + 0.34f * high), (x + 0.08f * wide, top + 0.52f * high),
                (x - 0.1f * wide, top + 0.36f * high), (x - 0.27f * wide, top + 0.5f * high), (x - 0.36f * wide, top + 0.36f * high));
            // A translucent shadow on the right flank. It comes last to darken both rock and snow.
            canvas.Polygon(new(0x48082058),
                (x, top), (x + wide, Shore + 2), (x + 0.2f * wide, Shore + 2),
                (x - 0.04f * wide, top + 0.55f * high), (x + 0.07f * wide, top + 0.28f * high));
        }
    }

    private static void PaintSurface(SKCanvas canvas, float halfWidth)
    {
        // Reaches 2 below the front edge, so that no seam opens towards the water, which starts at
        // 0.
        Fill(canvas, halfWidth, Shore, 2, [0, 0.3f, 1], new(0xFF5C9CC8), new(0xFF92CCE8), new(0xFFD8F2FF));
        for (int i = -(int)(halfWidth / 90) - 2; i < halfWidth / 90 + 2; i++)
        {
            // Stands for closeness to the viewer: a higher value puts the streak lower on the ice,
            // from y -132 to -20, and makes it larger.
            float near = Noise(i + 20);
            // Abs is needed because i starts negative, and the remainder of a negative number
            // would be a negative index.
            Color sheen = new Color[] { new(0x60FFFFFF), new(0x5070FFC8), new(0x304880C8) }[Math.Abs(i) % 3];
            canvas.Oval(90 * i, Shore + 18 + 112 * near, 60 + 90 * near, 4 + 7 * near, sheen);
            canvas.Oval(90 * i, Shore + 4, 50 + 30 * near, 5 + 9 * near, new(0xFFA4D0EC));
        }
    }

    private static void PaintWater(SKCanvas canvas, float halfWidth, float depth)
    {
        // The stops are distances below the ice divided by the depth, so they only ascend if depth
        // is more than 700. With 1500, the colour stays flat down to 100 / 1500 = 0.067.
        Fill(canvas, halfWidth, 0, depth, [0, 100 / depth, 330 / depth, 700 / depth, 1],
            new(0xFF1A8CB8), new(0xFF1A8CB8), new(0xFF0E5C94), new(0xFF093468), new(0xFF051838));
        using (SKShader light = SKShader.CreateLinearGradient(default, new SKPoint(0, 640), [new(0x2880FFE0), new(0x0080FFE0)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = light })
        {
            // The beams lean to the right on their way down, so the loop starts further outside on
            // the left than on the right.
            for (int i = -(int)(halfWidth / 260) - 2; i < halfWidth / 260 + 1; i++)
                canvas.DrawPolygon(paint, (260 * i, 0), (260 * i + 30 + 70 * Noise(i), 0), (260 * i + 240 + 120 * Noise(i), 640), (260 * i + 150, 640));
        }
        // Each bed is filled down to the bottom and drawn after the objects standing behind it, so
        // its dunes bury their feet. Moving a bed or an object in this order changes what is
        // buried.
        PaintBed(canvas, halfWidth, 470, depth, new(0xFF0C4A80));
        foreach ((string name, float x, float y, float scale) in (ReadOnlySpan<(string, float, float, float)>)
        [
            ("rocks", -520, 560, 1.05f), ("rocks", 540, 580, -1.1f), ("coral", -330, 480, 0.8f), ("coral", 370, 490, -0.7f),
            ("weed", -900, 600, 0.8f), ("weed", 820, 600, -0.9f), ("weed", 1750, 620, 1), ("weed", -1700, 620, 1),
        ])
        {
            canvas.DrawStanding(name, x, y, scale);
        }
        PaintBed(canvas, halfWidth, 560, depth, new(0xFF0E3A66));
        canvas.DrawStanding("wreck", -1220, 850, 1.15f);
        // Drawn before the chest, so that the glow lies behind it.
        Landscape.Glow(canvas, 960, 680, 240, new(0x66FFE066));
        canvas.DrawStanding("chest", 960, 810, 1.1f);
        PaintBed(canvas, halfWidth, 790, depth, new(0xFF0B3160));
        foreach ((string name, float x, float scale) in (ReadOnlySpan<(string, float, float)>)
        [
            ("rocks", 1520, 1.5f), ("coral", 1200, 1.2f), ("rocks", -1900, -1.5f), ("coral", -1600, 1.3f),
            ("coral", -880, -1), ("weed", 2000, 1.6f), ("weed", 680, 1.1f),
        ])
        {
            canvas.DrawStanding(name, x, 1010, scale);
        }
        PaintBed(canvas, halfWidth, 980, depth, new(0xFF07224A));
    }

    private static void PaintBed(SKCanvas canvas, float halfWidth, float top, float bottom, Color color)
    {
        Color lit = color.Mix(new Color(0xFF40B0D8), 0.22f);
        using SKShader sand = SKShader.CreateLinearGradient(new SKPoint(0, top - 50), new SKPoint(0, top + 90), [lit, color], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = sand };
        // Rounds up past the border: a half width of 1000 gives 34 steps, which reach 1020.
        int count = (int)(halfWidth / 30) + 1;
        // Adding top to the first sine shifts the waves, so that the beds don't run in parallel.
        // The dunes stay within 31 of top - 18.
        IEnumerable<(float, float)> dunes = Enumerable.Range(-count, 2 * count + 1)
            .Select(i => (30f * i, top - 18 + 22 * MathF.Sin(i / 5.3f + top) + 9 * MathF.Sin(i / 2.1f)));
        // The two bottom corners go from right to left and the dunes from left to right, so the
        // outline closes without crossing itself.
        canvas.DrawPolygon(paint, [(30 * count, bottom), (-30 * count, bottom), .. dunes]);
        // While a shader is set, it supplies the colours, so it must go before the spots can use a
        // plain one.
        paint.Shader = null;
        paint.Color = new(0x2460C8F0);
        for (int i = -count; i <= count; i += 2)
            canvas.DrawOval(30 * i, top + 30 + 110 * Noise(i + (int)top), 6 + 14 * Noise(i), 4 + 5 * Noise(i), paint);
    }

    // Paints the ice's front face: blocks with icicles below, frozen bubbles inside, and snow along the top.
    private static void PaintCut(SKCanvas canvas, float halfWidth)
    {
        using SKShader ice = SKShader.CreateLinearGradient(
            default, new SKPoint(0, Thickness + 30), [new(0xFFB4ECFF), new(0xFF6CC8F0), new(0xFF48A8E0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = ice };
        // Two blocks more than fit, since the loop below leaves out the first point and the last.
        // For a half width of 1000, the points span -1100 to 1100 and the loop covers -1050 to
        // 1050.
        int count = (int)(halfWidth / 50) + 2;
        (float, float)[] underside = [.. Enumerable.Range(-count, 2 * count + 1).Select(static i => (50f * i, GetUnderside(i)))];
        canvas.DrawPolygon(paint, [(50 * count, 0), (-50 * count, 0), .. underside]);
        for (int i = 1; i < underside.Length - 1; i++)
        {
            (float x, float y) = underside[i];
            // Subtracting count turns the array index back into the block's number, which is 0 in
            // the middle.
            float luck = Noise(i - count + 70);
            canvas.Line(x, y, x + 50, underside[i + 1].Item2, new(0xC0D8F8FF), 3);
            canvas.Polygon(luck < 0.5f ? new(0x48FFFFFF) : new(0x282870C0), (x, y), (x + 50, underside[i + 1].Item2), (x + 70 * luck, 8));
            canvas.Disc(x + 20, 28 + 30 * luck, 2 + 3 * Noise(i - count), new(0x90FFFFFF));
            canvas.Oval(x, 3, 42, 7 + 9 * luck, new(0xFFF4FCFF));
        }
    }

    // Y of an ice block's lower edge, including its icicle if it has one.
    private static float GetUnderside(int i)
    {
        // Only even blocks outside -1 to 5 get icicles, so the stretch around the middle stays
        // free of them.
        bool hasIcicle = i is < -1 or > 5 && i % 2 == 0;
        // Gives 80 to 110 with an icicle, and 68 to 76 without.
        return Thickness - 8 + (hasIcicle ? 12 + 30 * Noise(i) : 8 * Noise(i));
    }
}
