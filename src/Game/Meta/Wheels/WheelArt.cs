// Pictures, lights and background of the fortune wheels.
namespace Orvel.Meta.Wheels;

/// <param name="Name">Suffix of the theme's picture names, such as "free" in "rim-free".</param>
internal sealed record WheelTheme(string Name, string TitleKey, string Treasure, Color Wall, Color Light, Color[] SliceColors)
{
    public static readonly WheelTheme Free = new("free", "FORTUNE_WHEEL.TITLE", "gems-5", new(0xFF2E1294), new(0xFF9F5CFF),
        [new(0xFF8A4DFF), new(0xFFFF4560), new(0xFF12C2B4), new(0xFFFF8A1E), new(0xFF2F7DFF), new(0xFFFF54C0), new(0xFF35C94A), new(0xFFFFC01F)]);

    public static readonly WheelTheme Special = new("special", "FORTUNE_WHEEL.SPECIAL_TITLE", "chest-open", new(0xFF6A0F6E), new(0xFFFF4FA8),
        [new(0xFF2A2FB8), new(0xFFC8184E), new(0xFF6A22C9), new(0xFF089C78)]);

    /// <summary>
    /// A new theme needs its own rim, hub, stand, sign, drape, curtain and swag under Wheels/,
    /// since these names are built here and in WheelView.
    /// </summary>
    public Picture Part(string part) => Picture.Named($"Wheels/{part}-{Name}");
}

/// <summary>
/// Two coordinate systems meet here. Scene objects are placed with y pointing up, so the pin at 480
/// is above the wheel's centre, while the canvas painters count y downwards.
/// </summary>
internal static class WheelArt
{
    /// <summary>Radius of the wheel, and vertical position of its centre on the screen.</summary>
    public const float Radius = 400, CenterY = -20;

    /// <summary>
    /// Also mixed into slices, walls and floor to darken them, so a change shifts the tone of the
    /// whole scene and not just its outlines.
    /// </summary>
    public static readonly Color Shadow = new(0xFF1A0630);

    // Distance from the centre of the screen down to where the floor begins.
    private const float FloorLine = 440;

    private static readonly Color s_gold = new(0xFFFFD24A), s_darkGold = new(0xFF6B3200);
    /// <summary>
    /// The outermost colour keeps its orange tone at zero alpha, so the glow fades out without a
    /// visible edge.
    /// </summary>
    private static readonly Picture s_bulb = Art.Light(
        "WheelBulb",
        [0, 0.22f, 0.3f, 0.42f, 1],
        SKColors.White, new(0xFFFFFBE0), new(0xFFFFE066), new(0x90FFC83A), new(0x00FFA92E));

    /// <summary>The background of a wheel, which fills the window.</summary>
    public static SceneObject Stage(WheelTheme theme)
    {
        // PaintStage derives the floor, the wheel's centre and the curtains from the width and
        // height it is given, so the scene is composed for the canvas and not cropped from a fixed
        // picture.
        var picture = Picture.From(Units.CanvasWidth, Units.CanvasHeight, (canvas, width, height) => PaintStage(canvas, width, height, theme), "WheelStage");
        return new SceneObject("Stage").With(new Image(picture) { KeepAspect = false, RendersInBackground = true }).Stretch();
    }

    public static SceneObject Sign(WheelTheme theme)
    {
        SceneObject title = Make.Text(Text(theme.TitleKey), 84, weight: 800, outline: 6, outlineColor: Shadow).Stretch(90, 20, 90, 0).Out(out Label label);
        // Lets a long translated title shrink to fit between the side margins of 90.
        label.AutoShrink = true;
        label.Gradient = (new Color(0xFFFFFBE0), new Color(0xFFFFC52E));
        return Make.Drawing(theme.Part("sign"), 0.9f, "Sign").With(title);
    }

    public static SceneObject Lights()
    {
        var bulbs = new Sprites(s_bulb) { SharpSize = 104, SnapsToPixels = true };
        // The blinker refills the same sprites that are drawn here, so both must share one
        // instance. Its radius of 433 puts the bulbs 33 outside the disc, on the rim.
        return new SceneObject("Lights") { Size = new Vector2(2 * Radius), Components = { bulbs, new LightBlinkerV2(bulbs, 433) } };
    }

    public static SceneObject Pin()
    {
        SceneObject pin = Make.Drawing(Picture.Named("Wheels/pin"), 0.9f, "Pin");
        // WheelSpinSfx tilts the pin by rotating this object, and the pivot makes it swing about
        // this point instead of its middle.
        pin.Pivot = new Vector2(0.5f, 0.695f);
        return pin.At(0, 480);
    }

    /// <summary>
    /// Hands out the two labels empty or at zero, because WheelView.Celebrate fills them when the
    /// prize is known.
    /// </summary>
    public static SceneObject Prize(out Label praise, out GemAmount amount)
    {
        SceneObject panel = Make.Box(Look.PopupPanel with { Rim = s_gold, RimWidth = 8, Shadow = 0.6f }, 640, 210, "Prize");
        SceneObject ribbon = Make.Box(Look.Danger.Surface with { Radius = 30, Depth = 8 }, 380, 84).Top(-50);
        return panel.With(
            Make.Gems(0, 128, outline: 7).At(0, -14).Out(out amount),
            ribbon.With(Make.Text("", 54, weight: 800, outline: 4, outlineColor: Look.Danger.Outline).Out(out praise)));
    }

    /// <summary>Badge with the multiplier that a rewarded video gives.</summary>
    public static SceneObject MultiplierBadge(out Label text)
    {
        SceneObject seal = Make.Box(Look.Danger.Surface with { Radius = 36, Depth = 6, Rim = SKColors.White, RimWidth = 4 }, 116, 72, "Seal");
        seal.Rotation = -8;
        return seal.With(Make.Text("", 52, weight: 800, outline: 4, outlineColor: Look.Danger.Outline).Out(out text));
    }

    public static Burst Gems() => new()
    {
        Picture = Picture.Named("gem"),
        Count = 20,
        Area = new Vector2(120, 60),
        Speed = (600, 1200),
        Spread = 70,
        Gravity = -2100,
        Life = (0.9f, 1.3f),
        Size = (44, 84),
        Spin = 260,
        Colors = [SKColors.White],
    };

    /// <summary>Draws the slices, clockwise from the top, with lines and pegs between them.</summary>
    public static Picture Disc(Color[] colors) => Picture.From(2 * Radius, 2 * Radius, (canvas, width, height) =>
    {
        // Eight colours give slices of 45 degrees. With no colours the division yields infinity,
        // not an exception, and both loops are skipped.
        float angle = 360f / colors.Length;
        canvas.Translate(width / 2, height / 2);
        // Makes one unit equal to one unit of the wheel, so the code below can use Radius whatever
        // size the picture is drawn in.
        canvas.Scale(width / 2 / Radius);
        using var paint = new SKPaint { IsAntialias = true };
        foreach ((int i, Color color) in colors.Index())
        {
            // Runs from the dark centre to the rim. The stops 0.695 and 0.7 lie only 2 units apart
            // at a radius of 400, which turns the change from light to plain colour into a crisp
            // ring.
            Color[] shades = [color.Mix(Shadow, 0.5f), color, color.Mix(SKColors.White, 0.38f), color, color.Mix(SKColors.White, 0.14f)];
            float[] stops = [0.2f, 0.48f, 0.695f, 0.7f, 1];
            using SKShader shader = paint.Shader = SKShader.CreateRadialGradient(default, Radius, shades, stops, SKShaderTileMode.Clamp);
            // Skia measures angles clockwise from the right, so 90 degrees are taken off to begin
            // at the top. The slices of FortuneWheelItem rely on the same start and direction.
            canvas.DrawArc(new SKRect(-Radius, -Radius, Radius, Radius), angle * i - 90, angle, useCenter: true, paint);
        }
        // The last shader is disposed by now, and a shader would also override the plain colours
        // that PaintSplitter sets.
        paint.Shader = null;
        // A second pass, because a slice painted later would cover half of the line at its edge.
        // The canvas turns by one slice each time and ends after a full circle.
        foreach (Color _ in colors)
        {
            PaintSplitter(canvas, paint);
            canvas.RotateDegrees(angle);
        }
    }, "WheelDisc");

    private static void PaintSplitter(SKCanvas canvas, SKPaint paint)
    {
        (float, float, Color)[] layers = [(20, 19, Shadow.WithAlpha(0x30)), (12, 16, s_darkGold), (7, 12, s_gold), (2, 5, new(0xFFFFFBE0))];
        // The layers go from a wide, faint shadow to a thin highlight, so each leaves a border of
        // the one below visible.
        foreach ((float width, float peg, Color color) in layers)
        {
            paint.Color = color;
            paint.StrokeWidth = width;
            canvas.DrawLine(0, 0, 0, -Radius, paint);
            // Puts the peg 26 inside the edge, at 374 from the centre for a radius of 400.
            canvas.DrawCircle(0, 26 - Radius, peg, paint);
        }
    }

    private static void PaintStage(SKCanvas canvas, float width, float height, WheelTheme theme)
    {
        // Canvas positions count from the top: at a height of 1920 the floor begins at 1400 and
        // the wheel's centre is at 980. CenterY is subtracted because it is measured upwards.
        float floor = height / 2 + FloorLine;
        float wheel = height / 2 - CenterY;
        float halfWidth = width / 2;
        Landscape.Sky(canvas, width, height, [0, 0.5f, 1], theme.Wall.Mix(Shadow, 0.6f), theme.Wall, theme.Wall.Mix(Shadow, 0.4f));
        Landscape.Stars(canvas, width, floor, (int)(width / 10), 4);
        // The origin moves to the wheel's centre for the rays and the glow, then down to the floor
        // line, and finally back to the top edge for the curtains. It stays in the horizontal
        // middle, so the steps must keep their order.
        canvas.Translate(halfWidth, wheel);
        using (SKShader fading = SKShader.CreateRadialGradient(default, 1500, [theme.Light.WithAlpha(0x78), theme.Light.WithAlpha(0)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = fading })
        using (SKPath rays = Scenery.RayPath(18, 1500, 10))
            canvas.DrawPath(rays, paint);
        Landscape.Glow(canvas, 0, 0, 820, theme.Light.WithAlpha(0xC0));
        canvas.Translate(0, floor - wheel);
        PaintFloor(canvas, halfWidth, height - floor, theme);
        canvas.Translate(0, -floor);
        // The additional 70 lets the curtains hang past the floor line, so that no gap shows
        // between them and the boards.
        PaintCurtains(canvas, halfWidth, floor + 70, theme);
    }

    // Paints polished floorboards in perspective, with a pool of light on them.
    private static void PaintFloor(SKCanvas canvas, float halfWidth, float depth, WheelTheme theme)
    {
        Color[] shades = [theme.Wall.Mix(theme.Light, 0.4f), theme.Wall.Mix(Shadow, 0.3f), Look.Night];
        using SKShader boards = SKShader.CreateLinearGradient(default, new SKPoint(0, depth), shades, [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = boards };
        canvas.DrawRect(-halfWidth, 0, 2 * halfWidth, depth, paint);
        paint.Shader = null;
        paint.Color = Shadow.WithAlpha(0x38);
        // Draws a dark board of 90 in every 180, starting so that one of them is centred, from -45
        // to 45. The lower corners move away from the middle by the factor 1 + depth / 380, so a
        // depth of 380 doubles their distance and gives the perspective.
        for (float x = -45 - 180 * MathF.Ceiling(halfWidth / 180); x < halfWidth; x += 180)
            canvas.DrawPolygon(paint, (x, 0), (x + 90, 0), ((x + 90) * (1 + depth / 380), depth), (x * (1 + depth / 380), depth));
        foreach ((float top, float high, Color color) in ((float, float, Color)[])[(-14, 20, s_darkGold), (-11, 11, s_gold)])
            canvas.Box(-halfWidth, top, 2 * halfWidth, high, color);
        canvas.Save();
        // Flattens the round glow to an ellipse that seems to lie on the floor, centred about 125
        // below the floor line (480 * 0.26). The restore keeps the curtains from being flattened
        // too.
        canvas.Scale(1, 0.26f);
        Landscape.Glow(canvas, 0, 480, 820, theme.Light.Mix(SKColors.White, 0.3f).WithAlpha(0x90));
        canvas.Restore();
    }

    // Paints the curtains, which are further open in a wide window.
    private static void PaintCurtains(SKCanvas canvas, float halfWidth, float length, WheelTheme theme)
    {
        Picture drape = theme.Part("drape"), curtain = theme.Part("curtain"), swag = theme.Part("swag");
        // Beyond 1560 from the middle the curtain moves no further out, and drapes fill the rest.
        float edge = Math.Min(halfWidth, 1560);
        foreach (int side in (int[])[1, -1])
        {
            canvas.Save();
            // The code below paints the left side, and the pass with -1 mirrors it to the right.
            canvas.Scale(side, 1);
            if (halfWidth > 1100)
                PaintWing(canvas, length);
            // The curtain is widened with the window: a half width of 900 or less keeps its own
            // width, 1350 gives 1.5 times that, and from 1530 on it stays at 1.7.
            Hang(canvas, curtain, -edge, curtain.Size.X * Math.Clamp(halfWidth / 900, 1, 1.7f), length);
            // Adds drapes from the edge outwards, each overlapping its neighbour by 2 to hide the
            // seam. Nothing is added if the half width is 1560 or less.
            for (float x = edge; x < halfWidth; x += drape.Size.X - 2)
                Hang(canvas, drape, 2 - x - drape.Size.X, drape.Size.X, length);
            canvas.Restore();
        }
        // Starts half a swag off, so that one hangs centred over the middle: with a half width of
        // 540 and swags of 300 they begin at -750, -450, -150 and so on. The additional unit of
        // width covers the seams.
        for (float x = -swag.Size.X * (MathF.Ceiling(halfWidth / swag.Size.X) + 0.5f); x < halfWidth; x += swag.Size.X)
            Hang(canvas, swag, x, swag.Size.X + 1, 1.45f * swag.Size.Y);
    }

    /// <summary>
    /// Paints the light beam and gem piles beside the stage. The canvas is already mirrored for the
    /// right side, and floor is the curtains' lower end, 70 below the floor line.
    /// </summary>
    private static void PaintWing(SKCanvas canvas, float floor)
    {
        using SKShader beam = SKShader.CreateLinearGradient(default, new SKPoint(0, floor + 90), [new(0x70FFF0B8), new(0x08FFF0B8)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = beam };
        canvas.DrawPolygon(paint, (-940, 160), (-880, 160), (60, floor + 90), (-620, floor + 90));
        canvas.DrawStanding(Picture.Named("gems-5"), -1080, floor + 60, 1.7f);
        canvas.DrawStanding(Picture.Named("gems-3"), -800, floor + 110, 1.05f);
        canvas.DrawStanding(Picture.Named("gems-2"), -1290, floor + 190, 1.1f);
    }

    private static void Hang(SKCanvas canvas, Picture cloth, float left, float width, float length)
    {
        // Moves the origin to the cloth's left edge for painting and back again, so callers can go
        // on in their own coordinates.
        canvas.Translate(left, 0);
        cloth.Paint(canvas, width, length);
        canvas.Translate(-left, 0);
    }

    /// <summary>Darkens all slices except the winning one, which flashes in a golden frame.</summary>
    public sealed class BlackFilter : Graphic
    {
        private const float FlashSeconds = 1.32f;

        /// <summary>
        /// Both paints are shared by all filters, so Paint has to set the fill's colour before each
        /// use.
        /// </summary>
        private static readonly SKPaint s_fill = new() { IsAntialias = true };
        private static readonly SKPaint s_frame = new()
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 12,
            StrokeJoin = SKStrokeJoin.Round,
            Color = new Color(0xFFFFF6C2),
        };

        private float _angle, _time;

        /// <param name="angle">Width in degrees of the winning slice, which stays bright while the others darken.</param>
        public void Show(float angle)
        {
            _angle = angle;
            _time = 0;
            Object.Active = true;
        }

        /// <summary>
        /// Time stops at FlashSeconds, which leaves the flash at zero and the other slices dark.
        /// </summary>
        protected override void OnUpdate() => Set(ref _time, Math.Min(FlashSeconds, _time + Time.Delta));

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            var disc = SKRect.Create(width, height);
            s_fill.Color = Shadow.Fade(0.66f * Math.Min(1, _time / 0.25f));
            // Covers the circle except the winning slice, which is centred at the top: for 45
            // degrees the arc begins 22.5 degrees right of the top and sweeps 315. The filter lies
            // outside the turning disc, so this holds for any winner.
            canvas.DrawArc(disc, _angle / 2 - 90, 360 - _angle, useCenter: true, s_fill);
            // Three flashes, with peaks at 0.22, 0.66 and 1.1 seconds.
            s_fill.Color = SKColors.White.Fade(0.4f * MathF.Abs(float.SinPi(3 * _time / FlashSeconds)));
            canvas.DrawArc(disc, -_angle / 2 - 90, _angle, useCenter: true, s_fill);
            // An inset of 8 keeps the frame, whose stroke reaches 6 to either side, within the
            // disc.
            canvas.DrawArc(SKRect.Inflate(disc, -8, -8), -_angle / 2 - 90, _angle, useCenter: true, s_frame);
        }
    }
}
