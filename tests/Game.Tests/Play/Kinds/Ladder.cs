// A test game with a ladder: each pick raises the win or loses everything.
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Lets the player climb a ladder, where each pick either raises the multiplier or loses
/// everything, until the win is taken. Pick and Take both go through ContinueRound, and Clear
/// resets _steps and _isLost for the next round. A losing pick opens the finish menu if it can; its
/// answers are Finish(0) or Revive. SecondChance sets the chance of that menu, and HiLo changes
/// what a round is worth before the first pick.
/// </summary>
public class Ladder : KindMenu
{
    private int _steps;
    private bool _isLost;

    protected override long Worth => (_isLost, _steps) switch
    {
        (true, _) => 0,
        (_, > 0) => Gems.Win(Bet, Multiplier),
        _ => WorthBeforeFirstPick,
    };

    protected virtual long WorthBeforeFirstPick => Stake;

    /// <summary>
    /// Two steps give 1 + 0.35 * 2 = 1.7.
    /// </summary>
    private float Multiplier => 1 + 0.35f * _steps;

    public override void MakeNextMove()
    {
        if (_steps > 0)
            Take();
        else
            Pick();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("Pick", Pick);
        AddButton("Pick another", Pick);
        AddButton("Take", Take);
    }

    protected override Task BeginAsync() => ShowAsync(0.3);

    protected override void Clear()
    {
        _steps = 0;
        _isLost = false;
    }

    protected override void ShowFinishMenu() =>
        MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(iconTemplate: null, () => Finish(0), Revive));

    private void Pick()
    {
        if (!_isLost)
            ContinueRound(PickAsync);
    }

    private void Take()
    {
        if (_steps > 0 && !_isLost)
            ContinueRound(TakeAsync);
    }

    private async Task PickAsync()
    {
        _isLost = Draw() == 0;
        // A losing pick counts as a step too, so a revived third pick continues at 2.05, not 1.7.
        _steps++;
        Promise(_isLost ? 0 : Gems.Win(RoundBet, Multiplier));
        await ShowAsync(0.4);
        if (_isLost && !TryToShowFinishMenu())
            Finish(0);
    }

    private async Task TakeAsync()
    {
        await ShowAsync(0.3);
        Finish(Gems.Win(RoundBet, Multiplier));
    }

    private void Revive()
    {
        Assert.True(_isLost, "An answer came twice, or for a round that is over.");
        _isLost = false;
        Promise(Gems.Win(RoundBet, Multiplier));
        ContinueRound(() => ShowAsync(0.5));
    }
}

/// <summary>A ladder in which a video can undo the losing pick.</summary>
public sealed class SecondChance : Ladder
{
    protected override float FinishMenuShowChance => 0.9f;
}

/// <summary>Returns no stake if interrupted, or players would quit whenever the first card is bad.</summary>
public sealed class HiLo : Ladder
{
    /// <summary>
    /// Matches the Promise(0) in BeginAsync; Worth rises above 0 only through a winning pick.
    /// </summary>
    protected override long WorthBeforeFirstPick => 0;

    protected override Task BeginAsync()
    {
        Promise(0);
        return base.BeginAsync();
    }
}
