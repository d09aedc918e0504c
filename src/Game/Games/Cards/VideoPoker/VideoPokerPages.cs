// Video Poker in the gallery: its other boards, and its tutorials.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Cards.VideoPoker;

internal static class VideoPokerPages
{
    [GalleryPage("poker-two-hands", App = OrvelApp.VideoPoker)]
    private static void TwoHands() => new BoardIndexChangedEvent(1).Raise();

    [GalleryPage("poker-three-hands", App = OrvelApp.VideoPoker)]
    private static void ThreeHands() => new BoardIndexChangedEvent(2).Raise();

    [GalleryPage("poker-tutorial", App = OrvelApp.VideoPoker)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("poker-tutorial-hands", App = OrvelApp.VideoPoker)]
    private static void HandsTutorial() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("poker-tutorial-risk", App = OrvelApp.VideoPoker)]
    private static void RiskTutorial() => TutorialPages.Start(TutorialType.RiskSelection);
}
