// A configured thing whose outcomes are dealt from a shuffle bag that goes on after a restart.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Play.Chance;

public abstract class BaseDistributorModel : JsonModel
{
    private CachedRandomDistribution? _distributor;
    private string _cacheKey = "";

    /// <summary>The weight of each outcome.</summary>
    [JsonIgnore] public abstract float[] Probabilities { get; }

    [JsonIgnore] public virtual int SampleCount => 1000;

    /// <summary>Deals the indices of the outcomes.</summary>
    [JsonIgnore] public CachedRandomDistribution Distributor => _distributor ??= DistributorCreation.CreateCachedRandomDistribution(Probabilities, SampleCount, _cacheKey, 1);

    /// <summary>Names the place where the bag is kept; before the first draw.</summary>
    public void Setup(string cacheKey) => _cacheKey = cacheKey;

    public override void Check() => RequireWeights(Probabilities, Probabilities.Length);
}
