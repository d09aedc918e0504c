// Runs a round of Tower Block: after each floor, the player takes the win or goes on.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Widgets;
using GameState = Orvel.Games.Ladder.TowerBlock.TowerBlockMachine.GameState;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>Reports a drop's result to the simulated players in the tests.</summary>
public readonly record struct FloorDecidedEvent(bool IsSuccess) : IEvent;

/// <summary>Raised when a rewarded video has saved the round after a floor fell.</summary>
public readonly record struct TowerSavedEvent : IEvent;

/// <summary>
/// `PlayRoundAsync` starts the machine and drops the first floor; each press of the drop button
/// repeats `DropAsync`. The machine reports back through `OnTowerStateChanged`, which sets the
/// buttons and, on `Won` or `Lost`, leads to `OnGameCompleted`. The result comes from the model,
/// and the machine only shows it.
/// </summary>
public sealed class TowerBlockMainMenu(TowerBlockMachine machine, RectStater machineRectStater)
    : BaseMainMenu<TowerBlockModel, LadderControlGroup, TowerBlockMachine>
{
    private const int LayoutBeforeRound = 0, LayoutWhilePlaying = 1;
    private const int FloorsBeforeTakeTutorial = 2;

    /// <summary>Pauses before the result, so the player sees the finished roof or the fall.</summary>
    private const float RoofSeconds = 0.8f, FallSeconds = 1;

    public RoadModel CurrentModel => MachineModel!.Towers[SelectedBoardIndex];

    public override TowerBlockMachine Machine => machine;
    public override int BoardOptionCount => MachineModel!.Towers.Count;
    public override int RiskOptionCount => OfBoard(MachineModel!.Towers).RiskCount;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. MachineModel!.Towers.Select(static tower => $"{tower.ChanceItems.Count}")];
    public override float LastMultiplier => machine.CurrentMultiplier;
    /// <summary>
    /// Follows the tower's height through `LastMultiplier`, so it must be read before the machine
    /// is reset.
    /// </summary>
    public override long CurrentReward => Gems.WinRounded(RoundBet, LastMultiplier);

    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float FinishMenuShowChance => MachineModel!.FinishShowChance;
    protected override bool UseBoardFeatureResetting => true;

    public List<float> GetMultipliers(int boardIndex, int riskIndex) => MachineModel!.GetMultipliers(boardIndex, riskIndex);

    public void OnDropButtonClick() => ContinueRound(DropAsync);

    /// <summary>
    /// Does nothing while a floor is dropping or before the first one stands. Otherwise the machine
    /// changes to `Won`, and the payout follows from that event.
    /// </summary>
    public void OnCollectButtonClick() => machine.FinishGame();

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void OnAfterShow(object? param)
    {
        // Subscribe before the base call, so that a state change raised during it still reaches
        // this menu.
        machine.OnStateChanged += OnTowerStateChanged;
        machine.OnFloorBuilt += ShowWorth;
        base.OnAfterShow(param);
    }

    protected override void OnBeforeHide()
    {
        machine.OnStateChanged -= OnTowerStateChanged;
        machine.OnFloorBuilt -= ShowWorth;
        base.OnBeforeHide();
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        UpdateMachine();
    }

    /// <summary>
    /// The risk changes both the crane's speed and the multipliers, so the machine is set up again
    /// from the ground.
    /// </summary>
    protected override void ChangeRiskIndex() => UpdateMachine();

    protected override async Task PlayRoundAsync()
    {
        // Wait for the layout first, so the first floor doesn't drop while the board is still
        // changing. `RoundToken` ends the wait if the round is broken off.
        await machineRectStater.SetState(LayoutWhilePlaying)!.Wait(RoundToken);
        machine.Play();
        await DropAsync();
    }

    protected override void OnBrokenOff() => machineRectStater.SetState(LayoutBeforeRound);

    /// <summary>
    /// The two callbacks are the only ways on from this menu: the first ends the round as a loss,
    /// the second returns to the standing tower.
    /// </summary>
    protected override void ShowFinishMenu() => ContinueRound(async () =>
    {
        await Frame.DelayReal(FallSeconds, RoundToken);
        MenuManager.Navigate(
            MenuType.Finish,
            new FinishMenu.Args(iconTemplate: null, () => OnGameCompleted(false), ContinueGame, "TB.FINISH.DESC_CONTINUE"));
    });

    protected override Func<bool> GetConditionFor(TutorialType type) => type == TutorialType.Collect
        ? () => machine is { CurrentState: GameState.Idle, TowerHeight: >= FloorsBeforeTakeTutorial }
        : base.GetConditionFor(type);

    private void UpdateMachine() =>
        machine.Setup(MachineModel!.GetSpeed(SelectedRiskIndex), GetMultipliers(SelectedBoardIndex, SelectedRiskIndex));

    // Saves the payout before the block falls, so quitting the game can't change it.
    private Task DropAsync()
    {
        // The number of standing floors is also the index of the next one: with 3 floors built,
        // entry 3 describes the fourth.
        LaneModel floor = CurrentModel.ChanceItems[machine.TowerHeight].GetLaneByRisk(SelectedRiskIndex);
        bool isSuccess = !floor.IsDead;
        // In any other state the machine refuses the drop, so the promised payout must stay
        // unchanged too.
        if (machine.CurrentState == GameState.Idle)
        {
            Promise(isSuccess ? Gems.WinRounded(RoundBet, floor.Multiplier) : 0);
            new FloorDecidedEvent(isSuccess).Raise();
        }
        machine.DropBlock(isSuccess);
        return Task.CompletedTask;
    }

    private void ContinueGame()
    {
        // `DropAsync` promised 0 for the floor that fell. Promise the current reward again before
        // the machine returns to `Idle`, where the next drop can replace it.
        Promise(CurrentReward);
        new TowerSavedEvent().Raise();
        // The `Lost` state set the amount on the button to 0.
        ShowWorth();
        machine.ContinueGame();
    }

    private void ShowWorth() => ControlGroup.Take.Amount = CurrentReward;

    private void OnTowerStateChanged(GameState state)
    {
        // Taking the win needs at least one floor, while dropping needs only `Idle`. Both buttons
        // are therefore off during a drop and after the end.
        if (machine.IsPlaying)
            ControlGroup.SetButtons(canGo: state == GameState.Idle, canTake: state == GameState.Idle && machine.TowerHeight > 0);
        switch (state)
        {
            case GameState.Idle when machine.TowerHeight > 0:
                // Tried after each floor, but `GetConditionFor` holds it back until two floors
                // stand.
                TryShowTutorial(TutorialType.Collect);
                break;
            case GameState.Won:
                CompleteAfter(RoofSeconds, isWin: true);
                break;
            case GameState.Lost:
                ControlGroup.Take.Amount = 0;
                // If the finish menu opens, its callbacks end or continue the round, so completing
                // it here as well would end it twice.
                if (!TryToShowFinishMenu())
                    CompleteAfter(FallSeconds, isWin: false);
                break;
            case GameState.NotInitialized:
                machineRectStater.SetState(LayoutBeforeRound);
                break;
        }
    }

    private void CompleteAfter(float seconds, bool isWin) => ContinueRound(async () =>
    {
        await Frame.Delay(seconds, RoundToken);
        OnGameCompleted(isWin);
    });

    // Adds extra experience points, because a round takes longer than in other games.
    private void OnGameCompleted(bool isWin)
    {
        ProgressExperience(Configs.BallDropExperience);
        // Pay before the reset: the reward and the multiplier are both derived from the tower that
        // `ResetMachine` clears.
        FinishAndGiveReward(CurrentReward, LastMultiplier, isWin);
        machine.ResetMachine();
    }
}
