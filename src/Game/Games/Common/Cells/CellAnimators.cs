// How the look of a cell gets from one state into the next.
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Games.Common.Cells;

public abstract class BaseCellAnimator : OrvelBehaviour
{
    /// <summary>Plays the way into the cell's current state, and calls <paramref name="playSound"/> where that is to be heard.</summary>
    public abstract Task PlayAnimation(Cell cell, Action<Cell> playSound);

    /// <summary>Stops what moves and puts every part back: a round can be broken off at any moment.</summary>
    public abstract void ResetAnimator();
}

public sealed record AnimationByState(BaseAnimation Animation, Cell.State State);

/// <summary>Plays the animation that is named for a state, in silence.</summary>
public class CustomAnimationCellAnimator : BaseCellAnimator
{
    public IReadOnlyList<AnimationByState> Animations { get; init; } = [];

    public override Task PlayAnimation(Cell cell, Action<Cell> playSound) =>
        Animations.FirstOrDefault(one => one.State == cell.CurrentState)?.Animation.Play(Lifetime) ?? Task.CompletedTask;

    public override void ResetAnimator() { }
}

/// <summary>For a look with a face: it is happy with the player's gem, and laughs at his miss.</summary>
public sealed class ThimbleCellAnimator : CustomAnimationCellAnimator
{
    public const string Happy = "happy", Laugh = "laugh", Idle = "idle";

    public required PoseAnimator Animator { get; init; }

    /// <summary>What is seen of the player's own pick only.</summary>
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
