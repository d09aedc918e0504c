// Plays games that hide gems and mines in cells: finds two gems, then stops.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;

namespace Orvel.Game.Tests.Games.Common.Cells;

/// <summary>
/// Works out the payout from the stored result and the multipliers, so that the tests can compare
/// it with what the game pays. Begin and Continue choose the moves, while the handlers set up in
/// Watch keep Book up to date after every decided cell.
/// </summary>
public abstract class CellGamePlayer<TMenu, TModel, TSegment> : GamePlayer<TMenu>
    where TMenu : BaseCellGameMenu<TModel, TSegment>
    where TModel : BaseMineLogicModel<TSegment>
    where TSegment : PlayCountSegmentedModel
{
    private const int GemsWanted = 2;

    private int _picks;
    private long _worth;
    private bool _isShielded;

    public override bool IsAtRest => !Menu.GameInProgress;

    public override Move? Begin() => Tap("Play");

    public override Move? Continue()
    {
        if (Menu.Machine.GemReveals >= GemsWanted)
            return Tap("Payout");
        // Gives null when no cell can be picked and tapped at the moment.
        return Menu.Machine.ActiveCells.Where(Menu.Machine.CanPick)
            .Select(static cell => Move.Tap(cell.Button.Object))
            .FirstOrDefault(static move => move != null);
    }

    protected override void Watch()
    {
        Hear<GameStateChangedEvent>(_ =>
        {
            _picks = 0;
            _worth = 0;
            _isShielded = false;
        });
        Hear<CellDecidedEvent>(OnDecided);
    }

    private void OnDecided(CellDecidedEvent decided)
    {
        if (_picks++ == 0)
            RecordRound(0);
        int allowed = LastResult(Menu.Machine.DistributionKey + "_bc0");
        // With 1 allowed gem, pick 2 loses. A pick 3 can only follow if the player was saved, and
        // that holds for the rest of the round.
        _isShielded |= _picks > allowed + 1;
        // After a second chance, the board decides the result instead of the shuffle bag.
        (bool isLost, int gems) = _isShielded ? (decided.IsLost, decided.GemReveals) : (_picks > allowed, Math.Min(_picks, allowed));
        long win = gems == 0
            ? Menu.RoundBet
            : (long)Math.Round(Menu.RoundBet * (decimal)Menu.Machine.ChanceModel.Multipliers[gems - 1], MidpointRounding.ToEven);
        // Books only the change: with a bet of 20, multipliers of 1.1 and 1.5 add 22 and then 8,
        // and a loss after that takes back 30.
        Book.Expected += (isLost ? 0 : win) - _worth;
        _worth = isLost ? 0 : win;

        var model = (TModel)GameConfigs.Instance.MachineModel!;
        Book.ExtraForVideo = (long)(win * (decimal)Math.Max(0, isLost ? model.ReclaimMultiplier : model.RewardedMultiplier)) - _worth;
    }
}
