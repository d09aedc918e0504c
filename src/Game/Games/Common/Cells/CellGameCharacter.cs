// Shows one cell of a board, for example as a cup or stone.
using Orvel.Engine.Sound;
using Orvel.Ui.Stating;

namespace Orvel.Games.Common.Cells;

public sealed class CellGameCharacter : BaseCharacter
{
    private int _changes;

    public required Button Button { get; init; }
    public required BaseCellAnimator Animator { get; init; }

    /// <summary>Picture of the gem, visible only if the cell's result is a gem.</summary>
    public required SceneObject GemIcon { get; init; }

    public StateBy<Cell.Result> ResultState { get; init; } = [];
    public StateBy<Cell.State> CellState { get; init; } = [];
    public Clip? PositiveResultSound { get; init; }
    public Clip? NegativeResultSound { get; init; }
    public Clip? HiddenSound { get; init; }

    /// <summary>Animates the cup or stone that shows this cell, then switches it to the new state.</summary>
    public async Task SetState(Cell cell)
    {
        Cell.State state = cell.CurrentState;
        int change = ++_changes;
        await Animator.PlayAnimation(cell, PlayStateSound);
        // If the state has changed again during the animation, don't apply the outdated one.
        if (change == _changes && IsAlive)
            CellState.State = state;
    }

    public void SetStateImmediately(Cell.State state)
    {
        _changes++;
        CellState.State = state;
    }

    public void SetResultState(Cell.Result result)
    {
        ResultState.State = result;
        GemIcon.Active = result == Cell.Result.Gem;
    }

    public void ResetAnimator() => Animator.ResetAnimator();

    private void PlayStateSound(Cell cell)
    {
        bool isOwnPick = cell is { CurrentState: Cell.State.Revealed, IsRevealedByUser: true };
        Clip? resultSound = cell.IsPositiveResult() ? PositiveResultSound : NegativeResultSound;
        if (isOwnPick && resultSound != null)
            Sounds.Play(resultSound);
        else if (cell.CurrentState == Cell.State.Hidden && HiddenSound != null)
            Sounds.Play(HiddenSound, volume: 0.4f);
    }
}
