// Plays every sound and vibration of the game, as far as the player wants them.
using Orvel.Engine.Sound;
using Orvel.Platform;

namespace Orvel.Services.Feedbacks;

public sealed class FeedbackManager : OrvelBehaviour, IFeedbackProvider
{
    // One voice for each sound that plays at the same time.
    private readonly List<Voice> _voices = [];
    private (Clip? Clip, float Volume) _ownMusic;

    public static IFeedbackProvider Provider => ServiceManager.Get<IFeedbackProvider>();

    /// <summary>What each feedback sounds and feels like.</summary>
    public IReadOnlyList<CompositeFeedback> Feedbacks { get; init; } = Sounds.Feedbacks;

    /// <summary>The player's switches, asked at every play.</summary>
    public Func<bool> SoundEnabled { get; init; } = static () => !GameManager.IsInitialized || GameManager.Instance.Account.Sound;

    public Func<bool> VibrationEnabled { get; init; } = static () => !GameManager.IsInitialized || GameManager.Instance.Account.Vibration;

    private Clip? CurrentMusic => _ownMusic.Clip ?? Find(Feedback.BackgroundMusic)?.Audio;

    public IFeedbackProvider Feed(Feedback feedback, float pitch = 1, float volume = -1, bool loop = false)
    {
        if (Find(feedback) is not { } entry)
            return this;
        if (volume <= 0)
            volume = entry.Volume;
        switch (entry.Type)
        {
            case FeedbackType.Audio:
                Play(entry.Audio, pitch, volume, loop);
                break;
            case FeedbackType.HapticPreset:
                Feed(entry.Preset);
                break;
            case FeedbackType.HapticClip:
                Play(entry.HapticClip);
                break;
            case FeedbackType.AudioAndHapticPreset:
                Play(entry.Audio, pitch, volume, loop);
                Feed(entry.Preset);
                break;
            case FeedbackType.AudioAndHapticClip:
                Play(entry.Audio, pitch, volume, loop);
                Play(entry.HapticClip);
                break;
            default:
                Log.Warning($"Unknown feedback type: {entry.Type}");
                break;
        }
        return this;
    }

    public IFeedbackProvider Feed(Clip? clip, float pitch = 1, float volume = 1, bool loop = false)
    {
        Play(clip, pitch, volume, loop);
        return this;
    }

    public IFeedbackProvider Feed(HapticPreset preset)
    {
        if (VibrationEnabled())
            Haptics.Current.Play(preset);
        return this;
    }

    /// <summary>Every menu asks for the music when it is shown: music that plays goes on.</summary>
    public IFeedbackProvider FeedBackgroundMusic()
    {
        if (_voices.Exists(voice => voice.Clip == CurrentMusic && voice.IsPlaying))
            return this;
        return _ownMusic.Clip == null ? Feed(Feedback.BackgroundMusic, 1, -1, true) : Feed(_ownMusic.Clip, 1, _ownMusic.Volume, true);
    }

    public IFeedbackProvider ReplaceMusic(Clip? music, float volume = 1)
    {
        if (music != _ownMusic.Clip && CurrentMusic is { } old)
            Stop(old);
        _ownMusic = (music, volume);
        return FeedBackgroundMusic();
    }

    public IFeedbackProvider Stop(Feedback feedback)
    {
        if (Find(feedback) is not { } entry)
        {
            Log.Warning($"No feedback found to stop for {feedback}");
            return this;
        }
        if (entry.Audio != null)
            Stop(entry.Audio);
        if (entry.Type != FeedbackType.Audio)
            Haptics.Current.Stop();
        return this;
    }

    public IFeedbackProvider Stop(Clip clip)
    {
        Stop(voice => voice.Clip?.Name == clip.Name);
        return this;
    }

    public IFeedbackProvider StopAll()
    {
        Stop(static _ => true);
        Haptics.Current.Stop();
        return this;
    }

    protected override void OnCreated() => ServiceManager.Register<IFeedbackProvider>(this);

    protected override void OnStart() => PrepareAsync().Forget("the rendering of the sounds");

    protected override void OnActivated() => ListenWhileActive<PlayerDataUpdateRequestEvent>(OnPlayerDataChanged);

    protected override void OnDestroyed() => ServiceManager.Unregister<IFeedbackProvider>(this);

    // The start needs the cores itself, and is over when the music begins. Short sounds come first: they answer the player, and take no time.
    private async Task PrepareAsync()
    {
        await Frame.Until(() => _voices.Count > 0 && Mixer.Current.HasDevice, Lifetime);
        CancellationToken ended = Lifetime;
        foreach (Clip clip in Sounds.All.OrderBy(static clip => clip.Length))
        {
            ended.ThrowIfCancellationRequested();
            await clip.Prepare().ConfigureAwait(false);
        }
    }

    private void OnPlayerDataChanged(PlayerDataUpdateRequestEvent change)
    {
        if (!change.ContainsKeys(PlayerDataKeys.SoundSetting))
            return;
        if (SoundEnabled())
            FeedBackgroundMusic();
        else
            StopAll();
    }

    private CompositeFeedback? Find(Feedback feedback)
    {
        foreach (CompositeFeedback entry in Feedbacks)
            if (entry.Feedback == feedback)
                return entry;
        return null;
    }

    private void Play(Clip? clip, float pitch, float volume, bool loop)
    {
        if (!SoundEnabled())
            return;
        if (clip == null)
        {
            Log.Warning("Attempted to play a null audio clip");
            return;
        }
        Voice voice = FreeVoice();
        voice.Pitch = pitch;
        voice.Volume = volume;
        voice.Loop = loop;
        voice.Clip = loop ? clip : null;
        if (loop)
            voice.Play();
        else
            voice.PlayOneShot(clip, volume);
        if (MathF.Abs(pitch - 1) > 0.0001f)
            ResetPitchAsync(voice, clip.Length).Forget("the pitch of a voice");
    }

    // A voice that plays something else by then keeps the pitch of that.
    private async Task ResetPitchAsync(Voice voice, float seconds)
    {
        int play = voice.Plays;
        await Frame.Delay(seconds, Lifetime);
        if (voice.Plays == play)
            voice.Pitch = 1;
    }

    private void Play(HapticClip? clip)
    {
        if (!VibrationEnabled())
            return;
        if (clip == null)
            Log.Warning("Attempted to play a null haptic clip");
        else
            Haptics.Current.Play(clip);
    }

    private Voice FreeVoice()
    {
        foreach (Voice voice in _voices)
            if (!voice.IsPlaying)
                return voice;
        var added = new Voice();
        _voices.Add(added);
        return added;
    }

    private void Stop(Predicate<Voice> which)
    {
        foreach (Voice voice in _voices)
        {
            if (!which(voice) || !voice.IsPlaying)
                continue;
            voice.Stop();
            voice.Clip = null;
        }
    }
}
