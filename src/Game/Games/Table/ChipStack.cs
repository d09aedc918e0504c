// The chips on a bet spot, with their total on the top one.
using Orvel.Ui.Selection;

namespace Orvel.Games.Table;

/// <summary>
/// Show stores the amount and the chip pictures, and Restack draws them on the pile. FlyIn raises a
/// count of incoming chips that holds the drawing back until Land, so a new chip doesn't appear in
/// the pile while it is still in the air. Images are hidden and reused, not removed.
/// </summary>
public sealed class ChipStack : OrvelBehaviour
{
    private const int MaxChips = 10;
    private const long AbbreviatedFrom = 1000;
    private const float FlightSeconds = 0.26f;
    private const float StartScale = 0.6f;
    private const float ArcHeight = 70;

    // Distance between stacked chips, in chip widths.
    private const float Thickness = 0.09f;
    // In chip widths; higher stacks are compressed, so that they don't cover the spot above.
    private const float MaxHeight = 0.3f;

    private static readonly Lift s_aboveBoard = new(Layer.Popover, Clickable: false);
    private static readonly Lift s_aboveTutorial = new(Layer.Tutorial, Tutorial.TutorialOrder.Preview, Clickable: false);

    private readonly List<Image> _stacked = [], _flying = [];
    /// <summary>
    /// Holds the stacked chips and the total but not the flying chips, so that the squash in Land
    /// doesn't distort those.
    /// </summary>
    private readonly SceneObject _pile = new("Pile");
    private IReadOnlyList<Picture> _chips = [];
    private Label? _total;
    private int _incomingCount;

    /// <summary>
    /// Set by Show at once, so it can be ahead of what is drawn while a chip is on its way.
    /// </summary>
    public long Amount { get; private set; }

    public static SceneObject Build(float size = 84)
    {
        var stack = new ChipStack();
        return new SceneObject("Chips") { Size = new Vector2(size), BlocksInput = false, Components = { stack }, Children = { stack._pile } };
    }

    /// <summary>Shows these chips; if <see cref="FlyIn"/> has sent a chip, only when it lands.</summary>
    /// <param name="chips">From bottom to top.</param>
    public void Show(long amount, IReadOnlyList<Picture> chips)
    {
        Amount = amount;
        _chips = chips;
        // An amount of 0 empties the pile at once, even with a chip in the air.
        if (_incomingCount == 0 || amount <= 0)
            Restack();
    }

    /// <summary>Flies a bet chip to this stack. Call it before <see cref="Show"/>, which then waits for it.</summary>
    public void FlyIn(BetCarouselItem from)
    {
        if (!IsActive)
            return;
        _incomingCount++;
        Fly(from.ChipSprite, from.ChipWorldPosition, isComing: true, Land);
    }

    /// <summary>Flies a removed chip back to its place in the chip row.</summary>
    public void FlyOut(BetCarouselItem to)
    {
        if (IsActive)
            Fly(to.ChipSprite, to.ChipWorldPosition, isComing: false, static () => { });
    }

    protected override void OnActivated()
    {
        // A chip gets its layer at take-off, so a menu change or the end of a tutorial during the
        // flight must take it away again.
        ListenWhileActive<MenuChangedEvent>(_ => DropLifts());
        ListenWhileActive<TutorialCompletedEvent>(_ => DropLifts());
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Tween.Kill(this);
        foreach (Image chip in _flying)
        {
            chip.Object.Active = false;
            chip.Object.Lift = null;
        }
        // A leftover count would make later Show calls wait for a landing that is no longer
        // coming.
        _incomingCount = 0;
        Restack();
    }

    private void Fly(Picture picture, Vector2 carousel, bool isComing, Action onArrived)
    {
        Image? image = _flying.Find(static flying => !flying.Object.Active);
        if (image == null)
            _flying.Add(image = AddChip(Object));
        SceneObject chip = image.Object;
        image.Picture = picture;
        chip.Active = true;
        chip.Lift = GetLift();
        // FlyIn runs before Show, so the count is still the old one and gives the height of the
        // next chip: with 2 chips and a size of 84, 2 * 0.09 * 84 = 15.12.
        var stackTop = new Vector2(0, Math.Min(_chips.Count * Thickness, MaxHeight) * Object.Height);
        float carouselScale = StartScale * BetCarouselItem.ChipSize / Object.Height;
        Place(isComing ? 0 : 1);
        Tween.Value(isComing ? 0f : 1, isComing ? 1f : 0, FlightSeconds, Place).Ease(Ease.OutSine).For(this).Done(() =>
        {
            chip.Active = false;
            chip.Lift = null;
            onArrived();
        });

        // Progress 0 is the chip row and 1 the stack, so FlyOut runs the same path backwards. The
        // sine is 0 at both ends and 1 halfway, where the chip is 70 higher and its scale 0.45
        // larger.
        void Place(float progress)
        {
            float height = MathF.Sin(progress * MathF.PI);
            chip.Position = Vector2.Lerp(Object.ToLocal(carousel), stackTop, progress) + new Vector2(0, ArcHeight * height);
            chip.Scale = new Vector2(float.Lerp(carouselScale, 1, progress) + 0.45f * height);
        }
    }

    // Layer for flying chips, above the panel and tutorials. Null if another menu should cover them.
    private static Lift? GetLift()
    {
        if (Ui.MenuManager.Service.CurrentMenu != MenuType.Main)
            return null;
        return IsTutorialActive ? s_aboveTutorial : s_aboveBoard;
    }

    private void DropLifts() => _flying.ForEach(static chip => chip.Object.Lift = null);

    private void Land()
    {
        _incomingCount--;
        Restack();
        Sounds.Play(TableSounds.Clack, Sounds.Step(Math.Clamp(_chips.Count - 1, 0, 3)));
        // Another chip may land within the 0.22 seconds of the last bounce.
        Tween.Kill(_pile);
        _pile.Scale = new Vector2(1.18f, 0.86f);
        _pile.ScaleTo(1, 0.22f).Ease(Ease.OutBack, 3);
    }

    private void Restack()
    {
        int count = Amount > 0 ? Math.Min(_chips.Count, MaxChips) : 0;
        while (_stacked.Count < count)
            _stacked.Add(AddChip(_pile));
        for (int i = 0; i < _stacked.Count; i++)
        {
            _stacked[i].Object.Active = i < count;
            if (i >= count)
                continue;
            // Only the newest chips are drawn: of 12, the 10 images show indexes 2 to 11.
            _stacked[i].Picture = _chips[_chips.Count - count + i];
            // Up to 4 chips lie 0.09 apart; 5 are squeezed to 0.3 / 4 = 0.075.
            _stacked[i].Object.Position = GetPosition(i, count);
        }
        if (count == 0 && _total == null)
            return;
        _total ??= AddTotal();
        _total.Object.Active = count > 0;
        _total.Object.Position = GetPosition(count - 1, count);
        _total.Text = NumberUtils.ToAbbreviatedValue(Amount, AbbreviatedFrom);
        // Chips added since the label was created would otherwise cover it.
        _total.Object.MoveToFront();
    }

    // Small sideways offsets make the stack look hand-placed.
    private Vector2 GetPosition(int index, int count) =>
        Object.Height * new Vector2(0.018f * MathF.Sin(2.4f * index), index * Math.Min(Thickness, MaxHeight / Math.Max(1, count - 1)));

    private Image AddChip(SceneObject parent) => parent.Add(new SceneObject("Chip") { Size = Object.Size }).Add(new Image());

    private Label AddTotal()
    {
        SceneObject text = Make.Text("", Math.Max(26, 0.38f * Object.Height), weight: 800, outline: 4, outlineColor: Look.Night)
            .Named("Sum")
            .Out(out Label label);
        text.Size = Object.Size;
        label.AutoShrink = true;
        label.SmallestSize = 20;
        _pile.Add(text);
        return label;
    }
}
