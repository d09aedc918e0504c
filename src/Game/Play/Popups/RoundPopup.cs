// Panel, buttons and amount box that a round's popups share.
using System.Collections;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

internal static class RoundPopup
{
    private const long AbbreviatedFrom = 100_000;

    public const float ContentTop = 84, VideoBottom = 184, BottomPadding = 44;
    private const float OfferHeight = 226, FootHeight = 196;

    public static readonly Vector2 VideoSize = new(740, 130), LowerSize = new(560, 112);

    /// <summary>Builds the popup's panel, with a text that says what the player gets for watching the video.</summary>
    public static SceneObject Panel(out SceneObject description)
    {
        description = Make.Text("", 38, Look.Quiet, weight: 600).Named("Description").Bottom(354);
        SceneObject panel = new("Panel") { Size = new Vector2(880, 816), CatchesInput = true };
        return panel.With(Make.Box(Look.PopupPanel, 0, 0, "Face").Stretch());
    }

    /// <param name="content">Height of the content between the title ribbon and the text of the video offer.</param>
    /// <param name="above">Height by which a picture, such as the star of a level-up, extends above the title ribbon.</param>
    public static void FitPanel(SceneObject panel, bool hasOffer, float content, float above = 0)
    {
        panel.Size = new Vector2(panel.Size.X, ContentTop + content + (hasOffer ? OfferHeight : 0) + FootHeight);
        panel.At(0, -above / 2);
        panel.Child("Description")!.Active = hasOffer;
    }

    /// <summary>Shortens the panel's background but not the panel itself, while the panel's lower part is still empty.</summary>
    public static void Shorten(SceneObject panel, float by) => panel.Child("Face")!.Stretch(bottom: by);

    /// <summary>Warm rays of light that turn behind a reward.</summary>
    public static SceneObject Rays() => Make.Rays(color: Look.Bright.WithAlpha(0x22)).At(0, 160);

    /// <summary>Closes a popup, once no other popup is open on top of it.</summary>
    public static void Leave(BaseMenu popup, double afterSeconds = 0)
    {
        if (!popup.IsActive)
            return;
        // Disable the popup: this ignores taps, and `BaseRewardedVideoBtn` then cancels a video that still loads.
        popup.Object.Interactable = false;
        popup.StartRoutine(LeaveOnceOnTop(popup, afterSeconds));
    }

    /// <summary>A recessed box that shows an amount of gems in large digits.</summary>
    public static SceneObject Amount(float height = 210)
    {
        SceneObject text = Make.Text("", 0.63f * height, weight: 800, outline: 5).Named("Amount").Stretch(24, 0, 24, 0).Out(out Label label);
        label.AutoShrink = true;
        return Make.Well(700, height, 44).With(text);
    }

    /// <summary>The golden button that plays a rewarded video.</summary>
    public static SceneObject VideoButton(AdPlaces place)
    {
        SceneObject button = Make.Button("", Look.Gold, width: VideoSize.X, height: VideoSize.Y, icon: "video").Named("Video").Bottom(VideoBottom);
        SceneObject loading = Make.Spinner(72).Right(56, 2);
        loading.Require<Ring>().Color = Look.Brown;
        loading.Active = false;
        button.Require<ButtonFace>().KeepsColorWhenDisabled = true;
        return button.With(loading).With(new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading });
    }

    /// <summary>The button at the bottom of the panel, which closes the popup.</summary>
    public static SceneObject LowerButton(string textKey, ButtonLook look)
    {
        SceneObject button = Make.Button(Text(textKey), look, width: LowerSize.X, height: LowerSize.Y).Bottom(BottomPadding);
        // The button is disabled so briefly that turning grey would look like flickering.
        button.Require<ButtonFace>().KeepsColorWhenDisabled = true;
        return button;
    }

    /// <summary>An amount with the symbol of gems or another reward, abbreviated if large.</summary>
    public static string Short(long amount, ProductType type = ProductType.Gem) =>
        $"{LocalizationUtils.Sign(type)} {NumberUtils.ToAbbreviatedValue(amount, AbbreviatedFrom)}";

    /// <summary>Text for a "Collect" button that also shows the abbreviated amount.</summary>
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
