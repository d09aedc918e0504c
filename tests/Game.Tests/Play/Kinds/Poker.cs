// A test game in which drawing new cards can raise or lower the win.
namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Pays whatever hand the last deal left: BeginAsync deals the first, and MakeNextMove deals once
/// more, then finishes with the new one.
/// </summary>
public sealed class Poker : KindMenu
{
    private float _hand;

    protected override long Worth => Gems.Win(Bet, _hand);

    public override void MakeNextMove() => ContinueRound(async () =>
    {
        await DealAsync();
        Finish(Gems.Win(RoundBet, _hand));
    });

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("Draw", MakeNextMove);
    }

    protected override Task BeginAsync() => DealAsync();

    protected override void Clear() => _hand = 0;

    private Task DealAsync()
    {
        // Replaces the old hand, so Worth can fall, even to 0 when Draw returns 0.
        _hand = Draw() * Rng.Range(1, 4);
        Promise(Gems.Win(RoundBet, _hand));
        return ShowAsync(0.5);
    }
}
