/*
 * Supplies the colours, surface looks, pictures and small scene objects with which the boosters
 * appear on the board. Looks and most pictures are static and shared, while the builder methods
 * return new objects on each call, which the caller places and animates. Two of them start out
 * unseen: the gate's shine is transparent, and an emblem is inactive until it is passed to Flare.
 * Nothing here knows a booster's state or remaining time.
 */
namespace Orvel.Games.Plinko;

internal static class BoosterArt
{
    public static readonly Color ShieldColor = new(0xFF2FA8F5);
    /// <summary>
    /// Must stay above s_bar: static fields are initialised in the order of the text, and the bar
    /// takes its glow from this colour.
    /// </summary>
    public static readonly Color GateColor = new(0xFF22D07A);
    public static readonly Color JackpotColor = new(0xFFFF3D7F);
    public static readonly Color FreeBallsColor = new(0xFFC04CFF);

    /// <summary>
    /// The fill is left at default, so that just the rim is drawn and the slot inside remains
    /// visible.
    /// </summary>
    public static readonly SurfaceLook JackpotRim = new()
    {
        Top = default,
        Bottom = default,
        Rim = new(0xFFFFF0A0),
        RimWidth = 6,
        RimInset = -4,
        Radius = 18,
    };

    private static readonly SurfaceLook s_bar = new()
    {
        Top = new(0xE0C8FFD8),
        Middle = new(0xD03FE88F),
        Bottom = new(0xD012A860),
        Radius = 100,
        Rim = new(0xFFE6FFEE),
        RimWidth = 3,
        Glow = GateColor.Fade(0.8f),
        GlowSize = 22,
    };

    private static readonly Picture s_post = Art.Ball("plinko-gate-post", 48, [0, 0.4f, 0.8f, 1], 0xFFFFFFFF, 0xFFB8FFD0, 0xFF1FBE62, 0xFF0A5E3A);

    // Soft light below the bar of the multiply gate, a booster.
    private static readonly Picture s_gateLight = Picture.From(200, 90, static (canvas, width, height) =>
        Landscape.Sky(canvas, width, height, [0, 0.4f, 1], GateColor.Fade(0.4f), GateColor.Fade(0.12f), GateColor.Fade(0)), "plinko-gate-veil");

    public static Picture JackpotShade { get; } = Picture.From(64, 74, static (canvas, width, height) =>
    {
        // The first byte of the colour is its alpha, 0x78 or 120 of 255, so the shade darkens what
        // lies below by a little less than half.
        canvas.Box(0, 0, width, height, new(0x78300828), 16);
    }, "plinko-jackpot-shade");

    /// <summary>Light above the jackpot slot, which widens and fades upwards.</summary>
    public static Picture JackpotBeam { get; } = Picture.From(260, 460, static (canvas, width, height) =>
    {
        using SKShader light = SKShader.CreateLinearGradient(
            new SKPoint(0, height), default, [new(0xA0FFF2B0), new(0x48FF6FA8), new(0x00FF3D9F)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        using var paint = new SKPaint { IsAntialias = true, Shader = light, MaskFilter = blur };
        // Grows from 30% of the width at the bottom to 92% at the top, which is 78 to about 239 of
        // 260 pixels.
        canvas.DrawPolygon(paint, (0.35f * width, height), (0.04f * width, 0), (0.96f * width, 0), (0.65f * width, height));
        // A narrower beam, 14% to 34% wide, in the same paint. Where it lies over the first one
        // the light adds up, which gives a brighter core.
        canvas.DrawPolygon(paint, (0.43f * width, height), (0.33f * width, 0), (0.67f * width, 0), (0.57f * width, height));
    }, "plinko-jackpot-beam");

    /// <summary>Builds the multiply gate, a booster: a bar of light between two posts, as large as its parent.</summary>
    public static SceneObject GateBar() => new SceneObject("Bar").Stretch().With(
        new SceneObject("Light") { Components = { new Image(s_gateLight) { KeepAspect = false } } }.Stretch(12, 32, 12, -70),
        Make.Box(s_bar, 0, 0).Stretch(0, 17, 0, 17),
        Post().Pin(0, 0.5f, 12),
        Post().Pin(1, 0.5f, -12));

    /// <summary>Builds the white flash that covers the multiply gate when a chip falls through it; invisible until animated.</summary>
    public static SceneObject GateShine()
    {
        // Inset by 15 where the bar has 17, so the flash reaches 2 units beyond the bar's edges
        // and leaves no rim uncovered.
        SurfaceLook look = SurfaceLook.Plain(SKColors.White, 100) with { Glow = new(0xC0C8FFD8), GlowSize = 26 };
        return new SceneObject("Shine") { Alpha = 0, Components = { new Surface(look) } }.Stretch(0, 15, 0, 15);
    }

    /// <summary>The multiply gate's badge: how many chips it adds, and a ring showing its remaining time.</summary>
    public static SceneObject GateBadge(string text)
    {
        // The ring starts full and has the badge's own size, so it runs along the edge. The caller
        // has to lower it as time passes.
        SurfaceLook look = SurfaceLook.Plain(new(0xFF0A4A34), 100) with { Shadow = 0.4f, ShadowDrop = 5, ShadowBlur = 6 };
        return Make.Box(look, 88, 88, "Badge").With(
            Make.ProgressRing(1, 88, new(0xFFB8FFD0), 12),
            Make.Text(text, 46, weight: 800, outline: 3, outlineColor: new(0xFF0A4A34)).Named("Multiplier"));
    }

    /// <summary>A booster's name on a star of light, hidden until <see cref="Flare"/> shows it.</summary>
    public static SceneObject Emblem(string titleKey, Color color, float titleY)
    {
        Picture star = Picture.From(760, 760, (canvas, width, _) => PaintStar(canvas, width / 2, color), "plinko-emblem");
        return new SceneObject("Emblem") { Active = false }.With(
            new SceneObject("Light") { Size = new Vector2(760), Components = { new Image(star) } },
            Make.Text(Text(titleKey), 84, weight: 800, outline: 8, outlineColor: color.Mix(Look.Night, 0.6f)).At(0, titleY));
    }

    /// <summary>Pops up a booster's emblem and hides it after some seconds.</summary>
    public static void Flare(SceneObject emblem, float seconds)
    {
        // Without this, the hiding step of an earlier flare would still run and cut the new one
        // short.
        Tween.Kill(emblem);
        emblem.Active = true;
        emblem.Scale = Vector2.Zero;
        // The hiding step is placed at a time counted from the start, not from the end of the
        // pop-up: with 2 seconds, the emblem begins to shrink at 2 and is inactive at 2.3. Values
        // below 0.4 would make both movements overlap.
        new Sequence()
            .Append(emblem.ScaleTo(1, 0.4f).Ease(Ease.OutBack))
            .Insert(seconds, emblem.ScaleTo(0, 0.3f).Ease(Ease.InBack))
            .Call(() => emblem.Active = false).For(emblem);
    }

    private static void PaintStar(SKCanvas canvas, float radius, Color color)
    {
        // Moves the origin to the middle of the picture, since the glow, the gradient and the rays
        // are all drawn around 0, 0.
        canvas.Translate(radius, radius);
        Landscape.Glow(canvas, 0, 0, radius, color.Fade(0.9f));
        // The last colour is fully transparent at the radius, so the rays fade out before the
        // picture's edge instead of being cut off.
        Color[] colors = [new(0xD0FFFFFF), color.Mix(SKColors.White, 0.3f).Fade(0.45f), color.Fade(0)];
        using SKShader light = SKShader.CreateRadialGradient(default, radius, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        using SKPath rays = Scenery.RayPath(14, radius, 11);
        canvas.DrawPath(rays, paint);
    }

    /// <summary>
    /// GateBar calls this once for each end, as the two posts are pinned separately; they share one
    /// picture.
    /// </summary>
    private static SceneObject Post() => new("Post") { Size = new Vector2(44), Components = { new Image(s_post) } };
}
