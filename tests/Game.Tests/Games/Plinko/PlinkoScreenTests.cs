// Plinko as the player has it: stakes, wins and what may be chosen while boosters are active.
using Orvel.App;
using Orvel.Engine.Hosting;
using Orvel.Foundation;
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

public sealed class PlinkoScreenTests : IDisposable
{
    private readonly HeadlessHost _host = new(() => GameStart.Build(OrvelApp.Plinko));
    private readonly PlinkoMainMenu _menu;

    public PlinkoScreenTests()
    {
        _host.StepUntil(() => Scene.Find<PlinkoMainMenu>() is { Machine.IsReadyToUse: true, IsGameRunning: false } menu && menu.ControlGroup.SelectionController.BoardSelector!.Object.Interactable);
        _menu = Scene.Find<PlinkoMainMenu>()!;
    }

    private static long Balance => GameManager.Instance.Account.SoftCurrencyBalance;

    private bool CanChooseBoard => _menu.ControlGroup.SelectionController.BoardSelector!.Object.Interactable;
    private bool CanChooseBet => _menu.ControlGroup.BetController.Object.Interactable;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void FreeBallsCostNothingAndEveryOneOfThemPays()
    {
        long before = Balance, won = 0;
        int landed = 0;
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => (landed, won) = (landed + 1, won + finish.WinAmount));
        new FreeBallsEarnedEvent(5).Raise();
        Assert.False(CanChooseBoard);
        _host.StepUntil(() => landed == 5);
        _host.Step(1);
        Assert.Equal((before + won, false, true), (Balance, _menu.IsGameRunning, CanChooseBoard));
        _host.Tap("Play");
        _host.StepUntil(() => landed == 6);
    }

    [Fact]
    public void ABoardThatWasHiddenWhileItsPegsCameIsPutUpAgain()
    {
        var model = (PlinkoModel)GameConfigs.Instance.MachineModel!;
        _menu.Machine.Setup(model, model.BoardModels[1], 1, 0);
        _menu.Object.Active = false;
        _host.Step(1);
        _menu.Object.Active = true;
        _menu.Machine.Setup(model, model.BoardModels[1], 1, 0);
        _host.StepUntil(() => _menu.Machine.IsReadyToUse, 3);
    }

    [Fact]
    public void AChipThatAGateAddsIsPaidOnItsOwnBetBesideThePlayedOne()
    {
        _menu.Play(false);
        long expected = Balance + Orvel.Play.OwedGems.Amount + _menu.Machine.SlotController.SpawnedSlots[0].GetWin(70);
        _menu.Machine.SlotController.SpawnedSlots[0].Pay(new PlinkoChipArgs(1, 0, 40, default) { Bet = 70 });
        _host.StepUntil(() => !_menu.IsGameRunning);
        Assert.Equal(expected, Balance);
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
