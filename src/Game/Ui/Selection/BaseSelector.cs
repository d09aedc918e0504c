// Base class of the selectors for boards and risks.
namespace Orvel.Ui.Selection;

public abstract class BaseSelector : OrvelBehaviour
{
    private IReadOnlyList<string> _descriptions = [];
    private int _otherIndex;

    public Label? CurrentSelectionText { get; init; }

    public event Action<int>? OnIndexChanged;

    public int SelectedIndex { get; private set; }
    public int ItemCount { get; private set; }
    public int LastUnlockedIndex { get; private set; }

    public SceneObject Root => Object;

    public bool IsUsable => Object.Interactable;

    /// <summary>The next option to unlock. OtherIndex is the board or risk selected in the other selector, or 0 if unlocks don't depend on it.</summary>
    public (int OtherIndex, int Index) NextUnlock => (IsDependent ? _otherIndex : 0, LastUnlockedIndex + 1);

    /// <summary>True if the unlocked options depend on what the other selector has selected: risks on the board, or boards on the risk.</summary>
    protected bool IsDependent { get; private set; }

    public virtual void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        ItemCount = itemCount;
        _descriptions = descriptions;
        SelectedIndex = selectedIndex;
        LastUnlockedIndex = lastUnlockedIndex;
        UpdateSelection(selectedIndex);
    }

    public void Select(int index)
    {
        SelectedIndex = index;
        UpdateSelection(index);
        OnIndexChanged?.Invoke(index);
    }

    public void UpdateInteractable(bool isInteractable) => Object.Interactable = isInteractable;

    public void SetRootActive(bool isActive) => Object.Active = isActive;

    /// <summary>Sets whether the unlocked options depend on the other selector, such as risks on the board, and the index that is selected there.</summary>
    public void SetDependent(bool isDependent, int otherIndex)
    {
        IsDependent = isDependent;
        _otherIndex = otherIndex;
    }

    protected virtual void UpdateSelection(int index)
    {
        if (CurrentSelectionText != null)
            CurrentSelectionText.Text = DescriptionOf(index);
    }

    public string DescriptionOf(int index) => index >= 0 && index < _descriptions.Count ? _descriptions[index] : "";
}
