// Tower Block pays for the floors that stand when the player stops.
using Orvel.Games.Common.Roads;
using Orvel.Games.Ladder.TowerBlock;
using Orvel.Ui;
using Block = Orvel.Games.Ladder.TowerBlock.TowerBlock;
using GameState = Orvel.Games.Ladder.TowerBlock.TowerBlockMachine.GameState;

namespace Orvel.Game.Tests.Games.Ladder.TowerBlock;

public sealed class TowerBlockScreenTests() : RestartableGame(OrvelApp.TowerBlock)
{
    private const long Bet = 20;

    private static TowerBlockMainMenu Menu => Scene.Find<TowerBlockMainMenu>()!;
    private static TowerBlockMachine Machine => Menu.Machine;

    /// <summary>
    /// The rows fit shares of 35, 55 and 85 percent, rounded down: 10 floors give 3.5, 5.5 and 8.5,
    /// so 3, 5 and 8. A tower of 2 floors gets 0, 1 and 1.
    /// </summary>
    [Theory]
    [InlineData(10, 3, 5, 8)]
    [InlineData(20, 7, 11, 17)]
    [InlineData(2, 0, 1, 1)]
    public void PraiseComesAtFixedSharesOfTheHeight(int floors, int super, int huge, int mega) =>
        Assert.Equal([super, huge, mega], TowerBlockMachine.GetPerfectPoints(floors));

    [Fact]
    public void TakingPaysTheHighestFloorAndTheSignAndTheButtonSaidSo()
    {
        // No floor has the index -1, so nothing falls. Begin has already dropped the first floor,
        // and the next Drop makes it two.
        long before = Begin(fallsAt: -1);
        Drop();
        Run.Step(0.2);
        Assert.Equal(
            ("X1.5", "X2", 30L),
            (Machine.MultiplierScroll.Current.Text.Text, Machine.MultiplierScroll.Next.Text.Text, Menu.ControlGroup.Take.Amount));
        Assert.StartsWith("2/", Machine.ProgressText.Text);
        Run.Tap("Take");
        Run.Step(2);
        Assert.Equal(
            (MenuType.RewardCollect, GameState.ReadyToPlay, 0),
            (MenuManager.Service.CurrentMenu, Machine.CurrentState, Machine.TowerHeight));
        // The reward is still waiting to be collected, so the win of 20 x 1.5 = 30 may be in the
        // owed gems.
        Assert.Equal(before - Bet + 30, Gems + Account.OwedGems);
    }

    [Fact]
    public void TheLastFloorPaysByItselfAndEveryFloorRestsOnTheOneBelow()
    {
        long before = Begin(fallsAt: -1);
        // The machine leaves Idle by itself after the last floor, and that ends the loop without a
        // tap on "Take".
        while (Machine.CurrentState == GameState.Idle)
            Drop();
        Vector2[] places = [.. Machine.BlockManager.TowerBlocks.Select(static block => block.Object.Position)];
        Assert.Equal(8, places.Length);
        // A floor may be off the middle by a third of its width at most. The 0.01 only allows for
        // rounding.
        Assert.All(places, static place => Assert.InRange(place.X, -Block.Width / 3 - 0.01f, Block.Width / 3 + 0.01f));
        // Pairs each floor with the one above it; they must be exactly one block height apart.
        Assert.All(places.Zip(places[1..]), static pair => Assert.Equal(Block.Height, pair.Second.Y - pair.First.Y, 0.01f));
        Run.Step(2);
        // The eighth floor has the index 7 and pays x4.5: 20 x 4.5 = 90.
        Assert.Equal(before - Bet + 90, Gems + Account.OwedGems);
    }

    [Fact]
    public void AFloorThatIsFallingOffCannotBeOutrunByTakingOrQuitting()
    {
        long before = Begin(fallsAt: 1);
        // Tapping without Drop's wait leaves the second floor in the air for the next lines.
        Run.Tap("Play");
        Menu.OnCollectButtonClick();
        Assert.Equal(GameState.BlockDropping, Machine.CurrentState);
        Restart();
        // The loss was settled when the floor was dropped, so neither collecting nor restarting
        // saves the 25 gems of the first floor.
        Assert.Equal(before - Bet, Gems);
    }

    [Fact]
    public void AVideoSavesTheTowerAndTheSameFloorCanFallAgain()
    {
        long before = Begin(fallsAt: 1, offerChance: 1);
        Drop();
        Run.Step(2);
        // While the offer is open, nothing is owed: the first floor's win comes back only with the
        // video.
        Assert.Equal((MenuType.Finish, 0L), (MenuManager.Service.CurrentMenu, Account.OwedGems));
        WatchVideo("Panel/Video");
        Run.Step(1);
        // The tower is back at one floor, worth 20 x 1.25 = 25.
        Assert.Equal(
            (GameState.Idle, 1, 25L, 25L),
            (Machine.CurrentState, Machine.TowerHeight, Account.OwedGems, Menu.ControlGroup.Take.Amount));

        // The floor's chance is still 0, so it falls again. This time Escape turns the offer down,
        // and the 25 gems are gone as well as the bet.
        Drop();
        Run.Step(2);
        Run.PressKey("Escape");
        Run.Step(2);
        Assert.Equal(
            (before - Bet, false, GameState.ReadyToPlay),
            (Gems + Account.OwedGems, Menu.IsGameRunning, Machine.CurrentState));
    }

    [Fact]
    public void AScreenThatIsLeftWhileTheViewReturnsIsIdleWhenItComesBack()
    {
        Begin(fallsAt: 1);
        Drop();
        // Small steps stop right after the round ends, so that the menu is left while the view is
        // still on its way back.
        while (Machine.IsPlaying)
            Run.Step(0.02);
        MenuManager.Navigate(MenuType.Loading);
        Run.Step(2);
        MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main);
        Run.Step(1);
        // If leaving cut the return short for good, the menu would still be running and its button
        // would stay locked.
        Assert.Equal((false, true), (Menu.IsGameRunning, Menu.ControlGroup.Go.Interactable));
    }

    [Theory]
    [InlineData(CraneController.MovementMode.Arc, -200)]
    [InlineData(CraneController.MovementMode.Line, -129)]
    public void TheArmSweepsBetweenTheSameEndsOnAnArcOrALine(CraneController.MovementMode mode, int lowest)
    {
        Start(1);
        SceneObject arm = new("Arm"), hook = new("Hook");
        var crane = new CraneController(arm, hook, new SceneObject("Load")) { Mode = mode };
        Scene.Root.Add(new SceneObject("Crane") { Components = { crane }, Children = { arm, hook } });
        crane.ResetController();
        List<Vector2> positions = [];
        // 180 steps of 1/60 are three seconds of swinging, from which the ends are measured.
        for (int i = 0; i < 180; i++)
        {
            Run.Step(1 / 60.0);
            positions.Add(arm.Position);
            // The remainder turns an angle such as 350 into -10, so the hook's tilt can be
            // compared with 15 degrees either way.
            Assert.InRange(MathF.IEEERemainder(hook.Rotation, 360), -15, 15);
        }
        int left = (int)MathF.Round(positions.Min(static position => position.X));
        int right = (int)MathF.Round(positions.Max(static position => position.X));
        int bottom = (int)MathF.Round(positions.Min(static position => position.Y));
        // The ends are -153 and 153 in both modes. Only the lowest point differs: -200 on the arc,
        // -129 on the line.
        Assert.Equal((-153, 153, lowest), (left, right, bottom));
    }

    // Starts a round with its first floor, and returns the gems from before the bet.
    private long Begin(int fallsAt, float offerChance = 0)
    {
        // The config can only be changed after the start, which loads it.
        Start(1);
        ((TowerBlockModel)GameConfigs.Instance.MachineModel!).FinishShowChance = offerChance;
        foreach ((int index, LaneModel floor) in Menu.CurrentModel.GetLanes(0).Index())
        {
            // The floors pay x1.25, x1.5, x2, x2.5 and so on: the first would get x1 and is raised
            // to x1.25.
            floor.Multiplier = Math.Max(1.25f, 1 + index / 2f);
            floor.Probability = index == fallsAt ? 0 : 1;
        }
        // The machine is set up again so that its signs show the changed multipliers.
        Machine.Setup(70, Menu.GetMultipliers(0, 0));
        // Read before the first drop, which takes the bet.
        long before = Gems;
        Drop();
        return before;
    }

    private void Drop()
    {
        Run.Tap("Play");
        // Long enough for a floor to land or fall, so the next tap finds the machine ready.
        Run.Step(1.3);
    }
}
