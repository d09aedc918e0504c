// A bar that drains or fills until a time is over, and is hidden otherwise.
namespace Orvel.Ui.Widgets;

public sealed class TimerBar : Component
{
    private const float FadeDuration = 0.1f;

    private readonly ProgressBar _progressFill;
    private readonly Timer _timer;
    private Action? _onCompleted;
    private long _totalTime;
    private bool _isCountingDown;

    private TimerBar(ProgressBar progressFill)
    {
        _progressFill = progressFill;
        _timer = new Timer(ShowTime, OnTimeOver) { WaitsForPlayer = true, ElapsedInterval = 0 };
    }

    public static SceneObject Build(float width = 360, float height = 30, ButtonLook? look = null)
    {
        SceneObject bar = Make.Progress(0, width, height, look).Named("TimerBar").Out(out ProgressBar fill);
        // Invisible until StartTimer fades it in.
        bar.Alpha = 0;
        return bar.With(new TimerBar(fill));
    }

    /// <param name="currentTime">Milliseconds left, or milliseconds passed when counting up.</param>
    public void StartTimer(long currentTime, long totalTime, Action? onCompleted = null, bool isCountingDown = true)
    {
        // Must come before the new values are stored, as it clears the callback. A timer that was
        // still running is dropped without calling its own.
        StopTimer();
        _onCompleted = onCompleted;
        _totalTime = totalTime;
        _isCountingDown = isCountingDown;
        FadeTo(1);
        // The timer always runs on the time left. Counting up from 2000 of 10000 starts it at
        // 8000, which ShowTime turns into 1 - 0.8 = 0.2.
        _timer.Start(isCountingDown ? currentTime : totalTime - currentTime);
    }

    public void StopTimer()
    {
        _onCompleted = null;
        _timer.Stop();
        FadeTo(0);
    }

    protected override void OnDestroyed() => _timer.Dispose();

    private void FadeTo(float alpha)
    {
        // Ends the previous fade, so that the fade-out from StopTimer doesn't work against the
        // fade-in that follows it in StartTimer.
        Tween.Kill(Object);
        Object.FadeTo(alpha, FadeDuration).Real();
    }

    private void ShowTime(Timer timer)
    {
        float rest = (float)(timer.CurrentTime / _totalTime);
        _progressFill.Value = _isCountingDown ? rest : 1 - rest;
    }

    private void OnTimeOver(Timer timer)
    {
        // Kept aside because StopTimer clears it. It's called last, so it may start this timer
        // again without being stopped straight away.
        Action? completed = _onCompleted;
        StopTimer();
        completed?.Invoke();
    }
}
