// Base classes for machines. A machine holds a game's board and plays its rounds.
namespace Orvel.Play;

public abstract class BaseMachine : OrvelBehaviour
{
    private bool _isReadyToUse;

    /// <summary>The board is set up. Raises <see cref="MachineReadyEvent"/> whenever it becomes true.</summary>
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

    /// <summary>The board is still playing a round, so the next one has to wait.</summary>
    public bool IsRunning { get; set; }

    /// <summary>
    /// Called when a round was broken off and paid. Remove whatever is still moving: if it reported its end, it would end the next
    /// round.
    /// </summary>
    public virtual void BreakOff() => IsRunning = false;
}

/// <summary>Base of a mini-game inside another game.</summary>
public abstract class BaseMiniGameWithState : OrvelBehaviour
{
    public event Action? OnGameComplete;

    public virtual void CompleteGame() => OnGameComplete?.Invoke();
}
