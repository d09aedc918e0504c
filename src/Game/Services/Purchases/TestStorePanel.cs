// Asks the player before a test purchase and says that no money is taken.
using Orvel.Platform;
using Orvel.Ui;

namespace Orvel.Services.Purchases;

public static class TestStorePanel
{
    public static Task<StoreAnswer> Ask(StoreProduct product)
    {
        var answer = new TaskCompletionSource<StoreAnswer>();
        SystemPanel page = null!;
        SceneObject panel = Make.Popup(Text("TEST_STORE.TITLE"), 860, 600, Look.Gold).At(0, 0).With(
            Make.Text(Price(product), 110, null, 800, outline: 6).Top(140).Named("Price"),
            Make.Paragraph(Text("TEST_STORE.TEXT"), 720, 120, 42).Top(270),
            Make.Button(Text("TEST_STORE.CANCEL"), Look.Violet, () => End(StoreAnswer.Cancelled), 360).Bottom(60, -196).Named("Cancel"),
            Make.Button(Text("TEST_STORE.BUY"), Look.Green, () => End(StoreAnswer.Bought), 360).Bottom(60, 196).Named("Buy"));
        page = SystemPanel.Open("TestStore", panel, () => End(StoreAnswer.Cancelled));
        return answer.Task;

        void End(StoreAnswer given)
        {
            if (answer.Task.IsCompleted)
                return;
            page.Close();
            answer.SetResult(given);
        }
    }

    public static string Price(StoreProduct product) => FormattableString.Invariant($"{product.Price:0.00} {product.CurrencyCode}");

    private static string Text(string key) => LocalizationUtils.GetLocalizedString(key);
}
