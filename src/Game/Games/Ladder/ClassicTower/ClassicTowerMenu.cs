// The round of Classic Tower. Tapping a door on the lowest floor starts it too, not just the play button.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.ClassicTower;

public sealed class ClassicTowerMenu(ClassicTowerMachine machine) : BaseCellGameMenu<ClassicTowerModel, ClassicTowerSegmentModel>
{
    private bool _isStartedByCellClick;

    public override ClassicTowerMachine Machine => machine;
    public IReadOnlyList<ClassicTowerBoardModel> Boards => CurrentSegment.Boards;

    public override int BoardOptionCount => Boards.Count;

    // A board selected under an older configuration may no longer exist: OfBoard takes the last one instead.
    public override int RiskOptionCount => OfBoard(Boards).Risks.Count;

    public override IReadOnlyList<string> BoardOptionDescriptions => [.. Boards.Select(static board => $"{board.RowCount}")];

    public override IReadOnlyList<string> RiskOptionDescriptions =>
        [.. base.RiskOptionDescriptions.Concat([Text("RISK_FACTOR.EXTREME"), Text("RISK_FACTOR.CRAZY")]).Take(RiskOptionCount)];

    public int FirstStepTutorialCount => MachineModel!.FirstStepTutorialCount;

    protected override Func<SceneObject> FinishIcon => Door.BuildSleepingDragon;
    protected override string FinishDescriptionKey => "CLASSIC_TOWER.SECOND_CHANCE";

    protected override Func<bool> GetConditionFor(TutorialType type) => type == TutorialType.FirstStepTutorial
        ? () => !_isStartedByCellClick && GameInProgress && machine.GemReveals < FirstStepTutorialCount
        : base.GetConditionFor(type);

    protected override void OnCellClicked(Cell cell, int reveals)
    {
        if (!GameInProgress && cell.CurrentState == Cell.State.Hidden)
        {
            // Set before Play, which checks whether to start the tutorial.
            _isStartedByCellClick = true;
            _isStartedByCellClick = Play(isRewarded: false);
        }
        base.OnCellClicked(cell, reveals);
    }

    // If a mine interrupts the first-step tutorial, it starts again in the next round.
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
