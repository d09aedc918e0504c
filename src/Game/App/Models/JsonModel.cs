// The base of plain data that is read from the configuration or kept in the account.
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Orvel.App.Models;

/// <summary>Its JSON keys are the property names in snake_case, unless a property says otherwise. A null leaves the default.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public abstract class JsonModel
{
    /// <summary>
    /// Refuses what can't be played, with a <see cref="Require"/> for each thing that the game relies on. The rules of
    /// <see cref="ModelCheck"/> hold already, and the models within this one have passed their own check.
    /// </summary>
    public virtual void Check() { }

    protected static void Require(bool condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        if (!condition)
            throw new InvalidDataException($"needs {what}");
    }

    protected static void RequireBets(IReadOnlyList<long> bets, [CallerArgumentExpression(nameof(bets))] string what = "") =>
        Require(bets is [> 0, ..] && bets.SequenceEqual(bets.Order()), $"{what} above 0, the lowest first");

    /// <summary>A deck can be dealt from them: one weight for each outcome, and not all of them 0.</summary>
    protected static void RequireWeights(IReadOnlyList<float> weights, int outcomes, [CallerArgumentExpression(nameof(weights))] string what = "") =>
        Require(weights.Count == outcomes && weights.Any(static weight => weight > 0), $"{outcomes} of {what}, not all 0");
}
