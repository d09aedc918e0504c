// What the configuration may ask of the player before a tutorial comes: the finer points wait until he has played a few rounds.
using Newtonsoft.Json.Linq;

namespace Orvel.Tutorial;

public static class TutorialPropertyNames
{
    public const string PlayCount = "play_count";
}

public interface ITutorialPropertyValidator
{
    /// <param name="properties">Those of the tutorial's entry in the configuration.</param>
    bool Validate(IReadOnlyDictionary<string, object> properties);
}

public abstract class BaseTutorialPropertyValidator : ITutorialPropertyValidator
{
    protected static AccountViewModel Account => GameManager.Instance.Account;

    public abstract bool Validate(IReadOnlyDictionary<string, object> properties);

    /// <summary>A property as the wanted type; one that is missing, or something else, is the default.</summary>
    protected static T TryGetVariable<T>(IReadOnlyDictionary<string, object> properties, string key, T defaultValue = default!) =>
        properties.GetValueOrDefault(key) is JObject json && !typeof(T).IsValueType ? json.ToObject<T>() ?? defaultValue : properties.TryGetVariable(key, defaultValue);
}

public sealed class TotalPlayCountPropertyValidator : BaseTutorialPropertyValidator
{
    public override bool Validate(IReadOnlyDictionary<string, object> properties) => Account.TotalPlayCount >= TryGetVariable<int>(properties, TutorialPropertyNames.PlayCount);
}
