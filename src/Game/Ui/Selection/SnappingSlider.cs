// A slider with stops: the handle sticks at each, ticks on its way between them and settles on the nearest when it is let go.

namespace Orvel.Ui.Selection;

/// <summary>Sits beside the slider that it serves.</summary>
public sealed class SnappingSlider : OrvelBehaviour
{
    private const float StopEpsilon = 0.0001f, FeedbackVolume = 0.25f;

    private Tween? _settling;
    private float _travelled;

    /// <summary>Around each stop, the part of the way to the next one in which the handle sticks.</summary>
    public float Resistance { get; init; } = 0.22f;

    /// <summary>So many stops of travel make one tick.</summary>
    public float TickInterval { get; init; } = 0.25f;

    public float SettleDuration { get; init; } = 0.12f;

    /// <summary>The handle rests at another stop.</summary>
    public event Action<int>? StopChanged;

    public event Action<float>? ValueChanged;
    public event Action? DragStarted;

    public Slider Slider => field ??= Object.Require<Slider>();
    public int MaxIndex => (int)MathF.Round(Slider.Max);
    public int StopIndex { get; private set; }

    /// <summary>Where the handle is seen, in stops.</summary>
    public float Value { get; private set; }

    public void Setup(int stopCount, int index)
    {
        Slider.WholeNumbers = false;
        Slider.Min = 0;
        Slider.Max = Math.Max(stopCount - 1, 0);
        SetIndex(index, animate: false);
    }

    public void SetIndex(int index, bool animate)
    {
        _travelled = 0;
        StopIndex = Math.Clamp(index, 0, MaxIndex);
        MoveTo(StopIndex, animate && !Slider.IsPressed);
    }

    /// <summary>Moves the handle as a player would, unless one does.</summary>
    public void SimulateDrag(float value)
    {
        if (!Slider.IsPressed)
            Slider.Value = value;
    }

    /// <summary>The value with the stops felt: what is near one is on it.</summary>
    public float ApplyDetent(float value)
    {
        value = Math.Clamp(value, 0, Slider.Max);
        float stop = MathF.Floor(value), part = value - stop;
        if (stop >= Slider.Max || part <= Resistance)
            return stop;
        return part >= 1 - Resistance ? stop + 1 : stop + (part - Resistance) / (1 - 2 * Resistance);
    }

    protected override void OnActivated()
    {
        Slider.Pressed += OnPressed;
        Slider.Released += OnReleased;
        Slider.ValueChanged += OnDragged;
    }

    protected override void OnDeactivated()
    {
        Slider.Pressed -= OnPressed;
        Slider.Released -= OnReleased;
        Slider.ValueChanged -= OnDragged;
        _settling?.Kill(complete: true);
    }

    private static void Feed(Feedback feedback) => FeedbackManager.Provider.Feed(feedback, volume: FeedbackVolume);

    private void OnPressed()
    {
        _settling?.Kill();
        DragStarted?.Invoke();
    }

    private void OnReleased()
    {
        int nearest = Math.Clamp((int)MathF.Round(Value), 0, MaxIndex);
        CommitStop(nearest);
        MoveTo(nearest, animate: true);
    }

    private void OnDragged(float value)
    {
        _settling?.Kill();
        float before = Value;
        Show(ApplyDetent(value));
        _travelled += Math.Abs(Value - before);
        if (_travelled >= TickInterval)
        {
            _travelled %= TickInterval;
            Feed(Feedback.ButtonClickLight);
        }
        float nearest = MathF.Round(Value);
        if (Math.Abs(Value - nearest) < StopEpsilon)
            CommitStop((int)nearest);
    }

    private void CommitStop(int index)
    {
        if (index == StopIndex)
            return;
        StopIndex = index;
        _travelled = 0;
        Feed(Feedback.ButtonClickRigid);
        StopChanged?.Invoke(index);
    }

    private void MoveTo(int stop, bool animate)
    {
        _settling?.Kill();
        if (animate && IsActive && Math.Abs(Value - stop) > StopEpsilon)
            _settling = Tween.Value(Value, stop, SettleDuration, Show).Ease(Ease.OutBack).Real().For(this);
        else
            Show(stop);
    }

    private void Show(float value)
    {
        Value = value;
        Slider.SetQuietly(value);
        ValueChanged?.Invoke(value);
    }
}
