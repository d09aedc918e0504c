// Base classes for machines, which show a game's board and animate its rounds.
namespace Orvel.Play;

public abstract class BaseMachine : OrvelBehaviour
{
    private bool _isReadyToUse;

    /// <summary>True once the board is set up. Raises <see cref="MachineReadyEvent"/> each time it becomes true.</summary>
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

    /// <summary>True while the board plays a round. The next round can't start before this is false.</summary>
    public bool IsRunning { get; set; }

    /// <summary>
    /// Called after a round was interrupted and paid. Overrides must stop all animations, because an animation that completes later would end
    /// the next round.
    /// </summary>
    public virtual void BreakOff() => IsRunning = false;
}

/// <summary>Base of a mini-game that is played inside another game.</summary>
public abstract class BaseMiniGameWithState : OrvelBehaviour
{
    public event Action? OnGameComplete;

    public virtual void CompleteGame() => OnGameComplete?.Invoke();
}
