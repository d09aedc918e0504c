// The canyon's road: a still picture of the ground, with stones and grass that scroll over it.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>A still picture of the canyon's floor, with a pair of ruts in each lane.</summary>
internal static class Ground
{
    private const float Wide = 4640, High = 2100;

    public static Picture Picture { get; } = Picture.From(Wide, High, static (canvas, width, height) =>
    {
        canvas.Scale(width / Wide, height / High);
        Landscape.Sky(
            canvas, Wide, High, [0, 0.06f, 0.22f, 0.5f, 1],
            new(0xFFFFC070), new(0xFFE07A44), new(0xFFA8442F), new(0xFF7A2A2E), new(0xFF4E1A2C));
        canvas.Translate(Wide / 2, 0);
        Wedge(canvas, 0, 1.74f * LaneWidth, 0xFF6E2430, 0xFF54182A);
        Wedge(canvas, 0, 1.64f * LaneWidth, 0xFFFFD08A, 0xFFF6A95E, 0xFFDB7F48, 0xFFB05A3C);
        Wedge(canvas, -0.05f * LaneWidth, 1.54f * LaneWidth, 0xFFFFE0A0, 0xFFFFC078, 0xFFEE9C5C, 0xFFC87048);
        foreach (int lane in (int[])[-1, 0, 1])
        {
            foreach (float rut in (float[])[-74, 74])
            {
                float x = lane * LaneWidth + rut;
                Wedge(canvas, x + 5, 27, 0xFFFFD898, 0xFFFFCC88, 0xFFF8B070, 0xFFDC8A58);
                Wedge(canvas, x, 24, 0xFFF0A868, 0xFFD98450, 0xFFBE6640, 0xFF944A38);
                Wedge(canvas, x - 8, 12, 0xFFE89C60, 0xFFC87048, 0xFFA65238, 0xFF7E3A32);
            }
        }
        canvas.Scale(1, 0.3f);
        Landscape.Glow(canvas, 0, 0, 900, new(0xD0FFE49A));
    }, "zanthel-ground");

    /// <summary>Paints a strip of ground that widens towards the player.</summary>
    /// <param name="colors">From the horizon to the player.</param>
    public static void Wedge(SKCanvas canvas, float x, float halfWidth, params ReadOnlySpan<uint> colors)
    {
        const float Last = High / Depth;
        float[] stops = colors.Length == 2 ? [0, 1] : [0, 0.12f, 0.36f, 0.62f];
        SKColor[] shades = [.. colors.ToArray().Select(static color => new Color(color))];
        using SKShader shader = SKShader.CreateLinearGradient(default, new SKPoint(0, High), shades, stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPolygon(paint, (0, 0), ((x + halfWidth) * Last, High), ((x - halfWidth) * Last, High));
    }
}

public sealed class Road : Graphic
{
    /// <summary>Distance from the player to the horizon, in an arbitrary unit.</summary>
    public const int Length = 22;

    /// <summary>Distance that the goat runs per second; the horizon is `Length` away.</summary>
    public const float Speed = 7;

    private const float HalfWidth = 1.56f * LaneWidth;

    private static readonly SKPath s_crack = SKPath.ParseSvgPathData("M-90 4L-52 -6 -30 3 4 -9 26 2 60 -7 96 1 62 0 28 10 6 -1 -28 11 -54 1Z");
    private static readonly SKPath s_slab = SKPath.ParseSvgPathData("M-40 0L-28 -15 6 -19 36 -11 42 3 20 13 -22 12Z");
    private static readonly SKPath s_tuft = Art.Polygon(
        (-20, 0), (-44, -30), (-16, -16), (-22, -56), (-4, -22), (4, -68), (10, -22), (30, -50), (19, -14), (46, -24), (22, 0));

    private readonly SceneObject[] _lights = new SceneObject[ZanthelRules.LaneCount];

    public bool IsScrolling { get; set; }

    /// <summary>The road's scroll position, in the same unit as `Length`, beginning where the walls look good.</summary>
    public float Travelled { get; private set; } = Walls.StartDistance;

    public override float Overflow => 6000;

    /// <summary>Scale of an object on the road, by its distance from the player.</summary>
    public static float Scale(float distance) => distance <= 0.5f ? 6 : Math.Min(6, 3.2f / distance - 0.13f);

    /// <summary>Paints the stones and grass, with the road's vanishing point at the origin.</summary>
    public static void Paint(SKCanvas canvas, float travelled)
    {
        // Loose stones and cracks, all over the road.
        const int Stones = 60;
        for (int i = 0; i < Stones; i++)
        {
            float place = (float)i / Stones * Length + travelled % Length;
            float distance = Length - place % Length;
            float scale = Scale(distance);
            // Multiples of an irrational number spread the stones evenly, but without a visible pattern.
            float across = i * 0.5698403f % 1 - 0.5f;
            if (scale < 0.05f)
                continue;
            canvas.Save();
            canvas.Translate(across * 2.2f * HalfWidth * scale, Depth * scale);
            canvas.Scale(scale * Math.Min(1, 0.25f * (Length - distance)));
            Color shade = new Color(0xFFE8945A).Mix(new(0xFF8E4636), Math.Min(1, 1.2f * scale));
            if (i % 3 == 0)
                canvas.Fill(s_crack, shade);
            else
            {
                canvas.Scale((i % 5 - 2) * 0.16f + 0.5f);
                canvas.Translate(0, 9);
                canvas.Fill(s_slab, shade);
                canvas.Translate(0, -9);
                canvas.Fill(s_slab, new Color(0xFFFFD08C).Mix(new(0xFFE6A06C), Math.Min(1, 1.2f * scale)));
            }
            canvas.Restore();
        }
        // Rows of stones and dry grass between the lanes.
        const int Marks = 26;
        for (int i = 0; i < Marks; i++)
        {
            float distance = Length - ((float)i / Marks * Length + travelled) % Length;
            float scale = Scale(distance);
            if (scale < 0.04f)
                continue;
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                canvas.Save();
                canvas.Translate(side * LaneWidth / 2 * scale, Depth * scale);
                canvas.Scale(side * scale, scale);
                if (i % 4 == 2)
                {
                    canvas.Fill(s_tuft, new(0xFF9A5A2C));
                    canvas.Scale(0.8f);
                    canvas.Fill(s_tuft, new(0xFFFFD070));
                }
                else
                {
                    canvas.Scale(0.8f + 0.14f * (i % 3));
                    canvas.Translate(0, 10);
                    canvas.Fill(s_slab, new(0xFF7A342E));
                    canvas.Translate(0, -14);
                    canvas.Fill(s_slab, new(0xFFFFE6BC));
                }
                canvas.Restore();
            }
        }
    }

    /// <summary>Builds a strip of sunlight for each lane, hidden until the lane is chosen.</summary>
    public SceneObject BuildLights()
    {
        foreach (int lane in Enumerable.Range(0, ZanthelRules.LaneCount))
        {
            SceneObject light = Make.Drawing(SunPath(lane - 1), name: $"Light{lane}");
            light.Pivot = new Vector2(1 - 0.5f * lane, 1);
            light.Alpha = 0;
            light.Require<Image>().RendersInBackground = true;
            _lights[lane] = light.At(0, Horizon);
        }
        return new SceneObject("Lights").With(_lights);
    }

    public void LightLane(int lane)
    {
        PutOutLights();
        Tween.Kill(_lights[lane]);
        _lights[lane].FadeTo(1, 0.25f);
    }

    public void PutOutLights()
    {
        foreach (SceneObject light in _lights)
        {
            Tween.Kill(light);
            light.FadeTo(0, 0.35f);
        }
    }

    protected override void OnUpdate()
    {
        if (!IsScrolling)
            return;
        Travelled = (Travelled + Speed * Time.Delta) % (2 * Length);
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Save();
        canvas.Translate(width / 2, height / 2);
        Paint(canvas, Travelled);
        canvas.Restore();
    }

    // Paints the sunlight on a lane, as overlapping wedges that give it soft edges.
    private static Picture SunPath(int lane)
    {
        const float Wide = 1160, High = 1310;
        return Picture.From(Wide, High, (canvas, width, height) =>
        {
            canvas.Scale(width / Wide, height / High);
            canvas.ClipRect(new SKRect(0, 0, Wide, High));
            canvas.Translate(Wide / 2 * (1 - lane), 0);
            for (int i = 0; i < 9; i++)
                Ground.Wedge(canvas, lane * LaneWidth, 172 - 11 * i, 0x58FFF8D0, 0x4CFFF2B8, 0x3CFFEC98, 0x00FFE080);
        }, $"zanthel-sun-path{lane}");
    }
}
