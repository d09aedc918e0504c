// Popup that asks the player to rate the game.
using Orvel.App.NativeTools;
using Orvel.Services.Analytics;
using Orvel.Ui;

namespace Orvel.Meta.Rating;

/// <summary>
/// Wraps the star rating in a popup and reports what became of it. The review is prepared before
/// the popup shows, the showing is logged and saved after it, and the outcome is sent once it is
/// hidden, whether the player submitted a rating or just closed it.
/// </summary>
public sealed class RatingMenu(RateUsComponent stars) : BaseMenu
{
    public override MenuType MenuType => MenuType.Rating;

    public static void Register() => MenuTemplates.Add(MenuType.Rating, Build);

    protected override void OnBeforeShow(object? param)
    {
        base.OnBeforeShow(param);
        NativeUtilsFactory.PrepareReview();
    }

    // Saves that the popup was shown, so that the game never opens it automatically again.
    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        AnalyticFactory.Instance.RateUsShowed();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastRatedAppVersion, GameConfigs.Version).Raise();
    }

    protected override void OnAfterHide()
    {
        base.OnAfterHide();
        // Still valid after hiding, since RateUsComponent clears IsRated only when it is activated
        // again.
        AnalyticFactory.Instance.Rate(stars.IsRated);
    }

    [GalleryPage("rating")]
    private static void Page() => MenuManager.Navigate(MenuType.Rating);

    private static SceneObject Build()
    {
        // The stars are built first because the menu takes them in its constructor, and the popup
        // in turn needs the menu for its close button.
        SceneObject question = RateUsComponent.Build().Out(out RateUsComponent stars).Stretch();
        var menu = new RatingMenu(stars);
        return MenuFrame.Popup(menu,
            Make.Rays().At(0, 160),
            Make.Popup(Text("RATING.TITLE"), 940, 1106, Look.Violet, menu.ReturnPreviousMenu).At(0, 0).With(
                Make.Paragraph(Text("RATING.TEXT"), 740, 120, 44, SKColors.White).Top(474),
                question));
    }
}
