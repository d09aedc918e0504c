// Lets the player pick a text from an endless reel.
using Orvel.Platform;

namespace Orvel.Ui.Scrolling;

public sealed class SnappyScrollPicker : Component, IInfinityScrollReloader, IPressHandler, IClickHandler, IDragHandler, IScrollHandler
{
    private const float SnapDuration = 0.14f, TapDuration = 0.24f;

    /// <summary>Below this speed, the spinning reel snaps to a row.</summary>
    private const float RestSpeed = 35;

    // Mouse wheel notches that follow each other within this time speed up the reel.
    private const double SpinSeconds = 0.07;

    private readonly InfinityScrollView _list;
    private readonly SceneObject _band;
    private readonly float _itemHeight;
    private IReadOnlyList<string> _items = [];
    private int _lastPickLogicalIndex = -1, _spin;
    private bool _isThrown, _wasCaught;
    private float _notches, _snapLeft;
    private double _lastNotch;
    private Tween? _snap;

    private SnappyScrollPicker(InfinityScrollView list, SceneObject band, float itemHeight)
    {
        _list = list;
        _band = band;
        _itemHeight = itemHeight;
    }

    /// <summary>Raised when the reel has stopped on another item.</summary>
    public event Action<int>? OnSelectedIndexChanged;

    /// <summary>Raised when another item reaches the middle, even if the reel doesn't stop there.</summary>
    public event Action<int>? OnPassed;

    public int SelectedIndex { get; private set; }

    public string? SelectedItem => _items.Count > 0 ? _items[SelectedIndex] : null;

    private ScrollView View => _list.ScrollRect;

    private float Offset => _list.Content.Position.Y;

    // Fractional row in the middle of the picker, such as 2.5 between rows 2 and 3.
    private float Middle => (Offset - GetScrollOffset(0)) / _list.ItemSize;

    private int CenteredRow => (int)MathF.Round(Middle);

    private float RowsToEdge => Object.Height / 2 / _itemHeight;

    // Number of repeated texts before, and also after, the actual ones: they make the reel look endless.
    private int Lead => _items.Count * (int)MathF.Ceiling((RowsToEdge + 0.5f) / Math.Max(1, _items.Count));

    /// <summary>Builds the picker: a dark reel with a bright band across the middle.</summary>
    public static SceneObject Build(float width, float height, float rowHeight = 110, ButtonLook? look = null)
    {
        look ??= Look.Gold;
        var list = new InfinityScrollView
        {
            Template = () => SnappyScrollPickerItem.Build(width, rowHeight, look),
            ScrollRect = new NoWheelScrollView { SpeedKeptPerSecond = 0.04f },
            Spacing = 0,
        };
        SceneObject band = Make.Box(look.Surface with { Radius = 28, Depth = 7 }, width - 28, rowHeight - 6, "Band").At(0, 2).With(
            Make.Icon("play", 30).Left(8).Out(out Image left),
            Make.Icon("play", 30).Right(8).Out(out Image right));
        left.Color = right.Color = look.Surface.Base;
        right.Object.Rotation = 180;
        var picker = new SnappyScrollPicker(list, band, rowHeight);
        list.InfinityScrollReloader = picker;
        list.ScrollRect.ValueChanged += _ => picker.OnTurned();
        var reel = new SurfaceLook
        {
            Top = new(0xFF0E0733), Middle = new(0xFF35228C), Bottom = new(0xFF0E0733),
            Radius = 40,
            Rim = new(0xFF6A52D6), RimWidth = 4, RimInset = 0,
        };
        SceneObject built = list.Build(width, height).Named("Picker").With(new Surface(reel)).With(picker).With(band);
        band.MoveToBack();
        return built;
    }

    /// <summary>Shows these texts and selects one without raising an event.</summary>
    /// <param name="defaultIndex">Null selects the text in the middle of the list.</param>
    public void Setup(IReadOnlyList<string> items, int? defaultIndex = null)
    {
        Stop();
        _items = items;
        SelectedIndex = _lastPickLogicalIndex = Math.Clamp(defaultIndex ?? (items.Count - 1) / 2, 0, Math.Max(0, items.Count - 1));
        _list.Setup(items.Count + 2 * Lead, isRestartScroll: false, _itemHeight);
        if (items.Count == 0)
            OnSelectedIndexChanged?.Invoke(0);
        else
            Center(RowOf(SelectedIndex));
    }

    /// <summary>Stops the reel and selects the item closest to the middle.</summary>
    public void StopAndSnap()
    {
        Stop();
        if (_items.Count == 0)
            return;
        Center(CenteredRow);
        ApplySelection(LogicalIndex(CenteredRow));
    }

    /// <summary>Selects an item without an animation.</summary>
    public void ApplySelection(int index)
    {
        if (index == SelectedIndex || index < 0 || index >= _items.Count)
            return;
        SelectedIndex = index;
        Stop();
        Center(RowOf(index));
        OnSelectedIndexChanged?.Invoke(index);
    }

    /// <summary>Converts a row to its text's index; the reel shows the texts in reverse order.</summary>
    public int LogicalIndex(int virtualIndex) => _items.Count - 1 - (virtualIndex % _items.Count + _items.Count) % _items.Count;

    /// <summary>Scroll position of the list at which a row is in the middle.</summary>
    public float GetScrollOffset(int virtualIndex) => _list.ItemSize * virtualIndex + (_itemHeight - Object.Height) / 2;

    void IInfinityScrollReloader.Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity) =>
        ((SnappyScrollPickerItem)baseItem).SetValue(_items[LogicalIndex(index)]);

    // A press that stops the spinning reel mustn't also select the text under the pointer.
    void IPressHandler.OnPressed(Pointer pointer)
    {
        _wasCaught = _isThrown;
        if (_isThrown)
            Stop();
    }

    void IPressHandler.OnReleased(Pointer pointer)
    {
        if (!pointer.IsDragging && _snap == null)
            SnapTo(CenteredRow, SnapDuration, Ease.InOutSine);
    }

    void IClickHandler.OnClicked(Pointer pointer)
    {
        if (_wasCaught)
            return;
        float clickedRow = Middle - (Object.ToLocal(pointer.Position).Y - Object.Rect.Center.Y) / _list.ItemSize;
        SnapTo((int)MathF.Round(clickedRow), TapDuration, Ease.OutCubic);
    }

    void IDragHandler.OnDragStarted(Pointer pointer) => EndSnap();

    void IDragHandler.OnDragged(Pointer pointer)
    {
    }

    // Adjusts the speed of a flick so that the reel stops exactly on a row.
    void IDragHandler.OnDragEnded(Pointer pointer)
    {
        float speed = View.Velocity.Y;
        float braking = -MathF.Log(View.SpeedKeptPerSecond);
        if (Math.Abs(speed) <= RestSpeed)
        {
            SnapTo(CenteredRow, SnapDuration, Ease.InOutSine);
            return;
        }
        int row = (int)MathF.Round(Middle + speed / braking / _list.ItemSize);
        View.Velocity = new Vector2(0, (GetScrollOffset(row) - Offset) * braking);
        _isThrown = true;
    }

    void IScrollHandler.OnScrolled(Pointer pointer, float notches)
    {
        // Touchpads send fractions of a mouse wheel notch, so add them up to whole rows.
        _notches += notches;
        int wholeNotches = (int)_notches;
        if (wholeNotches == 0 || View.IsDragging)
            return;
        _notches -= wholeNotches;
        _spin = Time.Real - _lastNotch < SpinSeconds ? _spin + 1 : 0;
        _lastNotch = Time.Real;
        int from = (int)MathF.Round(Middle + _snapLeft / _list.ItemSize);
        SnapTo(from - wholeNotches * Math.Min(3, 1 + _spin / 6), SnapDuration, Ease.OutQuad);
    }

    // Snaps to a text: a picker that was hidden while spinning would otherwise reappear between two texts.
    protected override void OnActivated() => StopAndSnap();

    protected override void OnRectChanged()
    {
        if (_items.Count > 0)
            Setup(_items, SelectedIndex);
    }

    protected override void OnUpdate()
    {
        if (_isThrown && Math.Abs(View.Velocity.Y) <= RestSpeed)
            SnapTo(CenteredRow, SnapDuration, Ease.InOutSine);
    }

    private int RowOf(int index) => Lead + _items.Count - 1 - index;

    private void Center(int row)
    {
        View.Shift(new Vector2(0, GetScrollOffset(row) - Offset));
        OnTurned();
    }

    private void Stop()
    {
        EndSnap();
        View.CancelDrag();
        _isThrown = false;
    }

    private void EndSnap()
    {
        _snap?.Kill();
        _snap = null;
        _snapLeft = 0;
    }

    // Animates the distance left to the row, not the scroll position, which jumps whenever the endless reel starts over.
    private void SnapTo(int row, float seconds, Ease ease)
    {
        Stop();
        if (_items.Count == 0)
            return;
        _snapLeft = GetScrollOffset(row) - Offset;
        _snap = Tween.Value(_snapLeft, 0, seconds, left =>
        {
            float step = _snapLeft - left;
            _snapLeft = left;
            View.Shift(new Vector2(0, step));
        }).Ease(ease).Real().For(this).Done(StopAndSnap);
    }

    private void OnTurned()
    {
        if (_items.Count == 0)
            return;
        TryRecenterLoop();
        foreach (SceneObject row in _list.Content.Children)
            if (row.Get<SnappyScrollPickerItem>() is { } item)
                item.SetDistance(Math.Abs(item.Index - Middle), RowsToEdge);
        int index = LogicalIndex(CenteredRow);
        if (index == _lastPickLogicalIndex)
            return;
        _lastPickLogicalIndex = index;
        Tick();
        OnPassed?.Invoke(index);
    }

    // After a full turn, jumps back to the same text, so that the reel never reaches its end.
    private void TryRecenterLoop()
    {
        int copies = (int)MathF.Floor((CenteredRow - Lead) / (float)_items.Count);
        if (copies != 0)
            View.Shift(new Vector2(0, -copies * _items.Count * _list.ItemSize));
    }

    private void Tick()
    {
        if (ServiceManager.TryGet(out IFeedbackProvider? feedbacks))
            feedbacks.Feed(Sounds.Pick, 1, 0.4f).Feed(HapticPreset.SoftImpact);
        Tween.Kill(_band);
        _band.Scale = new Vector2(1.035f);
        _band.ScaleTo(1, 0.12f).Real();
    }
}
