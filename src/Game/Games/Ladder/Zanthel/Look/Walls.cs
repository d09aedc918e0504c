// The walls of the gorge: buttresses one behind the other, dark against the sun, that come past while the goat runs.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

internal sealed class Walls(Road road) : Graphic
{
    /// <summary>The place on the road at which the game begins, for its view.</summary>
    public const float AtRest = 0.9f;

    private const int Count = 12, Shapes = 4;
    private const float Foot = 640, Step = (float)Road.Bands / Count;

    // A buttress reaches so far above and below its foot, with its shadow and plants.
    private const float Above = 1200, Below = 520;

    private static readonly SKPaint s_plain = new();
    private static readonly Buttress[] s_shapes = [.. Enumerable.Range(0, Shapes).Select(static seed => new Buttress(seed))];
    private static readonly SKPath s_ropes = SKPath.ParseSvgPathData("M-760-1010Q0-800 760-1010L760-998Q0-786-760-998ZM-760-900Q0-690 760-900L760-872Q0-662-760-872Z");
    private static readonly SKPath s_flags = Flags(0), s_otherFlags = Flags(1);

    // While the goat stands only the bridges move: the pixels of each buttress are kept.
    private readonly Still?[] _stills = new Still?[2 * (Count + 1)];
    private (SKMatrix, float) _painted;

    public override float Overflow => 6000;

    /// <summary>With the vanishing point at the origin.</summary>
    public static void Paint(SKCanvas canvas, float travelled) => Paint(canvas, travelled, stills: null);

    /// <param name="stills">Where the pixels of the buttresses are kept, as long as the same is painted in the same place.</param>
    private static void Paint(SKCanvas canvas, float travelled, Still?[]? stills)
    {
        int passed = (int)(travelled / Step);
        for (int i = Count; i >= 0; i--)
        {
            // One that is nearer is another buttress, but each keeps its shape on its way.
            float band = (i + 1) * Step - travelled % Step, scale = Road.Scale(band), next = Road.Scale(band - Step);
            if (scale is < 0.035f or > 4.6f)
                continue;
            int number = i + passed;
            float haze = 1 / (1 + 7 * scale);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                canvas.Save();
                canvas.Scale(side, 1);
                // The next one covers the rest.
                canvas.ClipRect(new SKRect(Foot * scale - 2, (Depth - Above) * scale, next > 4.6f ? 6000 : (Foot + 440) * next, (Depth + Below) * scale));
                if (!canvas.IsClipEmpty)
                {
                    canvas.Translate(Foot * scale, Depth * scale);
                    canvas.Scale(scale);
                    Buttress shape = s_shapes[(number * 2 + (side + 1) / 2) % Shapes];
                    if (stills == null)
                        shape.Paint(canvas, scale, haze);
                    else
                        (stills[2 * i + (side + 1) / 2] ??= Still.Of(canvas, shape, scale, haze)).Paint(canvas);
                }
                canvas.Restore();
            }
            if (number % 6 == 4)
                PaintBridge(canvas, scale, haze);
        }
    }

    protected override void OnUpdate() => Changed();

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Save();
        canvas.Translate(width / 2, height / 2);
        // The pixels are taken in the second of two frames that are the same. A graphics card has no need of them.
        (SKMatrix, float) now = (canvas.TotalMatrix, road.Travelled);
        bool isStill = now == _painted && canvas.Surface is { Context: null };
        _painted = now;
        if (!isStill)
            DropStills();
        Paint(canvas, road.Travelled, isStill ? _stills : null);
        canvas.Restore();
    }

    protected override void OnDestroyed() => DropStills();

    private void DropStills()
    {
        foreach (Still? still in _stills)
            still?.Dispose();
        Array.Clear(_stills);
    }

    private static void PaintBridge(SKCanvas canvas, float scale, float haze)
    {
        canvas.Save();
        canvas.Translate(0, Depth * scale);
        canvas.Scale(scale);
        // It sways a little.
        canvas.Skew(0.03f * MathF.Sin(1.3f * (float)(Time.Real % 3600)), 0);
        canvas.Fill(s_ropes, new Color(0xFF3A1226).Mix(new(0xFFFFB060), haze));
        canvas.Fill(s_flags, new Color(0xFF14A8A2).Mix(new(0xFFFFC070), 0.8f * haze));
        canvas.Fill(s_otherFlags, new Color(0xFFFFC83A).Mix(new(0xFFFFC070), 0.8f * haze));
        canvas.Restore();
    }

    private static SKPath Flags(int odd)
    {
        using var path = new SKPathBuilder();
        for (int i = -9; i <= 9; i++)
        {
            if ((i + 9) % 2 != odd)
                continue;
            float x = 74 * i, part = x / 760, y = -767 - 105 * part * part;
            path.MoveTo(x - 30, y);
            path.LineTo(x + 30, y);
            path.LineTo(x, y + 72);
            path.Close();
        }
        return path.Detach();
    }

    /// <summary>What a buttress leaves on the pixels that the canvas has for it.</summary>
    private sealed record Still(SKImage Image, int Left, int Top) : IDisposable
    {
        public static Still Of(SKCanvas canvas, Buttress buttress, float scale, float haze)
        {
            SKRectI area = canvas.DeviceClipBounds;
            using SKSurface surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            surface.Canvas.Translate(-area.Left, -area.Top);
            surface.Canvas.Concat(canvas.TotalMatrix);
            buttress.Paint(surface.Canvas, scale, haze);
            return new Still(surface.Snapshot(), area.Left, area.Top);
        }

        public void Paint(SKCanvas canvas)
        {
            canvas.ResetMatrix();
            canvas.DrawImage(Image, Left, Top, new SKSamplingOptions(SKFilterMode.Nearest));
        }

        public void Dispose() => Image.Dispose();
    }

    /// <summary>Terraces of rock columns. It stands with its inner foot on the origin and goes on outwards.</summary>
    private sealed class Buttress
    {
        // How far out it reaches, and how far of it shows from afar.
        private const float Out = 1900, Glimpse = 300;

        // Below this size nobody sees what lies at its foot.
        private const float Fine = 0.34f;

        private static readonly SKPath s_shade = SKPath.ParseSvgPathData("M-70 2Q0-16 70 2Q0 22-70 2Z");
        private static readonly (SKPath Dark, SKPath Light, Color Shade, Color Lit)[] s_plants =
        [
            (SKPath.ParseSvgPathData("M-24 6V-100H-60Q-92-100-92-134V-176A17 17 0 0 1-58-176V-140H-24V-236A26 26 0 0 1 28-236V-166H58V-206A17 17 0 0 1 92-206V-164Q92-128 62-128H28V6Z"),
             SKPath.ParseSvgPathData("M-16 2V-106H-62Q-84-108-84-134V-176A9 9 0 0 1-72-180V-132H-16V-236A18 18 0 0 1 2-250V2ZM66-140V-206A9 9 0 0 1 80-210V-164Q80-142 66-140Z"), new(0xFF1E5A48), new(0xFF5AB45A)),
            (Art.Polygon((-56, 6), (-44, -34), (-10, -58), (30, -44), (60, -4), (50, 8)), Art.Polygon((-44, -6), (-36, -32), (-9, -52), (16, -44), (-8, -18)), new(0xFF5A1E38), new(0xFFE0744A)),
            (Art.Polygon((-22, 2), (-48, -32), (-18, -16), (-24, -60), (-4, -24), (4, -72), (12, -24), (34, -54), (21, -14), (50, -26), (24, 2)), Art.Polygon((-14, 0), (-30, -22), (-12, -10), (-15, -44), (-1, -16), (4, -54), (9, -16), (21, -38), (14, -8), (30, -16), (15, 0)), new(0xFF8A4630), new(0xFFFFC05C)),
        ];

        private readonly SKPath _rubble, _shadow;
        private readonly List<Column> _columns = [];
        private readonly (float X, float Near, int Kind)[] _plants;

        public Buttress(int seed)
        {
            var random = new Random(40 + seed);
            float x = 14, y = -8;
            float[] heights = seed % 2 == 0 ? [Range(380, 460), Range(90, 130), Range(300, 420)] : [Range(200, 260), Range(400, 480), Range(110, 240)];
            foreach (float height in heights)
            {
                float top = y - height, lean = Range(14, 50), ledge = 0;
                // Each column ends at a height of its own, and the sun in the gap lights its inner side.
                for (float column = x; column < Out;)
                {
                    float wide = Range(150, 420);
                    float lit = column == x ? Range(50, 80) : Range(16, 50);
                    float crown = top - Range(-16, 50);
                    float drop = Range(0.3f, 1);
                    float stratum = Range(0.25f, 0.8f);
                    _columns.Add(new Column(column,
                        Art.Polygon((column + 3, Math.Min(y + 70, 4)), (column + wide + 6, Math.Min(y + 70, 4)), (column + wide + lean + 6, crown + 14), (column + lean + 3, crown + 3)),
                        Art.Polygon((column - 1, y), (column + 0.7f * lit, y), (column + lean + lit, crown + 3), (column + lean, crown)),
                        Art.Polygon((column + wide - 12, float.Lerp(top, y, drop)), (column + wide + 2, float.Lerp(top, y, drop)), (column + wide + lean + 2, crown + 12), (column + wide + lean - 0.24f * wide, crown + 8)),
                        Art.Polygon((column + lean - 5, crown - 3), (column + wide + lean, crown + 9), (column + wide + lean - 6, crown + 20), (column + lean + 6, crown + 12)),
                        height < 180 ? null : Art.Polygon((column + lit + stratum * lean, float.Lerp(y, top, stratum)), (column + wide + stratum * lean, float.Lerp(y, top, stratum) + 5), (column + wide + stratum * lean, float.Lerp(y, top, stratum) + 21), (column + lit + stratum * lean, float.Lerp(y, top, stratum) + 13))));
                    if (column == x)
                        ledge = crown + 10;
                    column += wide;
                }
                (x, y) = (x + lean + Range(40, 110), ledge);
            }
            // The lower ones stand before the higher ones.
            _columns.Reverse();
            // Its shadow falls away from the sun, and leaves light on the trail between one buttress and the next.
            List<(float X, float Y)> shadow = [(-20, 6)], rubble = [(-50, 18)];
            for (float crown = -20; crown < Out; crown += Range(180, 420))
            {
                float reach = Range(0.35f, 0.7f), end = crown + Range(100, 300);
                shadow.AddRange([(crown + reach * (Foot + crown), reach * Depth), (end + reach * (Foot + end), reach * Depth)]);
            }
            for (float heap = -34; heap < Out; heap += Range(110, 230))
            {
                float wide = Range(90, 170), high = Range(36, 90);
                rubble.AddRange([(heap, -6), (heap + 0.25f * wide, -0.8f * high), (heap + 0.55f * wide, -high), (heap + 0.9f * wide, -0.3f * high)]);
            }
            (_shadow, _rubble) = (Closed([.. shadow, (Out, 6)]), Closed([.. rubble, (Out, 18)]));
            _plants = [.. Enumerable.Range(0, 7).Select(i => (90 + 190 * i + Range(0, 130), Range(0.08f, 0.5f), random.Next(3))).OrderBy(static plant => plant.Item2)];

            float Range(float from, float to) => float.Lerp(from, to, random.NextSingle());

            static SKPath Closed(List<(float X, float Y)> corners) => Art.Polygon([.. corners]);
        }

        /// <summary>Only what the canvas shows of it is drawn, in plain shapes of few corners: large paths are slow.</summary>
        public void Paint(SKCanvas canvas, float scale, float haze)
        {
            float end = canvas.LocalClipBounds.Right;
            bool isFine = scale > Fine;
            if (isFine)
                canvas.Fill(_shadow, new Color(0x70360E2E).Fade(1 - haze));
            s_plain.Color = new Color(0xFF64203C).Mix(new(0xFFFF9A50), haze);
            Color dark = new Color(0xFF441434).Mix(new(0xFFF58A4A), haze);
            Color light = new Color(0xFFC8483C).Mix(new(0xFFFFC474), haze);
            Color ledge = new Color(0xFFFF9256).Mix(new(0xFFFFE0A0), haze);
            foreach (Column column in _columns)
            {
                if (column.X > end)
                    continue;
                // Its edges lie under the smooth ones of the light.
                canvas.DrawPath(column.Face, s_plain);
                if (!isFine && column.X > Glimpse)
                    continue;
                if (isFine)
                    canvas.Fill(column.Dark, dark);
                if (isFine && column.Stratum != null)
                    canvas.Fill(column.Stratum, dark);
                canvas.Fill(column.Light, light);
                if (scale > 0.08f)
                    canvas.Fill(column.Ledge, ledge);
            }
            if (!isFine)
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
