// The configuration of what can be collected between the pegs, and of the rewards for it.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public sealed class BonusModel : JsonModel
{
    public bool Enabled { get; set; }
    public int FillAmountPerCollect { get; set; }

    /// <summary>How long an item stays, in milliseconds.</summary>
    public long MinBonusLifeSpan { get; set; }

    public long MaxBonusLifeSpan { get; set; }

    /// <summary>For each board the weights of its places; without them places in the middle come more often.</summary>
    public List<float[]> PointProbabilities { get; set; } = [];

    [JsonProperty("spawn_model")] public List<BonusSpawnModel> SpawnModels { get; set; } = [];
    [JsonProperty("bar_model")] public List<BonusBarModel> BonusBarModels { get; set; } = [];

    /// <summary>Switched on, with something to collect and something to get for it.</summary>
    [JsonIgnore] public bool IsUsable => Enabled && SpawnModels.Count > 0 && BonusBarModels.Exists(static bar => bar.Gifts.Any());

    /// <summary>The place of the bar that comes at this one: those that bring nothing are passed over, and the last one repeats.</summary>
    public int FindBar(int index)
    {
        int next = BonusBarModels.FindIndex(Math.Clamp(index, 0, BonusBarModels.Count - 1), static bar => bar.Gifts.Any());
        return next >= 0 ? next : BonusBarModels.FindLastIndex(static bar => bar.Gifts.Any());
    }
}

/// <summary>So many items appear until the player has played so often.</summary>
public sealed class BonusSpawnModel : JsonModel
{
    public long MaxChipCount { get; set; }
    public int SpawnCount { get; set; }
}

public sealed class BonusBarModel : JsonModel
{
    public int RequiredCollectCount { get; set; }
    public List<ProductItem> Rewards { get; set; } = [];

    /// <summary>What it brings today.</summary>
    [JsonIgnore] public IEnumerable<ProductItem> Gifts => Rewards.Where(static reward => reward.ProductType != ProductType.LuckyChest || GameConfigs.Instance.LuckyChest.HasRewards);
}
