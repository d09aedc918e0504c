// Animates the reward chain's cards and arrows.
using Orvel.Ui.Pooling;

namespace Orvel.Meta.EndlessChain;

/// <summary>
/// Shows the next steps of the reward chain as cards on a winding path, and moves them up after a
/// claim. Reset must come first, because it empties the track and computes the positions that the
/// animations use. FillAsync then sends in the cards and adds the arrows, and SlideAsync replaces
/// the claimed card with a new one at the far end. Positions run from the entrance to the front,
/// whereas the lists of active cards and arrows start at the front, so the code indexes positions
/// from the end.
/// </summary>
internal sealed class ChainTrack
{
    public const int MaxCards = 12;

    private const float Stagger = 0.07f;

    private static readonly Vector2 s_size = new(984, 940), s_spacing = new(52, 96);

    // The cards in the order in which the player can claim them, and the arrows between them.
    private readonly List<EndlessChainItem> _activeItems = [];
    /// <summary>
    /// Arrow 0 is the one between the front card and the next, so arrows must be added from the
    /// front backwards.
    /// </summary>
    private readonly List<SceneObject> _activeArrows = [];
    private readonly ObjectPool<EndlessChainItem> _itemPool;
    private readonly ObjectPool<Image> _arrowPool;
    private readonly SceneObject _container = new("Container");
    private readonly SceneObject _links = new("Links") { Components = { new Image { RendersInBackground = true } } };
    /// <summary>
    /// Card i of _activeItems belongs at _itemPositions[^(i + 1)]: with 8 cards, card 0 is at index
    /// 7 and card 7 at index 0, the entrance.
    /// </summary>
    private List<Vector2> _itemPositions = [];
    private List<(Vector2 Position, float Angle)> _arrowPositions = [];

    public ChainTrack(Action<EndlessChainItem> claimed)
    {
        SceneObject cards = new("Cards"), arrows = new("Arrows");
        _itemPool = new(() => EndlessChainItem.Build(claimed), cards, 0, MaxCards + 1);
        _arrowPool = new(static () => Make.Drawing(Picture.Named("EndlessChain/arrow"), name: "Arrow"), arrows, 0, MaxCards + 1);
        Object = Make.Well(s_size.X, s_size.Y, 48, "Track").With(_container.With(_links, cards, arrows));
        Object.Require<Surface>().RendersInBackground = true;
    }

    public SceneObject Object { get; }
    public EndlessChainItem? Front => _activeItems.FirstOrDefault();

    /// <summary>Removes all cards, and lays out the path for `count` new ones.</summary>
    public void Reset(int count)
    {
        _itemPool.ResetPool(static card => Tween.Kill(card.Object));
        _arrowPool.ResetPool(static arrow => Tween.Kill(arrow.Object));
        _activeItems.Clear();
        _activeArrows.Clear();
        // The layout depends on nothing but the count, so the same count can keep its positions,
        // scale and links picture.
        if (count == _itemPositions.Count)
            return;
        _itemPositions = ChainPath.CalculateItemPositions(count, s_size.X, EndlessChainItem.Size, s_spacing, PathFormation.SFormation);
        _arrowPositions = ChainPath.CalculateArrowPositions(_itemPositions);
        // The rows are centred on 0 and the last is the highest, so twice its Y plus one card is
        // the full height, with 60 as margin. If that makes 1175, the scale is 940 / 1175 = 0.8.
        // The links' size is divided by the scale, so that they still cover the whole track.
        float scale = Math.Min(1, s_size.Y / (2 * _itemPositions[^1].Y + EndlessChainItem.Size.Y + 60));
        _container.Scale = new Vector2(scale);
        _links.Size = s_size / scale;
        _links.Require<Image>().Picture = ChainArt.Links(_itemPositions, _links.Size);
    }

    /// <param name="setup">Fills a card with content; card 0 is at the front.</param>
    public async Task FillAsync(Action<EndlessChainItem, int> setup, CancellationToken token)
    {
        // Add the cards only after the popup's first frames, which are busy rendering its images.
        await Frame.Delay(Stagger, token);
        for (int i = 0; i < _itemPositions.Count; i++)
        {
            // Card 0 travels the whole path to the front, and each later card stops one position
            // earlier. The moves aren't awaited, so several cards are under way at once, entering
            // at growing intervals.
            AddItem(setup).MoveAlong(_itemPositions[..^i], token).Forget("a card of the chain");
            await Frame.Delay(i * Stagger, token);
        }
        await Frame.Delay(0.1, token);
        for (int i = _arrowPositions.Count - 1; i >= 0; i--)
            await AddArrow(i).Wait(token);
    }

    /// <summary>Removes the claimed reward card, moves the others up, and adds a new one.</summary>
    public async Task SlideAsync(Action<EndlessChainItem, int> setup, CancellationToken token)
    {
        // Needs at least one arrow, so at least two cards. Both removals happen before the first
        // wait, so Front already returns the next card while the animation runs.
        SceneObject arrow = _activeArrows[0];
        _activeItems.RemoveAt(0);
        _activeArrows.RemoveAt(0);
        await Frame.Delay(1.5, token);
        await AnimateClaimedArrow(arrow).Wait(token);
        await Frame.Delay(0.1, token);
        RemoveClaimedArrow(arrow);
        await Frame.Delay(0.1, token);
        await Task.WhenAll(MoveItems(token), MoveArrows(token));
        await AddItem(setup).MoveAlong(_itemPositions[..1], token);
        await AddArrow(0).Wait(token);
    }

    private static void RemoveClaimedArrow(SceneObject arrow) => new Sequence()
        .Insert(0, arrow.MoveXTo(arrow.Position.X - 200, 0.3f).Ease(Ease.OutSine))
        .Insert(0.1, arrow.ScaleTo(new Vector2(1, 0), 0.3f).Ease(Ease.OutSine))
        .Done(() => arrow.Active = false)
        .For(arrow);

    private EndlessChainItem AddItem(Action<EndlessChainItem, int> setup)
    {
        EndlessChainItem card = _itemPool.GetObject()!;
        // The count before adding is the new card's index: 0 for the first, or 7 when a slide has
        // left seven cards.
        setup(card, _activeItems.Count);
        _activeItems.Add(card);
        card.Object.MoveToBack();
        card.Object.ScaleTo(1, 0.2f).From(new Vector2(0.4f)).Ease(Ease.OutBack);
        return card;
    }

    private Sequence AddArrow(int index)
    {
        SceneObject arrow = _arrowPool.GetObject()!.Object;
        (Vector2 position, float angle) = _arrowPositions[index];
        // Arrows are reused, so position, rotation and scale must all be set again. The arrow
        // starts 100 to the left and slides into place while growing.
        arrow.Position = position - new Vector2(100, 0);
        arrow.Rotation = angle;
        arrow.Scale = Vector2.Zero;
        _activeArrows.Add(arrow);
        return new Sequence()
            .Join(arrow.ScaleTo(1, 0.15f).Ease(Ease.OutBack))
            .Join(arrow.MoveXTo(position.X, 0.15f).Ease(Ease.OutBack))
            .For(arrow);
    }

    /// <summary>
    /// The arrow turns round, swings 80 to the left and returns to where it began. The cards and
    /// remaining arrows shake from 0.225 seconds on, each by 3 to 5 degrees in a random direction.
    /// The claimed arrow has already left the list, so it isn't shaken.
    /// </summary>
    private Sequence AnimateClaimedArrow(SceneObject arrow)
    {
        Sequence flip = new Sequence()
            .Insert(0, arrow.RotateTo(arrow.Rotation + 180, 0.3f).Ease(Ease.OutBack))
            .Insert(0, arrow.MoveXTo(arrow.Position.X - 80, 0.25f).Ease(Ease.InOutBack))
            .Insert(0.3, arrow.MoveXTo(arrow.Position.X, 0.25f).Ease(Ease.OutBack));
        foreach (SceneObject shaken in _activeItems.Select(static card => card.Object).Concat(_activeArrows))
            flip.Insert(0.225, shaken.PunchRotation(Rng.Range(3f, 5f) * (Rng.Value > 0.5f ? -1 : 1), 0.25f, 5, 0.5f));
        return flip.For(arrow);
    }

    private async Task MoveItems(CancellationToken token)
    {
        for (int i = 0; i < _activeItems.Count; i++)
        {
            // The front card is gone from the list, so card i still stands at ^(i + 2) and moves
            // to ^(i + 1). The range holds just these two positions.
            _activeItems[i].MoveAlong(_itemPositions[^(i + 2)..^i], token).Forget("a card of the chain");
            await Frame.Delay((i + 1) * Stagger, token);
        }
    }

    private async Task MoveArrows(CancellationToken token)
    {
        for (int i = 0; i < _activeArrows.Count; i++)
        {
            // With this extra wait in every round, arrow i starts (i + 1) * 0.07 seconds after
            // card i: 0.07 for the first and 0.14 for the second.
            await Frame.Delay(Stagger, token);
            (Vector2 position, float angle) = _arrowPositions[^(i + 1)];
            SceneObject arrow = _activeArrows[i];
            _ = new Sequence().Join(arrow.MoveTo(position, 0.25f)).Join(arrow.RotateTo(angle, 0.25f)).Ease(Ease.InOutSine).For(arrow);
            await Frame.Delay((i + 1) * Stagger, token);
        }
    }
}
