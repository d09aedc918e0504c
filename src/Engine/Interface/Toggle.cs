// A switch that is on or off.
namespace Orvel.Engine.Interface;

public class Toggle : Button
{
    private bool _isOn;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            SetQuietly(value);
            ValueChanged?.Invoke(value);
        }
    }

    public Action<bool>? ValueChanged { get; set; }

    /// <summary>Switches without telling the listeners.</summary>
    public void SetQuietly(bool isOn)
    {
        _isOn = isOn;
        RaiseStateChanged();
    }

    protected override void OnClicked()
    {
        IsOn = !IsOn;
        base.OnClicked();
    }
}
