// Base classes for machines, which show a game's board and animate its rounds.
namespace Orvel.Play;

public abstract class BaseMachine : OrvelBehaviour
{
    private bool _isReadyToUse;

    /// <summary>True once the board is set up; setting it to true raises <see cref="MachineReadyEvent"/>.</summary>
    public bool IsReadyToUse
    {
        get => _isReadyToUse;
        set
        {
            if (_isReadyToUse == value)
                return;
            _isReadyToUse = value;
            if (value)
                new MachineReadyEvent().Raise();
        }
    }

    /// <summary>True while the board plays a round; the next round can't start before it has ended.</summary>
    public bool IsRunning { get; set; }

    /// <summary>Stops the round; overrides must also stop all animations, so that a late one doesn't end the next round.</summary>
    public virtual void BreakOff() => IsRunning = false;
}

/// <summary>Despite its name, not a whole game: base for a part such as Plinko's falling chips.</summary>
public abstract class BaseMiniGameWithState : OrvelBehaviour
{
    public event Action? OnGameComplete;

    public virtual void CompleteGame() => OnGameComplete?.Invoke();
}
