// Colours parts of a picture: a second picture of these parts alone, drawn in white, lies over it and takes the colour.
namespace Orvel.Ui.Animations;

public static class ColorUtils
{
    /// <param name="tintMask">As large as the target's picture, so that the parts lie on themselves.</param>
    /// <param name="tintStrength">From 0, the picture's own colours, to 1.</param>
    public static Image CreateMaskTint(Image targetImage, Picture tintMask, float tintStrength = 1)
    {
        var tint = new Image(tintMask) { KeepAspect = targetImage.KeepAspect, Color = SKColors.White.WithAlpha((byte)(255 * tintStrength)) };
        targetImage.Object.Add(new SceneObject("Tint") { Components = { tint } }.Stretch());
        return tint;
    }

    public static void SetMaskTintColor(Image tint, Color color) => tint.Color = color.WithAlpha(tint.Color.Alpha);
}
