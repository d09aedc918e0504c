// Base class of popovers: small panels that open beside a control, and darken everything else.
namespace Orvel.Ui.Selection;

/// <param name="SortingTargets">Drawn above the dark overlay, so they stay bright and usable while the popover is open.</param>
public record PopoverShowArgs(IReadOnlyList<SceneObject> SortingTargets, Layer SortingLayer, int SortingOrder);

public class BaseOfPopover : OrvelBehaviour
{
    private const float SmallScale = 0.8f, OpenSeconds = 0.25f, CloseSeconds = 0.15f;

    private readonly List<(SceneObject Target, Lift? Before)> _lifted = [];
    private bool _isShowed;

    public event EventHandler? OnPopoverShowEvent;
    public event EventHandler? OnPopoverHideEvent;

    public required SceneObject Background { get; init; }
    public required SceneObject Panel { get; init; }

    /// <summary>Turns false as soon as the popover starts to close.</summary>
    public bool IsOnScreen
    {
        get => _isShowed;
        set
        {
            if (value)
                Show(null);
            else
                Hide();
        }
    }

    public void Toggle() => IsOnScreen = !IsOnScreen;

    public void Show(PopoverShowArgs? args)
    {
        if (_isShowed)
            return;
        RestoreLifts();
        foreach (SceneObject target in args?.SortingTargets ?? [])
        {
            _lifted.Add((target, target.Lift));
            target.Lift = new Lift(args!.SortingLayer, args.SortingOrder);
        }
        if (!Object.Active)
        {
            Background.Alpha = 0;
            Panel.Alpha = 0;
            Panel.Scale = new Vector2(SmallScale);
        }
        _isShowed = Object.Active = Object.Interactable = true;
        Sounds.Play(Sounds.Open);
        Animate(Background.FadeTo(1, 0.2f), Panel.FadeTo(1, 0.1f), Panel.ScaleTo(1, OpenSeconds).Ease(Ease.OutBack));
        OnPopoverShowEvent?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Closes the popover, which blocks taps on the controls below until it has faded out.</summary>
    public virtual void Hide()
    {
        if (!_isShowed)
            return;
        _isShowed = Object.Interactable = false;
        Animate(Background.FadeTo(0, CloseSeconds), Panel.FadeTo(0, CloseSeconds), Panel.ScaleTo(SmallScale, CloseSeconds).Ease(Ease.InQuad))
            .Done(() => Object.Active = false);
        OnPopoverHideEvent?.Invoke(this, EventArgs.Empty);
    }

    // Close the popover together with its screen, so that it doesn't reappear when the screen opens again.
    protected override void OnDeactivated()
    {
        Hide();
        Tween.Kill(this, complete: true);
        RestoreLifts();
    }

    private Sequence Animate(params ReadOnlySpan<Tween> tweens)
    {
        Tween.Kill(this);
        var sequence = new Sequence();
        foreach (Tween tween in tweens)
            sequence.Join(tween);
        return sequence.Real().For(this);
    }

    private void RestoreLifts()
    {
        foreach ((SceneObject target, Lift? before) in _lifted)
            target.Lift = before;
        _lifted.Clear();
    }
}
