// A map that is read where nothing stands.
namespace Orvel.Foundation;

/// <summary>Answers a missing key with a default, without adding it.</summary>
public class DictionaryWithDefault<TKey, TValue>(TValue defaultValue = default!) : Dictionary<TKey, TValue> where TKey : notnull
{
    public TValue DefaultValue { get; set; } = defaultValue;

    public new TValue this[TKey key]
    {
        get => TryGetValue(key, out TValue? value) ? value : DefaultValue;
        set => base[key] = value;
    }
}
