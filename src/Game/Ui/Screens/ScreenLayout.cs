// Keeps the board and the things around it where the plan wants them. When one comes or goes, the others glide.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

/// <summary>Sits on the room between header and banner.</summary>
internal sealed class ScreenLayout : Component
{
    private const float GlideSeconds = 0.3f, ComeSeconds = 0.25f, LeaveSeconds = 0.15f, FoldedScale = 0.3f;

    // A screen that has just opened still learns what it shows.
    private const float OpeningSeconds = 0.25f;

    private readonly SceneObject _board;
    private readonly FreeCorners? _corners;
    private readonly SceneObject[] _controls;
    private readonly Place[] _places;
    private readonly OfferChest _chest;
    private ScreenRoom _room;
    private double _openedAt;

    public ScreenLayout(SceneObject board, IEnumerable<SceneObject> controls, IEnumerable<SceneObject> left, IEnumerable<SceneObject> right)
    {
        _chest = OfferChest.Build(() => Arrange(atOnce: false));
        _board = board;
        _corners = board.Get<FreeCorners>();
        _controls = [.. controls];
        _places = [.. left.Select(static thing => new Place(thing, -1)), .. right.Select(static thing => new Place(thing, 1))];
        BoardArea = new SceneObject("BoardArea") { Anchor = new Vector2(0.5f, 1), Size = IsBoardFilling ? new Vector2(Units.CanvasWidth) : board.Size, Children = { board } };
        Around = new SceneObject("Around") { Anchor = new Vector2(0.5f, 1), Children = { _places.Select(static place => place.Holder) } };
    }

    public SceneObject BoardArea { get; }
    public SceneObject Around { get; }

    /// <summary>Holds what is gathered behind the chest.</summary>
    public SceneObject Gifts => _chest.Object;

    private bool IsBoardFilling => _board.AnchorMin != _board.AnchorMax;

    protected override void OnActivated()
    {
        _openedAt = Time.Real;
        Scene.Resized += OnRectChanged;
        OnRectChanged();
    }

    protected override void OnDeactivated() => Scene.Resized -= OnRectChanged;

    protected override void OnRectChanged() => Arrange(atOnce: true);

    protected override void OnLateUpdate()
    {
        ScreenRoom room = Measure();
        // Nothing changes places under the hand that reaches into the chest.
        if (!_chest.IsOpen)
            foreach (Place place in _places)
                place.Look();
        if (room != _room || Array.Exists(_places, static place => place.IsStale))
            Arrange(atOnce: room.Size != _room.Size || Time.Real - _openedAt < OpeningSeconds);
    }

    private ScreenRoom Measure()
    {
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
        ScreenPlan plan = _room.Plan([.. shown.Select(static place => place.Thing)]);
        int ready = 0;
        foreach (Place place in _places)
        {
            int at = Array.IndexOf(shown, place);
            bool isGathered = plan.Gathered.Contains(at);
            ready += isGathered && !place.Thing.IsWaiting ? 1 : 0;
            place.Holder.SetParent(isGathered ? Gifts : Around);
            place.Go(at < 0 ? null : plan.Things[at], isGathered && !_chest.IsOpen, atOnce);
        }
        _chest.Show(plan.Tray, ready);

        Tween.Kill(BoardArea);
        End(atOnce, new Sequence()
            .Join(BoardArea.MoveTo(plan.Board.Center, GlideSeconds).Ease(Ease.OutCubic))
            .Join(BoardArea.SizeTo(IsBoardFilling ? plan.Board.Size : _board.Size, GlideSeconds).Ease(Ease.OutCubic))
            .Join(BoardArea.ScaleTo(IsBoardFilling ? 1 : plan.Board.Width / _board.Size.X, GlideSeconds).Ease(Ease.OutCubic))
            .For(BoardArea));
    }

    private static void End(bool atOnce, Tween move)
    {
        move.Real();
        if (atOnce)
            move.Complete();
    }

    /// <summary>The holder moves, grows and shrinks; the thing in it stays its owner's to animate.</summary>
    private sealed class Place
    {
        private readonly SceneObject _thing;
        private readonly int _side;
        private readonly ThingKind _kind;
        private readonly SideButton? _button;
        private Thing? _placed;
        private bool _isWaiting, _isInHeader;

        public Place(SceneObject thing, int side)
        {
            _thing = thing;
            _side = side;
            _button = thing.Find<SideButton>();
            _kind = _button == null ? ThingKind.Panel : _button.IsOfEveryGame ? ThingKind.Offer : ThingKind.Own;
            Holder = new SceneObject("Place") { Scale = Vector2.Zero, Alpha = 0, Children = { thing.At(0, _button != null ? SideButton.Rise : 0) } };
        }

        public SceneObject Holder { get; }

        public Thing Thing => new(_button != null ? SideButton.Room : _thing.Size, _side, _kind, _isWaiting, _isInHeader);
        public bool IsWanted => _thing.Active && _thing.Get<LayoutItem>() is not { Ignore: true };
        public bool IsStale => _placed != (IsWanted ? Thing : null);

        public void Look() => _isWaiting = _button is { IsWaiting: true };

        /// <param name="isFolded">It waits in the chest until that is opened.</param>
        public void Go(Rect? to, bool isFolded, bool atOnce)
        {
            _isInHeader = to is { } rect && Header.Slots.Contains(rect);
            _placed = to == null ? null : Thing;
            Holder.BlocksInput = to != null && !isFolded;
            Tween.Kill(Holder);
            End(atOnce, (to is not { } place ? Leave() : isFolded ? FoldIn() : Come(place)).For(Holder));
        }

        private Sequence Leave() => new Sequence().Append(Holder.ScaleTo(0, LeaveSeconds).Ease(Ease.InQuad)).Call(() => Holder.Alpha = 0);

        private Sequence FoldIn() => new Sequence()
            .Join(Holder.MoveTo(OfferChest.Center, GlideSeconds).Ease(Ease.InCubic))
            .Join(Holder.ScaleTo(FoldedScale, GlideSeconds).Ease(Ease.InCubic))
            .Join(Holder.FadeTo(0, GlideSeconds).Ease(Ease.InCubic));

        // A new one waits until the others have made room.
        private Sequence Come(Rect place)
        {
            bool isNew = Holder.Scale == Vector2.Zero;
            if (isNew)
                Holder.Position = place.Center;
            (Holder.Size, Holder.Alpha) = (Thing.Size, 1);
            return new Sequence()
                .Insert(0, Holder.MoveTo(place.Center, GlideSeconds).Ease(Ease.OutCubic))
                .Insert(isNew ? GlideSeconds / 2 : 0, Holder.ScaleTo(place.Width / Thing.Size.X, ComeSeconds).Ease(Ease.OutBack));
        }
    }
}
