// The moments at which memory is tidied, so that it neither stalls a round nor grows from game to game.
using System.Runtime.InteropServices;

namespace Orvel.Engine.Hosting;

public static unsafe class Memory
{
    /// <summary>The first collection of everything takes a whole frame, and would come in the first rounds: this brings it forward.</summary>
    public static void Settle()
    {
        if (GC.CollectionCount(GC.MaxGeneration) == 0)
            GC.Collect();
    }

    /// <summary>Between two games, where no frame is missed, what the last one has left goes back to the system.</summary>
    internal static void GiveBack()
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
