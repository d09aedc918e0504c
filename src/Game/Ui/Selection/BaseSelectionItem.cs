// One option of a selector: its name, and whether it is selected.
namespace Orvel.Ui.Selection;

public abstract class BaseSelectionItem : OrvelBehaviour
{
    private const float ChangeSeconds = 0.1f;

    public enum SelectionType { NotSelected = 0, Selected = 1, Rewarded = 2, Locked = 3, FirstLocked = 4 }

    /// <summary>Highlight of a selected item; null for items that share a sliding one.</summary>
    public SceneObject? SelectedImage { get; set; }

    public IReadOnlyList<Label> DescriptionTexts { get; set; } = [];
    public Color SelectedColor { get; init; } = Look.Brown;
    public Color UnselectedColor { get; init; } = Look.Unchosen;
    public Color LockedColor { get; init; } = new(0xFF8474CC);
    public bool UseColorChangeBySelection { get; init; } = true;

    public int Index { get; set; }
    public bool IsSelected { get; private set; }

    public string Description
    {
        set
        {
            Object.Name = value;
            foreach (Label text in DescriptionTexts)
                text.Text = value;
        }
    }

    public virtual void Select()
    {
        if (!IsSelected)
            UpdateSelection(SelectionType.Selected);
    }

    public virtual void Deselect()
    {
        if (IsSelected)
            UpdateSelection(SelectionType.NotSelected);
    }

    public virtual void UpdateSelection(SelectionType value) => SetSelection(value);

    /// <summary>Changes only the look, for example while a slider's handle crosses the item.</summary>
    public void ShowAs(SelectionType value)
    {
        bool isSelected = value == SelectionType.Selected;
        foreach (Label text in DescriptionTexts)
        {
            text.Weight = isSelected ? 800 : 700;
            if (UseColorChangeBySelection)
                Tint(text, value);
        }
        if (SelectedImage != null)
        {
            Tween.Kill(SelectedImage);
            SelectedImage.FadeTo(isSelected ? 1 : 0, ChangeSeconds).Ease(Ease.InSine).Real();
        }
        OnSelectionUpdated(value);
    }

    /// <summary>Sets the state without raising a selection event.</summary>
    protected void SetSelection(SelectionType value)
    {
        IsSelected = value == SelectionType.Selected;
        ShowAs(value);
    }

    /// <summary>Called when the item's look changes; override it to update parts that a derived class has added.</summary>
    protected virtual void OnSelectionUpdated(SelectionType value) { }

    protected void Tint(Label text, SelectionType value)
    {
        Color color = GetColorByState(value);
        Tween.Kill(text);
        if (text.Color != color)
            Tween.Value(text.Color, color, ChangeSeconds, now => text.Color = now).Ease(Ease.InSine).Real().For(text);
    }

    // The selected option's text is dark, because a golden highlight lies behind it.
    private Color GetColorByState(SelectionType value) => value switch
    {
        SelectionType.Selected => SelectedColor,
        SelectionType.NotSelected or SelectionType.Rewarded => UnselectedColor,
        SelectionType.Locked or SelectionType.FirstLocked => LockedColor,
        _ => throw new ArgumentOutOfRangeException(nameof(value), value, "Unknown state of an option."),
    };
}

/// <summary>An option that is selected by tapping the <see cref="Button"/> on the same object.</summary>
public class ButtonSelectionItem : BaseSelectionItem
{
    protected override void OnCreated() => Object.Require<Button>().Clicked += Select;
}
