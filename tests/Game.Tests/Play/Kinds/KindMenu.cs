// Base of the small test games, one for each kind of round.
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>Each test game calculates the player's gems separately, to expose wrong payments.</summary>
public abstract class KindMenu : CoinMenu, IAuditedGame
{
    protected const long FreeBet = 70;

    private long _booked;
    private int _buttons;

    public RandomPlayer Book { get; init; } = null!;

    public bool IsAtRest => !IsGameRunning && OpenWagers.Count == 0;

    /// <summary>The round's bet, tracked independently of the game's own <c>RoundBet</c>.</summary>
    protected long Bet { get; private set; }

    /// <summary>All gems staked in the open round, recorded by the test to expose wrong payments.</summary>
    protected long Stake { get; set; }

    /// <summary>Gems the player could take now without further luck. 0 between rounds.</summary>
    protected abstract long Worth { get; }

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => 2;
    protected override float ReclaimMultiplier => 0.5f;

    public void Audit()
    {
        Book.Expected += Worth - _booked;
        _booked = Worth;
    }

    public virtual bool MayLagBy(long gems) => false;

    public virtual void MakeNextMove() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        Book.Game = this;
        Subscribe<PlayEvent>(play => AddStake(Bet = play.BetAmount));
        AddButton("Free", () => Sometimes(0.15, () => new RewardedPlayEarnedEvent(FreeBet).Raise()));
        AddButton("Break", () => Sometimes(0.15, CancelRound));
    }

    protected sealed override Task PlayRoundAsync()
    {
        Book.Rounds++;
        if (IsPlayedWithRewardedAds)
        {
            Assert.True(AllowsParallelPlays || Stake == 0, "A free round took over a paid one.");
            Bet = FreeBet;
        }
        return BeginAsync();
    }

    /// <summary>Starts a round, after its bet has been recorded.</summary>
    protected abstract Task BeginAsync();

    /// <summary>Resets the board to its state between rounds.</summary>
    protected abstract void Clear();

    protected override void OnBrokenOff() => KeepGemsDuring(ClearAll);

    protected override void OnQuitting()
    {
        Audit();
        base.OnQuitting();
    }

    protected void Finish(long win)
    {
        KeepGemsDuring(ClearAll);
        if (ClaimMenuType == MenuType.Result)
            Book.ExtraForVideo = win > 0 ? win : RoundBet / 2;
        FinishAndGiveReward(win, 1, win > 0);
    }

    protected void Refund()
    {
        Book.Expected += Stake - Worth;
        KeepGemsDuring(ClearAll);
        RefundRound();
    }

    protected void AddStake(long gems)
    {
        Stake += gems;
        Book.Expected -= gems;
    }

    /// <summary>Makes a change to the board that should neither win nor lose gems.</summary>
    protected void KeepGemsDuring(Action change)
    {
        Audit();
        change();
        _booked = Worth;
    }

    /// <summary>Waits as if for an animation, and sometimes throws an error on purpose.</summary>
    protected async Task ShowAsync(double seconds)
    {
        try
        {
            await Frame.Delay(seconds, RoundToken);
        }
        catch (OperationCanceledException) when (IsAlive)
        {
            DisturbLaterAsync().Forget();
            throw;
        }
        Sometimes(0.02, static () => throw new InvalidOperationException("The coin rolled away."));
    }

    protected void AddButton(string name, Action clicked) => Object.Add(Make.Button(name, Look.Gold, clicked).Top(100 + 130 * _buttons++));

    protected void Sometimes(double share, Action action)
    {
        if (Book.Chance(share))
            action();
    }

    private void ClearAll()
    {
        Stake = 0;
        Clear();
    }

    // Imitates code that wrongly continues after its round was interrupted.
    private async Task DisturbLaterAsync()
    {
        await Frame.Delay(Rng.Range(0.1f, 3));
        Promise(1000);
        TrySpendExtraBet(1000);
        PayPart(1000, 1000);
        FinishAndGiveReward(1000, 100, isWin: true);
        RefundRound();
        CancelRound();
    }
}
