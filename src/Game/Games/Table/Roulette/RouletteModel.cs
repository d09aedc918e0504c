// The configuration of Roulette: its chips, and for each stage of a player how long the ball rolls and how fair the wheel is.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Table.Roulette;

public sealed class RouletteModel : PlayCountSegmentedModelContainer<RouletteSegmentModel>
{
    public override List<RouletteSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>Seconds until a tap anywhere closes the result.</summary>
    public float TapToContinueDelay { get; set; } = 1.3f;

    [JsonIgnore] public List<long> SortedBets => [.. Bets.Order()];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
    }
}

public sealed class RouletteSegmentModel : PlayCountSegmentedModel
{
    /// <summary>In milliseconds.</summary>
    public int SpinTime { get; set; } = 8000;

    /// <summary>The share of a stake that is to come back, as far as <see cref="MaxWeightRatio"/> allows.</summary>
    [JsonProperty("rtp")] public float RTP { get; set; } = 0.9474f;

    public float MaxWeightRatio { get; set; } = 1;

    public override void Check()
    {
        Require(SpinTime is >= 0 and <= 30_000);
        Require(float.IsFinite(RTP) && float.IsFinite(MaxWeightRatio));
    }
}
