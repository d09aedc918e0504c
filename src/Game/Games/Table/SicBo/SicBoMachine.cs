// Animates a roll whose result is already decided, and reports when all dice lie still.
using Orvel.Play;

namespace Orvel.Games.Table.SicBo;

/// <summary>
/// Carries a roll through its states: Setup and ResetMachine lead to Idle, StartGame to Rolling,
/// and the end of the animation to Completed. The machine doesn't choose the dice; it passes the
/// given values to the animation and tells listeners about each state. After a roll it has to be
/// reset, because StartGame does nothing unless IsReadyToUse is set, which SetState does only for
/// Idle.
/// </summary>
public enum SicBoMachineState { Idle = 0, Rolling = 1, Completed = 2 }

public sealed class SicBoMachine(BaseDiceRoll rollAnimation) : BaseMachine
{
    public event Action<SicBoMachineState>? OnStateChanged;

    /// <summary>The rolled dice from left to right, empty between rounds.</summary>
    public IReadOnlyList<int> DiceValues { get; private set; } = [];

    public SicBoMachineState CurrentState { get; private set; }

    public void Setup(int rollTimeMs, int gapBetweenDicesMs)
    {
        rollAnimation.SetAnimationTime(rollTimeMs / 1000f, gapBetweenDicesMs / 1000f);
        ResetMachine();
    }

    public void ResetMachine()
    {
        rollAnimation.Stop();
        DiceValues = [];
        SetState(SicBoMachineState.Idle);
    }

    public void StartGame(IReadOnlyList<int> diceValues)
    {
        if (!IsReadyToUse)
            return;
        // Stored before the state changes, so that listeners to Rolling can already read the dice.
        DiceValues = [.. diceValues];
        SetState(SicBoMachineState.Rolling);
        rollAnimation.Roll(DiceValues);
    }

    protected override void OnActivated() => rollAnimation.OnRollCompleted += OnRollCompleted;

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        rollAnimation.OnRollCompleted -= OnRollCompleted;
    }

    private void OnRollCompleted() => SetState(SicBoMachineState.Completed);

    private void SetState(SicBoMachineState state)
    {
        // State and flags are updated before the event, so listeners see them in agreement.
        CurrentState = state;
        IsRunning = state == SicBoMachineState.Rolling;
        IsReadyToUse = state == SicBoMachineState.Idle;
        OnStateChanged?.Invoke(state);
    }
}
