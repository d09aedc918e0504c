// A drum of texts without an end. It is dragged, thrown, wheeled or tapped, and always comes to rest with one in the middle.
using Orvel.Platform;

namespace Orvel.Ui.Scrolling;

/// <summary>
/// The list holds the texts three times, from the last to the first, so that the higher ones lie above. Whenever the middle
/// leaves the second copy, the list is moved by a whole copy, which nobody sees.
/// </summary>
public sealed class SnappyScrollPicker : Component, IInfinityScrollReloader, IPressHandler, IClickHandler, IDragHandler, IScrollHandler
{
    private const float SnapDuration = 0.14f, TapDuration = 0.24f;

    /// <summary>Units a second: below the first a turning drum snaps, below the second it was let go and not thrown.</summary>
    private const float RestSpeed = 35, ThrowSpeed = 260;

    /// <summary>Notches that follow each other within this time are one spin of the wheel.</summary>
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

    private SnappyScrollPicker(InfinityScrollView list, SceneObject band, float itemHeight) => (_list, _band, _itemHeight) = (list, band, itemHeight);

    /// <summary>The drum has come to rest on another item.</summary>
    public event Action<int>? OnSelectedIndexChanged;

    /// <summary>Another item is in the middle, if only in passing.</summary>
    public event Action<int>? OnPassed;

    public int SelectedIndex { get; private set; }

    public string? SelectedItem => _items.Count > 0 ? _items[SelectedIndex] : null;

    private ScrollView View => _list.ScrollRect;

    private float Offset => _list.Content.Position.Y;

    // The row in the middle, or a place between two.
    private float Middle => (Offset - GetScrollOffset(0)) / _list.ItemSize;

    private int CenteredRow => (int)MathF.Round(Middle);

    private float RowsToEdge => Object.Height / 2 / _itemHeight;

    // The rows before the middle copy. Very few texts need more than one copy to fill the view.
    private int Lead => _items.Count * (int)MathF.Ceiling((RowsToEdge + 0.5f) / Math.Max(1, _items.Count));

    /// <summary>A dark hollow with a lit band across its middle.</summary>
    public static SceneObject Build(float width, float height, float rowHeight = 110, ButtonLook? look = null)
    {
        look ??= Look.Gold;
        var list = new InfinityScrollView
        {
            Template = () => SnappyScrollPickerItem.Build(width, rowHeight, look),
            ScrollRect = new NoWheelScrollView { Slowing = 0.04f },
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
        var drum = new SurfaceLook { Top = new(0xFF0E0733), Middle = new(0xFF35228C), Bottom = new(0xFF0E0733), Radius = 40, Rim = new(0xFF6A52D6), RimWidth = 4, RimInset = 0 };
        SceneObject built = list.Build(width, height).Named("Picker").With(new Surface(drum)).With(picker).With(band);
        band.MoveToBack();
        return built;
    }

    /// <summary>Shows these texts with one chosen, without a default the middle one. Nobody is told of that choice.</summary>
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

    /// <summary>Takes the item that is in the middle now.</summary>
    public void StopAndSnap()
    {
        Stop();
        if (_items.Count == 0)
            return;
        Center(CenteredRow);
        ApplySelection(LogicalIndex(CenteredRow));
    }

    /// <summary>Chooses an item and shows it at once.</summary>
    public void ApplySelection(int index)
    {
        if (index == SelectedIndex || index < 0 || index >= _items.Count)
            return;
        SelectedIndex = index;
        Stop();
        Center(RowOf(index));
        OnSelectedIndexChanged?.Invoke(index);
    }

    /// <summary>The item in a row of the list.</summary>
    public int LogicalIndex(int virtualIndex) => _items.Count - 1 - (virtualIndex % _items.Count + _items.Count) % _items.Count;

    /// <summary>How far the list is scrolled when a row is in the middle.</summary>
    public float GetScrollOffset(int virtualIndex) => _list.ItemSize * virtualIndex + (_itemHeight - Object.Height) / 2;

    void IInfinityScrollReloader.Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity) =>
        ((SnappyScrollPickerItem)baseItem).SetValue(_items[LogicalIndex(index)]);

    // A press catches a drum that was thrown.
    void IPressHandler.OnPressed(Pointer pointer)
    {
        _wasCaught = _isThrown && Math.Abs(View.Velocity.Y) > ThrowSpeed;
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
        if (!_wasCaught)
            SnapTo((int)MathF.Round(Middle - (Object.ToLocal(pointer.Position).Y - Object.Rect.Center.Y) / _list.ItemSize), TapDuration, Ease.OutCubic);
    }

    void IDragHandler.OnDragStarted(Pointer pointer) => EndSnap();

    void IDragHandler.OnDragged(Pointer pointer)
    {
    }

    // A throw is aimed at the row nearest to where it would end, so that the drum never creeps back.
    void IDragHandler.OnDragEnded(Pointer pointer)
    {
        float speed = View.Velocity.Y, braking = -MathF.Log(View.Slowing);
        if (Math.Abs(speed) < ThrowSpeed)
        {
            SnapTo(CenteredRow, SnapDuration, Ease.InOutSine);
            return;
        }
        int row = (int)MathF.Round(Middle + speed / braking / _list.ItemSize);
        View.Velocity = new Vector2(0, (GetScrollOffset(row) - Offset) * braking);
        _isThrown = true;
    }

    // One item a notch; a long, quick spin goes faster. A touch pad sends parts of a notch.
    void IScrollHandler.OnScrolled(Pointer pointer, float notches)
    {
        _notches += notches;
        int whole = (int)_notches;
        if (whole == 0 || View.IsDragging)
            return;
        _notches -= whole;
        _spin = Time.Real - _lastNotch < SpinSeconds ? _spin + 1 : 0;
        _lastNotch = Time.Real;
        int from = (int)MathF.Round(Middle + _snapLeft / _list.ItemSize);
        SnapTo(from - whole * Math.Min(3, 1 + _spin / 6), SnapDuration, Ease.OutQuad);
    }

    // It may have been hidden in the middle of a turn.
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
        View.LetGo();
        _isThrown = false;
    }

    private void EndSnap()
    {
        _snap?.Kill();
        (_snap, _snapLeft) = (null, 0);
    }

    // It goes by the way that is left, since the list may be moved by a copy meanwhile.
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
                item.Turn(Math.Abs(item.Index - Middle), RowsToEdge);
        int index = LogicalIndex(CenteredRow);
        if (index == _lastPickLogicalIndex)
            return;
        _lastPickLogicalIndex = index;
        Tick();
        OnPassed?.Invoke(index);
    }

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
