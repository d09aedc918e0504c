// How Plinko is played, and what its deck has dealt.
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

public sealed class PlinkoPlayer : GamePlayer<PlinkoMainMenu>
{
    public override OrvelApp App => OrvelApp.Plinko;

    public override Move? Begin() => Menu.Machine.IsReadyToUse ? Tap("Play") : null;

    protected override void Watch()
    {
        Hear<PlinkoPlayEvent>(play =>
        {
            PlinkoChip[] chips = [.. Menu.Machine.ChipSpawner.Falling.TakeLast(play.ChipCount)];
            if (chips[^1].Target!.Index != LastCard(BasePlinkoMachine.GetDistributionKey(Menu.Machine.BoardIndex, Menu.SelectedRiskIndex)))
                throw new InvalidOperationException("A chip isn't bound for the slot that was drawn.");
            Drawn(chips.Sum(chip => Follow(chip, Menu.RoundBet)));
        });
        Hear<ChipAddedEvent>(added => Book.Expected += Follow(added.Chip, added.Source.Wager!.Bet));
    }

    // What a chip is worth now. When a boost comes or goes during its fall, the book follows.
    private long Follow(PlinkoChip chip, long bet)
    {
        (Slot slot, PlinkoChipArgs fall) = (chip.Target!, chip.LatestArgs);
        long worth = Worth();
        slot.MultiplierChanged += Renew;
        return worth;

        long Worth() => (long)(bet * (decimal)slot.Multiplier);

        void Renew()
        {
            if (ReferenceEquals(chip.LatestArgs, fall) && chip is { IsCollected: false, Wager.IsOpen: true })
                (Book.Expected, worth) = (Book.Expected + Worth() - worth, Worth());
            else
                slot.MultiplierChanged -= Renew;
        }
    }
}
