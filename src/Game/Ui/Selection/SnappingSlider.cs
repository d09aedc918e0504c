// Makes a slider's handle settle on the nearest stop when released. Add it to the slider's object.
namespace Orvel.Ui.Selection;

public sealed class SnappingSlider : OrvelBehaviour
{
    private const float StopEpsilon = 0.0001f, FeedbackVolume = 0.25f;

    private Tween? _settling;
    private float _travelled;

    /// <summary>Distance within which the handle sticks to a stop, as a fraction of the stops' spacing.</summary>
    public float Resistance { get; init; } = 0.22f;

    /// <summary>Distance between two click sounds during a drag, as a fraction of the distance between two stops.</summary>
    public float TickInterval { get; init; } = 0.25f;

    public float SettleDuration { get; init; } = 0.12f;

    /// <summary>Raised when the handle reaches another stop.</summary>
    public event Action<int>? StopChanged;

    public event Action<float>? ValueChanged;
    public event Action? DragStarted;

    public Slider Slider => field ??= Object.Require<Slider>();
    public int MaxIndex => (int)MathF.Round(Slider.Max);
    public int StopIndex { get; private set; }

    /// <summary>The handle's position, counted in stops: 1.5 is halfway between the stops 1 and 2.</summary>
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

    /// <summary>Moves the handle as if the player dragged it, for tutorials.</summary>
    public void SimulateDrag(float value)
    {
        if (!Slider.IsPressed)
            Slider.Value = value;
    }

    /// <summary>Moves a position that is close to a stop onto that stop.</summary>
    public float ApplyDetent(float value)
    {
        value = Math.Clamp(value, 0, Slider.Max);
        float stop = MathF.Floor(value);
        float fraction = value - stop;
        if (stop >= Slider.Max || fraction <= Resistance)
            return stop;
        return fraction >= 1 - Resistance ? stop + 1 : stop + (fraction - Resistance) / (1 - 2 * Resistance);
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

    private static void PlayFeedback(Feedback feedback) => FeedbackManager.Provider.Feed(feedback, volume: FeedbackVolume);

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
            PlayFeedback(Feedback.ButtonClickLight);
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
        PlayFeedback(Feedback.ButtonClickRigid);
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
        Slider.SetSilently(value);
        ValueChanged?.Invoke(value);
    }
}
