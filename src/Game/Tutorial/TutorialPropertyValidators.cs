// Checks a tutorial's configured conditions, such as the number of rounds the player must have played.
using Newtonsoft.Json.Linq;

namespace Orvel.Tutorial;

public static class TutorialPropertyNames
{
    public const string PlayCount = "play_count";
}

public interface ITutorialPropertyValidator
{
    bool Validate(IReadOnlyDictionary<string, object> properties);
}

public abstract class BaseTutorialPropertyValidator : ITutorialPropertyValidator
{
    protected static AccountViewModel Account => GameManager.Instance.Account;

    public abstract bool Validate(IReadOnlyDictionary<string, object> properties);

    /// <summary>Returns a property as T, or the default if it's missing or of another type.</summary>
    protected static T TryGetVariable<T>(IReadOnlyDictionary<string, object> properties, string key, T defaultValue = default!)
    {
        if (properties.GetValueOrDefault(key) is JObject json && !typeof(T).IsValueType)
            return json.ToObject<T>() ?? defaultValue;
        return properties.TryGetVariable(key, defaultValue);
    }
}

public sealed class TotalPlayCountPropertyValidator : BaseTutorialPropertyValidator
{
    public override bool Validate(IReadOnlyDictionary<string, object> properties) =>
        Account.TotalPlayCount >= TryGetVariable<int>(properties, TutorialPropertyNames.PlayCount);
}
