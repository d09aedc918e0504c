// A sound that can be played: a recipe, rendered once on another thread and then kept.
namespace Orvel.Engine.Sound;

/// <param name="loops">What rings on at the end is heard at the start, so that a loop has no seam.</param>
/// <param name="rate">Frames a second: long sounds without high tones need fewer.</param>
/// <param name="loudness">At its loudest, from 0 to 1: sounds that belong together can be played at the same volume.</param>
public sealed class Clip(string name, float seconds, Action<Synth> recipe, bool loops = false, int rate = 48000, float loudness = 0.8f)
{
    private readonly Lock _lock = new();
    private Task<short[]>? _rendering;

    public string Name { get; } = name;

    /// <summary>Seconds at pitch 1; known before anything is rendered.</summary>
    public float Length { get; } = seconds;

    public int Rate { get; } = rate;
    public bool Loops { get; } = loops;

    /// <summary>What is heard, left and right in turns, at a fixed place in memory; null until the recipe has been rendered.</summary>
    internal short[]? Samples => _rendering is { IsCompletedSuccessfully: true } done ? done.Result : null;

    /// <summary>Starts the rendering, so that the first play needn't wait for it.</summary>
    public Task Prepare() => Rendered();

    /// <summary>Waits for the samples: for tests and tools.</summary>
    public short[] Render() => Rendered().GetAwaiter().GetResult();

    /// <summary>Lets the samples go, once nothing plays them any more. They are rendered again when they are needed.</summary>
    public void Forget()
    {
        lock (_lock)
            _rendering = null;
    }

    public override string ToString() => Name;

    // On a thread of its own: what is heard first would wait behind the pictures of the start.
    private Task<short[]> Rendered()
    {
        lock (_lock)
            return _rendering ??= Task.Factory.StartNew(Synthesise, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    // Nobody waits for a clip that is only played, so a broken recipe has to say so itself.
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
