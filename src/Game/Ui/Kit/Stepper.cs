// A value between a minus and a plus button.
namespace Orvel.Ui.Kit;

public sealed class Stepper : Component
{
    private const double FirstRepeatSeconds = 0.4, RepeatSeconds = 0.09;

    private double _nextRepeat;
    private long _releasedFrame = -1;

    internal Stepper(Button less, Button more, Label value)
    {
        Less = less;
        More = more;
        Value = value;
        Listen(less, -1);
        Listen(more, 1);
    }

    public Button Less { get; }
    public Button More { get; }
    public Label Value { get; }

    /// <summary>Called with -1 or 1 on each press, and repeatedly while the button is held.</summary>
    public Action<int>? Stepped { get; set; }

    public bool RepeatsWhileHeld { get; set; } = true;

    /// <summary>Shows another value, with a small bounce.</summary>
    public void Show(string value, bool canGoDown = true, bool canGoUp = true)
    {
        Less.Interactable = canGoDown;
        More.Interactable = canGoUp;
        if (Value.Text == value)
            return;
        Value.Text = value;
        if (!IsActive)
            return;
        Tween.Kill(Value.Object, complete: true);
        Value.Object.PunchScale(0.08f, 0.2f, 4).Real();
    }

    protected override void OnUpdate()
    {
        if (!RepeatsWhileHeld || !Less.IsPressed && !More.IsPressed || Time.Real < _nextRepeat)
            return;
        _nextRepeat = Time.Real + RepeatSeconds;
        Stepped?.Invoke(Less.IsPressed ? -1 : 1);
    }

    private void Listen(Button button, int step)
    {
        button.Pressed += () =>
        {
            _nextRepeat = Time.Real + FirstRepeatSeconds;
            Stepped?.Invoke(step);
        };
        button.Released += () => _releasedFrame = Time.Frame;
        button.Clicked += () =>
        {
            // A press has already changed the value; only clicks triggered by code change it here.
            if (_releasedFrame != Time.Frame)
                Stepped?.Invoke(step);
        };
    }
}
