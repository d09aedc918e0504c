// Parts of the large die, which shows the rolled number in a round window.
namespace Orvel.Games.Table.Dice;

/// <summary>
/// Pictures are static and shared, while CreateCube returns a new cube per call, because a cube
/// holds its own rotation.
/// </summary>
internal static class GreatDieArt
{
    /// <summary>The die's rotation at rest: turned a little sideways, so that one of its side faces is visible, too.</summary>
    public static readonly Quaternion Askew = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -0.3f);

    /// <summary>
    /// The three glasses have the same size and frame and differ in colour alone, so one fits
    /// exactly over another.
    /// </summary>
    public static Picture Porthole { get; } = Glass("dice-porthole", new(0xFF14468C));
    public static Picture Won { get; } = Glass("dice-won", DiceArt.Result(isWin: true));
    public static Picture Lost { get; } = Glass("dice-lost", DiceArt.Result(isWin: false));
    public static Picture Shadow { get; } = Art.Light("dice-shadow", [0, 0.7f, 1], 0xD02E1408, 0x902E1408, 0x002E1408);

    /// <summary>
    /// Place 4 is the middle of the 3 x 3 grid, so the centre pips of 1, 3 and 5 are red.
    /// </summary>
    public static DieCube CreateCube() => new(pitch: 0.27f, isRed: static (_, place) => place == 4) { Rotation = Askew };

    private static Picture Glass(string name, Color color) => Picture.From(304, 304, (canvas, width, height) =>
    {
        // Below, lengths are in units of a 304 x 304 picture with the origin at its centre.
        canvas.Scale(width / 304, height / 304);
        canvas.Translate(152, 152);
        using var paint = new SKPaint { IsAntialias = true };
        // Each disc covers the middle of the one before, so the order from large to small leaves
        // rings: a gold one between radius 145 and 126, and the glass within 121.
        Disc(151, new(0xFF7A4A10), new(0xFF4D2208));
        Disc(145, new(0xFFFFF0A0), new(0xFFE8890A));
        Disc(126, new(0xFF7A3D00), new(0xFFFFE680));
        Disc(121, color.Mix(SKColors.Black, 0.5f), color.Mix(SKColors.White, 0.12f));
        paint.Color = new(0xFF9A5200);
        // Eight studs on the middle of the gold ring, (126 + 145) / 2 = 135.5. The half step puts
        // the first at 22.5 degrees.
        for (int i = 0; i < 8; i++)
            canvas.DrawCircle(135.5f * MathF.Cos((i + 0.5f) * MathF.Tau / 8), 135.5f * MathF.Sin((i + 0.5f) * MathF.Tau / 8), 5, paint);
        paint.Color = new(0x66FFFFFF);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 9;
        paint.StrokeCap = SKStrokeCap.Round;
        // A gleam at the upper left of the glass: angles run clockwise from the right, here from
        // 205 to 253 degrees.
        canvas.DrawArc(new SKRect(-105, -105, 105, 105), 205, 48, useCenter: false, paint);

        void Disc(float radius, Color top, Color bottom)
        {
            SKPoint start = new(-0.4f * radius, -radius);
            SKPoint end = new(0.4f * radius, radius);
            using (paint.Shader = SKShader.CreateLinearGradient(start, end, [top, bottom], SKShaderTileMode.Clamp))
                canvas.DrawCircle(0, 0, radius, paint);
            // The shader has been disposed, and while set it would replace the plain colours of
            // the studs and the gleam.
            paint.Shader = null;
        }
    }, name);
}
