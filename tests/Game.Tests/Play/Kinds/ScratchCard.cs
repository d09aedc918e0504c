// Scratch cards, to test paying several rounds from one background task.
namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Hides a drawn multiplier in each round and pays it after a scratch. One background loop,
/// UncoverCardsAsync, serves successive rounds: it waits for _isScratched, pauses, finishes the
/// round and waits again.
/// </summary>
public sealed class ScratchCard : KindMenu
{
    private float? _hidden;
    private bool _isScratched;
    private Task? _cards;

    protected override long Worth => Gems.Win(Bet, _hidden ?? 0);

    public override void MakeNextMove() => _isScratched = _hidden != null;

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("Scratch", MakeNextMove);
    }

    protected override Task BeginAsync()
    {
        _hidden = Draw();
        Promise(Gems.Win(RoundBet, _hidden.Value));
        // Starts a loop only if none is running, as two would both answer one scratch.
        if (_cards is not { IsCompleted: false })
            (_cards = UncoverCardsAsync(RoundToken)).Forget();
        return Task.CompletedTask;
    }

    protected override void Clear()
    {
        _hidden = null;
        _isScratched = false;
    }

    private async Task UncoverCardsAsync(CancellationToken token)
    {
        while (true)
        {
            await Frame.Until(() => _isScratched, token);
            await Frame.Delay(0.4, token);
            // Finish calls Clear, which resets _isScratched and keeps the loop from paying again
            // at once.
            Finish(Gems.Win(RoundBet, _hidden!.Value));
        }
    }
}
