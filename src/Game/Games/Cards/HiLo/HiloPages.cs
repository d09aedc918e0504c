/*
 * Registers Hi-Lo's gallery pages through their attributes. The won and lost pages run GuessAsync
 * in the background, which drives the scene's HiloMachine through three guesses with fixed cards,
 * while the other pages only start a part of the tutorial.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Cards.HiLo;

internal static class HiloPages
{
    [GalleryPage("hilo-won", App = OrvelApp.HiLo)]
    private static void Won() => GuessAsync(isLastRight: true).Forget("right guesses");

    [GalleryPage("hilo-lost", App = OrvelApp.HiLo)]
    private static void Lost() => GuessAsync(isLastRight: false).Forget("a wrong guess");

    [GalleryPage("hilo-tutorial", App = OrvelApp.HiLo)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("hilo-boards", App = OrvelApp.HiLo)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("hilo-risks", App = OrvelApp.HiLo)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);

    // Plays three guesses on fixed cards. `isLastRight` chooses a last card with which the guess "higher" wins or loses.
    private static async Task GuessAsync(bool isLastRight)
    {
        HiloMachine machine = Scene.Find<HiloMachine>()!;
        machine.ResetMachine(3);
        await Frame.Until(() => machine.IsReadyToUse, machine.Lifetime);
        foreach ((int step, int next) in ((int[])[36, 18, isLastRight ? 51 : 40]).Index())
        {
            // Read again on each pass, because Low and High depend on the rank of the card the bet
            // was made for.
            HiloBetModel bet = machine.CurrentBetModel!;
            HiloMachine.BetType betType = step == 1 ? bet.Low : bet.High;
            // Steps count from 0, so only the third guess can be wrong. The result is stated
            // rather than worked out from the cards, so the fixed ids must agree with it.
            bool isRight = step < 2 || isLastRight;
            var guess = new HiloGuess(betType, machine.CurrentCard!.Id, next, isRight, bet.Multipliers[betType]);
            await machine.MoveNextAsync(guess, machine.Lifetime);
            await Frame.Delay(0.4f, machine.Lifetime);
        }
    }
}
