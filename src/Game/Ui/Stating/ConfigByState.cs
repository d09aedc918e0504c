// Gives UI elements, such as texts, another style in each state, such as enabled and disabled.
using System.Collections;

namespace Orvel.Ui.Stating;

public interface IConfig<in TItem>
{
    void ApplyTo(TItem item);
}

public sealed record ItemsByConfig<TState, TItem, TConfig>(TState State, TConfig Config) where TState : struct, Enum where TConfig : IConfig<TItem>
{
    public void Apply(IEnumerable<TItem> items)
    {
        foreach (TItem item in items)
            Config.ApplyTo(item);
    }
}

/// <summary>The styles of UI elements in each state, such as disabled, applied in the order added.</summary>
public sealed class ConfigByState<TState, TItem, TConfig> : IEnumerable<ItemsByConfig<TState, TItem, TConfig>>
    where TState : struct, Enum
    where TConfig : IConfig<TItem>
{
    private readonly List<ItemsByConfig<TState, TItem, TConfig>> _states = [];

    public TState State { get; private set; }

    public static bool Compare(TState first, TState second) => EqualityComparer<TState>.Default.Equals(first, second);

    public void Add(TState state, TConfig config) => _states.Add(new(state, config));

    public void UpdateItems(TState value, IReadOnlyCollection<TItem> items)
    {
        foreach (ItemsByConfig<TState, TItem, TConfig> entry in _states)
            if (Compare(entry.State, value))
                entry.Apply(items);
        State = value;
    }

    public IEnumerator<ItemsByConfig<TState, TItem, TConfig>> GetEnumerator() => _states.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>The style of a text, in which null values change nothing.</summary>
public sealed record TextMeshConfig(int? Weight = null, Color? Color = null, float? Outline = null, Color? OutlineColor = null) : IConfig<Label>
{
    public void ApplyTo(Label text)
    {
        text.Weight = Weight ?? text.Weight;
        text.Color = Color ?? text.Color;
        text.Outline = Outline ?? text.Outline;
        text.OutlineColor = OutlineColor ?? text.OutlineColor;
    }
}
