// Configuration of Roulette: the chips, the duration of a spin and the return to player.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Table.Roulette;

public sealed class RouletteModel : PlayCountSegmentedModelContainer<RouletteSegmentModel>
{
    public override List<RouletteSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>Seconds until a tap anywhere can close the result.</summary>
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
    /// <summary>Duration of a spin in milliseconds.</summary>
    public int SpinTime { get; set; } = 8000;

    /// <summary>Target return to player, reached by adjusting the pockets' probabilities within <see cref="MaxWeightRatio"/>.</summary>
    [JsonProperty("rtp")] public float RTP { get; set; } = 0.9474f;

    [AnyValue] public float MaxWeightRatio { get; set; } = 1;

    public override void Check()
    {
        Require(SpinTime is >= 0 and <= 30_000);
        Require(float.IsFinite(RTP) && float.IsFinite(MaxWeightRatio));
    }
}
