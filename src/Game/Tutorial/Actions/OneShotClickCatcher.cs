// Hears the first click on an object, through its button where it has one to press, until it is disposed.
namespace Orvel.Tutorial;

public sealed class OneShotClickCatcher : IDisposable
{
    private readonly Action? _onClicked;
    private readonly Button? _button;
    private readonly Ear? _ear;

    public OneShotClickCatcher(SceneObject target, Action? onClicked = null)
    {
        (Target, _onClicked) = (target, onClicked);
        if (target.Find<Button>() is { Interactable: true } button)
            (_button = button).Clicked += Fire;
        else
            _ear = target.Add(new Ear(Fire));
    }

    public SceneObject Target { get; }
    public bool IsClicked { get; private set; }

    /// <summary>It was clicked, or isn't there to be clicked.</summary>
    public bool IsOver => IsClicked || !Target.ActiveInTree;

    public void Dispose()
    {
        _button?.Clicked -= Fire;
        if (_ear is { IsAlive: true })
            Target.Remove(_ear);
    }

    private void Fire()
    {
        if (IsClicked)
            return;
        IsClicked = true;
        _onClicked?.Invoke();
    }

    private sealed class Ear(Action clicked) : Component, IClickHandler
    {
        void IClickHandler.OnClicked(Pointer pointer) => clicked();
    }
}
