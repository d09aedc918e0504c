// Configuration of the fortune wheels, and the random choice of a slice by its weight.
using Newtonsoft.Json;

namespace Orvel.App.Models;

public sealed class WheelModel : JsonModel
{
    /// <summary>Milliseconds between two free spins.</summary>
    public long IntervalMs { get; set; }

    /// <summary>The wheel's slices, in the order in which they follow each other around the wheel.</summary>
    public List<FortuneWheelItemModel> Items { get; set; } = [];

    [JsonProperty("most_valued_color")] public string MostValuedSliceColorHex { get; set; } = "";
    [JsonIgnore] public Color? MostValuedSliceColor => ColorText.Parse(MostValuedSliceColorHex);

    [JsonIgnore] public bool CanRun => Items.Exists(static item => item.Chance > 0);

    /// <summary>A slice's probability, from 0 to 1.</summary>
    public double ShareOf(FortuneWheelItemModel slice) =>
        slice.Chance > 0 ? (double)slice.Chance / Items.Sum(static item => Math.Max(0L, item.Chance)) : 0;

    public void UpdateIndex()
    {
        for (int i = 0; i < Items.Count; i++)
            Items[i].Index = i;
    }

    public FortuneWheelItemModel Run()
    {
        if (Items is not { Count: > 0 })
            throw new InvalidOperationException("FortuneWheel has no items.");
        int total = Items.Aggregate(0, (sum, item) => checked(sum + Math.Max(0, item.Chance)));
        if (total == 0)
            throw new InvalidOperationException("Total chance must be greater than zero.");
        int drawn = Rng.Range(0, total);
        foreach (FortuneWheelItemModel item in Items)
        {
            drawn -= Math.Max(0, item.Chance);
            if (drawn < 0)
                return item;
        }
        return Items[^1];
    }

    public override void Check()
    {
        Require(Items.Sum(static item => Math.Max(0L, item.Chance)) is > 0 and <= int.MaxValue, "chances with a sum from 1 to 2^31");
        Require(Items.TrueForAll(static item => item.Reward != null), "a reward on every slice");
    }
}

public sealed class FortuneWheelItemModel : JsonModel
{
    public ProductItem? Reward { get; set; }

    /// <summary>The slice's weight in the random choice; 0 or less is never chosen.</summary>
    public int Chance { get; set; }

    [JsonConverter(typeof(ChannelColorConverter))] public Color? Color { get; set; }
    [JsonProperty("rewardedVideoMultiplier")] public int RewardedVideoMultiplier { get; set; }
    [JsonProperty("Index")] public int Index { get; set; }

    /// <summary>The reward multiplied by RewardedVideoMultiplier, for players who watch a rewarded video.</summary>
    [JsonIgnore]
    public ProductItem RewardedVideoReward => Reward is { } reward
        ? new ProductItem(reward.ProductType, reward.Value * RewardedVideoMultiplier)
        : throw new InvalidOperationException("The slice has no reward.");
}
