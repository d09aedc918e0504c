// The chips on one spot, with their sum on the topmost. New ones fly in and clack; it only shows, and no gem waits for it.
using Orvel.Ui.Selection;

namespace Orvel.Games.Table;

public sealed class ChipStack : OrvelBehaviour
{
    private const int MostChips = 10;
    private const long AbbreviatedFrom = 1000;
    private const float FlightSeconds = 0.26f, StartScale = 0.6f, Arc = 70, Thickness = 0.09f;

    // In chips' widths. A taller stack is pressed together, or its sum would stand on the spot above.
    private const float MostRise = 0.3f;

    private static readonly Lift s_inTheAir = new(Layer.Popover, Clickable: false);
    private static readonly Lift s_overTheLesson = new(Layer.Tutorial, Tutorial.TutorialOrder.Preview, Clickable: false);

    private readonly List<Image> _lying = [], _flying = [];
    private readonly SceneObject _pile = new("Pile");
    private IReadOnlyList<Picture> _chips = [];
    private Label? _sum;
    private int _expected;

    public long Amount { get; private set; }

    /// <param name="size">Of one chip; the stack grows upwards.</param>
    public static SceneObject Build(float size = 84)
    {
        var stack = new ChipStack();
        return new SceneObject("Chips") { Size = new Vector2(size), BlocksInput = false, Components = { stack }, Children = { stack._pile } };
    }

    /// <summary>While a chip is on its way here, the stack grows when that lands.</summary>
    /// <param name="chips">The lowest first, as <see cref="CarouselBetController.GetChipSprites"/> gives them.</param>
    public void Show(long amount, IReadOnlyList<Picture> chips)
    {
        (Amount, _chips) = (amount, chips);
        if (_expected == 0 || amount <= 0)
            Restack();
    }

    /// <summary>A chip flies here from the carousel. Call it before <see cref="Show"/>.</summary>
    public void FlyIn(BetCarouselItem from)
    {
        if (!IsActive)
            return;
        _expected++;
        Fly(from.ChipSprite, from.ChipWorldPosition, isComing: true, Land);
    }

    /// <summary>A chip that was taken back returns to its place in the carousel.</summary>
    public void FlyOut(BetCarouselItem to)
    {
        if (IsActive)
            Fly(to.ChipSprite, to.ChipWorldPosition, isComing: false, static () => { });
    }

    protected override void OnActivated()
    {
        ListenWhileActive<MenuChangedEvent>(_ => DropLifts());
        ListenWhileActive<TutorialCompletedEvent>(_ => DropLifts());
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Tween.Kill(this);
        _flying.ForEach(static chip => (chip.Object.Active, chip.Object.Lift) = (false, null));
        _expected = 0;
        Restack();
    }

    private void Fly(Picture picture, Vector2 carousel, bool isComing, Action arrived)
    {
        Image? image = _flying.Find(static one => !one.Object.Active);
        if (image == null)
            _flying.Add(image = AddChip(Object));
        SceneObject chip = image.Object;
        image.Picture = picture;
        chip.Active = true;
        chip.Lift = GetLift();
        var top = new Vector2(0, Math.Min(_chips.Count * Thickness, MostRise) * Object.Height);
        float first = StartScale * BetCarouselItem.ChipSize / Object.Height;
        Place(isComing ? 0 : 1);
        Tween.Value(isComing ? 0f : 1, isComing ? 1f : 0, FlightSeconds, Place).Ease(Ease.OutSine).For(this).Done(() =>
        {
            (chip.Active, chip.Lift) = (false, null);
            arrived();
        });

        void Place(float way)
        {
            float height = MathF.Sin(way * MathF.PI);
            chip.Position = Vector2.Lerp(Object.ToLocal(carousel), top, way) + new Vector2(0, Arc * height);
            chip.Scale = new Vector2(float.Lerp(first, 1, way) + 0.45f * height);
        }
    }

    // Over the panel and the dark of a lesson, but never over a popup.
    private static Lift? GetLift() => Ui.MenuManager.Service.CurrentMenu != MenuType.Main ? null
        : IsTutorialActive ? s_overTheLesson : s_inTheAir;

    private void DropLifts() => _flying.ForEach(static chip => chip.Object.Lift = null);

    private void Land()
    {
        _expected--;
        Restack();
        Sounds.Play(TableSounds.Clack, Sounds.Step(Math.Clamp(_chips.Count - 1, 0, 3)));
        Tween.Kill(_pile);
        _pile.Scale = new Vector2(1.18f, 0.86f);
        _pile.ScaleTo(1, 0.22f).Ease(Ease.OutBack, 3);
    }

    private void Restack()
    {
        int count = Amount > 0 ? Math.Min(_chips.Count, MostChips) : 0;
        while (_lying.Count < count)
            _lying.Add(AddChip(_pile));
        for (int i = 0; i < _lying.Count; i++)
        {
            _lying[i].Object.Active = i < count;
            if (i < count)
                (_lying[i].Picture, _lying[i].Object.Position) = (_chips[_chips.Count - count + i], PlaceOf(i, count));
        }
        if (count == 0 && _sum == null)
            return;
        _sum ??= AddSum();
        _sum.Object.Active = count > 0;
        _sum.Object.Position = PlaceOf(count - 1, count);
        _sum.Text = NumberUtils.ToAbbreviatedValue(Amount, AbbreviatedFrom);
        _sum.Object.MoveToFront();
    }

    // No hand stacks them quite straight.
    private Vector2 PlaceOf(int index, int count) =>
        Object.Height * new Vector2(0.018f * MathF.Sin(2.4f * index), index * Math.Min(Thickness, MostRise / Math.Max(1, count - 1)));

    private Image AddChip(SceneObject parent) => parent.Add(new SceneObject("Chip") { Size = Object.Size }).Add(new Image());

    private Label AddSum()
    {
        SceneObject text = Make.Text("", Math.Max(26, 0.38f * Object.Height), weight: 800, outline: 4, outlineColor: Look.Night).Named("Sum").Out(out Label label);
        text.Size = Object.Size;
        label.AutoShrink = true;
        label.SmallestSize = 20;
        _pile.Add(text);
        return label;
    }
}
