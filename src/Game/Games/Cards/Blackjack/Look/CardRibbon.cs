// The deck, spread out in front of the dealer until the bets are down. A wave runs through it from time to time; then it is gathered up for the deal.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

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

    private readonly SceneObject[] _cards = [.. Enumerable.Range(0, Count).Select(static i => Make.Drawing(CardArt.Faces[(i * 17 + 13) % CardUtils.TotalCardCount], CardScale, "Card"))];
    private float _age = 2.2f, _spread;
    private bool _isOut = true;

    public static SceneObject Build()
    {
        var ribbon = new CardRibbon();
        return new SceneObject("Ribbon") { Components = { ribbon } }.With(ribbon._cards);
    }

    /// <summary>What eyes follow: the wave on its way from -1 to 1, else the middle. None while the deck is gathered up.</summary>
    public float? Sight => !_isOut ? null : _age % WaveEvery < WaveSeconds ? 2 * (_age % WaveEvery) / WaveSeconds - 1 : 0;

    public void Show(bool isOut)
    {
        if (isOut == _isOut)
            return;
        (_isOut, Object.Active) = (isOut, true);
        Tween.Kill(Object);
        Tween.Value(_spread, isOut ? 1 : 0, SpreadSeconds, Lay).Ease(isOut ? Ease.OutCubic : Ease.InCubic).For(Object).Done(() => Object.Active = _isOut);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Lay(1);
    }

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        if (_spread == 1 && _age % WaveEvery < WaveSeconds + Time.Delta)
            Lay(1);
    }

    // Closed, all of it lies at its right end, by the shoe.
    private void Lay(float spread)
    {
        _spread = spread;
        float wave = Count * (_age % WaveEvery / WaveSeconds * 1.3f - 0.15f);
        for (int i = 0; i < Count; i++)
        {
            float angle = Step * (float.Lerp(Count - 1, i, spread) - (Count - 1) / 2f);
            float off = (i - wave) / WaveWidth;
            float lift = spread < 1 ? 0 : MathF.Exp(-off * off);
            float radius = Radius - WaveHeight * lift;
            _cards[i].Position = new Vector2(radius * MathF.Sin(angle), Radius - radius * MathF.Cos(angle));
            _cards[i].Rotation = float.RadiansToDegrees(angle) + 7 * lift;
            _cards[i].Alpha = Math.Min(1, 6 * spread);
        }
    }
}
