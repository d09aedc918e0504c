// What the small games of each kind share: their buttons, their bad luck, and their line in the random player's book.
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// The book is written from <see cref="Worth"/>, which a game reads from its board by the rule of its kind and never from its wager.
/// What a game promises, finishes and is paid has to agree with it after every frame.
/// </summary>
public abstract class KindMenu : CoinMenu, IAuditedGame
{
    protected const long FreeBet = 70;

    private long _booked;
    private int _buttons;

    public RandomPlayer Book { get; init; } = null!;

    public bool IsAtRest => !IsGameRunning && OpenWagers.Count == 0;

    /// <summary>The book's own note of what the round is played for.</summary>
    protected long Bet { get; private set; }

    /// <summary>The book's own note of the gems that were put in.</summary>
    protected long Stake { get; set; }

    /// <summary>What the player could take now without further luck; 0 between rounds.</summary>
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

    public virtual void GoOn() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        Book.Game = this;
        Subscribe<PlayEvent>(play => Staked(Bet = play.BetAmount));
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

    /// <summary>Stands for the game's PlayRoundAsync.</summary>
    protected abstract Task BeginAsync();

    /// <summary>The board as it is between rounds.</summary>
    protected abstract void Clear();

    protected override void OnBrokenOff() => Keep(ClearAll);

    protected override void OnQuitting()
    {
        Audit();
        base.OnQuitting();
    }

    protected void Finish(long win)
    {
        Keep(ClearAll);
        if (ClaimMenuType == MenuType.Result)
            Book.VideoBrings = win > 0 ? win : RoundBet / 2;
        FinishAndGiveReward(win, 1, win > 0);
    }

    protected void Refund()
    {
        Book.Expected += Stake - Worth;
        Keep(ClearAll);
        RefundRound();
    }

    protected void Staked(long gems)
    {
        Stake += gems;
        Book.Expected -= gems;
    }

    /// <summary>What this change takes off the board is the player's.</summary>
    protected void Keep(Action change)
    {
        Audit();
        change();
        _booked = Worth;
    }

    /// <summary>An animation. Now and then it fails, and one that is broken off leaves code behind that tries everything.</summary>
    protected async Task ShowAsync(double seconds)
    {
        try
        {
            await Frame.Delay(seconds, RoundToken);
        }
        catch (OperationCanceledException) when (IsAlive)
        {
            HauntAsync().Forget();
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

    private async Task HauntAsync()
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
