// Records the vibrations that a phone would make, so that tests can check them.
namespace Orvel.Platform;

public enum HapticPreset
{
    None = -1,
    Selection = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    LightImpact = 4,
    MediumImpact = 5,
    HeavyImpact = 6,
    RigidImpact = 7,
    SoftImpact = 8,
}

/// <summary>A custom vibration pattern, given only by name, because nothing really vibrates.</summary>
public sealed record HapticClip(string Name);

public sealed class Haptics
{
    public static Haptics Current => Runtime.Get<Haptics>();

    /// <summary>The vibration being played: a <see cref="HapticPreset"/>, a <see cref="HapticClip"/>, or null for none.</summary>
    public object? Playing { get; private set; }

    public void Play(HapticPreset preset) => Playing = preset;

    public void Play(HapticClip clip) => Playing = clip;

    public void Stop() => Playing = null;
}
