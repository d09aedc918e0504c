// The deck, spread out in front of the dealer between rounds.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Lays 25 cards along an arc and sends a ripple through them at intervals. Show tweens the spread
/// between pile and fan, and Lay turns that value and the clock into card positions. While the fan
/// is fully open, OnUpdate calls Lay again during a ripple. Sight reads the same clock, so watching
/// eyes keep pace with the cards.
/// </summary>
public sealed class CardRibbon : Component
{
    private const int Count = 25;
    private const float Radius = 1500;
    private const float Step = 0.0235f;
    private const float CardScale = 0.82f;
    private const float WaveEvery = 4.2f;
    private const float WaveSeconds = 1.3f;
    private const float WaveWidth = 2.4f;
    private const float WaveHeight = 34;
    private const float SpreadSeconds = 0.45f;

    /// <summary>
    /// Stepping by 17 mixes the faces without repeats in a 52-card deck: 13, 30, 47, 12 and so on.
    /// </summary>
    private readonly SceneObject[] _cards =
    [
        .. Enumerable.Range(0, Count).Select(static i =>
            Make.Drawing(CardArt.Faces[(i * 17 + 13) % CardUtils.TotalCardCount], CardScale, "Card")),
    ];

    /// <summary>
    /// Starts after the point where a ripple ends (1.3), so the first one comes 4.2 - 2.2 = 2
    /// seconds later.
    /// </summary>
    private float _age = 2.2f;
    private float _spread;
    private bool _isSpread = true;

    public static SceneObject Build()
    {
        var ribbon = new CardRibbon();
        return new SceneObject("Ribbon") { Components = { ribbon } }.With(ribbon._cards);
    }

    /// <summary>Where characters look to watch the cards ripple: -1 (left) to 1; null during a round.</summary>
    public float? Sight
    {
        get
        {
            if (!_isSpread)
                return null;
            return SecondsInWave < WaveSeconds ? 2 * SecondsInWave / WaveSeconds - 1 : 0;
        }
    }

    private float SecondsInWave => _age % WaveEvery;

    public void Show(bool isSpread)
    {
        if (isSpread == _isSpread)
            return;
        _isSpread = isSpread;
        Object.Active = true;
        Tween.Kill(Object);
        // Starts from the current spread, so reversing halfway causes no jump. The object must be
        // active before this and is switched off only once the pile has closed.
        Tween.Value(_spread, isSpread ? 1 : 0, SpreadSeconds, Lay)
            .Ease(isSpread ? Ease.OutCubic : Ease.InCubic)
            .For(Object)
            .Done(() => Object.Active = _isSpread);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Lay(1);
    }

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        // The extra frame lays the cards once more after the ripple has passed the last one.
        // Skipped during a tween, which calls Lay itself.
        if (_spread == 1 && SecondsInWave < WaveSeconds + Time.Delta)
            Lay(1);
    }

    // Lays out the cards: in a pile beside the shoe at 0, fully spread at 1.
    private void Lay(float spread)
    {
        _spread = spread;
        // The crest runs from -3.75 to 28.75, beyond both ends of the row, so the end cards rise
        // and sink smoothly.
        float wave = Count * (SecondsInWave / WaveSeconds * 1.3f - 0.15f);
        for (int i = 0; i < Count; i++)
        {
            // Fully spread, the angles run from -0.282 to 0.282 radians; at 0 every card takes the
            // last angle, at the right end.
            float angle = Step * (float.Lerp(Count - 1, i, spread) - (Count - 1) / 2f);
            float distance = (i - wave) / WaveWidth;
            float lift = spread < 1 ? 0 : MathF.Exp(-distance * distance);
            float radius = Radius - WaveHeight * lift;
            _cards[i].Position = new Vector2(radius * MathF.Sin(angle), Radius - radius * MathF.Cos(angle));
            _cards[i].Rotation = float.RadiansToDegrees(angle) + 7 * lift;
            _cards[i].Alpha = Math.Min(1, 6 * spread);
        }
    }
}
