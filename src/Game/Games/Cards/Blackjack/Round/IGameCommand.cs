// One action of a round that can be run and, as a rule, taken back.
namespace Orvel.Games.Cards.Blackjack;

public interface IGameCommand
{
    bool CanExecute { get; }
    bool CanUndo { get; }
    Task<GameCommandResult> ExecuteAsync(CancellationToken cancellationToken = default);
    Task<GameCommandResult> UndoAsync(CancellationToken cancellationToken = default);
}

/// <summary>What became of a command; refusals and failures are values, not exceptions.</summary>
public readonly record struct GameCommandResult(bool Success, string? FailureReason)
{
    public static GameCommandResult Ok() => new(true, null);

    public static GameCommandResult Fail(string? reason) => new(false, reason);
}

/// <summary>The base of the commands: they fill in the two steps.</summary>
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
