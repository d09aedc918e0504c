// Animates a countdown, with each digit dropping in as the previous one fades.
namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Shows a countdown with two labels: the target holds the current digit, while the ghost replays
/// the previous one growing and fading out. Show stops the running tweens, hands the old digit to
/// the ghost, then writes the new one and bounces it in. Both sequences are tied to this component,
/// so a single kill covers them, and deactivation also empties both labels.
/// </summary>
public sealed class CountdownDigitAnimator : Component
{
    private const float DropInDuration = 0.45f, DropHeight = 0.8f, SquashPivot = 0.35f;
    private const float PopOutDuration = 0.3f, PopOutScale = 1.9f;
    private const int FirstUrgentSecond = 3;

    private static readonly Color s_urgent = new(0xFFFF3B1F);

    // Keyframes of a bouncing digit, with Y as a multiple of the font size.
    private static readonly (float Share, float Y, Vector2 Scale, Ease Ease)[] s_steps =
    [
        (0.4f, 0, new(0.9f, 1.15f), Ease.InCubic), (0.15f, 0, new(1.3f, 0.72f), Ease.OutQuad), (0.2f, 0.08f, new(0.94f, 1.08f), Ease.OutQuad),
        (0.15f, 0, new(1.04f, 0.97f), Ease.InOutQuad), (0.1f, 0, Vector2.One, Ease.Linear),
    ];

    private readonly Label _target, _ghost;

    private CountdownDigitAnimator(Label target, Label ghost) => (_target, _ghost) = (target, ghost);

    /// <summary>The current digit, empty if no countdown is running.</summary>
    public string Shown => _target.Text;

    public static SceneObject Build(float size) => new SceneObject("Countdown").With(
        Make.Text("", size, Look.Bright, weight: 800, outline: 6).Named("Digit_Ghost").Out(out Label ghost),
        Make.Text("", size, Look.Bright, weight: 800, outline: 6).Named("Digit").Out(out Label target)).With(new CountdownDigitAnimator(target, ghost));

    public void Show(int value)
    {
        Tween.Kill(this);
        // Must run before the target changes, because the ghost copies its text and colour. On the
        // first call that text is empty, so no digit is seen fading.
        PopOut();
        _target.Text = $"{value}";
        _target.Color = value <= FirstUrgentSecond ? s_urgent : Look.Bright;
        DropIn();
    }

    public void ResetVisuals()
    {
        Tween.Kill(this);
        _target.Text = _ghost.Text = "";
    }

    protected override void OnDeactivated() => ResetVisuals();

    // Lowers a squashed digit, so that its lower edge stays in place.
    private float PosY(float y, float scaleY) => (y - (1 - scaleY) * SquashPivot) * _target.Size;

    private void PopOut()
    {
        SceneObject ghost = _ghost.Object;
        _ghost.Text = _target.Text;
        _ghost.Color = _target.Color;
        ghost.Scale = Vector2.One;
        ghost.Alpha = 1;
        new Sequence()
            .Append(ghost.ScaleTo(PopOutScale, PopOutDuration).Ease(Ease.OutCubic))
            .Join(ghost.FadeTo(0, PopOutDuration).Ease(Ease.OutCubic))
            .Real()
            .For(this);
    }

    private void DropIn()
    {
        SceneObject digit = _target.Object;
        digit.Scale = new Vector2(0.85f, 1.3f);
        // At a font size of 100, the digit starts at (0.8 + 0.3 * 0.35) * 100 = 90.5, as PosY
        // raises a stretched digit.
        digit.Position = new Vector2(0, PosY(DropHeight, 1.3f));
        digit.Alpha = 0;
        var drop = new Sequence();
        foreach ((float share, float y, Vector2 scale, Ease ease) in s_steps)
        {
            // The shares add up to 1, so the bounce lasts DropInDuration; the first step takes 0.4
            // * 0.45 = 0.18 s.
            float seconds = share * DropInDuration;
            drop.Append(digit.MoveYTo(PosY(y, scale.Y), seconds).Ease(ease)).Join(digit.ScaleTo(scale, seconds).Ease(ease));
        }
        // Starts together with the fall and has the length and easing of that first step, so the
        // digit is opaque when it lands.
        drop.Insert(0, digit.FadeTo(1, 0.4f * DropInDuration).Ease(Ease.InCubic)).Real().For(this);
    }
}
