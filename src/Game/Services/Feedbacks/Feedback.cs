// The sounds and vibrations that the game can play by name, as defined in `Sounds.Feedbacks`.
using Orvel.Engine.Sound;
using Orvel.Platform;

namespace Orvel.Services.Feedbacks;

public enum Feedback
{
    ButtonClickLight = 0,
    ButtonClickSoft = 1,
    ButtonClickRigid = 2,
    PegCollision = 3,
    BonusReveal = 4,
    [Obsolete("Retired: plays nothing.")] BonusIdle = 5,
    [Obsolete("Retired: plays nothing.")] BonusVanish = 6,
    BonusCollect = 7,
    ShepardAccelerate = 8,
    BackgroundMusic = 9,
    Tooltip = 10,
    BombExplosion = 11,
    GemReveal = 12,
    Shuffle = 13,
    BallKick = 14,
    BallCatch = 15,
    Success = 16,
    Fail = 17,
    FishingRodReeling = 18,
    FishingWaterSplash = 19,
    FishingThrowRod = 20,
}

public enum FeedbackType
{
    Audio = 0,
    HapticPreset = 1,
    HapticClip = 2,
    AudioAndHapticPreset = 3,
    AudioAndHapticClip = 4,
}

/// <summary>The sound, vibration or both that the game plays for an event, such as a button click.</summary>
public sealed record CompositeFeedback(
    Feedback Feedback, FeedbackType Type, Clip? Audio = null, HapticPreset Preset = HapticPreset.None, HapticClip? HapticClip = null, float Volume = 1);

/// <summary>Plays the game's sounds and vibrations, with methods that can be chained.</summary>
public interface IFeedbackProvider
{
    /// <param name="volume">0 or less for the default volume.</param>
    IFeedbackProvider Feed(Feedback feedback, float pitch = 1, float volume = -1, bool loop = false);

    IFeedbackProvider Feed(Clip? clip, float pitch = 1, float volume = 1, bool loop = false);

    IFeedbackProvider Feed(HapticPreset preset);

    IFeedbackProvider FeedBackgroundMusic();

    /// <summary>Plays a game's own music instead of the common one, until called with null.</summary>
    IFeedbackProvider ReplaceMusic(Clip? music, float volume = 1);

    IFeedbackProvider Stop(Feedback feedback);

    IFeedbackProvider Stop(Clip clip);

    IFeedbackProvider StopAll();
}
