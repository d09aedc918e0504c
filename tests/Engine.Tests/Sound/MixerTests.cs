// Sounds play on, pause and end correctly, with or without a sound device.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using SDL;

namespace Orvel.Engine.Tests.Sound;

public sealed class MixerTests : IDisposable
{
    // Written on the sound device's thread: the number of samples played, and the loudest since a test last set it to 0.
    private static volatile int s_heard;
    private static volatile float s_loudest;

    /// <summary>
    /// Not readonly, because one test ends this host and goes on with a second.
    /// </summary>
    private HeadlessHost _host = new() { FailOnErrors = true };
    private readonly Clip _short = new("short", 1, static synth => synth.Tone(0, 440, 0.4f, 1));
    private readonly Clip _loop = new("loop", 0.5f, static synth => synth.Tone(0, 440, 0.4f, 1), loops: true);
    private SoundDevice? _device;

    public void Dispose()
    {
        // Ending a host leaves the device open, as the test with two hosts needs, so the device is
        // closed separately and after it.
        _host.Dispose();
        _device?.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SoundsEndByTheClockLoopsGoOnAndAPauseStopsBoth(bool device)
    {
        if (device)
            OpenSilentDevice();
        var once = new Voice();
        var twice = new Voice { Pitch = 2 };
        var music = new Voice { Clip = _loop, Loop = true };
        once.PlayOneShot(_short);
        // At double pitch the clip of one second lasts half a second, so this voice is over before
        // the other.
        twice.PlayOneShot(_short);
        music.Play();
        _host.Step(0.4);
        Assert.True(once.IsPlaying && music.IsPlaying);

        // Five paused seconds would outlast the clip. It has 0.6 seconds left afterwards, so the
        // 0.8 that follow end it.
        Mixer.Current.Paused = true;
        _host.Step(5);
        Assert.True(once.IsPlaying);
        Mixer.Current.Paused = false;
        _host.Step(0.8);
        // With a device the sound ends in real time and not with the steps, so the step alone may
        // come too early.
        WaitForDevice(() => !once.IsPlaying);
        Assert.Equal((false, false, true), (once.IsPlaying, twice.IsPlaying, music.IsPlaying));

        music.Stop();
        Assert.False(music.IsPlaying);
        // Stop ends IsPlaying at once, but the sound may still be audible while it fades; half a
        // second later nothing is left.
        _host.Step(0.5);
        Assert.Equal(0, Mixer.Current.AudibleCount);
    }

    [Fact]
    public void AVolumeIsTheSameForALoopWhichKeepsItUntilItHasFaded()
    {
        OpenSilentDevice();
        Listen(_device!);
        Clip loop = Hum(loops: true), once = Hum(loops: false);
        var voice = new Voice { Clip = loop, Loop = true, Volume = 0.25f };
        voice.Play();
        Assert.Equal(0.2f, Hear(), 0.01f);

        // The next clip is silent, so only the loop's fade-out can be heard.
        voice.Stop();
        // Four times the old volume: if the fading loop took it over, the peak could rise towards
        // 0.8, well above the limit of 0.21. The lower limit shows that the loop fades and is not
        // cut off.
        voice.Volume = 1;
        voice.PlayOneShot(new Clip("later", 1, static _ => { }));
        Assert.InRange(Hear(), 0.01f, 0.21f);
        _host.Step(1);
        // The same volume must give the same 0.2 for a clip that does not loop.
        new Voice { Volume = 0.25f }.PlayOneShot(once);
        Assert.Equal(0.2f, Hear(), 0.01f);

        static Clip Hum(bool loops)
        {
            var clip = new Clip("hum", 0.5f, static synth => synth.Wave(static time => Math.Sin(Math.Tau * 440 * time)), loops);
            clip.Render();
            return clip;
        }

        // The loudest sample that the device plays in the next moments, from 0 to 1.
        float Hear()
        {
            // Cleared before the count is read, so that the samples waited for are measured after
            // the reset.
            s_loudest = 0;
            int start = s_heard;
            WaitForDevice(() => s_heard > start + 20_000);
            return s_loudest;
        }
    }

    [Fact]
    public void ACrowdOfSoundsStaysAFew()
    {
        OpenSilentDevice();
        _short.Render();
        Voice[] voices = [.. Enumerable.Range(0, 10).Select(static _ => new Voice())];
        foreach (Voice voice in voices)
            voice.PlayOneShot(_short);
        // Ten voices with the same clip in the same moment are heard as one, yet each of them
        // counts as playing.
        Assert.Equal(1, Mixer.Current.AudibleCount);
        Assert.All(voices, static voice => Assert.True(voice.IsPlaying));
        for (int i = 0; i < 100; i++)
        {
            // A new clip each time, so the sounds cannot be merged as above and the limit on
            // audible sounds has to act.
            var other = new Clip("other", 1, static synth => synth.Tone(0, 440, 0.4f, 1));
            other.Render();
            new Voice().PlayOneShot(other);
        }
        Assert.InRange(Mixer.Current.AudibleCount, 20, 40);
    }

    [Fact]
    public void ADeviceThatOpensLateOrWasPausedByAnotherGamePlaysOn()
    {
        new Voice { Clip = _loop, Loop = true }.Play();
        OpenSilentDevice();
        _loop.Render();
        _host.Step(0.1);
        Assert.Equal(1, Mixer.Current.AudibleCount);
        Mixer.Current.Paused = true;
        _host.Step(0.5);
        // The host ends while its mixer is paused, but the device lives on and goes to the next
        // host's mixer.
        _host.Dispose();

        _host = new HeadlessHost { FailOnErrors = true };
        Mixer.Current.Use(_device!);
        _short.Render();
        new Voice { Pitch = 10 }.PlayOneShot(_short);
        Assert.Equal(1, Mixer.Current.AudibleCount);
        _host.Step(0.1);
        // At ten times the pitch the clip lasts 0.1 seconds. If the device were still paused, the
        // sound would never end and the assertion below would fail.
        WaitForDevice(static () => Mixer.Current.AudibleCount == 0);
        Assert.Equal(0, Mixer.Current.AudibleCount);
    }

    // The device plays in real time, so the test has to wait for it.
    private void WaitForDevice(Func<bool> isDone)
    {
        // Gives up after 200 rounds of 20 ms, about four seconds, without an error; the caller's
        // assertion then decides. Each round also steps the host.
        for (int i = 0; i < 200 && !isDone(); i++)
        {
            Thread.Sleep(20);
            _host.Step();
        }
    }

    // Notes from now on how loud the device plays.
    private static unsafe void Listen(SoundDevice device)
    {
        // SDL calls this with the finished mix. A pointer to a static method needs no delegate
        // that would have to be kept alive.
        SDL3.SDL_SetAudioPostmixCallback(device.Id, &OnPlayed, 0);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void OnPlayed(IntPtr data, SDL_AudioSpec* format, float* samples, int bytes)
        {
            foreach (float sample in new ReadOnlySpan<float>(samples, bytes / sizeof(float)))
                s_loudest = Math.Max(s_loudest, sample);
            // Raised after the loudness is stored, so whoever sees the new count also sees the
            // peak of these samples.
            s_heard += bytes / sizeof(float);
        }
    }

    private void OpenSilentDevice()
    {
        // Set before the device is opened, because SDL chooses its audio driver when it starts.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        _device = SoundDevice.Open()!;
        Mixer.Current.Use(_device);
    }
}
