// The background of Zuzur: a crystal cave with a lake, rails, lanterns and bats.
using static Orvel.Games.Ladder.Zuzur.ZuzurArt;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// Paints the cave once as a still backdrop and lays the moving things over it: glow-worms, falling
/// water, lanterns and bats. Build assembles the layers, and Paint draws the backdrop from back to
/// front. Paint and Life both move the canvas origin to the middle of the near shore, so negative y
/// lies above the shore and positive y on the floor. The constants for the lake and the waterfall
/// are shared by both, which keeps the moving water on the painted fall. The painting takes its
/// irregular shapes from Noise and seeded generators, so it comes out the same each time.
/// </summary>
internal static class Cave
{
    /// <summary>The lake's near shore, as a share of the window's height from the bottom.</summary>
    private const float Shore = 0.48f;

    /// <summary>
    /// Distance from the far shore to the near one. On the canvas the lake therefore runs from y =
    /// -170 to y = 0.
    /// </summary>
    private const float LakeHeight = 170;
    /// <summary>
    /// Measured from the middle of the window, like the other x positions here. Life also uses it
    /// to decide whether the fall is in view.
    /// </summary>
    private const float WaterfallX = 1010;
    /// <summary>
    /// The lanterns and their painted glows both sit 170 inwards from the props, so moving a prop
    /// takes both along.
    /// </summary>
    private const float LeftPropX = -1400;
    private const float RightPropX = 1500;
    private const float PropFoot = 130;
    /// <summary>
    /// Counted upwards from the shore by Pin, whereas the canvas counts downwards. The glows in
    /// PaintProps are at -520 and have to be moved separately if this changes.
    /// </summary>
    private const float LanternY = 724;

    /// <summary>
    /// Paint must not depend on the time or on the state of a game, because its result is kept as a
    /// picture. Whatever moves belongs in Life or in an object of its own.
    /// </summary>
    private static readonly Picture s_cave = Picture.From(Units.CanvasWidth, Units.CanvasHeight, Paint, "zuzur-cave");

    public static SceneObject Build() => new SceneObject("Cave").With(
        Make.Backdrop(s_cave),
        new SceneObject("Life") { Components = { new Life() } }.Stretch(),
        Lantern(1.25f, 2.7f).Pin(0.5f, Shore, LeftPropX + 170, LanternY),
        Lantern(1.25f, 3.1f).Pin(0.5f, Shore, RightPropX - 170, LanternY),
        Bat(-900, 640, 0.8f, 130),
        Bat(700, 520, 0.55f, 90)).Stretch();

    /// <summary>
    /// The order of the calls is the depth of the scene, as later shapes cover earlier ones. Things
    /// painted after PaintDusk keep their full colour and frame the view as the nearest rock.
    /// </summary>
    public static void Paint(SKCanvas canvas, float width, float height)
    {
        // Shore counts from the bottom but the canvas from the top, hence the subtraction. At a
        // height of 1000 the shore lies at 520.
        float shore = (1 - Shore) * height;
        float halfWidth = width / 2;
        // The far shore as a share of the height, for the gradient's stops. At a height of 1000 it
        // is (520 - 170) / 1000 = 0.35, and the sky keeps one colour from there down.
        float far = (shore - LakeHeight) / height;
        Landscape.Sky(
            canvas, width, height, [0, 0.5f * far, far, 1],
            new(0xFF04202E), new(0xFF0A5566), new(0xFF2CC4B8), new(0xFF2CC4B8));
        canvas.Save();
        // Pillars, spikes and the floor reach past the sides on purpose, so they are cut off here.
        canvas.ClipRect(new SKRect(0, 0, width, height));
        canvas.Translate(halfWidth, shore);
        PaintDepth(canvas, halfWidth, shore);
        PaintLake(canvas, halfWidth);
        // The positions leave the stretch from -520 to 560 free of islands, behind the middle of
        // the window.
        foreach (float x in (float[])[-2150, -1700, -900, -520, 560, 1310, 1950])
            PaintIsland(canvas, x, shore);
        PaintFloor(canvas, halfWidth, height - shore);
        PaintRails(canvas, halfWidth, 400);
        PaintSpikes(canvas, halfWidth, -shore, 130, 250, 120, 0xFF0A3A4A, 0xFF135A68, 5);
        PaintProps(canvas, halfWidth);
        // Darken everything painted so far, most at the sides, so that the board stands out.
        PaintDusk(canvas, halfWidth, shore, height);
        PaintSpikes(canvas, halfWidth, -shore, 50, 210, 170, 0xFF03161F, 0xFF0A3442, 9);
        PaintSpikes(canvas, halfWidth, height - shore, -30, -150, 150, 0xFF020F16, 0xFF082A36, 4);
        canvas.Restore();
    }

    /// <summary>
    /// The darkness grows from the gradient's centre, 200 above the shore, out to a radius of 2300.
    /// Its alpha rises from 0x18, about 9 percent, to 0x90, about 56 percent, and stays there
    /// beyond the radius.
    /// </summary>
    private static void PaintDusk(SKCanvas canvas, float halfWidth, float top, float height)
    {
        using SKShader dusk = SKShader.CreateRadialGradient(
            new SKPoint(0, -200), 2300, [new(0x1803202E), new(0x3803202E), new(0x90031624)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = dusk };
        canvas.DrawRect(-halfWidth, -top, 2 * halfWidth, height, paint);
    }

    /// <summary>
    /// The far side of the cave, which ends at the far shore. It has to be painted before the lake,
    /// whose surface begins on that line.
    /// </summary>
    private static void PaintDepth(SKCanvas canvas, float halfWidth, float top)
    {
        // The pillars are 330 apart, and the sine moves each by up to 90 so that the row looks
        // uneven. For i = 1 the x is about 330 - 86 = 244. The index is also the seed of the
        // pillar's shape.
        for (int i = -9; i <= 9; i++)
            PaintPillar(canvas, 330 * i + 90 * MathF.Sin(5 * i), -top, -LakeHeight, 34 + 14 * MathF.Sin(3 * i), 0xFF0A4456, 0xFF1FA5A6, 0x1A8FFFF0, i);
        PaintSpikes(canvas, halfWidth, -LakeHeight, -16, -190, 90, 0xFF168C94, 0xFF27B0AC, 2);
        PaintSpikes(canvas, halfWidth, -top, 240, 300, 100, 0xFF094354, 0xFF0D5566, 3);
        using SKShader water = SKShader.CreateLinearGradient(
            new SKPoint(0, -top), new SKPoint(0, -LakeHeight), [new(0x305FE8F0), new(0xE0BFFFF8)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = water };
        // The fall widens from 88 at the top to 152 at the lake. The narrower shape after it uses
        // the same translucent paint, so the core becomes denser where the two overlap.
        canvas.DrawPolygon(paint, (WaterfallX - 44, -top), (WaterfallX + 44, -top), (WaterfallX + 76, -LakeHeight), (WaterfallX - 76, -LakeHeight));
        canvas.DrawPolygon(paint, (WaterfallX - 20, -top), (WaterfallX + 8, -top), (WaterfallX + 20, -LakeHeight), (WaterfallX - 40, -LakeHeight));
    }

    // A pillar of rock, narrow in the middle and lit from the left.
    private static void PaintPillar(SKCanvas canvas, float x, float top, float bottom, float waist, uint dark, uint hazy, uint light, int seed)
    {
        const int rings = 12;
        // A fixed seed gives a pillar the same ragged outline on every repaint.
        var random = new Random(seed);
        (float Y, float HalfWidth, float Shift)[] outline =
        [
            .. Enumerable.Range(0, rings + 1).Select(ring =>
            {
                float down = (float)ring / rings;
                // Zero at 58 percent of the way down and growing towards both ends. It adds about
                // 2.4 waists at the top and 1.2 at the foot, so a pillar is widest where it meets
                // the roof.
                float flare = 8 * MathF.Pow(MathF.Abs(down - 0.58f), 2.2f);
                float halfWidth = waist * (0.8f + 0.4f * random.NextSingle() + flare);
                return (float.Lerp(top, bottom, down), halfWidth, 16 * random.NextSingle());
            }),
        ];
        using SKShader shade = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, bottom), [new(dark), new(hazy)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shade };
        // Goes down the left edge and back up the right one, which makes a closed shape. The
        // outline is stored as an array, so each call of Edge sees the same random numbers.
        canvas.DrawPolygon(paint, [.. Edge(-1), .. Edge(1).Reverse()]);
        // The shader would otherwise win over the plain colour set next.
        paint.Shader = null;
        paint.Color = new(light);
        // The lit strip covers the left 45 percent of the half-width, from side -1 to side -0.55.
        canvas.DrawPolygon(paint, [.. Edge(-1), .. Edge(-0.55f).Reverse()]);

        IEnumerable<(float, float)> Edge(float side) => outline.Select(ring => (x + ring.Shift + side * ring.HalfWidth, ring.Y));
    }

    // Paints a band of rock with stalactites. Negative `band` and `length` turn it upside down, into stalagmites.
    private static void PaintSpikes(SKCanvas canvas, float halfWidth, float from, float band, float length, float step, uint rock, uint light, int seed)
    {
        // With a negative band the bottom would lie above the top, so the rectangle is put in
        // order first.
        canvas.Box(new SKRect(-halfWidth, from, halfWidth, from + band).Standardized, new(rock));
        // Runs one spike past each side, so that no gap shows at the edges when a spike is
        // shifted.
        for (int i = -(int)(halfWidth / step) - 1; i <= halfWidth / step + 1; i++)
        {
            float share = Noise(i * i + seed * i + seed);
            float x = step * (i + 0.3f * Noise(i + seed));
            float wide = step * (0.55f + 0.25f * share);
            // Starts the spikes inside the band, at 90 percent of it, so that no seam shows
            // between them.
            float root = from + 0.9f * band;
            // Squaring the share makes long spikes rare. A share of 0.5 gives 0.25 + 0.75 * 0.25 =
            // 0.44 of the length, and only a share near 1 gives nearly all of it.
            float reach = length * (0.25f + 0.75f * share * share);
            float knee = root + 0.35f * reach;
            canvas.Polygon(
                new(rock),
                (x - wide, root), (x - 0.4f * wide, knee), (x - 5, root + reach),
                (x + 5, root + reach), (x + 0.36f * wide, knee + 0.1f * reach), (x + wide, root));
            // A lighter facet on the left side, matching the light on the pillars. It shares the
            // knee and the tip with the dark shape.
            canvas.Polygon(
                new(light),
                (x - 0.8f * wide, root + 0.11f * reach), (x - 0.4f * wide, knee),
                (x - 5, root + reach), (x - 0.12f * wide, knee - 0.08f * reach));
        }
    }

    // A pillar that stands in the lake, with its reflection.
    private static void PaintIsland(SKCanvas canvas, float x, float top)
    {
        // Lies between -132 and -80, so the foot stays in the water, which spans -170 to 0.
        float foot = 64 - LakeHeight + 26 * MathF.Sin(3 * x);
        float waist = 58 + 14 * MathF.Sin(x);
        float wide = 2.3f * waist;
        canvas.Oval(x + 8, foot, wide + 34, 14, new(0x70A8FFF0));
        // The reflection is four dark ovals that shrink downwards. The smallest waist is 44, which
        // makes wide about 101, so the last oval is still 29 wide.
        for (int i = 1; i < 5; i++)
            canvas.Oval(x + 8 + 14 * MathF.Sin(4 * i), foot + 20 * i, wide - 18 * i, 8, new(0x66094A5C));
        PaintPillar(canvas, x, -top, foot, waist, 0xFF062C3C, 0xFF0B5668, 0x385FF0E0, (int)x);
    }

    private static void PaintLake(SKCanvas canvas, float halfWidth)
    {
        using SKShader water = SKShader.CreateLinearGradient(new SKPoint(0, -LakeHeight), default, [new(0xFF3CD0C4), new(0xFF1496C0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = water };
        // Continues 60 below the shore, because the floor's uneven edge dips up to 34 below it and
        // would otherwise uncover the sky.
        canvas.DrawRect(-halfWidth, -LakeHeight, 2 * halfWidth, LakeHeight + 60, paint);
        paint.Shader = null;
        paint.Color = new(0xD0EAFFFC);
        Landscape.Glow(canvas, WaterfallX, -LakeHeight, 300, new(0x90CFFFF8));
        // Foam at the foot of the fall: seven overlapping ovals, tallest in the middle.
        for (int i = -3; i <= 3; i++)
            canvas.DrawOval(WaterfallX + 30 * i, 6 - LakeHeight, 34, 30 - 6 * Math.Abs(i) + 8 * Noise(i), paint);
        PaintCrystals(canvas, "mint", -1130, 50 - LakeHeight, 0.4f);
        PaintCrystals(canvas, "pink", 760, 44 - LakeHeight, 0.36f);
        PaintCrystals(canvas, "pink", -1900, 50 - LakeHeight, -0.55f);
    }

    private static void PaintFloor(SKCanvas canvas, float halfWidth, float bottom)
    {
        // Two corners more than fit, so the edge runs past both sides. A half-width of 650 gives
        // 7, and the corners then span -910 to 910.
        int reach = (int)(halfWidth / 130) + 2;
        (float X, float Y)[] edge = [.. Enumerable.Range(-reach, 2 * reach + 1).Select(static i => (130f * i, 44 * Noise(i * i + i) - 10))];
        using SKShader ground = SKShader.CreateLinearGradient(
            default, new SKPoint(0, bottom), [new(0xFF15586A), new(0xFF0B3648), new(0xFF051C2A)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFF45B8B8) };
        // The same outline 9 higher in a pale colour. The ground covers all but its upper rim,
        // which remains as a lit edge.
        canvas.DrawPolygon(paint, [.. edge.Select(static corner => (corner.X, corner.Y - 9)), (halfWidth, bottom), (-halfWidth, bottom)]);
        paint.Shader = ground;
        canvas.DrawPolygon(paint, [.. edge, (halfWidth, bottom), (-halfWidth, bottom)]);
        paint.Shader = null;
        // Slabs and pebbles, larger towards the player.
        for (int i = 0; i < 230; i++)
        {
            // Taking the fraction of a multiple spreads the stones evenly without a random
            // generator. Stone 1 gets near = 0.57 and x = 1223, stone 2 gets 0.14 and 47.
            float near = i * 0.5698403f % 1;
            float x = 4800 * (i * 0.7548777f % 1) - 2400;
            float y = 70 + near * (bottom - 70);
            bool isSlab = i % 3 == 0;
            // A slab's w ranges from 54 to 189 and a pebble's from about 7 to 25, growing with
            // near.
            float w = (isSlab ? 90 : 12) * (0.6f + near + 0.5f * Noise(i * i));
            float h = (isSlab ? 0.2f : 0.6f) * w;
            // The shadow comes first, 8 lower, and the stone then covers most of it. A positive
            // `down` marks the shadow, which keeps its colour, while stones darken as they come
            // nearer.
            foreach ((float down, uint color) in (ReadOnlySpan<(float, uint)>)[(8, 0x70031620), (0, isSlab ? 0xFF124A5Cu : 0xFF226C7C)])
            {
                Color stone = down > 0 ? new Color(color) : new Color(color).Mix(new(0xFF082838), 0.7f * near);
                canvas.Polygon(
                    stone,
                    (x - w, y + down), (x - 0.5f * w, y - h + down), (x + 0.6f * w, y - 0.8f * h + down),
                    (x + w, y + 0.2f * h + down), (x + 0.3f * w, y + h + down), (x - 0.7f * w, y + 0.7f * h + down));
            }
        }
    }

    private static void PaintRails(SKCanvas canvas, float halfWidth, float y)
    {
        // The wooden sleepers under the rails, each with a dark outline.
        for (float x = -120 * MathF.Ceiling(halfWidth / 120); x < halfWidth + 120; x += 120)
        {
            // The outline is the same shape grown by 6 and painted first. It reaches 15 down at
            // the lower end, which makes the front of the sleeper look thick.
            foreach ((float grow, uint color) in (ReadOnlySpan<(float, uint)>)[(6, 0xFF1E0F0A), (0, 0xFF6A4026)])
            {
                canvas.Polygon(
                    new(color),
                    (x - 22 - grow, y - 62 - grow), (x + 22 + grow, y - 62 - grow),
                    (1.04f * x + 26 + grow, y + 44 + 2.5f * grow), (1.04f * x - 26 - grow, y + 44 + 2.5f * grow));
            }
        }
        // The dark layer spans -4 to 22 and the metal 0 to 17, which leaves an outline of 4 above
        // and 5 below. The highlight lies on top.
        ReadOnlySpan<(float Down, float Thickness, uint Color)> layers = [(-4, 26, 0xFF0A141C), (0, 17, 0xFF4D6472), (0, 6, 0xFFA8D0D8)];
        foreach (float rail in (float[])[y - 48, y])
        {
            foreach ((float down, float thickness, uint color) in layers)
                canvas.Box(-halfWidth, rail + down, 2 * halfWidth, thickness, new(color));
        }
    }

    // Paints the cave's props from back to front.
    private static void PaintProps(SKCanvas canvas, float halfWidth)
    {
        PaintCrystals(canvas, "mint", -520, 60, 0.8f);
        PaintCrystals(canvas, "pink", 545, 70, -0.7f);
        // In a narrow picture only the two crystals near the middle are painted.
        if (halfWidth < 600)
            return;
        canvas.DrawStanding(Named("prop"), LeftPropX, PropFoot);
        canvas.DrawStanding(Named("prop"), RightPropX, PropFoot, -1);
        Landscape.Glow(canvas, LeftPropX + 170, -520, 620, new(0x40FFA83A));
        Landscape.Glow(canvas, RightPropX - 170, -520, 620, new(0x40FFA83A));
        PaintCrystals(canvas, "pink", -1620, 230, 1.2f);
        PaintCrystals(canvas, "amber", 2010, 250, 1.2f);
        PaintCrystals(canvas, "mint", -2110, 260, 0.8f);
        canvas.DrawStanding(Named("powder"), 1330, 290, 0.95f);
        canvas.DrawStanding(Named("mushrooms"), 880, 220, 0.8f);
        Landscape.Glow(canvas, -900, 110, 320, new(0x6657D8FF));
        // The foot at 408 falls within the front rail, which spans 400 to 417, so the cart and the
        // rails must move together.
        canvas.DrawStanding(Named("cart"), -900, 408, 1.05f);
        PaintCrystals(canvas, "amber", 860, 760, 0.9f);
        PaintCrystals(canvas, "mint", 1480, 900, -1.2f);
        PaintCrystals(canvas, "pink", -1950, 880, 1);
        Landscape.Glow(canvas, -1330, 680, 280, new(0x593AB0F5));
        canvas.DrawStanding(Named("mushrooms"), -1330, 790, 1.35f);
        canvas.DrawStanding(Named("mushrooms"), -760, 760, -0.7f);
    }

    private static void PaintCrystals(SKCanvas canvas, string kind, float x, float y, float scale)
    {
        Color light = kind switch
        {
            "pink" => new(0x70F060E8),
            "mint" => new(0x6650F0C0),
            _ => new(0x66FFB030),
        };
        // The glow needs a positive size, so only the picture gets the sign of the scale.
        Landscape.Glow(canvas, x, y - 170 * Math.Abs(scale), 400 * Math.Abs(scale), light);
        canvas.DrawStanding(Named("crystals-" + kind), x, y, scale);
    }

    // Noise from 0 to 1, stable across redraws.
    private static float Noise(int index) => (float)(Math.Abs(Math.Sin(12.9898 * index) * 437.585) % 1);

    /// <summary>
    /// Bobbing moves the body and drifting moves the outer object, so the two movements don't
    /// overwrite each other. A larger bat bobs more slowly: 1.7 seconds each way at scale 0.8.
    /// </summary>
    private static SceneObject Bat(float x, float y, float scale, float speed)
    {
        SceneObject Wing() => Part("bat-wing").Swinging(pivot: new(0.04f, 0.45f), degrees: 32, seconds: 0.2f).At(16, 0);
        // The parent's negative scale mirrors the wing together with its swing, so both wings beat
        // in step.
        SceneObject leftWing = new SceneObject("Left") { Scale = new Vector2(-1, 1) }.With(Wing());
        SceneObject body = new SceneObject("Body") { Scale = new Vector2(scale) }.With(Wing(), leftWing, Part("bat-body"));
        body.MoveYTo(70, 0.9f + scale).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
        return new SceneObject("Bat") { Size = new Vector2(260, 100) }.With(body).Pin(0.5f, Shore, x, y).Drifting(speed);
    }

    /// <summary>The cave's moving parts, redrawn in every frame: glow-worms and the water of the waterfall.</summary>
    private sealed class Life : Graphic
    {
        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            // The remainder is taken before the cast, since a float would lose small time steps
            // once the number became large.
            float time = (float)(Time.Real % 3600);
            float shore = (1 - Shore) * height;
            canvas.Translate(width / 2, shore);
            for (int i = 0; i < width / 70; i++)
            {
                float light = 0.5f + 0.5f * MathF.Sin(1.3f * time + 2.4f * i);
                float x = width * (i * 0.7548777f % 1 - 0.5f) + 40 * MathF.Sin(0.3f * time + i);
                float y = height * (i * 0.5698403f % 1) - shore + 30 * MathF.Cos(0.4f * time + 2 * i);
                canvas.Disc(x, y, 15, new Color(0xFFD8FF9A).Fade(0.18f * light));
                canvas.Disc(x, y, 5, new Color(0xFFF0FFC8).Fade(light));
            }
            // Skips the water when the fall is too far outside the window. The limit is a width of
            // 1820, where the fall's middle lies 100 beyond the edge.
            for (int i = 0; i < 12 && width > 2 * WaterfallX - 200; i++)
            {
                float fall = (0.55f * time + i * 0.618034f) % 1;
                float across = 2 * (i * 0.7548777f % 1) - 1;
                // The foam is invisible at both ends of its path, which hides the jump from the
                // bottom back to the top.
                Color foam = SKColors.White.Fade(0.7f * MathF.Sin(MathF.PI * fall));
                // The streak's top travels from -690 to -270. With its height of 90 it ends at
                // -180, just above the lake.
                canvas.Box(WaterfallX + across * (42 + 20 * fall), -LakeHeight - 520 + 420 * fall, 6, 90, foam, 3);
                canvas.Box(WaterfallX + across * (60 + 160 * fall) - 30, 40 - LakeHeight + 7 * i, 60, 5, foam, 3);
            }
        }
    }
}
