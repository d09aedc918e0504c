// Paints a cube of bone with round edges, turned any way, around its object's origin.
namespace Orvel.Games.Table.Dice;

internal sealed class DieCube : Graphic
{
    /// <summary>From its middle to a face.</summary>
    public const float Half = 190;

    private const float Round = 50, Inner = Half - Round, Face = Inner + 18, Line = 8;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
    private static readonly Color s_shade = new(0xFFB08A5C), s_bone = new(0xFFF6E0B0), s_lit = new(0xFFFFFEF6), s_pip = new(0xFF245096);
    private static readonly Vector3 s_light = Vector3.Normalize(new Vector3(-0.45f, 0.7f, 0.6f));

    // It lies a little askew and is seen a little from above, so that three faces show.
    private static readonly Quaternion s_askew = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -0.3f), s_view = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.27f);

    /// <summary>The faces along x, y and z, each with the one opposite: a bit for each of nine places. The front is left to the porthole.</summary>
    private static readonly (int Ahead, int Behind)[] s_pips = [(0b100_010_001, 0b101_000_101), (0b101_010_101, 0b100_000_001), (0, 0b101_101_101)];

    private readonly Vector3[] _axes = new Vector3[3];

    public DieCube() => Turn = Quaternion.Identity;

    public static Picture Porthole { get; } = Glass("dice-porthole", new(0xFF14468C));
    public static Picture Won { get; } = Glass("dice-won", DiceArt.Result(isWin: true));
    public static Picture Lost { get; } = Glass("dice-lost", DiceArt.Result(isWin: false));
    public static Picture Shadow { get; } = Art.Light("dice-shadow", [0, 0.7f, 1], 0xD02E1408, 0x902E1408, 0x002E1408);

    /// <summary>Away from how it lies at rest.</summary>
    public Quaternion Turn
    {
        set
        {
            Quaternion turn = value * s_askew;
            Lift = Round;
            for (int i = 0; i < 3; i++)
            {
                Vector3 axis = Vector3.Transform(Vector3.Zero.WithElement(i, 1), turn);
                Lift += Inner * MathF.Abs(axis.Y);
                _axes[i] = Vector3.Transform(axis, s_view);
            }
            Changed();
        }
    }

    /// <summary>How high its middle is when its lowest corner touches the ground.</summary>
    public float Lift { get; private set; }

    /// <summary>The face of the porthole: where its right side lies and where it looks, with z towards the player.</summary>
    public (Vector3 Right, Vector3 Facing) Front => (_axes[0], _axes[2]);

    public override float Overflow => 2 * Half;

    public void PaintAtOrigin(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Scale(1, -1);
        PaintRim(canvas, Round + Line, new(0xFF3A2410));
        PaintRim(canvas, Round, new(0xFFD9B882));
        PaintRidges(canvas, Round, new(0xFFFBEFD4));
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

    private static void DrawLine(SKCanvas canvas, Vector3 from, Vector3 to) => canvas.DrawLine(from.X, from.Y, to.X, to.Y, s_paint);

    private Vector3 Near(int axis) => _axes[axis % 3].Z < 0 ? -_axes[axis % 3] : _axes[axis % 3];

    // A thick line with round ends is just what a rounded edge looks like.
    private void PaintRim(SKCanvas canvas, float radius, Color color)
    {
        (s_paint.StrokeWidth, s_paint.Color) = (2 * radius, color);
        for (int i = 0; i < 6; i++)
        {
            Vector3 across = (i < 3 ? 1 : -1) * (Near(i + 1) - Near(i + 2));
            DrawLine(canvas, Inner * (across - Near(i)), Inner * (across + Near(i)));
        }
    }

    // The three edges in front. The thinner the line, the farther out it lies and the shorter it is: a glint.
    private void PaintRidges(SKCanvas canvas, float radius, Color color)
    {
        (s_paint.StrokeWidth, s_paint.Color) = (2 * radius, color);
        float sunk = Round - radius;
        for (int i = 0; i < 3; i++)
        {
            Vector3 across = (Inner + 0.707f * sunk) * (Near(i + 1) + Near(i + 2));
            DrawLine(canvas, across - (Inner - 3 * sunk) * Near(i), across + (Inner - 0.2f * sunk) * Near(i));
        }
    }

    private void PaintFace(SKCanvas canvas, int axis)
    {
        Vector3 facing = Near(axis), right = _axes[(axis + 1) % 3], up = _axes[(axis + 2) % 3], middle = (Half - 3) * facing;
        canvas.Save();
        canvas.Concat(new SKMatrix(right.X, up.X, middle.X, right.Y, up.Y, middle.Y, 0, 0, 1));
        s_paint.Color = Shade(facing);
        canvas.DrawRoundRect(-Face, -Face, 2 * Face, 2 * Face, 40, 40, s_paint);
        int pips = _axes[axis].Z < 0 ? s_pips[axis].Behind : s_pips[axis].Ahead;
        for (int i = 0; i < 9; i++)
        {
            if ((pips >> i & 1) == 0)
                continue;
            Color pip = i == 4 ? new(0xFFE0283C) : s_pip;
            var place = new SKPoint(92 * (i % 3 - 1), 92 * (i / 3 - 1));
            s_paint.Color = pip.Mix(SKColors.Black, 0.5f);
            canvas.DrawCircle(place, 36, s_paint);
            // The light reaches the far side of the hollow.
            s_paint.Color = pip;
            canvas.DrawCircle(place - new SKPoint(8 * Vector3.Dot(right, s_light), 8 * Vector3.Dot(up, s_light)), 27, s_paint);
        }
        canvas.Restore();
    }

    private static Picture Glass(string name, Color color) => Picture.From(304, 304, (canvas, width, height) =>
    {
        canvas.Scale(width / 304, height / 304);
        canvas.Translate(152, 152);
        using var paint = new SKPaint { IsAntialias = true };
        Disc(151, new(0xFF7A4A10), new(0xFF4D2208));
        Disc(145, new(0xFFFFF0A0), new(0xFFE8890A));
        Disc(126, new(0xFF7A3D00), new(0xFFFFE680));
        Disc(121, color.Mix(SKColors.Black, 0.5f), color.Mix(SKColors.White, 0.12f));
        paint.Color = new(0xFF9A5200);
        for (int i = 0; i < 8; i++)
            canvas.DrawCircle(135.5f * MathF.Cos((i + 0.5f) * MathF.Tau / 8), 135.5f * MathF.Sin((i + 0.5f) * MathF.Tau / 8), 5, paint);
        (paint.Color, paint.Style, paint.StrokeWidth, paint.StrokeCap) = (new(0x66FFFFFF), SKPaintStyle.Stroke, 9, SKStrokeCap.Round);
        canvas.DrawArc(new SKRect(-105, -105, 105, 105), 205, 48, false, paint);

        void Disc(float radius, Color top, Color bottom)
        {
            using (paint.Shader = SKShader.CreateLinearGradient(new SKPoint(-0.4f * radius, -radius), new SKPoint(0.4f * radius, radius), [top, bottom], SKShaderTileMode.Clamp))
                canvas.DrawCircle(0, 0, radius, paint);
            paint.Shader = null;
        }
    }, name);
}
