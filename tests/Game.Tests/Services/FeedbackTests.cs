// Sounds and vibrations follow the player's settings, and no sound gets annoying when it's heard a thousand times.
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using Orvel.Platform;
using Orvel.Services.Feedbacks;
using SDL;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Checks sounds by the mixer's count of what is playing, and vibrations by the preset that the
/// haptics hold. The constructor puts a FeedbackManager into the scene whose two switches read
/// fields of this class, so a test flips a field and then raises the "ss" event to let running
/// music follow. The check of sound quality plays nothing: it renders the clips and measures their
/// samples.
/// </summary>
public sealed class FeedbackTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };
    private bool _sound = true, _vibration = true;
    private SoundDevice? _device;

    public FeedbackTests() => Scene.Root.Add(new SceneObject("Feedbacks")
    {
        Components = { new FeedbackManager { SoundEnabled = () => _sound, VibrationEnabled = () => _vibration } },
    });

    public void Dispose()
    {
        // The mixer of the host may have been given the device, so the host goes first. The device
        // stays null unless a test opened one.
        _host.Dispose();
        _device?.Dispose();
    }

    private static int Playing => Mixer.Current.PlayingCount;

    [Fact]
    public void TheSwitchesSilenceWhatTheyNameAndBringTheMusicBack()
    {
        // Asking twice must not start the music twice.
        FeedbackManager.Provider.FeedBackgroundMusic().FeedBackgroundMusic();
        Assert.Equal(1, Playing);
        _sound = false;
        // The field only answers the manager when it asks; the event is what tells it to silence
        // music that is already playing.
        new PlayerDataUpdateRequestEvent("ss", false).Raise();
        FeedbackManager.Provider.Feed(Feedback.Success);
        Assert.Equal((0, HapticPreset.Success), (Playing, Haptics.Current.Playing));

        _sound = true;
        _vibration = false;
        // The preset of the first Success is still set. Without this Stop, the null expected below
        // could not show that the second one made no vibration.
        Haptics.Current.Stop();
        new PlayerDataUpdateRequestEvent("ss", true).Raise();
        FeedbackManager.Provider.Feed(Feedback.Success);
        // Two are the music, back by itself, and the new Success sound.
        Assert.Equal((2, null), (Playing, Haptics.Current.Playing));
    }

    [Fact]
    public void WithTheMusicEverySoundIsMadeAheadOfItsFirstPlay()
    {
        // Making a clip runs its callback, which signals once. CountdownEvent throws when it is
        // signalled after reaching zero, so a third making would not pass unnoticed there.
        using var made = new CountdownEvent(2);
        Clip Own(string name) => new(name, 0.1f, synth => { made.Signal(); synth.Tone(0, 440, 0.1f, 1); });
        GameConfigs.Instance.Game = new GameDefinition
        {
            App = OrvelApp.Plinko,
            Title = new("GAME"),
            Emblem = "gem",
            Poster = static () => Picture.Named("gem"),
            Returns = static _ => [],
            Model = GameModel.Of<object>(""),
            Sounds = [Own("One"), Own("Two")],
            Build = static () => { },
        };
        // SDL's dummy driver needs no sound hardware, and the hint has to be set before the device
        // is opened.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        _device = SoundDevice.Open()!;
        _host.Step();
        Mixer.Current.Use(_device);
        // Neither One nor Two is ever fed, so the countdown can only end if clips are made before
        // they are played.
        FeedbackManager.Provider.FeedBackgroundMusic();
        _host.Step();
        // This waits in real time, not in the stepped time of the host.
        Assert.True(made.Wait(TimeSpan.FromSeconds(20)));
    }

    [Fact]
    public void AGamesOwnMusicPlaysAloneAndComesBackWithTheSound()
    {
        var own = new Clip("Own", 1, static synth => synth.Tone(0, 440, 1, 1, Synth.Sine), loops: true);
        FeedbackManager.Provider.FeedBackgroundMusic().ReplaceMusic(own).FeedBackgroundMusic();
        Assert.Equal(1, Playing);
        // The assignment inside the argument flips the switch before the event is raised, so the
        // manager already reads the new value while it handles the event.
        foreach (bool isOn in (bool[])[false, true])
            new PlayerDataUpdateRequestEvent("ss", _sound = isOn).Raise();
        Assert.Equal(1, Playing);
        FeedbackManager.Provider.Stop(own);
        Assert.Equal(0, Playing);
        // Null brings the standard music back, and stopping the replaced clip afterwards must
        // leave that music alone.
        FeedbackManager.Provider.ReplaceMusic(null).Stop(own);
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void ALoopPlaysUntilItIsStoppedByNameAndSingleSoundsEndByThemselves()
    {
        FeedbackManager.Provider.Feed(Feedback.FishingRodReeling, loop: true).Feed(Feedback.PegCollision, 0.9f).Feed(Feedback.BallKick);
        Assert.Equal(3, Playing);
        // Two seconds outlast both single sounds, so the one left is the loop.
        _host.Step(2);
        Assert.Equal(1, Playing);
        FeedbackManager.Provider.Stop(Feedback.FishingRodReeling);
        Assert.Equal(0, Playing);
    }

    [Fact]
    public void InTheBackgroundTheMusicWaitsAndNothingElseIsHeardThenOrLater()
    {
        FeedbackManager.Provider.FeedBackgroundMusic();
        Runtime.Current.Scene.SetFocus(false);
        // These two are dropped, not postponed: the count stays at 1, the paused music, and is
        // still 1 when the focus returns.
        FeedbackManager.Provider.Feed(Feedback.PegCollision).Feed(Feedback.Success);
        Assert.Equal((1, true), (Playing, Mixer.Current.Paused));
        Runtime.Current.Scene.SetFocus(true);
        Assert.Equal((1, false), (Playing, Mixer.Current.Paused));
    }

    [Fact]
    public void EveryFeedbackSoundsSoftStartsAndEndsInSilenceAndIsAsShortAsItMayBe()
    {
        Assert.All(Sounds.All.Union(GameStart.Apps.SelectMany(static app => GameStart.Find(app)!.Sounds)), static clip =>
        {
            short[] samples = clip.Render();
            int start = Math.Abs((int)samples[0]);
            // Samples come in pairs, so [^2] belongs to the same channel as [0]. The cast to int
            // matters because Math.Abs throws for the lowest short, -32768.
            int end = Math.Abs((int)samples[^2]);
            // A loop may jump from its last sample to its first by no more than its steepest step
            // inside. A single sound has to start below 300 of 32,767, about 1%, and end below 30,
            // about 0.1%.
            if (clip.Loops)
                Assert.True(Math.Abs(samples[0] - samples[^2]) <= Steepest(samples), clip.Name + " has a seam.");
            else
                Assert.True(start < 300 && end < 30 && clip.Length <= 3, $"{clip.Name}: {start} {end}");
            Assert.InRange(samples.Max(static sample => Math.Abs((int)sample)) / (float)short.MaxValue, 0.05f, 1);
            Assert.True(Brightness(clip) < 2200, $"{clip.Name} is shrill: {Brightness(clip):0} Hz.");
        });
        // These two are also checked at their highest pitch: the factor of the top note scales the
        // frequency, and the product must keep to the same limit.
        foreach (Clip clip in (Clip[])[Sounds.GemTick, Sounds.GemLand])
            Assert.True(Brightness(clip) * Sounds.Step(RisingSound.HighestNote) < 2200, clip.Name + " climbs too high.");
    }

    // Average frequency of a sound in Hz: the higher, the shriller.
    private static double Brightness(Clip clip)
    {
        short[] samples = clip.Render();
        double energy = 0, motion = 0;
        for (int i = 2; i < samples.Length; i++)
        {
            energy += Math.Pow(samples[i], 2);
            motion += Math.Pow(samples[i] - samples[i - 2], 2);
        }
        // For a sine, the ratio of the steps' size to the samples' size is nearly 2π × frequency /
        // rate, so multiplying by rate / 2π gives the frequency back. With 440 Hz at a rate of
        // 44,100, the ratio is about 0.0627 and the result about 440. Silence would give NaN, but
        // the check of the peak fails it first.
        return Math.Sqrt(motion / energy) * clip.Rate / Math.Tau;
    }

    /// <summary>
    /// Compares neighbours of the first channel only, hence the steps of two. Max throws on an
    /// empty range, so a clip needs at least two pairs of samples.
    /// </summary>
    private static int Steepest(short[] samples) =>
        Enumerable.Range(1, samples.Length / 2 - 1).Max(i => Math.Abs(samples[2 * i] - samples[2 * i - 2]));
}
