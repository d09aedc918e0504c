// Runs several commands as one, and undoes the earlier ones if one fails.
namespace Orvel.Games.Cards.Blackjack;

public sealed class CompositeGameCommand(IReadOnlyList<IGameCommand> commands) : GameCommandBase
{
    /// <summary>
    /// The commands that succeeded, in order. Kept after execution because the undo works back
    /// through them.
    /// </summary>
    private readonly List<IGameCommand> _executedCommands = [];

    /// <summary>
    /// Tests all commands against the state before the first one runs, so one that needs an earlier
    /// one's effect makes this false.
    /// </summary>
    public override bool CanExecute => commands.All(static command => command.CanExecute);

    protected override async Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
    {
        _executedCommands.Clear();
        foreach (IGameCommand command in commands)
        {
            GameCommandResult result = await command.ExecuteAsync(cancellationToken);
            if (!result.Success)
            {
                // The failed command isn't in the list, so it isn't undone: if A and B succeed and
                // C fails, B is undone, then A.
                await RollbackExecutedAsync(cancellationToken);
                return GameCommandResult.Fail("Composite command failed: " + result.FailureReason);
            }
            _executedCommands.Add(command);
        }
        return GameCommandResult.Ok();
    }

    protected override async Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken)
    {
        while (_executedCommands.Count > 0)
        {
            IGameCommand last = _executedCommands[^1];
            if (!last.CanUndo)
                return GameCommandResult.Fail("Composite undo failed.");
            GameCommandResult result = await last.UndoAsync(cancellationToken);
            if (!result.Success)
                return GameCommandResult.Fail("Composite undo failed: " + result.FailureReason);
            // Removed only after its undo succeeded, so a failed undo can be retried from the same
            // command.
            _executedCommands.RemoveAt(_executedCommands.Count - 1);
        }
        return GameCommandResult.Ok();
    }

    private async Task RollbackExecutedAsync(CancellationToken cancellationToken)
    {
        // Unlike `OnUndoAsync`, this skips commands that can't be undone and carries on with the
        // earlier ones.
        for (int i = _executedCommands.Count - 1; i >= 0; i--)
            if (_executedCommands[i].CanUndo)
                await _executedCommands[i].UndoAsync(cancellationToken);
        _executedCommands.Clear();
    }
}
