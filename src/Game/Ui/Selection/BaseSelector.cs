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

    /// <summary>The next risk to unlock and its board (0 if unlocked for all boards), or the reverse.</summary>
    public (int OtherIndex, int Index) NextUnlock => (IsDependent ? _otherIndex : 0, LastUnlockedIndex + 1);

    /// <summary>True if unlocked risks differ by board, or unlocked boards by risk.</summary>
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

    /// <param name="otherIndex">For a risk selector, the selected board; for a board selector, the selected risk.</param>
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
