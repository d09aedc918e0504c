// A sound effect or loop. It is synthesised from a recipe on another thread, and then kept in memory.
namespace Orvel.Engine.Sound;

/// <param name="loops">If true, sounds that ring past the end continue at the start, so that a loop has no seam.</param>
/// <param name="rate">Sample rate in hertz. Long sounds without high tones need less.</param>
/// <param name="loudness">Peak level from 0 to 1. It balances related clips, so that all can be played at the same volume.</param>
public sealed class Clip(string name, float seconds, Action<Synth> recipe, bool loops = false, int rate = 48000, float loudness = 0.8f)
{
    private readonly Lock _lock = new();
    private Task<short[]>? _rendering;

    public string Name { get; } = name;

    /// <summary>In seconds at pitch 1. Known before the clip is rendered.</summary>
    public float Length { get; } = seconds;

    public int Rate { get; } = rate;
    public bool Loops { get; } = loops;

    /// <summary>Interleaved stereo samples, pinned in memory. Null until the clip is rendered.</summary>
    internal short[]? Samples => _rendering is { IsCompletedSuccessfully: true } done ? done.Result : null;

    /// <summary>Starts rendering early, so that the first play doesn't have to wait.</summary>
    public Task Prepare() => Rendered();

    /// <summary>Renders the clip and waits for its samples. For tests and tools.</summary>
    public short[] Render() => Rendered().GetAwaiter().GetResult();

    /// <summary>Frees the samples. Call it only when nothing plays them any more; the next play renders them again.</summary>
    public void Unload()
    {
        lock (_lock)
            _rendering = null;
    }

    public override string ToString() => Name;

    // Renders the clip on its own thread: in the thread pool, the first sounds would wait for all the pictures rendered at the start.
    private Task<short[]> Rendered()
    {
        lock (_lock)
            return _rendering ??= Task.Factory.StartNew(
                Synthesise, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    // Playing a clip doesn't await this task, so errors are logged here.
    private short[] Synthesise()
    {
        try
        {
            return new Synth(Length, Rate, Loops).Play(recipe, loudness);
        }
        catch (Exception error)
        {
            Log.Exception(error, $"the sound \"{Name}\"");
            throw;
        }
    }
}
