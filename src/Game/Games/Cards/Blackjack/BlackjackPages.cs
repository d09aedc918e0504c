// Blackjack in the gallery: rounds whose cards are laid out beforehand, and its tutorials.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Cards.Blackjack;

internal static class BlackjackPages
{
    /// <summary>Eights for four hands, with both side bets down and a full table.</summary>
    [GalleryPage("blackjack-split", App = OrvelApp.Blackjack)]
    private static void Split() => Deal([20, 48, 9], [7, 7, 33, 2, 46, 38, 1, 16, 22, 3, 25], [11, 15, 17], [4, 36, 51]);

    [GalleryPage("blackjack-natural", App = OrvelApp.Blackjack)]
    private static void Natural() => Deal([22, 8], [39, 12], [35, 10]);

    [GalleryPage("blackjack-tutorial", App = OrvelApp.Blackjack)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    [GalleryPage("blackjack-side-bets", App = OrvelApp.Blackjack)]
    private static void SideBets()
    {
        BecomeARegular();
        TutorialPages.Start(TutorialType.SideBet);
    }

    private static BlackjackMainMenu BecomeARegular()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 50L).Raise();
        BlackjackMainMenu menu = Scene.Find<BlackjackMainMenu>()!;
        menu.BetSelection.Init();
        return menu;
    }

    // The dealer's cards, the player's, and those of each bot.
    private static void Deal(params List<int>[] cards)
    {
        BlackjackMainMenu menu = BecomeARegular();
        foreach (SideBetSelectionItem item in menu.BetSelection.SideBetItems)
        {
            item.SetLocked(false);
            item.Select();
        }
        foreach (BlackjackRoundModel round in menu.Machine.CurrentRiskModel.Boards[0].RoundModels)
            round.Profiles = [.. cards.Select(static ids => new BlackjackPlayerProfile { ModeProbabilities = [0, 0, 0, 1], PredefinedCards = ids })];
        menu.OnPlayButtonClick(false);
    }
}
