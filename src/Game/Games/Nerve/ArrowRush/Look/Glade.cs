// Background of Arrow Rush: a sunny autumn glade with an archers' camp.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Paints an autumn scene as one still picture and adds what moves: a flame and 26 falling leaves.
/// Paint moves the origin to the middle of the line between forest and meadow, and its helpers then
/// work in that space, with y growing downward and later layers covering earlier ones. Row supplies
/// positions for trees, leaves and beams, each with a Random seeded by position, so repeated
/// painting gives the same scene. Build uses the stored picture, while other code can call Paint
/// with its own size and edge.
/// </summary>
internal static class Glade
{
    /// <summary>Line between forest and meadow, as a share of the height from the top.</summary>
    private const float ForestEdge = 0.47f;

    private const float FireX = 900;
    /// <summary>
    /// Distance below the forest edge. PaintCamp stands the hearth here and Build pins the flame to
    /// the same spot, so both use these constants.
    /// </summary>
    private const float FireY = 560;

    private static readonly Color s_haze = new(0xFFFFD98A);
    private static readonly Color s_undergrowth = new(0xFF4A120C);

    private static readonly Picture s_glade = Picture.From(
        Units.CanvasWidth, 1920, static (canvas, width, height) => Paint(canvas, width, height, ForestEdge * height), "arrow-glade");

    private static readonly (Color Shade, Color Lit)[] s_treetops =
    [
        (new(0xFF8E2418), new(0xFFE8562A)),
        (new(0xFFB04A10), new(0xFFFFA028)),
        (new(0xFFB87410), new(0xFFFFD040)),
        (new(0xFF9A3414), new(0xFFF57A22)),
    ];

    public static SceneObject Build()
    {
        // The pin measures up from the bottom, hence 1 - ForestEdge; 56 - 560 = -504 sets the
        // flame 504 below the edge, 56 above the hearth's foot.
        SceneObject flame = ShootingRange.Part("flame")
            .Swinging(pivot: new(0.5f, 0.05f), degrees: 5, seconds: 0.35f)
            .Pin(0.5f, 1 - ForestEdge, FireX, 56 - FireY);
        return new SceneObject("Glade")
            .With(Make.Backdrop(s_glade), flame)
            .With([.. Enumerable.Range(0, 26).Select(FallingLeaf.Build)])
            .Stretch();
    }

    /// <param name="edge">Distance from the top to the line where forest and meadow meet.</param>
    public static void Paint(SKCanvas canvas, float width, float height, float edge)
    {
        // Undoes the clip and the moved origin on return; the poster goes on painting in its own
        // units after this call.
        using var _ = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(new SKRect(0, 0, width, height));
        float halfWidth = width / 2;
        float horizon = edge / height;
        Landscape.Sky(canvas, width, height, [0, 0.6f * horizon, horizon], new(0xFFF7A83E), new(0xFFFFE09A), new(0xFFFFF2C4));
        canvas.Translate(halfWidth, edge);
        PaintForest(canvas, halfWidth, spacing: 130, size: 0.55f, haze: 0.74f, foot: -40);
        PaintForest(canvas, halfWidth, spacing: 250, size: 0.85f, haze: 0.46f, foot: -10);
        canvas.DrawStanding("deer", 1010, 6, -0.85f);
        canvas.DrawStanding("deer", -1850, 6, 0.7f);
        // Tint the middle of the forest dark red, so that the target in front of it stands out.
        Landscape.Glow(canvas, 0, -260, 1350, new(0xFF7A1E08));
        PaintMeadow(canvas, halfWidth, height - edge);
        PaintSunbeams(canvas, halfWidth, edge);
        // Skips trunks out of sight: at a half width of 533 the limit is 733, which leaves those
        // at -715 and 720. That inner pair stands at 110, the others lower, at 190, and so seem
        // nearer.
        foreach (float x in (float[])[-2130, -1400, -715, 720, 1330, 2060])
        {
            if (Math.Abs(x) < halfWidth + 200)
                PaintTrunk(canvas, x, Math.Abs(x) < 800 ? 110 : 190, edge);
        }
        if (halfWidth > 600)
            PaintCamp(canvas);
        PaintRoof(canvas, halfWidth, edge);
        PaintThicket(canvas, halfWidth, height - edge);
    }

    private static IEnumerable<(float X, Random Random)> Row(float halfWidth, float spacing)
    {
        // Goes about two steps past each side, so that wide crowns reach in from outside: 533 /
        // 130 gives 4 + 2, so i runs from -6 to 6.
        int count = (int)(halfWidth / spacing) + 2;
        for (int i = -count; i <= count; i++)
        {
            // Seed by position, so that trees look the same in any window width.
            var random = new Random(HashOf(i, spacing));
            // Shifts each position by up to 0.3 of the spacing. The caller goes on drawing from
            // the same Random, so an added draw changes what follows it in that item.
            yield return ((i + 0.6f * random.NextSingle() - 0.3f) * spacing, random);
        }

        // Turns index and spacing into a seed from 0 to 10,000. The spacing is part of it, so that
        // rows with different spacings differ.
        static int HashOf(int index, float spacing) => (int)(10_000 * MathF.Abs(MathF.Sin(12.9898f * index + spacing)));
    }

    private static void PaintForest(SKCanvas canvas, float halfWidth, float spacing, float size, float haze, float foot)
    {
        Color bark = new Color(0xFF7A3A1C).Mix(s_haze, haze);
        foreach ((float x, Random random) in Row(halfWidth, spacing))
        {
            float top = foot - size * (520 + 260 * random.NextSingle());
            float thick = size * (18 + 12 * random.NextSingle());
            float lean = 50 * random.NextSingle() - 25;
            (Color shade, Color lit) = s_treetops[random.Next(s_treetops.Length)];
            canvas.Polygon(bark, (x - 1.3f * thick, 20), (x + lean - 0.6f * thick, top), (x + lean + 0.6f * thick, top), (x + 1.3f * thick, 20));
            // A branch from half height, leaning against the trunk: a lean of 20 to the right puts
            // its end 100 to the left.
            canvas.Polygon(bark, (x + lean / 2, 0.5f * top), (x - 5 * lean, top), (x - 5 * lean + thick, top), (x + lean / 2, 0.5f * top + 2 * thick));
            Foliage.PaintCrown(canvas, random, x + lean, top - 40, 220 * size, shade.Mix(s_haze, haze), lit.Mix(s_haze, haze));
        }
    }

    private static void PaintMeadow(SKCanvas canvas, float halfWidth, float depth)
    {
        foreach ((float x, Random random) in Row(halfWidth, 170))
        {
            (Color shade, Color lit) = s_treetops[random.Next(s_treetops.Length)];
            Foliage.PaintCrown(canvas, random, x, 0, 70 + 50 * random.NextSingle(), shade.Mix(s_haze, 0.25f), lit.Mix(s_haze, 0.2f));
        }
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.Translate(-halfWidth, 0);
            Landscape.Hills(canvas, 2 * halfWidth, 24, 260, 12, 900, new(0xFFCDA838), haze: SKColors.White);
            Landscape.Hills(canvas, 2 * halfWidth, 150, 640, 24, 1500, new(0xFFB08E28), 0.3f, s_haze);
            Landscape.Hills(canvas, 2 * halfWidth, 520, depth, 40, 2100, new(0xFF86681C), 0.7f, s_haze);
        }
        canvas.Oval(0, 290, 760, 130, new(0xFFD9A050));
        canvas.Oval(-20, 276, 660, 98, new(0xFFEBBC6C));
        foreach ((float x, Random random) in Row(halfWidth, 14))
        {
            float near = random.NextSingle();
            float y = 50 + near * (depth - 50);
            float size = 26 + 44 * near;
            using var _ = new SKAutoCanvasRestore(canvas);
            canvas.Translate(x, y);
            if (random.Next(3) > 0)
            {
                // Applied before PaintLeaf turns the leaf, so it is flattened from top to bottom
                // at any angle and seems to lie on the ground.
                canvas.Scale(1.15f, 0.7f);
                float degrees = 360 * random.NextSingle();
                Color color = Foliage.Colors[random.Next(3)].Mix(TargetArt.Dark, 0.08f + 0.15f * near);
                Foliage.PaintLeaf(canvas, 0, 0, size, degrees, color, isMaple: random.Next(3) > 0);
                continue;
            }
            Color grass = new Color(0xFF8C8A24).Mix(new Color(0xFF545414), near);
            // At size 70 the middle blade is 49 high; the outer two are 35 high and bend out by
            // 28.
            for (int blade = -1; blade <= 1; blade++)
                canvas.Polygon(grass, (8 * blade - 5, 0), (0.4f * size * blade, -size * (0.7f - 0.2f * blade * blade)), (8 * blade + 5, 0));
        }
    }

    private static void PaintSunbeams(SKCanvas canvas, float halfWidth, float edge)
    {
        using SKShader light = SKShader.CreateLinearGradient(
            new SKPoint(0, -edge), new SKPoint(0, 320), [new(0x80FFDC78), new(0x00FFDC78)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        foreach ((float x, Random random) in Row(halfWidth + 300, 430))
        {
            float wide = 50 + 70 * random.NextSingle();
            canvas.DrawPolygon(paint, (x - 260, -edge), (x - 260 + wide, -edge), (x + 260 + 2 * wide, 320), (x + 260, 320));
        }
    }

    private static void PaintTrunk(SKCanvas canvas, float x, float foot, float edge)
    {
        using var _ = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, foot);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x403A1408), StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        // Painted before the mirroring below, so each shadow falls to the right, away from the
        // light.
        canvas.DrawOval(50, 0, 230, 36, paint);
        // Trunks on the right are mirrored. The outline is 1010 high, so this scale puts its top
        // just above the picture: edge 902 and foot 110 give a factor of 1.012 and a top at -912.
        canvas.Scale(x < 0 ? 1 : -1, (edge + foot) / 1000);
        using SKPath trunk = SKPath.ParseSvgPathData(
            "M-150 0Q-76-40-72-200-60-500-84-680L-200-900l44-30 110 150L-40-1010H46L44-760l150-170 40 34L66-640Q56-400 72-200 80-50 156 4 90 14 56-14 20 30-30-8-80 16-150 0z");
        using SKPath grain = SKPath.ParseSvgPathData(
            "M-34-60q14-120 2-240M24-130q-12-110 0-200M-28-380q8-110-8-220M26-520q-6-70 2-140M0-700q-8-80 0-170M-2-400a20 32 0 1 1 1 0");
        // Mirroring swaps the sides, so 90 is on the left of the screen for right-hand trunks;
        // both kinds are lit from the left.
        float litSide = x < 0 ? -90 : 90;
        // The paint's alpha also fades a shader, so the quarter-opaque shadow colour must be
        // replaced first.
        paint.Color = SKColors.White;
        using (paint.Shader = SKShader.CreateLinearGradient(
            new SKPoint(litSide, 0), new SKPoint(-litSide, 0), [new(0xFFB06A34), new(0xFF74401F), new(0xFF4A2414)], SKShaderTileMode.Clamp))
        {
            canvas.DrawPath(trunk, paint);
        }
        // A set shader would win over Color for the outline, and this one has just been disposed.
        paint.Shader = null;
        paint.IsStroke = true;
        paint.StrokeWidth = 7;
        paint.Color = TargetArt.Dark;
        canvas.DrawPath(trunk, paint);
        paint.Color = TargetArt.Dark.Fade(0.45f);
        canvas.DrawPath(grain, paint);
    }

    // Paints the archers' camp beside the target, from back to front: pennants, fences, tents, hay and a campfire.
    private static void PaintCamp(SKCanvas canvas)
    {
        PaintBunting(canvas, -1340, -775);
        PaintBunting(canvas, 780, 1270);
        PaintBunting(canvas, -2070, -1460);
        PaintBunting(canvas, 1390, 2000);
        canvas.DrawStanding("fence", 1010, 170, 0.85f);
        canvas.DrawStanding("fence", 1690, 170, 0.85f);
        canvas.DrawStanding("fence", -1760, 190, 0.9f);
        canvas.DrawStanding("tent", -1080, 320, 1.1f);
        canvas.DrawStanding("mushrooms", -1540, 270, 0.8f);
        canvas.DrawStanding("hay", 1420, 520, 1.05f);
        canvas.DrawStanding("tent", 1900, 440, -1.1f);
        canvas.DrawStanding("barrel", -720, 660);
        canvas.DrawStanding("hay", -1900, 600, -1.1f);
        Landscape.Glow(canvas, FireX, FireY - 80, 300, new(0x99FFC850));
        canvas.DrawStanding("hearth", FireX, FireY);
        canvas.DrawStanding("pumpkins", -1260, 720, 1.25f);
        canvas.DrawStanding("stump", 1220, 800, 1.2f);
        canvas.DrawStanding("mushrooms", 760, 830, -1.2f);
        canvas.DrawStanding("pumpkins", 1800, 790, -1.1f);
    }

    private static void PaintBunting(SKCanvas canvas, float from, float to)
    {
        const int Flags = 8;
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 5 };
        for (int i = 0; i < Flags; i++)
        {
            SKPoint left = At(i);
            SKPoint right = At(i + 1);
            Color cloth = new Color[] { new(0xFF1FA49C), new(0xFFFFF6DF), new(0xFFE83A3A) }[i % 3];
            canvas.Polygon(cloth, (left.X + 6, left.Y), (right.X - 6, right.Y), ((left.X + right.X) / 2, (left.Y + right.Y) / 2 + 78));
            paint.Color = TargetArt.Dark;
            canvas.DrawLine(left, right, paint);
        }

        // The cord sags as a parabola: 0 at knots 0 and 8, and 5.5 * 4 * 4 = 88 at knot 4, so y
        // goes from -480 to -392.
        SKPoint At(int knot) => new(float.Lerp(from, to, (float)knot / Flags), -480 + 5.5f * knot * (Flags - knot));
    }

    // Paints treetops along the picture's upper edge, darkest where the game's header covers them.
    private static void PaintRoof(SKCanvas canvas, float halfWidth, float edge)
    {
        foreach ((float x, Random random) in Row(halfWidth, 290))
        {
            (Color shade, Color lit) = s_treetops[random.Next(s_treetops.Length)];
            Foliage.PaintCrown(canvas, random, x, 130 - edge + 80 * random.NextSingle(), 220, shade, lit, 62);
        }
        // A second, darker row sits higher, 10 below the top edge instead of 130 to 210, and
        // covers the upper part of the first.
        foreach ((float x, Random random) in Row(halfWidth, 330))
            Foliage.PaintCrown(canvas, random, x, 10 - edge, 230, new(0xFF5E1614), new(0xFFA8321C), 70);
    }

    // Paints leaves along the picture's lower edge, the lowest ones darkest.
    private static void PaintThicket(SKCanvas canvas, float halfWidth, float depth)
    {
        for (int row = 0; row < 4; row++)
        {
            // The row number changes the spacing and so the seeds, which keeps the four rows from
            // lining up.
            foreach ((float x, Random random) in Row(halfWidth, 70 + row))
            {
                // The dark share grows from 0.2 in row 0 to at least 0.8 in row 3, which lies
                // lowest and is painted last.
                Color color = Foliage.Colors[1 + random.Next(2)].Mix(s_undergrowth, 0.2f + 0.2f * row + 0.14f * random.NextSingle());
                float y = depth - 160 + 54 * row - 30 * random.NextSingle();
                float degrees = 100 * random.NextSingle() - 50;
                Foliage.PaintLeaf(canvas, x, y, 130 + 24 * row, degrees, color, isMaple: random.Next(4) > 0);
            }
        }
    }

    private sealed class FallingLeaf(int index) : Component
    {
        public static SceneObject Build(int index) =>
            Make.Drawing(Foliage.Leaves[index % 3], 0.7f + 0.15f * (index % 4), "Leaf").With(new FallingLeaf(index));

        /// <summary>
        /// Position comes straight from the clock and the index, with nothing stored. A fall takes
        /// 25 s at the slowest, 1 / 0.04, and about 16 s at the fastest, 1 / 0.064.
        /// </summary>
        protected override void OnUpdate()
        {
            // Multiples of irrational numbers spread the leaves evenly, with no visible rows.
            float fallen = (float)((Time.Real * (0.04 + 0.006 * (index % 5)) + 0.7548777 * index) % 1);
            float swing = (float)Math.Sin(1.3 * Time.Real + index);
            float x = 4400 * (0.618034f * index % 1 - 0.5f) + 260 * fallen + 60 * swing;
            // Runs from 60 above the parent's top to 60 below its bottom, so the leaf jumps back
            // out of sight. Needs a parent.
            Object.Position = new Vector2(x, (0.5f - fallen) * (Object.Parent!.Height + 120));
            Object.Rotation = 50 * swing + 70 * index;
        }
    }
}
