// Folds buttons out of one button and back into it, one after the other.
namespace Orvel.Ui.Widgets;

public sealed class ExpandableMenuButton : Component
{
    private Vector2[] _openPositions = [];
    private Sequence? _sequence;

    public required Button ToggleButton { get; init; }

    /// <summary>They are built where they stand when the menu is open.</summary>
    public required IReadOnlyList<SceneObject> MenuItems { get; init; }

    /// <summary>Seen only while the menu is open.</summary>
    public IReadOnlyList<SceneObject> ObjectsToActivate { get; init; } = [];

    public float Duration { get; init; } = 0.25f;

    /// <summary>Seconds from one item to the next.</summary>
    public float Stagger { get; init; } = 0.05f;

    public float ClosedScale { get; init; } = 0.3f;
    public float Overshoot { get; init; } = 1.7f;
    public bool StartOpen { get; init; }

    public bool IsOpen { get; private set; }

    /// <summary>It begins to open (true) or to close.</summary>
    public Action<bool>? Toggled { get; set; }

    public void Toggle() => SetOpen(!IsOpen);

    /// <summary>Turns round from wherever the items are. They take taps only once all of them are out.</summary>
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
            float at = Stagger * (open ? index : MenuItems.Count - 1 - index);
            Vector2 place = open ? _openPositions[index] : item.Parent!.ToLocal(ToggleButton.Object.WorldPosition);
            _sequence
                .Insert(at, item.LocalMoveTo(place, Duration).Ease(ease, Overshoot))
                .Insert(at, item.ScaleTo(open ? 1 : ClosedScale, Duration).Ease(ease, Overshoot))
                .Insert(at, item.FadeTo(open ? 1 : 0, Duration / 1.5f));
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
