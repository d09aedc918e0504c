// Lays out the card piles of one seat side by side, all at the same scale.
namespace Orvel.Games.Cards.Blackjack;

public enum PileGroupAlignment { Left = 0, Center = 1, Right = 2 }

public sealed class CardPileGroup : Component
{
    private const float AnimationDuration = 0.25f;

    // Leaves room around each pile, which grows if its hand wins.
    private const float GrowthFactor = CardPile.WonScale;

    private readonly Dictionary<CardPile, Tween> _moveTweens = [];

    public CardPileGroup(IReadOnlyList<CardPile> piles)
    {
        Piles = piles;
        foreach (CardPile pile in piles)
            pile.LayoutChanged += () => Arrange(instant: false);
    }

    public IReadOnlyList<CardPile> Piles { get; }
    public float Spacing { get; init; } = 40;
    public PileGroupAlignment Alignment { get; private set; } = PileGroupAlignment.Center;

    /// <summary>Largest scale of a pile, so that one or two cards don't fill the whole area.</summary>
    public float MaxScale { get; init; } = 1.5f;

    public void SetAlignment(PileGroupAlignment value, bool instant)
    {
        Alignment = value;
        Arrange(instant);
    }

    public void Arrange(bool instant)
    {
        CardPile[] shown = [.. Piles.Where(static pile => pile.Object.Active && pile.HasContent)];
        foreach (CardPile gone in Piles.Except(shown))
            if (_moveTweens.Remove(gone, out Tween? move))
                move.Kill();
        if (shown.Length == 0)
            return;
        float width = shown.Sum(static pile => pile.PreferredSize.X);
        float scale = CalculateScale(Object.Size, width, shown.Max(static pile => pile.PreferredSize.Y), shown.Length);
        float total = width * scale * GrowthFactor + Spacing * (shown.Length - 1);
        float x = Alignment switch
        {
            PileGroupAlignment.Left => -Object.Size.X / 2,
            PileGroupAlignment.Right => Object.Size.X / 2 - total,
            _ => -total / 2,
        };
        foreach (CardPile pile in shown)
        {
            float pileWidth = scale * pile.PreferredSize.X * GrowthFactor;
            // Only piles that were already visible slide; a new pile appears directly in its final place.
            MovePile(pile, x + pileWidth / 2, scale, instant || !_moveTweens.ContainsKey(pile));
            x += pileWidth + Spacing;
        }
    }

    public float CalculateScale(Vector2 area, float naturalWidth, float naturalHeight, int activeCount)
    {
        float scale = MaxScale;
        if (area.X > 0 && naturalWidth > 0)
            scale = Math.Min(scale, Math.Max(area.X - Spacing * (activeCount - 1), 0) / (GrowthFactor * naturalWidth));
        if (area.Y > 0 && naturalHeight > 0)
            scale = Math.Min(scale, area.Y / (GrowthFactor * naturalHeight));
        return Math.Max(scale, 0.01f);
    }

    private void MovePile(CardPile pile, float targetX, float targetScale, bool instant)
    {
        _moveTweens.GetValueOrDefault(pile)?.Kill();
        pile.SetBaseScale(targetScale, instant);
        Tween move = _moveTweens[pile] = pile.Object.MoveXTo(targetX, AnimationDuration).Ease(Ease.OutSine);
        if (instant)
            move.Complete();
    }
}
