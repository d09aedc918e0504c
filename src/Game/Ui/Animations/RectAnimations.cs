// The building blocks of screen transitions: fading, scaling and rotating an object.
namespace Orvel.Ui.Animations;

public sealed class FadeAnimation : BaseAnimation
{
    /// <summary>The object to fade; this component's own if not set.</summary>
    public SceneObject? Target { get; init; }

    public float FromOpacity { get; init; }
    public float ToOpacity { get; init; } = 1;

    protected override Sequence CreateSequence()
    {
        SceneObject target = Target ?? Object;
        target.Alpha = FromOpacity;
        return Single(target.FadeTo(ToOpacity, Duration));
    }
}

public abstract class BaseRectAnimation : BaseAnimation
{
    private SceneObject? _target;
    private Vector2? _original;

    /// <summary>The object to animate; this component's own if not set.</summary>
    public SceneObject TargetRect { get => _target ?? Object; init => _target = value; }

    /// <summary>The target's resting position, recorded before the first animation moves it.</summary>
    public Vector2 OriginalAnchoredPosition => _original ??= TargetRect.Position;

    /// <summary>Number of times the animation plays; -1 repeats it forever.</summary>
    public int Loop { get; init; } = 1;

    public LoopMode LoopType { get; init; } = LoopMode.Incremental;

    protected override void OnCreated() => _original ??= TargetRect.Position;

    // Loops the whole sequence, because a sequence can't contain an endless tween.
    protected Sequence Looped(Tween tween) => Single(tween).Loops(Loop, LoopType);
}

public class ScaleAnimation : BaseRectAnimation
{
    public Vector2 From { get; init; } = Vector2.Zero;
    public Vector2 To { get; init; } = Vector2.One;

    protected override Sequence CreateSequence()
    {
        TargetRect.Scale = From;
        return Looped(TargetRect.ScaleTo(To, Duration));
    }
}

public sealed class LoopedScaleAnimation : ScaleAnimation
{
    public LoopedScaleAnimation() => Loop = -1;
}

/// <summary>Rotates between two angles in degrees; 0 to 720 makes two full turns.</summary>
public class RotateAnimation : BaseRectAnimation
{
    public float From { get; init; }
    public float To { get; init; }

    protected override Sequence CreateSequence()
    {
        TargetRect.Rotation = From;
        return Looped(TargetRect.RotateTo(To, Duration));
    }
}

public sealed class LoopedRotateAnimation : RotateAnimation
{
    private CancellationTokenSource? _playing;

    public LoopedRotateAnimation() => Loop = -1;

    /// <summary>Starts the rotation whenever the object is activated, without a call to Play.</summary>
    public bool PlayOnEnable { get; init; }

    protected override void OnActivated()
    {
        if (!PlayOnEnable)
            return;
        _playing = new CancellationTokenSource();
        Play(_playing.Token).Forget(ToString());
    }

    protected override void OnDeactivated() => _playing?.Cancel();
}
