// Shared by the tests of the cell games: stores a shuffle bag with a known next result, and closes the result.
using Orvel.Games.Common.Cells;
using Orvel.Play.Chance;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Common.Cells;

public abstract class CellGameTests(OrvelApp app) : RestartableGame(app)
{
    /// <summary>Stores a whole shuffle bag whose next result lets the player find <paramref name="allowed"/> gems.</summary>
    protected static void StoreBag(string key, MineChanceModel chances, int sampleCount, int allowed)
    {
        List<int> bag = [.. chances.CountResults(sampleCount).SelectMany(static (count, result) => Enumerable.Repeat(result, count))];
        bag.Remove(allowed);
        bag.Insert(1, allowed);
        PrefsUtils.Store.SetText(key, CachedRandomDistribution.Encode([.. bag]));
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
