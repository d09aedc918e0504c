// Shows the gem balance, with a plus button that opens the store.
namespace Orvel.Ui.Selection;

public sealed class GemDisplay : BaseResourceDisplay
{
    private GemDisplay(GemAmount amount) : base(amount) { }

    protected override long ResourceValue => Account.SoftCurrencyBalance;

    public static SceneObject Build() => Make.Balance(0, OnBuyChipButtonClicked).Out(out GemAmount amount).With(new GemDisplay(amount));

    public static void OnBuyChipButtonClicked() => MenuManager.Navigate(MenuType.Store);

    protected override void OnInventoryUpdated(InventoryUpdateEvent update)
    {
        // Play a sound for received gems, except for wins, which have their own.
        bool hasGainedGems = update.Place is not (EconomyPlace.None or EconomyPlace.Play)
            && update.Transactions.Any(static transaction => transaction is { ProductType: ProductType.Gem, Operation: OperationType.Add });
        if (hasGainedGems)
            Sounds.Play(Sounds.BonusCollect);
        base.OnInventoryUpdated(update);
    }
}
