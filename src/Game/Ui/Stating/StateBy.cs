// Shows the objects of the current state, and hides those of all other states.
using System.Collections;

namespace Orvel.Ui.Stating;

/// <summary>The objects that are visible in one state.</summary>
public sealed record ItemsBy<TState>(TState State, params SceneObject[] Items) where TState : struct, Enum
{
    public void Set(bool isActive)
    {
        foreach (SceneObject item in Items)
            item.Active = isActive;
    }
}

/// <example>
/// <c>new StateBy&lt;UIActivity&gt; { { UIActivity.Enable, glow, text }, { UIActivity.Disable, padlock } }</c>
/// shows the glow and text while enabled, and only the padlock while disabled.
/// </example>
public sealed class StateBy<TState> : IEnumerable<ItemsBy<TState>> where TState : struct, Enum
{
    private readonly List<ItemsBy<TState>> _states = [];
    private TState _state;
    private int _negativeState;

    public IReadOnlyList<ItemsBy<TState>> States => _states;

    public TState State
    {
        get => _state;
        set => UpdateItems(value, isForce: false);
    }

    /// <summary>Number of the state whose objects are shown; a negative number hides the objects of all.</summary>
    public int IntState
    {
        get => _negativeState < 0 ? _negativeState : ToNumber(_state);
        set
        {
            if (value >= Enum.GetValues<TState>().Length)
                throw new IndexOutOfRangeException($"{typeof(TState).Name} has no state {value}.");
            if (value >= 0)
            {
                // `value` is an index into `States`, which can differ from the enum's number.
                UpdateItems(value);
                return;
            }
            _negativeState = value;
            DeactivateAllStates();
        }
    }

    public void Add(TState state, params SceneObject[] items) => _states.Add(new ItemsBy<TState>(state, items));

    /// <param name="isForce">Hides and shows again the objects that stay visible, to restart their animations.</param>
    public void UpdateItems(TState value, bool isForce)
    {
        if (isForce)
            DeactivateAllStates();
        Show(group => Compare(group.State, value));
        _state = value;
        _negativeState = ToNumber(value);
    }

    /// <param name="index">Position in <see cref="States"/>, not an enum value.</param>
    public void UpdateItems(int index)
    {
        if (index < 0 || index >= _states.Count)
            return;
        Show(group => group == _states[index]);
        _negativeState = index;
        _state = (TState)Enum.ToObject(typeof(TState), index);
    }

    public void DeactivateAllStatesExcept(TState except)
    {
        foreach (ItemsBy<TState> group in _states)
            if (!Compare(group.State, except))
                group.Set(false);
    }

    public void DeactivateAllStates() => Show(static _ => false);

    public IEnumerator<ItemsBy<TState>> GetEnumerator() => _states.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private static bool Compare(TState first, TState second) => EqualityComparer<TState>.Default.Equals(first, second);

    private static int ToNumber(TState state) => Convert.ToInt32(state);

    // Shows only the matching states' objects, without restarting those that are already visible.
    private void Show(Func<ItemsBy<TState>, bool> isShown)
    {
        SceneObject[] shown = [.. _states.Where(isShown).SelectMany(static group => group.Items)];
        foreach (SceneObject item in _states.SelectMany(static group => group.Items))
            if (!shown.Contains(item))
                item.Active = false;
        foreach (SceneObject item in shown)
            item.Active = true;
    }
}
