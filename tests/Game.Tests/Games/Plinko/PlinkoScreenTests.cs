// Plinko as the player has it: stakes, wins and what may be chosen while boosters are active.
using Orvel.App;
using Orvel.Foundation;
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

public sealed class PlinkoScreenTests : RestartableGame
{
    private readonly PlinkoMainMenu _menu;

    public PlinkoScreenTests() : base(OrvelApp.Plinko)
    {
        Start();
        Run.StepUntil(() => Scene.Find<PlinkoMainMenu>() is { Machine.IsReadyToUse: true, IsGameRunning: false } menu && menu.ControlGroup.SelectionController.BoardSelector!.Object.Interactable);
        _menu = Scene.Find<PlinkoMainMenu>()!;
    }

    private bool CanChooseBoard => _menu.ControlGroup.SelectionController.BoardSelector!.Object.Interactable;
    private bool CanChooseBet => _menu.ControlGroup.BetController.Object.Interactable;

    [Fact]
    public void FreeBallsCostNothingAndEveryOneOfThemPays()
    {
        long before = Gems, won = 0;
        int landed = 0;
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => (landed, won) = (landed + 1, won + finish.WinAmount));
        new FreeBallsEarnedEvent(5).Raise();
        Assert.False(CanChooseBoard);
        Run.StepUntil(() => landed == 5);
        Run.Step(1);
        Assert.Equal((before + won, false, true), (Gems, _menu.IsGameRunning, CanChooseBoard));
        Run.Tap("Play");
        Run.StepUntil(() => landed == 6);
    }

    [Fact]
    public void ABoardThatWasHiddenWhileItsPegsCameIsPutUpAgain()
    {
        var model = (PlinkoModel)GameConfigs.Instance.MachineModel!;
        _menu.Machine.Setup(model, model.BoardModels[1], 1, 0);
        _menu.Object.Active = false;
        Run.Step(1);
        _menu.Object.Active = true;
        _menu.Machine.Setup(model, model.BoardModels[1], 1, 0);
        Run.StepUntil(() => _menu.Machine.IsReadyToUse, 3);
    }

    [Fact]
    public void AChipThatAGateAddsIsPaidOnItsOwnBetBesideThePlayedOne()
    {
        _menu.Play(false);
        long expected = Gems + Orvel.Play.OwedGems.Amount + _menu.Machine.SlotController.SpawnedSlots[0].GetWin(70);
        _menu.Machine.SlotController.SpawnedSlots[0].Pay(new PlinkoChipArgs(1, 0, 40, default) { Bet = 70 });
        Run.StepUntil(() => !_menu.IsGameRunning);
        Assert.Equal(expected, Gems);
    }

    [Fact]
    public void BoardAndRiskStayWhileAnyBoosterIsActive()
    {
        new ShieldStateChangedEvent(3, true).Raise();
        new ShieldStateChangedEvent(3, true).Raise();
        new JackpotEarnedEvent().Raise();
        Assert.Equal((false, true), (CanChooseBoard, CanChooseBet));
        new ShieldStateChangedEvent(3, false).Raise();
        Assert.False(CanChooseBoard);
        new JackpotClosedEvent().Raise();
        Assert.Equal((true, true), (CanChooseBoard, CanChooseBet));
    }
}
