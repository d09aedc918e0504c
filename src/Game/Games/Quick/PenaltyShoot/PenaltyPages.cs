/*
 * Puts Penalty Shoot into chosen states for the gallery. Pages with an App act on the running
 * game: they drive the machine found in the scene, raise a booster's event, open a menu or
 * tutorial, or add the poster. The keepers' page has no App and returns a scene of its own.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Quick.PenaltyShoot;

internal static class PenaltyPages
{
    private static PenaltyShootMachine Machine => Scene.Find<PenaltyShootMachine>()!;

    [GalleryPage("penalty-goal", App = OrvelApp.PenaltyShoot)]
    private static void Goal() => Shoot(1, isGoal: true);

    [GalleryPage("penalty-saved", App = OrvelApp.PenaltyShoot)]
    private static void Saved() => Shoot(0, isGoal: false);

    /// <summary>
    /// Overrides the kicker type from the remote config until the machine's next Setup.
    /// </summary>
    [GalleryPage("penalty-no-kicker", App = OrvelApp.PenaltyShoot)]
    private static void NoKicker() => Machine.SetShootVariant((int)ShootExecutor.None);

    [GalleryPage("penalty-freeze", App = OrvelApp.PenaltyShoot)]
    private static void Freeze() => new FreezeStateChangedEvent(true).Raise();

    [GalleryPage("penalty-golden-goal", App = OrvelApp.PenaltyShoot)]
    private static void GoldenGoal() => new GoldenGoalStateChangedEvent(true).Raise();

    [GalleryPage("penalty-freeze-offer", App = OrvelApp.PenaltyShoot)]
    private static void FreezeOffer() => MenuManager.Navigate(MenuType.Freeze);

    [GalleryPage("penalty-golden-goal-offer", App = OrvelApp.PenaltyShoot)]
    private static void GoldenGoalOffer() => MenuManager.Navigate(MenuType.GoldenGoal);

    [GalleryPage("penalty-poster", App = OrvelApp.PenaltyShoot)]
    private static void Poster() => Scene.Root.Add(Make.Drawing(PenaltyPoster.Picture, 1.35f));

    [GalleryPage("penalty-tutorial", App = OrvelApp.PenaltyShoot)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    /// <summary>
    /// One row for each skin and one column for each risk: x is -350, 0 or 350, and y falls by 400
    /// with each skin.
    /// </summary>
    [GalleryPage("penalty-keepers")]
    private static SceneObject Keepers() => new SceneObject("Keepers").Stretch().With(Make.Backdrop()).With(
    [
        .. from skin in Enumerable.Range(0, Goalkeeper.SkinCount)
           from risk in Enumerable.Range(0, 3)
           select new SceneObject("Place") { Scale = new Vector2(0.75f) }.At(350 * (risk - 1), 460 - 400 * skin).With(Goalkeeper.Build(skin, risk)),
    ]);

    /// <summary>
    /// Skips Draw and the menu, so no bet is taken and the result is certain; id is an index into
    /// ShootPoints.
    /// </summary>
    private static void Shoot(int id, bool isGoal) =>
        Machine.ShootAsync(new Shot(Machine.ShootPoints[id], isGoal, 2.5f, 50, IsKeeperFrozen: false), Machine.Lifetime).Forget("a shot for show");
}
