// Moves an object between several prepared positions and sizes.
using Orvel.Ui.Layout;

namespace Orvel.Ui.Widgets;

public sealed class RectStater : OrvelBehaviour
{
    /// <summary>The rect to move, by default this component's own object.</summary>
    public SceneObject? TargetRect { get; init; }

    public required IReadOnlyList<SceneObject> States { get; init; }
    public Ease AnimationEase { get; init; } = Ease.OutCubic;
    public float AnimationDuration { get; init; } = 0.2f;

    private SceneObject Target => TargetRect ?? Object;

    /// <summary>Returns the animation, or null if the object moved at once.</summary>
    /// <param name="onComplete">Not called if another layout is set before the animation ends.</param>
    public Tween? SetState(int index, Action? onComplete = null, bool isImmediate = false, float duration = -1, Ease? ease = null)
    {
        if (!IsValid(index))
            return null;
        if (!isImmediate)
            return Target.PasteValuesFrom(States[index], duration < 0 ? AnimationDuration : duration, ease ?? AnimationEase).Done(onComplete ?? Nothing);
        Tween.Kill(Target);
        Target.PasteValuesFrom(States[index]);
        onComplete?.Invoke();
        return null;
    }

    public void SetState(int index, Action? onComplete, float duration, Curve easeCurve)
    {
        if (IsValid(index))
            Target.PasteValuesFrom(States[index], duration < 0 ? AnimationDuration : duration, easeCurve).Done(onComplete ?? Nothing);
    }

    private static void Nothing() { }

    private bool IsValid(int index)
    {
        if (index >= 0 && index < States.Count)
            return true;
        Log.Error($"Invalid state index: {index}");
        return false;
    }
}
