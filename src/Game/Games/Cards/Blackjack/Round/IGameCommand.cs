// An action of a round. All but card swaps can be undone, for example if dealing fails.
namespace Orvel.Games.Cards.Blackjack;

public interface IGameCommand
{
    bool CanExecute { get; }
    bool CanUndo { get; }
    Task<GameCommandResult> ExecuteAsync(CancellationToken cancellationToken = default);
    Task<GameCommandResult> UndoAsync(CancellationToken cancellationToken = default);
}

/// <summary>The result of a command, with the reason if it was refused or failed.</summary>
public readonly record struct GameCommandResult(bool Success, string? FailureReason)
{
    public static GameCommandResult Ok() => new(true, null);

    public static GameCommandResult Fail(string? reason) => new(false, reason);
}

public abstract class GameCommandBase : IGameCommand
{
    public virtual bool CanExecute => true;
    public virtual bool CanUndo => true;

    public virtual Task<GameCommandResult> ExecuteAsync(CancellationToken cancellationToken = default) => OnExecuteAsync(cancellationToken);

    public virtual Task<GameCommandResult> UndoAsync(CancellationToken cancellationToken = default) =>
        CanUndo ? OnUndoAsync(cancellationToken) : Task.FromResult(GameCommandResult.Fail("Command cannot be undone."));

    protected abstract Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken);

    protected abstract Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken);
}
