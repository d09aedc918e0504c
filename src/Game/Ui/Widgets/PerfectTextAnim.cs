// Shows a short word of praise, which pops in, stays for a moment and fades out.
namespace Orvel.Ui.Widgets;

/// <summary>
/// The object is active only while a word plays: Build leaves it inactive, Play activates it, and
/// the end of the sequence deactivates it again.
/// </summary>
public sealed class PerfectTextAnim : Component
{
    private const float PunchSeconds = 0.18f;

    private readonly Label _text;
    private Vector2 _start;
    private Sequence? _motion;

    private PerfectTextAnim(Label text) => _text = text;

    public float InDuration { get; init; } = 0.18f;
    public float HoldDuration { get; init; } = 0.45f;
    public float OutDuration { get; init; } = 0.22f;
    public float MoveUp { get; init; } = 30;
    public float PunchScale { get; init; } = 0.1f;

    public static SceneObject Build()
    {
        SceneObject word = Make.Text("", 110, Look.Bright, weight: 800, outline: 8).Named("Praise").Out(out Label text);
        word.Active = false;
        return word.With(new PerfectTextAnim(text));
    }

    public void Play(string message)
    {
        Object.Active = true;
        _text.Text = message;
        // A call during an earlier word abandons that motion and starts again from the resting
        // position, with zero scale and alpha.
        _motion?.Kill();
        Object.Position = _start;
        Object.Scale = Vector2.Zero;
        Object.Alpha = 0;
        // Each Join runs alongside the Append before it. With the default values the word takes
        // 0.18 s to appear, 0.18 s to punch, 0.45 s to hold and 0.22 s to fade, 1.03 s in all.
        _motion = new Sequence()
            .Append(Object.ScaleTo(1.15f, InDuration).Ease(Ease.OutBack))
            .Join(Object.FadeTo(1, InDuration))
            .Join(Object.MoveYTo(_start.Y + MoveUp, InDuration).Ease(Ease.OutCubic))
            .Append(Object.PunchScale(PunchScale, PunchSeconds, 6, 0.9f))
            .Interval(HoldDuration)
            .Append(Object.FadeTo(0, OutDuration))
            .Join(Object.ScaleTo(0.9f, OutDuration).Ease(Ease.InCubic));
        _motion.Done(() => Object.Active = false);
    }

    /// <summary>
    /// Stored once, so that the upward moves of repeated plays don't add up.
    /// </summary>
    protected override void OnCreated() => _start = Object.Position;

    protected override void OnDeactivated()
    {
        // Also covers being hidden halfway through, when the sequence must not go on moving the
        // word after its position is restored.
        _motion?.Kill();
        Object.Position = _start;
    }
}
