// Popup that offers gems for a video when the player can't afford the bet.
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Meta.Store;

/// <summary>
/// Offers a gem reward for a video, with a second button to reject the offer. Build connects the
/// texts and buttons to the inherited menu, and ShowReward fills in the amount at each activation
/// and after each sync of the remote config. The amount shown and the amount offered both come from
/// the same config value, so they have to be changed together.
/// </summary>
public sealed class InsufficientBalanceMenu : BaseRewardedFeatureMenu<BaseRewardedFeatureMenu.Args>
{
    public override MenuType MenuType => MenuType.InsufficientBalance;

    protected override string DescriptionKey => "";

    /// <summary>The reject button opens the store, but closing doesn't: the player may prefer lowering the bet.</summary>
    protected override bool ClosingCountsAsRejection => false;

    public static SceneObject Build()
    {
        SceneObject description = Make.Paragraph("", 740, 150, 50, SKColors.White).Top(370).Out(out Label text);
        SceneObject video = Make.Button("", Look.Gold, width: 740, height: 130, icon: "video").Bottom(184).Named("Video");
        var videoButton = new BaseRewardedVideoBtn { AdPlace = AdPlaces.insufficient_balance };
        var menu = new InsufficientBalanceMenu { DescriptionText = text, RewardedVideoButton = videoButton };
        // A function rather than a number, so the config is read when the offer is asked for and
        // not when the menu is built.
        videoButton.Offer = static () => Configs.InsufficientBalance.RewardedVideoReward;
        return MenuFrame.Popup(menu,
            Make.Rays().At(0, 160),
            Make.Popup(Text("INSUFFICIENT_BALANCE.TITLE"), 880, 880, close: menu.OnBackPressed).At(0, 0).With(
                Make.Icon("gems-3", 290).Top(70),
                description,
                video.With(videoButton),
                Make.Button(Text("INSUFFICIENT_BALANCE.REJECT"), Look.Violet, menu.OnRejectButtonClick, 560, 112).Bottom(44).Named("Reject")));
    }

    protected override void OnActivated()
    {
        ListenWhileActive<RemoteConfigSyncedEvent>(_ => ShowReward());
        // Needed besides the listener, which hears only syncs that happen while the menu is
        // active.
        ShowReward();
    }

    private void ShowReward()
    {
        string gems = StringUtils.ToDotNumber(Configs.InsufficientBalance.RewardedVideoReward);
        DescriptionText!.Text = Text("INSUFFICIENT_BALANCE", gems);
        // Reaches the button's face through the component, which works because Build attached it
        // to the video button.
        RewardedVideoButton.Object.Require<ButtonFace>().Text = $"{LocalizationUtils.Gem} {gems}";
    }
}
