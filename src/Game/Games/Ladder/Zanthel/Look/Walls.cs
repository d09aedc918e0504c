// The walls of the gorge: buttresses one behind the other, dark against the sun, that come past while the goat runs.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

internal sealed class Walls(Road road) : Graphic
{
    /// <summary>The place on the road at which the game begins, for its view.</summary>
    public const float AtRest = 0.9f;

    private const int Count = 12, Shapes = 4;
    private const float Foot = 640, Step = (float)Road.Bands / Count;

    private static readonly SKPaint s_paint = new() { IsAntialias = true };
    private static readonly Buttress[] s_shapes = [.. Enumerable.Range(0, Shapes).Select(static seed => new Buttress(seed))];
    private static readonly SKPath s_ropes = SKPath.ParseSvgPathData("M-760-1010Q0-800 760-1010L760-998Q0-786-760-998ZM-760-900Q0-690 760-900L760-872Q0-662-760-872Z");
    private static readonly SKPath s_flags = Flags(0), s_otherFlags = Flags(1);

    public override float Overflow => 6000;

    /// <summary>With the vanishing point at the origin.</summary>
    public static void Paint(SKCanvas canvas, float travelled)
    {
        int passed = (int)(travelled / Step);
        for (int i = Count; i >= 0; i--)
        {
            // One that is nearer is another buttress, but each keeps its shape on its way.
            float band = (i + 1) * Step - travelled % Step, scale = Road.Scale(band), next = Road.Scale(band - Step);
            if (scale is < 0.02f or > 4.6f)
                continue;
            int number = i + passed;
            float haze = 1 / (1 + 7 * scale);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                canvas.Save();
                canvas.Scale(side, 1);
                // The next one covers the rest.
                canvas.ClipRect(new SKRect(Foot * scale - 2, -4000, next > 4.6f ? 6000 : (Foot + 620) * next, 6000));
                canvas.Translate(Foot * scale, Depth * scale);
                canvas.Scale(scale);
                s_shapes[(number * 2 + (side + 1) / 2) % Shapes].Paint(canvas, haze);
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
        Paint(canvas, road.Travelled);
        canvas.Restore();
    }

    private static void PaintBridge(SKCanvas canvas, float scale, float haze)
    {
        canvas.Save();
        canvas.Translate(0, Depth * scale);
        canvas.Scale(scale);
        // It sways a little.
        canvas.Skew(0.03f * MathF.Sin(1.3f * (float)(Time.Real % 3600)), 0);
        Fill(canvas, s_ropes, new Color(0xFF3A1226).Mix(new(0xFFFFB060), haze));
        Fill(canvas, s_flags, new Color(0xFF14A8A2).Mix(new(0xFFFFC070), 0.8f * haze));
        Fill(canvas, s_otherFlags, new Color(0xFFFFC83A).Mix(new(0xFFFFC070), 0.8f * haze));
        canvas.Restore();
    }

    private static void Fill(SKCanvas canvas, SKPath path, Color color)
    {
        s_paint.Color = color;
        canvas.DrawPath(path, s_paint);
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

    /// <summary>Terraces of rock columns. It stands with its inner foot on the origin and goes on outwards.</summary>
    private sealed class Buttress
    {
        private const float Out = 1900;

        private static readonly SKPath s_shade = SKPath.ParseSvgPathData("M-70 2Q0-16 70 2Q0 22-70 2Z");
        private static readonly (SKPath Dark, SKPath Light, Color Shade, Color Lit)[] s_plants =
        [
            (SKPath.ParseSvgPathData("M-24 6V-100H-60Q-92-100-92-134V-176A17 17 0 0 1-58-176V-140H-24V-236A26 26 0 0 1 28-236V-166H58V-206A17 17 0 0 1 92-206V-164Q92-128 62-128H28V6Z"),
             SKPath.ParseSvgPathData("M-16 2V-106H-62Q-84-108-84-134V-176A9 9 0 0 1-72-180V-132H-16V-236A18 18 0 0 1 2-250V2ZM66-140V-206A9 9 0 0 1 80-210V-164Q80-142 66-140Z"), new(0xFF1E5A48), new(0xFF5AB45A)),
            (Art.Polygon((-56, 6), (-44, -34), (-10, -58), (30, -44), (60, -4), (50, 8)), Art.Polygon((-44, -6), (-36, -32), (-9, -52), (16, -44), (-8, -18)), new(0xFF5A1E38), new(0xFFE0744A)),
            (Art.Polygon((-22, 2), (-48, -32), (-18, -16), (-24, -60), (-4, -24), (4, -72), (12, -24), (34, -54), (21, -14), (50, -26), (24, 2)), Art.Polygon((-14, 0), (-30, -22), (-12, -10), (-15, -44), (-1, -16), (4, -54), (9, -16), (21, -38), (14, -8), (30, -16), (15, 0)), new(0xFF8A4630), new(0xFFFFC05C)),
        ];


        private readonly SKPath _rock, _light, _dark, _ledges, _rubble, _shadow;
        private readonly (float X, float Near, int Kind)[] _plants;

        public Buttress(int seed)
        {
            var random = new Random(40 + seed);
            using SKPathBuilder rock = new(), light = new(), dark = new(), ledges = new();
            List<(float X, float Y)> edge = [(0, 8)];
            float x = 14, y = -8;
            float[] heights = seed % 2 == 0 ? [Range(380, 460), Range(90, 130), Range(300, 420)] : [Range(200, 260), Range(400, 480), Range(110, 240)];
            foreach (float height in heights)
            {
                float top = y - height, lean = Range(14, 50);
                // Columns that end at heights of their own. The sun in the gap lights their inner sides.
                for (float column = x; column < Out;)
                {
                    float wide = Range(90, 330), lit = column == x ? Range(50, 80) : Range(14, 46), crown = top - Range(-16, 50), drop = Range(0.3f, 1), notch = Range(0.25f, 0.7f);
                    Quad(rock, column + lean, crown, column + wide + lean + 2, crown + 12, column + wide + 2, y + 2, column, y + 2);
                    Quad(light, column - 1, y, column + 0.7f * lit, y, column + lean + lit, crown + 3, column + lean, crown);
                    Quad(light, column + lit, float.Lerp(y, top, notch), column + lit + 10, float.Lerp(y, top, notch) + 30, column + lean + 1.7f * lit, crown + 3, column + lean + lit - 4, crown + 2);
                    Quad(dark, column + wide - 12, float.Lerp(top, y, drop), column + wide + 2, float.Lerp(top, y, drop), column + wide + lean + 2, crown + 12, column + wide + lean - 0.24f * wide, crown + 8);
                    Quad(ledges, column + lean - 5, crown - 3, column + wide + lean, crown + 9, column + wide + lean - 6, crown + 20, column + lean + 6, crown + 12);
                    column += wide;
                }
                // Strata run through all of them.
                foreach (float share in (float[])[0.3f, 0.72f])
                    if (height > 180)
                        Quad(dark, x + share * lean + 30, float.Lerp(y, top, share), Out, float.Lerp(y, top, share) - 12, Out, float.Lerp(y, top, share) + 10, x + share * lean + 34, float.Lerp(y, top, share) + 13);
                edge.AddRange([(x, y), (x + lean, top + 40)]);
                (x, y) = (x + lean + Range(40, 130), top + 20);
            }
            edge.AddRange([(x, y), (Out, y), (Out, 8)]);
            rock.MoveTo(edge[0].X, edge[0].Y);
            foreach ((float px, float py) in edge[1..])
                rock.LineTo(px, py);
            rock.Close();
            using var rubble = new SKPathBuilder();
            for (float heap = -34; heap < Out; heap += Range(60, 150))
            {
                float wide = Range(60, 120), high = Range(34, 96);
                rubble.MoveTo(heap - 16, 18);
                rubble.LineTo(heap + 0.2f * wide, -0.7f * high);
                rubble.LineTo(heap + 0.5f * wide, -high);
                rubble.LineTo(heap + 0.85f * wide, -0.6f * high);
                rubble.LineTo(heap + wide + 20, 18);
                rubble.Close();
            }
            // Its shadow falls away from the sun, and leaves light on the trail between one buttress and the next.
            using var shadow = new SKPathBuilder();
            shadow.MoveTo(-20, 6);
            for (float crown = -20; crown < Out; crown += Range(90, 260))
            {
                float reach = Range(0.35f, 0.7f), end = crown + Range(60, 240);
                shadow.LineTo(crown + reach * (Foot + crown), reach * Depth);
                shadow.LineTo(end + reach * (Foot + end), reach * Depth);
            }
            shadow.LineTo(Out, 6);
            shadow.Close();
            (_rock, _light, _dark, _ledges, _rubble, _shadow) = (rock.Detach(), light.Detach(), dark.Detach(), ledges.Detach(), rubble.Detach(), shadow.Detach());
            _plants = [.. Enumerable.Range(0, 7).Select(i => (90 + 190 * i + Range(0, 130), Range(0.08f, 0.5f), random.Next(3))).OrderBy(static plant => plant.Item2)];

            float Range(float from, float to) => float.Lerp(from, to, random.NextSingle());
        }

        public void Paint(SKCanvas canvas, float haze)
        {
            Fill(canvas, _shadow, new Color(0x70360E2E).Fade(1 - haze));
            Fill(canvas, _rock, new Color(0xFF64203C).Mix(new(0xFFFF9A50), haze));
            Fill(canvas, _dark, new Color(0xFF441434).Mix(new(0xFFF58A4A), haze));
            Fill(canvas, _light, new Color(0xFFC8483C).Mix(new(0xFFFFC474), haze));
            Fill(canvas, _ledges, new Color(0xFFFF9256).Mix(new(0xFFFFE0A0), haze));
            Fill(canvas, _rubble, new Color(0xFF8A3240).Mix(new(0xFFFFA860), haze));
            // Far away nobody sees what grows at its foot.
            if (haze > 0.4f)
                return;
            foreach ((float x, float near, int kind) in _plants)
            {
                canvas.Save();
                canvas.Translate(x + near * (Foot + x), near * Depth);
                canvas.Scale((kind == 0 ? 1 : 1.5f) * (1 + near));
                Fill(canvas, s_shade, new(0x70300C28));
                Fill(canvas, s_plants[kind].Dark, s_plants[kind].Shade);
                Fill(canvas, s_plants[kind].Light, s_plants[kind].Lit);
                canvas.Restore();
            }
        }

        private static void Quad(SKPathBuilder path, float x1, float y1, float x2, float y2, float x3, float y3, float x4, float y4)
        {
            path.MoveTo(x1, y1);
            path.LineTo(x2, y2);
            path.LineTo(x3, y3);
            path.LineTo(x4, y4);
            path.Close();
        }
    }
}
