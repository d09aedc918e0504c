/*
 * Adds two Roulette pages to the gallery: one starts the play tutorial, the other puts the poster
 * on the scene's popover layer.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Table.Roulette;

internal static class RoulettePages
{
    [GalleryPage("roulette-tutorial", App = OrvelApp.Roulette)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("roulette-poster", App = OrvelApp.Roulette)]
    private static void Poster() => Scene.Root.Add(Make.Drawing(RoulettePoster.Picture, 1.3f)).Lift = new Lift(Layer.Popover);
}
