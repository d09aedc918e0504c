// The base of what offers a few options of which one is chosen: boards and risks.
namespace Orvel.Ui.Selection;

public abstract class BaseSelector : OrvelBehaviour
{
    private IReadOnlyList<string> _descriptions = [];
    private int _ownerIndex;

    /// <summary>Shows the chosen option's name.</summary>
    public Label? CurrentSelectionText { get; init; }

    /// <summary>Hears the index of what was chosen.</summary>
    public event Action<int>? OnIndexChanged;

    public int SelectedIndex { get; private set; }
    public int ItemCount { get; private set; }
    public int LastUnlockedIndex { get; private set; }

    public SceneObject Root => Object;

    /// <summary>False while the selector is blocked.</summary>
    public bool IsUsable => Object.Interactable;

    /// <summary>What the next video unlocks: an option, and for which one of the other selector.</summary>
    public (int Owner, int Index) NextUnlock => (IsDependent ? _ownerIndex : 0, LastUnlockedIndex + 1);

    /// <summary>The unlocked options are kept for each option of the other selector.</summary>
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

    /// <param name="ownerIndex">What is chosen in the other selector.</param>
    public void SetDependent(bool isDependent, int ownerIndex) => (IsDependent, _ownerIndex) = (isDependent, ownerIndex);

    protected virtual void UpdateSelection(int index)
    {
        if (CurrentSelectionText != null)
            CurrentSelectionText.Text = DescriptionOf(index);
    }

    public string DescriptionOf(int index) => index >= 0 && index < _descriptions.Count ? _descriptions[index] : "";
}
