// The gem balance in its pill: it counts to every new value, and its plus opens the store.
namespace Orvel.Ui.Selection;

public sealed class GemDisplay : BaseResourceDisplay
{
    private GemDisplay(GemAmount amount) : base(amount) { }

    protected override long ResourceValue => Account.SoftCurrencyBalance;

    public static SceneObject Build() => Make.Balance(0, OnBuyChipButtonClicked).Out(out GemAmount amount).With(new GemDisplay(amount));

    public static void OnBuyChipButtonClicked() => MenuManager.Navigate(MenuType.Store);

    protected override void OnInventoryUpdated(InventoryUpdateEvent update)
    {
        // A round has been heard by now; every gift of gems is heard when it arrives.
        if (update.Place is not (EconomyPlace.None or EconomyPlace.Play) && update.Transactions.Any(static one => one is { ProductType: ProductType.Gem, Operation: OperationType.Add }))
            Sounds.Play(Sounds.BonusCollect);
        base.OnInventoryUpdated(update);
    }
}
