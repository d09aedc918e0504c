// The gem balance in its pill: it counts to every new value, and its plus opens the store.
namespace Orvel.Ui.Selection;

public sealed class GemDisplay : OrvelBehaviour
{
    private const float CountSeconds = 1;
    private const long AbbreviationThreshold = 100_000;

    private readonly GemAmount _amount;

    private GemDisplay(GemAmount amount) => _amount = amount;

    public static SceneObject Build()
    {
        SceneObject pill = Make.Balance(0, static () => MenuManager.Navigate(MenuType.Store));
        GemAmount amount = pill.Find<GemAmount>()!;
        amount.AbbreviatedFrom = AbbreviationThreshold;
        return pill.With(new GemDisplay(amount));
    }

    protected override void OnActivated()
    {
        Subscribe<InventoryUpdateEvent>(OnInventoryUpdated);
        _amount.Amount = Account.SoftCurrencyBalance;
    }

    protected override void OnDeactivated() => Unsubscribe<InventoryUpdateEvent>(OnInventoryUpdated);

    private void OnInventoryUpdated(InventoryUpdateEvent update) => _amount.CountTo(Account.SoftCurrencyBalance, CountSeconds);
}
