// An amount under the foil of a scratch card, coloured so that matches are easy to see.
namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Shows one prize as a coloured plate with a picture and an amount, and animates how it is
/// revealed, won or lost. Build makes the object tree and returns its root with this component on
/// it; Dress and Configure then fill in the looks and the text. The frame and the print share the
/// parent _animatable, so scaling that parent moves both, while a loss fades only the print. The
/// three animations go through Animate, which ends the previous one first. The win state isn't
/// stored in a field of its own: it is whether the frame is active.
/// </summary>
public sealed class ScratchItem : Component
{
    /// <summary>Colour and picture of each prize, from the lowest up.</summary>
    private static readonly (Color Color, string Heap)[] s_ranks =
    [
        (new(0xFF3DBE5A), "gem"), (new(0xFFFF8A2A), "gems-1"), (new(0xFF9B5CF0), "gems-1"), (new(0xFFF2508E), "gems-2"),
        (new(0xFF2F6FE0), "gems-2"), (new(0xFF12BCC8), "gems-3"), (new(0xFFE8C000), "gems-4"), (new(0xFFD81F2C), "gems-5"),
    ];

    private static readonly SurfaceLook s_gold = new() { Top = new(0xFFFFF7B8), Bottom = new(0xFFFFB81F), Rim = SKColors.White, Radius = 32 };

    private SceneObject _animatable = null!;
    private SceneObject _frame = null!;
    private SceneObject _print = null!;
    private Surface _plate = null!;
    private Image _heap = null!;
    private Label _label = null!;

    /// <summary>Index of the amount among the card's prizes, from the lowest up.</summary>
    public int Rank { get; private set; }

    public string Text => _label.Text;
    /// <summary>
    /// True from AnimateWin until the next Dress, because only those two switch the frame.
    /// </summary>
    public bool IsWinner => _frame.Active;

    public static SceneObject Build()
    {
        var item = new ScratchItem();
        var sparks = new Burst
        {
            Picture = Picture.Named("star"), PlaysWhenShown = true, Colors = [], Count = 10, Size = (26, 46), Life = (0.6f, 1),
            Speed = (450, 800), Spin = 260,
        };
        item._frame = Make.Box(s_gold, 0, 0, "Frame").Stretch(1, -2, 1, -2).With(new SceneObject("Sparks") { Components = { sparks } });
        item._animatable = new SceneObject("Prize").Stretch().With(
            item._frame,
            item._print = new SceneObject("Print") { Cached = true }.Stretch().With(
                Make.Box(Look.Card, 0, 0, "Plate").Stretch(11, 9, 11, 9).Out(out item._plate),
                Make.Icon("gem", 80).Out(out item._heap),
                Make.Text("", 64, SKColors.White, weight: 800, outline: 6).Named("Amount").Out(out item._label)));
        item._label.AutoShrink = true;
        return new SceneObject("Item").With(item._animatable).With(item);
    }

    /// <summary>
    /// Also resets what the animations left behind, so an item can be dressed again for another
    /// card. The text is left alone; Configure sets it separately.
    /// </summary>
    public void Dress(int rank, Vector2 cell)
    {
        // Rank keeps the full index, but the looks repeat after the last entry of s_ranks: with 8
        // entries, rank 8 looks like rank 0. A negative rank would throw here.
        Rank = rank;
        (Color color, string heap) = s_ranks[rank % s_ranks.Length];
        _plate.Look = new SurfaceLook
        {
            Top = color.Mix(SKColors.White, 0.42f), Bottom = color, Radius = 24,
            Rim = color.Mix(SKColors.White, 0.6f), RimWidth = 4, RimInset = 0,
        };
        _heap.Picture = Picture.Named(heap);
        // The picture and the amount are shifted to opposite sides of the centre. In a cell 200
        // high, the picture is 34 off the centre, and 72 high for "gem" or 100 for the others.
        _heap.Object.At(0, 0.17f * cell.Y).Size = new Vector2(cell.X, (heap == "gem" ? 0.36f : 0.5f) * cell.Y);
        _label.Object.At(0, -0.19f * cell.Y).Size = new Vector2(cell.X - 40, 0.6f * cell.Y);
        // The size follows the cell up to a limit: a cell 100 high gives 46, and from about 183 on
        // it stays 84.
        _label.Size = Math.Min(84, 0.46f * cell.Y);
        _label.OutlineColor = color.Mix(SKColors.Black, 0.62f);
        _animatable.Scale = Vector2.One;
        _print.Alpha = 1;
        _frame.Active = false;
    }

    public void Configure(string text) => _label.Text = text;

    public void AnimateReveal() => Animate().Append(_animatable.ScaleTo(1.06f, 0.08f)).Append(_animatable.ScaleTo(1, 0.16f));

    public void AnimateLose() => Animate().Join(_print.FadeTo(0.5f, 0.3f)).Join(_animatable.ScaleTo(0.9f, 0.3f));

    public void AnimateWin(int loopCount, float duration)
    {
        // Each loop has two halves, up and down, so 3 loops in 1.2 seconds give steps of 0.2
        // seconds. loopCount must be at least 1.
        float step = duration / loopCount / 2;
        _frame.Active = true;
        Animate()
            .Append(_animatable.ScaleTo(1.05f, step).Ease(Ease.OutBack))
            .Append(_animatable.ScaleTo(1, step).Ease(Ease.InBack))
            .Loops(loopCount, LoopMode.Yoyo);
    }

    protected override void OnDeactivated() => Tween.Kill(this);

    private Sequence Animate()
    {
        // Two sequences at once would both write the scale. A killed one leaves its values where
        // they were, and the next starts from there.
        Tween.Kill(this);
        var sequence = new Sequence();
        // Ties the sequence to this item, which is how Tween.Kill(this) finds it.
        sequence.For(this);
        return sequence;
    }
}
