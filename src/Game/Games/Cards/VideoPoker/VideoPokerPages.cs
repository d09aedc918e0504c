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

    [GalleryPage("poker-poster", App = OrvelApp.VideoPoker)]
    private static void Poster() => Scene.Root.Add(Make.Drawing(VideoPokerPoster.Picture));

    [GalleryPage("poker-won", App = OrvelApp.VideoPoker)]
    private static void Won() => DrawAsync(14, 1, 27, 4, 17).Forget("a drawn hand");

    [GalleryPage("poker-royal", App = OrvelApp.VideoPoker)]
    private static void Royal() => DrawAsync(9, 10, 11, 12, 0).Forget("a drawn royal flush");

    [GalleryPage("poker-tutorial", App = OrvelApp.VideoPoker)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("poker-tutorial-hands", App = OrvelApp.VideoPoker)]
    private static void HandsTutorial() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("poker-tutorial-risk", App = OrvelApp.VideoPoker)]
    private static void RiskTutorial() => TutorialPages.Start(TutorialType.RiskSelection);

    private static async Task DrawAsync(params int[] cards)
    {
        VideoPokerMachine machine = Scene.Find<VideoPokerMachine>()!;
        await machine.StartGame(machine.Lifetime);
        await machine.ShowDraw([[.. cards]], bet: 20, machine.Lifetime);
    }
}
