// Base class of animation components, which can be chained to play as a single sequence.
namespace Orvel.Ui;

public enum AdditionType
{
    /// <summary>Starts together with the previous animation in the chain.</summary>
    Join = 0,

    /// <summary>Starts after all previous animations in the chain have ended.</summary>
    Append = 1,
}

public sealed record AnimationFlowItem(AdditionType AdditionType, BaseAnimation Animation);

public abstract class BaseAnimation : Component
{
    public float Duration { get; init; }
    public float Delay { get; init; }
    public Ease Ease { get; init; } = Ease.Linear;

    /// <summary>A custom curve, used instead of <see cref="Ease"/>.</summary>
    public Curve? Curve { get; init; }

    public AnimationFlowItem[] FlowItems { get; init; } = [];

    public Action? OnPlay { get; set; }
    public Action? OnComplete { get; set; }

    /// <summary>Completes, and calls OnComplete, when the animation ends or is cancelled. Throws if the token is cancelled already.</summary>
    public async Task Play(CancellationToken token)
    {
        OnPlay?.Invoke();
        token.ThrowIfCancellationRequested();
        Sequence all = CombineAnimations();
        using (token.Register(() => all.Kill()))
            await all;
        OnComplete?.Invoke();
    }

    public void Play() => Play(Lifetime).Forget(ToString());

    public Sequence CombineAnimations()
    {
        Sequence all = CreateSequence();
        foreach (AnimationFlowItem item in FlowItems)
        {
            Sequence next = item.Animation.CombineAnimations();
            if (item.AdditionType == AdditionType.Append)
                all.Append(next);
            else
                all.Join(next);
        }
        return all;
    }

    protected abstract Sequence CreateSequence();

    /// <summary>Wraps one tween in a sequence, with this component's ease and delay.</summary>
    protected Sequence Single(Tween tween)
    {
        tween = Curve != null ? tween.Ease(Curve) : tween.Ease(Ease);
        return new Sequence().Append(tween.Delay(Delay));
    }
}
