// Base for configurations with odds; `Distributor` returns random results in exactly these proportions.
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

    /// <summary>Call this first: sets the key for saving upcoming results, which continue after a restart.</summary>
    public void Setup(string cacheKey) => _cacheKey = cacheKey;

    public override void Check() => RequireWeights(Probabilities, Probabilities.Length);
}
