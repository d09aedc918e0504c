// Animations of a cell when its state changes.
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Games.Common.Cells;

public abstract class BaseCellAnimator : OrvelBehaviour
{
    /// <summary>Animates the cell's new state, and calls <paramref name="playSound"/> at the right moment.</summary>
    public abstract Task PlayAnimation(Cell cell, Action<Cell> playSound);

    /// <summary>Stops the animation and resets everything it has changed.</summary>
    public abstract void ResetAnimator();
}

public sealed record AnimationByState(BaseAnimation Animation, Cell.State State);

/// <summary>Plays the animation configured for the cell's new state, without sound.</summary>
public class CustomAnimationCellAnimator : BaseCellAnimator
{
    public IReadOnlyList<AnimationByState> Animations { get; init; } = [];

    public override Task PlayAnimation(Cell cell, Action<Cell> playSound) =>
        Animations.FirstOrDefault(entry => entry.State == cell.CurrentState)?.Animation.Play(Lifetime) ?? Task.CompletedTask;

    public override void ResetAnimator() { }
}

/// <summary>A cup's face in the thimble game: happy when the player wins, mocking when they lose.</summary>
public sealed class ThimbleCellAnimator : CustomAnimationCellAnimator
{
    public const string Happy = "happy", Laugh = "laugh", Idle = "idle";

    public required PoseAnimator Animator { get; init; }

    /// <summary>Objects that appear in a cell that the player opens, depending on its result.</summary>
    public StateBy<Cell.Result> StateBy { get; init; } = [];

    public override Task PlayAnimation(Cell cell, Action<Cell> playSound)
    {
        playSound(cell);
        if (cell is { CurrentState: Cell.State.Revealed, IsRevealedByUser: true })
            Animator.SetTrigger(cell.IsPositiveResult() ? Happy : Laugh);
        else if (cell.CurrentState != Cell.State.Inactive)
            Animator.SetTrigger(Idle);
        StateBy.State = cell.IsRevealedByUser ? cell.CellResult : Cell.Result.None;
        return base.PlayAnimation(cell, playSound);
    }
}
