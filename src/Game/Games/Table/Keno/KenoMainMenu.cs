// The round of Keno: pick numbers, play, and the count of hits is paid in a popup.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Notifications;
using Orvel.Ui.Controls;

namespace Orvel.Games.Table.Keno;

/// <summary>The numbers have been drawn; none is shown yet. The players of the tests keep their book by it.</summary>
public readonly record struct KenoDrawnEvent : IEvent;

public sealed class KenoMainMenu(KenoMachine machine) : BaseMainMenuSegmented<KenoModel, KenoSegmentModel, GameControlGroup, KenoMachine>
{
    public override KenoMachine Machine => machine;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => CurrentSegment.Boards[BoardIndex].Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. CurrentSegment.Boards.Select(static board => $"{board.BoardSize}")];

    protected override MenuType ClaimMenuType => MenuType.Result;

    // The machine also gets ready in the middle of preparing the next round.
    protected override bool IsGameFinishedOnMachineReady => false;

    // A new segment may have fewer boards than the panel still shows.
    private int BoardIndex => Math.Clamp(SelectedBoardIndex, 0, BoardOptionCount - 1);

    public override bool Play(bool isRewarded)
    {
        if (machine.CanPlay)
            return base.Play(isRewarded);
        // A free round is also tried by itself, when nobody has asked for it. A press tries a paid one too.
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
        // The table decides, not the hits: it may pay for none, and nothing for one.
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
        base.CreateResultMenuArgs(rewards, multiplier, isWin), [.. machine.SelectedNumbers.Where(machine.WinningNumbers.Contains)], machine.SelectedCellsCount);

    private static void AskForPick() => InGameNotification.AddWithLocalizationUnique("KENO.WARNING.SELECT_NUMBER");
}
