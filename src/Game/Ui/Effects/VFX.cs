// A short effect over the game. It is set up, played, and waits hidden in its spawner's pool until it is needed again.
using Orvel.App.Models;

namespace Orvel.Ui.Effects;

public interface IVFX
{
    bool IsPlaying { get; }

    event Action? OnComplete;

    void Play();
}

public abstract class VFX : OrvelBehaviour, IVFX
{
    private Sequence? _sequence;

    public bool IsPlaying { get; private set; }

    /// <summary>A play has ended, at its end or before.</summary>
    public event Action? OnComplete;

    /// <summary>Plays what was set up. One that is still playing comes to its end first.</summary>
    public void Play()
    {
        HideAndComplete();
        Object.Active = true;
        IsPlaying = true;
        _sequence = CreateSequence()?.For(this).Done(HideAndComplete);
        if (_sequence == null)
            HideAndComplete();
    }

    /// <summary>Ends at once what still plays, with what it was set up for; each setup begins with it.</summary>
    public void HideAndComplete()
    {
        if (!IsPlaying)
            return;
        _sequence?.Kill();
        IsPlaying = false;
        Object.Active = false;
        Complete();
    }

    /// <summary>Brings everything into its first state and tells how it moves from there; null when there is nothing to see.</summary>
    protected abstract Sequence? CreateSequence();

    protected virtual void Complete() => OnComplete?.Invoke();

    protected Sequence? Animate(EffectType effectType, AnimationParams parameters)
    {
        Object.WorldPosition = parameters.StartWorldPosition;
        Object.Scale = new Vector2(parameters.StartScale);
        return WinAnimationFactory.Create(effectType)?.GetAnimationSequence(parameters);
    }

    protected override void OnDeactivated() => HideAndComplete();
}
