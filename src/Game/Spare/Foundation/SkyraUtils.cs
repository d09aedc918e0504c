// Small helpers for scene objects, colours, files and the system.
using System.Globalization;
using System.Runtime.InteropServices;
using Orvel.Engine.Hosting;
using Orvel.Engine.Physics;

namespace Orvel.Foundation;

public static class SkyraUtils
{
    /// <summary>Android, although this is a desktop game: its simulated online services are those of a phone.</summary>
    public const string ActivePlatform = "Android";

    private const float TabletInches = 7;

    /// <summary>Shows `itemCount` items, creating missing ones from the template and hiding the rest.</summary>
    public static void CreateObjects<T>(
        int itemCount, Func<SceneObject> template, SceneObject parent, List<T> totalObjects, List<T> activeObjects,
        Action<SceneObject>? onInstantiate = null)
        where T : class
    {
        if (typeof(T) != typeof(SceneObject) && !typeof(T).IsAssignableTo(typeof(Component)))
        {
            Log.Error($"Only scene objects and components can be created, no {typeof(T).Name}.");
            return;
        }
        while (totalObjects.Count < itemCount)
        {
            SceneObject made = parent.Add(template());
            onInstantiate?.Invoke(made);
            totalObjects.Add(made as T ?? made.Require<T>());
        }
        activeObjects.Clear();
        activeObjects.AddRange(totalObjects.Take(itemCount));
        for (int i = 0; i < totalObjects.Count; i++)
            (totalObjects[i] as SceneObject ?? (totalObjects[i] as Component)!.Object).Active = i < itemCount;
    }

    /// <summary>True for screens with a diagonal of seven inches or more.</summary>
    public static bool IsTablet(Vector2 pixels, float dotsPerInch) => pixels.Length() / dotsPerInch >= TabletInches;

    public static bool IsEmulator(string deviceModel, string deviceName) => deviceName is "unknown" or "<unknown>"
        && (deviceModel.Contains("sdk", StringComparison.OrdinalIgnoreCase) || deviceModel.Contains("Emulator", StringComparison.OrdinalIgnoreCase));

    /// <summary>Converts a Skia image to a Picture, which components such as Image can show.</summary>
    public static Picture GetSprite(SKImage texture) =>
        Picture.From(texture.Width, texture.Height, (canvas, width, height) =>
            canvas.DrawImage(texture, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear)));

    /// <summary>The path of an object in the scene, such as "Popup/Panel/Close".</summary>
    public static string GetObjectPathInScene(SceneObject sceneObject, int maxDeep = 15, Func<SceneObject, string>? detailsFunc = null)
    {
        var names = new List<string>();
        for (SceneObject? node = sceneObject; node != null && names.Count < maxDeep; node = node.Parent)
            names.Insert(0, node.Name + detailsFunc?.Invoke(node));
        return string.Join('/', names);
    }

    /// <summary>Formats a colour as eight hex digits: red, green, blue and alpha.</summary>
    public static string ColorToHex(Color color) => $"{color.Red:X2}{color.Green:X2}{color.Blue:X2}{color.Alpha:X2}";

    /// <summary>Parses six hex digits for red, green and blue, without a leading "#".</summary>
    public static Color HexToColor(string hex)
    {
        return new Color(Channel(0), Channel(2), Channel(4));

        byte Channel(int at) => byte.Parse(hex.AsSpan(at, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }

    /// <summary>Picks `step` evenly spaced colours from a gradient, including the first and the last.</summary>
    public static List<Color> GenerateGradientPoints(IReadOnlyList<Color> colors, int step) =>
        [.. Enumerable.Range(0, step).Select(i => GenerateGradientPoint(colors, step < 2 ? 0 : i / (step - 1f)))];

    /// <summary>The colour at a position in a gradient, from 0 (first colour) to 1 (last colour).</summary>
    public static Color GenerateGradientPoint(IReadOnlyList<Color> colors, float t)
    {
        if (colors.Count < 2)
        {
            Log.Error("At least two points are required");
            return SKColors.White;
        }
        float position = Math.Clamp(t, 0, 1) * (colors.Count - 1);
        int from = Math.Min((int)position, colors.Count - 2);
        return colors[from].Mix(colors[from + 1], position - from);
    }

    /// <summary>Box around an object's visible parts, stretched to include the scene's centre, where the calculation starts.</summary>
    public static Rect CalculateCombinedBound(SceneObject parent) =>
        parent.FindAll<Graphic>()
            .Where(static graphic => graphic.Object.ActiveInTree)
            .Aggregate(default(Rect), static (box, graphic) => box.Union(graphic.Object.WorldRect));

    /// <summary>Replaces the animations of all states by one.</summary>
    public static void OverrideAnimation(PoseAnimator animator, PoseState clip)
    {
        for (int i = 0; i < animator.States.Count; i++)
            animator.States[i] = new PoseState(animator.States[i].Name, clip.Seconds, clip.Pose) { Loops = clip.Loops };
    }

    public static void CopyToClipboard(string text) => Host.Clipboard = text;

    public static string CreateUniqueId() => $"{DateUtils.CurrentUTCTimeToMillisecond()}_{Guid.NewGuid():N}";

    /// <summary>The reference resolution, made wider or higher to match the screen's aspect ratio.</summary>
    public static Vector2 GetCanvasWidthHeightAfterScale(Vector2 referenceResolution)
    {
        float screen = Scene.Root.Width / Scene.Root.Height, reference = referenceResolution.X / referenceResolution.Y;
        return reference >= screen
            ? referenceResolution with { Y = referenceResolution.Y * reference / screen }
            : referenceResolution with { X = referenceResolution.X * screen / reference };
    }

    /// <summary>1 for true and 0 for false, or the opposite if reversed.</summary>
    public static int ToInt(bool flag, bool reverse = false) => flag != reverse ? 1 : 0;
}

public static class PhysicUtils
{
    /// <summary>The average normal of a collision's contacts, or zero without contacts.</summary>
    public static Vector2 GetCollisionAverageNormal(params ReadOnlySpan<Contact> contacts)
    {
        Vector2 sum = default;
        foreach (Contact contact in contacts)
            sum += contact.Normal;
        return sum / Math.Max(1, contacts.Length);
    }
}

public static class FileUtils
{
    public static void Delete(string path) => File.Delete(path);

    public static bool Exists(string path) => File.Exists(path);
}

public static class PlatformUtils
{
    private static readonly (OSPlatform Platform, string Name)[] s_platforms =
    [
        (OSPlatform.Windows, "WindowsPlayer"),
        (OSPlatform.OSX, "OSXPlayer"),
        // Must come before Linux, because an Android device also reports itself as Linux.
        (OSPlatform.Create("ANDROID"), "ANDROID"),
        (OSPlatform.Linux, "LinuxPlayer"),
        (OSPlatform.Create("IOS"), "IPHONEPLAYER"),
        (OSPlatform.Create("TVOS"), "tvOS"),
        (OSPlatform.Create("BROWSER"), "WEBGL"),
    ];

    public static string CurrentPlatformName => Array.Find(s_platforms, static one => RuntimeInformation.IsOSPlatform(one.Platform)).Name
        ?? throw new NotSupportedException($"{Environment.OSVersion.Platform} Platform name is not exist");

    public static OSPlatform GetPlatform(string name) => s_platforms.First(one => one.Name == name).Platform;
}
