// Plays Andar Bahar, and works out the payout of the chips itself.
using Orvel.Games.Table;
using Orvel.Games.Table.AndarBahar;

namespace Orvel.Game.Tests.Games.Table.AndarBahar;

public sealed class AndarBaharPlayer : TablePlayer<AndarBaharMenu>
{
    private long _win;

    public override OrvelApp App => OrvelApp.AndarBahar;
    public override int? BagSize => null;

    protected override IEnumerable<int> Spots
    {
        get
        {
            // During a stopped deal, other bets may be closed, so bet on Andar and Bahar.
            int[] spots = Menu.Machine.SeenCardCount > 0 ? [0, 1] : [Book.Rounds % 2, 2 + Book.Rounds % 3];
            return spots.Where(index => index < Menu.Bets.Count && !Menu.BetButtons[index].IsLocked);
        }
    }

    protected override void Watch()
    {
        Hear<AndarBaharDrawnEvent>(drawn =>
        {
            int count = drawn.DealCount;
            _win = Menu.Bets
                .Where((option, index) => option.Detail is RangeOptionDetail range ? range.Min <= count && count <= range.Max : index != count % 2)
                .Sum(static option => (long)Math.Ceiling((decimal)option.Multiplier * option.TotalBet));
            RecordRound(_win);
            Book.ExtraForVideo = _win > 0 ? _win : Menu.RoundBet / 10;
        });
        Hear<AndarBaharStoppedEvent>(_ => Book.Expected += Menu.RoundBet - _win);
    }
}
