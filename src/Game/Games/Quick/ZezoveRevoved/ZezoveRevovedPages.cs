/*
 * Puts Zezove Revoved into a chosen state for the gallery: the offer of a booster, both boosters
 * earned, or one of its tutorials. The GalleryPage attribute gives each method its page name and
 * its app. The class keeps no state of its own, and acts through the menu manager, the account,
 * events and the tutorial pages.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Quick.ZezoveRevoved;

internal static class ZezoveRevovedPages
{
    [GalleryPage("bubbles-pin-offer", App = OrvelApp.ZezoveRevoved)]
    private static void PinOffer() => MenuManager.Navigate(MenuType.GoldenPin);

    [GalleryPage("bubbles-growing-offer", App = OrvelApp.ZezoveRevoved)]
    private static void GrowingOffer() => MenuManager.Navigate(MenuType.GrowingBubble);

    [GalleryPage("bubbles-boosted", App = OrvelApp.ZezoveRevoved)]
    private static void Boosted()
    {
        // Usage is recorded before the events are raised, so that listeners find it in the
        // account. The menu reacts to the growing bubble's event only while it is shown.
        GameManager.Instance.Account.RecordUsage(GameConfigs.Instance.GoldenPinModel, Time.UtcMilliseconds);
        GameManager.Instance.Account.RecordUsage(GameConfigs.Instance.GrowingBubbleModel, Time.UtcMilliseconds);
        new GoldenPinEarnedEvent().Raise();
        new GrowingBubbleEarnedEvent().Raise();
    }

    [GalleryPage("bubbles-tutorial-play", App = OrvelApp.ZezoveRevoved)]
    private static void FirstTap() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("bubbles-tutorial-board", App = OrvelApp.ZezoveRevoved)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("bubbles-tutorial-risk", App = OrvelApp.ZezoveRevoved)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);
}
