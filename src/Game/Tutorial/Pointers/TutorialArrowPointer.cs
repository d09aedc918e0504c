// An arrow that bobs towards its target.
namespace Orvel.Tutorial;

/// <summary>
/// Draws an arrow in the colour that the args name, squashes it while it moves towards the target
/// and stretches it on the way back.
/// </summary>
public sealed class TutorialArrowPointer : BaseTutorialPointer
{
    protected override void ConfigureVisual()
    {
        // A new colour needs a picture to match: Blue loads "Tutorial/arrow-blue".
        Image.Picture = Picture.Named($"Tutorial/arrow-{StringUtils.ToLowerEnglish(Args.ArrowPointerColor)}");
        Image.SetNativeSize();
        Image.Object.Pivot = new Vector2(0.5f, 1);
    }

    /// <summary>
    /// Both return steps share ReleaseDuration (0.65 + 0.35), and end at offset zero and scale 1,
    /// so that a repeat starts without a jump.
    /// </summary>
    protected override Sequence CreateAnimationSequence() => new Sequence()
        .Append(Figure.MoveTo(MoveDistance * Towards, TapDownDuration).Ease(Ease.OutCubic))
        .Join(Figure.ScaleTo(new Vector2(1.12f, 0.85f), 0.9f * TapDownDuration).Ease(Ease.OutSine))
        .Append(Figure.MoveTo(0.15f * MoveDistance * Towards, 0.65f * ReleaseDuration).Ease(Ease.InOutSine))
        .Join(Figure.ScaleTo(new Vector2(0.92f, 1.1f), 0.65f * ReleaseDuration).Ease(Ease.OutSine))
        .Append(Figure.MoveTo(Vector2.Zero, 0.35f * ReleaseDuration).Ease(Ease.OutSine))
        .Join(Figure.ScaleTo(1, 0.35f * ReleaseDuration).Ease(Ease.OutSine));
}
