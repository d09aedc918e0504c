// Animates a spin whose winning pocket is already decided.
using Orvel.Play;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Table.Roulette;

/// <summary>Phases of a round. The bet table slides down for InGame, partly up for Result, then back.</summary>
public enum RouletteBetTableState { ReadyToPlay = 0, InGame = 1, Result = 2, ResultMenu = 3 }

public sealed class RouletteMachine : BaseMachine
{
    private const float ResultHoldSeconds = 0.7f;

    public required RouletteWheelView Wheel { get; init; }
    public required RouletteBallView Ball { get; init; }
    public required RouletteStage Stage { get; init; }
    public required BetTable Table { get; init; }
    public required Croupier Croupier { get; init; }
    public required Placard Placard { get; init; }
    public required RectStater TableRectState { get; init; }

    /// <summary>Positions of the croupier, the figure in the background, who moves aside a little while the ball rolls.</summary>
    public required RectStater BackgroundRectState { get; init; }

    /// <summary>Raised when the ball has landed and the table is back in view.</summary>
    public event Action? OnSpinCompleted;

    /// <summary>The winning pocket, or -1 between spins.</summary>
    public int WinningNumber { get; private set; } = -1;

    public void Setup(int spinTimeMs)
    {
        Ball.RollDuration = spinTimeMs / 1000f;
        Reset();
    }

    public void Reset()
    {
        StopSpinSound();
        WinningNumber = -1;
        Wheel.StartIdle();
        Ball.Rest();
        SetTableState(RouletteBetTableState.ReadyToPlay);
        Stage.SnapToIdle();
        Table.HideResult();
        Croupier.Act(Croupier.Idle);
        IsRunning = false;
        IsReadyToUse = true;
    }

    public async Task StartGame(int winningNumber, CancellationToken token)
    {
        WinningNumber = winningNumber;
        IsRunning = true;
        IsReadyToUse = false;
        Wheel.StartSpin();
        _ = SetTableState(RouletteBetTableState.InGame);
        _ = Stage.ShowInGame();
        Croupier.Act(Croupier.Throw);
        Placard.Say("ROULETTE.NO_MORE_BETS");
        Sounds.Loop(RouletteSounds.Spin, volume: 0.5f);
        await Ball.RollAsync(winningNumber, token);

        StopSpinSound();
        Sounds.Play(RouletteSounds.Land);
        Stage.Celebrate();
        Placard.ShowNumber(winningNumber);
        Table.Mark(winningNumber);
        await Frame.Delay(ResultHoldSeconds, token);

        Wheel.StartIdle();
        await Task.WhenAll(SetTableState(RouletteBetTableState.Result).Wait(token), Stage.ShowIdle().Wait(token));
        IsRunning = false;
        IsReadyToUse = true;
        OnSpinCompleted?.Invoke();
    }

    public Tween SetTableState(RouletteBetTableState state)
    {
        BackgroundRectState.SetState((int)state);
        return TableRectState.SetState((int)state)!;
    }

    private static void StopSpinSound() => Sounds.Stop(RouletteSounds.Spin);
}
