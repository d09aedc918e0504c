/*
 * Checks the scene tree: the order of component hooks, rects and reparenting, who gets a tap, and
 * what is drawn. Adding a tree to the running scene creates and activates its components at once,
 * while starts and updates come with the runtime's next step. Recorder and Tap write to the shared
 * _calls list, whose exact order most hook and tap tests compare. Taps go through Click into the
 * runtime's input, and the drawing test paints into a bitmap and reads pixels back. The scene is
 * static, so _runtime has to be started first and is disposed after each test.
 */
namespace Orvel.Engine.Tests;

public sealed class SceneTests : IDisposable
{
    private readonly Runtime _runtime = Runtime.Start(new RuntimeSettings { Seed = 1, UtcStart = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc) });
    private readonly List<string> _calls = [];

    public void Dispose() => _runtime.Dispose();

    /// <summary>
    /// Writes down each hook it receives. Created and Deactivated let a test act in the middle of a
    /// hook; they run after the entry is made, so the entry is there even if the action throws.
    /// </summary>
    private sealed class Recorder(string name, List<string> calls) : Component
    {
        public Action? Created { get; init; }
        public Action? Deactivated { get; init; }

        protected override void OnCreated() { calls.Add(name + " created"); Created?.Invoke(); }
        protected override void OnStart() => calls.Add(name + " started");
        protected override void OnActivated() => calls.Add(name + " on");
        protected override void OnDeactivated() { calls.Add(name + " off"); Deactivated?.Invoke(); }
        protected override void OnUpdate() => calls.Add(name + " update");
        protected override void OnDestroyed() => calls.Add(name + " destroyed");
    }

    [Fact]
    public void ATreeIsCreatedParentsFirstThenActivatedThenStarted()
    {
        var parent = new SceneObject("parent")
        {
            Components = { new Recorder("a", _calls) },
            Children =
            {
                new SceneObject("child") { Components = { new Recorder("b", _calls) } },
                new SceneObject("asleep") { Active = false, Components = { new Recorder("c", _calls) } },
            },
        };
        // Building the tree calls nothing; the hooks begin when it joins the scene.
        Assert.Empty(_calls);
        Scene.Root.Add(parent);
        _runtime.Step(0.016);
        // Each phase goes through the whole tree before the next begins, so a hook can count on
        // all active components having finished the phase before.
        Assert.Equal(["a created", "b created", "a on", "b on", "a started", "b started", "a update", "b update"], _calls);

        _calls.Clear();
        parent.Active = false;
        parent.Active = true;
        // A component that was asleep is created on its first activation, not when its tree joins
        // the scene.
        parent.Child("asleep")!.Active = true;
        parent.Destroy();
        // Switching off goes parents first, destroying goes children first. The second activation
        // brings no new start, and c is never started, because no step follows its waking.
        Assert.Equal(["a off", "b off", "a on", "b on", "c created", "c on", "a off", "b off", "c off", "c destroyed", "b destroyed", "a destroyed"], _calls);
    }

    [Fact]
    public void AHookThatSwitchesItsObjectOffGetsNoActivationAndOneThatFailsIsLogged()
    {
        List<string> errors = [];
        Log.Written += entry => errors.Add(entry.Text);
        Log.MinimumLevel = LogLevel.Exception + 1;
        var hiding = new SceneObject("hiding");
        // Switching off during creation means that "a on" never comes, and so no "a off" is owed
        // either.
        hiding.Add(new Recorder("a", _calls) { Created = () => hiding.Active = false });
        Scene.Root.Add(hiding);
        // A hook that throws does not cost the component its next one: "b on" still follows, and
        // the log names the object.
        var broken = new Recorder("b", _calls) { Created = () => throw new InvalidOperationException("broken") };
        Scene.Root.Add(new SceneObject("failing") { Components = { broken } });
        Assert.Equal(["a created", "b created", "b on"], _calls);
        Assert.Contains("failing", Assert.Single(errors));
        Log.MinimumLevel = LogLevel.Warning;
    }

    [Fact]
    public void HooksThatRearrangeTheTreeMakeNobodyMissTheirs()
    {
        SceneObject first = new();
        SceneObject second = new() { Components = { new Recorder("b", _calls) } };
        SceneObject shelf = new() { Active = false };
        // Moves the object among its siblings while they are being created. Both children must
        // still be created and activated exactly once.
        first.Add(new Recorder("a", _calls) { Created = first.MoveToFront });
        // Acts like a screen that returns borrowed objects to a pool when it closes.
        var returning = new Recorder("screen", _calls) { Deactivated = () => second.SetParent(shelf) };
        var screen = new SceneObject { Components = { returning }, Children = { first, second } };
        Scene.Root.Add(screen);
        Assert.Equal(["screen created", "a created", "b created", "screen on", "a on", "b on"], _calls);

        _calls.Clear();
        screen.Active = false;
        _runtime.Step(0.016);
        // The screen's hook moves b first, so "b off" comes before "a off"; neither it nor the
        // later step may bring a second one.
        Assert.Equal(["screen off", "b off", "a off"], _calls);
    }

    [Fact]
    public void AListenerThatFailsKeepsNothingFromTheOthers()
    {
        int errors = 0;
        Log.Written += _ => errors++;
        Log.MinimumLevel = LogLevel.Exception + 1;
        // The failing listeners are added first, so the good ones are reached only if each failure
        // is caught by itself.
        Scene.Resized += static () => throw new InvalidOperationException("broken");
        Input.BackPressed += static () => throw new InvalidOperationException("broken");
        Input.KeyPressed += static _ => throw new InvalidOperationException("broken");
        Scene.Resized += () => _calls.Add("resized");
        Input.BackPressed += () => _calls.Add("back");
        Input.KeyPressed += _calls.Add;
        _runtime.Scene.Fit(1600, 900);
        // Escape raises BackPressed and not KeyPressed: the list holds no "Escape", and there are
        // three errors instead of four.
        _runtime.Input.PressKey("Escape");
        _runtime.Input.PressKey("Space");
        Log.MinimumLevel = LogLevel.Warning;
        Assert.Equal(["resized", "back", "Space"], _calls);
        Assert.Equal(3, errors);
    }

    [Fact]
    public void RectsFollowAnchorsPivotsTurnsAndReparenting()
    {
        var panel = new SceneObject { Size = new(400, 200), Position = new(100, 0), Scale = new(2, 2) };
        var corner = new SceneObject { Anchor = new(1, 1), Pivot = new(1, 1), Size = new(50, 40), Position = new(-10, -10) };
        var filled = new SceneObject().Stretch(left: 10, top: 20, right: 30, bottom: 40);
        Scene.Root.Add(panel);
        panel.Add(corner);
        panel.Add(filled);
        // The anchor is the panel's top right corner, (200, 100). Less 10 each way this is (190,
        // 90), doubled by the panel's scale (380, 180), and then moved by the panel's 100.
        Assert.Equal(new Vector2(100 + 380, 180), corner.WorldPosition);
        Vector2 filledCorner = filled.LocalPosition + filled.Rect.Min;
        // The margins leave 400 - 10 - 30 = 360 by 200 - 20 - 40 = 140, in the panel's own
        // unscaled units.
        Assert.Equal(new Rect(-200 + 10, -100 + 40, 360, 140), new Rect(filledCorner.X, filledCorner.Y, filled.Width, filled.Height));

        panel.Rotation = 90;
        // A quarter turn counterclockwise takes the offset (380, 180) to (-180, 380).
        Assert.True(Vector2.Distance(new Vector2(100 - 180, 380), corner.WorldPosition) < 0.01f);
        Vector2 before = corner.WorldPosition;
        corner.SetParent(Scene.Root, keepWorld: true);
        Assert.True(Vector2.Distance(before, corner.WorldPosition) < 0.01f);
        // To stay where it was seen, the corner takes over the turn and the scale that its old
        // parent had given it.
        Assert.Equal((90f, new Vector2(2, 2)), (corner.Rotation, corner.Scale));
    }

    private sealed class Tap(string name, List<string> calls) : Component, IClickHandler
    {
        public void OnClicked(Pointer pointer) => calls.Add(name);
    }

    private SceneObject Box(string name, float x, params SceneObject[] children) =>
        new(name) { Size = new(100, 100), Position = new(x, 0), Components = { new Tap(name, _calls) }, Children = { children } };

    [Fact]
    public void TapsReachTheTopmostObjectThatTakesThem()
    {
        SceneObject back = Box("back", 0), front = Box("front", 50), masked = Box("masked", 300), cover;
        // Back covers -50 to 50 and front 0 to 100, so both lie under 25, and the one added later
        // is on top. The mask shows 250 to 750.
        Scene.Root.Children.Add([back, front, new SceneObject("mask") { Size = new(500, 500), Position = new(500, 0), Clip = true, Children = { masked } }]);
        // Moves the box half out of the mask: it covers 200 to 300, of which the mask lets through
        // 250 to 300.
        masked.WorldPosition = new Vector2(250, 0);
        Click(25);
        Click(-30);
        Click(220); // cut off by the mask
        Click(270);
        front.BlocksInput = false;
        Click(25);
        front.BlocksInput = true;
        front.Interactable = false; // still in the way
        Click(25);
        // Lifting back puts it above front, which would otherwise still swallow the tap.
        back.Lift = new Lift(Layer.Tutorial);
        Click(25);
        Scene.Root.Add(cover = new SceneObject { Size = new(999, 999), CatchesInput = true });
        // The cover has no handler but catches the tap, so masked hears nothing.
        Click(270);
        // Within the same layer a lower order lies beneath, so back is above the cover again.
        cover.Lift = new Lift(Layer.Tutorial, -10);
        Click(25);
        Assert.Equal(["front", "back", "masked", "back", "back", "back"], _calls);
    }

    [Fact]
    public void WhatIsTransparentTakesTapsAndWhatHasShrunkToNothingTakesNone()
    {
        SceneObject back = Box("back", 0), front = Box("front", 0, Box("inner", 0));
        Scene.Root.Children.Add([back, front]);
        front.Alpha = 0;
        Click(0);
        // Scaled to nothing, front takes inner with it, and the tap falls through to back.
        front.Scale = Vector2.Zero;
        Click(0);
        Click(400);
        Assert.Equal(["inner", "back"], _calls);
    }

    [Fact]
    public void APressWhoseEndNeverCameCostsNoLaterClick()
    {
        Scene.Root.Children.Add([Box("left", 0), Box("right", 200)]);
        // This press gets no release. The next press must start afresh, or the click on the right
        // would be lost or go to the left box.
        _runtime.Input.PointerDown(Vector2.Zero);
        Click(200);
        Assert.Equal(["right"], _calls);
    }

    private void Click(float x)
    {
        _runtime.Input.PointerDown(new Vector2(x, 0));
        _runtime.Input.PointerUp(new Vector2(x, 0));
    }

    private sealed class Fill(SKColor color) : Graphic
    {
        private readonly SKPaint _paint = new() { Color = color };
        public override float Overflow => 0;
        public int Painted { get; private set; }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            Painted++;
            canvas.DrawRect(0, 0, width, height, _paint);
        }
    }

    [Fact]
    public void CachedFadedAndLiftedObjectsAreDrawnInTheirPlaces()
    {
        var red = new Fill(SKColors.Red);
        var inner = new SceneObject { Size = new(200, 100), Position = new(0, 100), Components = { red } };
        // The turn takes the inner object's offset (0, 100) to (-100, 0), so its centre is at
        // (100, 0) and it covers 50 to 150 in X and -100 to 100 in Y.
        var cached = new SceneObject { Cached = true, Rotation = 90, Position = new(200, 0), Children = { inner } };
        Scene.Root.Add(new SceneObject { Size = new(100, 100), Lift = new Lift(Layer.Popover), Components = { new Fill(SKColors.Lime) } });
        Scene.Root.Add(cached);
        Scene.Root.Add(new SceneObject { Size = new(300, 100), Alpha = 0.5f, Components = { new Fill(SKColors.White) } });
        using var bitmap = new SKBitmap(540, 960);
        using var canvas = new SKCanvas(bitmap);
        var renderer = new SceneRenderer();
        for (int i = 0; i < 3; i++)
        {
            // Each round begins with black, so that the half-transparent white blends with black
            // and not with the last picture.
            canvas.Clear(SKColors.Black);
            renderer.Draw(canvas, 540, 960);
        }
        // The scene is drawn at half size with its origin in the middle of the bitmap and Y
        // upwards: (100, 90) is pixel (320, 435).
        SKColor At(float x, float y) => bitmap.GetPixel((int)(270 + x / 2), (int)(480 - y / 2));
        // Three rounds but one painting: the later ones reuse the cached picture.
        Assert.Equal(1, red.Painted);
        // Lime was added first, yet its lift puts it over the white that was added last.
        Assert.Equal(SKColors.Lime, At(0, 0));
        Assert.Equal((SKColors.Red, SKColors.Red, SKColors.Black), (At(100, 90), At(100, -90), At(160, 90)));
        // White at half strength over black gives about 127 of 255.
        Assert.InRange(At(-100, 0).Green, 126, 129);
        // A change inside the cached object must show in the next picture: the offset now turns to
        // (100, 0), which moves the centre to (300, 0).
        cached.Children[0].Position = new(0, -100);
        canvas.Clear(SKColors.Black);
        renderer.Draw(canvas, 540, 960);
        Assert.Equal((SKColors.Black, SKColors.Red), (At(100, 90), At(300, 90)));
    }
}
