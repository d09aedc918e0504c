// A state machine that animates characters drawn by code.
namespace Orvel.Engine.Animation;

/// <summary>One animation of a character; a function sets the pose for each progress from 0 to 1.</summary>
public sealed class PoseState(string name, float seconds, Action<float> pose)
{
    public string Name { get; } = name;
    public float Seconds { get; } = seconds;
    public Action<float> Pose { get; } = pose;
    public bool Loops { get; init; }

    /// <summary>Returns the state to play after this one, or null to keep the last pose.</summary>
    public Func<string?>? Next { get; init; }

    /// <summary>Callbacks, sorted by the progress from 0 to 1 at which each is called. A slow frame skips none of them.</summary>
    public (float At, Action Call)[] Events { get; init; } = [];
}

public sealed class PoseAnimator : Component
{
    private readonly Dictionary<string, bool> _flags = [];
    private readonly Dictionary<string, (string On, string Off)> _switches = [];
    private PoseState? _state;
    private float _time;
    private int _nextEvent;

    /// <summary>All animations of the character; the first one plays whenever the component is activated.</summary>
    public List<PoseState> States { get; init; } = [];

    /// <summary>Name of the current state, or empty.</summary>
    public string State => _state?.Name ?? "";

    /// <summary>How far the current animation has played, from 0 to 1.</summary>
    public float Progress => _state switch
    {
        null => 0,
        { Seconds: <= 0 } => 1,
        _ => _time / _state.Seconds,
    };

    public float Speed { get; set; } = 1;

    /// <summary>Plays an animation by name; ignores unknown names.</summary>
    public void SetTrigger(string name)
    {
        if (Find(name) != null)
            Play(name);
    }

    /// <summary>Sets a flag, such as "isRunning"; a change plays the animation assigned by <see cref="Switch"/>.</summary>
    public void SetBool(string name, bool value)
    {
        bool changed = GetBool(name) != value;
        _flags[name] = value;
        if (changed && _switches.TryGetValue(name, out var states))
            Play(value ? states.On : states.Off);
    }

    public bool GetBool(string name) => _flags.GetValueOrDefault(name);

    /// <summary>Assigns two animations to a flag: one for true, one for false.</summary>
    public PoseAnimator Switch(string flag, string on, string off)
    {
        _switches[flag] = (on, off);
        return this;
    }

    /// <summary>Length of a state in seconds; 0 if there is no such state.</summary>
    public float Length(string state) => Find(state)?.Seconds ?? 0;

    /// <summary>Plays a state from its beginning, even if it is already playing.</summary>
    public void Play(string state)
    {
        _state = Find(state) ?? throw new ArgumentException($"{this} has no state \"{state}\".", nameof(state));
        _time = 0;
        _nextEvent = 0;
        _state.Pose(0);
    }

    /// <summary>Stops playing, and shows an animation's pose at this progress, 0 to 1.</summary>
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
        _time += Time.Delta * Speed;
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

    // Calls due events; returns false if one started another animation, or this one again.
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
