// Shows a word of praise, such as GREAT, that rises like a bubble and disappears within a second.
namespace Orvel.Ui.Effects;

public sealed class BubbleVFX : VFX
{
    private static readonly string[] s_feedbackLocalizationKeys = ["BUBBLE_POP.NICE", "BUBBLE_POP.GREAT", "BUBBLE_POP.AMAZING"];

    private readonly Label _text;
    private float _scale = 1;
    private Vector2 _start;

    private BubbleVFX(Label text) => _text = text;

    public static SceneObject Build()
    {
        SceneObject word = Make.Text("", 92, weight: 800, outline: 7).Named("Praise").Out(out Label text);
        return word.With(new BubbleVFX(text));
    }

    /// <summary>Localization key of a word of praise; a higher index gives a stronger word.</summary>
    public static string GetFeedbackLocalizationKey(int phaseIndex) =>
        s_feedbackLocalizationKeys[Math.Clamp(phaseIndex, 0, s_feedbackLocalizationKeys.Length - 1)];

    public BubbleVFX Setup(int phaseIndex, Color color, float scale, Vector2 worldPosition)
    {
        HideAndComplete();
        _text.Text = Text(GetFeedbackLocalizationKey(phaseIndex));
        _text.Color = color;
        _scale = scale;
        _start = worldPosition;
        return this;
    }

    protected override Sequence CreateSequence()
    {
        Object.WorldPosition = _start;
        Object.Scale = Vector2.Zero;
        return new Sequence()
            .Insert(0, Object.ScaleTo(_scale, 0.15f).Ease(Ease.OutBack))
            .Insert(0, Object.MoveYTo(0.8f * Units.World, 0.75f).Relative().Ease(Ease.OutCubic))
            .Append(Object.ScaleTo(0, 0.2f).Ease(Ease.InCubic));
    }
}
