// Base of the tests for games that hide gems and mines in cells.
using Orvel.Games.Common.Cells;
using Orvel.Play.Chance;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Common.Cells;

public abstract class CellGameTests(OrvelApp app) : RestartableGame(app)
{
    /// <summary>Sets how many of the player's picks will find a gem in the next round.</summary>
    protected static void StoreNextResult(string key, MineChanceModel chances, int sampleCount, int gemPicks)
    {
        List<int> bag = [.. chances.CountResults(sampleCount).SelectMany(static (count, result) => Enumerable.Repeat(result, count))];
        bag.Remove(gemPicks);
        bag.Insert(1, gemPicks);
        PrefsUtils.Store.SetText(key, CachedRandomDistribution.Encode([.. bag]));
        PrefsUtils.SetValue(key + "_index", 0);
    }

    /// <summary>Closes the result popup and returns the round's payout.</summary>
    protected long CloseResult()
    {
        Run.StepUntil(static () => MenuManager.Service is { CurrentMenu: MenuType.Result, IsNavigating: false });
        Run.Step(0.5);
        Run.PressKey("Escape");
        Run.Step(1);
        // The player had 1000 gems and bet 20.
        return Gems - 980;
    }
}
