// What every value from outside has to be before the game relies on it, whatever its class.
using System.Collections;
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Orvel.App.Models;

/// <summary>The property may be negative, or an unknown member of its enumeration: the code that reads it copes.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AnyValueAttribute : Attribute;

/// <summary>
/// No list holds a null, an enumeration holds one of its members, and a number lies between 0, or its default where that is
/// lower, and <see cref="LargestNumber"/>. Then every model has its own <see cref="JsonModel.Check"/>.
/// </summary>
public static class ModelCheck
{
    /// <summary>More than any amount or time, and still far from an overflow when some are added.</summary>
    public const long LargestNumber = 1_000_000_000_000_000;

    /// <summary>In milliseconds since 1970: no clock says more, so whoever waited for a later time would wait for ever.</summary>
    public const long LatestTime = 10_000_000_000_000;

    private static readonly IContractResolver s_contracts = JsonSerializer.Create().ContractResolver;

    /// <summary>Throws an <see cref="InvalidDataException"/> that says where the value fails, and why.</summary>
    public static void Run(object? value) => Visit(value, "$", 0);

    private static void Visit(object? value, string path, double least)
    {
        switch (value)
        {
            case null:
                throw new InvalidDataException($"{path} is null");
            case Enum when !Enum.IsDefined(value.GetType(), value):
                throw new InvalidDataException($"{path} is no {value.GetType().Name}: {value}");
            case int or long or float or double or decimal:
                double number = Convert.ToDouble(value, CultureInfo.InvariantCulture);
                if (!(number >= least && number <= LargestNumber))
                    throw new InvalidDataException($"{path} is out of range: {value}");
                break;
            case string or JToken or Vector2 or Vector3:
                break;
            case IDictionary entries:
                foreach (DictionaryEntry entry in entries)
                    Visit(entry.Value, $"{path}.{entry.Key}", least);
                break;
            case IList items:
                for (int i = 0; i < items.Count; i++)
                    Visit(items[i], $"{path}[{i}]", least);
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
                Visit(value, $"{path}.{member.PropertyName}", Least(defaults == null ? null : member.ValueProvider.GetValue(defaults)));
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

    private static double Least(object? byDefault) =>
        byDefault is int or long or float or double ? Math.Min(0, Convert.ToDouble(byDefault, CultureInfo.InvariantCulture)) : 0;
}
