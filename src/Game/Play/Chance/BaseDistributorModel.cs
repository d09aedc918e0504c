// Base for features with configured odds. Their results are shuffled, so that each occurs exactly as often as configured.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Play.Chance;

public abstract class BaseDistributorModel : JsonModel
{
    private CachedRandomDistribution? _distributor;
    private string _cacheKey = "";

    /// <summary>One weight per result; they needn't add up to 1.</summary>
    [JsonIgnore] public abstract float[] Probabilities { get; }

    [JsonIgnore] public virtual int SampleCount => 1000;

    /// <summary>
    /// Random results, as indexes into <see cref="Probabilities"/>. They are shuffled, so that each occurs exactly as often as configured.
    /// </summary>
    [JsonIgnore]
    public CachedRandomDistribution Distributor =>
        _distributor ??= DistributorCreation.CreateCachedRandomDistribution(Probabilities, SampleCount, _cacheKey, saveThreshold: 1);

    /// <summary>
    /// Sets the preference key under which the shuffled results are saved. Call this before the first use of <see cref="Distributor"/>.
    /// </summary>
    public void Setup(string cacheKey) => _cacheKey = cacheKey;

    public override void Check() => RequireWeights(Probabilities, Probabilities.Length);
}
