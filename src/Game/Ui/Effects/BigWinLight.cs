// The highlight of a big win: slow motion, a dark screen and a burst of light.
namespace Orvel.Ui.Effects;

/// <summary>Part of <see cref="WinShow"/>.</summary>
internal sealed class BigWinLight : Component
{
    private const float SlowTime = 0.22f;

    /// <summary>Minimum pause between effects, so that quick wins don't keep darkening the screen.</summary>
    public const double SecondsBetweenLights = 5;

    private static readonly SKPaint s_shade = new();
    private static readonly Picture s_light = Art.Light("big-win-light", [0, 0.3f, 1], 0xB0FFD23F, 0x60FF9A1F, 0x00FF7A00);

    private readonly SceneObject _shade, _rays, _confetti;
    private Sequence? _show;
    private float _dark;
    /// <summary>
    /// Measured in real time, so the slow motion doesn't lengthen the pause.
    /// </summary>
    private double _nextLight;

    private BigWinLight()
    {
        _shade = new SceneObject("Shade") { Size = new Vector2(100), Components = { new Painter(PaintShade) { MaxOverflow = 4000 } } };
        _rays = Make.Rays(3400, new Color(0x58FF6FA8), 14, 40);
        _rays.Add(new SceneObject("Light") { Size = new Vector2(900), Components = { new Image(s_light) } });
        _confetti = Make.Confetti(110);
    }

    public static SceneObject Build()
    {
        var show = new BigWinLight();
        show._shade.Active = show._rays.Active = false;
        return new SceneObject("BigWinLight") { Components = { show }, Children = { show._shade, show._rays, show._confetti } };
    }

    /// <summary>
    /// Time.Scale is global: if the show were cut off without End, the game would stay in slow
    /// motion.
    /// </summary>
    protected override void OnDeactivated()
    {
        _show?.Kill();
        End();
    }

    /// <summary>
    /// Confetti bursts on every call; shade, rays and slow motion are skipped until the pause is
    /// over.
    /// </summary>
    public void Play(Vector2 place)
    {
        _confetti.WorldPosition = place;
        _confetti.Require<Burst>().Play();
        if (Time.Real < _nextLight)
            return;
        _nextLight = Time.Real + SecondsBetweenLights;
        _shade.Active = _rays.Active = true;
        _rays.WorldPosition = place;
        _rays.Scale = new Vector2(0.1f);
        _rays.Alpha = 1;
        // The first tween runs from 1 to 0 but passes 1 - light, so darkness rises to full in 0.12
        // seconds; the last one lowers it again over 0.6. The whole run is far shorter than the
        // 5-second pause, so a new one doesn't overlap it.
        _show = new Sequence()
            .Append(Tween.Value(1f, 0f, 0.12f, light => Show(1 - light)))
            .Join(_rays.ScaleTo(1, 0.45f).Ease(Ease.OutBack))
            .Interval(0.55f)
            .Append(Tween.Value(1f, 0f, 0.6f, Show).Ease(Ease.InQuad))
            .Join(_rays.FadeTo(0, 0.6f))
            .Done(End);
        // Runs in real time, because otherwise the sequence would be slowed by the time scale that
        // it sets itself.
        _show.For(this).Real();
    }

    private void Show(float strength)
    {
        _dark = strength;
        // Strength 0 gives normal speed, 0.5 gives 0.61 and 1 gives SlowTime, 0.22.
        Time.Scale = 1 + (SlowTime - 1) * strength;
        _shade.Invalidate();
    }

    private void End()
    {
        Show(0);
        _shade.Active = _rays.Active = false;
    }

    private void PaintShade(SKCanvas canvas, float width, float height)
    {
        // Opacity peaks at 150 of 255, so the game stays visible; at half strength it is 75.
        s_shade.Color = Look.Night.WithAlpha((byte)(150 * _dark));
        // Reaches far beyond the shade's own size of 100; the painter's MaxOverflow of 4000
        // matches this rectangle, so change both together.
        canvas.DrawRect(-4000, -4000, 8000, 8000, s_shade);
    }
}
