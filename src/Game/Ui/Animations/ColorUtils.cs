// Tints parts of a picture: a copy of just those parts is drawn over it and coloured, which keeps the picture's light and shade.
namespace Orvel.Ui.Animations;

public static class ColorUtils
{
    /// <summary>
    /// Draws a copy of some parts of an image on top of the image. Set the copy's colour to tint those parts, or destroy its object to
    /// remove the tint.
    /// </summary>
    /// <param name="tintMaskTexture">Mask of the parts to tint, stretched over the image's picture.</param>
    /// <param name="excludeMaskTexture">Mask of the parts that keep their own colour, even where both masks overlap.</param>
    /// <param name="tintStrength">Opacity of the copy, 0 to 1. At 0, the tint is invisible.</param>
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
