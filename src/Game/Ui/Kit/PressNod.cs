// Lets something without a body of its own answer a press: it gets smaller and clicks at once, and springs back.

namespace Orvel.Ui.Kit;

public sealed class PressNod : Component
{
    private readonly Control _control;
    private readonly SceneObject _shown;
    private bool _wasPressed;

    /// <param name="shown">What nods.</param>
    public PressNod(Control control, SceneObject shown)
    {
        (_control, _shown) = (control, shown);
        control.StateChanged += Refresh;
    }

    private void Refresh()
    {
        if (_control.IsPressed == _wasPressed)
            return;
        _wasPressed = _control.IsPressed;
        Tween.Kill(_shown);
        if (_wasPressed)
        {
            _shown.Scale = new Vector2(0.88f);
            Sounds.Play(Sounds.ButtonClickLight);
        }
        else if (IsActive)
        {
            _shown.ScaleTo(1, 0.16f).Ease(Ease.OutBack, 2.5f).Real();
        }
        else
        {
            _shown.Scale = Vector2.One;
        }
    }
}
