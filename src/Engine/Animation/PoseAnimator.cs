// Figures posed by code: named states, each a function of time that places the figure's parts.
namespace Orvel.Engine.Animation;

/// <summary>One state of a figure; the pose is a function of its progress from 0 to 1.</summary>
public sealed class PoseState(string name, float seconds, Action<float> pose)
{
    public string Name { get; } = name;
    public float Seconds { get; } = seconds;
    public Action<float> Pose { get; } = pose;
    public bool Loops { get; init; }

    /// <summary>Asked at the end of a state that doesn't loop; null stays in its last pose.</summary>
    public Func<string?>? Next { get; init; }

    /// <summary>Calls at a progress from 0 to 1, in order. None is left out when a frame skips past it.</summary>
    public (float At, Action Call)[] Events { get; init; } = [];
}

public sealed class PoseAnimator : Component
{
    private readonly Dictionary<string, bool> _flags = [];
    private readonly Dictionary<string, (string On, string Off)> _switches = [];
    private PoseState? _state;
    private float _time;
    private int _nextEvent;

    /// <summary>The first is where it begins, also when it is switched on again.</summary>
    public List<PoseState> States { get; init; } = [];

    /// <summary>The name of the present state.</summary>
    public string State => _state?.Name ?? "";

    /// <summary>How far the present state has come, from 0 to 1.</summary>
    public float Progress => _state == null ? 0 : _state.Seconds <= 0 ? 1 : _time / _state.Seconds;

    public float Speed { get; set; } = 1;

    /// <summary>Runs on real time.</summary>
    public bool IsReal { get; set; }

    /// <summary>Starts the state of that name; one that isn't there changes nothing.</summary>
    public void SetTrigger(string name)
    {
        if (Find(name) != null)
            Play(name);
    }

    /// <summary>Remembers a flag and starts the state that <see cref="Switch"/> ties to it.</summary>
    public void SetBool(string name, bool value)
    {
        bool changed = GetBool(name) != value;
        _flags[name] = value;
        if (changed && _switches.TryGetValue(name, out var states))
            Play(value ? states.On : states.Off);
    }

    public bool GetBool(string name) => _flags.GetValueOrDefault(name);

    /// <summary>Ties a flag to the states it leads to.</summary>
    public PoseAnimator Switch(string flag, string on, string off)
    {
        _switches[flag] = (on, off);
        return this;
    }

    /// <summary>Seconds that a state takes.</summary>
    public float Length(string state) => Find(state)?.Seconds ?? 0;

    /// <summary>Starts a state from its beginning.</summary>
    public void Play(string state)
    {
        _state = Find(state) ?? throw new ArgumentException($"{this} has no state \"{state}\".", nameof(state));
        (_time, _nextEvent) = (0, 0);
        _state.Pose(0);
    }

    /// <summary>Shows one moment of a state, from 0 to 1, and stays there; no events are called.</summary>
    public void Scrub(string state, float progress)
    {
        Find(state)?.Pose(progress);
        _state = null;
    }

    protected internal override void OnActivated()
    {
        if (_state == null && States.Count > 0)
            Play(States[0].Name);
    }

    protected internal override void OnDeactivated() => _state = null;

    protected internal override void OnUpdate()
    {
        if (_state == null)
            return;
        _time += (IsReal ? Time.RealDelta : Time.Delta) * Speed;
        while (_state is { } state && _time >= state.Seconds && (state.Seconds > 0 || !state.Loops))
        {
            if (!CallEvents(state, 1))
                return;
            if (state.Loops)
            {
                _time -= state.Seconds;
                _nextEvent = 0;
                continue;
            }
            float rest = _time - state.Seconds;
            _time = state.Seconds;
            state.Pose(1);
            if (state.Next?.Invoke() is not { } next || _state != state)
                return;
            Play(next);
            _time = rest;
        }
        if (_state is { } now && CallEvents(now, Progress))
            now.Pose(Progress);
    }

    // False when an event led to another state.
    private bool CallEvents(PoseState state, float progress)
    {
        while (_nextEvent < state.Events.Length && state.Events[_nextEvent].At <= progress)
        {
            int before = ++_nextEvent;
            Guard.Run(state.Events[before - 1].Call, "an event of " + state.Name);
            if (_state != state || _nextEvent != before)
                return false;
        }
        return true;
    }

    private PoseState? Find(string name)
    {
        foreach (PoseState state in States)
            if (state.Name == name)
                return state;
        return null;
    }
}
