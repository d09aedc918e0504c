// Tints parts of a picture while keeping its light and shade.
namespace Orvel.Ui.Animations;

public static class ColorUtils
{
    /// <summary>Adds a layer that tints the masked area, and returns it for <see cref="SetMaskTintColor"/>.</summary>
    /// <param name="excludeMaskTexture">Area that stays untinted, even within the tint mask.</param>
    /// <param name="tintStrength">0 to 1.</param>
    public static Image CreateMaskTintMaterial(Picture tintMaskTexture, Picture? excludeMaskTexture, float tintStrength, Image targetImage)
    {
        Picture whole = targetImage.Override ?? targetImage.Picture ?? throw new InvalidOperationException($"{targetImage} has no picture to tint.");
        Picture parts = Picture.From(whole.Size.X, whole.Size.Y, (canvas, width, height) =>
        {
            canvas.SaveLayer();
            whole.Paint(canvas, width, height);
            Cut(tintMaskTexture, SKBlendMode.DstIn);
            if (excludeMaskTexture != null)
                Cut(excludeMaskTexture, SKBlendMode.DstOut);
            canvas.Restore();

            void Cut(Picture mask, SKBlendMode mode)
            {
                using var paint = new SKPaint { BlendMode = mode };
                canvas.SaveLayer(paint);
                mask.Paint(canvas, width, height);
                canvas.Restore();
            }
        }, whole.Name + " tint");
        var tint = new Image(parts) { KeepAspect = targetImage.KeepAspect };
        targetImage.Color = SKColors.White;
        targetImage.Object.Add(new SceneObject("Tint") { Alpha = Math.Clamp(tintStrength, 0, 1), Components = { tint } }.Stretch()).MoveToBack();
        return tint;
    }

    public static void SetMaskTintColor(Image material, Color color) => material.Color = color;
}
