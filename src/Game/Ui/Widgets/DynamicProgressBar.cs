// A progress bar that changes its value immediately or with a short animation.
namespace Orvel.Ui.Widgets;

public class DynamicProgressBar : OrvelBehaviour
{
    public required ProgressBar Fill { get; init; }

    /// <summary>Space at the right end that stays empty even at full progress, in canvas units.</summary>
    public float RightOffset { get; init; }

    public float Duration { get; init; } = 0.25f;
    public Ease Ease { get; init; } = Ease.OutSine;

    /// <summary>0 to 1.</summary>
    public float Progress { get; private set; }

    public static SceneObject Build(float width = 310, float height = 48, float rightOffset = 0, ButtonLook? look = null) =>
        Make.Progress(0, width, height, look).Out(out ProgressBar fill).With(new DynamicProgressBar { Fill = fill, RightOffset = rightOffset });

    public async Task SetProgressAsync(float value, bool animated = true)
    {
        Progress = Math.Clamp(value, 0, 1);
        float width = Fill.Object.Width;
        float share = width <= 0 ? 0 : Progress * Math.Max(0, width - RightOffset) / width;
        Tween.Kill(Fill);
        if (animated && Duration > 0 && IsActive)
            await Fill.MoveTo(share, Duration).Ease(Ease);
        else
            Fill.Value = share;
    }

    public void SetProgress(float value, bool animated = true) => SetProgressAsync(value, animated).Forget();
}
