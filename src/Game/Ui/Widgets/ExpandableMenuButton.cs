// A button that slides out further buttons, one after the other, and back in.
namespace Orvel.Ui.Widgets;

public sealed class ExpandableMenuButton : Component
{
    private Vector2[] _openPositions = [];
    private Sequence? _sequence;

    public required Button ToggleButton { get; init; }

    /// <summary>The buttons that slide out, built at their open positions.</summary>
    public required IReadOnlyList<SceneObject> MenuItems { get; init; }

    /// <summary>Shown only while the menu is open.</summary>
    public IReadOnlyList<SceneObject> ObjectsToActivate { get; init; } = [];

    public float Duration { get; init; } = 0.25f;

    /// <summary>Seconds between the starts of two items' animations.</summary>
    public float Stagger { get; init; } = 0.05f;

    public float ClosedScale { get; init; } = 0.3f;
    public float Overshoot { get; init; } = 1.7f;
    public bool StartOpen { get; init; }

    public bool IsOpen { get; private set; }

    /// <summary>Raised when the menu starts to open (true) or to close (false).</summary>
    public Action<bool>? Toggled { get; set; }

    public void Toggle() => SetOpen(!IsOpen);

    /// <summary>Opens or closes the menu, whose items accept taps only when it's fully open.</summary>
    public void SetOpen(bool open, bool instant = false)
    {
        IsOpen = open;
        foreach (SceneObject shown in ObjectsToActivate)
            shown.Active = open;
        _sequence?.Kill();
        _sequence = new Sequence();
        SetUsable(false);
        Ease ease = open ? Ease.OutBack : Ease.InBack;
        foreach ((int index, SceneObject item) in MenuItems.Index())
        {
            float start = Stagger * (open ? index : MenuItems.Count - 1 - index);
            Vector2 target = open ? _openPositions[index] : item.Parent!.ToLocal(ToggleButton.Object.WorldPosition);
            _sequence
                .Insert(start, item.LocalMoveTo(target, Duration).Ease(ease, Overshoot))
                .Insert(start, item.ScaleTo(open ? 1 : ClosedScale, Duration).Ease(ease, Overshoot))
                .Insert(start, item.FadeTo(open ? 1 : 0, Duration / 1.5f));
        }
        _sequence.For(this).Real().Done(() => SetUsable(open));
        if (instant)
            _sequence.Complete();
        Toggled?.Invoke(open);
    }

    protected override void OnCreated()
    {
        _openPositions = [.. MenuItems.Select(static item => item.LocalPosition)];
        ToggleButton.Clicked += Toggle;
        SetOpen(StartOpen, instant: true);
    }

    protected override void OnDestroyed() => ToggleButton.Clicked -= Toggle;

    private void SetUsable(bool isUsable)
    {
        foreach (SceneObject item in MenuItems)
            item.Interactable = item.BlocksInput = isUsable;
    }
}
