// Boosters don't make Plinko profitable, however fast the player taps.
using Orvel.App.Models;
using Orvel.Engine.Physics;
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

/// <summary>
/// Compares what each booster brings while it runs with what a player loses until it can be earned
/// again, for three boards at each of three risks. Check earns the booster on the live board and
/// measures the return per bet. For shields and the jackpot that follows from the changed
/// multipliers, and for the gate from the extra chips that AddedByTheGate counts.
/// </summary>
public sealed class BoosterWorthTests : PlinkoTable
{
    /// <summary>
    /// Six taps a second. Gain and loss both scale with it, so the comparison holds at any speed;
    /// only the numbers in the message change.
    /// </summary>
    private const double TapsPerMs = 0.006;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void NoBoosterGivesMoreThanThePlayerLosesUntilItIsReadyAgain(int boardIndex)
    {
        Open();
        GameConfigs configs = GameConfigs.Instance;
        var model = (PlinkoModel)configs.MachineModel!;
        PlinkoBoardModel board = model.BoardModels[boardIndex];
        for (int risk = 0; risk < 3; risk++)
        {
            double plain = PlinkoOdds.GetReturn(model, board, risk);
            Menu.Machine.Setup(model, board, boardIndex, risk);
            Check(configs.ShieldModel, new ShieldEarnedEvent().Raise, OverTheBag);
            Check(configs.JackpotModel, new JackpotEarnedEvent().Raise, OverTheBag);
            Check(configs.MultiplyGateModel, new MultiplyGateEarnedEvent().Raise, () => plain + AddedByTheGate());

            // Weights the multipliers now on the board by how often the bag holds each slot, which
            // is exact and needs no chips to fall.
            double OverTheBag() =>
                PlinkoOdds.CountResults(model, board, risk).Zip(Multipliers, static (count, multiplier) => count * multiplier).Sum() / PlinkoOdds.BagSize;

            void Check(ITimedFeatureModel booster, Action earn, Func<double> getReturn)
            {
                // The gate's place and multiplier are random, so take an average.
                double boosted = Enumerable.Range(0, booster is MultiplyGateModel ? 10 : 1).Average(_ =>
                {
                    // Puts back the risk's own multipliers, so that the booster measured before
                    // doesn't add to this one.
                    Menu.Machine.UpdateMultipliersWith(risk);
                    Run.Step(1);
                    earn();
                    // Shields must first fly to their slots; the others are in place sooner.
                    Run.Step(booster is ShieldModel ? 4 : 0.5);
                    return getReturn();
                });
                // With 30,000 ms at a return of 1.05, this is 0.006 * 30,000 * 0.05 = 9 bets.
                double gained = TapsPerMs * booster.DurationMs * (boosted - 1);
                // Only the time without the booster counts: 600,000 ms at a return of 0.98 lose 72
                // bets.
                double lost = TapsPerMs * (booster.IntervalMs - booster.DurationMs) * (1 - plain);
                Assert.True(
                    gained > 0 && gained < lost,
                    $"{booster.GetType().Name} on {board.RowCount} rows at risk {risk} brings {gained:0} bets, against {lost:0} lost.");
            }
        }
    }

    // Average payout of the extra chips that a multiply gate adds for one played chip.
    private static double AddedByTheGate()
    {
        const int Chips = 30;
        BasePlinkoMachine machine = Menu.Machine;
        float gateY = machine.ChipSpawner.Object.ToLocal(Menu.Object.Find<MultiplyGate>()!.Object.WorldPosition).Y;
        for (int i = 0; i < Chips; i++)
            Menu.Play(isRewarded: true);
        // Move the chips straight through the multiply gate instead of waiting for their fall.
        foreach (PlinkoChip chip in machine.ChipSpawner.Falling.ToList())
            foreach (Vector2 place in ((DeterministicChipArgs)chip.LatestArgs).Points.TakeWhile(place => place.Y > gateY - 80))
            {
                // Sweep runs at every recorded point, so the chip meets the gate on its way. The
                // path ends 80 below the gate.
                chip.Object.Position = place;
                chip.Object.Require<Collider>().Sweep();
            }
        // The played chips follow recorded falls, so the physical ones are those that the gate
        // added.
        double added = machine.ChipSpawner.Falling.OfType<PhysicalPlinkoChip>().Sum(static chip => chip.Target!.Multiplier);
        // Removes the chips, or they would be counted in the next try.
        machine.BreakOff();
        return added / Chips;
    }
}
