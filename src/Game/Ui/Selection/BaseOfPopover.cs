// A small panel that opens beside a control, over the darkened screen. What it belongs to is lifted above the dark.
namespace Orvel.Ui.Selection;

/// <param name="SortingTargets">Stay lit and usable while the popover is open.</param>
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

    /// <summary>False as soon as it begins to leave.</summary>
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
        Restore();
        foreach (SceneObject target in args?.SortingTargets ?? [])
        {
            _lifted.Add((target, target.Lift));
            target.Lift = new Lift(args!.SortingLayer, args.SortingOrder);
        }
        if (!Object.Active)
            (Background.Alpha, Panel.Alpha, Panel.Scale) = (0, 0, new Vector2(SmallScale));
        _isShowed = Object.Active = Object.Interactable = true;
        Sounds.Play(Sounds.Open);
        Move(Background.FadeTo(1, 0.2f), Panel.FadeTo(1, 0.1f), Panel.ScaleTo(1, OpenSeconds).Ease(Ease.OutBack));
        OnPopoverShowEvent?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>While it leaves it answers no more taps, and keeps them from what lies behind.</summary>
    public virtual void Hide()
    {
        if (!_isShowed)
            return;
        _isShowed = Object.Interactable = false;
        Move(Background.FadeTo(0, CloseSeconds), Panel.FadeTo(0, CloseSeconds), Panel.ScaleTo(SmallScale, CloseSeconds).Ease(Ease.InQuad)).Done(() => Object.Active = false);
        OnPopoverHideEvent?.Invoke(this, EventArgs.Empty);
    }

    // It doesn't come back with the screen.
    protected override void OnDeactivated()
    {
        Hide();
        Tween.Kill(this, complete: true);
        Restore();
    }

    private Sequence Move(params ReadOnlySpan<Tween> tweens)
    {
        Tween.Kill(this);
        var all = new Sequence();
        foreach (Tween tween in tweens)
            all.Join(tween);
        return all.Real().For(this);
    }

    private void Restore()
    {
        foreach ((SceneObject target, Lift? before) in _lifted)
            target.Lift = before;
        _lifted.Clear();
    }
}
