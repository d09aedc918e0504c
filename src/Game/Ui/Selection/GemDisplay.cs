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

    private void OnInventoryUpdated(InventoryUpdateEvent update)
    {
        // What a round pays without a word has its own sound; every other gift of gems is heard when it arrives.
        if (update.Place != EconomyPlace.None && update.Transactions.Any(static one => one is { ProductType: ProductType.Gem, Operation: OperationType.Add }))
            Sounds.Play(Sounds.BonusCollect);
        _amount.CountTo(Account.SoftCurrencyBalance, CountSeconds);
    }
}
