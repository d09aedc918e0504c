// Configuration of Arrow Rush: bets, the target's speed, and its rings for each board and risk.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Nerve.ArrowRush;

public sealed class ArrowRushModel : PlayCountSegmentedModelContainer<ArrowRushSegmentModel>
{
    /// <summary>The target's rotation speed, in degrees per second counter-clockwise; negative is clockwise.</summary>
    [AnyValue] public float SpinSpeed { get; set; }

    public List<long> Bets { get; set; } = [];
    public override List<ArrowRushSegmentModel> Segments { get; set; } = [];

    public override void Check()
    {
        base.Check();
        Require(Math.Abs(SpinSpeed) <= 720);
        RequireBets(Bets);
    }
}

public sealed class ArrowRushSegmentModel : PlayCountSegmentedModel
{
    public List<BoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class BoardModel : JsonModel
{
    public List<RiskModel> Risks { get; set; } = [];

    public override void Check() => Require(Risks.Count > 0);
}

public sealed class RiskModel : JsonModel
{
    public const int MostRings = 4, MostPieces = 24;

    /// <summary>The target's rings from the outside in. Each is cut into pieces, listed clockwise.</summary>
    public List<List<BaseChanceItem>> Rings { get; set; } = [];

    /// <summary>The pieces of all rings, the outermost ring first. The shuffle bag stores indices into this list.</summary>
    [JsonIgnore] public IEnumerable<BaseChanceItem> Pieces => Rings.SelectMany(static ring => ring);

    [JsonIgnore] public float[] Weights => [.. Pieces.Select(static piece => Math.Max(0, piece.Probability))];

    [JsonIgnore] public float TopMultiplier => Pieces.Where(static piece => piece.Probability > 0).Max(static piece => piece.Multiplier);

    public override void Check()
    {
        Require(Rings is { Count: >= 1 and <= MostRings }, $"1 to {MostRings} rings");
        Require(Rings.TrueForAll(static ring => ring.Count is >= 1 and <= MostPieces), $"1 to {MostPieces} pieces in each ring");
        Require(Pieces.All(static piece => piece is { Multiplier: <= 1e6f, Probability: <= 1e9f }), "multipliers and probabilities in range");
        Require(Weights.Any(static weight => weight > 0), "a piece that can be hit");
    }
}
