// The rays of light behind the picture on gift and offer cards.
namespace Orvel.Ui.Kit;

/// <summary>
/// Paints pale rays that fade out towards the rim, and a soft glow over their middle, into one
/// shared 260 by 260 picture.
/// </summary>
internal static class GiftArt
{
    public static readonly Picture Shine = Picture.From(260, 260, static (canvas, width, height) =>
    {
        // Moves the origin to the middle, where the gradient and the glow have their centres.
        canvas.Translate(width / 2, height / 2);
        using SKShader fading = SKShader.CreateRadialGradient(default, width / 2, [new(0xB0FFFFFF), new(0x00FFFFFF)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fading };
        using SKPath rays = Scenery.RayPath(12, width / 2, 15);
        canvas.DrawPath(rays, paint);
        Landscape.Glow(canvas, 0, 0, 0.42f * width, new(0x70FFFFFF));
    }, "GiftShine");
}
