// A Blackjack action that fails halfway undoes the steps it has already taken.
using Orvel.Games.Cards.Blackjack;

namespace Orvel.Game.Tests.Games.Cards.Blackjack;

/// <summary>
/// Runs commands through one GameCommandInvoker and reads from `_log` which steps ran, in what
/// order. Step writes its name when it executes and "-" plus its name when it is undone. xUnit
/// creates a new instance for each test, so log and history start out empty.
/// </summary>
public sealed class CommandTests
{
    private readonly List<string> _log = [];
    private readonly GameCommandInvoker _invoker = new();

    [Fact]
    public async Task OnlySuccessfulCommandsCanBeTakenBack()
    {
        Assert.Equal("No commands to undo.", (await _invoker.UndoAsync()).FailureReason);
        Assert.Equal("Command is null.", (await _invoker.ExecuteAsync(null)).FailureReason);
        // CanExecute is asked before the step runs, so "a" never reaches the log. "b" in the next
        // line does run, logs itself and then fails. Neither may enter the history.
        Assert.Equal("Command cannot be executed.", (await _invoker.ExecuteAsync(new Step(this, "a") { Possible = false })).FailureReason);
        Assert.Equal("b broke", (await _invoker.ExecuteAsync(new Step(this, "b") { Breaks = true })).FailureReason);
        Assert.Equal(0, _invoker.HistoryCount);

        await _invoker.ExecuteAsync(new Step(this, "c"));
        await _invoker.ExecuteAsync(new Step(this, "d") { Undoable = false });
        // "d" is on top of the history and can't be undone, so the undo stops there: "c" below it
        // isn't touched and both stay counted.
        Assert.Equal("Command cannot be undone.", (await _invoker.UndoAsync()).FailureReason);
        Assert.Equal(2, _invoker.HistoryCount);
        Assert.Equal(["b", "c", "d"], _log);
    }

    [Fact]
    public async Task ASecondCommandIsRefusedWhileOneRuns()
    {
        var gate = new TaskCompletionSource();
        // Not awaited here, because the step waits for `gate` and the test itself opens it further
        // down. Until then the invoker is busy, without any real delay.
        Task<GameCommandResult> first = _invoker.ExecuteAsync(new Step(this, "slow") { Gate = gate.Task });
        Assert.Equal("Another command is being processed.", (await _invoker.ExecuteAsync(new Step(this, "eager"))).FailureReason);
        Assert.Equal("Another command is being processed.", (await _invoker.UndoAsync()).FailureReason);

        // The round can end before its command does. The next round's history must not contain that command.
        _invoker.ClearHistory();
        gate.SetResult();
        Assert.True((await first).Success);
        Assert.Equal(0, _invoker.HistoryCount);
        Assert.False(_invoker.IsProcessing);
    }

    [Fact]
    public async Task ACompositeIsAllOrNothing()
    {
        var broken = new CompositeGameCommand(
        [
            new Step(this, "a"),
            new Step(this, "b") { Undoable = false },
            new Step(this, "c") { Breaks = true },
            new Step(this, "d"),
        ]);
        // "c" fails, so the finished steps are undone from the last to the first. "b" is passed
        // over because it can't be undone, "c" itself isn't undone, and "d" never starts.
        Assert.Equal("Composite command failed: c broke", (await _invoker.ExecuteAsync(broken)).FailureReason);
        Assert.Equal(["a", "b", "c", "-a"], _log);

        _log.Clear();
        // The same instance stands twice in the list, so it must also be undone twice, once for
        // each run.
        var twice = new Step(this, "a");
        await _invoker.ExecuteAsync(new CompositeGameCommand([twice, new Step(this, "b"), twice]));
        Assert.True((await _invoker.UndoAsync()).Success);
        Assert.Equal(["a", "b", "a", "-a", "-b", "-a"], _log);
        Assert.False(_invoker.CanUndo);
    }

    private sealed class Step(CommandTests test, string name) : GameCommandBase
    {
        public bool Possible { get; init; } = true;
        public bool Undoable { get; init; } = true;
        public bool Breaks { get; init; }
        public Task Gate { get; init; } = Task.CompletedTask;

        public override bool CanExecute => Possible;
        public override bool CanUndo => Undoable;

        protected override async Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
        {
            // Logged before the wait and before the result, so that a step which hangs or fails
            // still leaves its trace.
            test._log.Add(name);
            await Gate;
            return Breaks ? GameCommandResult.Fail(name + " broke") : GameCommandResult.Ok();
        }

        protected override Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken)
        {
            test._log.Add("-" + name);
            return Task.FromResult(GameCommandResult.Ok());
        }
    }
}
