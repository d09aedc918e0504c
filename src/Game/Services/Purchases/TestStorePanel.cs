// Asks the player to confirm a test purchase, and tells them that it costs no money.
using Orvel.Platform;
using Orvel.Ui;

namespace Orvel.Services.Purchases;

/// <summary>
/// Shows a popup with the product's name and price, and turns the player's choice into a task that
/// the store can await. Both buttons and the page's own callback lead to the same local function,
/// which closes the page and completes the task.
/// </summary>
public static class TestStorePanel
{
    public static Task<StoreAnswer> Ask(StoreProduct product)
    {
        var answer = new TaskCompletionSource<StoreAnswer>();
        // Assigned only after the panel is built, because the buttons' callbacks refer to the page
        // that will hold them.
        SystemPanel page = null!;
        SceneObject panel = Make.Popup(Text("TEST_STORE.TITLE"), 860, 680, Look.Gold).At(0, 0).With(
            Make.Well(752, 250).Top(70).With(
                Make.Icon("cart", 130).Left(50),
                Make.Paragraph(product.Title, 520, 70, 50, SKColors.White).Top(36, 90),
                Make.Text(product.PriceText, 96, Look.Bright, weight: 800).Top(166, 90).Named("Price")),
            Make.Paragraph(Text("TEST_STORE.TEXT"), 720, 120, 42).Top(352),
            Make.Button(Text("TEST_STORE.CANCEL"), Look.Violet, () => End(StoreAnswer.Cancelled), 360).Bottom(60, -196).Named("Cancel"),
            Make.Button(Text("TEST_STORE.BUY"), Look.Green, () => End(StoreAnswer.Bought), 360).Bottom(60, 196).Named("Buy"));
        page = SystemPanel.Open("TestStore", panel, () => End(StoreAnswer.Cancelled));
        return answer.Task;

        void End(StoreAnswer given)
        {
            // Only the first answer counts: SetResult would throw on a completed task.
            if (answer.Task.IsCompleted)
                return;
            page.Close();
            answer.SetResult(given);
        }
    }
}
