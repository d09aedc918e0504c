// Shows how much the player has of something, and counts to every new amount.
namespace Orvel.Ui.Selection;

public abstract class BaseResourceDisplay : OrvelBehaviour
{
    private const float CountSeconds = 1;
    private const long AbbreviationThreshold = 100_000;

    private readonly GemAmount _displayText;

    protected BaseResourceDisplay(GemAmount displayText) => (_displayText, displayText.AbbreviatedFrom) = (displayText, AbbreviationThreshold);

    protected abstract long ResourceValue { get; }

    /// <summary>Counting goes on from the number that is seen.</summary>
    public void UpdateText(bool immediate)
    {
        if (immediate)
            SetDisplayText(ResourceValue);
        else if (_displayText.Amount != ResourceValue)
            _displayText.CountTo(ResourceValue, CountSeconds);
    }

    public void SetDisplayText(long value) => _displayText.Amount = value;

    protected override void OnActivated()
    {
        ListenWhileActive<InventoryUpdateEvent>(OnInventoryUpdated);
        UpdateText(immediate: true);
    }

    protected virtual void OnInventoryUpdated(InventoryUpdateEvent update) => UpdateText(immediate: false);
}
