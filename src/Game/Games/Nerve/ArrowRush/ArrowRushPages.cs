/*
 * Adds gallery pages that put the running game into states that are slow to reach by playing: a
 * volley, the booster offers, running boosters and tutorial steps. The booster pages record a
 * usage and raise the earned event, which leads ArrowRushMenu to refresh itself. The volley drives
 * the ArrowMachine directly, without the menu and its wagers.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Nerve.ArrowRush;

internal static class ArrowRushPages
{
    [GalleryPage("arrow-rush-volley", App = OrvelApp.ArrowRush)]
    private static void Volley() => ShootAsync(Scene.Find<ArrowMachine>()!).Forget("a volley");

    [GalleryPage("arrow-rush-twin-offer", App = OrvelApp.ArrowRush)]
    private static void TwinOffer() => MenuManager.Navigate(MenuType.TwinArrow);

    [GalleryPage("arrow-rush-no-loss-offer", App = OrvelApp.ArrowRush)]
    private static void NoLossOffer() => MenuManager.Navigate(MenuType.NoLoss);

    [GalleryPage("arrow-rush-twin", App = OrvelApp.ArrowRush)]
    private static void Twin() => Earn<TwinArrowEarnedEvent>(GameConfigs.Instance.TwinArrowModel);

    [GalleryPage("arrow-rush-no-loss", App = OrvelApp.ArrowRush)]
    private static void NoLoss() => Earn<NoLossEarnedEvent>(GameConfigs.Instance.NoLossModel);

    [GalleryPage("arrow-rush-tutorial-play", App = OrvelApp.ArrowRush)]
    private static void Play() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("arrow-rush-tutorial-rings", App = OrvelApp.ArrowRush)]
    private static void Rings() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("arrow-rush-tutorial-risk", App = OrvelApp.ArrowRush)]
    private static void Risk() => TutorialPages.Start(TutorialType.RiskSelection);

    private static void Earn<TEarned>(TimedFeatureModel feature) where TEarned : struct, IEvent
    {
        // The usage is recorded before the event is raised, because RefreshFeatures in
        // ArrowRushMenu reads IsActive from the usage when the event arrives.
        GameManager.Instance.Account.RecordUsage(feature, Time.UtcMilliseconds);
        new TEarned().Raise();
    }

    // For the developers' gallery: shoots many arrows at once, without bets.
    private static async Task ShootAsync(ArrowMachine machine)
    {
        var model = (ArrowRushModel)GameConfigs.Instance.MachineModel!;
        ArrowRushSegmentModel segment = model.Segments[0];
        machine.Setup(segment, segmentIndex: 0, selectedRiskIndex: 0, segment.Boards.Count - 1, model.SpinSpeed, NoModifier.Instance);
        for (int i = 0; i < 2 * ArrowMachine.MaxArrowCount; i++)
        {
            // The result is ignored, unlike in ArrowRushMenu.PlayRoundAsync, which needs the index
            // of the piece. The empty callback means that a hit pays nothing.
            machine.Shoot(static (_, _) => { });
            await Frame.Delay(0.04, machine.Lifetime);
        }
    }
}
