// Plays Arrow Rush, and expects the payouts that the shuffle bag decided.
using Orvel.Games.Nerve.ArrowRush;
using Orvel.Play;

namespace Orvel.Game.Tests.Games.Nerve.ArrowRush;

/// <summary>
/// Plays by tapping, and predicts each payout from the piece that the bag has already drawn.
/// </summary>
public sealed class ArrowRushPlayer : GamePlayer<ArrowRushMenu>
{
    /// <summary>
    /// A booster can revalue an arrow in flight, so its wager and drawn multiplier are kept until
    /// the wager closes.
    /// </summary>
    private readonly List<(Wager Wager, decimal Multiplier)> _flying = [];
    private bool _isNoLoss;

    public override OrvelApp App => OrvelApp.ArrowRush;

    public override Move? Begin() => Menu.Machine is { IsReadyToUse: true, FreeArrowCount: > 0 } ? Tap("Play") : null;

    protected override void Watch()
    {
        Hear<ArrowShotEvent>(shot =>
        {
            int board = Menu.SelectedBoardIndex;
            int risk = Menu.SelectedRiskIndex;
            _flying.Add((shot.Wager, (decimal)Menu.GetTarget(board, risk).Pieces.ElementAt(LastResult($"ar_s0_r{risk}_b{board}")).Multiplier));
            // A twin arrow belongs to the round of its first arrow, so it adds winnings without
            // recording another round.
            if (shot.IsTwin)
                Book.Expected += Worth(_flying[^1]);
            else
                RecordRound(Worth(_flying[^1]));
        });
        // A booster that starts or ends also changes the payout of arrows in the air.
        Hear<ArrowRushFeaturesRefreshedEvent>(_ =>
        {
            _flying.RemoveAll(static arrow => !arrow.Wager.IsOpen);
            // Only the difference is booked: a bet of 10 at 0.5 counts 5, and no-loss makes it 10,
            // so 5 is added.
            long before = _flying.Sum(Worth);
            _isNoLoss = ArrowRushMenu.IsNoLossActive;
            Book.Expected += _flying.Sum(Worth) - before;
        });
    }

    private long Worth((Wager Wager, decimal Multiplier) arrow) => (long)(arrow.Wager.Bet * Math.Max(arrow.Multiplier, _isNoLoss ? 1 : 0));
}
