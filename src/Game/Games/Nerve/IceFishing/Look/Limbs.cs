// The bending parts of the fisher, redrawn in each frame: sleeves and rod.
namespace Orvel.Games.Nerve.IceFishing;

/// <summary>Base class of the fisher's sleeves and rod. In their coordinates, y points up.</summary>
public abstract class Limb : Graphic
{
    /// <summary>
    /// Names the object after the limb's runtime type, such as "Rod".
    /// </summary>
    public static SceneObject On(Limb limb) => new SceneObject(limb.GetType().Name).With(limb);

    public abstract void Draw(SKCanvas canvas);

    /// <summary>
    /// Sealed, so that limbs implement only Draw; the size is dropped because they draw from their
    /// own points.
    /// </summary>
    protected sealed override void Paint(SKCanvas canvas, float width, float height) => Draw(canvas);

    /// <summary>
    /// Flips y, because the canvas counts it downwards. Limbs must draw through this method, or
    /// they come out upside down.
    /// </summary>
    protected static void Stroke(SKCanvas canvas, Vector2 from, Vector2 to, float width, Color color) =>
        canvas.Line(from.X, -from.Y, to.X, -to.Y, color, width);
}

internal sealed class Sleeve(Vector2 shoulder) : Limb
{
    private const float Length = 176;

    private Vector2 _hand;

    public override float Overflow => 340;

    public void Reach(Vector2 hand) => Set(ref _hand, hand);

    public override void Draw(SKCanvas canvas)
    {
        Vector2 reach = _hand - shoulder;
        Vector2 direction = reach / Math.Max(1, reach.Length());
        var light = new Vector2(-3, 11);
        // The closer the hand, the further the elbow sticks out: at a distance of 100 it is 0.36 *
        // 145, or about 52. From 176 on it is 0 and the arm is straight.
        float slack = 0.36f * MathF.Sqrt(Math.Max(0, Length * Length - reach.LengthSquared()));
        // Multiplying by direction.X makes the elbow sag downwards whether the arm reaches left or
        // right, and not at all when it reaches straight up or down.
        Vector2 elbow = shoulder + reach / 2 + slack * direction.X * direction.Turned(-90);
        Vector2 toHand = Vector2.Normalize(_hand - elbow);
        Vector2 wrist = _hand - 26 * toHand;
        Vector2 cuff = 17 * toHand.Turned(90);
        // From wide and dark to narrow and light, so that each stroke leaves a rim of the one
        // before. The cuff comes last to cover the sleeve's end.
        Bent(default, 62, new(0xFF6E3408));
        Bent(default, 50, new(0xFFF59A18));
        Bent(light / 2, 34, new(0xFFFFC436));
        Stroke(canvas, shoulder + light, elbow + light, 8, new(0xFFFFEA98));
        Stroke(canvas, wrist - cuff, wrist + cuff, 32, new(0xFF3C6498));
        Stroke(canvas, wrist - cuff, wrist + cuff, 23, new(0xFFF0F9FF));

        void Bent(Vector2 shift, float width, Color color)
        {
            Stroke(canvas, shoulder + shift, elbow + shift, width, color);
            Stroke(canvas, elbow + shift, wrist - 12 * toHand + shift, width - 6, color);
        }
    }
}

internal sealed class Rod : Limb
{
    private const int Pieces = 14;
    private const float Length = 380, Butt = 84;

    private readonly Vector2[] _points = new Vector2[Pieces + 1];
    private Vector2 _butt;

    /// <summary>
    /// Only meaningful after Hold has placed the points.
    /// </summary>
    public Vector2 Tip => _points[Pieces];

    public override float Overflow => 640;

    /// <param name="degrees">Direction of the rod at its grip.</param>
    /// <param name="bend">Degrees that the tip points lower than the grip.</param>
    public void Hold(Vector2 grip, float degrees, float bend)
    {
        _points[0] = grip;
        _butt = grip - new Vector2(Butt, 0).Turned(degrees);
        // Bends mostly near the tip: halfway along, 0.5 to the power of 1.4 gives 38% of the bend,
        // so 30 degrees make about 11 there and 30 at the tip.
        for (int i = 1; i <= Pieces; i++)
            _points[i] = _points[i - 1] + new Vector2(Length / Pieces, 0).Turned(degrees - bend * MathF.Pow((float)i / Pieces, 1.4f));
        Invalidate();
    }

    public override void Draw(SKCanvas canvas)
    {
        // The whole outline goes first; drawn piece by piece, it would cover the end of the
        // previous piece's colour.
        for (int i = 0; i < Pieces; i++)
            Stroke(canvas, _points[i], _points[i + 1], 23 - 0.8f * i, new(0xFF401420));
        for (int i = 0; i < Pieces; i++)
            Stroke(canvas, _points[i], _points[i + 1], 14 - 0.6f * i, i % 4 == 3 ? new Color(0xFFFFF0D8) : new Color(0xFFFF5A4A));
        Stroke(canvas, _butt, _points[1], 30, new(0xFF40200E));
        Stroke(canvas, _butt, _points[1], 20, new(0xFFD89A5C));
        Stroke(canvas, Tip, Tip, 18, new(0xFF7A4808));
        Stroke(canvas, Tip, Tip, 11, new(0xFFFFE066));
    }
}
