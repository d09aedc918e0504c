// The main screen of Vezuz, where the player bets on how high the ball flies.
using Orvel.Play;
using Orvel.Ui.Effects;

namespace Orvel.Games.Nerve.Vezuz;

/// <summary>For tests: raised before the ball flies, with the multiplier that it will reach.</summary>
public readonly record struct VezuzSpunEvent(float Result) : IEvent;

/// <summary>
/// Leads the player through a round: it takes the bet and target from the control group, lets the
/// machine draw and animate, and pays the reward. It also keeps the chart's tag in step with the
/// chosen target and bet.
/// </summary>
public sealed class VezuzMenu(VezuzMachine machine)
    : BaseMainMenuSegmented<VezuzModel, VezuzSegmentModel, VezuzGameControlGroup, VezuzMachine>
{
    private const int WinEffectCount = 8;
    private const float WinEffectInterval = 0.04f, MinAnimationDuration = 0.05f, MultiplierCompletionDelay = 0.2f;

    /// <summary>
    /// The board for which the target selector was last configured.
    /// </summary>
    private VezuzBoardModel? _board;

    public override VezuzMachine Machine => machine;
    public override int RiskOptionCount => CurrentSegment.ModelsByRisk.Count;
    public override int BoardOptionCount => Boards.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. Boards.Select(static board => $"{board.TargetMultiplier:0.##}x")];

    protected override int ReportedSegment => CurrentSegment.MinPlayCount;

    private List<VezuzBoardModel> Boards => OfRisk(CurrentSegment.ModelsByRisk).Boards;

    protected override void OnCreated()
    {
        base.OnCreated();
        // The tag shows both target and win, so a change of either the target or the bet must
        // refresh it.
        ControlGroup.TargetSelection.OnTargetChanged += _ => ShowTarget(CurrentBet);
        ControlGroup.BetSelector.OnPageChanged += bet => ShowTarget(ControlGroup.BetController.Bets[bet]);
    }

    protected override List<long> LoadBets() => MachineModel!.BetAmounts;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        VezuzBoardModel board = CurrentSegment.GetBoard(SelectedRiskIndex, SelectedBoardIndex);
        // Keep the chosen target when the player returns to the same board.
        if (board != _board)
            ControlGroup.ConfigureTargetSelection(board.TargetMultiplier, board.RangeSteps);
        _board = board;
        // Runs even for the same board, because the machine also needs the current segment, and
        // Setup makes it ready again.
        machine.Setup(MachineModel!, CurrentSegment, SelectedRiskIndex, SelectedBoardIndex);
    }

    protected override async Task PlayRoundAsync()
    {
        // Read once, so that the draw and the reward use the same target.
        float target = ControlGroup.SelectedTarget;
        (float result, bool isWin) = machine.Spin(target);
        // A win pays for the chosen target, not for the height reached: with a target of 2x, a
        // flight to 7x still pays 2x.
        long reward = isWin ? VezuzRules.GetWin(RoundBet, target) : 0;
        Promise(reward);
        new VezuzSpunEvent(result).Raise();

        ShowTarget(RoundBet);
        // Climb divides by this time, so it must not be 0.
        float seconds = Math.Max(MachineModel!.MultiplierSpeed, MinAnimationDuration);
        // The order of the arguments matters: PlayLaunchAsync resets the visuals as soon as it is
        // called, and Climb must start after that.
        await Task.WhenAll(machine.PlayLaunchAsync(RoundToken), machine.Climb(result, seconds).Wait(RoundToken));
        await Frame.Delay(MultiplierCompletionDelay, RoundToken);
        machine.ShowResult(isWin);
        if (isWin)
            await WinShow.FlyGemsAsync(machine.BallPosition, WinEffectCount, WinEffectInterval, GemAttractMode.Reactive).WaitAsync(RoundToken);
        FinishAndGiveReward(reward, result, isWin);

        await machine.PlayExitAndReturnToIdleAsync(RoundToken);
        // During the round the tag showed the win for RoundBet; now it follows the selected bet
        // again.
        ShowTarget(CurrentBet);
        // Change the board first: once `IsReadyToUse` is true, a waiting press starts the next round. `UpdateBoard` sets it itself.
        if (ProgressRemainingPlayCount())
            UpdateBoard();
        else
            machine.IsReadyToUse = true;
    }

    /// <summary>
    /// Ignores the reported value, which is the height of the flight, because the payout depends on
    /// the target.
    /// </summary>
    protected override float GetPaidMultiplier(long win, float reported) => ControlGroup.SelectedTarget;

    /// <summary>
    /// A round that is broken off skips the end of PlayRoundAsync, so the tag is set back to the
    /// current bet here.
    /// </summary>
    protected override void OnBrokenOff() => ShowTarget(CurrentBet);

    private void ShowTarget(long bet) => machine.ShowTarget(ControlGroup.SelectedTarget, VezuzRules.GetWin(bet, ControlGroup.SelectedTarget));
}
