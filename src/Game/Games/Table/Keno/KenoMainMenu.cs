// Runs a round of Keno: reveals the winning numbers and pays by the hits.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Notifications;
using Orvel.Ui.Controls;

namespace Orvel.Games.Table.Keno;

/// <summary>Raised when the winning numbers are decided, before any is shown.</summary>
public readonly record struct KenoDrawnEvent : IEvent;

public sealed class KenoMainMenu(KenoMachine machine) : BaseMainMenuSegmented<KenoModel, KenoSegmentModel, GameControlGroup, KenoMachine>
{
    public override KenoMachine Machine => machine;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => CurrentSegment.Boards[BoardIndex].Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. CurrentSegment.Boards.Select(static board => $"{board.BoardSize}")];

    protected override MenuType ClaimMenuType => MenuType.Result;

    // The round ends when the whole screen is reset, not already when the board is.
    protected override bool IsGameFinishedOnMachineReady => false;

    // The boards on offer change with the number of rounds played, so the selected index may be too high.
    private int BoardIndex => Math.Clamp(SelectedBoardIndex, 0, BoardOptionCount - 1);

    public override bool Play(bool isRewarded)
    {
        if (machine.CanPlay)
            return base.Play(isRewarded);
        // Show no notice for a free round, which may start by itself. A tap on play also tries a paid round, and shows the notice then.
        if (!isRewarded)
            AskForPick();
        return false;
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        machine.Setup(MachineModel!, SegmentIndex, BoardIndex, Math.Clamp(SelectedRiskIndex, 0, RiskOptionCount - 1));
    }

    protected override async Task PlayRoundAsync()
    {
        machine.SelectWinningNumbers();
        float multiplier = machine.GetMultiplier(machine.MatchedNumberCount);
        long reward = Gems.Win(RoundBet, multiplier);
        Promise(reward);
        new KenoDrawnEvent().Raise();

        await machine.Play(RoundToken);
        // The reward decides whether the round is won: some pay tables also pay for zero hits.
        FinishAndGiveReward(reward, multiplier, reward > 0);
    }

    protected override void OnRewardedPlayEarned(RewardedPlayEarnedEvent earned)
    {
        base.OnRewardedPlayEarned(earned);
        if (!machine.CanPlay)
            AskForPick();
    }

    protected override void PrepareMenuToNewGame()
    {
        machine.Reset();
        if (ProgressRemainingPlayCount())
            UpdateBoard();
        base.PrepareMenuToNewGame();
    }

    protected override ResultMenuArgs CreateResultMenuArgs(List<ProductItem> rewards, float multiplier, bool isWin) => new KenoResultMenuArgs(
        base.CreateResultMenuArgs(rewards, multiplier, isWin),
        selectedHitNumbers: [.. machine.SelectedNumbers.Where(machine.WinningNumbers.Contains)],
        totalSelectionCount: machine.SelectedCellsCount);

    private static void AskForPick() => InGameNotification.AddWithLocalizationUnique("KENO.WARNING.SELECT_NUMBER");
}
