// Runs a round of Zanthel, from the first lane to the payout.
using Orvel.App.Models;
using Orvel.Play;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>Reports the result of a lane choice to the simulated players in the tests.</summary>
public readonly record struct ZanthelStepEvent(int StepIndex, float Target, bool IsPassed) : IEvent;

/// <summary>
/// The buttons and the timer don't advance the round themselves. They go through Choose, which
/// stores the choice and clears IsChoosing; PlayRoundAsync waits for that and then acts on the
/// choice.
/// </summary>
public sealed class ZanthelMenu(ZanthelMachine machine, SceneObject board)
    : BaseMainMenuSegmented<ZanthelModel, ZanthelSegmentModel, ZanthelControlGroup, ZanthelMachine>
{
    /// <summary>
    /// Shares _choice with the lane indexes 0 to 2, so it must stay outside that range.
    /// </summary>
    private const int Take = -1;

    private int _choice;

    /// <summary>True while the player can pick a lane or take the win.</summary>
    public bool IsChoosing { get; private set; }

    public IReadOnlyList<ZanthelBoardModel> Boards => CurrentSegment.Boards;

    public override ZanthelMachine Machine => machine;
    public override int BoardOptionCount => Boards.Count;
    public override int RiskOptionCount => CurrentBoard.ModelsByRisk.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. Boards.Select(static board => $"{board.ModelsByRisk[0].ChanceItems.Count}")];
    /// <summary>
    /// Follows the machine's multiplier, so it grows only once a step has been passed and applied.
    /// </summary>
    public override long CurrentReward => Gems.WinRounded(RoundBet, machine.CurrentMultiplier);

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;

    private ZanthelBoardModel CurrentBoard => OfBoard(Boards);
    private List<ZanthelChanceItemModel> Steps => OfRisk(CurrentBoard.ModelsByRisk).ChanceItems;

    public void OnLaneButtonClicked(int laneIndex) => Choose(laneIndex);

    public void OnCollectButtonClicked()
    {
        // Before the first pass the multiplier is 0 and there is nothing to take.
        if (machine.StepIndex > 0)
            Choose(Take);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.LaneSelectionTimedOut += () => Choose(machine.CurrentLaneIndex);
        // Clears the amount at the moment of impact, before SelectLaneAsync resumes and finishes
        // the round.
        machine.Hit += () => ControlGroup.Take.Amount = 0;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<TutorialStartedEvent>(started =>
        {
            // Reading the tutorial must not use up the time for choosing. The timer starts again
            // with the next OpenChoice.
            if (started.Tutorial.TutorialType == TutorialType.FirstStepTutorial)
                machine.StopLaneSelectionTimer();
        });
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        // Setup resets the step and the multiplier, which the lane texts below are calculated
        // from.
        machine.Setup(MachineModel!, (ZanthelCharacter)CharacterManager!.ActiveCharacter!);
        UpdateLaneMultiplierTexts();
    }

    /// <summary>
    /// A round ends in one of three ways: the player takes the win, the goat passes the last step,
    /// or it is hit. The first two leave the loop and pay CurrentReward; a hit returns early,
    /// because SelectLaneAsync has already finished the round with 0.
    /// </summary>
    protected override async Task PlayRoundAsync()
    {
        machine.StartGame();
        while (machine.StepIndex < Steps.Count)
        {
            OpenChoice();
            // Wait one frame for the play button's tutorial to end, so that the next tutorial can start.
            await Frame.Next(RoundToken);
            // The player may have chosen during the frame above, so check that the choice is still
            // open.
            if (IsChoosing && machine.StepIndex == 0)
                TryShowTutorial();
            await Frame.Until(() => !IsChoosing, RoundToken);
            if (_choice == Take)
                break;
            if (!await SelectLaneAsync(_choice))
                return;
        }
        ControlGroup.ResetLaneButtonStates();
        machine.PlayHappyAnimation();
        FinishAndGiveReward(CurrentReward, machine.CurrentMultiplier, isWin: true);
    }

    protected override void PrepareMenuToNewGame()
    {
        IsChoosing = false;
        KeepInSight(board);
        // Must come before the texts: after a full climb StepIndex equals Steps.Count, and reading
        // Steps at that index would throw.
        machine.ResetMachine();
        UpdateLaneMultiplierTexts();
        base.PrepareMenuToNewGame();
        if (!IsGameRunning && ProgressRemainingPlayCount())
            UpdateBoard();
    }

    protected override Func<bool> GetConditionFor(TutorialType type) => type == TutorialType.FirstStepTutorial
        ? () => IsChoosing && machine.StepIndex < MachineModel!.FirstStepTutorialCount
        : base.GetConditionFor(type);

    /// <summary>
    /// Updates the texts before enabling the buttons, and starts the timer last, so the time runs
    /// only once the player can choose.
    /// </summary>
    private void OpenChoice()
    {
        IsChoosing = true;
        UpdateLaneMultiplierTexts();
        ControlGroup.SetInGameControls(collectEnabled: machine.StepIndex > 0, laneSelectionEnabled: true);
        machine.StartLaneSelectionTimer();
    }

    // The first choice counts: the player's, or the timer's choice of lane once time is up.
    private void Choose(int choice)
    {
        if (!IsChoosing)
            return;
        IsChoosing = false;
        _choice = choice;
        // Without this, the timer would keep running and showing its countdown while the boulders
        // roll.
        machine.StopLaneSelectionTimer();
        ControlGroup.SetInGameControls(collectEnabled: false, laneSelectionEnabled: false);
    }

    /// <summary>
    /// Returns whether the goat passed. The result is drawn first, and the boulders are then placed
    /// to match it.
    /// </summary>
    private async Task<bool> SelectLaneAsync(int laneIndex)
    {
        // Save the payout before any boulder moves, so quitting the game can't change it.
        ZanthelLaneOptionModel lane = Steps[machine.StepIndex].LaneOptions[laneIndex];
        float target = machine.GetTargetMultiplier(lane);
        bool isPassed = machine.IsLanePassed(target);
        Promise(isPassed ? Gems.WinRounded(RoundBet, target) : 0);
        new ZanthelStepEvent(machine.StepIndex, target, isPassed).Raise();

        machine.SelectLane(laneIndex);
        ControlGroup.SetLaneButtonsResolving(laneIndex);
        // SelectLane above has already set CurrentLaneIndex, which decides where the boulders go.
        await machine.PlayRockResolveAsync(machine.DecideRockLaneIndexes(isPassed), RoundToken);
        if (isPassed)
        {
            machine.ApplySelectedLaneMultiplier(lane);
            ControlGroup.Take.Amount = CurrentReward;
        }
        else
        {
            // Pays 0 but still reports the multiplier that the player was trying for.
            FinishAndGiveReward(0, target, isWin: false);
        }
        return isPassed;
    }

    /// <summary>
    /// Needs StepIndex below Steps.Count. Shows the total the player would reach, not the lane's
    /// own increase: with 1.5 won and an AddMultiplier of 0.5, the lane reads X2.
    /// </summary>
    private void UpdateLaneMultiplierTexts()
    {
        ControlGroup.ResetLaneButtonStates();
        machine.Signs.ShowStep(machine.StepIndex + 1, Steps.Count);
        for (int i = 0; i < ZanthelRules.LaneCount; i++)
        {
            float target = machine.GetTargetMultiplier(Steps[machine.StepIndex].LaneOptions[i]);
            ControlGroup.LaneButtons[i].SetMultiplier(target);
            machine.Signs.SetLaneMultiplierText(i, target);
        }
    }
}
