// The sound output, shared because SDL can crash with two open devices.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Sound;

public sealed unsafe class SoundDevice(SDL_AudioDeviceID id) : IDisposable
{
    public SDL_AudioDeviceID Id => id;

    /// <summary>Streams kept for later sounds, because SDL can freeze when one is removed.</summary>
    internal Stack<IntPtr> FreeStreams { get; } = new();

    /// <summary>Opens the device on its own thread, because a sound server may take a minute to answer.</summary>
    public static Task<SoundDevice?> OpenAsync() =>
        Task.Factory.StartNew(Open, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    /// <summary>Returns null if there is no sound device.</summary>
    public static SoundDevice? Open()
    {
        QuietAlsa();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;
        SDL_AudioDeviceID id = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (id != 0)
            return new SoundDevice(id);
        Log.Info("No sound: " + SDL_GetError());
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return null;
    }

    public void Dispose()
    {
        SDL_CloseAudioDevice(id);
        foreach (IntPtr stream in FreeStreams)
            SDL_DestroyAudioStream((SDL_AudioStream*)stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    // Stops Linux's sound library from printing errors if there is no sound card.
    private static void QuietAlsa()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out IntPtr library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out IntPtr set))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }
}
