// Base class of data that is read from the configuration or saved in the account.
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Orvel.App.Models;

/// <summary>Reads properties from snake_case JSON, where null keeps a property's default value.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public abstract class JsonModel
{
    /// <summary>Override it to call Require for each condition that the data must meet.</summary>
    public virtual void Check() { }

    protected static void Require(bool condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        if (!condition)
            throw new InvalidDataException($"needs {what}");
    }

    protected static void RequireBets(IReadOnlyList<long> bets, [CallerArgumentExpression(nameof(bets))] string what = "") =>
        Require(bets.Count > 0 && bets.All(static bet => bet > 0), $"{what} above 0");

    /// <summary>Requires one weight for each outcome, and at least one above 0.</summary>
    protected static void RequireWeights(IReadOnlyList<float> weights, int outcomes, [CallerArgumentExpression(nameof(weights))] string what = "") =>
        Require(weights.Count == outcomes && weights.Any(static weight => weight > 0), $"{outcomes} of {what}, not all 0");
}
