// Gives a game bad configuration values, and checks which errors it logs.
using System.Reflection;
using Newtonsoft.Json.Linq;
using Orvel.App.RemoteConfig;
using Orvel.Game.Tests.App;
using Orvel.Services.Ads;

namespace Orvel.Game.Tests.Games;

public sealed class DamagedConfiguration(OrvelApp app)
{
    private readonly JObject _shipped = JObject.FromObject(RemoteConfigSettings.ReadDefaults(app));
    private readonly Dictionary<string, Type> _models = ConfigTests.ModelsOf(app);

    /// <summary>Returns the bad values to test: one list for each start of the game.</summary>
    /// <param name="except">An already tested game: configuration that both games share is skipped.</param>
    public List<List<Damage>> Plan(OrvelApp? except)
    {
        Dictionary<string, JToken> tried = except is { } other ? RemoteConfigSettings.ReadDefaults(other) : [];
        var read = DamageTests.Places.SelectMany(where => Damage.AllOf(_shipped, where))
            .Where(damage => !IsTried(damage) && !RemovesKey(damage) && !LastsTooLong(damage))
            .Select(damage => (Damage: damage, Model: Read([damage]))).ToList();
        // If several bad values are read as the same settings, test only one of them.
        IEnumerable<Damage> accepted = read.Where(static result => result.Model != null)
            .DistinctBy(static result => (result.Damage.Key, result.Model))
            .Select(static result => result.Damage);
        // Refused values change nothing in the game, so try only two for each key.
        IEnumerable<Damage> refused = read.Where(static result => result.Model == null)
            .Select(static result => result.Damage)
            .GroupBy(static damage => damage.Key)
            .SelectMany(static ofKey => DamageTests.IsExhaustive ? ofKey.DistinctBy(static damage => damage.Value?.ToString()) : [ofKey.First(), ofKey.Last()]);
        return [.. Damage.Pack(accepted, Fits), .. Damage.Pack(refused, static (start, damage) => start.TrueForAll(other => other.Key != damage.Key))];

        bool IsTried(Damage damage) => JToken.DeepEquals(_shipped[damage.Key], tried.GetValueOrDefault(damage.Key));
        // In these games, the round runs as long as the booster.
        bool LastsTooLong(Damage damage) => app is OrvelApp.ArrowRush or OrvelApp.ZezoveRevoved
            && damage.Field[^1] == "duration_ms" && damage.Value is JValue { Value: > 0L };
        static bool RemovesKey(Damage damage) => damage.Field.Length == 1 && damage.Value is null or { Type: JTokenType.Null };
    }

    public void Prepare(RestartableGame game, List<Damage> damages) => game.WriteFile("remote-config.json", Remote(damages).ToString());

    /// <summary>Checks that the log names every refused key, and has no other errors.</summary>
    public void CheckLog(RestartableGame game, List<Damage> damages)
    {
        string[] refused =
        [
            .. damages.GroupBy(static damage => damage.Key)
                .Where(ofKey => _models.ContainsKey(ofKey.Key) && Read([.. ofKey]) == null)
                .Select(static ofKey => ofKey.Key),
        ];
        // Read all keys with bad values now, or the game wouldn't log their errors.
        foreach (string key in refused.Except([RemoteConfigKeys.AdsConfig]))
            typeof(RemoteConfigManager).GetMethod(nameof(RemoteConfigManager.GetConfig))!
                .MakeGenericMethod(_models[key])
                .Invoke(null, [key, null, null]);
        game.Run.Step();
        Assert.All(refused, key => Assert.Contains(game.Run.Errors, error => error.StartsWith(Refusal(key))));
        Assert.All(DamageTests.Errors(game, damages), error => Assert.True(damages.Exists(damage => error.StartsWith(Refusal(damage.Key))), error));
    }

    private static string Refusal(string key) => $"the remote value of \"{key}\" is left out";

    // Whether one more bad value can join a test without hiding the effect of the others.
    private bool Fits(List<Damage> start, Damage damage)
    {
        List<Damage> ofKey = [.. start.Where(other => other.Key == damage.Key), damage];
        if (DamageTests.IsExhaustive)
            return false;
        return ofKey.Count == 1 || !ofKey.Exists(static other => other.Field[^1] == "enabled") && Read(ofKey) != null;
    }

    private JObject Remote(List<Damage> damages) =>
        Damage.Apply(new JObject(damages.Select(static damage => damage.Key).Distinct().Select(key => new JProperty(key, _shipped[key]))), damages);

    // Returns the resulting settings as JSON, or null if the game refuses the values.
    private string? Read(List<Damage> damages)
    {
        string key = damages[0].Key;
        JToken value = Remote(damages)[key]!;
        if (!_models.TryGetValue(key, out Type? type))
            return value.ToString();
        try
        {
            if (key == RemoteConfigKeys.AdsConfig)
                return ObjectUtils.ToJson(ReVeduduHelper.CheckAdSettings(RemoteConfigFirebase.ConvertAndCheck<string>(value)));
            MethodInfo accept = typeof(RemoteConfigFirebase).GetMethod(nameof(RemoteConfigFirebase.ConvertAndCheck))!.MakeGenericMethod(type);
            return ObjectUtils.ToJson(accept.Invoke(null, [value, null, null]));
        }
        catch (Exception error) when (error is TargetInvocationException || key == RemoteConfigKeys.AdsConfig)
        {
            return null;
        }
    }
}
