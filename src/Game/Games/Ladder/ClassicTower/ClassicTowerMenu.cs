// Runs a round of Classic Tower, from the first door to the payout.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>
/// Connects clicks on doors to the tower's machine, and takes the board and risk choices from the
/// current segment. A click on a closed door can start the round by itself; `_isStartedByCellClick`
/// then holds back the first-step tutorial until `OnPostCompletion` clears it and prepares the next
/// board.
/// </summary>
public sealed class ClassicTowerMenu(ClassicTowerMachine machine) : BaseCellGameMenu<ClassicTowerModel, ClassicTowerSegmentModel>
{
    private bool _isStartedByCellClick;

    public override ClassicTowerMachine Machine => machine;
    public IReadOnlyList<ClassicTowerBoardModel> Boards => CurrentSegment.Boards;

    public override int BoardOptionCount => Boards.Count;

    /// <summary>
    /// Depends on the selected board, so the number of risks can change when the player switches
    /// boards.
    /// </summary>
    public override int RiskOptionCount => OfBoard(Boards).Risks.Count;

    public override IReadOnlyList<string> BoardOptionDescriptions => [.. Boards.Select(static board => $"{board.RowCount}")];

    public override IReadOnlyList<string> RiskOptionDescriptions =>
        [.. base.RiskOptionDescriptions.Concat([Text("RISK_FACTOR.EXTREME"), Text("RISK_FACTOR.CRAZY")]).Take(RiskOptionCount)];

    public int FirstStepTutorialCount => MachineModel!.FirstStepTutorialCount;

    protected override Func<SceneObject> SecondChanceIcon => Door.BuildSleepingDragon;
    protected override string SecondChanceDescriptionKey => "CLASSIC_TOWER.SECOND_CHANCE";

    /// <summary>
    /// The returned function reads the state on each call, not once. With a
    /// `FirstStepTutorialCount` of 2, it holds while 0 or 1 gems are found, and stops at the
    /// second.
    /// </summary>
    protected override Func<bool> GetConditionFor(TutorialType type) => type == TutorialType.FirstStepTutorial
        ? () => !_isStartedByCellClick && GameInProgress && machine.GemReveals < FirstStepTutorialCount
        : base.GetConditionFor(type);

    protected override void OnCellClicked(Cell cell, int reveals)
    {
        if (!GameInProgress && cell.CurrentState == Cell.State.Hidden)
        {
            // Set this first: Play would otherwise start the first-step tutorial.
            _isStartedByCellClick = true;
            // If the round doesn't start, the flag becomes false again, so a later start without a
            // door click can still show the tutorial.
            _isStartedByCellClick = Play(isRewarded: false);
        }
        base.OnCellClicked(cell, reveals);
    }

    // Hitting a mine stops the first-step tutorial; the next round repeats it.
    protected override Task OnCellRevealed(Cell cell, HitItem? hit, int reveals)
    {
        if (cell.IsBomb()
            && ServiceManager.TryGet(out ITutorialService? tutorials)
            && tutorials.CurrentTutorial is { TutorialType: TutorialType.FirstStepTutorial } tutorial)
        {
            tutorial.IsPlayedInSession = false;
            tutorials.StopTutorial(tutorial);
        }
        return base.OnCellRevealed(cell, hit, reveals);
    }

    protected override void OnPostCompletion(bool segmentChanged)
    {
        _isStartedByCellClick = false;
        // In an unchanged segment, `Generate` is enough: it hides the bottom row's results again
        // and makes the rows above inactive.
        if (segmentChanged)
            UpdateBoard();
        else
            machine.Generate();
    }

    protected override void ProcessBoardFeatureResetting()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 0).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndex, 0).Raise();
        new BoardIndexChangedEvent(0).Raise();
        new RiskFactorChangedEvent(0).Raise();
    }
}
