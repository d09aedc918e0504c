/*
 * Stages Blackjack tables for gallery pages: deals with fixed cards, and two tutorials. Deal calls
 * SimulateRegularPlayer to prepare the menu, then selects the side bets, then overwrites the card
 * profiles, and presses the play button last, because the round must start with all of that in
 * place. The side-bet tutorial needs only the prepared player.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Cards.Blackjack;

internal static class BlackjackPages
{
    /// <summary>A full table with both side bets, where the player can split eights into four hands.</summary>
    [GalleryPage("blackjack-split", App = OrvelApp.Blackjack)]
    private static void Split() => Deal([20, 48, 9], [7, 7, 33, 2, 46, 38, 1, 16, 22, 3, 25], [11, 15, 17], [4, 36, 51]);

    [GalleryPage("blackjack-natural", App = OrvelApp.Blackjack)]
    private static void Natural() => Deal([22, 8], [39, 12], [35, 10]);

    [GalleryPage("blackjack-tutorial", App = OrvelApp.Blackjack)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("blackjack-side-bets", App = OrvelApp.Blackjack)]
    private static void SideBets()
    {
        SimulateRegularPlayer();
        TutorialPages.Start(TutorialType.SideBet);
    }

    private static BlackjackMainMenu SimulateRegularPlayer()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 50L).Raise();
        // The play count is updated before Init, so that the bet selection is set up for an
        // experienced player.
        BlackjackMainMenu menu = Scene.Find<BlackjackMainMenu>()!;
        menu.BetSelection.Init();
        return menu;
    }

    // Deals these cards, by id: the dealer's, the player's, then each bot's.
    private static void Deal(params List<int>[] cards)
    {
        BlackjackMainMenu menu = SimulateRegularPlayer();
        foreach (SideBetSelectionItem item in menu.BetSelection.SideBetItems)
        {
            item.SetLocked(false);
            item.Select();
        }
        foreach (BlackjackRoundModel round in menu.Machine.CurrentRiskModel.Boards[0].RoundModels)
        {
            // The weights [0, 0, 0, 1] leave only the predefined mode. Every round model on the
            // board gets the same profiles, so it doesn't matter which one is drawn.
            round.Profiles =
            [
                .. cards.Select(static ids => new BlackjackPlayerProfile { ModeProbabilities = [0, 0, 0, 1], PredefinedCards = ids }),
            ];
        }
        menu.OnPlayButtonClick(false);
    }
}
