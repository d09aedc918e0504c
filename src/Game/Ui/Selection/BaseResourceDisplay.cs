// Shows the player's balance of a resource, counting to each new value.
namespace Orvel.Ui.Selection;

public abstract class BaseResourceDisplay : OrvelBehaviour
{
    private const float CountSeconds = 1;
    private const long AbbreviationThreshold = 100_000;

    private readonly GemAmount _displayText;

    protected BaseResourceDisplay(GemAmount displayText)
    {
        _displayText = displayText;
        displayText.AbbreviatedFrom = AbbreviationThreshold;
    }

    protected abstract long ResourceValue { get; }

    /// <summary>Shows the current balance, immediately or by counting from the displayed number.</summary>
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
