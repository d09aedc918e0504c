// Configuration of the lucky chest: a series of rewards, which depends on the player's gem balance.
using Newtonsoft.Json;

namespace Orvel.App.Models;

public sealed class LuckyChestModel : JsonModel
{
    public List<LuckyChestSegment> Segments { get; set; } = [];

    /// <summary>False if no rewards are configured, which hides the chests and keys.</summary>
    [JsonIgnore] public bool HasRewards => Segments.Count > 0;

    private static AccountViewModel Account => GameManager.Instance.Account;

    public LuckyChestSegment GetCurrentSegment() => Segments.GetSegmentForBalance(Account.SoftCurrencyBalance);

    /// <summary>Index of the next chest's reward. The last reward repeats forever.</summary>
    public int GetNextIndex() => Math.Clamp(Account.LastLuckyChestIndex + 1, 0, GetCurrentSegment().Rewards.Count - 1);

    public ProductItem GetReward() => GetCurrentSegment().Rewards[GetNextIndex()];

    public override void Check() => Require(!HasRewards || Segments.FindSegmentForBalance(0) != null, "rewards for a balance of 0");
}

public sealed class LuckyChestSegment : SegmentByBalance
{
    public List<ProductItem> Rewards { get; set; } = [];

    public override void Check() => Require(Rewards.Count > 0);
}
