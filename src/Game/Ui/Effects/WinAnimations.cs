// The animations of won amounts, their banners and flying gems.
using Orvel.App.Models;

namespace Orvel.Ui.Effects;

/// <summary>
/// Builds the timelines for won amounts, their banners and flying gems. The factory turns an effect
/// type into an animation object, which holds no state and takes all it needs from the parameters.
/// The win animations for small, medium and big slots need SlotTextAnimationParams and the three
/// flights AttractedAnimationParams, while the default one takes the base type. Insert places a
/// tween at an absolute second of the sequence, so changing one duration means checking the start
/// times of later tweens on the same object.
/// </summary>
public interface ISlotAnimation
{
    /// <summary>
    /// Call it when the effect already stands at its starting place: some implementations change
    /// scale, alpha or position, or read the position, during this call and not when the sequence
    /// plays.
    /// </summary>
    Sequence GetAnimationSequence(AnimationParams parameters);
}

/// <summary>
/// An effect type that has no case here gets null, so callers must handle that.
/// </summary>
public static class WinAnimationFactory
{
    /// <summary>Returns null for an effect type without an animation.</summary>
    public static ISlotAnimation? Create(EffectType winType) => winType switch
    {
        EffectType.Default => new DefaultAnimation(),
        EffectType.SlotSmallWin => new SmallSlotAnimation(),
        EffectType.SlotMediumWin => new MediumSlotAnimation(),
        EffectType.SlotBigWin => new BigSlotAnimation(),
        EffectType.ReactiveAttractMove => new ReactiveAttractMoveAnimation(),
        EffectType.AttractedArcMove => new AttractedArcMoveAnimation(),
        EffectType.DirectAttractMove => new DirectAttractMoveAnimation(),
        _ => null,
    };
}

/// <summary>Makes a won amount rise and grow, then sink a little and disappear.</summary>
internal sealed class DefaultAnimation : ISlotAnimation
{
    public Sequence GetAnimationSequence(AnimationParams parameters)
    {
        SceneObject effect = parameters.Transform;
        // The rise ends at 0.75 s, just when the sinking starts, so the two relative moves add up
        // to UpMove + DownMove. Nothing fades here: the amount vanishes only as far as FinalScale
        // shrinks it, by 1.05 s.
        return new Sequence()
            .Insert(0, effect.ScaleTo(parameters.Scale, 0.2f).Ease(Ease.OutCubic))
            .Insert(0, effect.MoveYTo(parameters.UpMove, 0.75f).Relative().Ease(Ease.OutCubic))
            .Insert(0.75, effect.MoveYTo(parameters.DownMove, 0.2f).Relative().Ease(Ease.InCubic))
            .Insert(0.75, effect.ScaleTo(parameters.FinalScale, 0.3f).Ease(Ease.InCubic));
    }
}

/// <summary>
/// Pops a small win up within 0.2 s, lets banner and text drift apart, and fades both out between
/// 0.8 and 1 s.
/// </summary>
internal sealed class SmallSlotAnimation : ISlotAnimation
{
    public Sequence GetAnimationSequence(AnimationParams parameters)
    {
        // The cast gives null for another parameter type as well as for null itself, so both end
        // in this exception.
        var win = parameters as SlotTextAnimationParams ?? throw new ArgumentException("Invalid parameters for SmallSlotAnimation");
        SceneObject effect = win.Transform;
        SceneObject banner = win.WinObject;
        SceneObject text = win.DisplayText;
        // These values apply at once, so the effect is already small and transparent before the
        // first tween runs.
        effect.Scale = new Vector2(0.4f);
        banner.Alpha = text.Alpha = 0;
        // Banner and text drift from 0.2 to 0.8 s, when the fade-out starts. The banner rises 0.3
        // world units and the text 0.2, which widens their gap by 0.1. Both end at scale 0.8 and
        // in their raised places, as nothing here puts them back.
        return new Sequence()
            .Insert(0, effect.MoveYTo(win.UpMove, 0.2f).Relative().Ease(Ease.OutCubic))
            .Insert(0, effect.ScaleTo(0.7f, 0.2f).Ease(Ease.OutQuad))
            .Insert(0, banner.FadeTo(1, 0.2f)).Insert(0, text.FadeTo(1, 0.2f))
            .Insert(0.2, banner.ScaleTo(1.2f, 0.2f).Ease(Ease.OutQuad))
            .Insert(0.2, text.ScaleTo(1.1f, 0.2f).Ease(Ease.OutQuad))
            .Insert(0.2, banner.MoveYTo(0.3f * Units.World, 0.6f).Relative().Ease(Ease.OutQuad))
            .Insert(0.2, text.MoveYTo(0.2f * Units.World, 0.6f).Relative().Ease(Ease.OutQuad))
            .Insert(0.8, banner.FadeTo(0, 0.2f)).Insert(0.8, text.FadeTo(0, 0.2f))
            .Insert(0.8, banner.ScaleTo(0.8f, 0.2f).Ease(Ease.InQuad))
            .Insert(0.8, text.ScaleTo(0.8f, 0.2f).Ease(Ease.InQuad));
    }
}

/// <summary>Shows a medium win: its banner slides in from the left, the won amount from the right.</summary>
internal sealed class MediumSlotAnimation : ISlotAnimation
{
    public Sequence GetAnimationSequence(AnimationParams parameters)
    {
        var win = parameters as SlotTextAnimationParams ?? throw new ArgumentException("Invalid parameters for MediumSlotAnimation");
        SceneObject effect = win.Transform;
        SceneObject banner = win.WinObject;
        SceneObject text = win.DisplayText;
        // Serves both as the starting offset and as the length of the slide, so that the two
        // cancel out and each object ends at the x it had before.
        const float Distance = 300;
        effect.Scale = new Vector2(0.4f);
        banner.Alpha = text.Alpha = 0;
        // The shift is relative to the current position, so a second call before the slide has run
        // would move the objects 600 away instead of 300.
        banner.Position -= new Vector2(Distance, 0);
        text.Position += new Vector2(Distance, 0);
        // The tweens that scale banner and text follow each other without overlap: the punch lasts
        // from 0.3 to 0.5 s, the growth from 0.7 to 0.9 s. The fade of 0.01 s then works as a cut.
        // The text object must carry a Label, whose colour is still cyan at the end.
        return new Sequence()
            .Insert(0, effect.MoveYTo(win.UpMove, 0.2f).Relative().Ease(Ease.OutCubic))
            .Insert(0, effect.ScaleTo(0.7f, 0.3f).Ease(Ease.OutBack))
            .Insert(0, banner.MoveXTo(Distance, 0.2f).Relative().Ease(Ease.OutQuart))
            .Insert(0, text.MoveXTo(-Distance, 0.2f).Relative().Ease(Ease.OutQuart))
            .Insert(0, banner.FadeTo(1, 0.3f)).Insert(0, text.FadeTo(1, 0.3f))
            .Insert(0.3, banner.PunchScale(0.15f, 0.2f, 2, 0.5f)).Insert(0.3, text.PunchScale(0.15f, 0.2f, 2, 0.5f))
            .Insert(0.3, text.Require<Label>().ColorTo(SKColors.Cyan, 0.2f))
            .Insert(0.5, banner.MoveYTo(0.5f * Units.World, 0.2f).Relative().Ease(Ease.InOutSine))
            .Insert(0.5, text.MoveYTo(0.3f * Units.World, 0.2f).Relative().Ease(Ease.InOutSine))
            .Insert(0.7, banner.ScaleTo(1.2f, 0.2f).Ease(Ease.OutQuad)).Insert(0.7, text.ScaleTo(1.2f, 0.2f).Ease(Ease.OutQuad))
            .Insert(0.9, banner.FadeTo(0, 0.01f)).Insert(0.9, text.FadeTo(0, 0.01f));
    }
}

/// <summary>
/// Shows a big win for 2.15 s: banner and text spring up from nothing, rise together, the banner
/// turns, and both shrink away. The rise is fixed at 0.8 world units, so UpMove has no effect here.
/// </summary>
internal sealed class BigSlotAnimation : ISlotAnimation
{
    public Sequence GetAnimationSequence(AnimationParams parameters)
    {
        var win = parameters as SlotTextAnimationParams ?? throw new ArgumentException("Invalid parameters for BigSlotAnimation");
        SceneObject effect = win.Transform;
        SceneObject banner = win.WinObject;
        SceneObject text = win.DisplayText;
        // Zero scale is what hides the banner at first, since only the text's alpha is set and
        // faded.
        banner.Scale = text.Scale = Vector2.Zero;
        banner.Rotation = -10;
        text.Alpha = 0;
        // Each banner scale tween starts when the one before is over: growth until 0.65 s, punch
        // until 0.85 s, shrinking from 1.7 s. The turn ends at 360 degrees, which leaves the
        // banner upright after its tilt of 5.
        return new Sequence()
            .Insert(0, effect.ScaleTo(1, 0.2f).Ease(Ease.OutBack))
            .Insert(0, effect.ShakeRotation(8, 0.2f, 8))
            .Insert(0.15, text.ScaleTo(0.9f, 0.45f).Ease(Ease.OutBack))
            .Insert(0.15, text.FadeTo(1, 0.2f))
            .Insert(0.2, banner.ScaleTo(1.1f, 0.45f).Ease(Ease.OutBack))
            .Insert(0.2, banner.RotateTo(5, 0.2f).Ease(Ease.OutQuint))
            .Insert(0.65, banner.PunchScale(0.3f, 0.2f, 3, 0.7f))
            .Insert(0.85, banner.MoveYTo(0.8f * Units.World, 0.4f).Relative().Ease(Ease.OutQuint))
            .Insert(0.85, text.MoveYTo(0.8f * Units.World, 0.4f).Relative().Ease(Ease.OutQuint))
            .Insert(1.25, banner.RotateTo(360, 0.2f).Ease(Ease.InOutQuad))
            .Insert(1.7, banner.ScaleTo(0.1f, 0.45f).Ease(Ease.InQuint))
            .Insert(1.7, text.ScaleTo(0.1f, 0.45f).Ease(Ease.InQuint))
            .Insert(1.7, text.FadeTo(0, 0.2f));
    }
}

/// <summary>
/// Checks the parameter type once for the flights, so that subclasses only describe the movement in
/// Fly.
/// </summary>
internal abstract class AttractedAnimation : ISlotAnimation
{
    public Sequence GetAnimationSequence(AnimationParams parameters) => parameters is AttractedAnimationParams flight
        ? Fly(flight.Transform, flight)
        : throw new ArgumentException("Invalid parameters for AttractedAnimation");

    /// <summary>
    /// Implementations read Aim while they build the sequence, so a target that moves afterwards
    /// isn't followed.
    /// </summary>
    protected abstract Sequence Fly(SceneObject effect, AttractedAnimationParams flight);
}

/// <summary>Moves a gem or another picture up a little, then quickly to its target.</summary>
internal sealed class ReactiveAttractMoveAnimation : AttractedAnimation
{
    /// <summary>
    /// The lift and the flight both change the position, so the flight starts at 0.5 s, exactly
    /// when the lift ends. The picture arrives at 1 s, still at scale 1.2.
    /// </summary>
    protected override Sequence Fly(SceneObject effect, AttractedAnimationParams flight) => new Sequence()
        .Insert(0, effect.ScaleTo(1.2f, 0.2f).Ease(Ease.OutCubic))
        .Insert(0, effect.MoveYTo(flight.UpMove, 0.5f).Relative().Ease(Ease.OutCubic))
        .Insert(0.5, effect.WorldMoveTo(flight.Aim, 0.5f).Ease(Ease.OutCubic));
}

/// <summary>
/// Pops the picture up, flies it along a curve to its target, and ends with a short bounce in size,
/// 0.84 s in all.
/// </summary>
internal sealed class AttractedArcMoveAnimation : AttractedAnimation
{
    protected override Sequence Fly(SceneObject effect, AttractedAnimationParams flight)
    {
        Vector2 start = effect.WorldPosition;
        Vector2 aim = flight.Aim;
        // The control point lies 35% of the way across and 1.1 world units above the higher end.
        // It pulls the curve without lying on it: between two ends at equal height, the picture is
        // only 0.55 world units above them at half progress.
        var control = new Vector2(start.X + 0.35f * (aim.X - start.X), Math.Max(start.Y, aim.Y) + 1.1f * Units.World);
        return new Sequence()
            .Append(effect.ScaleTo(1, 0.18f).Ease(Ease.OutBack))
            .Append(Tween.Value(0f, 1f, 0.5f, MoveAlongArc).Ease(Ease.Linear))
            .Append(effect.ScaleTo(1.15f, 0.08f).Ease(Ease.OutQuad))
            .Append(effect.ScaleTo(1, 0.08f).Ease(Ease.InQuad));

        // Nested interpolation gives a quadratic Bézier curve: progress 0 is the start, 1 the aim,
        // and 0.5 weighs start, control and aim by 1/4, 1/2 and 1/4.
        void MoveAlongArc(float progress) =>
            effect.WorldPosition = Vector2.Lerp(Vector2.Lerp(start, control, progress), Vector2.Lerp(control, aim, progress), progress);
    }
}

/// <summary>Moves a gem or another picture straight to its target while it shrinks to nothing.</summary>
internal sealed class DirectAttractMoveAnimation : AttractedAnimation
{
    /// <summary>
    /// The opposite easings keep the picture visible for most of the way: after 0.25 s it has
    /// covered 87.5% of the distance but lost only 12.5% of its size.
    /// </summary>
    protected override Sequence Fly(SceneObject effect, AttractedAnimationParams flight) => new Sequence()
        .Insert(0, effect.WorldMoveTo(flight.Aim, 0.5f).Ease(Ease.OutCubic))
        .Insert(0, effect.ScaleTo(0, 0.5f).Ease(Ease.InCubic));
}
