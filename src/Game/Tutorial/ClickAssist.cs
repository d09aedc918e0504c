// Points an idle player to the next useful button.
using Orvel.Ui.Widgets;

namespace Orvel.Tutorial;

internal sealed class ClickAssist : Component
{
    private readonly TutorialController _tutorials;
    private BaseClickAssist? _provider;
    private BaseTutorialPointer? _pointer;
    private double _dueAt;

    public ClickAssist(TutorialController tutorials)
    {
        _tutorials = tutorials;
        tutorials.BackgroundClickRelay.Clicked += BumpInactivityTimerIfIdle;
        TouchGuard.SetUnexpectedCallback(OnUnexpectedTouchOutsideExpected);
    }

    public TouchExpectedItem TouchGuard { get; } = new();

    /// <summary>Starts hints for an idle player, or stops them if `provider` is null.</summary>
    public void Begin(BaseClickAssist? provider)
    {
        _provider = provider;
        Wait();
    }

    /// <summary>Hides the current hint, and waits longer than usual before the next one.</summary>
    public void Consume()
    {
        if (_pointer != null)
            Wait(_provider?.ClickAssistConfig.RepeatDelayMs ?? 0);
    }

    public void Wait(float extraMs = 0)
    {
        _pointer?.Hide();
        _pointer = null;
        TouchGuard.SetExpected(null);
        _dueAt = Time.Real + ((_provider?.ClickAssistConfig.InactivityDelayMs ?? 0) + Math.Max(0, extraMs)) / 1000;
    }

    protected override void OnUpdate()
    {
        if (_pointer != null && (_tutorials.IsTutorialActive || !CanBeTapped(_pointer.Target) || !_provider!.IsWaitingFor(_pointer.Target!)))
            Wait();
        else if (_pointer == null && _provider != null && Time.Real >= _dueAt)
            OnInactivityDue(_provider);
    }

    // False for a button covered by a popup or an ad.
    private static bool CanBeTapped(SceneObject? target)
    {
        if (target is not { ActiveInTree: true, InteractableInTree: true } || target.Get<Control>() is { Interactable: false })
            return false;
        SceneObject? hit = Input.HitTest(target.WorldRect.Center);
        while (hit != null && hit != target)
            hit = hit.Parent;
        return hit != null;
    }

    private void OnInactivityDue(BaseClickAssist provider)
    {
        Wait();
        if (provider.ClickAssistConfig.SuspendWhenTutorialActive && _tutorials.IsTutorialActive)
            return;
        if (provider.GetHintTarget() is not { } target || !CanBeTapped(target))
            return;
        float angle = target.WorldRect.Center.X >= 0 ? provider.LeftPointerAngle : provider.RightPointerAngle;
        _pointer = _tutorials.AcquirePointer(TutorialPointerType.Hand)!;
        _pointer.ReadableObjects = target.Parent!.Children;
        _pointer.Show(target, new PointerArgs(TutorialPointerType.Hand, Angle: angle, RadiusOffset: provider.PointerRadiusOffset));
        TouchGuard.SetExpected([target]);
    }

    // Tapping another button shows that the player needs no hint for now.
    private void OnUnexpectedTouchOutsideExpected()
    {
        if (Input.Pointer.Hit is { } hit && (hit.Get<Button>() ?? hit.FindAbove<Button>()) != null)
            Consume();
    }

    private void BumpInactivityTimerIfIdle()
    {
        if (_pointer == null)
            Wait();
    }
}
