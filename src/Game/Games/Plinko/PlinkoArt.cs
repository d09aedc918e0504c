// What a Plinko board is made of, drawn once.
namespace Orvel.Games.Plinko;

/// <summary>
/// The pictures are static properties, so they are set up once and shared by whatever shows them.
/// Colours are written as alpha, red, green, blue. Round makes the plain discs and lights; the peg
/// and the opening need several layers and paint themselves.
/// </summary>
internal static class PlinkoArt
{
    /// <summary>
    /// The gradient starts up and to the left of the middle, which makes the disc look like a ball
    /// lit from there.
    /// </summary>
    public static Picture Ball { get; } = Round("plinko-ball", 64, 0.35f, 0.3f, 0.75f, [0, 0.35f, 0.8f, 1], 0xFFFFF6C2, 0xFFFFD23F, 0xFFF58A07, 0xFFB95400);

    public static Picture Peg { get; } = Picture.From(32, 32, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x800A0430) };
        float radius = 0.44f * width;
        // The shadow comes first and lies 0.16 of the height lower, while the peg is raised by
        // 0.04, so the shadow shows below it.
        canvas.DrawCircle(width / 2, height / 2 + 0.16f * height, radius, paint);
        Color[] colors = [SKColors.White, new(0xFFE8E2FF), new(0xFFA99BE8)];
        using SKShader shader = SKShader.CreateRadialGradient(new SKPoint(0.37f * width, 0.32f * height), 0.75f * width, colors, [0, 0.55f, 1], SKShaderTileMode.Clamp);
        // A shader's colours are multiplied by the paint's alpha. Without this opaque colour the
        // peg would stay half transparent like its shadow.
        paint.Color = SKColors.Black;
        paint.Shader = shader;
        canvas.DrawCircle(width / 2, height / 2 - 0.04f * height, radius, paint);
    }, "plinko-peg");

    public static Picture WoodenPeg { get; } = Round("plinko-peg-wood", 48, 0.35f, 0.3f, 0.8f, [0, 0.5f, 1], 0xFFFFD9A0, 0xFFC98442, 0xFF7A4319);

    /// <summary>The light of a peg that was hit.</summary>
    public static Picture PegLight { get; } = Round("plinko-peg-light", 96, 0.5f, 0.5f, 0.5f, [0, 0.3f, 0.42f, 1], 0xFFFFFFFF, 0xFFFFF4C8, 0x99FFD84D, 0x00FF9A1F);

    /// <summary>
    /// The last colour is fully transparent and is reached at the disc's rim, so the light fades
    /// out without a visible edge.
    /// </summary>
    public static Picture ChipLight { get; } = Round("plinko-chip-light", 96, 0.5f, 0.5f, 0.5f, [0, 0.3f, 1], 0xB0FFD23F, 0x60FF9A1F, 0x00FF7A00);

    /// <summary>A chip on its way to the best slots burns.</summary>
    public static Picture HotLight { get; } = Round("plinko-hot-light", 96, 0.5f, 0.5f, 0.5f, [0, 0.3f, 1], 0xD0FF7F4F, 0x70FF3D5C, 0x00D81F4A);

    /// <summary>The opening out of which chips fall.</summary>
    public static Picture Opening { get; } = Picture.From(190, 56, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        using (SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7))
        {
            paint.MaskFilter = blur;
            paint.Color = new(0x60FFD23F);
            canvas.DrawOval(width / 2, height / 2, 0.42f * width, 0.32f * height, paint);
            // Lets go of the blur before it is disposed, and keeps the following ovals sharp.
            paint.MaskFilter = null;
        }
        // Slightly smaller than the glow, so a soft rim of light remains around the dark hole.
        paint.Color = new(0xFF0C0530);
        canvas.DrawOval(width / 2, height / 2, 0.4f * width, 0.3f * height, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 3;
        paint.Color = new(0x90B9A4FF);
        canvas.DrawOval(width / 2, height / 2, 0.4f * width, 0.3f * height, paint);
    }, "plinko-opening");

    /// <summary>
    /// The light's position and reach are fractions of the width and height, and `at` needs one
    /// stop for each colour. Beyond the reach the last colour continues.
    /// </summary>
    private static Picture Round(string name, float size, float lightX, float lightY, float reach, float[] at, params uint[] colors) => Picture.From(size, size, (canvas, width, height) =>
    {
        using SKShader shader = SKShader.CreateRadialGradient(new SKPoint(lightX * width, lightY * height), reach * width, Array.ConvertAll(colors, static color => new Color(color)), at, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        // Half a unit smaller than the picture, so that the smoothed edge is not cut off.
        canvas.DrawCircle(width / 2, height / 2, width / 2 - 0.5f, paint);
    }, name);
}
