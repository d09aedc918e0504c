// The multiplier that climbs during a flight and stops at the crash point.
using System.Globalization;

namespace Orvel.Play.Flight;

public class MultiplierController : OrvelBehaviour
{
    private float _targetValue, _startMultiplier, _endValue, _duration, _completionDelay;
    private Curve? _easeCurve;
    private Tween? _run, _completion, _pulse;

    public enum MultiplierState { Running = 0, FlyAway = 1 }

    /// <summary>Raised with each new multiplier, and with 0 when the display is cleared.</summary>
    public event Action<float>? OnMultiplierUpdated;

    /// <summary>Raised when the flight crashes: at its crash point, or after the longest allowed flight time.</summary>
    public event Action? Crashed;

    public required Digits Text { get; init; }

    /// <summary>The displayed multiplier, never above the crash point.</summary>
    public float Value { get; private set; }

    /// <summary>Object shown after the crash, such as a stamp with the word "CRASHED!".</summary>
    public SceneObject? CrashMark { get; init; }

    public Color FlyAwayColor { get; init; } = new(0xFFFF5D6C);
    public Color StartColor { get; set; } = SKColors.White;
    public bool ClearTextOnComplete { get; init; } = true;

    public static string MultiplierText(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"{multiplier:F2}x");

    /// <summary>Starts a climb that would reach <paramref name="endValue"/> after the whole duration, but crashes at <paramref name="targetValue"/>.</summary>
    public void Evaluate(
        float targetValue, float endValue,
        float startTime, float duration, float completionDelay,
        Curve easeCurve, float startMultiplier)
    {
        Stop();
        _targetValue = targetValue;
        _endValue = endValue;
        _duration = duration;
        _completionDelay = completionDelay;
        _easeCurve = easeCurve;
        _startMultiplier = startMultiplier;
        ResetVisuals();
        Show(Math.Min(CalculateMultiplier(startTime), targetValue));
        SetState(MultiplierState.Running);
        _run = Tween.Value(0f, 1f, duration, static _ => { }).For(this);
        _run.Seek(startTime);
        _run.Updated(ShowMultiplier);
    }

    /// <summary>The multiplier at a flight time, to two decimals and not capped at the crash point.</summary>
    public float CalculateMultiplier(float flightTime) => MathF.Round(CalculateExact(flightTime) * 100) / 100;

    /// <summary>Seconds since the flight started; 0 if no flight is running.</summary>
    public float GetFlightTime() => (float)(_run?.Elapsed ?? 0);

    /// <summary>Stops the multiplier and keeps it in this colour until the next reset.</summary>
    public void Hold(Color color)
    {
        Stop();
        ResetVisuals();
        UpdateColor(color);
    }

    public void ResetMultiplier()
    {
        Stop();
        Value = 0;
        Text.Text = "";
        OnReset();
        SetState(MultiplierState.Running);
        OnMultiplierUpdated?.Invoke(0);
    }

    public void SetState(MultiplierState state)
    {
        UpdateColor(state == MultiplierState.FlyAway ? FlyAwayColor : StartColor);
        CrashMark?.Active = state == MultiplierState.FlyAway;
    }

    public void UpdateColor(Color color) => Text.Color = color;

    public void ResetColor() => UpdateColor(StartColor);

    public void ResetVisuals()
    {
        _pulse?.Kill();
        (Text.Object.Scale, Text.Object.Rotation) = (Vector2.One, 0);
        ResetColor();
    }

    /// <summary>Colours the number as the multiplier climbs.</summary>
    public virtual void OnColorUpdate(Color color, float progress) => UpdateColor(color);

    /// <summary>Makes the number pulse, more strongly in later phases of the flight.</summary>
    public virtual void OnPulse(int phaseIndex)
    {
        if (phaseIndex <= 0)
            return;
        _pulse?.Complete();
        SceneObject number = Text.Object;
        number.Scale = Vector2.One;
        _pulse = phaseIndex == 1
            ? number.PunchScale(0.3f, 0.2f, 1, 0.5f)
            : new Sequence().Join(number.PunchScale(0.6f, 0.3f, 5, 1)).Join(number.PunchRotation(15, 0.3f, 20, 1));
    }

    protected virtual void OnReset() { }

    // Pauses the flight while a popup or another program keeps the player from cashing out.
    protected override void OnUpdate() => PauseWhileAway(_run);

    private float CalculateExact(float flightTime) =>
        _startMultiplier + (_easeCurve?.At(_duration > 0 ? flightTime / _duration : 1) ?? 0) * (_endValue - _startMultiplier);

    private void Show(float multiplier) => Text.Show(Value = multiplier, suffix: "x");

    private void ShowMultiplier()
    {
        Tween? run = _run;
        float time = GetFlightTime();
        // In a slow frame, the time may already be past the crash point, so cap the multiplier there.
        Show(Math.Min(CalculateMultiplier(time), _targetValue));
        OnMultiplierUpdated?.Invoke(Value);
        // If a listener has just ended the flight, `_run` has changed.
        if (_run != run || (CalculateExact(time) < _targetValue && !run!.IsOver))
            return;
        Complete();
        Crashed?.Invoke();
    }

    private void Complete()
    {
        Stop();
        SetState(MultiplierState.FlyAway);
        _completion = new Sequence().Interval(_completionDelay).For(this).Done(() =>
        {
            if (ClearTextOnComplete)
            {
                Text.Text = "";
                OnMultiplierUpdated?.Invoke(0);
            }
            SetState(MultiplierState.Running);
            ResetVisuals();
        });
    }

    private void Stop()
    {
        _run?.Kill();
        _run = null;
        _completion?.Kill();
    }
}
