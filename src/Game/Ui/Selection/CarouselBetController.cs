// Selects the bet from a scrolling row of casino chips.
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Ui.Selection;

/// <summary>
/// Keeps a row of chips in which the chip at position i stands for Bets[i]. The base class's
/// Configure calls PrepareItems to fill the row, then sets up the paging controller. While this
/// object is active, page changes arrive in OnBetIndexChanged, where the base stores the index and
/// has ApplyView mark the chip before the row scrolls to it. Splitting an amount into chips uses
/// the same indices but leaves the selection alone.
/// </summary>
public sealed class CarouselBetController : BetControllerBase
{
    private const float ScrollSeconds = 0.35f, Spacing = 18, Padding = 24;

    private readonly List<BetCarouselItem> _items = [];
    private ObjectPool<BetCarouselItem>? _pool;

    public required ScrollView ScrollRect { get; init; }

    /// <summary>The chips' objects, in the same order as the amounts in <see cref="BetControllerBase.Bets"/>.</summary>
    public List<SceneObject> Items => [.. _items.Select(static item => item.Object)];

    public BetCarouselItem? SelectedChip => SelectedBetIndex >= 0 && SelectedBetIndex < _items.Count ? _items[SelectedBetIndex] : null;

    public static SceneObject Build(float width = 968)
    {
        var paging = new PagingController();
        var content = new SceneObject("Chips") { AnchorMin = Vector2.Zero, AnchorMax = new Vector2(0, 1), Pivot = new Vector2(0, 0.5f) };
        var scroll = new ScrollView { Horizontal = true, Vertical = false, Content = content };
        SceneObject view = new SceneObject("View") { Clip = true, ClipRadius = 40 }.Stretch().With(content).With(scroll);
        return Make.Well(width, 188, 40, "Bets").With(view).With(paging)
            .With(new CarouselBetController { PagingController = paging, ScrollRect = scroll });
    }

    /// <summary>Splits an amount into chips, such as 37 into 25, 5, 5, 1 and 1.</summary>
    public IReadOnlyList<long> GetChipValues(long total) => [.. GetChipIndices(total).Select(index => Bets[index])];

    public IReadOnlyList<Picture> GetChipSprites(long total) => [.. GetChipIndices(total).Select(CasinoChips.Get)];

    /// <summary>
    /// Runs before the paging controller is set up, so SelectedBetIndex can still be the old one
    /// here. That is why the start index is passed in, and why marking the chip is left to
    /// ApplyView.
    /// </summary>
    protected override void PrepareItems(int selectedIndex)
    {
        _pool ??= new ObjectPool<BetCarouselItem>(BetCarouselItem.Build, ScrollRect.Content, 5, int.MaxValue);
        _pool.ResetPool();
        _items.Clear();
        for (int i = 0; i < Bets.Count; i++)
        {
            BetCarouselItem item = _pool.GetObject()!;
            item.Setup(Bets[i], CasinoChips.Get(i));
            item.Index = i;
            item.Bind(PagingController);
            item.Object.Left(Padding + i * (BetCarouselItem.ChipSize + Spacing));
            _items.Add(item);
        }
        // One gap fewer than there are chips: five chips need 2 * 24 - 18 + 5 * 150 = 780.
        ScrollRect.Content.Size = new Vector2(2 * Padding - Spacing + Bets.Count * (BetCarouselItem.ChipSize + Spacing), 0);
        ScrollTo(selectedIndex, animated: false);
    }

    protected override void OnBetIndexChanged(int index)
    {
        base.OnBetIndexChanged(index);
        ScrollTo(index, animated: true);
    }

    protected override void ApplyView()
    {
        base.ApplyView();
        // Updates all chips, not just the two that change, because a reused one may still be
        // marked from earlier.
        for (int i = 0; i < _items.Count; i++)
            _items[i].SetSelected(i == SelectedBetIndex);
    }

    private IEnumerable<int> GetChipIndices(long total)
    {
        // Holds a count for each bet, in the order of Bets. For 37 with bets of 1, 5 and 25 the
        // counts are 2, 2 and 1, which gives the indices 2, 1, 1, 0, 0, largest chip first.
        List<long> counts = BetUtils.Distribute(Bets, total);
        return Enumerable.Range(0, Bets.Count)
            .OrderByDescending(index => Bets[index])
            .SelectMany(index => Enumerable.Repeat(index, (int)counts[index]));
    }

    private void ScrollTo(int index, bool animated)
    {
        // The position runs from 0 to 1, so the third of five chips is at 2 / 4 = 0.5. A single
        // chip uses 0, as the division would be 0 / 0.
        if (index >= 0 && index < _items.Count)
            ScrollRect.ScrollTo(_items.Count < 2 ? 0 : (float)index / (_items.Count - 1), animated ? ScrollSeconds : 0, ScrollDirection.Horizontal);
    }
}
