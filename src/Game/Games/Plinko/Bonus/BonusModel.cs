// Configuration of the bonus gems between the pegs: collecting them fills a bar and earns rewards.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public sealed class BonusModel : JsonModel
{
    public bool Enabled { get; set; }
    public int FillAmountPerCollect { get; set; }

    /// <summary>Shortest time that a bonus gem stays on the board, in milliseconds.</summary>
    public long MinBonusLifeSpan { get; set; }

    public long MaxBonusLifeSpan { get; set; }

    /// <summary>For each board, the weights that say how likely a gem appears at each position between the pegs.</summary>
    public List<float[]> PointProbabilities { get; set; } = [];

    [JsonProperty("spawn_model")] public List<BonusSpawnModel> SpawnModels { get; set; } = [];
    [JsonProperty("bar_model")] public List<BonusBarModel> BonusBarModels { get; set; } = [];

    [JsonIgnore] public bool IsUsable => Enabled && SpawnModels.Count > 0 && BonusBarModels.Exists(static bar => bar.Gifts.Any());

    /// <summary>Finds the first bonus bar with rewards from this index on, or else the last one.</summary>
    public int FindBar(int index)
    {
        int next = BonusBarModels.FindIndex(Math.Clamp(index, 0, BonusBarModels.Count - 1), static bar => bar.Gifts.Any());
        return next >= 0 ? next : BonusBarModels.FindLastIndex(static bar => bar.Gifts.Any());
    }
}

/// <summary>Says how many bonus gems appear, depending on how often the player has played.</summary>
public sealed class BonusSpawnModel : JsonModel
{
    /// <summary>Number of plays, not chips, up to which this model applies.</summary>
    public long MaxChipCount { get; set; }

    /// <summary>Number of bonus gems that appear, one by one.</summary>
    public int SpawnCount { get; set; }
}

public sealed class BonusBarModel : JsonModel
{
    public int RequiredCollectCount { get; set; }
    public List<ProductItem> Rewards { get; set; } = [];

    /// <summary>The rewards to pay. A lucky chest is left out while no contents are configured for it.</summary>
    [JsonIgnore]
    public IEnumerable<ProductItem> Gifts =>
        Rewards.Where(static reward => reward.ProductType != ProductType.LuckyChest || GameConfigs.Instance.LuckyChest.HasRewards);
}
