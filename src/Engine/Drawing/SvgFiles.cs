// Loads embedded SVG files, each only once.
using System.Collections.Concurrent;
using System.Reflection;
using Svg.Skia;

namespace Orvel.Engine.Drawing;

/// <summary>
/// Reads SVG pictures embedded in the loaded Orvel assemblies and caches each as a compact
/// SKPicture. Find stores one Lazy per name, so threads that ask for the same name at once share
/// one Read; a null result is cached as well. Unload drops cached entries, and a later Find reads
/// them again.
/// </summary>
internal static class SvgFiles
{
    private const string Folder = "Pictures/", Ending = ".svg";

    private static readonly ConcurrentDictionary<string, Lazy<SKPicture?>> s_drawings = new();

    /// <summary>
    /// "Pictures/coin.svg" is listed as "coin", the form that Find expects.
    /// </summary>
    public static IEnumerable<string> Names => Assemblies
        .SelectMany(static assembly => assembly.GetManifestResourceNames())
        .Where(static file => file.StartsWith(Folder, StringComparison.Ordinal))
        .Select(static file => file[Folder.Length..^Ending.Length]);

    private static IEnumerable<Assembly> Assemblies => AppDomain.CurrentDomain.GetAssemblies()
        .Where(static assembly => !assembly.IsDynamic && assembly.GetName().Name?.StartsWith("Orvel", StringComparison.Ordinal) == true);

    /// <summary>Returns null if no such file is embedded; thread-safe.</summary>
    public static SKPicture? Find(string name) => s_drawings.GetOrAdd(name, static name => new Lazy<SKPicture?>(() => Read(name))).Value;

    public static void Unload(Func<string, bool> isUnused)
    {
        // Keys returns a snapshot, so entries can be removed during the loop.
        foreach (string name in s_drawings.Keys.Where(isUnused))
            s_drawings.TryRemove(name, out _);
    }

    private static SKPicture? Read(string name)
    {
        using Stream? stream = Assemblies
            .Select(assembly => assembly.GetManifestResourceStream(Folder + name + Ending))
            .FirstOrDefault(static stream => stream != null);
        if (stream == null)
            return null;
        // Keep only the drawing: the parsed SVG document takes many times the memory.
        using var svg = new SKSvg();
        SKPicture drawing = svg.Load(stream) ?? throw new InvalidDataException($"The picture \"{name}\" can't be read.");
        using var recorder = new SKPictureRecorder();
        // The SKSvg owns the loaded drawing and disposes it on return, so the drawing is replayed
        // into a new picture that outlives it.
        drawing.Playback(recorder.BeginRecording(drawing.CullRect));
        return recorder.EndRecording();
    }
}
