// Runs one command at a time and keeps the successful ones, so the last can be undone.
namespace Orvel.Games.Cards.Blackjack;

public interface IGameCommandInvoker
{
    bool IsProcessing { get; }
    bool CanUndo { get; }
    int HistoryCount { get; }
    Task<GameCommandResult> ExecuteAsync(IGameCommand? command, CancellationToken cancellationToken = default);
    Task<GameCommandResult> UndoAsync(CancellationToken cancellationToken = default);
    void ClearHistory();
}

public sealed class GameCommandInvoker : IGameCommandInvoker
{
    private readonly GameCommandHistory _history = new();

    public bool IsProcessing { get; private set; }
    public bool CanUndo => !IsProcessing && _history.CanUndo;
    public int HistoryCount => _history.Count;

    public Task<GameCommandResult> ExecuteAsync(IGameCommand? command, CancellationToken cancellationToken = default)
    {
        if (IsProcessing)
            return Refuse("Another command is being processed.");
        if (command == null)
            return Refuse("Command is null.");
        if (!command.CanExecute)
            return Refuse("Command cannot be executed.");
        return ProcessAsync(() => command.ExecuteAsync(cancellationToken), () => _history.Push(command));
    }

    public Task<GameCommandResult> UndoAsync(CancellationToken cancellationToken = default)
    {
        if (IsProcessing)
            return Refuse("Another command is being processed.");
        if (!_history.CanUndo)
            return Refuse("No commands to undo.");
        IGameCommand command = _history.Peek();
        if (!command.CanUndo)
            return Refuse("Command cannot be undone.");
        return ProcessAsync(() => command.UndoAsync(cancellationToken), () => _history.Pop());
    }

    public void ClearHistory() => _history.Clear();

    private static Task<GameCommandResult> Refuse(string reason) => Task.FromResult(GameCommandResult.Fail(reason));

    private async Task<GameCommandResult> ProcessAsync(Func<Task<GameCommandResult>> run, Action updateHistory)
    {
        int generation = _history.Generation;
        IsProcessing = true;
        try
        {
            GameCommandResult result = await run();
            // If the history was cleared while the command ran, the command no longer belongs in it.
            if (result.Success && generation == _history.Generation)
                updateHistory();
            return result;
        }
        finally
        {
            IsProcessing = false;
        }
    }
}

/// <summary>Executed commands, kept so that the latest one can be undone.</summary>
public sealed class GameCommandHistory
{
    private readonly Stack<IGameCommand> _commands = new();

    public int Count => _commands.Count;
    public bool CanUndo => Count > 0;

    /// <summary>Counts how often the history was cleared, so that a running command can notice it.</summary>
    public int Generation { get; private set; }

    public void Push(IGameCommand command) => _commands.Push(command);

    public IGameCommand Peek() => _commands.Peek();

    public IGameCommand Pop() => _commands.Pop();

    public void Clear()
    {
        _commands.Clear();
        Generation++;
    }
}
