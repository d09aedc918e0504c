// Configuration that depends on the number of rounds played or on the gem balance.
using Newtonsoft.Json;

namespace Orvel.App.Models;

/// <summary>The part of a game's configuration that applies after MinPlayCount rounds.</summary>
public class PlayCountSegmentedModel(int minPlayCount) : JsonModel
{
    public PlayCountSegmentedModel() : this(0) { }

    public int MinPlayCount { get; set; } = minPlayCount;
}

/// <summary>Raised in mine games when the number of rounds played selects a different configuration.</summary>
public readonly record struct MineSegmentChangeEvent(PlayCountSegmentedModel Segment) : IEvent { public string EventName => EventNames.MineSegmentChanged; }

/// <summary>Factors by which a video multiplies a win or refunds a lost bet; -1 disables it.</summary>
public class RewardedClaimEnabledModel(float rewardedMultiplier, float reclaimMultiplier) : JsonModel
{
    public RewardedClaimEnabledModel() : this(-1, -1) { }

    public float RewardedMultiplier { get; set; } = rewardedMultiplier;
    public float ReclaimMultiplier { get; set; } = reclaimMultiplier;
}

/// <summary>A game's configuration with several variants: the number of rounds that the player has played selects one.</summary>
public abstract class PlayCountSegmentedModelContainer<T> : RewardedClaimEnabledModel where T : PlayCountSegmentedModel
{
    public abstract List<T> Segments { get; set; }

    public override void Check() => Require(Segments.Exists(static segment => segment.MinPlayCount <= 0), "a segment for 0 plays");
}

/// <summary>The part of a configuration that applies to players with at least MinBalance gems.</summary>
public class SegmentByBalance(long minBalance) : JsonModel
{
    public SegmentByBalance() : this(0) { }

    public long MinBalance { get; set; } = minBalance;
}

public sealed class RewardedPlayBalanceSegment(long minBalance, List<long> entranceFees, long intervalMs) : SegmentByBalance(minBalance)
{
    public RewardedPlayBalanceSegment() : this(0, [], 0) { }

    public List<long> EntranceFees { get; set; } = entranceFees;
    public long IntervalMs { get; set; } = intervalMs;
    [JsonIgnore] public int UsageCount => EntranceFees.Count;
}

/// <summary>Configuration of the free rounds that players get for watching a rewarded video.</summary>
public sealed class RewardedPlayModel(List<RewardedPlayBalanceSegment> segments) : JsonModel
{
    public RewardedPlayModel() : this([]) { }

    public List<RewardedPlayBalanceSegment> Segments { get; set; } = segments;
}

public static class SegmentExtensions
{
    /// <summary>Returns the segment with the highest minimum balance that the player's balance reaches, or null.</summary>
    public static T? FindSegmentForBalance<T>(this IEnumerable<T> segments, long balance) where T : SegmentByBalance =>
        segments.Where(segment => segment.MinBalance <= balance).MaxBy(static segment => segment.MinBalance);

    public static T GetSegmentForBalance<T>(this IEnumerable<T> segments, long balance) where T : SegmentByBalance =>
        segments.FindSegmentForBalance(balance) ?? throw new InvalidOperationException($"No {typeof(T).Name} applies to a balance of {balance}.");
}

/// <summary>Selects the configuration for the player's gem balance, or keeps the previous one if none fits.</summary>
internal sealed class ActiveSegment<T>(string nothingConfigured, string noneForBalance) where T : SegmentByBalance
{
    public T? Current { get; private set; }

    public bool TryUpdate(List<T>? segments)
    {
        if (segments is not { Count: > 0 })
        {
            Logger.LogError(nothingConfigured);
            return false;
        }
        T? found = segments.FindSegmentForBalance(GameManager.Instance.Account.SoftCurrencyBalance);
        if (found == null)
            Logger.LogWarning(noneForBalance);
        if (found == null || found == Current)
            return false;
        Current = found;
        return true;
    }
}
