/*
 * Provides three gallery pages for Sic Bo: the tutorial, the poster, and a finished round with
 * three threes. The last one starts the scene's machine with fixed dice and, once the machine
 * reports completion, judges a stake on each type of bet and shows the results on the stall.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Table.SicBo;

internal static class SicBoPages
{
    [GalleryPage("sicbo-tutorial", App = OrvelApp.SicBo)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("sicbo-poster", App = OrvelApp.SicBo)]
    private static void Poster() => Scene.Root.Add(Make.Backdrop()).Add(Make.Drawing(SicBoPoster.Picture));

    [GalleryPage("sicbo-triple", App = OrvelApp.SicBo)]
    private static void Triple()
    {
        SicBoMachine machine = Scene.Find<SicBoMachine>()!;
        machine.OnStateChanged += state =>
        {
            if (state != SicBoMachineState.Completed)
                return;
            // A triple leaves Small, Big, Odd and Even without a value to judge, so they get 0
            // hits.
            SpotResult[] results = [.. SicBoRules.BetTypes.Select(type => SicBoRules.Judge(type, Stake(type), machine.DiceValues))];
            Scene.Find<Stall>()!.ShowResult(machine.DiceValues, results, EffectType.SlotBigWin);
        };
        // Started only after the handler is attached, so that no state change is missed.
        machine.StartGame([3, 3, 3]);

        static BetsWithOption Stake(SicBoBetType type)
        {
            var option = new BetsWithOption(2, SicBoRules.CreateDetail(type));
            option.PlaceBet(500);
            return option;
        }
    }
}
