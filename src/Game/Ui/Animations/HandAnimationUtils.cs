// Animates the hand that shows new players where to tap or drag.
namespace Orvel.Ui.Animations;

public static class HandAnimationUtils
{
    public enum AnimType { Slide = 0, Click = 1 }

    /// <summary>Shows the hand tapping the target position, or dragging from the start position to it.</summary>
    public static Sequence Animate(
        AnimType animType, SceneObject handObject, Vector2 startPos, Vector2 targetPos, float duration, float delay, bool willBeClosed)
    {
        handObject.Active = true;
        handObject.Scale = Vector2.Zero;
        handObject.Rotation = 0;
        var sequence = new Sequence();
        if (delay > 0)
            sequence.Interval(delay);
        if (animType == AnimType.Slide)
            SlideAnim(sequence, handObject, startPos, targetPos, duration);
        else if (animType == AnimType.Click)
            ClickAnim(sequence, handObject, targetPos);
        return sequence.For(handObject).Done(() =>
        {
            if (willBeClosed)
                handObject.Active = false;
            handObject.Rotation = 0;
        });
    }

    /// <summary>Shows the hand at the target: one slow press, then three quick taps.</summary>
    public static Sequence ClickAnim(Sequence sequence, SceneObject handObject, Vector2 targetPos)
    {
        handObject.WorldPosition = targetPos;
        sequence
            .Append(handObject.WorldMoveTo(targetPos, 1.2f).Ease(Ease.InOutSine))
            .Join(handObject.ScaleTo(1, 0.8f).Ease(Ease.OutBack))
            .Append(handObject.ScaleTo(0.8f, 0.3f).Ease(Ease.InQuad))
            .Append(handObject.ScaleTo(1, 0.3f).Ease(Ease.OutQuad))
            .Join(handObject.RotateTo(15, 0.3f).Ease(Ease.InOutSine).Loops(2, LoopMode.Yoyo));
        for (int i = 0; i < 3; i++)
        {
            sequence
                .Append(handObject.ScaleTo(0.85f, 0.12f).Ease(Ease.InQuad))
                .Append(handObject.ScaleTo(1, 0.12f).Ease(Ease.OutQuad));
        }
        return sequence.Append(handObject.ScaleTo(0, 0.3f).Ease(Ease.InBack));
    }

    /// <summary>Shows the hand dragging back and forth between start and target until the time is up.</summary>
    public static Sequence SlideAnim(Sequence sequence, SceneObject handObject, Vector2 startPos, Vector2 targetPos, float duration)
    {
        handObject.WorldPosition = startPos;
        return sequence
            .Append(handObject.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Append(handObject.WorldMoveTo(targetPos, 1).Ease(Ease.InOutSine).Loops((int)Math.Max(1, duration - 0.6f), LoopMode.Yoyo))
            .Append(handObject.ScaleTo(0, 0.3f).Ease(Ease.InBack));
    }
}
