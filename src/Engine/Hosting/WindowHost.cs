// Shows a game in a desktop window, and feeds it the mouse, the keyboard and the time.
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Orvel.Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Hosting;

/// <summary>
/// Runs a game in an SDL window. WindowHost.Run opens the window, builds the game and repeats
/// RunFrame until _closing is set by an event, a signal or the game's own request. Each pass turns
/// SDL's events into a queue of InputEvents, then ShowFrame feeds that queue to the game, steps it,
/// draws it and handles a request to switch games or exit, and Pace sleeps if the display doesn't
/// limit the speed. During a resize, Watch can call ShowFrame from inside SDL's event handling, so
/// _inFrame keeps frames from nesting.
/// </summary>
public sealed class WindowSettings
{
    public string Title { get; init; } = "";

    /// <summary>Paints the window's icon on a square with sides of this many pixels.</summary>
    public Action<SKCanvas, int>? Icon { get; init; }

    /// <summary>Colour of the window until the first frame is drawn, and wherever the game draws nothing.</summary>
    public Color Background { get; init; } = SKColors.Black;

    /// <summary>Called after each frame, with the seconds that it took to update and draw it.</summary>
    public Action<double>? FrameDone { get; init; }

    /// <summary>Uses OpenGL even if the CPU only emulates a graphics card; for tests of the OpenGL window.</summary>
    public bool AllowsSoftwareGpu { get; init; }
}

/// <summary>
/// Owns the window, its screen, the hand cursor and the sound device. SDL's video subsystem must be
/// running before an instance is created, because a field initializer already creates the cursor.
/// </summary>
public sealed unsafe class WindowHost : IDisposable
{
    public const int ExitDone = 0, ExitNoDisplay = 2;

    /// <summary>
    /// Portrait, 9:16. StartSize scales these and keeps the ratio.
    /// </summary>
    private const int StartWidth = 540, StartHeight = 960;
    private const int MinWidth = 270, MinHeight = 480;
    private const int MaxMillisecondsToCloseSound = 1000;
    private const uint ErrorIcon = 0x10;

    /// <summary>
    /// Only used to explain a failed start: NoDisplay names the first of these that doesn't load.
    /// </summary>
    private static readonly List<string> s_displayLibraries = ["libX11.so.6", "libXext.so.6"];

    /// <summary>
    /// Lets the static callback Watch find its window. Set in Show, and cleared first in Dispose,
    /// so that no frame is drawn while things are being released.
    /// </summary>
    private static WindowHost? s_shown;

    private readonly WindowSettings _settings;
    private readonly SDL_Window* _window;
    private readonly WindowScreen _screen;
    /// <summary>
    /// Filled by Take and emptied by FeedInput in the same order, so that a press, a move and a
    /// release keep their sequence.
    /// </summary>
    private readonly Queue<InputEvent> _inputEvents = new();
    private readonly List<PosixSignalRegistration> _signals = [];
    private readonly SDL_Cursor* _handCursor = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);
    /// <summary>
    /// Opens in the background, so that a slow sound system doesn't delay the window. ShowFrame
    /// picks up the result once it is there.
    /// </summary>
    private readonly Task<SoundDevice?> _sound = SoundDevice.OpenAsync();
    private SceneRenderer _renderer = null!;
    /// <summary>
    /// Seconds between two refreshes of the display; 1/60 until FindInterval has run.
    /// </summary>
    private double _interval = 1 / 60.0;
    /// <summary>
    /// Seconds of real time that the game hasn't been told about yet, or negative if it was told
    /// too much. RoundToFrames keeps it within a quarter of an interval.
    /// </summary>
    private double _drift;
    /// <summary>
    /// Stopwatch timestamps, not seconds. A _frameStart of 0 means that the current game hasn't had
    /// a frame yet.
    /// </summary>
    private long _frameStart, _nextFrame;
    /// <summary>
    /// Goes up for each frame that ends early and down for the others, from 0 to 30. Above 10, Pace
    /// sleeps.
    /// </summary>
    private int _earlyFrames;
    private Vector2 _center;
    /// <summary>
    /// Scene units per window point, used by ToScene. It is 0 until the first frame has computed
    /// the layout.
    /// </summary>
    private float _unitsPerPoint;
    private bool _inFrame, _isTyping, _showsHand;
    /// <summary>
    /// Volatile because the signal handlers set it on another thread while the main loop reads it.
    /// </summary>
    private volatile bool _closing;

    private WindowHost(WindowSettings settings, SDL_Window* window, WindowScreen screen)
    {
        _settings = settings;
        _window = window;
        _screen = screen;
    }

    /// <summary>False if printed text appears nowhere, as when the game was started by a double click in Windows.</summary>
    public static bool HasTerminal => Console.OpenStandardError() != Stream.Null;

    private enum Kind { Move, Down, Up, Wheel, Key, Text, Focus }

    /// <summary>
    /// Amount is the distance for Wheel, and 1 or 0 for Focus gained or lost. Text is a key's name
    /// for Key and the typed characters for Text.
    /// </summary>
    private readonly record struct InputEvent(Kind Kind, Vector2 At = default, float Amount = 0, string Text = "");

    /// <summary>Runs a game until its window is closed, and returns the program's exit code.</summary>
    public static int Run(Action build, RuntimeSettings settings, WindowSettings? windowSettings = null)
    {
        windowSettings ??= new WindowSettings();
        // Passes on the click that activates the window, so that the player needn't click twice.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // XInput 2 reports each click twice, so a quick click could count double: switch it off.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0");
        // Without Wayland, choose X11 directly: trying Wayland first would print errors.
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")))
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "x11", SDL_HintPriority.SDL_HINT_DEFAULT);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            return NoDisplay();
        (int width, int height) = StartSize();
        (IntPtr window, WindowScreen? screen) = WindowScreen.Open(windowSettings.Title, width, height, windowSettings.AllowsSoftwareGpu);
        if (screen == null)
            return NoDisplay();
        using var host = new WindowHost(windowSettings, (SDL_Window*)window, screen);
        // Shown before the game is built, so that the player sees the background colour instead of
        // nothing while it loads.
        host.Show();
        host.Start(build, settings);
        host.SetIcon();
        while (!host._closing)
            host.RunFrame();
        // Dispose ends the game as well, which covers leaving the loop through an exception.
        HostState.End();
        return ExitDone;
    }

    /// <summary>
    /// The order matters: the game ends while the screen that it draws with still exists, and the
    /// screen goes before the window that it belongs to.
    /// </summary>
    public void Dispose()
    {
        s_shown = null;
        HostState.End();
        // SDL finds the watch by callback and data together, so both must match the call in Show.
        SDL_RemoveEventWatch(&Watch, 0);
        foreach (PosixSignalRegistration signal in _signals)
            signal.Dispose();
        _screen.Dispose();
        SDL_DestroyCursor(_handCursor);
        SDL_DestroyWindow(_window);
        // Close the sound on another thread, because a sound server can block for half a minute.
        _sound.ContinueWith(static sound => sound.Result?.Dispose(), TaskScheduler.Default).Wait(MaxMillisecondsToCloseSound);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Shows the error on the terminal or, without one, in a message box.</summary>
    public static void ShowError(string reason)
    {
        if (HasTerminal)
            Log.Print(reason);
        else
            ShowMessageBox(window: 0, reason, AppDomain.CurrentDomain.FriendlyName, ErrorIcon);
    }

    // Windows' own message box: SDL's wouldn't appear if SDL itself is missing. On other systems, HasTerminal is always true.
    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int ShowMessageBox(IntPtr window, string text, string title, uint type);

    private static int NoDisplay()
    {
        // SDL loads these libraries itself, but doesn't report a missing one.
        string? missing = OperatingSystem.IsLinux() ? s_displayLibraries.Find(static name => !NativeLibrary.TryLoad(name, out _)) : null;
        ShowError(missing == null
            ? "There is no display. Start the game in a desktop session, or put \"xvfb-run -a\" before the command."
            : $"The game can't open a display, because the library {missing} is missing.");
        return ExitNoDisplay;
    }

    // The default size, scaled for the display, or smaller if the display is too small for it.
    private static (int Width, int Height) StartSize()
    {
        SDL_DisplayID display = SDL_GetPrimaryDisplay();
        // SDL returns 0 if it can't tell the scale, hence the minimum of 1.
        float scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        float height = StartHeight * scale;
        SDL_Rect usable;
        if (SDL_GetDisplayUsableBounds(display, &usable) && usable.h > 0)
            height = Math.Min(height, usable.h * 0.94f);
        // The width follows from the height. At scale 1 with 800 usable pixels, the height is
        // min(960, 752) = 752 and the width 752 * 540 / 960 = 423.
        return ((int)(height * StartWidth / StartHeight), (int)height);
    }

    private void Show()
    {
        s_shown = this;
        SDL_SetWindowMinimumSize(_window, MinWidth, MinHeight);
        SDL_ShowWindow(_window);
        (int width, int height) = Size();
        _screen.Begin(width, height).Clear(_settings.Background);
        _screen.Present();
        SDL_AddEventWatch(&Watch, 0);
        // Cancelling the signal's default action keeps the process alive, so that the main loop
        // can end normally and the game can save.
        foreach (PosixSignal signal in (PosixSignal[])[PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP])
            _signals.Add(PosixSignalRegistration.Create(signal, context => { context.Cancel = true; _closing = true; }));
    }

    private void SetIcon()
    {
        if (_settings.Icon == null)
            return;
        const int Size = 128;
        using var bitmap = new SKBitmap(Size, Size, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            _settings.Icon(canvas, Size);
        }
        // The surface borrows the bitmap's pixels without copying them, so the bitmap must outlive
        // it. ARGB8888 names the bits of a 32-bit number, which on a little-endian machine are the
        // bytes of Bgra8888.
        SDL_Surface* icon = SDL_CreateSurfaceFrom(Size, Size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(_window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>
    /// Also called by ShowFrame to switch games, so it must reset whatever the previous game left
    /// behind.
    /// </summary>
    private void Start(Action build, RuntimeSettings settings, bool isFocused = true)
    {
        (int width, int height) = Size();
        // The previous game may have ended while a text field was active.
        WantText(false);
        _renderer = new SceneRenderer { Gpu = _screen.Gpu };
        // Runs once the new runtime exists and its canvas has a size. The hooks are set before
        // build, so that the game can already use the title or the clipboard while it is built.
        HostState.Start(() =>
        {
            HostState state = Runtime.Get<HostState>();
            state.ReadClipboard = static () => SDL_GetClipboardText() ?? "";
            state.WriteClipboard = static text => SDL_SetClipboardText(text);
            state.ShowTitle = title => SDL_SetWindowTitle(_window, title);
            state.ShowLink = static address => SDL_OpenURL(address);
            Runtime.Current.Input.TextWanted += WantText;
            build();
        }, settings, _renderer, width, height, isFocused);
        // Drops input that was meant for the previous game, or that arrived during loading.
        _inputEvents.Clear();
        // Keeps the loading time out of the first step, which then lasts one interval.
        _frameStart = 0;
    }

    private void WantText(bool wanted)
    {
        _isTyping = wanted;
        if (wanted)
            SDL_StartTextInput(_window);
        else
            SDL_StopTextInput(_window);
    }

    /// <summary>
    /// In pixels, not window points. At least 1 x 1, because no drawing surface can be made for an
    /// empty area.
    /// </summary>
    private (int Width, int Height) Size()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        return (Math.Max(1, width), Math.Max(1, height));
    }

    #region Frames

    private void RunFrame()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
            Take(happened);
        // Skips the frame, so that the game isn't stepped again after a request to close.
        if (_closing)
            return;
        // A minimized or covered window still steps its game, but isn't drawn.
        bool isVisible = (SDL_GetWindowFlags(_window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) == 0;
        ShowFrame(isVisible);
        Pace(isVisible);
    }

    private void ShowFrame(bool isVisible)
    {
        _inFrame = true;
        long now = Stopwatch.GetTimestamp();
        double passed = _frameStart == 0 ? _interval : Stopwatch.GetElapsedTime(_frameStart, now).TotalSeconds;
        _frameStart = now;
        // Before the step, so that the game reacts to the input in this same frame.
        FeedInput();
        (int width, int height) = Size();
        float density = SDL_GetWindowPixelDensity(_window);
        // Mouse positions come in points, so the centre is kept in points too. At density 2, a
        // window of 1080 x 1920 pixels has its centre at (270, 480). With 0.5 units per point,
        // ToScene turns a click at (270, 240) into (0, 120), as y points up in the scene.
        _center = new Vector2(width, height) / density / 2;
        _unitsPerPoint = density / Runtime.Current.Scene.Fit(width, height);
        Runtime.Current.Step(RoundToFrames(passed));
        if (isVisible)
        {
            SKCanvas canvas = _screen.Begin(width, height);
            canvas.Clear(_settings.Background);
            _renderer.Draw(canvas, width, height);
            _screen.Present();
            ShowCursor(Runtime.Current.Input.IsOverControl);
        }
        // Checking for completion first means that Result can neither block nor throw here. If the
        // result is null, the game goes on without a device.
        if (!Mixer.Current.HasDevice && _sound.IsCompletedSuccessfully && _sound.Result is { } sound)
            Mixer.Current.Use(sound);
        // Reported before a switch, so that loading the next game isn't counted. A wait for the
        // display in Present is included.
        _settings.FrameDone?.Invoke(Stopwatch.GetElapsedTime(now).TotalSeconds);
        HostState state = Runtime.Get<HostState>();
        // A switch takes precedence if the game asked for both a switch and an exit.
        if (state.NextGame is { } next)
        {
            // Read before End disposes the runtime that holds it.
            bool isFocused = Runtime.Current.Scene.IsFocused;
            HostState.End();
            // Only after the old game has ended, so that its images are no longer in use and can
            // be purged.
            _screen.Gpu?.PurgeResources();
            Memory.GiveBack();
            Start(next.Build, next.Settings, isFocused);
        }
        else if (state.IsExitRequested)
        {
            _closing = true;
        }
        // Stays set until here, even during a switch, so that Watch can't draw a half-built game.
        _inFrame = false;
    }

    private void ShowCursor(bool hand)
    {
        if (hand != _showsHand)
            SDL_SetCursor(hand ? _handCursor : SDL_GetDefaultCursor());
        _showsHand = hand;
    }

    // Rounds to whole refreshes of the display: small variations would make motion judder.
    private double RoundToFrames(double passed)
    {
        // At 60 Hz an interval is 16.67 ms. A frame of 17.5 ms counts as 1 refresh and leaves a
        // drift of 0.83 ms. If the next takes 16 ms, the sum of 16.83 ms again gives 1 refresh,
        // and the drift falls to 0.17 ms.
        double frames = Math.Round((passed + _drift) / _interval);
        double error = passed + _drift - frames * _interval;
        // Passes on the real time if it is no near multiple: 22 ms is 5.33 ms off, more than the
        // 4.17 ms allowed. The same goes for less than one refresh or more than three, as after a
        // stall.
        if (frames is < 1 or > 3 || Math.Abs(error) > 0.25 * _interval)
        {
            _drift = 0;
            return passed;
        }
        _drift = error;
        return frames * _interval;
    }

    // Sleeps until the next frame is due, unless waiting for the display's refresh already limits the frame rate.
    private void Pace(bool isVisible)
    {
        long frame = (long)(_interval * Stopwatch.Frequency);
        long now = Stopwatch.GetTimestamp();
        // Measured before the sleep below, so that Pace doesn't mistake its own sleep for a wait
        // by the display. From 0, it takes 11 early frames in a row to start sleeping, so a few
        // odd frames don't change the mode.
        _earlyFrames = Math.Clamp(_earlyFrames + (now - _frameStart < 0.9 * frame ? 1 : -1), 0, 30);
        if (isVisible && _earlyFrames <= 10)
        {
            // Keeps the deadline current, so that sleeping can start from the present when it
            // becomes necessary.
            _nextFrame = now;
            return;
        }
        // Counts from the last deadline rather than from now, so that small errors of the sleep
        // don't add up. After a late frame, the deadline moves to now: there is no sleep, no rush
        // to catch up, and the difference below can't be negative.
        _nextFrame = Math.Max(_nextFrame + frame, now);
        SDL_DelayPrecise((ulong)((_nextFrame - now) * 1e9 / Stopwatch.Frequency));
    }

    private void FindInterval()
    {
        SDL_DisplayMode* mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        // Assumes 60 Hz if the display mode is missing or reports less than 30, including the 0
        // that SDL uses for an unknown rate.
        _interval = 1 / (mode != null && mode->refresh_rate >= 30 ? mode->refresh_rate : 60.0);
    }

    #endregion

    #region Events

    // Draws frames during a resize, when some systems block the main loop.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(IntPtr data, SDL_Event* happened)
    {
        // Skips events that arrive inside a frame, as a nested frame would step the game in the
        // middle of its own step. SDL sets data1 to 1 only for redraws during a live resize; the
        // main loop takes care of the others.
        if (s_shown is { _inFrame: false, _closing: false } host
            && happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED
            && happened->window.data1 == 1
            && Runtime.IsRunning)
        {
            host.ShowFrame(isVisible: true);
        }
        return true;
    }

    private void Take(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                _closing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                FindInterval();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                _inputEvents.Enqueue(new InputEvent(Kind.Focus, Amount: 1));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _inputEvents.Enqueue(new InputEvent(Kind.Focus));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                _inputEvents.Enqueue(new InputEvent(Kind.Move, ToScene(happened.motion.x, happened.motion.y)));
                break;
            // Ignores presses before the first frame: without a layout, each would land on the
            // scene's centre.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.Button == SDLButton.SDL_BUTTON_LEFT && _unitsPerPoint > 0:
                _inputEvents.Enqueue(new InputEvent(Kind.Down, ToScene(happened.button.x, happened.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                _inputEvents.Enqueue(new InputEvent(Kind.Up, ToScene(happened.button.x, happened.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                SDL_MouseWheelEvent wheel = happened.wheel;
                // Sideways scrolling counts if there is no vertical part: x = 1 with y = 0 gives
                // -1.
                _inputEvents.Enqueue(new InputEvent(Kind.Wheel, ToScene(wheel.mouse_x, wheel.mouse_y), wheel.y != 0 ? wheel.y : -wheel.x));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // Copied into a string at once, because SDL owns the text's memory and the queue
                // is read later.
                _inputEvents.Enqueue(new InputEvent(Kind.Text, Text: Marshal.PtrToStringUTF8((IntPtr)happened.text.text) ?? ""));
                break;
            // Repeats of a held key only count while typing, where holding Backspace should delete
            // on. Otherwise a held key acts once.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !happened.key.repeat || _isTyping:
                _inputEvents.Enqueue(new InputEvent(Kind.Key, Text: KeyName(happened.key)));
                break;
        }
    }

    private static string KeyName(in SDL_KeyboardEvent key)
    {
        string name = SDL_GetKeyName(key.key) switch
        {
            null => "",
            "AC Back" => "Escape",
            "Keypad Enter" => "Return",
            { } one => one,
        };
        // Treats the Command or Windows key like Ctrl, so the game needs only one name per
        // shortcut: both Ctrl+C and Cmd+C arrive as "Ctrl+C".
        bool command = (key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0;
        return command ? "Ctrl+" + name : name;
    }

    // Uses the layout of the last drawn frame, because that is what the player clicked on.
    private Vector2 ToScene(float x, float y) => new Vector2(x - _center.X, _center.Y - y) * _unitsPerPoint;

    private void FeedInput()
    {
        InputState input = Runtime.Current.Input;
        bool pressed = false;
        // Peeks first, so that a postponed release stays at the front with everything behind it in
        // order. Two quick clicks in one batch take three frames: press, then release and press,
        // then release.
        while (_inputEvents.TryPeek(out InputEvent next))
        {
            // Leave the release of a quick tap for the next frame, so that the press is visible.
            if (pressed && next.Kind == Kind.Up)
                return;
            _inputEvents.Dequeue();
            switch (next.Kind)
            {
                case Kind.Move:
                    input.PointerMove(next.At);
                    break;
                case Kind.Down:
                    input.PointerDown(next.At);
                    pressed = true;
                    break;
                case Kind.Up:
                    input.PointerUp(next.At);
                    break;
                case Kind.Wheel:
                    input.Wheel(next.At, next.Amount);
                    break;
                case Kind.Key:
                    input.PressKey(next.Text);
                    break;
                case Kind.Text:
                    input.Type(next.Text);
                    break;
                case Kind.Focus:
                    Runtime.Current.Scene.SetFocus(next.Amount > 0);
                    break;
            }
        }
    }

    #endregion
}
