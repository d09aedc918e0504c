/*
 * Keeps an on/off state that each click flips. Clicks and property setters all go through
 * SetState, which ignores an unchanged value and raises ValueChanged only if asked to.
 */
namespace Orvel.Engine.Interface;

public class Toggle : Button
{
    private bool _isOn;

    public bool IsOn { get => _isOn; set => SetState(value, invokeEvent: true); }

    /// <summary>Like <see cref="IsOn"/>, but setting it doesn't raise <see cref="ValueChanged"/>.</summary>
    public bool SilentValue { get => _isOn; set => SetState(value, invokeEvent: false); }

    public Action<bool>? ValueChanged { get; set; }

    public void SetState(bool value, bool invokeEvent)
    {
        if (_isOn == value)
            return;
        _isOn = value;
        RaiseStateChanged();
        if (invokeEvent)
            ValueChanged?.Invoke(value);
    }

    protected override void OnClicked()
    {
        // Flipped first, so that the base class's click code runs with the new state.
        IsOn = !IsOn;
        base.OnClicked();
    }
}
