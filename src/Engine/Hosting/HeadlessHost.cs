// Runs a game without a window, for tests that step the clock and tap objects.
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Hosting;

public sealed unsafe class HeadlessHost : IDisposable
{
    public const double FrameSeconds = 1 / 60.0;

    private readonly List<string> _errors = [];
    private readonly string? _ownFolder;
    private SceneRenderer _renderer = new();
    private (IntPtr Window, WindowScreen? Screen) _openGl;
    private int _seenErrors;

    /// <summary>By default, every run is the same: fixed seed, fixed date and an empty data folder.</summary>
    public HeadlessHost(Action? build = null, RuntimeSettings? settings = null, int width = 540, int height = 960)
    {
        if (settings == null)
        {
            settings = new RuntimeSettings { Seed = 1, UtcStart = new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc) };
            _ownFolder = settings.DataFolder;
        }
        Width = width;
        Height = height;
        Start(build, settings);
    }

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Errors and exceptions logged so far.</summary>
    public IReadOnlyList<string> Errors => _errors;

    /// <summary>Throws in any frame that logs an error, so that the test fails at the right place.</summary>
    public bool FailOnErrors { get; set; }

    /// <summary>True after the game has asked to end the program.</summary>
    public bool HasExited { get; private set; }

    /// <summary>Calls a function, instead of opening a browser, whenever the running game opens a link.</summary>
    public static void InterceptLinks(Action<string> opened) => Runtime.Get<HostState>().ShowLink = address =>
    {
        opened(address);
        return true;
    };

    /// <summary>Draws through OpenGL from now on, as with a graphics card. Returns false without OpenGL.</summary>
    public bool UseOpenGl()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            _openGl = WindowScreen.Open("", Width, Height, allowSoftwareGpu: true);
        SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        _renderer.Gpu = _openGl.Screen?.Gpu;
        return _renderer.Gpu != null;
    }

    /// <summary>Runs frames of 1/60 s, and waits for work on other threads after each.</summary>
    public void Step(double seconds = FrameSeconds)
    {
        for (int left = (int)Math.Ceiling(seconds / FrameSeconds - 1e-4); left > 0 && !HasExited; left--)
            StepFrame();
    }

    /// <summary>Runs frames until a condition holds, or throws after too many seconds.</summary>
    public void StepUntil(Func<bool> condition, double atMost = 30)
    {
        for (double passed = 0; !condition(); passed += FrameSeconds)
        {
            if (passed > atMost || HasExited)
                throw new TimeoutException($"The condition still doesn't hold after {atMost} s.");
            StepFrame();
        }
    }

    /// <summary>Finds an active object by its name, or by a path of names ("Popup/Close").</summary>
    public SceneObject Find(string name) =>
        Find(Scene.Root, name.Split('/'), 0) ?? throw new InvalidOperationException($"There is no active \"{name}\".");

    /// <summary>Clicks the centre of an object, or throws if something else covers it.</summary>
    public void Tap(string name) => Tap(Reach(Find(name)));

    public void Tap(SceneObject target) => Tap(Reach(target));

    public void Tap(Vector2 point)
    {
        Runtime.Current.Input.PointerDown(point);
        StepFrame();
        Runtime.Current.Input.PointerUp(point);
        StepFrame();
    }

    public void Drag(string name, Vector2 by, double seconds = 0.2)
    {
        Vector2 from = Reach(Find(name));
        Drag(from, from + by, seconds);
    }

    /// <summary>Drags the pointer from one point of the scene to another, at constant speed.</summary>
    public void Drag(Vector2 from, Vector2 to, double seconds = 0.2)
    {
        int frames = Math.Max(1, (int)Math.Round(seconds / FrameSeconds));
        Runtime.Current.Input.PointerDown(from);
        for (int i = 1; i <= frames; i++)
        {
            Runtime.Current.Input.PointerMove(Vector2.Lerp(from, to, i / (float)frames));
            StepFrame();
        }
        Runtime.Current.Input.PointerUp(to);
        StepFrame();
    }

    public void PressKey(string name)
    {
        Runtime.Current.Input.PressKey(name);
        StepFrame();
    }

    public void Type(string text)
    {
        Runtime.Current.Input.Type(text);
        StepFrame();
    }

    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        Runtime.Current.Scene.Fit(width, height);
    }

    /// <summary>Draws the scene to a PNG file, after resizing the window to this size.</summary>
    public void Draw(string path, int width = 540, int height = 960)
    {
        using var bitmap = new SKBitmap(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        Draw(bitmap);
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder)
            Directory.CreateDirectory(folder);
        using FileStream file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    public void Draw(SKBitmap bitmap)
    {
        Resize(bitmap.Width, bitmap.Height);
        using SKSurface surface = _renderer.Gpu == null
            ? SKSurface.Create(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes)
            : SKSurface.Create(_renderer.Gpu, budgeted: false, bitmap.Info);
        SKCanvas canvas = surface.Canvas;
        canvas.Clear(SKColors.Black);
        _renderer.Draw(canvas, bitmap.Width, bitmap.Height);
        if (_renderer.Gpu != null)
            surface.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes, 0, 0);
        CheckErrors();
    }

    public void Dispose()
    {
        HostState.End();
        if (_openGl.Screen != null)
        {
            _openGl.Screen.Dispose();
            SDL_DestroyWindow((SDL_Window*)_openGl.Window);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        }
        if (_ownFolder != null && Directory.Exists(_ownFolder))
            Directory.Delete(_ownFolder, recursive: true);
    }

    private void Start(Action? build, RuntimeSettings settings, bool isFocused = true)
    {
        HostState.Start(() =>
        {
            Log.Written += Note;
            build?.Invoke();
        }, settings, _renderer, Width, Height, isFocused);
    }

    private void StepFrame()
    {
        if (HasExited)
            return;
        Runtime.Current.Step(FrameSeconds);
        Runtime.Current.Loop.FinishWork();
        CheckErrors();
        HostState state = Runtime.Get<HostState>();
        if (state.NextGame is { } next)
        {
            bool isFocused = Runtime.Current.Scene.IsFocused;
            HostState.End();
            _renderer = new SceneRenderer { Gpu = _renderer.Gpu };
            Start(next.Build, next.Settings, isFocused);
        }
        else if (state.IsExitRequested)
        {
            HasExited = true;
            HostState.End();
        }
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level < LogLevel.Error)
            return;
        lock (_errors)
            _errors.Add(entry.Error?.ToString() is { } trace ? entry.Text + "\n" + trace : entry.Text);
    }

    private void CheckErrors()
    {
        if (_errors.Count == _seenErrors)
            return;
        int first = _seenErrors;
        _seenErrors = _errors.Count;
        if (FailOnErrors)
            throw new InvalidOperationException("An error was logged: " + _errors[first]);
    }

    private static SceneObject? Find(SceneObject parent, string[] path, int level)
    {
        foreach (SceneObject child in parent.Children)
        {
            if (!child.ActiveInTree)
                continue;
            bool matches = child.Name == path[level];
            if (matches && level == path.Length - 1)
                return child;
            if (Find(child, path, matches ? level + 1 : level) is { } found)
                return found;
        }
        return null;
    }

    // Returns the centre of an object, or throws if a player couldn't tap it.
    private static Vector2 Reach(SceneObject target)
    {
        Vector2 point = target.ToWorld(target.Rect.Center);
        SceneObject? hit = Input.HitTest(point);
        if (hit == null)
            throw new InvalidOperationException($"Nothing takes taps at \"{target.Name}\" ({point.X:0}, {point.Y:0}).");
        if (!IsSameOrAncestor(hit, target) && !IsSameOrAncestor(target, hit))
            throw new InvalidOperationException($"\"{target.Name}\" is covered by \"{hit.Name}\".");
        return point;
    }

    private static bool IsSameOrAncestor(SceneObject ancestor, SceneObject? node)
    {
        while (node != null && node != ancestor)
            node = node.Parent;
        return node != null;
    }
}
