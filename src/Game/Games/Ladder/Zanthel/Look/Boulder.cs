// A boulder that rolls towards the player: a ball of flat facets, shaded in 3D.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>
/// Each frame, `OnUpdate` asks for a repaint, and `Paint` derives the roll, bounce and shadow from
/// the obstacle's progress, scale and position. The rock is a fixed list of 3D facets, which
/// `PaintRock` rotates, shades and draws as flat triangles.
/// </summary>
internal sealed class Boulder(RollingObstacleProp roll) : Graphic
{
    private const float Radius = 200;

    /// <summary>
    /// `PaintRock` stretches this one path into each facet by a matrix, so no new path is needed
    /// per triangle.
    /// </summary>
    private static readonly SKPath s_unitTriangle = Art.Polygon((0, 0), (1, 0), (0, 1));
    private static readonly SKPath s_shadow = SKPath.ParseSvgPathData("M-.9 0Q-1.15 .5-.8 .8Q-.5 1 0 1T.8 .8Q1.15 .5 .9 0Z");
    /// <summary>
    /// Points up and away from the viewer, so the upper edge is brightest. Its length must be 1 for
    /// the dot product with a normal to stay between -1 and 1.
    /// </summary>
    private static readonly Vector3 s_sun = Vector3.Normalize(new Vector3(-0.3f, 0.9f, -0.2f));
    /// <summary>
    /// Ordered from dark to bright, because `PaintRock` uses the light as an index.
    /// </summary>
    private static readonly Color[] s_tones =
    [
        new(0xFF3A1732), new(0xFF4E2038), new(0xFF6E3040), new(0xFF9C4A44), new(0xFFDE7C4C), new(0xFFFFC27A),
    ];
    /// <summary>
    /// Must stay above `Picture`, whose painting reads it: static initialisers run in textual
    /// order.
    /// </summary>
    private static readonly (Vector3 A, Vector3 B, Vector3 C)[] s_facets = BuildFacets();

    /// <summary>A boulder at rest, without shadow and dust.</summary>
    public static Picture Picture { get; } = Picture.From(280, 280, static (canvas, width, height) =>
    {
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(width / 2 / (1.16f * Radius));
        PaintRock(canvas, 1, Radius + 14);
    }, "zanthel-boulder");

    public override float Overflow => 1300;

    public static SceneObject Build()
    {
        // The scene object and the graphic share this one obstacle, so the drawing follows the
        // movement.
        var roll = new RollingObstacleProp();
        return new SceneObject("Boulder").With(roll).With(new Boulder(roll));
    }

    /// <summary>Paints a boulder with its shadow and dust.</summary>
    /// <param name="angle">Radians.</param>
    /// <param name="lift">Height above the ground.</param>
    public static void Paint(SKCanvas canvas, float angle, float time, float lane, float lift, float scale = 1)
    {
        // Painted from back to front: shadow, rear dust, rock, front dust.
        PaintShadow(canvas, lane, lift);
        PaintDust(canvas, time, front: false);
        canvas.Save();
        // Negative y is up. The centre lies 186 units above the ground, less than the radius of
        // 200, so the rock seems to sink in a little.
        canvas.Translate(0, -0.93f * Radius - lift);
        // The outline grows on screen only with the square root of the scale: at scale 4 it's 5.5
        // units here, shown as 22 instead of 44.
        PaintRock(canvas, angle, Radius + 11 / MathF.Sqrt(scale));
        canvas.Restore();
        PaintDust(canvas, time, front: true);
    }

    protected override void OnUpdate() => Invalidate();

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        float progress = roll.Progress;
        float scale = Object.Scale.X;
        // The absolute sine touches the ground whenever 15 * progress passes a multiple of pi,
        // first at about 0.21. The factor 1 - progress makes later bounces lower.
        float bounce = Math.Abs(MathF.Sin(15 * progress));
        float lift = roll.IsPaused ? 0 : 90 * (1 - progress) * bounce;
        // The logarithm turns the rock by the same angle for each doubling in size, about 3.6
        // radians; the scale must be above 0. Wrapping the time at 60 keeps the float precise, and
        // the dust doesn't jump, because 1.7 * 60 is a whole number of cycles.
        Paint(canvas, 5.2f * MathF.Log(scale), (float)(Time.Game % 60), Object.Position.X / scale, lift, scale);
    }

    private static void PaintRock(SKCanvas canvas, float angle, float outline)
    {
        // Counted on through both passes and before any facet is skipped, so each facet keeps its
        // number, and thus its tone, in every frame.
        int facet = 0;
        // The fixed tilt about Z comes first, then the roll about X. Swapped, the tilt would lean
        // the rolling axis instead of the rock.
        var rotation = Matrix4x4.CreateRotationZ(0.25f) * Matrix4x4.CreateRotationX(angle);
        // The whole outline goes first, as a larger dark rock, so that the coloured facets leave
        // only its rim visible.
        foreach (bool isOutline in (ReadOnlySpan<bool>)[true, false])
        {
            foreach ((Vector3 a, Vector3 b, Vector3 c) in s_facets)
            {
                facet++;
                Vector3 p = Vector3.Transform(a, rotation);
                Vector3 q = Vector3.Transform(b, rotation);
                Vector3 r = Vector3.Transform(c, rotation);
                Vector3 normal = Vector3.Normalize(Vector3.Cross(q - p, r - p));
                // Skip facets that face away, and parts of the dark outline that later facets will cover.
                if (normal.Z <= 0 || (isOutline && normal.Z > 0.62f))
                    continue;
                float light = Vector3.Dot(normal, s_sun);
                float size = isOutline ? outline : Radius;
                // The last term gives each facet its own shade, so neighbours differ. With that
                // fraction at 0.5, light 0.5 gives 5.1, tone 5, and light -0.5 gives 1.8, tone 1.
                int tone = (int)(3 + 3.3f * light + 0.9f * (facet * 0.618034f % 1));
                Color color = isOutline ? new Color(0xFF22091E) : s_tones[Math.Clamp(tone, 0, s_tones.Length - 1)];
                Vector3 middle = (p + q + r) / 3;
                if (!isOutline)
                {
                    // Enlarge each facet slightly, so that no gaps show between them.
                    p = middle + 1.03f * (p - middle);
                    q = middle + 1.03f * (q - middle);
                    r = middle + 1.03f * (r - middle);
                }
                canvas.Save();
                // Maps the unit triangle's corners (0, 0), (1, 0) and (0, 1) to p, q and r. Depth
                // is dropped, and y is negated because the canvas counts downwards.
                canvas.Concat(new SKMatrix(
                    size * (q.X - p.X), size * (r.X - p.X), size * p.X,
                    -size * (q.Y - p.Y), -size * (r.Y - p.Y), -size * p.Y,
                    0, 0, 1));
                canvas.Fill(s_unitTriangle, color);
                canvas.Restore();
            }
        }
    }

    // The sun is on the horizon, so the shadow falls towards the player.
    private static void PaintShadow(SKCanvas canvas, float lane, float lift)
    {
        // The two translucent shapes overlap, so the shadow is darker near the rock and lighter at
        // its far end.
        for (int i = 0; i < 2; i++)
        {
            float reach = 0.6f + 0.45f * i;
            canvas.Save();
            // The second term slants the shadow sideways in proportion to the lane, so a rock in
            // the middle casts it straight ahead.
            canvas.Concat(new SKMatrix(196 - 10 * i, lane * reach, 0, 0, Depth * reach, -10, 0, 0, 1));
            canvas.Fill(s_shadow, new(0x583A0E2A));
            canvas.Restore();
        }
        canvas.Oval(0, 4, 190 - 0.5f * lift, 34, new(0x903A0E2A));
    }

    private static void PaintDust(SKCanvas canvas, float time, bool front)
    {
        int count = front ? 5 : 4;
        // Front puffs get a dark layer and a bright one on top; rear puffs get only the bright
        // one.
        for (int pass = front ? 0 : 1; pass < 2; pass++)
        {
            for (int i = 0; i < count; i++)
            {
                // Runs from 0 to 1 about 1.7 times a second. The offset per puff spreads them over
                // the cycle: 0, 0.62, 0.24 and so on.
                float rise = (1.7f * time + i * 0.618034f) % 1;
                float side = i % 2 == 0 ? 1 : -1;
                float size = front ? 26 + 62 * rise : 60 + 120 * rise;
                float x = side * (front ? 90 + 150 * rise + 8 * i : 60 + 20 * i + 60 * rise);
                float y = front ? 6 - 40 * rise : -70 - 260 * rise;
                // Stays at 1 until `rise` reaches 0.8, then drops to 0, so a puff has vanished
                // when its cycle restarts. At 0.9 it's 0.5, which also shrinks the disc to 0.7 of
                // its size.
                float fade = Math.Min(1, 5 * (1 - rise));
                Color dust = (pass == 0 ? new Color(0xFFD98A5C) : new Color(0xFFFFD49A)).Fade(front ? 0.9f * fade : 0.55f * fade);
                canvas.Disc(x - 7 * pass, y - 9 * pass, (pass == 0 ? size : 0.86f * size) * (0.4f + 0.6f * fade), dust);
            }
        }
    }

    // An icosahedron, each face split into four, with an uneven surface.
    private static (Vector3, Vector3, Vector3)[] BuildFacets()
    {
        float g = (1 + MathF.Sqrt(5)) / 2;
        Vector3[] corners =
        [
            new(-1, g, 0), new(1, g, 0), new(-1, -g, 0), new(1, -g, 0),
            new(0, -1, g), new(0, 1, g), new(0, -1, -g), new(0, 1, -g),
            new(g, 0, -1), new(g, 0, 1), new(-g, 0, -1), new(-g, 0, 1),
        ];
        // Three corner indices per face, listed so that the cross product in `PaintRock` points
        // outwards. Reversing a face would hide it when it faces the player.
        int[] faces =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11,
            1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9,
            4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        List<(Vector3, Vector3, Vector3)> facets = [];
        foreach (int[] face in faces.Chunk(3))
        {
            Vector3 a = corners[face[0]];
            Vector3 b = corners[face[1]];
            Vector3 c = corners[face[2]];
            // Neighbouring faces compute the same midpoint for a shared edge, so their smaller
            // facets meet there. The four facets keep the face's corner order, and 20 faces give
            // 80 facets.
            Vector3 ab = (a + b) / 2;
            Vector3 bc = (b + c) / 2;
            Vector3 ca = (c + a) / 2;
            facets.AddRange(
            [
                (Displace(a), Displace(ab), Displace(ca)),
                (Displace(ab), Displace(b), Displace(bc)),
                (Displace(ca), Displace(bc), Displace(c)),
                (Displace(ab), Displace(bc), Displace(ca)),
            ]);
        }
        return [.. facets];

        // Displaces a corner by an amount that depends only on its position, so neighbouring facets still meet.
        static Vector3 Displace(Vector3 corner)
        {
            Vector3 unit = Vector3.Normalize(corner);
            // The sines add up to at most 0.19 either way, so each corner lies between 0.76 and
            // 1.14 from the centre.
            return unit * (0.95f
                + 0.07f * MathF.Sin(9 * unit.X + 4 * unit.Y + 1)
                + 0.07f * MathF.Sin(13 * unit.Z - 7 * unit.Y)
                + 0.05f * MathF.Sin(31 * unit.X + 17 * unit.Z));
        }
    }
}
