// Base class for tests that control each step of a round themselves.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Starts a coin game whose main menu is a ScriptedMenu, so that a test decides when a round
/// promises, pays or ends. The constructor starts the game, empties the popup schedule and then
/// reads the balance, so Book begins at a change of 0. A test usually sets the menu's properties,
/// calls Play and then calls methods such as Promise and Finish itself. Both the overrides and the
/// public wrappers lead to the protected members of CoinMenu, so its own rules are what gets
/// tested.
/// </summary>
public abstract class ScriptedGame : RestartableGame
{
    private readonly long _before;

    protected ScriptedGame() : base(static () => CoinGame.Build(static group => new ScriptedMenu { ControlGroups = [group] }))
    {
        Start(0.1);
        GameConfigs.Instance.AutoLB!.Clear();
        _before = Gems;
    }

    /// <summary>
    /// Looked up again on each use, so after a restart it gives the new menu rather than the old
    /// one.
    /// </summary>
    protected static ScriptedMenu Menu => (ScriptedMenu)MenuManager.Service.GetMenu(MenuType.Main)!;

    /// <summary>Change of the player's balance during the test, and gems still owed to them.</summary>
    protected (long Change, long Owed) Book => (Gems - _before, Account.OwedGems);
}

public sealed class ScriptedMenu : CoinMenu
{
    public bool Table { get; set; }
    public bool PerTurn { get; set; }
    public bool Parallel { get; set; }
    public MenuType Claim { get; set; } = MenuType.None;
    public float Rewarded { get; set; }
    public float Reclaim { get; set; }
    /// <summary>
    /// Completes at once without finishing the round, so by default the round stays open until the
    /// test ends it.
    /// </summary>
    public Func<Task> Script { get; set; } = static () => Task.CompletedTask;

    /// <summary>Wraps each call of Play, as a game's own override does.</summary>
    public Func<Func<bool>, bool> AroundPlay { get; set; } = static play => play();

    public Action? BrokenOff { get; set; }

    public new CancellationToken RoundToken => base.RoundToken;

    protected override MenuType ClaimMenuType => Claim;
    protected override float RewardedClaimMultiplier => Rewarded;
    protected override float ReclaimMultiplier => Reclaim;
    protected override float FinishMenuShowChance => 1;
    protected override bool IsMultiBetGame => Table;
    protected override bool IsBetSpendPerTurn => PerTurn;
    protected override bool AllowsParallelPlays => Parallel;

    /// <summary>
    /// The wrapper receives the base call as a function and its result is what the caller gets, so
    /// a test can act before or after it, or leave it out.
    /// </summary>
    public override bool Play(bool isRewarded) => AroundPlay(() => base.Play(isRewarded));

    public new void UpdateBoard() => base.UpdateBoard();
    public new void Promise(long win) => base.Promise(win);
    public new void KeepPromising(Func<long> worth) => base.KeepPromising(worth);
    public new bool ContinueRound(Func<Task> step) => base.ContinueRound(step);
    public new void CancelRound() => base.CancelRound();
    public new void RefundRound() => base.RefundRound();
    public new void PayPart(long win, long stillOwed, float? multiplier = null) => base.PayPart(win, stillOwed, multiplier);
    public new bool TrySpendExtraBet(long amount) => base.TrySpendExtraBet(amount);
    public new Wager[] SplitRound(int count) => base.SplitRound(count);
    public void SettleStake(long stake, long payout) => base.SettleStake(stake, payout);
    /// <summary>
    /// A loss may carry an amount too: the reward is paid only when isWin is true.
    /// </summary>
    public void Finish(long reward, bool isWin, float multiplier = 1) => FinishAndGiveReward(reward, multiplier, isWin);
    public void Finish(Wager wager, long reward) => FinishAndGiveReward(wager, reward, 1, isWin: true);

    public new void TryToShowFinishMenu() => base.TryToShowFinishMenu();

    /// <summary>
    /// Takes the current bet before Play is called, as a table game does; Play then uses the sum of
    /// the chips.
    /// </summary>
    public void PlaceChip()
    {
        SpendCurrency();
        UpdateGameState(true);
    }

    protected override Task PlayRoundAsync() => Script();
    /// <summary>
    /// The callback given to the popup ends the round as a loss with nothing paid.
    /// </summary>
    protected override void ShowFinishMenu() =>
        MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(iconTemplate: null, () => Finish(0, false), onRewardCompleted: null));
    protected override void OnBrokenOff() => BrokenOff?.Invoke();
}
