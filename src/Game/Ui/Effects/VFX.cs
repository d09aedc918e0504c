// A short effect over the game. It is set up, played, and waits hidden in its spawner's pool until it is needed again.
namespace Orvel.Ui.Effects;

public abstract class VFX : OrvelBehaviour
{
    private Sequence? _sequence;
    private Action? _completed;

    public bool IsPlaying { get; private set; }

    /// <summary>Plays what was set up. One that is still playing comes to its end first.</summary>
    public void Play()
    {
        Finish();
        Object.Active = true;
        IsPlaying = true;
        _sequence = CreateSequence().For(this).Done(HideAndComplete);
    }

    /// <summary>Ends at once what still plays, with what it was set up for; each setup begins with it.</summary>
    protected void Finish()
    {
        _sequence?.Kill();
        if (IsPlaying)
            HideAndComplete();
    }

    /// <summary>Hears the end of the next play.</summary>
    protected void WhenCompleted(Action? action) => _completed = action;

    /// <summary>Brings everything into its first state and tells how it moves from there.</summary>
    protected abstract Sequence CreateSequence();

    protected override void OnDeactivated() => Finish();

    private void HideAndComplete()
    {
        IsPlaying = false;
        Object.Active = false;
        Action? completed = _completed;
        _completed = null;
        completed?.Invoke();
    }
}
