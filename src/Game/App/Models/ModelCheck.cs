// Validates data from outside, such as configuration and saved games, before the game uses it.
using System.Collections;
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Orvel.App.Models;

/// <summary>Lets a property hold negative numbers or unknown enum values that ModelCheck otherwise rejects.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AnyValueAttribute : Attribute;

/// <summary>Rejects configuration with null in a list, an unknown enum value or a number out of range.</summary>
public static class ModelCheck
{
    /// <summary>The limit for any configured number, low enough that adding several can't overflow.</summary>
    public const long LargestNumber = 1_000_000_000_000_000;

    /// <summary>Times after this, in milliseconds since 1970, count as damaged, so that they don't block features forever.</summary>
    public const long LatestTime = 10_000_000_000_000;

    private static readonly IContractResolver s_contracts = JsonSerializer.Create().ContractResolver;

    /// <summary>Throws an <see cref="InvalidDataException"/> if any value in this object is invalid.</summary>
    public static void Run(object? value) => Visit(value, "$", 0);

    private static void Visit(object? value, string path, double minimum)
    {
        switch (value)
        {
            case null:
                throw new InvalidDataException($"{path} is null");
            case Enum when !Enum.IsDefined(value.GetType(), value):
                throw new InvalidDataException($"{path} is not a valid {value.GetType().Name}: {value}");
            case int or long or float or double or decimal:
                double number = Convert.ToDouble(value, CultureInfo.InvariantCulture);
                if (!(number >= minimum && number <= LargestNumber))
                    throw new InvalidDataException($"{path} is out of range: {value}");
                break;
            case string or JToken or Vector2 or Vector3:
                break;
            case IList items:
                for (int i = 0; i < items.Count; i++)
                    Visit(items[i], $"{path}[{i}]", minimum);
                break;
            default:
                if (s_contracts.ResolveContract(value.GetType()) is JsonObjectContract contract)
                    VisitMembers(value, path, contract);
                break;
        }
    }

    private static void VisitMembers(object model, string path, JsonObjectContract contract)
    {
        object? defaults = contract.DefaultCreator?.Invoke();
        foreach (JsonProperty member in contract.Properties)
        {
            if (member is not { Ignored: false, Readable: true, Writable: true } || member.ValueProvider!.GetValue(model) is not { } value)
                continue;
            if (member.AttributeProvider!.GetAttributes(typeof(AnyValueAttribute), true).Count == 0)
                Visit(value, $"{path}.{member.PropertyName}", MinimumFor(defaults == null ? null : member.ValueProvider.GetValue(defaults)));
            else if (value is not Enum)
                Visit(value, $"{path}.{member.PropertyName}", -LargestNumber);
        }
        try
        {
            (model as JsonModel)?.Check();
        }
        catch (InvalidDataException refusal)
        {
            throw new InvalidDataException($"{path} {refusal.Message}");
        }
    }

    // Counts may be negative, which usually means "none". So may numbers with a negative default, such as -1 for "off".
    private static double MinimumFor(object? defaultValue) => defaultValue is int or < 0L or < 0f or < 0d ? -LargestNumber : 0;
}
