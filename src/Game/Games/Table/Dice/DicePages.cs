/*
 * Puts the Dice screen into a won, lost or tutorial state for the gallery; the result pages drive
 * the machine directly with a fixed roll, so no round is played and no reward is promised.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Table.Dice;

internal static class DicePages
{
    /// <summary>
    /// 17 only wins if the selected number is above it.
    /// </summary>
    [GalleryPage("dice-won", App = OrvelApp.Dice)]
    private static void Won() => RollUnderAsync(17).Forget("a won roll");

    [GalleryPage("dice-lost", App = OrvelApp.Dice)]
    private static void Lost() => RollUnderAsync(100).Forget("a lost roll");

    [GalleryPage("dice-tutorial", App = OrvelApp.Dice)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    private static async Task RollUnderAsync(int roll)
    {
        DiceMenu menu = Scene.Find<DiceMenu>()!;
        await menu.Machine.RollAndAnimateAsync(roll, isUnder: true, menu.Lifetime);
        bool isWin = DiceRules.IsWin(roll, menu.SelectedNumber, isUnder: true);
        menu.Machine.ShowRollResult(isWin, reward: 39, isGain: isWin);
    }
}
