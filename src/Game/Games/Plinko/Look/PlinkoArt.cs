// Pictures of the parts of a Plinko board, such as balls, pegs and lights.
namespace Orvel.Games.Plinko;

/// <summary>
/// Creates the board's pictures in code, once, when the class is first used, and shares them
/// through static properties. Simple balls and lights come from the Art helpers, which take
/// gradient offsets and colours; the others hand Picture.From a callback that paints onto a canvas
/// of the given size. Within a callback, later shapes cover earlier ones, so the order of the calls
/// matters.
/// </summary>
internal static class PlinkoArt
{
    /// <summary>
    /// Offsets and colours belong together in pairs, from the centre outwards, so add or remove
    /// both.
    /// </summary>
    public static Picture Ball { get; } = Art.Ball("plinko-ball", 64, [0, 0.35f, 0.8f, 1], 0xFFFFF6C2, 0xFFFFD23F, 0xFFF58A07, 0xFFB95400);

    /// <summary>A ball added by a multiply gate.</summary>
    public static Picture AddedBall { get; } = Art.Ball("plinko-added-ball", 64, [0, 0.35f, 0.8f, 1], 0xFFEEFFE2, 0xFF7DF08A, 0xFF1FBE62, 0xFF0C7A48);

    public static Picture Peg { get; } = Picture.From(32, 32, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x800A0430) };
        float radius = 0.44f * width;
        // The shadow lies a fifth of the height lower than the peg drawn over it, so only a
        // crescent shows below.
        canvas.DrawCircle(width / 2, height / 2 + 0.16f * height, radius, paint);
        // The gradient's centre lies up and to the left of the peg's, which makes the light seem
        // to come from there.
        Color[] colors = [SKColors.White, new(0xFFE8E2FF), new(0xFFA99BE8)];
        using SKShader shader = SKShader.CreateRadialGradient(
            new SKPoint(0.37f * width, 0.32f * height), 0.75f * width, colors, [0, 0.55f, 1], SKShaderTileMode.Clamp);
        // The shader replaces the colour but not its alpha. Without an opaque colour here, the peg
        // would be half transparent like its shadow.
        paint.Color = SKColors.Black;
        paint.Shader = shader;
        canvas.DrawCircle(width / 2, height / 2 - 0.04f * height, radius, paint);
    }, "plinko-peg");

    public static Picture WoodenPeg { get; } = Art.Ball("plinko-peg-wood", 48, [0, 0.5f, 1], 0xFFFFF2D6, 0xFFF0BC78, 0xFFB06A2C);

    public static Picture Shadow { get; } = Picture.From(48, 48, static (canvas, width, height) =>
    {
        canvas.Disc(0.56f * width, 0.62f * height, 0.42f * width, new(0x70200A00));
    }, "plinko-shadow");

    /// <summary>A small round bird, used instead of a ball in the Wendrix theme.</summary>
    public static Picture Figure { get; } = Picture.From(96, 96, static (canvas, width, height) =>
    {
        // Lets the shapes below use coordinates on a 96 by 96 grid at whatever size the picture is
        // painted.
        canvas.Scale(width / 96, height / 96);
        // The feet come first, so that the body hides their upper parts.
        canvas.Oval(36, 88, 9, 5, new(0xFFE07A10));
        canvas.Oval(60, 88, 9, 5, new(0xFFE07A10));
        // The slightly larger dark oval stays visible as an outline around the body.
        canvas.Oval(48, 48, 42, 42, new(0xFF153B6B));
        canvas.Oval(48, 47, 38, 38, new(0xFF2F7FD6));
        canvas.Oval(40, 34, 22, 16, new(0xFF58A6F2));
        canvas.Oval(48, 60, 25, 22, new(0xFFF4F8FF));
        canvas.Oval(9, 54, 8, 18, new(0xFF1F5FA8));
        canvas.Oval(87, 54, 8, 18, new(0xFF1F5FA8));
        // The eyes lie 13 units either side of the middle at 48. Pupils and glints are shifted the
        // same way in both, so that the bird looks to one side.
        foreach (float x in (ReadOnlySpan<float>)[35, 61])
        {
            canvas.Oval(x, 38, 12, 13, SKColors.White);
            canvas.Oval(x + 2, 40, 6, 7, new(0xFF1A1030));
            canvas.Oval(x + 4, 37, 2.2f, 2.2f, SKColors.White);
        }
        // The beak comes after the eyes because it overlaps their lower edges.
        canvas.Oval(48, 53, 10, 6, new(0xFFB95400));
        canvas.Oval(48, 51, 9, 5, new(0xFFFFB52E));
        canvas.Oval(42, 12, 4, 8, new(0xFF2F7FD6));
        canvas.Oval(51, 10, 4, 9, new(0xFF2F7FD6));
    }, "plinko-figure");

    /// <summary>
    /// The last colour has zero alpha, so the light fades out without a visible edge. The other
    /// lights end the same way.
    /// </summary>
    public static Picture PegLight { get; } = Art.Light("plinko-peg-light", [0, 0.3f, 0.42f, 1], 0xFFFFFFFF, 0xFFFFF4C8, 0x99FFD84D, 0x00FF9A1F);

    public static Picture ChipLight { get; } = Art.Light("plinko-chip-light", [0, 0.3f, 1], 0xB0FFD23F, 0x60FF9A1F, 0x00FF7A00);

    public static Picture GemLight { get; } = Art.Light("plinko-gem-light", [0, 0.4f, 1], 0xC05FE6FF, 0x503FC8F8, 0x003FC8F8);

    /// <summary>Red glow of the best slots, and of chips above them.</summary>
    public static Picture HotLight { get; } = Art.Light("plinko-hot-light", [0, 0.3f, 1], 0xD0FF7F4F, 0x70FF3D5C, 0x00D81F4A);

    /// <summary>Light that rises in a slot while the slot's boost charges.</summary>
    public static Picture Charge { get; } = Picture.From(64, 74, static (canvas, width, height) =>
    {
        using SKShader shader = SKShader.CreateLinearGradient(default, new SKPoint(0, height), [new(0xFFC8F8FF), new(0xFF3FC8F8)], SKShaderTileMode.Clamp);
        // The gradient runs over the full height, from pale at the top to a stronger blue at the
        // bottom.
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(0, 0, width, height, 16, 16, paint);
    }, "plinko-charge");
}
