// A value between a button for less and one for more.
namespace Orvel.Ui.Kit;

public sealed class Stepper : Component
{
    internal Stepper(Button less, Button more, Label value)
    {
        Less = less;
        More = more;
        Value = value;
        less.Clicked += () => Stepped?.Invoke(-1);
        more.Clicked += () => Stepped?.Invoke(1);
    }

    public Button Less { get; }
    public Button More { get; }
    public Label Value { get; }

    /// <summary>-1 for less, 1 for more.</summary>
    public Action<int>? Stepped { get; set; }

    /// <summary>Shows another value, with a little nod.</summary>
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
}
