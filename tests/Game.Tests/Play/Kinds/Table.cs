// A test game in which chips can be taken back until the round starts.
namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Lets chips be placed and taken back while betting is open, then closes the table, draws an
/// outcome and pays it on the whole stake. _isClosed blocks Place, TakeBack and MakeNextMove from
/// the start of BeginAsync until Clear. Worth equals the stake until _outcome is drawn, so a round
/// interrupted before that is expected to return it.
/// </summary>
public sealed class Table : KindMenu
{
    private bool _isClosed;
    private float? _outcome;

    protected override bool IsMultiBetGame => true;
    protected override long Worth => _outcome is { } outcome ? Gems.Win(Stake, outcome) : Stake;

    public override void MakeNextMove()
    {
        if (!_isClosed)
            Refund();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("Red", Place);
        AddButton("Black", Place);
        AddButton("Undo", TakeBack);
        AddButton("Stop and bet again", () => Sometimes(0.4, Refund));
    }

    protected override async Task BeginAsync()
    {
        _isClosed = Machine.IsRunning = true;
        await ShowAsync(0.3);
        _outcome = Draw();
        long win = Gems.Win(RoundBet, _outcome.Value);
        Promise(win);
        await ShowAsync(1);
        Machine.IsRunning = false;
        Finish(win);
    }

    protected override void Clear()
    {
        _isClosed = false;
        _outcome = null;
    }

    private void Place()
    {
        if (!_isClosed && SpendCurrency())
            UpdateGameState(true);
    }

    private void TakeBack()
    {
        if (_isClosed || Stake == 0)
            return;
        // Lowering Stake inside KeepGemsDuring leaves the returned chip in the expected gems;
        // otherwise the next audit would subtract it.
        KeepGemsDuring(() => Stake -= CurrentBet);
        SettleStake(CurrentBet, CurrentBet);
    }
}
