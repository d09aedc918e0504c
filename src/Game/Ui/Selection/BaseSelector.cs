// Base of the selectors for boards and risks: a few options, one of them selected, the later ones possibly locked.
namespace Orvel.Ui.Selection;

public abstract class BaseSelector : OrvelBehaviour
{
    private IReadOnlyList<string> _descriptions = [];
    private int _ownerIndex;

    public Label? CurrentSelectionText { get; init; }

    public event Action<int>? OnIndexChanged;

    public int SelectedIndex { get; private set; }
    public int ItemCount { get; private set; }
    public int LastUnlockedIndex { get; private set; }

    public SceneObject Root => Object;

    public bool IsUsable => Object.Interactable;

    /// <summary>
    /// The option that the next rewarded video unlocks. Owner is the option of the other selector for which it's unlocked, e.g. the board
    /// if each board has its own risks; otherwise 0.
    /// </summary>
    public (int Owner, int Index) NextUnlock => (IsDependent ? _ownerIndex : 0, LastUnlockedIndex + 1);

    /// <summary>True if the unlocks here depend on the selection in another selector, e.g. if each board has its own unlocked risks.</summary>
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

    /// <param name="ownerIndex">Index of the selected board if each board has its own unlocked risks, or of the selected risk if it's the other way round.</param>
    public void SetDependent(bool isDependent, int ownerIndex)
    {
        IsDependent = isDependent;
        _ownerIndex = ownerIndex;
    }

    protected virtual void UpdateSelection(int index)
    {
        if (CurrentSelectionText != null)
            CurrentSelectionText.Text = DescriptionOf(index);
    }

    public string DescriptionOf(int index) => index >= 0 && index < _descriptions.Count ? _descriptions[index] : "";
}
