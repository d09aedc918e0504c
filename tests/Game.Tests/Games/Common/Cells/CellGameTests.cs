// Shared by the tests of the cell games: stores a deck with a known next card, and closes the result.
using Orvel.Games.Common.Cells;
using Orvel.Play.Chance;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Common.Cells;

public abstract class CellGameTests(OrvelApp app) : RestartableGame(app)
{
    /// <summary>Stores a whole deck whose next card lets the player find <paramref name="allowed"/> gems.</summary>
    protected static void StoreDeck(string key, MineChanceModel chances, int sampleCount, int allowed)
    {
        List<int> deck = [.. chances.CountResults(sampleCount).SelectMany(static (count, card) => Enumerable.Repeat(card, count))];
        deck.Remove(allowed);
        deck.Insert(1, allowed);
        PrefsUtils.Store.SetText(key, CachedRandomDistribution.Encode([.. deck]));
        PrefsUtils.SetValue(key + "_index", 0);
    }

    /// <summary>Closes the result and returns the first round's payout. Expects 1000 gems at the start and a bet of 20.</summary>
    protected long CloseResult()
    {
        Run.StepUntil(static () => MenuManager.Service is { CurrentMenu: MenuType.Result, IsNavigating: false });
        Run.Step(0.5);
        Run.PressKey("Escape");
        Run.Step(1);
        return Gems - 980;
    }
}
