// Parts of a configuration that hold from a number of plays or from a gem balance on.
using Newtonsoft.Json;

namespace Orvel.App.Models;

/// <summary>Valid from a total play count on; the games' segments derive from it.</summary>
public class PlayCountSegmentedModel(int minPlayCount) : JsonModel
{
    public PlayCountSegmentedModel() : this(0) { }

    public int MinPlayCount { get; set; } = minPlayCount;
}

/// <summary>Another segment of a cell game holds now.</summary>
public readonly record struct MineSegmentChangeEvent(PlayCountSegmentedModel Segment) : IEvent { public string EventName => EventNames.MineSegmentChanged; }

/// <summary>How a win may be claimed again for a rewarded video; -1 is not offered.</summary>
public class RewardedClaimEnabledModel(float rewardedMultiplier, float reclaimMultiplier) : JsonModel
{
    public RewardedClaimEnabledModel() : this(-1, -1) { }

    public float RewardedMultiplier { get; set; } = rewardedMultiplier;
    public float ReclaimMultiplier { get; set; } = reclaimMultiplier;
}

/// <summary>A game model made of segments by play count; each game names the JSON key of its list.</summary>
public abstract class PlayCountSegmentedModelContainer<T> : RewardedClaimEnabledModel where T : PlayCountSegmentedModel
{
    public abstract List<T> Segments { get; set; }

    public override void Check() => Require(Segments.Exists(static segment => segment.MinPlayCount == 0), "a segment for 0 plays");
}

/// <summary>Valid from a gem balance on.</summary>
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

/// <summary>Free plays for a rewarded video.</summary>
public sealed class RewardedPlayModel(List<RewardedPlayBalanceSegment> segments) : JsonModel
{
    public RewardedPlayModel() : this([]) { }

    public List<RewardedPlayBalanceSegment> Segments { get; set; } = segments;
}

public static class SegmentExtensions
{
    /// <summary>The segment with the highest minimum that the balance reaches, the first of equal ones; null when it reaches none.</summary>
    public static T? FindSegmentForBalance<T>(this IEnumerable<T> segments, long balance) where T : SegmentByBalance =>
        segments.Where(segment => segment.MinBalance <= balance).MaxBy(static segment => segment.MinBalance);

    public static T GetSegmentForBalance<T>(this IEnumerable<T> segments, long balance) where T : SegmentByBalance =>
        segments.FindSegmentForBalance(balance) ?? throw new InvalidOperationException($"No {typeof(T).Name} holds for a balance of {balance}.");
}

/// <summary>Remembers the segment that holds; it stays when no other one does.</summary>
internal sealed class SegmentInForce<T>(string nothingConfigured, string noneForBalance) where T : SegmentByBalance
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
