// Reports purchases, ads and other game events to analytics.
using Orvel.Services.Ads;
using Orvel.Services.Purchases;

namespace Orvel.Services.Analytics;

/// <summary>
/// Connects game events to AnalyticFactory, so the code that raises them needn't call analytics
/// itself. The constructor subscribes to ads, purchases, the event bus and the logger, and from
/// then on the handlers turn each event into a report. Only the subscription for the board is ever
/// removed here, so a second instance would report the other events twice.
/// </summary>
public sealed class AnalyticHelper
{
    public AnalyticHelper()
    {
        AnalyticFactory reports = AnalyticFactory.Instance;
        ReVedudu.Instance.OnAdPaidEvent += (_, args) => reports.OnAdRevenuePaidEvent(args);
        ReVedudu.Instance.OnBannerClickedEvent += (_, adUnitId) => reports.OnBannerClicked(adUnitId);
        IAPManager.Instance.OnPurchaseCompleteEvent += OnPurchaseComplete;
        Observer bus = Observer.Instance;
        // Failed logins are reported too: the last argument is "success" or the error.
        bus.Get<LoginCompletedEvent>().Subscribe(login => reports.LoginCompleted(
            StringUtils.ToLowerEnglish(login.AuthType), login.IsAccountLinking ? "AccountLinking" : "NormalLogin", login.IsSuccess ? "success" : login.Error));
        bus.Get<TutorialStartedEvent>().Subscribe(started => reports.TutorialStarted(StringUtils.ToSnakeCase(started.Tutorial.TutorialType.ToString())));
        bus.Get<TutorialCompletedEvent>().Subscribe(completed => reports.TutorialFinished(
            StringUtils.ToLowerEnglish(completed.Tutorial.TutorialType), completed.Tutorial.CurrentBuildStep,
            completed.Tutorial.IsRewardedRequested, completed.Tutorial.IsCompleted));
        bus.Get<MachineReadyEvent>().Subscribe(OnMachineReady);
        bus.Get<RewardedVideoRequestedEvent>().Subscribe(request => reports.WatchRewardedVideoClicked(request.AdPlace));
        // Log messages can come from any thread, but analytics runs on the main thread.
        Logger.OnMessageHandled += (message, tag) =>
        {
            if (tag.SendCrashlytics)
                Frame.Post(() => reports.Log(message));
        };
    }

    private static void OnPurchaseComplete(PurchaseCompleteArgs purchase)
    {
        if (!purchase.IsSuccess)
            return;
        // Price and currency come from the product list, not from the purchase, so a product
        // missing there is logged as an error and not reported.
        if (IAPManager.Instance.GetProductByProductId(purchase.ProductId) is { } product)
        {
            // The order id is random text made for this report, not an id from the store.
            AnalyticFactory.Instance.LogPurchase(
                product.ProductId, (decimal)product.Price, product.CurrencyCode, StringUtils.GetRandomString(15), purchase.Receipt ?? "",
                purchase.IsProduction, StorePaths.GAME_TABLE);
        }
        else
        {
            Log.Exception(new InvalidOperationException($"{purchase.ProductId}  product is not exist in productList"));
        }
    }

    // Reports only the first time that the board is ready, because it can be set up again for each round.
    private void OnMachineReady(MachineReadyEvent ready)
    {
        // This must name the same method as the subscription did: the two delegates are then
        // equal, which two separate lambdas wouldn't be.
        Observer.Instance.Get<MachineReadyEvent>().Unsubscribe(OnMachineReady);
        AnalyticFactory.Instance.MachineReady();
    }
}
