// Pick by pick the win grows until the player takes it or a pick is fatal.
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Game.Tests.Play.Kinds;

public class Ladder : KindMenu
{
    private int _steps;
    private bool _isLost;

    protected override long Worth => _isLost ? 0 : _steps > 0 ? Gems.Win(Bet, Multiplier) : WorthBeforeFirstPick;
    protected virtual long WorthBeforeFirstPick => Stake;

    private float Multiplier => 1 + 0.35f * _steps;

    public override void GoOn()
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

    protected override void Clear() => (_steps, _isLost) = (0, false);

    protected override void ShowFinishMenu() => MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(iconTemplate: null, () => Finish(0), Revive));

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

/// <summary>A video can undo the fatal pick.</summary>
public sealed class SecondChance : Ladder
{
    protected override float FinishMenuShowChance => 0.9f;
}

/// <summary>The first card is seen, so leaving it is no way to get the stake back.</summary>
public sealed class HiLo : Ladder
{
    protected override long WorthBeforeFirstPick => 0;

    protected override Task BeginAsync()
    {
        Promise(0);
        return base.BeginAsync();
    }
}
