// Shakes an object, such as Plinko's board, on each `ShakeRequestEvent`.
using Orvel.App.Models;

namespace Orvel.Ui.Widgets;

public readonly record struct ShakeRequestEvent(ShakeModel? Model) : IEvent
{
    public string EventName => EventNames.ShakeRequest;
}

public sealed class ShakeController(SceneObject shakeTarget) : OrvelBehaviour
{
    private Tween? _shakeTween;
    private Vector2 _startAnchoredPosition;
    private float _currentStrength;

    protected override void OnActivated()
    {
        _startAnchoredPosition = shakeTarget.Position;
        ListenWhileActive<ShakeRequestEvent>(OnShakeRequested);
    }

    protected override void OnDeactivated() => Reset();

    private void OnShakeRequested(ShakeRequestEvent request)
    {
        // A missing or inactive model is ignored, and a running shake gives way only to a stronger
        // one: during strength 5, another 5 is dropped and an 8 takes over.
        if (request.Model is not { IsActive: true } model || (_shakeTween != null && model.Strength <= _currentStrength))
            return;
        // Put the target back before reading its position, or an offset from the interrupted shake
        // would become the new resting place.
        Reset();
        _startAnchoredPosition = shakeTarget.Position;
        _currentStrength = model.Strength;
        _shakeTween = shakeTarget.ShakePosition(model.Strength, model.Duration).Done(Reset);
    }

    private void Reset()
    {
        // Without a shake the stored position may be out of date, so the target stays where it is.
        if (_shakeTween == null)
            return;
        _shakeTween.Kill();
        _shakeTween = null;
        shakeTarget.Position = _startAnchoredPosition;
        _currentStrength = 0;
    }
}
