// Plays every sound and vibration of the game, if the player's settings allow it.
using Orvel.Engine.Sound;
using Orvel.Platform;

namespace Orvel.Services.Feedbacks;

/// <summary>
/// Keeps a pool of voices and decides what may be heard. Voice.Clip tells two kinds apart: a loop
/// stores its clip there, so UpdateLoop can mute it and start it again when the sound setting or
/// the player's presence changes; a one-shot leaves it null, so its voice is free as soon as it
/// falls silent.
/// </summary>
public sealed class FeedbackManager : OrvelBehaviour, IFeedbackProvider
{
    // One voice for each sound that plays at the same time. A loop keeps its voice until it is stopped, even while it's muted.
    private readonly List<Voice> _voices = [];
    /// <summary>
    /// A null clip means the common music from Feedbacks; the volume counts only together with a
    /// clip.
    /// </summary>
    private (Clip? Clip, float Volume) _customMusic;
    private bool _isPlayerAway;

    public static IFeedbackProvider Provider => ServiceManager.Get<IFeedbackProvider>();

    public IReadOnlyList<CompositeFeedback> Feedbacks { get; init; } = Sounds.Feedbacks;

    /// <summary>
    /// Until the game manager is initialized there is no account to ask, so sound counts as
    /// enabled. It's a function because the setting is read anew at each check.
    /// </summary>
    public Func<bool> SoundEnabled { get; init; } = static () => !GameManager.IsInitialized || GameManager.Instance.Account.Sound;

    public Func<bool> VibrationEnabled { get; init; } = static () => !GameManager.IsInitialized || GameManager.Instance.Account.Vibration;

    /// <summary>The looping sounds that are playing now, including the music.</summary>
    public IEnumerable<Clip> AudibleLoops => _voices.Where(static voice => voice is { IsPlaying: true, Clip: not null }).Select(static voice => voice.Clip!);

    private Clip? CurrentMusic => _customMusic.Clip ?? Find(Feedback.BackgroundMusic)?.Audio;

    public IFeedbackProvider Feed(Feedback feedback, float pitch = 1, float volume = -1, bool loop = false)
    {
        if (Find(feedback) is not { } entry)
            return this;
        // For example, BonusCollect with the default of -1 plays at its entry's 0.3. The overload
        // for clips has no such rule and passes its volume on as given.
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

    /// <summary>Starts the music, unless it's already playing.</summary>
    public IFeedbackProvider FeedBackgroundMusic() =>
        _customMusic.Clip == null ? Feed(Feedback.BackgroundMusic, loop: true) : Feed(_customMusic.Clip, 1, _customMusic.Volume, loop: true);

    public IFeedbackProvider ReplaceMusic(Clip? music, float volume = 1)
    {
        // Must run before _customMusic changes, because CurrentMusic reads it. If the clip stays
        // the same, nothing is stopped, so the music plays on without a restart.
        if (music != _customMusic.Clip && CurrentMusic is { } old)
            Stop(old);
        _customMusic = (music, volume);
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
        // Only loops store a clip in their voice, so a one-shot of this clip plays to its end.
        // Comparing names also matches another Clip object with the same name.
        Stop(voice => voice.Clip?.Name == clip.Name);
        return this;
    }

    public IFeedbackProvider StopAll()
    {
        // Unlike the other overloads, this also cuts off one-shots. Loops lose their voices, so
        // even the music stays silent until it is fed again.
        Stop(static _ => true);
        Haptics.Current.Stop();
        return this;
    }

    protected override void OnCreated() => ServiceManager.Register<IFeedbackProvider>(this);

    protected override void OnStart() => PrepareAsync().Forget("the rendering of the sounds");

    protected override void OnActivated() => ListenWhileActive<PlayerDataUpdateRequestEvent>(OnPlayerDataChanged);

    protected override void OnUpdate()
    {
        if (_isPlayerAway == IsPlayerAway)
            return;
        _isPlayerAway = !_isPlayerAway;
        UpdateLoops();
    }

    // Pauses all sound while an ad is shown or the game window is in the background.
    protected override void OnFocusChanged(bool focused) => Mixer.Current.Paused = !focused || Time.Frozen;

    protected override void OnDestroyed() => ServiceManager.Unregister<IFeedbackProvider>(this);

    // Renders all sounds in advance, but only after loading, once the music has started.
    private async Task PrepareAsync()
    {
        await Frame.Until(() => _voices.Count > 0 && Mixer.Current.HasDevice, Lifetime);
        // Don't await the rendering: that needs another frame, which never comes after a test has ended.
        _ = RenderAsync(Lifetime);
    }

    private static async Task RenderAsync(CancellationToken ended)
    {
        // Shorter clips come first, so the music, with its 64 beats at 76 a minute or about 50
        // seconds, doesn't hold up the small effects.
        foreach (Clip clip in Sounds.All.OrderBy(static clip => clip.Length))
        {
            if (ended.IsCancellationRequested)
                return;
            await clip.Prepare().ConfigureAwait(false);
        }
    }

    private void OnPlayerDataChanged(PlayerDataUpdateRequestEvent change)
    {
        if (!change.ContainsKeys(PlayerDataKeys.SoundSetting))
            return;
        if (SoundEnabled())
        {
            // Feeds the music first, because its voice may not exist yet or may have been released
            // by a stop; UpdateLoops then revives the other loops.
            FeedBackgroundMusic();
            UpdateLoops();
            return;
        }
        // Stops the voices but leaves their clips in place, so UpdateLoops can start the loops
        // again once sound is back on. StopAll would forget them.
        _voices.ForEach(static voice => voice.Stop());
        Haptics.Current.Stop();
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
        // One-shots are dropped while sound is off or the game lacks focus. A loop goes on
        // regardless, to claim a voice that UpdateLoop can start later.
        if (!loop && !(SoundEnabled() && GameManager.IsApplicationFocus))
            return;
        if (clip == null)
        {
            Log.Warning("Attempted to play a null audio clip");
            return;
        }
        Voice voice = FindVoice(loop ? clip : null);
        voice.Clip = loop ? clip : null;
        voice.Loop = loop;
        voice.Pitch = pitch;
        voice.Volume = volume;
        // UpdateLoop starts only a voice that isn't playing, so feeding a running loop again
        // changes its pitch and volume without a restart.
        if (loop)
            UpdateLoop(voice);
        else
            voice.PlayOneShot(clip);
    }

    private void UpdateLoops()
    {
        foreach (Voice voice in _voices)
            if (voice.Clip != null)
                UpdateLoop(voice);
    }

    // Starts or stops a looping sound; only music continues while a menu covers the board.
    private void UpdateLoop(Voice loop)
    {
        // While the player is away, FishingRodReeling stops but the music goes on, be it common or
        // custom. Turning sound off silences both.
        bool isHeard = SoundEnabled() && (!_isPlayerAway || loop.Clip == CurrentMusic);
        if (!isHeard)
            loop.Stop();
        else if (!loop.IsPlaying)
            loop.Play();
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

    // Returns the voice that already plays this loop, or else a free one.
    private Voice FindVoice(Clip? loop)
    {
        Voice? free = null;
        foreach (Voice voice in _voices)
        {
            if (loop != null && voice.Clip == loop)
                return voice;
            // A muted loop doesn't play either, but its clip marks the voice as taken. The search
            // goes on after a free voice is found, because a later one may already hold the loop.
            if (voice is { IsPlaying: false, Clip: null })
                free ??= voice;
        }
        if (free == null)
            _voices.Add(free = new Voice());
        return free;
    }

    private void Stop(Predicate<Voice> which)
    {
        foreach (Voice voice in _voices)
        {
            if (!which(voice))
                continue;
            voice.Stop();
            // Frees the voice and keeps UpdateLoops from starting the loop again.
            voice.Clip = null;
        }
    }
}
