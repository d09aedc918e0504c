// A sound that can be played: a recipe, rendered once on another thread and then kept.
namespace Orvel.Engine.Sound;

public sealed class Clip(string name, float seconds, Action<Synth> recipe)
{
    private readonly Lock _lock = new();
    private Task<float[]>? _rendering;

    public string Name { get; } = name;

    /// <summary>Seconds at pitch 1; known before anything is rendered.</summary>
    public float Length { get; } = seconds;

    /// <summary>What is heard, left and right in turns; null until the recipe has been rendered.</summary>
    internal float[]? Samples { get; private set; }

    /// <summary>Starts the rendering, so that the first play needn't wait for it.</summary>
    public void Prepare() => Rendered();

    /// <summary>Waits for the samples: for tests and tools.</summary>
    public float[] Render() => Rendered().GetAwaiter().GetResult();

    public override string ToString() => Name;

    private Task<float[]> Rendered()
    {
        lock (_lock)
            return _rendering ??= Task.Run(() => Samples = new Synth(Length).Play(recipe));
    }
}
