/*
 * Registers two gallery pages for Andar Bahar: one adds the poster drawing to the scene, the other
 * starts the play tutorial.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Table.AndarBahar;

internal static class AndarBaharPages
{
    [GalleryPage("andar-bahar-poster", App = OrvelApp.AndarBahar)]
    private static void Poster() => Scene.Root.Add(Make.Drawing(TerracePoster.Picture, 1.35f));

    [GalleryPage("andar-bahar-tutorial", App = OrvelApp.AndarBahar)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);
}
