// Page of the developers' gallery: a rewarded-video button with its reward, its cooldown and simulated failures.
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Shell;

namespace Orvel.Pages;

/// <summary>
/// Lets a developer try the rewarded-video button with slow loading, failures and a lost network.
/// Build registers BuildMenu as the template of the main menu and returns an object that carries
/// the managers. BuildMenu fills the menu's two label fields while it lays out the controls. From
/// then on OnUpdate keeps the cooldown text current, and Pay runs when the button reports a
/// completed video.
/// </summary>
internal sealed class AdPages : BaseMenu
{
    /// <summary>
    /// Serves both as the page's key in the gallery and as the key by which Restart looks the page
    /// up again.
    /// </summary>
    private const string Page = "video-button";
    /// <summary>
    /// Used for the button's text and for the payment, so that the amount promised and the amount
    /// paid can't drift apart.
    /// </summary>
    private const int Reward = 500;

    private GemAmount _balance = null!;
    private Label _rest = null!;

    public override MenuType MenuType => MenuType.Main;

    [GalleryPage(Page)]
    public static SceneObject Build()
    {
        ShellMenus.Register();
        MenuTemplates.Add(MenuType.Main, BuildMenu);
        return new SceneObject("Page") { Components = { new FeedbackManager(), new MenuManager(), new GameManager() } }.Stretch();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        _balance.Amount = Account.SoftCurrencyBalance;
        FeedbackManager.Provider.FeedBackgroundMusic();
    }

    protected override void OnUpdate()
    {
        // The cooldown is looked up by the ad place's name, so this must be the same place that
        // BuildMenu gives to the button.
        long rest = ReVedudu.Instance.GetRemainingCooldown(nameof(AdPlaces.store_rewarded_video));
        _rest.Text = rest > 0 ? $"Next video in {DateUtils.ToStringHHDDMM(rest)}" : "A video is waiting";
    }

    private static SceneObject BuildMenu()
    {
        // The menu must exist first, because the button's callback and the Out calls below refer
        // to this instance.
        var menu = new AdPages { IsRoot = true };
        SceneObject loading = Make.Spinner(84).Right(30, 4);
        loading.Active = false;
        var video = new BaseRewardedVideoBtn { AdPlace = AdPlaces.store_rewarded_video, LoadingObj = loading, VideoCompleted = menu.Pay };
        return MenuFrame.Screen(menu, Make.Backdrop(),
            Make.Balance(0).Out(out menu._balance).Top(36, -330),
            Make.Icon("gems-4", 380).At(0, 470),
            Make.Button($"<sprite name=\"gem\"> {Reward}", Look.Gold, width: 740, height: 130, icon: "video")
                .With(loading)
                .With(video)
                .At(0, 200)
                .Named("Watch"),
            Make.Text("", 38, Look.Quiet, weight: 600).At(0, 84).Out(out menu._rest),
            Make.Panel(900, 740).At(0, -370).With(
                FaultSwitch("SlowLoad", "Loading is slow", static on => AdNetwork.Current.LoadTime = on ? 4 : 0.5).Top(36),
                FaultSwitch("LoadFails", "Loading fails", static on => AdNetwork.Current.LoadError = on ? (int)StatusCode.NoFill : 0).Top(166),
                FaultSwitch("ShowFails", "Showing fails", static on => AdNetwork.Current.ShowError = on ? (int)StatusCode.AdDisplayFailed : 0).Top(296),
                FaultSwitch("Offline", "No network", static on => Connectivity.IsReachable = !on).Top(426),
                Make.Button("RESTART", Look.Violet, Restart, 500, 116, "retry").Bottom(44).Named("Restart")));
    }

    /// <summary>
    /// Turning a switch off sets the value after the colon, for example a LoadTime of 0.5 instead
    /// of 4.
    /// </summary>
    private static SceneObject FaultSwitch(string name, string text, Action<bool> set) => Make.Card(820, 116, text).With(
        Make.Text(text, 40, align: Align.Left).Left(32), Make.Switch(changed: set).Named(name).Right(28));

    // Restarts the page with its saved data, as if the player had reopened the game.
    private static void Restart() => Host.SwitchGame(static () => Gallery.Show(Page), Runtime.Current.Settings);

    private void Pay(RewardedVideoShowCompleteArgs result)
    {
        // Raised before the balance is read, so that the counter runs up to a total that includes
        // what the event's listeners have credited.
        new GemPurchasedEvent(Reward, EconomyPlace.Rewarded).Raise();
        _balance.CountTo(Account.SoftCurrencyBalance);
        FeedbackManager.Provider.Feed(Feedback.BonusCollect, volume: 1);
    }
}
