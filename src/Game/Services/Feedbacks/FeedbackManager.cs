// Plays every sound and vibration of the game, as far as the player wants them.
using Orvel.Engine.Sound;
using Orvel.Platform;

namespace Orvel.Services.Feedbacks;

public sealed class FeedbackManager : Component, IFeedbackProvider
{
    /// <summary>The one manager of the scene.</summary>
    public static IFeedbackProvider Provider => Scene.Find<FeedbackManager>() ?? throw new InvalidOperationException($"Service of type {typeof(IFeedbackProvider)} not resolved.");

    public IFeedbackProvider Feed(Feedback feedback, float pitch = 1, float volume = -1, bool loop = false) => this;

    public IFeedbackProvider Feed(Clip? clip, float pitch = 1, float volume = 1, bool loop = false) => this;

    public IFeedbackProvider Feed(HapticPreset preset) => this;

    public IFeedbackProvider FeedBackgroundMusic() => Feed(Feedback.BackgroundMusic, 1, -1, true);

    public IFeedbackProvider Stop(Feedback feedback) => this;

    public IFeedbackProvider Stop(Clip clip) => this;

    public IFeedbackProvider StopAll() => this;
}
