// The shipped configuration of a game, damaged field by field and handed to it as the remote one.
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

    /// <summary>
    /// What is to be damaged at each start. The reader sees every damage. Those that it refuses leave the shipped value, so a
    /// few of them are played, and of those that give the same model, one.
    /// </summary>
    /// <param name="except">A game whose values need not be tried again where this one has the same.</param>
    public List<List<Damage>> Plan(OrvelApp? except)
    {
        Dictionary<string, JToken> tried = except is { } other ? RemoteConfigSettings.ReadDefaults(other) : [];
        var read = DamageTests.Places.SelectMany(where => Damage.AllOf(_shipped, where))
            .Where(damage => !JToken.DeepEquals(_shipped[damage.Key], tried.GetValueOrDefault(damage.Key)) && !(damage.Field.Length == 1 && damage.Value is null or { Type: JTokenType.Null }))
            .Select(damage => (Damage: damage, Model: Read([damage]))).ToList();
        IEnumerable<Damage> taken = read.Where(static one => one.Model != null).DistinctBy(static one => (one.Damage.Key, one.Model)).Select(static one => one.Damage);
        IEnumerable<Damage> refused = read.Where(static one => one.Model == null).Select(static one => one.Damage).GroupBy(static damage => damage.Key)
            .SelectMany(static ofKey => DamageTests.IsExhaustive ? ofKey.DistinctBy(static damage => damage.Value?.ToString()) : [ofKey.First(), ofKey.Last()]);
        return [.. Damage.Pack(taken, Fits), .. Damage.Pack(refused, static (start, damage) => start.TrueForAll(other => other.Key != damage.Key))];
    }

    public void Prepare(RestartableGame game, List<Damage> damages) => game.WriteFile("remote-config.json", Remote(damages).ToString());

    /// <summary>Whatever was refused has its line in the log, and the log holds nothing else.</summary>
    public void CheckLog(RestartableGame game, List<Damage> damages)
    {
        string[] refused = [.. damages.GroupBy(static damage => damage.Key).Where(ofKey => _models.ContainsKey(ofKey.Key) && Read([.. ofKey]) == null).Select(static ofKey => ofKey.Key)];
        // The game may have had no use for it yet.
        foreach (string key in refused.Except([RemoteConfigKeys.AdsConfig]))
            typeof(RemoteConfigManager).GetMethod(nameof(RemoteConfigManager.GetConfig))!.MakeGenericMethod(_models[key]).Invoke(null, [key, null, null]);
        game.Run.Step();
        Assert.All(refused, key => Assert.Contains(game.Run.Errors, error => error.StartsWith(Refusal(key))));
        Assert.All(DamageTests.Errors(game, damages), error => Assert.True(damages.Exists(damage => error.StartsWith(Refusal(damage.Key))), error));
    }

    private static string Refusal(string key) => $"the remote value of \"{key}\" is left out";

    // A feature that is switched off, or a value that is refused, would hide the other damages of its key.
    private bool Fits(List<Damage> start, Damage damage)
    {
        List<Damage> ofKey = [.. start.Where(other => other.Key == damage.Key), damage];
        return !DamageTests.IsExhaustive && (ofKey.Count == 1 || !ofKey.Exists(static one => one.Field[^1] == "enabled") && Read(ofKey) != null);
    }

    private JObject Remote(List<Damage> damages) =>
        Damage.Apply(new JObject(damages.Select(static damage => damage.Key).Distinct().Select(key => new JProperty(key, _shipped[key]))), damages);

    // What the game makes of the damaged value of one key, as JSON; null when it refuses.
    private string? Read(List<Damage> damages)
    {
        string key = damages[0].Key;
        JToken value = Remote(damages)[key]!;
        if (!_models.TryGetValue(key, out Type? type))
            return value.ToString();
        try
        {
            if (key != RemoteConfigKeys.AdsConfig)
                return ObjectUtils.ToJson(typeof(RemoteConfigFirebase).GetMethod(nameof(RemoteConfigFirebase.Accept))!.MakeGenericMethod(type).Invoke(null, [value, null]));
            return ObjectUtils.ToJson(ReVeduduHelper.CheckAdSettings(RemoteConfigFirebase.Accept<string>(value)));
        }
        catch (Exception error) when (error is TargetInvocationException || key == RemoteConfigKeys.AdsConfig)
        {
            return null;
        }
    }
}
