// Keeps a program that goes from game to game from growing with each.
using System.Runtime.InteropServices;

namespace Orvel.Engine.Hosting;

internal static unsafe class Memory
{
    /// <summary>Between two games, where no frame is missed, what the last one has left goes back to the system.</summary>
    public static void GiveBack()
    {
        SKGraphics.PurgeAllCaches();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Task.Run(static () =>
        {
            GC.WaitForPendingFinalizers();
            // Linux's usual allocator keeps the room of freed images until it is asked; the others have no such call.
            if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out IntPtr trim))
                ((delegate* unmanaged<nuint, int>)trim)(0);
        });
    }
}
