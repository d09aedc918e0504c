// Shows the win of a spin above the table until the result popup opens.
using Orvel.App.Models;

namespace Orvel.Games.Table.Roulette;

public sealed class WinBadge(Label amount, Burst coins) : Component
{
    private const float StartScale = 0.3f, PopDuration = 0.45f, PulseScale = 1.06f, PulseDuration = 0.6f;

    public static SceneObject Build()
    {
        var coins = new Burst
        {
            Picture = Picture.Named("coin"),
            Colors = [],
            Spread = 60,
            Speed = (700, 1400),
            Gravity = -2600,
            Drag = 0.4f,
            Life = (0.7f, 1),
            Size = (40, 64),
            Spin = 300,
            Area = new Vector2(200, 0),
        };
        // The badge starts inactive until Show, and it doesn't block input, so clicks can reach
        // what lies beneath.
        SceneObject badge = new SceneObject("WinBadge") { Active = false, BlocksInput = false }.With(
            new SceneObject("Coins").With(coins),
            RouletteArt.Part("badge"),
            Make.Text(Text("ROULETTE.WIN"), 44, RouletteArt.Cream, weight: 800, outline: 4, outlineColor: new(0xFF6A0C20)).At(0, 44),
            Make.Text("", 96, weight: 800, outline: 6, outlineColor: new(0xFF6A0C20)).Named("Amount").At(0, -34).Out(out Label amount),
            Make.Sparkles(620, 260, 6));
        // The box has a fixed size and the text shrinks to fit, so a long amount stays inside the
        // badge.
        amount.Object.Size = new Vector2(400, 110);
        amount.AutoShrink = true;
        return badge.With(new WinBadge(amount, coins));
    }

    /// <param name="size">Size of the win, which decides how many coins fly.</param>
    public void Show(long win, EffectType size)
    {
        // Ends the tweens of an earlier win first, or its endless pulse would compete with the new
        // animation for the scale.
        Hide();
        amount.Text = $"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(win)}";
        Object.Active = true;
        Object.Alpha = 0;
        Object.Scale = new Vector2(StartScale);
        // The fade takes 0.27 of the 0.45 seconds, so the badge is opaque before it has finished
        // growing.
        Object.FadeTo(1, 0.6f * PopDuration).Ease(Ease.OutQuad);
        // The pulse starts only when the growth is done, because both drive the scale. It then
        // swings between 1 and 1.06 until Hide stops it.
        Object.ScaleTo(1, PopDuration).Ease(Ease.OutBack).Done(() => Object.ScaleTo(PulseScale, PulseDuration).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo));
        // Any other effect type gives a count of 0.
        coins.Count = size switch { EffectType.SlotBigWin => 44, EffectType.SlotMediumWin => 24, EffectType.SlotSmallWin => 12, _ => 0 };
        coins.Play();
    }

    public void Hide()
    {
        // The pulse loops without end, so it has to be killed here and not just hidden.
        Tween.Kill(Object);
        Object.Active = false;
    }
}
