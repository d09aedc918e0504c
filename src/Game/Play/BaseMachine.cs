// The bases of the machines: what holds a game's board and plays a round on it.
namespace Orvel.Play;

public abstract class BaseMachine : OrvelBehaviour
{
    private bool _isReadyToUse;

    /// <summary>The board is set up. Each time it becomes so, the menu hears of it.</summary>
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

    /// <summary>A round is under way. The menu goes by it when it prepares the next one.</summary>
    public bool IsRunning { get; set; }

    /// <summary>
    /// The round was broken off and is paid already. What still moves by itself and reports its end has to vanish here, or it
    /// would end in the next round.
    /// </summary>
    public virtual void BreakOff() => IsRunning = false;
}

/// <summary>A game within a game, which reports its end.</summary>
public abstract class BaseMiniGameWithState : OrvelBehaviour
{
    public event Action? OnGameComplete;

    public virtual void CompleteGame() => OnGameComplete?.Invoke();
}
