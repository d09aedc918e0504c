// Colours of the target's pieces, and a mostly transparent overlay with wood grain, metal hoops and the frame.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Maps multipliers to piece colours and keeps one overlay picture for each ring count from 1 to
/// RiskModel.MostRings. The array of pictures is set up once, and GetGlaze picks from it, so a ring
/// count outside that range fails on the index. Each picture's callback moves the origin to the
/// centre and scales the canvas, after which PaintGlaze works from back to front: grain, hoops,
/// frame, joints, hub and garland. The helpers share that centred canvas, on which y grows
/// downwards, and must leave its transform as they found it.
/// </summary>
internal static class TargetArt
{
    /// <summary>Width and height of the target, with its frame and the leaves on it.</summary>
    public const float Size = 960;

    public static readonly Color Dark = new(0xFF3A1C10);

    /// <summary>
    /// Outer radius of the wooden frame. Its dark edge reaches 451, and half of Size is 480, which
    /// leaves 29 for the leaves that stick out.
    /// </summary>
    private const float Frame = 444;

    private static readonly Picture[] s_glazes =
    [
        .. Enumerable.Range(1, RiskModel.MostRings).Select(static rings => Picture.From(Size, Size, (canvas, width, height) =>
        {
            canvas.Translate(width / 2, height / 2);
            canvas.Scale(width / Size);
            PaintGlaze(canvas, rings);
        }, "arrow-glaze")),
    ];

    /// <summary>Mostly transparent overlay with wood grain, metal hoops and shading, drawn over the target's coloured pieces.</summary>
    public static Picture GetGlaze(int ringCount) => s_glazes[ringCount - 1];

    /// <summary>
    /// The cases are tried in order and their upper bounds are exclusive: 0 is taken before "below
    /// 1", 1.5 falls under "below 2", and exactly 5 already gets the colour of "below 10".
    /// </summary>
    public static Color GetPieceColor(float multiplier) => new(multiplier switch
    {
        0 => 0xFF4E2C2A,
        < 1 => 0xFFFFE2A6,
        < 2 => 0xFF0FBFA0,
        < 5 => 0xFF1F8CFA,
        < 10 => 0xFFF5424E,
        < 20 => 0xFFB052F0,
        _ => 0xFFFFC61F,
    });

    private static void PaintGlaze(SKCanvas canvas, int ringCount)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true };
        // The fixed seed gives the same grain and leaves on every run. They also match for all
        // ring counts, because nothing that depends on the ring count draws a random number.
        var random = new Random(3);
        // Grain lines lie 7 to 21 apart and are 1.5 to 4.5 wide; about one in three is light, the
        // others dark.
        for (float radius = 60; radius < Ring.Radius; radius += 7 + 14 * random.NextSingle())
            Circle(radius, 1.5f + 3 * random.NextSingle(), random.Next(3) == 0 ? new Color(0x1FFFFFFF) : new Color(0x1A5A2400));
        // A stroke centred at radius 200 and 400 wide covers the whole disc, so the stroking paint
        // can shade it without a second one.
        Shaded(Ring.Radius / 2, Ring.Radius, 0x2EFFFFD0, 0x00FFE0A0, 0x24802000);
        // Runs up to and including ringCount, because n rings have n + 1 boundaries; the last one
        // is the edge of the hub.
        for (int ring = 0; ring <= ringCount; ring++)
        {
            float radius = Ring.GetBoundary(ring, ringCount);
            Circle(radius - 10, 18, new(0x1F2A0C00));
            Circle(radius, 14, Dark);
            Shaded(radius, 6, 0xFFFFF0B0, 0xFFFFC52E, 0xFFC8780A);
        }

        // The dark band spans 403 to 451 and the wood on it 408 to 444, so a dark rim stays
        // visible on both sides.
        Circle((Ring.Radius + Frame + 10) / 2, Frame - Ring.Radius + 4, Dark);
        Shaded((Ring.Radius + Frame + 8) / 2, Frame - Ring.Radius - 8, 0xFFE0A058, 0xFFA8642C, 0xFF6E3818);
        Shaded(Frame - 4, 5, 0xFFFFE0A8, 0x00D99A52, 0xFF4A2410);
        PaintJoints(canvas);
        // Subtracting 7, half the width of the dark hoop, gives the hoop's inner edge. PaintHub
        // adds 1 so that no gap shows between them.
        PaintHub(canvas, Ring.GetBoundary(ringCount, ringCount) - 7);
        PaintGarland(canvas, random);

        void Circle(float radius, float width, Color color)
        {
            paint.StrokeWidth = width;
            paint.Color = color;
            canvas.DrawCircle(0, 0, radius, paint);
        }

        // Strokes a circle with light from the top left. As 0.7 is about 1 / √2, the gradient's
        // ends lie almost exactly on the stroke's outer edge, along the diagonal.
        void Shaded(float radius, float width, Color lit, Color middle, Color shade)
        {
            float reach = 0.7f * (radius + width / 2);
            using (paint.Shader = SKShader.CreateLinearGradient(
                new SKPoint(-reach, -reach), new SKPoint(reach, reach), [lit, middle, shade], SKShaderTileMode.Clamp))
            {
                // The paint's alpha also applies to a shader, so an opaque colour is needed to
                // keep the gradient's own transparency.
                Circle(radius, width, SKColors.White);
            }
            // Later calls to Circle need their plain colour, and the paint must not keep a shader
            // that has just been disposed.
            paint.Shader = null;
        }
    }

    private static void PaintJoints(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 4 };
        using var _ = new SKAutoCanvasRestore(canvas);
        // Each pass turns the canvas by 2 × 11.25 = 22.5 degrees, so 16 passes close the circle,
        // with a stud halfway between every two joints.
        for (int i = 0; i < 16; i++)
        {
            paint.Color = Dark;
            canvas.DrawLine(0, Ring.Radius + 6, 0, Frame + 2, paint);
            canvas.RotateDegrees(11.25f);
            canvas.DrawCircle(0, 426, 10, paint);
            canvas.Disc(0, 426, 6.5f, new(0xFFFFD24A));
            canvas.RotateDegrees(11.25f);
        }
    }

    private static void PaintHub(SKCanvas canvas, float radius)
    {
        using SKShader brass = SKShader.CreateRadialGradient(
            new SKPoint(-0.35f * radius, -0.4f * radius), 1.5f * radius, [new(0xFFFFF6C0), new(0xFFFFC52E), new(0xFFB86400)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = brass };
        canvas.DrawCircle(0, 0, radius + 1, paint);
        canvas.DrawStanding("acorn", 0, 0.76f * radius, 0.0152f * radius);
    }

    private static void PaintGarland(SKCanvas canvas, Random random)
    {
        // Goes from the outer leaves, at 44.4 degrees, to the inner ones at 3 degrees, so that
        // leaves nearer the top overlap those further out.
        for (int i = 9; i >= 0; i--)
        {
            foreach (int side in (int[])[-1, 1])
            {
                using var _ = new SKAutoCanvasRestore(canvas);
                canvas.RotateDegrees(side * (3 + 4.6f * i));
                // With side -1 or 1 the index is i or i + 2, which is never negative and gives the
                // two sides different steps in the palette.
                Color color = Foliage.Colors[(i + side + 1) % Foliage.Colors.Length];
                float degrees = side * (55 + 60 * random.NextSingle());
                Foliage.PaintLeaf(canvas, 0, i % 2 * 14 - 446, 72 - 2 * i, degrees, color, isMaple: i % 3 != 2, isOutlined: true);
            }
        }
        Foliage.PaintLeaf(canvas, 0, -440, 78, 0, Foliage.Colors[0], isMaple: true, isOutlined: true);
    }
}
