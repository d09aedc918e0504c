// Configuration of Classic Tower: the size of each tower and the mines per row.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;

namespace Orvel.Games.Ladder.ClassicTower;

public sealed class ClassicTowerModel : BaseMineLogicModel<ClassicTowerSegmentModel>
{
    /// <summary>Number of rows that the first-step tutorial guides the player through; 0 or less disables it.</summary>
    public int FirstStepTutorialCount { get; set; }

    protected override IEnumerable<MineChanceModel> ChanceModels =>
        from segment in Segments from board in segment.Boards from risk in board.Risks select risk.ChanceModel;

    public IEnumerable<GameReturn> GetReturns() =>
        from segment in Segments
        from board in segment.Boards.Index()
        from risk in board.Item.Risks.Index()
        let name = $"{board.Item.RowCount} rows, {risk.Item.MineCountByRow} of {board.Item.ColumnCount} mined"
        from line in risk.Item.ChanceModel.GetReturns(name, DistributionSampleCount, Bets, board.Index, risk.Index)
        select line;
}

public sealed class ClassicTowerSegmentModel : PlayCountSegmentedModel
{
    public List<ClassicTowerBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class ClassicTowerBoardModel : JsonModel
{
    /// <summary>Highest number of risk levels per tower, because the game has only five names for them.</summary>
    private const int MaxRisks = 5;

    /// <summary>Number of rows; the player needs one gem from each row to win the round.</summary>
    public int RowCount { get; set; }

    public int ColumnCount { get; set; }
    public List<ClassicTowerRiskModel> Risks { get; set; } = [];

    public override void Check()
    {
        Require(RowCount is > 0 and <= 100);
        Require(ColumnCount is > 0 and <= 8);
        Require(Risks.Count is > 0 and <= MaxRisks);
        Require(Risks.TrueForAll(risk => risk.MineCountByRow < ColumnCount), "a gem in every row");
        Require(Risks.TrueForAll(risk => risk.ChanceModel.Multipliers.Count >= RowCount), "a multiplier for every row");
    }
}

public sealed class ClassicTowerRiskModel : JsonModel
{
    public int MineCountByRow { get; set; }
    public MineChanceModel ChanceModel { get; set; } = new();

    public override void Check() => ChanceModel.Check();
}
