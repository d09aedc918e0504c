/*
 * Runs the engine's window host on SDL's offscreen driver and checks in which frame a tap is
 * heard, what it hits around a resize, and how a failed start is reported. Run blocks until the
 * window closes; meanwhile the host calls Next, which hands the frame count to the test's step,
 * and the step pushes mouse events into SDL's queue. The button's callbacks write to _heard with
 * the count of that moment, and the assertions read the list once Run has returned.
 */
using Orvel.Engine.Hosting;
using SDL;
using static SDL.SDL3;

namespace Orvel.Engine.Tests.Hosting;

/// <summary>Sends mouse events to a real window, with an SDL driver that needs no display.</summary>
public sealed unsafe class WindowHostTests : IDisposable
{
    private readonly List<string> _heard = [];
    private int _frame;

    /// <summary>
    /// The hint has to be in place before the host starts SDL's video, because SDL reads it then to
    /// choose a driver.
    /// </summary>
    public WindowHostTests() => SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");

    public void Dispose() => SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATapWithinOneFrameIsSeenPressedAndClicksOnce(bool byGpu)
    {
        Run(frame =>
        {
            if (frame == 2)
            {
                // Pushed while _frame is still 2; Next then counts on, so the press is heard as 3.
                // The release is heard one frame later, although both events were queued together.
                Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 0, 0);
                Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 0, 0);
            }
        }, byGpu);
        Assert.Equal(["3 pressed", "4 released", "4 clicked", "quit"], _heard);
    }

    [Fact]
    public void TapsAndDragsHitWhatIsUnderTheMouseAfterTheWindowWasResized()
    {
        Run(frame =>
        {
            if (frame == 2)
                SDL_SetWindowSize(Window, 900, 600);
            // This click must land beside the button, which is 31 pixels wide after the resize.
            if (frame == 5)
            {
                Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 40, 0);
                Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 40, 0);
            }
            if (frame == 10)
            {
                Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 0, 0);
                Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 0, 0);
            }
        });
        Assert.Equal(["11 pressed", "12 released", "12 clicked", "quit"], _heard);
    }

    [Fact]
    public void ATapJustBeforeAResizeHitsWhatWasSeen()
    {
        Run(frame =>
        {
            if (frame != 2)
                return;
            // Mouse takes the centre from the window's size at the time of the call, so both
            // events carry places in the window as it was before the resize.
            Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 0, 0);
            Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 0, 0);
            SDL_SetWindowSize(Window, 900, 600);
        });
        Assert.Contains("4 clicked", _heard);
    }

    [Fact]
    public void WithoutADisplayOneSentenceNamesTheWayOut()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "none of them");
        TextWriter before = Console.Error;
        var said = new StringWriter();
        Console.SetError(said);
        int code;
        try
        {
            code = WindowHost.Run(static () => { }, new RuntimeSettings());
        }
        finally
        {
            Console.SetError(before);
        }
        Assert.Equal(2, code);
        // Trim drops the closing line break, so Single fails as soon as a second line is printed.
        Assert.Contains("display", Assert.Single(said.ToString().Trim().Split('\n')));
    }

    private static SDL_Window* Window
    {
        get
        {
            int count;
            // SDL hands over the array but keeps the windows: the first entry is read before the
            // array is freed, and stays valid while the window is open. A window has to exist, so
            // use this from within Run.
            SDL_Window** windows = SDL_GetWindows(&count);
            SDL_Window* first = windows[0];
            SDL_free(windows);
            return first;
        }
    }

    // Shows a button of 100 x 100 for twenty frames, then closes the window.
    private void Run(Action<int> step, bool byGpu = false)
    {
        var settings = new WindowSettings { FrameDone = _ => Next(), AllowsSoftwareGpu = byGpu };
        int code = WindowHost.Run(Build, new RuntimeSettings(), settings);
        Assert.Equal(0, code);

        void Build()
        {
            var button = new Button
            {
                Pressed = () => Note("pressed"),
                Released = () => Note("released"),
                Clicked = () => Note("clicked"),
            };
            Scene.Root.Add(new SceneObject("Button")
            {
                Size = new(100, 100),
                Components = { new Surface(), new Label("Tap"), button, new Ending(_heard) },
            });
        }

        void Note(string what) => _heard.Add($"{_frame} {what}");

        void Next()
        {
            step(_frame);
            // Counts up after the step has run: the twentieth call turns 19 into 20 and asks the
            // window to close, which lets Run return.
            if (++_frame == 20)
                Push(new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED } });
        }
    }

    // The position is relative to the centre of the window.
    private static void Mouse(SDL_EventType type, float x, float y)
    {
        int width, height;
        SDL_GetWindowSize(Window, &width, &height);
        var button = new SDL_MouseButtonEvent { type = type, button = 1, x = width / 2f + x, y = height / 2f + y };
        Push(new SDL_Event { button = button });
    }

    /// <summary>
    /// SDL copies the event into its queue, so the address of a parameter is enough.
    /// </summary>
    private static void Push(SDL_Event happened) => SDL_PushEvent(&happened);

    private sealed class Ending(List<string> heard) : Component
    {
        protected override void OnQuitting() => heard.Add("quit");
    }
}
