// The canyon's walls: two rows of rock buttresses that move past while the goat runs.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

internal sealed class Walls(Road road) : Graphic
{
    /// <summary>Start value of `Road.Travelled`: a place on the road where the walls look good.</summary>
    public const float StartDistance = 0.9f;

    // Number of buttresses visible on each side, and number of different shapes.
    private const int Count = 12, Shapes = 4;

    // Distance from the middle of the road to the foot of the walls.
    private const float Foot = 640;

    // Distance along the road from one buttress to the next.
    private const float Step = (float)Road.Length / Count;

    // Height of a buttress above its foot, and how far its shadow and plants reach below the foot.
    private const float Above = 1200, Below = 520;

    private static readonly SKPaint s_facePaint = new();
    private static readonly Buttress[] s_shapes = [.. Enumerable.Range(0, Shapes).Select(static seed => new Buttress(seed))];
    private static readonly SKPath s_ropes = SKPath.ParseSvgPathData(
        "M-760-1010Q0-800 760-1010L760-998Q0-786-760-998ZM-760-900Q0-690 760-900L760-872Q0-662-760-872Z");
    private static readonly SKPath s_tealFlags = Flags(0);
    private static readonly SKPath s_yellowFlags = Flags(1);

    // Images of the buttresses, reused while the goat stands still.
    private readonly CachedButtress?[] _cache = new CachedButtress?[2 * (Count + 1)];
    private (SKMatrix, float) _lastView;

    public override float Overflow => 6000;

    /// <summary>Paints both walls, with the road's vanishing point at the origin.</summary>
    public static void Paint(SKCanvas canvas, float travelled) => Paint(canvas, travelled, cache: null);

    /// <param name="cache">Images painted earlier for this view, or null to paint without a cache.</param>
    private static void Paint(SKCanvas canvas, float travelled, CachedButtress?[]? cache)
    {
        int passed = (int)(travelled / Step);
        for (int i = Count; i >= 0; i--)
        {
            float distance = (i + 1) * Step - travelled % Step;
            float scale = Road.Scale(distance);
            float nextScale = Road.Scale(distance - Step);
            if (scale is < 0.035f or > 4.6f)
                continue;
            // Number the buttresses by their place on the road, so each keeps its shape while approaching.
            int number = i + passed;
            float haze = 1 / (1 + 7 * scale);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                canvas.Save();
                canvas.Scale(side, 1);
                // Clip off the part of the buttress that the next one covers, to save drawing time.
                float end = nextScale > 4.6f ? 6000 : (Foot + 440) * nextScale;
                canvas.ClipRect(new SKRect(Foot * scale - 2, (Depth - Above) * scale, end, (Depth + Below) * scale));
                if (!canvas.IsClipEmpty)
                {
                    canvas.Translate(Foot * scale, Depth * scale);
                    canvas.Scale(scale);
                    Buttress shape = s_shapes[(number * 2 + (side + 1) / 2) % Shapes];
                    if (cache == null)
                        shape.Paint(canvas, scale, haze);
                    else
                        (cache[2 * i + (side + 1) / 2] ??= CachedButtress.Of(canvas, shape, scale, haze)).Paint(canvas);
                }
                canvas.Restore();
            }
            if (number % 6 == 4)
                PaintBridge(canvas, scale, haze);
        }
    }

    protected override void OnUpdate() => Invalidate();

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Save();
        canvas.Translate(width / 2, height / 2);
        // Painting is slow without a graphics card, so reuse the buttresses' images while the view stands still.
        (SKMatrix, float) view = (canvas.TotalMatrix, road.Travelled);
        bool isCached = view == _lastView && canvas.Surface is { Context: null };
        _lastView = view;
        if (!isCached)
            ClearCache();
        Paint(canvas, road.Travelled, isCached ? _cache : null);
        canvas.Restore();
    }

    protected override void OnDestroyed() => ClearCache();

    private void ClearCache()
    {
        foreach (CachedButtress? buttress in _cache)
            buttress?.Dispose();
        Array.Clear(_cache);
    }

    // Paints a rope bridge with flags, skewed by the current time so that it sways.
    private static void PaintBridge(SKCanvas canvas, float scale, float haze)
    {
        canvas.Save();
        canvas.Translate(0, Depth * scale);
        canvas.Scale(scale);
        canvas.Skew(0.03f * MathF.Sin(1.3f * (float)(Time.Real % 3600)), 0);
        canvas.Fill(s_ropes, new Color(0xFF3A1226).Mix(new(0xFFFFB060), haze));
        canvas.Fill(s_tealFlags, new Color(0xFF14A8A2).Mix(new(0xFFFFC070), 0.8f * haze));
        canvas.Fill(s_yellowFlags, new Color(0xFFFFC83A).Mix(new(0xFFFFC070), 0.8f * haze));
        canvas.Restore();
    }

    // Outlines of the rope bridge's pennants in one colour: teal and yellow ones alternate.
    private static SKPath Flags(int first)
    {
        using var path = new SKPathBuilder();
        for (int i = -9; i <= 9; i++)
        {
            if ((i + 9) % 2 != first)
                continue;
            float x = 74 * i;
            float offset = x / 760;
            float y = -767 - 105 * offset * offset;
            path.MoveTo(x - 30, y);
            path.LineTo(x + 30, y);
            path.LineTo(x, y + 72);
            path.Close();
        }
        return path.Detach();
    }

    /// <summary>A buttress rendered to an image, with the image's position on the canvas.</summary>
    private sealed record CachedButtress(SKImage Image, int Left, int Top) : IDisposable
    {
        public static CachedButtress Of(SKCanvas canvas, Buttress buttress, float scale, float haze)
        {
            SKRectI area = canvas.DeviceClipBounds;
            using SKSurface surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            surface.Canvas.Translate(-area.Left, -area.Top);
            surface.Canvas.Concat(canvas.TotalMatrix);
            buttress.Paint(surface.Canvas, scale, haze);
            return new CachedButtress(surface.Snapshot(), area.Left, area.Top);
        }

        public void Paint(SKCanvas canvas)
        {
            canvas.ResetMatrix();
            canvas.DrawImage(Image, Left, Top, new SKSamplingOptions(SKFilterMode.Nearest));
        }

        public void Dispose() => Image.Dispose();
    }

    /// <summary>A rock buttress of the canyon's right wall, mirrored for the left.</summary>
    private sealed class Buttress
    {
        // Distant buttresses get details only beside the road, because nearer ones hide most of the rest.
        private const float Width = 1900, DetailedWidth = 300;

        // Below this scale, shadows, rubble and plants are too small to see.
        private const float MinDetailedScale = 0.34f;

        private static readonly SKPath s_shade = SKPath.ParseSvgPathData("M-70 2Q0-16 70 2Q0 22-70 2Z");
        private static readonly (SKPath Dark, SKPath Light, Color Shade, Color Lit)[] s_plants =
        [
            (
                SKPath.ParseSvgPathData(
                    "M-24 6V-100H-60Q-92-100-92-134V-176A17 17 0 0 1-58-176V-140H-24V-236A26 26 0 0 1 28-236V-166H58V-206"
                    + "A17 17 0 0 1 92-206V-164Q92-128 62-128H28V6Z"),
                SKPath.ParseSvgPathData(
                    "M-16 2V-106H-62Q-84-108-84-134V-176A9 9 0 0 1-72-180V-132H-16V-236A18 18 0 0 1 2-250V2Z"
                    + "M66-140V-206A9 9 0 0 1 80-210V-164Q80-142 66-140Z"),
                new(0xFF1E5A48), new(0xFF5AB45A)
            ),
            (
                Art.Polygon((-56, 6), (-44, -34), (-10, -58), (30, -44), (60, -4), (50, 8)),
                Art.Polygon((-44, -6), (-36, -32), (-9, -52), (16, -44), (-8, -18)),
                new(0xFF5A1E38), new(0xFFE0744A)
            ),
            (
                Art.Polygon(
                    (-22, 2), (-48, -32), (-18, -16), (-24, -60), (-4, -24), (4, -72),
                    (12, -24), (34, -54), (21, -14), (50, -26), (24, 2)),
                Art.Polygon(
                    (-14, 0), (-30, -22), (-12, -10), (-15, -44), (-1, -16), (4, -54),
                    (9, -16), (21, -38), (14, -8), (30, -16), (15, 0)),
                new(0xFF8A4630), new(0xFFFFC05C)
            ),
        ];

        private readonly SKPath _rubble, _shadow;
        private readonly List<Column> _columns = [];
        private readonly (float X, float Near, int Kind)[] _plants;

        public Buttress(int seed)
        {
            var random = new Random(40 + seed);
            float x = 14, y = -8;
            float[] heights = seed % 2 == 0
                ? [Range(380, 460), Range(90, 130), Range(300, 420)]
                : [Range(200, 260), Range(400, 480), Range(110, 240)];
            foreach (float height in heights)
            {
                float top = y - height;
                float lean = Range(14, 50);
                float nextFoot = 0;
                // Build the columns of a terrace, lit on the side that faces the road.
                for (float left = x; left < Width;)
                {
                    float width = Range(150, 420);
                    float right = left + width;
                    float lit = left == x ? Range(50, 80) : Range(16, 50);
                    float crown = top - Range(-16, 50);
                    float shadeEnd = float.Lerp(top, y, Range(0.3f, 1));
                    float stratum = Range(0.25f, 0.8f);
                    float stratumY = float.Lerp(y, top, stratum);
                    float shift = stratum * lean;
                    float foot = Math.Min(y + 70, 4);
                    _columns.Add(new Column(
                        left,
                        Face: Art.Polygon((left + 3, foot), (right + 6, foot), (right + lean + 6, crown + 14), (left + lean + 3, crown + 3)),
                        Light: Art.Polygon((left - 1, y), (left + 0.7f * lit, y), (left + lean + lit, crown + 3), (left + lean, crown)),
                        Dark: Art.Polygon(
                            (right - 12, shadeEnd), (right + 2, shadeEnd),
                            (right + lean + 2, crown + 12), (right + lean - 0.24f * width, crown + 8)),
                        Ledge: Art.Polygon(
                            (left + lean - 5, crown - 3), (right + lean, crown + 9),
                            (right + lean - 6, crown + 20), (left + lean + 6, crown + 12)),
                        Stratum: height < 180 ? null : Art.Polygon(
                            (left + lit + shift, stratumY), (right + shift, stratumY + 5),
                            (right + shift, stratumY + 21), (left + lit + shift, stratumY + 13))));
                    if (left == x)
                        nextFoot = crown + 10;
                    left = right;
                }
                x = x + lean + Range(40, 110);
                y = nextFoot;
            }
            // Paint the lowest terrace last: it stands in front of the others.
            _columns.Reverse();
            // Outlines of the buttress's jagged shadow, and of the rubble where the rock meets the ground.
            List<(float X, float Y)> shadow = [(-20, 6)], rubble = [(-50, 18)];
            for (float crown = -20; crown < Width; crown += Range(180, 420))
            {
                float reach = Range(0.35f, 0.7f);
                float end = crown + Range(100, 300);
                shadow.AddRange([(crown + reach * (Foot + crown), reach * Depth), (end + reach * (Foot + end), reach * Depth)]);
            }
            for (float heap = -34; heap < Width; heap += Range(110, 230))
            {
                float width = Range(90, 170);
                float height = Range(36, 90);
                rubble.AddRange(
                [
                    (heap, -6), (heap + 0.25f * width, -0.8f * height),
                    (heap + 0.55f * width, -height), (heap + 0.9f * width, -0.3f * height),
                ]);
            }
            _shadow = Closed([.. shadow, (Width, 6)]);
            _rubble = Closed([.. rubble, (Width, 18)]);
            _plants =
            [
                .. Enumerable.Range(0, 7)
                    .Select(i => (X: 90 + 190 * i + Range(0, 130), Near: Range(0.08f, 0.5f), Kind: random.Next(3)))
                    .OrderBy(static plant => plant.Near),
            ];

            float Range(float from, float to) => float.Lerp(from, to, random.NextSingle());

            static SKPath Closed(List<(float X, float Y)> corners) => Art.Polygon([.. corners]);
        }

        /// <summary>Paints the buttress as many small shapes, because large paths are slow to draw.</summary>
        public void Paint(SKCanvas canvas, float scale, float haze)
        {
            float end = canvas.LocalClipBounds.Right;
            bool isDetailed = scale > MinDetailedScale;
            if (isDetailed)
                canvas.Fill(_shadow, new Color(0x70360E2E).Fade(1 - haze));
            s_facePaint.Color = new Color(0xFF64203C).Mix(new(0xFFFF9A50), haze);
            Color dark = new Color(0xFF441434).Mix(new(0xFFF58A4A), haze);
            Color light = new Color(0xFFC8483C).Mix(new(0xFFFFC474), haze);
            Color ledge = new Color(0xFFFF9256).Mix(new(0xFFFFE0A0), haze);
            foreach (Column column in _columns)
            {
                if (column.X > end)
                    continue;
                // Draw without antialiasing, which is faster, because the next shapes cover the rough edges.
                canvas.DrawPath(column.Face, s_facePaint);
                if (!isDetailed && column.X > DetailedWidth)
                    continue;
                if (isDetailed)
                    canvas.Fill(column.Dark, dark);
                if (isDetailed && column.Stratum != null)
                    canvas.Fill(column.Stratum, dark);
                canvas.Fill(column.Light, light);
                if (scale > 0.08f)
                    canvas.Fill(column.Ledge, ledge);
            }
            if (!isDetailed)
                return;
            canvas.Fill(_rubble, new Color(0xFF8A3240).Mix(new(0xFFFFA860), haze));
            foreach ((float x, float near, int kind) in _plants)
            {
                float across = x + near * (Foot + x);
                if (across - 100 > end)
                    continue;
                canvas.Save();
                canvas.Translate(across, near * Depth);
                canvas.Scale((kind == 0 ? 1 : 1.5f) * (1 + near));
                canvas.Fill(s_shade, new(0x70300C28));
                canvas.Fill(s_plants[kind].Dark, s_plants[kind].Shade);
                canvas.Fill(s_plants[kind].Light, s_plants[kind].Lit);
                canvas.Restore();
            }
        }

        private sealed record Column(float X, SKPath Face, SKPath Light, SKPath Dark, SKPath Ledge, SKPath? Stratum);
    }
}
