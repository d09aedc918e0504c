// Collects garbage at startup and between two games, so that it rarely interrupts a round.
using System.Runtime.InteropServices;

namespace Orvel.Engine.Hosting;

public static unsafe class Memory
{
    /// <summary>Forces the first full garbage collection at startup, so that it doesn't make an early round stutter.</summary>
    public static void CollectEarly()
    {
        if (GC.CollectionCount(GC.MaxGeneration) == 0)
            GC.Collect();
    }

    /// <summary>Returns the previous game's memory to the system, between two games.</summary>
    internal static void GiveBack()
    {
        SKGraphics.PurgeAllCaches();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Task.Run(static () =>
        {
            GC.WaitForPendingFinalizers();
            // On Linux, ask the C library to release the memory of freed images, which it would otherwise keep.
            if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out IntPtr trim))
                ((delegate* unmanaged<nuint, int>)trim)(0);
        });
    }
}
