// A sound effect or loop, synthesised from a recipe on another thread.
namespace Orvel.Engine.Sound;

/// <param name="loops">If true, the end leads into the start without a break.</param>
/// <param name="rate">Sample rate in hertz.</param>
/// <param name="loudness">Peak level from 0 to 1, to balance related clips.</param>
public sealed class Clip(string name, float seconds, Action<Synth> recipe, bool loops = false, int rate = 48000, float loudness = 0.8f)
{
    private readonly Lock _lock = new();
    private Task<short[]>? _rendering;

    public string Name { get; } = name;

    /// <summary>In seconds at pitch 1.</summary>
    public float Length { get; } = seconds;

    public int Rate { get; } = rate;
    public bool Loops { get; } = loops;

    /// <summary>Interleaved stereo samples, or null until the clip is rendered.</summary>
    internal short[]? Samples => _rendering is { IsCompletedSuccessfully: true } done ? done.Result : null;

    /// <summary>Starts synthesising the sound early, so that its first play doesn't have to wait.</summary>
    public Task Prepare() => Rendered();

    /// <summary>Renders the clip and blocks until it's done, for tests and tools.</summary>
    public short[] Render() => Rendered().GetAwaiter().GetResult();

    /// <summary>Frees the samples, so call it only when nothing plays them any more.</summary>
    public void Unload()
    {
        lock (_lock)
            _rendering = null;
    }

    public override string ToString() => Name;

    // Uses its own thread, because the thread pool is busy with pictures at the start.
    private Task<short[]> Rendered()
    {
        lock (_lock)
            return _rendering ??= Task.Factory.StartNew(
                Synthesise, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    // Log errors here, because playing a clip never awaits the task that runs this method.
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
