/*
 * Registers gallery pages that show Scratch in chosen states. The card pages go through Show,
 * which prints a ticket with a fixed result and scratches it by code; the tutorial pages only
 * start a tutorial. The indices refer to the first segment and its first risk, so that
 * configuration needs at least three kinds of cards, and four items on the second.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Quick.Scratch;

internal static class ScratchPages
{
    [GalleryPage("scratch-space", App = OrvelApp.Scratch)]
    private static void Space() => Show("Scratch/space", kindIndex: 2, itemIndex: 0, strokes: 3);

    [GalleryPage("scratch-fruit", App = OrvelApp.Scratch)]
    private static void Fruit() => Show("Scratch/fruit", kindIndex: 1, itemIndex: 0, strokes: 2);

    [GalleryPage("scratch-won", App = OrvelApp.Scratch)]
    private static void Won() => Show("Scratch/treasure", kindIndex: 1, itemIndex: 3, strokes: 8);

    [GalleryPage("scratch-lost", App = OrvelApp.Scratch)]
    private static void Lost() => Show("Scratch/ticket", kindIndex: 0, itemIndex: 0, strokes: 8);

    [GalleryPage("scratch-poster", App = OrvelApp.Scratch)]
    private static void Poster() => Scene.Root.Add(Make.Drawing(ScratchPoster.Picture, 1.35f));

    [GalleryPage("scratch-tutorial", App = OrvelApp.Scratch)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("scratch-boards", App = OrvelApp.Scratch)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    // Shows a scratched card in the developers' gallery.
    private static void Show(string skin, int kindIndex, int itemIndex, int strokes)
    {
        ScratchCardModel kind = ((ScratchModel)GameConfigs.Instance.MachineModel!).Segments[0].Risks[0].Cards[kindIndex];
        SceneObject counter = Scene.Find<ScratchMachine>()!.Object;
        // Keeps the real card's hand from moving while the sample is shown.
        counter.Find<OrvelScratchCard>()!.StopHint();
        counter.Add(TicketFace.Build(counter.Parent!.Find<Raccoon>()!).Out(out OrvelScratchCard card));
        // Print picks a random skin, so it is replaced by the page's own. The amounts are printed
        // for a bet of 25.
        card.Setup(ScratchRules.Print(kind, kind.Items[itemIndex]) with { SkinKey = skin }, 25).ScratchMask.InputEnabled = true;
        // Each stroke lies 60 below the last. Fewer than 8 get shorter each time, ending at x =
        // 250, 120 and -10, so part of the foil stays; 8 strokes run across to 380.
        for (int i = 0; i < strokes; i++)
            card.ScratchMask.Scratch(new Vector2(-360, 130 - 60 * i), new Vector2(strokes < 8 ? 250 - 130 * i : 380, 200 - 66 * i));
        new Sequence().Interval(0.7f).Call(card.Halt).For(card);
    }
}
