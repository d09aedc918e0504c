// Base class of data that is read from the configuration or saved in the account.
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Orvel.App.Models;

/// <summary>By default, JSON names are the property names in snake_case, and a null in the JSON keeps a property's default value.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public abstract class JsonModel
{
    /// <summary>
    /// Throws if the game can't use this data. Override it with a <see cref="Require"/> for each condition. Called after all nested models
    /// were checked.
    /// </summary>
    public virtual void Check() { }

    protected static void Require(bool condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        if (!condition)
            throw new InvalidDataException($"needs {what}");
    }

    protected static void RequireBets(IReadOnlyList<long> bets, [CallerArgumentExpression(nameof(bets))] string what = "") =>
        Require(bets is [> 0, ..] && bets.SequenceEqual(bets.Order()), $"{what} above 0, the lowest first");

    /// <summary>Requires one weight for each outcome, and at least one weight above 0, so that an outcome can be chosen at random.</summary>
    protected static void RequireWeights(IReadOnlyList<float> weights, int outcomes, [CallerArgumentExpression(nameof(weights))] string what = "") =>
        Require(weights.Count == outcomes && weights.Any(static weight => weight > 0), $"{outcomes} of {what}, not all 0");
}
