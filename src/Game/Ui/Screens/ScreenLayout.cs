// Moves a game's board and the buttons around it to their places from `ScreenPlan`.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

/// <summary>Arranges board and buttons between header and ad banner, so its object must fill that space.</summary>
internal sealed class ScreenLayout : Component
{
    private const float GlideSeconds = 0.3f, AppearSeconds = 0.25f, DisappearSeconds = 0.15f, FoldedScale = 0.3f;

    // For this long after opening, a screen's buttons appear in their places at once instead of gliding there.
    private const float OpeningSeconds = 0.25f;

    private readonly SceneObject _board;
    private readonly FreeCorners? _corners;
    private readonly SceneObject[] _controls;
    private readonly Place[] _places;
    private readonly OfferChest _chest;
    /// <summary>
    /// Measurements behind the current arrangement. OnLateUpdate compares them by value with fresh
    /// ones to notice a change.
    /// </summary>
    private ScreenRoom _room;
    private double _openedAt;

    public ScreenLayout(SceneObject board, IEnumerable<SceneObject> controls, IEnumerable<SceneObject> left, IEnumerable<SceneObject> right)
    {
        // The callback arranges again because Arrange reads the chest's open state to decide
        // whether gathered offers fold in or spread out.
        _chest = OfferChest.Build(() => Arrange(atOnce: false));
        _board = board;
        // Null for a board without free corners. Measure then reports a zero size, and the plan
        // treats the whole board rectangle as occupied.
        _corners = board.Get<FreeCorners>();
        _controls = [.. controls];
        // Order matters: the plan fills each column from the top in this order, and earlier items
        // win among otherwise equal ones when header slots run short.
        _places = [.. left.Select(static content => new Place(content, -1)), .. right.Select(static content => new Place(content, 1))];
        BoardArea = new SceneObject("BoardArea")
        {
            Anchor = new Vector2(0.5f, 1),
            Size = IsBoardFilling ? new Vector2(Units.CanvasWidth) : board.Size,
            Children = { board },
        };
        Around = new SceneObject("Around")
        {
            Anchor = new Vector2(0.5f, 1),
            Children = { _places.Select(static place => place.Holder) },
        };
    }

    public SceneObject BoardArea { get; }
    public SceneObject Around { get; }

    /// <summary>The gift chest, a button that shows offers for which the header has no room.</summary>
    public SceneObject Gifts => _chest.Object;

    /// <summary>
    /// Anchors that differ mean a stretching board. It is reported to the plan with size zero, and
    /// BoardArea is then resized instead of scaled.
    /// </summary>
    private bool IsBoardFilling => _board.AnchorMin != _board.AnchorMax;

    protected override void OnActivated()
    {
        _openedAt = Time.Real;
        // Measure reads the root's width as well as this object's height, so both scene and own
        // size changes must trigger an arrangement. OnDeactivated removes the handler again.
        Scene.Resized += OnRectChanged;
        OnRectChanged();
    }

    protected override void OnDeactivated() => Scene.Resized -= OnRectChanged;

    protected override void OnRectChanged() => Arrange(atOnce: true);

    /// <summary>
    /// Compares state every frame, so panels, buttons and board sizes can change without telling
    /// this class.
    /// </summary>
    protected override void OnLateUpdate()
    {
        ScreenRoom room = Measure();
        // Reordering the open chest's offers could make the player tap a wrong one.
        if (!_chest.IsOpen)
            foreach (Place place in _places)
                place.CheckWaiting();
        // A changed window size is applied at once, while other changes glide. For example, a
        // control panel of height 100 that appears raises the controls' height from 0 to 120, and
        // the board glides.
        if (room != _room || Array.Exists(_places, static place => place.IsStale))
            Arrange(atOnce: room.Size != _room.Size || Time.Real - _openedAt < OpeningSeconds);
    }

    private ScreenRoom Measure()
    {
        // The tallest active panel counts, not the sum: heights 100 and 140 give 160, and no
        // active panel gives 0.
        float controls = 0;
        foreach (SceneObject panel in _controls)
            if (panel.Active)
                controls = Math.Max(controls, panel.Size.Y + 20);
        return new(new Vector2(Scene.Root.Width, Object.Height), controls, IsBoardFilling ? default : _board.Size, _corners?.Size ?? default);
    }

    private void Arrange(bool atOnce)
    {
        _room = Measure();
        Place[] shown = [.. _places.Where(static place => place.IsWanted)];
        // Indices in the plan refer to the shown places, not to all places. Plan throws if the
        // panels don't fit beside even the smallest board.
        ScreenPlan plan = _room.Plan([.. shown.Select(static place => place.SideItem)]);
        int ready = 0;
        foreach (Place place in _places)
        {
            // An unwanted place gets -1, which is never among the gathered indices, so it goes to
            // Around and disappears.
            int index = Array.IndexOf(shown, place);
            bool isGathered = plan.Gathered.Contains(index);
            // Counts the gathered offers that can be used now, for the chest to show.
            ready += isGathered && !place.SideItem.IsWaiting ? 1 : 0;
            place.Holder.SetParent(isGathered ? Gifts : Around);
            place.MoveTo(index < 0 ? null : plan.Items[index], isGathered && !_chest.IsOpen, atOnce);
        }
        _chest.Show(plan.Tray, ready);

        // Ends the previous move first, so that two tweens don't pull the board to different
        // places.
        Tween.Kill(BoardArea);
        // A board of fixed size keeps its size and is scaled: 600 units wide with 750 planned
        // gives 1.25. A filling board keeps scale 1 and takes the planned size.
        Run(atOnce, new Sequence()
            .Join(BoardArea.MoveTo(plan.Board.Center, GlideSeconds).Ease(Ease.OutCubic))
            .Join(BoardArea.SizeTo(IsBoardFilling ? plan.Board.Size : _board.Size, GlideSeconds).Ease(Ease.OutCubic))
            .Join(BoardArea.ScaleTo(IsBoardFilling ? 1 : plan.Board.Width / _board.Size.X, GlideSeconds).Ease(Ease.OutCubic))
            .For(BoardArea));
    }

    private static void Run(bool atOnce, Tween move)
    {
        move.Real();
        if (atOnce)
            move.Complete();
    }

    /// <summary>Moves a side button or panel through its parent object, so that its own animations continue.</summary>
    private sealed class Place
    {
        private readonly SceneObject _content;
        private readonly int _side;
        private readonly SideItemKind _kind;
        private readonly SideButton? _button;
        /// <summary>
        /// What the last MoveTo arranged, or null if the place was hidden. A difference from the
        /// present state makes the place stale.
        /// </summary>
        private SideItem? _placed;
        /// <summary>
        /// The waiting state is a copy that only CheckWaiting renews, so it stays frozen while the
        /// chest is open and can't cause a reordering.
        /// </summary>
        private bool _isWaiting, _isInHeader;

        public Place(SceneObject content, int side)
        {
            _content = content;
            _side = side;
            _button = content.Find<SideButton>();
            _kind = KindOf(_button);
            // Starts at scale zero, which Appear takes as the sign of a newly shown item.
            Holder = new SceneObject("Place")
            {
                Scale = Vector2.Zero,
                Alpha = 0,
                Children = { content.At(0, _button != null ? SideButton.OffsetY : 0) },
            };
        }

        public SceneObject Holder { get; }

        public SideItem SideItem => new(_button != null ? SideButton.FullSize : _content.Size, _side, _kind, _isWaiting, _isInHeader);
        /// <summary>
        /// Content without a LayoutItem counts as wanted.
        /// </summary>
        public bool IsWanted => _content.Active && _content.Get<LayoutItem>() is not { Ignore: true };
        public bool IsStale => _placed != (IsWanted ? SideItem : null);

        public void CheckWaiting() => _isWaiting = _button is { IsWaiting: true };

        /// <param name="isFolded">True for an offer in the closed gift chest: the button shrinks into the chest and disappears.</param>
        public void MoveTo(Rect? to, bool isFolded, bool atOnce)
        {
            // Must be set before the next line, because SideItem includes it. Otherwise a button
            // entering or leaving the header would look stale in the next frame and be arranged
            // again.
            _isInHeader = to is { } rect && Header.Slots.Contains(rect);
            _placed = to == null ? null : SideItem;
            // Hidden and folded buttons must not take taps, even while they are still shrinking.
            Holder.BlocksInput = to != null && !isFolded;
            Tween.Kill(Holder);
            Run(atOnce, CreateMove(to, isFolded).For(Holder));
        }

        private static SideItemKind KindOf(SideButton? button)
        {
            if (button == null)
                return SideItemKind.Panel;
            return button.IsCommonOffer ? SideItemKind.Offer : SideItemKind.Own;
        }

        private Sequence CreateMove(Rect? to, bool isFolded)
        {
            if (to is not { } place)
                return Disappear();
            return isFolded ? FoldIn() : Appear(place);
        }

        private Sequence Disappear() => new Sequence().Append(Holder.ScaleTo(0, DisappearSeconds).Ease(Ease.InQuad)).Call(() => Holder.Alpha = 0);

        /// <summary>
        /// Stops at FoldedScale instead of zero, so that Appear doesn't take the button for a new
        /// one and lets it glide out of the chest when that opens.
        /// </summary>
        private Sequence FoldIn() => new Sequence()
            .Join(Holder.MoveTo(OfferChest.Center, GlideSeconds).Ease(Ease.InCubic))
            .Join(Holder.ScaleTo(FoldedScale, GlideSeconds).Ease(Ease.InCubic))
            .Join(Holder.FadeTo(0, GlideSeconds).Ease(Ease.InCubic));

        // Moves the button to its place; a newly shown one grows there once others made room.
        private Sequence Appear(Rect place)
        {
            // A button whose disappearance was interrupted still has some scale, so it glides on
            // from where it is.
            bool isNew = Holder.Scale == Vector2.Zero;
            if (isNew)
                Holder.Position = place.Center;
            Holder.Size = SideItem.Size;
            Holder.Alpha = 1;
            // The scale fits the item to its planned width, such as 1.3 in the tray. A new item
            // waits 0.15 seconds before growing.
            return new Sequence()
                .Insert(0, Holder.MoveTo(place.Center, GlideSeconds).Ease(Ease.OutCubic))
                .Insert(isNew ? GlideSeconds / 2 : 0, Holder.ScaleTo(place.Width / SideItem.Size.X, AppearSeconds).Ease(Ease.OutBack));
        }
    }
}
