// Details of game events, such as the risk level; an achievement can require certain values.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.Services.Achievements;

public static class AchievementDetailKeys
{
    public const string
        CharacterIndex = "CharacterIndex",
        EventId = "EventId",
        LeaderboardRank = "LeaderboardRank",
        Multiplier = "Multiplier",
        Progress = "Progress",
        Rewarded = "Rewarded",
        Risk = "Risk",
        Scores = "Scores",
        Total = "Total",
        Value = "Value";
}

/// <summary>
/// Carries one event's main amount in Value, plus optional facts by key. Facts are stored as plain
/// objects, so a condition finds one only if it asks for a matching type.
/// </summary>
public sealed class ProgressDetails(double value)
{
    private readonly Dictionary<string, object> _facts = [];

    public double Value { get; } = value;

    /// <summary>
    /// Returns this instance so that calls can be chained. A blank key, a null value or a repeated
    /// key throws, so a fact can't be silently replaced.
    /// </summary>
    public ProgressDetails Add<T>(string key, T value)
    {
        if (string.IsNullOrWhiteSpace(key))
            throw new ArgumentException("Detail key cannot be null or empty.", nameof(key));
        if (!_facts.TryAdd(key, value ?? throw new ArgumentNullException(nameof(value))))
            throw new ArgumentException($"Detail key '{key}' has already been added.", nameof(key));
        return this;
    }

    /// <summary>Returns false if the key is missing or its value has another type.</summary>
    public bool TryGet<T>(string? key, out T value)
    {
        // The type test doesn't convert numbers: a fact added as the int 2 isn't found as a float
        // or double. A null key is tested first, because a dictionary lookup would throw on it.
        if (key != null && _facts.GetValueOrDefault(key) is T found)
        {
            value = found;
            return true;
        }
        value = default!;
        return false;
    }
}

public abstract record AchievementDetail(string Key)
{
    public abstract bool IsValid(ProgressDetails? details);

    /// <summary>
    /// Turns missing details, a missing key and a wrong type all into null. Comparing null with a
    /// number by == or &gt;= gives false, so the conditions below fail without checks of their own.
    /// </summary>
    private protected T? Fact<T>(ProgressDetails? details, string? key = null) where T : struct =>
        details != null && details.TryGet(key ?? Key, out T fact) ? fact : null;
}

public sealed record CharacterIndexDetail(int CharacterIndex) : AchievementDetail(AchievementDetailKeys.CharacterIndex)
{
    public override bool IsValid(ProgressDetails? details) => Fact<int>(details) == CharacterIndex;
}

public sealed record EventIdDetail(int EventId) : AchievementDetail(AchievementDetailKeys.EventId)
{
    public override bool IsValid(ProgressDetails? details) => Fact<int>(details) == EventId;
}

/// <summary>Requires this leaderboard rank or better; 0 is the best.</summary>
public sealed record LeaderboardRankDetail(int MaximumRank) : AchievementDetail(AchievementDetailKeys.LeaderboardRank)
{
    /// <summary>
    /// The pattern rejects null as well as negative ranks. With MaximumRank 2, ranks 0, 1 and 2
    /// pass, while -1 and 3 fail.
    /// </summary>
    public override bool IsValid(ProgressDetails? details) => Fact<int>(details) is >= 0 and var rank && rank <= MaximumRank;
}

public sealed record MultiplierDetail(float MinimumMultiplier) : AchievementDetail(AchievementDetailKeys.Multiplier)
{
    /// <summary>
    /// The event must add its multiplier as a float; an int or double counts as missing, and then
    /// even a minimum of 0 isn't met.
    /// </summary>
    public override bool IsValid(ProgressDetails? details) => Fact<float>(details) >= MinimumMultiplier;
}

public sealed record ProgressCountDetail(int MinimumProgress) : AchievementDetail(AchievementDetailKeys.Progress)
{
    public override bool IsValid(ProgressDetails? details) => Fact<int>(details) >= MinimumProgress;
}

public sealed record ProgressPercentageDetail(float MinimumPercentage) : AchievementDetail(AchievementDetailKeys.Progress)
{
    /// <summary>
    /// Needs both Progress and Total as ints. Progress 3 of 8 gives 37.5; the cast to float comes
    /// before the division, which would otherwise yield 0. A total of 0 counts as 0 % instead of
    /// dividing by zero.
    /// </summary>
    public override bool IsValid(ProgressDetails? details) => Fact<int>(details) is { } progress && Fact<int>(details, AchievementDetailKeys.Total) is { } total
        && (total == 0 ? 0 : (float)progress / total * 100) >= MinimumPercentage;
}

public sealed record RewardedDetail(bool RequireRewarded) : AchievementDetail(AchievementDetailKeys.Rewarded)
{
    /// <summary>
    /// False means "don't care", not "must be unrewarded": the condition then passes even without
    /// details.
    /// </summary>
    public override bool IsValid(ProgressDetails? details) => !RequireRewarded || Fact<bool>(details) == true;
}

public sealed record RiskDetail(int RiskIndex) : AchievementDetail(AchievementDetailKeys.Risk)
{
    public override bool IsValid(ProgressDetails? details) => Fact<int>(details) == RiskIndex;
}

public sealed record ScoreDetail(int Score) : AchievementDetail(AchievementDetailKeys.Scores)
{
    /// <summary>
    /// The scores must be added as a type that implements IReadOnlyList&lt;int&gt;, such as an int
    /// array or a List&lt;int&gt;. One equal entry is enough.
    /// </summary>
    public override bool IsValid(ProgressDetails? details) => details != null && details.TryGet(Key, out IReadOnlyList<int> scores) && scores.Contains(Score);
}

public sealed record ValueDetail(double MinimumValue) : AchievementDetail(AchievementDetailKeys.Value)
{
    /// <summary>
    /// Compares the event's Value property, not a fact stored under the key "Value".
    /// </summary>
    public override bool IsValid(ProgressDetails? details) => details?.Value >= MinimumValue;
}

/// <summary>Reads a condition such as <c>{ "kind": "Risk", "riskIndex": 2 }</c>. An unknown kind becomes null, which no event meets.</summary>
internal sealed class AchievementDetailConverter : JsonConverter<AchievementDetail>
{
    /// <summary>
    /// A new condition type must be added here to be readable. The class names form part of the
    /// configuration format, so renaming a class breaks the entries that use it.
    /// </summary>
    private static readonly Type[] s_kinds =
    [
        typeof(CharacterIndexDetail), typeof(EventIdDetail), typeof(LeaderboardRankDetail), typeof(MultiplierDetail), typeof(ProgressCountDetail),
        typeof(ProgressPercentageDetail), typeof(RewardedDetail), typeof(RiskDetail), typeof(ScoreDetail), typeof(ValueDetail),
    ];

    public override bool CanWrite => false;

    public override AchievementDetail? ReadJson(
        JsonReader reader, Type objectType, AchievementDetail? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        // Loading the token consumes the whole entry, so the reader is in the right place for the
        // next list item even when this one yields null.
        if (JToken.Load(reader) is not JObject entry)
            return null;
        // The kind "Risk" matches RiskDetail. The comparison is case-sensitive, and an entry
        // without a kind looks for "Detail", which matches nothing.
        Type? type = Array.Find(s_kinds, kind => kind.Name == $"{entry["kind"]}Detail");
        // This converter is attached to the list's items, not to the record types, so creating the
        // concrete type doesn't call it again. Json.NET fills the constructor's parameters by
        // name, ignoring case.
        return type == null ? null : (AchievementDetail?)entry.ToObject(type);
    }

    public override void WriteJson(JsonWriter writer, AchievementDetail? value, JsonSerializer serializer) => throw new NotSupportedException();
}
