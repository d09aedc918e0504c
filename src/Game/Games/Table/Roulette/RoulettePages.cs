// Roulette in the gallery: its tutorial.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Table.Roulette;

internal static class RoulettePages
{
    [GalleryPage("roulette-tutorial", App = OrvelApp.Roulette)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);
}
