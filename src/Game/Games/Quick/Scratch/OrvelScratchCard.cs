// A scratch card, which ends its round as soon as its result is clear.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Layout;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Runs one round of a scratch card. Setup lays a ticket's items out under the foil and must come
/// before the other calls, which read the ticket and the items. While foil comes off, the tracker
/// reports uncovered cells to OnCellRevealed, which calls End once the items that decide the result
/// are all found. FinalizeAsync then shows the result, slides the card away and raises the
/// completion event. Halt cancels the round's token, which makes a pending FinalizeAsync throw
/// before that event.
/// </summary>
public sealed class OrvelScratchCard : OrvelBehaviour
{
    private const float IdleThreshold = 0.1f;

    private readonly List<ScratchItem> _items = [];
    private readonly List<ScratchItem> _winnerItems = [];
    private readonly List<ScratchItem> _revealedItems = [];
    private ObjectPool<ScratchItem>? _pool;
    /// <summary>
    /// Replaced in Setup, because a source that Halt has cancelled stays cancelled and would abort
    /// the next round.
    /// </summary>
    private CancellationTokenSource _cancellation = new();
    private long _betAmount;
    private int _rows;
    private double _lastProgress;

    public event Action<bool>? ScratchStateChangedEvent;

    public required ScratchCardMaskUI ScratchMask { get; init; }
    public required ScratchItemTracker ItemTracker { get; init; }
    public required GridLayout Content { get; init; }
    public required SwipeCard SwipeCard { get; init; }
    public required ScratchHand Hand { get; init; }
    public required TicketFace Face { get; init; }

    public ScratchTicket Ticket { get; private set; } = null!;
    public IReadOnlyList<ScratchItem> Items => _items;
    public bool IsFinalizing { get; private set; }
    public SceneObject TutorialHandObject => Hand.Object;
    public ProductItem Reward => new(ProductType.Gem, ScratchRules.GetWin(_betAmount, Ticket.Item.Multiplier));
    public ProductItem AdReward => new(ProductType.Gem, Gems.Win(_betAmount, Ticket.Item.RewardedMultiplier));

    /// <summary>
    /// Raises the event only when the value changes, so OnUpdate can assign it every frame.
    /// </summary>
    public bool IsScratching
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            ScratchStateChangedEvent?.Invoke(value);
        }
    }

    /// <summary>
    /// The order matters: FitCells sets the cell size that CreateItems uses, and PrintAmounts needs
    /// the finished items. The foil and the tracker must get the same rows and columns, or cells
    /// would be matched to the wrong items.
    /// </summary>
    public OrvelScratchCard Setup(ScratchTicket ticket, long betAmount)
    {
        Ticket = ticket;
        IsFinalizing = false;
        _cancellation = new CancellationTokenSource();
        Object.Position = Vector2.Zero;
        Object.Rotation = 0;
        // The previous round's result faded the foil's object to 0.
        ScratchMask.Object.Alpha = 1;
        (_rows, int columns, _) = RectTransformUtils.CalculateBestDivision(ticket.Values.Count);
        Content.Columns = columns;
        Content.FitCells(Content.Object, _rows, columns);
        CreateItems();
        ScratchMask.Restore(Face.Dress(ticket.SkinKey, _rows, columns));
        ItemTracker.InitializeTracker(_rows, columns);
        PrintAmounts(betAmount);
        return this;
    }

    /// <summary>
    /// Can run again for another bet on the same ticket, because the ticket holds only multipliers;
    /// Reward and AdReward follow the new bet too.
    /// </summary>
    public void PrintAmounts(long betAmount)
    {
        _betAmount = betAmount;
        foreach ((ScratchItem item, float value) in _items.Zip(Ticket.Values))
            item.Configure($"{ScratchRules.GetWin(betAmount, value)}");
        Face.ShowRule(Ticket.Kind.WinningItemCount, Gems.Win(betAmount, Ticket.Kind.Prizes.Max()));
    }

    public void Bring() => SwipeCard.Bring().Forget("bringing a card");

    /// <summary>
    /// Three rows give nine stops, which alternate between the left and right edges on the way
    /// down.
    /// </summary>
    public void PlayHint(int loopCount) => Hand.Hint(3 * _rows, loopCount);

    public void StopHint() => Hand.StopHint();

    /// <summary>Lets the animated hand scratch the whole card for the player.</summary>
    public Task ScratchAsync() => Hand.ScratchAsync(7 * _rows, ScratchMask);

    /// <summary>Removes the card without playing it.</summary>
    public void Discard() => End(reveal: false, earnReward: false, progressedAny: false);

    /// <summary>Stops everything the card is doing, without raising its completion event.</summary>
    public void Halt()
    {
        _cancellation.Cancel();
        IsScratching = false;
        Hand.Stop();
        Tween.Kill(Object);
        Tween.Kill(ScratchMask.Object);
    }

    /// <summary>
    /// Takes effect once per Setup; later calls return at once, so a card can't complete twice.
    /// </summary>
    public async Task FinalizeAsync(bool reveal, bool earnReward, bool progressedAny)
    {
        if (IsFinalizing)
            return;
        IsFinalizing = true;
        // Keep this round's token, because Setup may replace the source while this method is still
        // waiting.
        CancellationToken token = _cancellation.Token;
        // Blocks the pointer and the animated hand alike, since both scratch through the mask.
        // Setup doesn't switch it back on.
        ScratchMask.InputEnabled = false;
        Hand.Stop();
        if (reveal)
            await ShowResultAsync(earnReward, token);
        // The card now slides away: keep its picture on screen until the player collects the win.
        if (earnReward)
            Object.Parent!.Freeze();
        SwipeCard.PlaySwipeFeedback();
        await SwipeCard.DiscardAsync(toRight: true);
        // DiscardAsync takes no token, so a card halted during the slide is caught here.
        token.ThrowIfCancellationRequested();
        new ScratchCardCompletedEvent(this, Reward, AdReward, earnReward, progressedAny).Raise();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ItemTracker.OnCellRevealed += OnCellRevealed;
        ScratchMask.PointerDown += static () => new ScratchStartEvent().Raise();
        // The tracker subscribed in its constructor, so it handles each change before this handler
        // does.
        ScratchMask.RevealProgressChanged += (_, isRevealed) =>
        {
            _lastProgress = Time.Game;
            IsScratching = !isRevealed;
        };
    }

    /// <summary>
    /// Can only switch the flag off: with progress last made at 5.0, it stays true at 5.05 and is
    /// false at 5.2.
    /// </summary>
    protected override void OnUpdate() => IsScratching &= Time.Game - _lastProgress < IdleThreshold;

    private void CreateItems()
    {
        _pool ??= new ObjectPool<ScratchItem>(ScratchItem.Build, Content.Object, 4, ScratchCardModel.MaxItems);
        _pool.ResetPool();
        _items.Clear();
        _winnerItems.Clear();
        _revealedItems.Clear();
        // An item's rank is its value's place in this ascending list. Prizes 1, 2 and 5 with
        // ticket values 2 and 0.5 give 0.5, 1, 2, 5, so 2 gets rank 2. Without the union, 0.5
        // would get -1.
        List<float> prizes = [.. Ticket.Kind.Prizes.Union(Ticket.Values).Order()];
        foreach (float value in Ticket.Values)
        {
            ScratchItem item = _pool.GetObject()!;
            item.Dress(prizes.IndexOf(value), Content.CellSize);
            _items.Add(item);
            if (value == Ticket.Item.Multiplier)
                _winnerItems.Add(item);
        }
    }

    private void OnCellRevealed((int Column, int Row) cell, int itemIndex, float share)
    {
        // Ignore empty cells in the last row of the grid.
        if (itemIndex >= _items.Count || IsFinalizing)
            return;
        ScratchItem item = _items[itemIndex];
        _revealedItems.Add(item);
        item.AnimateReveal();
        Face.ShowFind(_revealedItems.Count(other => other.Rank == item.Rank), Ticket.Kind.WinningItemCount);
        // A winning ticket ends when its winners are found, even if other items are still covered;
        // a losing one needs every item. TrueForAll accepts an empty list, so a winning ticket
        // must have at least one item with its multiplier.
        List<ScratchItem> decidingItems = Ticket.Item.IsWinning ? _winnerItems : _items;
        if (decidingItems.TrueForAll(_revealedItems.Contains))
            End(reveal: true, earnReward: Ticket.Item.IsWinning, progressedAny: true);
    }

    private void End(bool reveal, bool earnReward, bool progressedAny) =>
        FinalizeAsync(reveal, earnReward, progressedAny).Forget("the end of a card");

    private async Task ShowResultAsync(bool isWin, CancellationToken token)
    {
        await ScratchMask.Object.FadeTo(0, 0.3f).Wait(token);
        token.ThrowIfCancellationRequested();
        foreach (ScratchItem item in _items.Except(_winnerItems))
            item.AnimateLose();
        foreach (ScratchItem item in _winnerItems)
            item.AnimateWin(4, 2);
        // A win counts as a gain only above the bet: 50 won on a bet of 100 is not one.
        Face.ShowResult(Reward.Value, isGain: Reward.Value > _betAmount);
        await Frame.Delay(isWin ? 2 : 0.5, token);
    }
}
