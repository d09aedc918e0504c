/*
 * Checks buttons, sliders, scrolling lists and text fields by acting on a headless host as a user
 * would. A test puts a small tree under the scene's root with Show, sends taps, drags, keys or
 * wheel turns through _host, and compares what the callbacks collected. Step lets time pass for
 * motion that outlasts the input, such as a thrown list. The scene, input and log are reached
 * statically, so the host has to exist before anything is shown.
 */
using Orvel.Engine.Hosting;

namespace Orvel.Engine.Tests.Interface;

public sealed class ControlTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    public void Dispose() => _host.Dispose();

    private static SceneObject Show(SceneObject shown) => Scene.Root.Add(shown);

    [Fact]
    public void AButtonAnswersTapsAndOnlyTaps()
    {
        List<string> calls = [];
        var button = new Button { Clicked = () => calls.Add("click"), Pressed = () => calls.Add("press"), Released = () => calls.Add("release") };
        button.Clicked += () => calls.Add("second");
        Show(new SceneObject("Play") { Size = new(200, 100), Components = { button } });
        _host.Tap("Play");
        Assert.Equal(["press", "release", "click", "second"], calls);

        calls.Clear();
        // The button reaches from -50 to 50 in height, so the pointer is let go outside it: the
        // release is still told, but there is no click.
        _host.Drag("Play", new Vector2(0, 300));
        Assert.Equal(["press", "release"], calls);

        calls.Clear();
        // Two calls in direct succession count as one click, and calling from code brings neither
        // press nor release.
        button.Click();
        button.Click();
        Assert.Equal(["click", "second"], calls);

        calls.Clear();
        button.Interactable = false;
        _host.Tap("Play");
        // The control and its object each have a switch of their own. The first goes back on so
        // that the second tap is stopped by the object's switch alone.
        button.Interactable = true;
        button.Object.Interactable = false;
        _host.Tap("Play");
        Assert.Empty(calls);
    }

    [Fact]
    public void AFailingListenerIsLoggedAndTheOthersAreStillCalled()
    {
        _host.FailOnErrors = false;
        // One above the highest level in use here keeps the expected exception quiet; it still
        // arrives in _host.Errors.
        Log.MinimumLevel = LogLevel.Exception + 1;
        bool called = false;
        var button = new Button { Clicked = () => throw new InvalidOperationException("broken") };
        button.Clicked += () => called = true;
        Show(new SceneObject("Play") { Size = new(200, 100), Components = { button } });
        _host.Tap("Play");
        // The level is static, so it is put back before the assertions: a failing one would
        // otherwise leave it raised for later tests.
        Log.MinimumLevel = LogLevel.Warning;
        Assert.True(called);
        Assert.Contains("Play", Assert.Single(_host.Errors));
    }

    /// <summary>
    /// The slider is 400 wide and high around the origin, so 100 lies at (100 + 200) / 400 = 0.75
    /// of the way; a reversed direction gives 1 - 0.75 = 0.25. The handle's size does not shorten
    /// the track, or the value would differ.
    /// </summary>
    [Theory]
    [InlineData(SliderDirection.LeftToRight, 100, 0, 0.75f)]
    [InlineData(SliderDirection.RightToLeft, 100, 0, 0.25f)]
    [InlineData(SliderDirection.BottomToTop, 0, 100, 0.75f)]
    [InlineData(SliderDirection.TopToBottom, 0, 100, 0.25f)]
    public void ASliderFollowsThePointerAlongItsDirection(SliderDirection direction, float x, float y, float expected)
    {
        List<float> values = [];
        var handle = new SceneObject("Handle") { Size = new(40, 40) };
        var slider = new Slider { Direction = direction, Handle = handle, ValueChanged = values.Add };
        Show(new SceneObject("Slider") { Size = new(400, 400), Components = { slider }, Children = { handle } });
        _host.Tap(new Vector2(x, y));
        Assert.Equal([expected], values);
        Assert.Equal(new Vector2(x, y), handle.WorldPosition);
    }

    [Fact]
    public void ASliderKeepsToItsRangeAndToWholeNumbersAndIsHeldUntilTheRelease()
    {
        List<float> values = [];
        bool released = false;
        var handle = new SceneObject("Handle") { Size = new(40, 40) };
        var slider = new Slider { Min = 2, Max = 6, WholeNumbers = true, Handle = handle, Released = () => released = true };
        Show(new SceneObject("Slider") { Size = new(400, 40), Components = { slider }, Children = { handle } });
        slider.ValueChanged += value => { values.Add(value); Assert.False(released); };
        // The press at -190 gives 2 + 4 * 10 / 400 = 2.1, which becomes 2, the value already held,
        // so nothing is reported for it. On the way right each whole number is told once, and 900
        // is held at the maximum. Leaving the slider's height of 40 does not end the drag.
        _host.Drag(new Vector2(-190, 0), new Vector2(900, 500));
        Assert.Equal([3, 4, 5, 6], values);
        Assert.True(released);
        // 1 is below the minimum and becomes 2; the count of reported values stays at 4.
        slider.SetSilently(1);
        Assert.Equal((2, 4), (slider.Value, values.Count));
    }

    private ScrollView List(bool horizontal, float length = 2000)
    {
        // The content is fixed to the view's left or top edge, so its position is 0 at the start.
        // With a length of 2000 in a view of 500 it can travel 1500: to -1500 in X, or to 1500 in
        // Y.
        var content = horizontal
            ? new SceneObject("Content") { Anchor = new(0, 0.5f), Pivot = new(0, 0.5f), Size = new(length, 500) }
            : new SceneObject("Content") { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1), Size = new(500, length) };
        var view = new ScrollView { Content = content, Horizontal = horizontal, Vertical = !horizontal };
        Show(new SceneObject("List") { Size = new(500, 500), Clip = true, Components = { view }, Children = { content } });
        return view;
    }

    [Fact]
    public void AListIsDraggedThrownAndSpringsBackFromItsEnds()
    {
        ScrollView list = List(horizontal: false);
        int clicks = 0;
        // The button covers the whole content, so the drag starts on it; clicks staying 0 shows
        // that scrolling takes the press away from it.
        list.Content.Add(new SceneObject("Row") { Size = new(500, 2000), Components = { new Button { Clicked = () => clicks++ } } });
        Assert.Equal(1, list.VerticalPosition);
        _host.Drag(new Vector2(0, -100), new Vector2(0, 200), 0.1);
        float dragged = list.Content.Position.Y;
        Assert.InRange(dragged, 250, 400);
        _host.Step(1);
        // A quick drag leaves the list moving: a second later it has gone at least 100 further
        // without passing its end at 1500.
        Assert.InRange(list.Content.Position.Y, dragged + 100, 1500);
        Assert.Equal(0, clicks);

        _host.Step(3);
        // Vertical positions run from 1 at the top to 0 at the bottom, so this jumps to the end.
        list.VerticalPosition = 0;
        Assert.Equal(1500, list.Content.Position.Y, 1f);
        // The pointer moves 400 beyond the end, but the content follows by less, 20 to 300, and
        // then returns to 1500.
        _host.Drag(new Vector2(0, -200), new Vector2(0, 200), 0.5);
        Assert.InRange(list.Content.Position.Y, 1520, 1800);
        _host.Step(2);
        Assert.Equal(1500, list.Content.Position.Y, 1f);
    }

    [Fact]
    public void TheWheelAndCodeMoveAListAndListenersHearOfIt()
    {
        ScrollView list = List(horizontal: true);
        _host.Step();
        // Positions run from 0 to 1, so -1 cannot be mistaken for a reported one.
        var told = new Vector2(-1);
        list.ValueChanged = value => told = value;
        list.HorizontalPosition = 0.5f;
        // Half of the travel: 0.5 * (2000 - 500) = 750, to the left.
        Assert.Equal((0.5f, -750f), (told.X, list.Content.Position.X));
        // This stops the pointer's drag but not the wheel, which moves the list further below.
        list.Draggable = false;
        _host.Drag(Vector2.Zero, new Vector2(200, 0));
        Assert.Equal(-750, list.Content.Position.X);
        Runtime.Current.Input.Wheel(Vector2.Zero, -2);
        _host.Step(1);
        Assert.Equal(-750 - 2 * list.WheelStep, list.Content.Position.X, 1f);
        list.Content.Size = new Vector2(100, 500); // shorter than the view: back at its start
        _host.Step(2);
        Assert.Equal((0, 0f), (told.X, MathF.Round(list.Content.Position.X)));
    }

    [Fact]
    public void AFullFieldTakesNoHalfOfAnEmoji()
    {
        var field = new TextField { MaxLength = 4 };
        Show(new SceneObject("Field") { Size = new(400, 80), Components = { field } });
        _host.Tap("Field");
        // Length and caret count UTF-16 units: the letter takes 1 and an emoji 2, which makes 3.
        // One unit is left, too few for the second emoji, so it is dropped whole.
        _host.Type("a😀😀");
        Assert.Equal(("a😀", 3), (field.Text, field.Caret));
    }

    [Fact]
    public void AFieldTakesTypedTextAloneAndChecksIt()
    {
        int keys = 0;
        Input.KeyPressed += _ => keys++;
        string submitted = "";
        var field = new TextField
        {
            MaxLength = 6,
            Validator = (_, _, letter) => char.IsDigit(letter) ? letter : '\0',
            Submitted = text => submitted = text,
        };
        Show(new SceneObject("Field") { Size = new(400, 80), Components = { field } });
        // The field has no focus yet, so this digit does not end up in it.
        _host.Type("7");
        _host.Tap("Field");
        _host.Type("1a2");
        _host.PressKey("Left");
        // The caret stands between 1 and 2. The validator drops the space and the line break
        // first, then the four free places take 3456, which gives 134562 with the caret at 5; 7
        // and 8 find no room.
        Host.Clipboard = "3 4\n5678";
        _host.PressKey("Ctrl+V");
        Assert.Equal(("134562", 5), (field.Text, field.Caret));
        _host.PressKey("Backspace");
        _host.PressKey("Return");
        Assert.Equal(("13452", false, 0), (submitted, field.IsFocused, keys));
        // While the field had the focus, no key reached the game's listeners. Return gave the
        // focus up, so this one does.
        _host.PressKey("Space");
        Assert.Equal(1, keys);

        // A press outside the field ends typing too.
        _host.Tap("Field");
        _host.Tap(new Vector2(0, 500));
        Assert.False(field.IsFocused);
    }
}
