// Runs the round of Keno: chooses the winning numbers, reveals them, and pays by the number of hits.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Notifications;
using Orvel.Ui.Controls;

namespace Orvel.Games.Table.Keno;

/// <summary>Raised when the winning numbers are decided, before any is shown. The tests' simulated players record it.</summary>
public readonly record struct KenoDrawnEvent : IEvent;

public sealed class KenoMainMenu(KenoMachine machine) : BaseMainMenuSegmented<KenoModel, KenoSegmentModel, GameControlGroup, KenoMachine>
{
    public override KenoMachine Machine => machine;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => CurrentSegment.Boards[BoardIndex].Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. CurrentSegment.Boards.Select(static board => $"{board.BoardSize}")];

    protected override MenuType ClaimMenuType => MenuType.Result;

    // The machine becomes ready in the middle of PrepareMenuToNewGame, but the round only ends when that method is done.
    protected override bool IsGameFinishedOnMachineReady => false;

    // The available boards depend on how many rounds have been played, so the selected one may no longer exist. Limit the index.
    private int BoardIndex => Math.Clamp(SelectedBoardIndex, 0, BoardOptionCount - 1);

    public override bool Play(bool isRewarded)
    {
        if (machine.CanPlay)
            return base.Play(isRewarded);
        // Ask the player to pick numbers only for a paid round: free rounds are also attempted automatically, without a tap.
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
        // Don't decide the win by the number of hits: a pay table may pay for no hits, and nothing for one hit.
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
