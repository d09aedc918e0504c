// How Plinko is played, and what its deck has dealt.
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

public sealed class PlinkoPlayer : GamePlayer<PlinkoMainMenu>
{
    public override OrvelApp App => OrvelApp.Plinko;

    public override Move? Begin() => Menu.Machine.IsReadyToUse ? Tap("Play") : null;

    protected override void Watch()
    {
        long stake = 0;
        Hear<PlayEvent>(play => stake = play.BetAmount);
        Hear<PlinkoPlayEvent>(_ =>
        {
            int slot = LastCard(BasePlinkoMachine.GetDistributionKey(Menu.Machine.BoardIndex, Menu.SelectedRiskIndex));
            Drawn(stake, (long)(Menu.RoundBet * (decimal)Menu.Machine.SlotController.SpawnedSlots[slot].Multiplier));
            stake = 0;
        });
        // A video may have charged the slot in which a chip lands.
        Hear<SlotCollectedChipEvent>(landing => Book.Expected += (long)(landing.Bet * (decimal)landing.Slot.Multiplier) - landing.Promised);
    }
}
