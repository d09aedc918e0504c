// Darkness, light and sparks around the hole card while the dealer reveals it.
namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Stages the reveal with four scene objects that the caller places in its own layers. Play expects
/// the steps in the order Raised, Turned, Laid: the first dims the scene and starts the light, the
/// second brightens it, the last fades both out. Light and darkness run on separate tweens, so one
/// can change without cutting off the other. Stop ends the show early from any step.
/// </summary>
public sealed class HoleCardShow : Component
{
    private static readonly SKPaint s_paint = new();
    private static readonly Picture s_glow = Art.Light("blackjack-hole-card", [0, 0.5f, 1], 0xD0FFF2C0, 0x66FFD060, 0x00FFB020);

    private readonly SceneObject _rays = Make.Rays(520, new Color(0x66FFE9A0), 12, 30);
    private readonly Burst _stars = new()
    {
        Picture = Picture.Named("sparkle"),
        Count = 18,
        Area = new Vector2(110, 170),
        Speed = (300, 800),
        Gravity = -900,
        Size = (26, 58),
        Spin = 200,
    };

    private readonly Burst _dust = new()
    {
        Count = 22,
        Area = new Vector2(130, 110),
        Speed = (120, 360),
        Gravity = 0,
        Drag = 4,
        Life = (0.25f, 0.5f),
        Size = (12, 30),
        Colors = [new(0x90D8FFE8), new(0x70A0F0C8)],
    };

    /// <summary>
    /// The darkness now on screen, from 0 to 1; a new tween starts here, so an interrupted fade
    /// continues without a jump.
    /// </summary>
    private float _darkness;

    public HoleCardShow()
    {
        // The painter covers far more than this small size, so it needs the large overflow
        // allowance.
        Dusk = new SceneObject("Dusk") { Size = new Vector2(100), Active = false, Components = { new Painter(PaintDusk) { MaxOverflow = 4000 } } };
        FeltDusk.Active = false;
        Light = new SceneObject("Light") { Active = false }.With(_rays, Make.Drawing(s_glow, 7.4f, "Glow"));
        Sparks = new SceneObject("Sparks").With(new SceneObject("Dust").With(_dust), new SceneObject("Stars").With(_stars));
    }

    /// <summary>Darkens the background, but not the characters.</summary>
    public SceneObject Dusk { get; }

    /// <summary>Dark copy of the table, shown over it during the reveal.</summary>
    public SceneObject FeltDusk { get; } = Make.Large("Blackjack/table-dusk");

    /// <summary>Rays and glow on the table, around the hole card.</summary>
    public SceneObject Light { get; }

    public SceneObject Sparks { get; }

    public void Play(RevealStep step)
    {
        switch (step)
        {
            case RevealStep.Raised:
                Sounds.Play(BlackjackSounds.Suspense);
                // Starts small so that the Turned step can make the light spring up to full size.
                Light.Scale = new Vector2(0.7f);
                Shine(0.45f, 0.25f);
                Darken(1, 0.25f);
                break;
            case RevealStep.Turned:
                Sounds.Play(BlackjackSounds.Turned);
                // Must come before ScaleTo, because Shine kills the tweens on Light. Darkness is
                // left alone here and stays as Raised set it.
                Shine(1, 0.1f);
                Light.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
                _stars.Play();
                break;
            case RevealStep.Laid:
                Sounds.Play(BlackjackSounds.Slap);
                _dust.Play();
                Shine(0, 0.4f);
                Darken(0, 0.4f);
                break;
        }
    }

    /// <summary>
    /// Hides the light at once and clears the darkness without a fade. Bursts already started are
    /// not touched.
    /// </summary>
    public void Stop()
    {
        Tween.Kill(Light);
        Light.Active = false;
        Darken(0, 0);
    }

    private void Shine(float to, float seconds)
    {
        Tween.Kill(Light);
        // A hidden light fades in from 0, a visible one from its present alpha. Read Active before
        // the next line sets it.
        Light.Alpha = Light.Active ? Light.Alpha : 0;
        Light.Active = true;
        Light.FadeTo(to, seconds).Done(() => Light.Active = to > 0);
    }

    private void Darken(float to, float seconds)
    {
        // Keyed to this component rather than to Light, so Shine does not cancel it.
        Tween.Kill(this);
        Tween.Value(_darkness, to, seconds, SetDarkness).Ease(Ease.OutSine).For(this);
    }

    private void SetDarkness(float darkness)
    {
        _darkness = darkness;
        // At 0 both layers are switched off, so nothing is drawn for them outside a reveal.
        Dusk.Active = FeltDusk.Active = darkness > 0;
        FeltDusk.Alpha = darkness;
        // The darkness is part of what PaintDusk paints, so a change shows only after a repaint;
        // FeltDusk needs just its alpha.
        Dusk.Invalidate();
    }

    private void PaintDusk(SKCanvas canvas, float width, float height)
    {
        s_paint.Color = new Color(0xFF0A0420).Fade(0.62f * _darkness);
        canvas.DrawRect(new SKRect(-4000, -4000, 4000, 4000), s_paint);
    }
}
