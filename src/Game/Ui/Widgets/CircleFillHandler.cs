// Animates a circular progress ring with a handle at its end.
namespace Orvel.Ui.Widgets;

public sealed class CircleFillHandler(Image fillImage, SceneObject fillHandler, SceneObject fillTip) : OrvelBehaviour
{
    private Tween? _filling;

    public async Task FillAsync(float value, float duration, Ease ease)
    {
        // Starts from the ring's present fill, so a call during an earlier animation continues
        // from where that one stopped.
        _filling?.Kill();
        _filling = Tween.Value(fillImage.FillAmount, value, duration, FillCircle).Ease(ease).For(this);
        await _filling.Wait(Lifetime);
    }

    public void FillCircle(float value)
    {
        fillImage.FillAmount = value;
        // The angles are opposite: at 0.25 the handler is at -90 degrees and the tip at 90.
        fillHandler.Rotation = -360 * value;
        fillTip.Rotation = 360 * value;
    }
}
