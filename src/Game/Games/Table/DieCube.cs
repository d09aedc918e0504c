// Paints a die with rounded edges, in any rotation, centred on its object's origin.
namespace Orvel.Games.Table;

/// <param name="pitch">Viewing angle from above, in radians.</param>
/// <param name="isRed">Whether a pip is red, given its face and its grid cell.</param>
internal sealed class DieCube(float pitch, Func<int, int, bool> isRed) : Graphic
{
    /// <summary>Distance from the centre to a face.</summary>
    public const float Half = 190;

    private const float EdgeRadius = 50;
    private const float Inner = Half - EdgeRadius;
    private const float FaceHalf = Inner + 18;
    private const float OutlineWidth = 8;

    private static readonly Color s_shade = new(0xFFB08A5C);
    private static readonly Color s_bone = new(0xFFF6E0B0);
    private static readonly Color s_lit = new(0xFFFFFEF6);
    private static readonly Color s_pip = new(0xFF245096);
    private static readonly Vector3 s_light = Vector3.Normalize(new Vector3(-0.45f, 0.7f, 0.6f));

    private static readonly int[] s_pips = [0b000_010_000, 0b100_000_001, 0b100_010_001, 0b101_000_101, 0b101_010_101, 0b101_101_101];

    /// <summary>Numbers on the faces towards +x, +y and +z; opposite faces add up to 7.</summary>
    private static readonly int[] s_positiveSides = [3, 5, 1];

    private readonly Quaternion _view = Quaternion.CreateFromAxisAngle(Vector3.UnitX, pitch);
    private readonly Vector3[] _axes = new Vector3[3];

    /// <summary>Direction in which the face with this number points while the die isn't rotated.</summary>
    public static Vector3 FacingOf(int number) => number switch
    {
        1 => Vector3.UnitZ,
        2 => -Vector3.UnitY,
        3 => Vector3.UnitX,
        _ => -FacingOf(7 - number),
    };

    /// <summary>Positions of a number's pips on a 3 x 3 grid, as nine bits, row by row.</summary>
    public static int PipsOf(int number) => s_pips[number - 1];

    /// <summary>Set it before painting, because it calculates where the faces are.</summary>
    public Quaternion Rotation
    {
        set
        {
            CenterHeight = EdgeRadius;
            for (int i = 0; i < 3; i++)
            {
                Vector3 axis = Vector3.Transform(Vector3.Zero.WithElement(i, 1), value);
                CenterHeight += Inner * MathF.Abs(axis.Y);
                _axes[i] = Vector3.Transform(axis, _view);
            }
            Invalidate();
        }
    }

    /// <summary>Height of the die's centre when its lowest corner touches the ground.</summary>
    public float CenterHeight { get; private set; }

    /// <summary>Directions of the one-pip face, to its right edge and outwards, for placing a picture on it.</summary>
    public (Vector3 Right, Vector3 Facing) OnePipFace => (_axes[0], _axes[2]);

    public override float Overflow => 2 * Half;

    public void PaintAtOrigin(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Scale(1, -1);
        PaintRim(canvas, EdgeRadius + OutlineWidth, new(0xFF3A2410));
        PaintRim(canvas, EdgeRadius, new(0xFFD9B882));
        PaintRidges(canvas, EdgeRadius, new(0xFFFBEFD4));
        for (int i = 0; i < 3; i++)
            PaintFace(canvas, i);
        PaintRidges(canvas, 5, SKColors.White);
        canvas.Restore();
    }

    protected override void Paint(SKCanvas canvas, float width, float height) => PaintAtOrigin(canvas);

    private static Color Shade(Vector3 facing)
    {
        float light = Vector3.Dot(Vector3.Normalize(facing), s_light);
        return light > 0.4f ? s_bone.Mix(s_lit, (light - 0.4f) / 0.5f) : s_shade.Mix(s_bone, (light + 0.7f) / 1.1f);
    }

    private static void DrawLine(SKCanvas canvas, Vector3 from, Vector3 to, Color color, float width) => canvas.Line(from.X, from.Y, to.X, to.Y, color, width);

    private Vector3 Near(int axis) => _axes[axis % 3].Z < 0 ? -_axes[axis % 3] : _axes[axis % 3];

    // Paints the outline as thick lines with round caps, which look like rounded edges.
    private void PaintRim(SKCanvas canvas, float radius, Color color)
    {
        for (int i = 0; i < 6; i++)
        {
            Vector3 across = (i < 3 ? 1 : -1) * (Near(i + 1) - Near(i + 2));
            DrawLine(canvas, Inner * (across - Near(i)), Inner * (across + Near(i)), color, 2 * radius);
        }
    }

    // Paints the three edges between the visible faces as lines that are <c>2 * radius</c> wide.
    private void PaintRidges(SKCanvas canvas, float radius, Color color)
    {
        float sunk = EdgeRadius - radius;
        for (int i = 0; i < 3; i++)
        {
            Vector3 across = (Inner + 0.707f * sunk) * (Near(i + 1) + Near(i + 2));
            DrawLine(canvas, across - (Inner - 3 * sunk) * Near(i), across + (Inner - 0.2f * sunk) * Near(i), color, 2 * radius);
        }
    }

    private void PaintFace(SKCanvas canvas, int axis)
    {
        Vector3 facing = Near(axis);
        Vector3 right = _axes[(axis + 1) % 3];
        Vector3 up = _axes[(axis + 2) % 3];
        Vector3 middle = (Half - 3) * facing;
        canvas.Save();
        canvas.Concat(new SKMatrix(right.X, up.X, middle.X, right.Y, up.Y, middle.Y, 0, 0, 1));
        canvas.Box(-FaceHalf, -FaceHalf, 2 * FaceHalf, 2 * FaceHalf, Shade(facing), 40);
        int number = _axes[axis].Z < 0 ? 7 - s_positiveSides[axis] : s_positiveSides[axis];
        float radius = number == 1 ? 66 : 36;
        for (int i = 0; i < 9; i++)
        {
            if ((PipsOf(number) >> i & 1) == 0)
                continue;
            Color pip = isRed(number, i) ? new(0xFFE0283C) : s_pip;
            float x = 92 * (i % 3 - 1), y = 92 * (i / 3 - 1);
            canvas.Disc(x, y, radius, pip.Mix(SKColors.Black, 0.5f));
            // Pips are hollow, so the lit part is on the side away from the light source.
            canvas.Disc(x - 8 * Vector3.Dot(right, s_light), y - 8 * Vector3.Dot(up, s_light), radius - 9, pip);
        }
        canvas.Restore();
    }
}
