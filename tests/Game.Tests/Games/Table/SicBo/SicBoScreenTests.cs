// The dice stop on the decided numbers, and exactly the winning bets light up.
using Orvel.Games.Table;
using Orvel.Games.Table.SicBo;

namespace Orvel.Game.Tests.Games.Table.SicBo;

public sealed class SicBoScreenTests() : TableScreenTests(OrvelApp.SicBo)
{
    private static SicBoMenu Menu => Scene.Find<SicBoMenu>()!;
    private static AnimationRoll Roll => Scene.Find<AnimationRoll>()!;
    private static string Locked => string.Join(" ", Menu.BetButtons.Where(static spot => spot.IsLocked).Select(static spot => spot.Object.Name));

    [Fact]
    public void TheDiceStopOneByOneOnTheDrawnFacesAndEverySatisfiedSpotLightsUp()
    {
        Start(1);
        for (int round = 0; round < 6; round++)
        {
            Visitor.Play(Run, 0);
            Tap("Big", "Play");
            Run.StepUntil(static () => Menu.Machine.IsRunning, 2);
            HashSet<int> rolling = [];
            Run.StepUntil(() =>
            {
                rolling.Add(Roll.Dice.Count(static die => die.IsRolling));
                Assert.All(Roll.Dice.Zip(Roll.DiceImages), static die => Assert.Equal(die.First.IsRolling, die.Second.Override == null));
                return Menu.CurrentState == MultiBetMenuStates.Result;
            }, 4);
            IReadOnlyList<int> dice = Menu.Machine.DiceValues;
            Assert.Equal([3, 2, 1, 0], rolling);
            Assert.Equal(dice, Roll.Dice.Select(static die => die.ShownNumber));
            Assert.Equal(dice.Select(static number => Roll.DiceSprites[number - 1]), Roll.DiceImages.Select(static image => image.Override));
            Assert.Equal($"{dice.Sum()}", Scene.Root.Child("DiceSum")!.Require<Label>().Text);
            Assert.Equal(Enumerable.Range(1, 6).Select(dice.Contains), Menu.BetButtons.Take(6).Select(static spot => spot.IsHighlighted));
        }
    }

    [Fact]
    public void AVideoOpensALockedSpotForGoodAndTakesNoChip()
    {
        Start(1);
        Assert.Equal("Four Five Six AnyDouble AnyTriple", Locked);
        Run.Step(6);
        WatchVideo("Five/Unlock");
        Assert.Equal((1 << 4, 0), (Account.IndividualBetOptionUnlockMask, Menu.TotalBet));
        Restart(1);
        Assert.Equal("Four Six AnyDouble AnyTriple", Locked);
    }

    // The dice don't depend on the chips, so testing single stacks covers all combinations.
    [Fact]
    public void NoStackOnAnySpotReturnsMoreThanItTakes()
    {
        Start(1);
        SicBoSegmentModel segment = Assert.Single(((SicBoModel)GameConfigs.Instance.MachineModel!).Segments);
        foreach (SicBoBetType type in SicBoRules.BetTypes)
            for (long stack = 10; stack <= 300; stack += 10)
                Assert.InRange(segment.GetReturn(type, stack), 0.91, 0.97);
    }
}
