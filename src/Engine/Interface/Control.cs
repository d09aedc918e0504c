// The base class of everything that a player can press.
namespace Orvel.Engine.Interface;

public abstract class Control : Component, IPressHandler
{
    private bool _interactable = true;

    /// <summary>If false, the control stays visible and still blocks taps, but doesn't react to them.</summary>
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value)
                return;
            _interactable = value;
            if (!value)
                IsPressed = false;
            RaiseStateChanged();
        }
    }

    public bool IsPressed { get; private set; }

    /// <summary>Raised when the control's look changes, for example when it's pressed.</summary>
    public Action? StateChanged { get; set; }

    public Action? Pressed { get; set; }
    public Action? Released { get; set; }

    void IPressHandler.OnPressed(Pointer pointer)
    {
        if (!Interactable)
            return;
        IsPressed = true;
        RaiseStateChanged();
        OnPressed(pointer);
    }

    void IPressHandler.OnReleased(Pointer pointer)
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        RaiseStateChanged();
        OnReleased(pointer);
    }

    protected internal override void OnDeactivated()
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        RaiseStateChanged();
    }

    protected virtual void OnPressed(Pointer pointer) => Raise(Pressed, "a press");

    /// <summary>Called when the press ends, even if the pointer has left the control.</summary>
    protected virtual void OnReleased(Pointer pointer) => Raise(Released, "a release");

    protected void RaiseStateChanged() => Raise(StateChanged, "a change");

    /// <summary>Calls every listener, even if an earlier one fails.</summary>
    protected void Raise(Action? listeners, string what)
    {
        if (listeners == null)
            return;
        foreach (Action listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Log.Exception(error, $"{what} of {this}");
            }
        }
    }
}
