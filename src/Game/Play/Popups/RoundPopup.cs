// What the popups around a round share: the lit panel under its ribbon, the button of a video, short amounts.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;

namespace Orvel.Play.Popups;

internal static class RoundPopup
{
    private const long AbbreviatedFrom = 100_000;

    private const float Height = 816, OfferHeight = 230;

    /// <summary>The panel, and the line that explains what a video brings.</summary>
    public static SceneObject Panel(out SceneObject description)
    {
        description = Make.Text("", 38, Look.Quiet, 600).Named("Description").Bottom(354);
        SceneObject panel = Make.Box(Look.PopupPanel, 880, Height, "Panel");
        panel.CatchesInput = true;
        return panel;
    }

    /// <summary>Without the offer of a video the panel is lower: its buttons stand on its lower edge.</summary>
    public static void FitPanel(SceneObject panel, bool hasOffer, float more = 0)
    {
        panel.Size = new Vector2(panel.Size.X, more + (hasOffer ? Height : Height - OfferHeight));
        panel.Child("Description")!.Active = hasOffer;
    }

    /// <summary>Puts the panel into its popup, with rays turning behind it.</summary>
    public static SceneObject Frame(BaseMenu menu, SceneObject panel, params ReadOnlySpan<SceneObject> content) =>
        MenuFrame.Popup(menu, Make.Rays().At(0, 160), panel.With(content).At(0, 0));

    /// <summary>A large amount in its hollow.</summary>
    public static SceneObject Amount(float height = 210)
    {
        SceneObject text = Make.Text("", 0.63f * height, null, 800, outline: 5).Named("Amount").Stretch(24, 0, 24, 0).Out(out Label label);
        label.AutoShrink = true;
        return Make.Well(700, height, 44).With(text);
    }

    /// <summary>The golden button that plays the rewarded video of a place.</summary>
    public static SceneObject VideoButton(AdPlaces place)
    {
        SceneObject button = Make.Button("", Look.Gold, null, 740, 130, "video").Named("Video").Bottom(184);
        button.Add(new BaseRewardedVideoBtn { AdPlace = place });
        return button;
    }

    /// <summary>The button on the lower edge of the panel, which leaves the popup.</summary>
    public static SceneObject LowerButton(string textKey, ButtonLook look) =>
        Make.Button(LocalizationUtils.GetLocalizedString(textKey), look, null, 560, 112).Bottom(44);

    /// <summary>A gem and an amount, large ones abbreviated.</summary>
    public static string Short(long gems) => $"{LocalizationUtils.Gem} {NumberUtils.ToAbbreviatedValue(gems, AbbreviatedFrom)}";
}
