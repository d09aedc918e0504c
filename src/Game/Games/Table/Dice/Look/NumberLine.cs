// Line of the board's numbers, where the player picks one and sees the rolled one.
namespace Orvel.Games.Table.Dice;

public sealed class NumberLine : Component, IPressHandler, IDragHandler
{
    private const float Length = 900, Height = 68;

    private SceneObject _track = null!, _scale = null!, _pin = null!, _marker = null!;
    private Label _selectedNumberText = null!, _markerText = null!;
    private int _min, _count = 1, _selected;
    private float _grabOffset;
    private bool? _isUnderCalled;

    /// <summary>True if all numbers fit on the line. If not, only its ends and some numbers between them are labelled.</summary>
    private bool _isFew;

    /// <summary>Raised with the number to which the player has moved the pin.</summary>
    public event Action<int>? Picked;

    private float Cell => Length / _count;

    public static SceneObject Build()
    {
        var line = new NumberLine();
        line._track = new SceneObject("Track") { Size = new Vector2(Length, Height), Components = { new Painter(line.PaintTrack) } }.At(0, 11);
        line._scale = new SceneObject("Scale").At(0, 11);
        line._pin = DiceArt.Part("pin").At(0, 98).With(Number("Chosen", 64, Look.Brown, 20).Out(out line._selectedNumberText));
        line._pin.CatchesInput = true;
        line._marker = DiceArt.Part("marker", 1.05f).At(0, 8).With(Number("Marked", 52, DiceArt.Ink, 8).Out(out line._markerText));
        SceneObject plank = DiceArt.Part("plank").With(line._track, line._scale);
        plank.Cached = true;
        return new SceneObject("NumberLine") { Size = plank.Size, Components = { line } }.With(plank, line._pin, line._marker);
    }

    public void Setup(int min, int max)
    {
        _min = min;
        _count = max - min + 1;
        foreach (SceneObject old in _scale.Children.ToArray())
            old.Destroy();
        int digits = Math.Max($"{min}".Length, $"{max}".Length);
        _isFew = _count * (18 * digits + 8) <= Length;
        float size = _isFew && (_count > 10 || digits > 4) ? 32 : 40;
        int parts = digits > 5 || _count < 24 ? 2 : 4;
        IEnumerable<int> ends = Enumerable.Range(1, parts).Select(part => min + (_count - 1) * part / parts);
        foreach (int number in _isFew ? Enumerable.Range(min, _count) : ends.Prepend(min))
        {
            float maxX = Length / 2 - 10 - 11 * $"{number}".Length;
            float x = _isFew ? X(number) : Math.Clamp(X(number), -maxX, maxX);
            _scale.Add(Make.Text($"{number}", size, weight: 800, outline: 3, outlineColor: DiceArt.Navy.Fade(0.7f)).At(x, 0));
        }
    }

    /// <summary>Moves the pin to the chosen number, and hides the small die that marks the last roll.</summary>
    public void Select(int number)
    {
        _selected = number;
        _isUnderCalled = null;
        _marker.Active = false;
        _selectedNumberText.Text = $"{number}";
        Refresh();
        Tween.Kill(_pin);
        _pin.MoveXTo(X(number), 0.1f);
    }

    /// <summary>Highlights the side that the player chose, "under" or "over", by dimming the other side's numbers.</summary>
    public void HighlightSide(bool isUnder)
    {
        _isUnderCalled = isUnder;
        Refresh();
        _marker.Require<Image>().Color = SKColors.White;
        _markerText.Color = DiceArt.Ink;
    }

    /// <summary>Slides the small die to a number, showing "?" until it arrives.</summary>
    public void MoveMarker(int number, float seconds)
    {
        _marker.Active = true;
        _markerText.Text = "?";
        Tween.Kill(_marker, complete: true);
        _marker.MoveXTo(X(number), seconds).Ease(Ease.OutCubic);
    }

    public void ShowResult(int roll, bool isWin)
    {
        _marker.Require<Image>().Color = DiceArt.Result(isWin);
        _markerText.Text = $"{roll}";
        _markerText.Color = SKColors.White;
        _marker.PunchScale(0.3f, 0.35f, 6, 0.4f);
        // Hide numbers that the result's marker half covers, or they'd look like digits of the result.
        foreach (SceneObject number in _scale.Children)
            number.Active = Math.Abs(number.Position.X - _marker.Position.X) > (_marker.Width + number.Require<Label>().PreferredSize.X) / 2 - 8;
    }

    // Keeps the distance between pointer and pin, so that the pin doesn't jump when grabbed by its edge.
    void IPressHandler.OnPressed(Pointer pointer)
    {
        _grabOffset = pointer.Hit == _pin ? Object.ToLocal(pointer.Position).X - X(_selected) : 0;
        Pick(pointer);
    }

    void IPressHandler.OnReleased(Pointer pointer) { }

    void IDragHandler.OnDragStarted(Pointer pointer) { }

    void IDragHandler.OnDragged(Pointer pointer) => Pick(pointer);

    void IDragHandler.OnDragEnded(Pointer pointer) { }

    // Moves the pin to the pointer, but never to either end, where "under" or "over" could never win.
    private void Pick(Pointer pointer)
    {
        int index = (int)MathF.Floor((Object.ToLocal(pointer.Position).X - _grabOffset + Length / 2) / Cell);
        int number = Math.Clamp(_min + index, _min + 1, Math.Max(_min + 1, _min + _count - 2));
        if (number != _selected)
            Picked?.Invoke(number);
    }

    private static SceneObject Number(string name, float size, Color color, float bottom)
    {
        SceneObject text = Make.Text("", size, color, weight: 800).Named(name).Stretch(16, 0, 16, bottom).Out(out Label label);
        label.AutoShrink = true;
        return text;
    }

    private void Refresh()
    {
        _track.Invalidate();
        foreach (SceneObject number in _scale.Children)
            number.Active = true;
    }

    private float X(int number) => (number - _min + 0.5f) * Cell - Length / 2;

    private void PaintTrack(SKCanvas canvas, float width, float height)
    {
        float chosen = (_selected - _min) * Cell;
        PaintSide(canvas, 0, chosen, isUnder: true);
        PaintSide(canvas, chosen + Cell, Length, isUnder: false);
        Color notch = DiceArt.Navy.Fade(0.35f);
        for (int i = 1; _isFew && i < _count; i++)
            canvas.Box(i * Cell - 1.5f, 0, 3, height, notch);
    }

    private void PaintSide(SKCanvas canvas, float from, float to, bool isUnder)
    {
        if (to <= from)
            return;
        bool isDimmed = _isUnderCalled == !isUnder;
        Color color = DiceArt.Side(isUnder).Mix(DiceArt.Navy, isDimmed ? 0.75f : 0);
        canvas.Box(from, 0, to - from, Height, color.Mix(SKColors.Black, 0.3f), 10);
        canvas.Box(from, 0, to - from, Height - 8, color, 10);
        canvas.Box(from + 3, 4, to - from - 6, 20, SKColors.White.Fade(isDimmed ? 0.04f : 0.25f), 8);
    }
}
