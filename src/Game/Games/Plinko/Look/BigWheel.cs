// The Ferris wheel in the background, whose cabins stay upright while it turns.
namespace Orvel.Games.Plinko;

/// <summary>
/// Turns a wheel of nine cabins by advancing a single angle in OnUpdate. Build stacks the layers:
/// the rims as a picture, the spokes that Paint draws at the current angle, and a Sprites batch for
/// each of three cabin pictures. Spokes and cabins both take their places from GetPosition, which
/// keeps them together. Cabins are moved but not rotated, so they stay upright.
/// </summary>
internal sealed class BigWheel : Graphic
{
    public const float Size = 800;

    /// <summary>
    /// At 0.011 turns per second, a full turn takes about 91 seconds.
    /// </summary>
    private const float Radius = 316, CabinSize = 132, TurnsPerSecond = 0.011f;
    private const int Cabins = 9;

    private static readonly Color s_steel = new(0xFFB18AF4), s_bulb = new(0xFFFFE3A0);
    private static readonly SKPaint s_paint = new() { IsAntialias = true };
    /// <summary>
    /// Stays below the colours, because static fields are initialized in the order of their
    /// declaration and PaintRims reads both colours.
    /// </summary>
    private static readonly Picture s_rims = Picture.From(Size, Size, PaintRims, "plinko-wheel");

    private readonly Sprites[] _cabins =
    [
        .. Enumerable.Range(1, 3).Select(static look =>
            new Sprites(Picture.Named($"Plinko/cabin-{look}")) { SharpSize = CabinSize, MaxOverflow = CabinSize }),
    ];

    private float _angle;

    public static SceneObject Build()
    {
        var wheel = new BigWheel();
        return new SceneObject("Wheel") { Size = new Vector2(Size), Components = { new Image(s_rims), wheel } }
            .With([.. wheel._cabins.Select(static cabins => new SceneObject("Cabins") { Size = new Vector2(Size), Components = { cabins } })]);
    }

    protected override void OnUpdate()
    {
        // The remainder keeps the angle within one turn, so that it doesn't grow and lose float
        // precision.
        _angle = (_angle + TurnsPerSecond * MathF.Tau * Time.RealDelta) % MathF.Tau;
        foreach (Sprites cabins in _cabins)
            cabins.Clear();
        // Cabins 0, 3 and 6 share the first picture, 1, 4 and 7 the second. They are placed 79
        // units below the ends of their spokes.
        for (int i = 0; i < Cabins; i++)
            _cabins[i % 3].Add(GetPosition(i, Radius) - new Vector2(0, 0.6f * CabinSize), CabinSize);
        Invalidate();
    }

    // Draws the spokes as lines, because rotating an image would be several times slower.
    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        for (int i = 0; i < Cabins; i++)
        {
            // GetPosition has Y up but the canvas has Y down, hence the negated Y below.
            Vector2 end = GetPosition(i, Radius);
            s_paint.Color = s_steel;
            s_paint.StrokeWidth = 8;
            canvas.DrawLine(0, 0, end.X, -end.Y, s_paint);
            for (float share = 0.28f; share < 0.9f; share += 0.18f)
                canvas.Disc(share * end.X, -share * end.Y, 5, s_bulb);
        }
    }

    private Vector2 GetPosition(int cabin, float radius)
    {
        (float sin, float cos) = MathF.SinCos(_angle + cabin * MathF.Tau / Cabins);
        return new Vector2(radius * cos, radius * sin);
    }

    private static void PaintRims(SKCanvas canvas, float width, float height)
    {
        canvas.Scale(width / Size, height / Size);
        canvas.Translate(Size / 2, Size / 2);
        Landscape.Glow(canvas, 0, 0, Size / 2, new(0x50FF7FD0));
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
        Color shadow = new(0xFF2A0D52);
        (float Radius, float Thickness, Color Color)[] rims =
        [
            (Radius, 20, shadow), (Radius, 11, s_steel),
            (0.8f * Radius, 12, shadow), (0.8f * Radius, 6, s_steel),
        ];
        // The wide dark circle comes before the narrow bright one, which leaves 4.5 units of
        // shadow on either side of the outer rim.
        foreach ((float radius, float thickness, Color color) in rims)
        {
            paint.StrokeWidth = thickness;
            paint.Color = color;
            canvas.DrawCircle(0, 0, radius, paint);
        }
        paint.Style = SKPaintStyle.Fill;
        // The bulbs sit nine degrees apart at radius 284, between the rims at 316 and 253. Their
        // even number lets the two colours alternate all the way round.
        for (int i = 0; i < 40; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 40);
            canvas.Disc(0.9f * Radius * cos, 0.9f * Radius * sin, 11, s_bulb.Fade(0.3f));
            canvas.Disc(0.9f * Radius * cos, 0.9f * Radius * sin, 5, i % 2 == 0 ? s_bulb : new(0xFFFF8FC0));
        }
    }
}
