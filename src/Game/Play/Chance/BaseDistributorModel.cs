// Base for features whose results are drawn from a shuffle bag with configured odds.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Play.Chance;

public abstract class BaseDistributorModel : JsonModel
{
    private CachedRandomDistribution? _distributor;
    private string _cacheKey = "";

    /// <summary>Relative probabilities of the results; their sum needn't be 1.</summary>
    [JsonIgnore] public abstract float[] Probabilities { get; }

    [JsonIgnore] public virtual int SampleCount => 1000;

    /// <summary>The shuffle bag that results are drawn from, as indexes into <see cref="Probabilities"/>.</summary>
    [JsonIgnore]
    public CachedRandomDistribution Distributor =>
        _distributor ??= DistributorCreation.CreateCachedRandomDistribution(Probabilities, SampleCount, _cacheKey, saveThreshold: 1);

    /// <summary>Sets the preference key under which the shuffled results are saved; call this before the first use of <see cref="Distributor"/>.</summary>
    public void Setup(string cacheKey) => _cacheKey = cacheKey;

    public override void Check() => RequireWeights(Probabilities, Probabilities.Length);
}
