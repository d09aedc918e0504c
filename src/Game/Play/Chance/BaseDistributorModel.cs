// Base for configured features whose outcomes come from a shuffle bag that survives restarts.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Play.Chance;

public abstract class BaseDistributorModel : JsonModel
{
    private CachedRandomDistribution? _distributor;
    private string _cacheKey = "";

    /// <summary>One weight per outcome; they needn't add up to 1.</summary>
    [JsonIgnore] public abstract float[] Probabilities { get; }

    [JsonIgnore] public virtual int SampleCount => 1000;

    /// <summary>Draws the index of an outcome.</summary>
    [JsonIgnore]
    public CachedRandomDistribution Distributor =>
        _distributor ??= DistributorCreation.CreateCachedRandomDistribution(Probabilities, SampleCount, _cacheKey, saveThreshold: 1);

    /// <summary>Sets the preference key that the bag is stored under. Call it before the first draw.</summary>
    public void Setup(string cacheKey) => _cacheKey = cacheKey;

    public override void Check() => RequireWeights(Probabilities, Probabilities.Length);
}
