// A whole little game around one rewarded button: what a video pays, how its place rests, and what a failure looks like.
using Orvel.App;
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Shell;

namespace Orvel.Services.Ads;

internal sealed class AdPages : BaseMenu
{
    /// <summary>
    /// Used for both the button's label and the payment, so the two can't differ.
    /// </summary>
    private const int Reward = 500;

    /// <summary>
    /// Filled by BuildMenu through Out, as is _rest; both must be set before the menu is shown or
    /// updated.
    /// </summary>
    private GemAmount _balance = null!;
    private Label _rest = null!;

    public override MenuType MenuType => MenuType.Main;

    [GalleryPage("video-button")]
    public static SceneObject Build()
    {
        // Any model will do: no game is played here.
        ShellMenus.Register();
        MenuTemplates.Add(MenuType.Main, BuildMenu);
        return new SceneObject("Page") { Components = { new FeedbackManager(), new MenuManager(), new GameManager() } }.Stretch();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        // Set at once, without the counting that Pay uses, because nothing has been earned yet.
        _balance.Amount = Account.SoftCurrencyBalance;
        FeedbackManager.Provider.FeedBackgroundMusic();
    }

    protected override void OnUpdate()
    {
        // In milliseconds. It is asked anew on each update, so the text changes by itself when the
        // wait reaches 0.
        long rest = ReVedudu.Instance.GetRemainingCooldown(nameof(AdPlaces.store_rewarded_video));
        _rest.Text = rest > 0 ? $"Next video in {DateUtils.ToStringHHDDMM(DateUtils.FromMilliseconds(rest))}" : "A video is waiting";
    }

    private static SceneObject BuildMenu()
    {
        var menu = new AdPages { IsRoot = true };
        // The menu must exist before the button, whose callback is bound to that instance.
        var video = new BaseRewardedVideoBtn { AdPlace = AdPlaces.store_rewarded_video, VideoCompleted = menu.Pay };
        // The switches pass a StatusCode as the network's error number, and 0 turns the failure
        // off again. MaxMediator casts the number back, so NoFill arrives as NoFill, while
        // AdmobMediator reports AdLoadFailed instead.
        return MenuFrame.Screen(menu, Make.Backdrop(),
            Make.Balance(0).Out(out menu._balance).Top(36, -330),
            Make.Icon("gems-4", 420).At(0, 330),
            Make.Button($"<sprite name=\"gem\"> {Reward}", Look.Gold, null, 740, 130, "video").With(video).At(0, -10).Named("Watch"),
            Make.Text("", 38, Look.Quiet, 600).At(0, -120).Out(out menu._rest),
            Make.Panel(900, 260).At(0, -420).With(
                Make.Text("Loading fails", 40, null, 700, Align.Left).Put(60, 70),
                Make.Switch(false, static on => AdNetwork.Current.LoadError = on ? (int)StatusCode.NoFill : 0).Put(690, 40).Named("LoadFails"),
                Make.Text("Showing fails", 40, null, 700, Align.Left).Put(60, 180),
                Make.Switch(false, static on => AdNetwork.Current.ShowError = on ? (int)StatusCode.AdDisplayFailed : 0).Put(690, 150).Named("ShowFails")));
    }

    private void Pay(RewardedVideoShowCompleteArgs result)
    {
        // Raise the event before reading the account: the counter runs to the balance held at that
        // moment, so a reward credited later would be missing from it.
        new GemPurchasedEvent(Reward, EconomyPlace.Rewarded).Raise();
        _balance.CountTo(Account.SoftCurrencyBalance);
        FeedbackManager.Provider.Feed(Feedback.BonusCollect);
    }
}
