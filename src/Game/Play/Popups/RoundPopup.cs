// What the popups around a round share: the lit panel under its ribbon, the button of a video, short amounts.
using System.Collections;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

internal static class RoundPopup
{
    private const long AbbreviatedFrom = 100_000;

    public const float ContentTop = 84, VideoBottom = 184, Edge = 44;
    private const float OfferHeight = 226, FootHeight = 196;

    public static readonly Vector2 VideoSize = new(740, 130), LowerSize = new(560, 112);

    /// <summary>The panel, and the line that explains what a video brings.</summary>
    public static SceneObject Panel(out SceneObject description)
    {
        description = Make.Text("", 38, Look.Quiet, weight: 600).Named("Description").Bottom(354);
        SceneObject panel = new("Panel") { Size = new Vector2(880, 816), CatchesInput = true };
        return panel.With(Make.Box(Look.PopupPanel, 0, 0, "Face").Stretch());
    }

    /// <summary>Without the offer of a video the panel is lower: its buttons stand on its lower edge.</summary>
    /// <param name="content">The height of what stands between the ribbon and the offer.</param>
    /// <param name="above">How far a picture rises over the ribbon: the two together stand in the middle of the screen.</param>
    public static void FitPanel(SceneObject panel, bool hasOffer, float content, float above = 0)
    {
        panel.Size = new Vector2(panel.Size.X, ContentTop + content + (hasOffer ? OfferHeight : 0) + FootHeight);
        panel.At(0, -above / 2);
        panel.Child("Description")!.Active = hasOffer;
    }

    /// <summary>Shows the panel shorter than it is, for as long as there is nothing on its lower part.</summary>
    public static void Shorten(SceneObject panel, float by) => panel.Child("Face")!.Stretch(bottom: by);

    /// <summary>The warm light that turns behind something good.</summary>
    public static SceneObject Rays() => Make.Rays(color: Look.Bright.WithAlpha(0x22)).At(0, 160);

    /// <summary>Closes a popup that has had its answer. Another may have opened over it while its video loaded: that one is closed first, by the player.</summary>
    public static void Leave(BaseMenu popup, double afterSeconds = 0)
    {
        if (!popup.IsActive)
            return;
        // No tap counts any more, and no video that is still loading.
        popup.Object.Interactable = false;
        popup.StartRoutine(LeaveOnceOnTop(popup, afterSeconds));
    }

    /// <summary>A large amount in its hollow.</summary>
    public static SceneObject Amount(float height = 210)
    {
        SceneObject text = Make.Text("", 0.63f * height, weight: 800, outline: 5).Named("Amount").Stretch(24, 0, 24, 0).Out(out Label label);
        label.AutoShrink = true;
        return Make.Well(700, height, 44).With(text);
    }

    /// <summary>The golden button that plays the rewarded video of a place.</summary>
    public static SceneObject VideoButton(AdPlaces place)
    {
        SceneObject button = Make.Button("", Look.Gold, width: VideoSize.X, height: VideoSize.Y, icon: "video").Named("Video").Bottom(VideoBottom);
        SceneObject loading = Make.Spinner(72).Right(56, 2);
        loading.Require<Ring>().Color = Look.Brown;
        loading.Active = false;
        button.Require<ButtonFace>().KeepsColorDisabled = true;
        return button.With(loading).With(new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading });
    }

    /// <summary>The button on the lower edge of the panel, which leaves the popup.</summary>
    public static SceneObject LowerButton(string textKey, ButtonLook look)
    {
        SceneObject button = Make.Button(Text(textKey), look, width: LowerSize.X, height: LowerSize.Y).Bottom(Edge);
        // It is disabled for moments only, and would flicker grey.
        button.Require<ButtonFace>().KeepsColorDisabled = true;
        return button;
    }

    /// <summary>A gem, or the sign of another product, and an amount, large ones abbreviated.</summary>
    public static string Short(long amount, ProductType type = ProductType.Gem) => $"{LocalizationUtils.Sign(type)} {NumberUtils.ToAbbreviatedValue(amount, AbbreviatedFrom)}";

    /// <summary>What the button says that pays so much.</summary>
    public static string Collect(long amount, ProductType type = ProductType.Gem) => $"{Text("COLLECT.PLAIN")} {Short(amount, type)}";

    private static IEnumerator LeaveOnceOnTop(BaseMenu popup, double afterSeconds)
    {
        if (afterSeconds > 0)
            yield return Wait.Seconds(afterSeconds);
        while (MenuManager.Service.IsNavigating || MenuManager.Service.CurrentMenu != popup.MenuType)
            yield return null;
        popup.ReturnPreviousMenu();
    }
}
