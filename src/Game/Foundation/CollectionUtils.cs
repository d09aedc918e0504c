// Helpers for dictionaries with values of mixed types, and a queue with a size limit.
using System.Globalization;

namespace Orvel.Foundation;

public static class CollectionUtils
{
    /// <summary>Returns a key's value, converted to T if necessary, or else the default.</summary>
    public static T TryGetVariable<TKey, TValue, T>(this IReadOnlyDictionary<TKey, TValue> source, TKey key, T defaultValue)
    {
        ArgumentNullException.ThrowIfNull(source);
        if (!source.TryGetValue(key, out TValue? value))
            return defaultValue;
        return value switch
        {
            T found => found,
            string json when !typeof(T).IsValueType => ObjectUtils.FromJson<T>(json),
            _ => TryConvert(value, defaultValue),
        };
    }

    public static T TryConvert<T>(object? value, T fallback)
    {
        try
        {
            return (T)Convert.ChangeType(value, typeof(T), CultureInfo.CurrentCulture)!;
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
        {
            return fallback;
        }
    }
}

/// <summary>A queue that drops its oldest item when it's full.</summary>
public sealed class FixedSizedQueue<T>(int limit) : Queue<T>(limit)
{
    /// <summary>At least 1.</summary>
    public int Limit { get; set; } = limit;

    public new void Enqueue(T item)
    {
        while (Count >= Limit)
            Dequeue();
        base.Enqueue(item);
    }
}
