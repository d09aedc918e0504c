// Base class of short effects over the game, reused from a pool.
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

    /// <summary>Raised when the effect ends, whether it played to the end or was cut short.</summary>
    public event Action? OnComplete;

    /// <summary>Plays the effect; a previous run that is still playing is completed first.</summary>
    public void Play()
    {
        HideAndComplete();
        Object.Active = true;
        IsPlaying = true;
        _sequence = CreateSequence()?.For(this).Done(HideAndComplete);
        if (_sequence == null)
            HideAndComplete();
    }

    /// <summary>Ends a playing effect at once and calls its callbacks.</summary>
    public void HideAndComplete()
    {
        if (!IsPlaying)
            return;
        _sequence?.Kill();
        IsPlaying = false;
        Object.Active = false;
        Complete();
    }

    /// <summary>Builds the animation, or returns null if there is nothing to show.</summary>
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
