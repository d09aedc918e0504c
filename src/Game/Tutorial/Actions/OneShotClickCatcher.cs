// Detects the first click on an object or on the button inside it.
namespace Orvel.Tutorial;

public sealed class OneShotClickCatcher : IDisposable
{
    private readonly Action? _onClicked;
    private readonly Button? _button;
    private readonly ClickListener? _listener;

    public OneShotClickCatcher(SceneObject target, Action? onClicked = null)
    {
        Target = target;
        _onClicked = onClicked;
        if (target.Find<Button>() is { Interactable: true } button)
        {
            _button = button;
            _button.Clicked += Fire;
        }
        else
        {
            _listener = target.Add(new ClickListener(Fire));
        }
    }

    public SceneObject Target { get; }
    public bool IsClicked { get; private set; }

    /// <summary>True if the object was clicked, or has disappeared and can't be clicked any more.</summary>
    public bool IsOver => IsClicked || !Target.ActiveInTree;

    public void Dispose()
    {
        _button?.Clicked -= Fire;
        if (_listener is { IsAlive: true })
            Target.Remove(_listener);
    }

    private void Fire()
    {
        if (IsClicked)
            return;
        IsClicked = true;
        _onClicked?.Invoke();
    }

    private sealed class ClickListener(Action clicked) : Component, IClickHandler
    {
        void IClickHandler.OnClicked(Pointer pointer) => clicked();
    }
}
