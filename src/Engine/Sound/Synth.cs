// Makes the samples of a clip from a recipe: tones, noises and a little room.
namespace Orvel.Engine.Sound;

public sealed class Synth(float seconds)
{
    private readonly float[] _samples = new float[(int)(seconds * Mixer.Rate) * 2];

    internal float[] Play(Action<Synth> recipe)
    {
        recipe(this);
        return _samples;
    }
}
