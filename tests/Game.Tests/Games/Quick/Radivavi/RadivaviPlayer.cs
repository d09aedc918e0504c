// Plays Radivavi, always picking the first possible cup.
using Orvel.Games.Common.Cells;
using Orvel.Games.Quick.Radivavi;

namespace Orvel.Game.Tests.Games.Quick.Radivavi;

/// <summary>
/// Taps the first cup that can still be picked and works out what the round should be worth. Each
/// decision reaches `OnDecided`, which judges hit or miss from the stored draw where it can, puts
/// the round's worth in `_worth` and adds only the change to `Book.Expected`. A game state change
/// clears `_worth`, so the next decision records a new round.
/// </summary>
public sealed class RadivaviPlayer : GamePlayer<ThimbleMenu>
{
    private long? _worth;

    public override OrvelApp App => OrvelApp.Radivavi;
    public override int? BagSize => 300;
    public override bool IsAtRest => !Menu.GameInProgress;

    public override Move? Begin() => Tap("Play");

    public override Move? Continue() => Menu.Machine.ActiveCells.Find(Menu.Machine.CanPick) is { } cup ? Move.Tap(cup.Button.Object) : null;

    protected override void Watch()
    {
        Hear<GameStateChangedEvent>(_ => _worth = null);
        Hear<CellDecidedEvent>(OnDecided);
    }

    private void OnDecided(CellDecidedEvent decided)
    {
        if (_worth == null)
            RecordRound(0);
        ThimbleMachine machine = Menu.Machine;
        bool isFound;
        // With no empty cup left a pick can't miss, and a spare pick also covers one last empty
        // cup.
        if (machine.RemainingMineCount <= (Menu.HasMultiSelect ? 1 : 0))
            isFound = true;
        else if (machine.RemainingMineCount == machine.MineCount)
            isFound = LastResult(machine.DistributionKey + "_bc0") > 0;
        // This player can't predict rounds with fewer cups: use the game's own result.
        else
            isFound = decided.GemReveals > 0;

        long win = Menu.RoundBet;
        if (isFound)
            win = (long)Math.Round(Menu.RoundBet * (decimal)machine.ChanceModel.Multipliers[0]);
        else if (decided.IsLost && !Menu.HasMultiSelect)
            win = 0;
        // A miss with a spare pick, then a hit at 2.8x on a bet of 10, adds 10 and then 18.
        Book.Expected += win - (_worth ?? 0);
        _worth = win;

        var model = (ThimbleModel)GameConfigs.Instance.MachineModel!;
        Book.ExtraForVideo = isFound
            ? (long)(win * (decimal)model.RewardedMultiplier) - win
            : (long)(Menu.RoundBet * (decimal)Math.Max(0, model.ReclaimMultiplier));
    }
}
