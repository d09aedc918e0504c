// Label on a piece of the target; it flips over when a booster changes its multiplier.
using System.Globalization;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Shows a piece's multiplier and decides the colour of the piece beneath, which the target's face
/// reads through PieceColor. Build applies the first values at once; Refresh animates later changes
/// and calls Apply halfway, while the text is flat. Flash starts a value that OnUpdate lets fade,
/// and that both enlarges the label and whitens the piece. The flip scales the inner text object
/// and the flash scales the outer one, so both can run at once.
/// </summary>
public sealed class RingLabel : Component
{
    private const float FlipDuration = 0.25f;
    private const float ShakeDuration = 0.3f;
    private const float ShakeAngle = 15;
    private const float PunchScale = 1;
    private const float PunchDuration = 0.35f;
    private const float FlashDuration = 0.45f;

    // Wait until the video that earned the booster has closed, so the player sees the animation.
    private const float StartAnimationDelay = 0.5f;

    private static readonly Color s_boostedText = new(0xFF207D00);
    private static readonly Color s_boostedPiece = new(0xFFB6F27A);
    private static readonly Color s_zeroText = new(0xFFC9A48C);
    private static readonly Color s_belowBetText = new(0xFF96541F);

    private readonly Image _text;
    private readonly float _size;
    private Color _pieceColor;
    /// <summary>
    /// 1 right after a hit, 0 at rest. It is squared where used, so the effect drops quickly at
    /// first: at 0.5 the label is only 1.1 times its size.
    /// </summary>
    private float _flash;
    private Tween? _changeSequence;

    private RingLabel(Image text, float size)
    {
        _text = text;
        _size = size;
    }

    public string Text { get; private set; } = "";

    /// <summary>Colour of the target's piece on which this label stands; nearly white right after a hit.</summary>
    public Color PieceColor => _pieceColor.Mix(SKColors.White, 0.85f * _flash * _flash);

    public static SceneObject Build(RingHitArea area, float size)
    {
        // The named picture only fills the constructor; Apply replaces it before Build returns.
        var label = new RingLabel(new Image(Picture.Named("gem")), size);
        SceneObject whole = new SceneObject("RingLabel") { Components = { label } }.With(new SceneObject("Text") { Components = { label._text } });
        // Has to wait until the image is on its object, because Apply sets that object's size.
        label.Apply(area);
        return whole;
    }

    /// <summary>
    /// Up to three decimals, without trailing zeros and with a point in every language: 2 gives X2,
    /// a third gives X0.333. Refresh also compares these texts.
    /// </summary>
    public static string FormatMultiplier(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"X{multiplier:0.###}");

    public void Refresh(RingHitArea area)
    {
        // A running flip is completed first, because Text changes only in its middle and the check
        // below has to compare with the final text.
        StopAnimation();
        if (Text == FormatMultiplier(area.Multiplier))
            return;
        SceneObject text = _text.Object;
        // Exact equality serves here, as an unmodified multiplier is the same number. Going back
        // to it shakes the text first; any other change waits and ends with a punch.
        bool isBack = area.Multiplier == area.BaseMultiplier;
        Sequence change = isBack
            ? new Sequence().Append(text.ShakeRotation(ShakeAngle, ShakeDuration, 12, 0))
            : new Sequence().Interval(StartAnimationDelay);
        // Scaling to (1, 0) squashes the text to a line, which hides the moment when picture and
        // colours change.
        change
            .Append(text.ScaleTo(Vector2.UnitX, FlipDuration).Ease(Ease.InQuad))
            .Call(() => Apply(area))
            .Append(text.ScaleTo(1, FlipDuration).Ease(Ease.OutBack));
        if (!isBack)
            change.Append(text.PunchScale(PunchScale, PunchDuration, 6, 0.5f));
        _changeSequence = change.For(this);
    }

    public void Flash() => _flash = 1;

    protected override void OnUpdate()
    {
        // The comparison with exactly 0 works because the fade is clamped there. The step that
        // reaches 0 still sets the scale, so the label ends at exactly 1.
        if (_flash == 0)
            return;
        _flash = Math.Max(0, _flash - Time.Delta / FlashDuration);
        Object.Scale = new Vector2(1 + 0.4f * _flash * _flash);
    }

    /// <summary>
    /// Finishes the change at once, so that a label hidden in the middle of a flip doesn't come
    /// back squashed or with its old value.
    /// </summary>
    protected override void OnDeactivated() => StopAnimation();

    private void StopAnimation() => _changeSequence?.Kill(complete: true);

    private void Apply(RingHitArea area)
    {
        bool isBoosted = area.Multiplier > area.BaseMultiplier;
        Text = FormatMultiplier(area.Multiplier);
        // The boost decides before the value does: a piece raised from 0.5 to 0.8 turns green here
        // and in the text colours below, though it still pays less than the bet.
        _pieceColor = isBoosted ? s_boostedPiece : TargetArt.GetPieceColor(area.Multiplier);
        // Pieces of the target that pay less than the bet get less prominent text.
        (Color fill, Color outline) = area.Multiplier switch
        {
            _ when isBoosted => (s_boostedText, SKColors.White),
            0 => (s_zeroText, _pieceColor.Mix(SKColors.Black, 0.4f)),
            < 1 => (s_belowBetText, _pieceColor.Mix(SKColors.White, 0.6f)),
            _ => (SKColors.White, _pieceColor.Mix(Look.Night, 0.75f)),
        };
        // Texts longer than four characters shrink to fit: X12.5 has five and gets 0.8 of the
        // size. The text holds at least its X, so the length is never 0.
        _text.Picture = Runtime.Get<LabelPictures>().Get(Text, _size * Math.Min(1, 4f / Text.Length), fill, outline);
        _text.Object.Size = _text.Picture.Size;
    }

    /// <summary>Caches one picture for each combination of text, size and colours, because many labels look the same.</summary>
    private sealed class LabelPictures
    {
        /// <summary>
        /// Size and colours belong to the key because they are drawn into the picture. Entries are
        /// never removed, so each new combination stays for the cache's lifetime.
        /// </summary>
        private readonly Dictionary<(string, float, Color, Color), Picture> _pictures = [];

        public Picture Get(string text, float size, Color fill, Color outline)
        {
            if (_pictures.TryGetValue((text, size, fill, outline), out Picture? picture))
                return picture;
            var label = new Label(text) { Size = size, Weight = 800, Color = fill, Outline = 0.1f * size, OutlineColor = outline };
            return _pictures[(text, size, fill, outline)] = label.ToPicture();
        }
    }
}
