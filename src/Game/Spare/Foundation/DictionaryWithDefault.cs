// A dictionary that returns a default value for a missing key, without adding the key.
namespace Orvel.Foundation;

public class DictionaryWithDefault<TKey, TValue>(TValue defaultValue = default!) : Dictionary<TKey, TValue> where TKey : notnull
{
    public TValue DefaultValue { get; set; } = defaultValue;

    public new TValue this[TKey key]
    {
        get => TryGetValue(key, out TValue? value) ? value : DefaultValue;
        set => base[key] = value;
    }
}
