// A test game with several flying arrows at once, each paid on its own.
using Orvel.Play;

namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Launches one or two arrows per round, each with its own wager, draw and the bet booked by the
/// test. FlyAsync adds an arrow to _flying, promises its win, waits, then removes and pays it
/// without touching the others. Worth sums the arrows still in _flying, and the base class books
/// changes in it as expected gems.
/// </summary>
public sealed class Arrows : KindMenu
{
    private readonly List<Arrow> _flying = [];
    private bool _isNoLoss;

    protected override MenuType ClaimMenuType => MenuType.None;
    protected override bool AllowsParallelPlays => true;
    protected override bool IsBetSpendPerTurn => true;
    protected override long Worth => _flying.Sum(arrow => Gems.Win(arrow.BookedBet, MultiplierOf(arrow)));

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("No loss", SwitchNoLoss);
    }

    protected override Task BeginAsync()
    {
        Machine.IsRunning = true;
        return Task.WhenAll(SplitRound(Book.Chance(0.4) ? 2 : 1).Select(wager => FlyAsync(new Arrow(wager, Draw(), Bet))));
    }

    protected override void Clear() => _flying.Clear();

    /// <summary>
    /// With no loss on, an area of 0.4 pays 1, while 2.5 stays 2.5.
    /// </summary>
    private float MultiplierOf(Arrow arrow) => Math.Max(arrow.Area, _isNoLoss ? 1 : 0);

    private long WinOf(Arrow arrow) => Gems.Win(arrow.Wager.Bet, MultiplierOf(arrow));

    private async Task FlyAsync(Arrow arrow)
    {
        _flying.Add(arrow);
        arrow.Wager.Promise(WinOf(arrow));
        await ShowAsync(Rng.Range(0.5f, 1.5f));
        // Books the arrow's worth first, so that removing it doesn't count as a loss.
        KeepGemsDuring(() => _flying.Remove(arrow));
        Machine.IsRunning = _flying.Count > 0;
        FinishAndGiveReward(arrow.Wager, WinOf(arrow), MultiplierOf(arrow), WinOf(arrow) > 0);
    }

    private void SwitchNoLoss()
    {
        _isNoLoss = !_isNoLoss;
        foreach (Arrow arrow in _flying)
            arrow.Wager.Promise(WinOf(arrow));
    }

    private sealed record Arrow(Wager Wager, float Area, long BookedBet);
}
