// The base of everything a player presses: its state, for whoever draws it.
namespace Orvel.Engine.Interface;

public abstract class Control : Component, IPressHandler
{
    private bool _interactable = true;

    /// <summary>False: the control is seen and still in the way of taps, but does nothing.</summary>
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

    /// <summary>The pointer holds this control down.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>It looks different now: pressed, released, switched on or off.</summary>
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

    /// <summary>Follows every press that counted, wherever it ended.</summary>
    protected virtual void OnReleased(Pointer pointer) => Raise(Released, "a release");

    protected void RaiseStateChanged() => Raise(StateChanged, "a change");

    /// <summary>Calls every listener, also behind one that fails.</summary>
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
