// Shows how long something still lasts: a bar that drains, or fills, and is gone at the end.
namespace Orvel.Ui.Widgets;

public sealed class TimerBar : Component
{
    private const float FadeDuration = 0.1f;

    private readonly ProgressBar _progressFill;
    private readonly Timer _timer;
    private Action? _onCompleted;

    private TimerBar(ProgressBar progressFill)
    {
        _progressFill = progressFill;
        _timer = new Timer(onTimeOver: OnTimeOver);
    }

    public static SceneObject Build(float width = 360, float height = 30, ButtonLook? look = null)
    {
        SceneObject bar = Make.Progress(0, width, height, look).Named("TimerBar").Out(out ProgressBar fill);
        bar.Alpha = 0;
        return bar.With(new TimerBar(fill));
    }

    /// <param name="currentTime">Milliseconds that are left, or that have passed when it counts up.</param>
    public void StartTimer(long currentTime, long totalTime, Action? onCompleted = null, bool isCountingDown = true)
    {
        StopTimer();
        _onCompleted = onCompleted;
        FadeTo(1);
        long rest = isCountingDown ? currentTime : totalTime - currentTime;
        _progressFill.Value = (float)currentTime / totalTime;
        _progressFill.MoveTo(isCountingDown ? 0 : 1, rest / 1000f).Ease(Ease.Linear).Real();
        _timer.Start(rest);
    }

    public void StopTimer()
    {
        _onCompleted = null;
        _timer.Stop();
        Tween.Kill(_progressFill);
        FadeTo(0);
    }

    protected override void OnDestroyed() => _timer.Dispose();

    private void FadeTo(float alpha)
    {
        Tween.Kill(Object);
        Object.FadeTo(alpha, FadeDuration).Real();
    }

    private void OnTimeOver(Timer timer)
    {
        Action? completed = _onCompleted;
        StopTimer();
        completed?.Invoke();
    }
}
