// Zuzur's configuration: despite their names, "risks" set the number of stones, "boards" that of mines.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;

namespace Orvel.Games.Ladder.Zuzur;

public sealed class MineModel : BaseMineLogicModel<MineSegmentModel>
{
    protected override IEnumerable<MineChanceModel> ChanceModels =>
        Segments.SelectMany(static segment => segment.Risks).SelectMany(static risk => risk.Boards).Select(static board => board.ChanceModel);

    public IEnumerable<GameReturn> GetReturns() =>
        from segment in Segments
        from risk in segment.Risks.Index()
        from board in risk.Item.Boards.Index()
        from line in board.Item.ChanceModel.GetReturns(
            $"{risk.Item.CellCount} cells, {board.Item.MineCount} mined", DistributionSampleCount, Bets, board.Index, risk.Index)
        select line;
}

public sealed class MineSegmentModel : PlayCountSegmentedModel
{
    public List<MineRiskModel> Risks { get; set; } = [];

    public override void Check() => Require(Risks.Count > 0);
}

public sealed class MineRiskModel : JsonModel
{
    public int CellCount { get; set; }
    public List<MineBoard> Boards { get; set; } = [];

    public override void Check()
    {
        Require(CellCount is > 1 and <= 225);
        Require(Boards.Count > 0 && Boards.TrueForAll(board => board.MineCount < CellCount), "boards with a gem");
    }
}

public sealed class MineBoard : JsonModel
{
    public int MineCount { get; set; }
    public MineChanceModel ChanceModel { get; set; } = new();

    /// <summary>Probability, 0 to 1, that a gem comes with a key to the chest.</summary>
    public float KeySpawnChance { get; set; }

    /// <summary>Keys needed in one round to open the lucky chest; 0 means no chest.</summary>
    public int RequiredKeys { get; set; }

    public override void Check()
    {
        Require(MineCount > 0);
        ChanceModel.Check();
    }
}
