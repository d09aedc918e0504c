// What is owed at each moment of a round that has several steps, stakes or plays.
using Orvel.App;
using Orvel.App.Account;
using Orvel.Engine;
using Orvel.Engine.Hosting;
using Orvel.Play;
using Orvel.Ui;

namespace Orvel.Game.Tests.Play;

public sealed class WagerTests : IDisposable
{
    private readonly HeadlessHost _host;
    private readonly long _before;
    private Menu _menu = null!;

    public WagerTests()
    {
        _host = new HeadlessHost(() => GameStart.Build(OrvelApp.Dice, CoinGame.Definition(group => _menu = new Menu { ControlGroups = [group] })));
        _host.StepUntil(() => _menu is { IsShowing: true } && MenuManager.Service.CurrentMenu == MenuType.Main);
        _before = Account.SoftCurrencyBalance;
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void EachStepOfALadderReplacesThePromise()
    {
        _menu.Play(false);
        Assert.Equal((-10, 10), Gems);
        foreach (long worth in (long[])[12, 15, 0])
        {
            _menu.Promise(worth);
            Assert.Equal((-10, worth), Gems);
        }
        _menu.CancelRound();
        _menu.Finish(15, true);
        Assert.Equal((-10, 0), Gems);
    }

    [Fact]
    public void StakesAreRaisedAndSettledInTheRound()
    {
        Assert.False(_menu.TrySpendExtraBet(10));
        _menu.Play(false);
        Assert.False(_menu.TrySpendExtraBet(_before));
        Assert.True(_menu.TrySpendExtraBet(10));
        Assert.Equal((-20, 20), Gems);
        _menu.SettleStake(4, 100);
        _menu.SettleStake(17, 17);
        Assert.Equal((80, 16), Gems);
        _menu.CancelRound();
        Assert.Equal((96, 0), Gems);
    }

    [Fact]
    public void ATablePlaysTheSumOfItsChipsAndNeverNone()
    {
        _menu.Table = true;
        Assert.False(_menu.Play(false));
        for (int chip = 0; chip < 3; chip++)
            _menu.PlaceChip();
        _menu.SettleStake(10, 10);
        _menu.Finish(500, true);
        Assert.True(_menu.Play(false));
        Assert.Equal(((-20, 20), 20), (Gems, _menu.RoundBet));
        _menu.Finish(40, true);
        Assert.False(_menu.Play(false));
        Assert.Equal((20, 0), Gems);
    }

    [Fact]
    public void TheTurnsOfARunEndInOneFinish()
    {
        _menu.PerTurn = true;
        _menu.Play(false);
        _menu.Promise(12);
        Assert.True(_menu.Play(false));
        Assert.Equal((-20, 12), Gems);
        _menu.Finish(30, true);
        _menu.Finish(30, true);
        Assert.Equal((10, 0), Gems);
    }

    [Fact]
    public void ParallelPlaysKeepTheirOwnStakesAndPromises()
    {
        _menu.Parallel = _menu.Machine.IsRunning = true;
        _menu.Script = async () =>
        {
            await Frame.Delay(1);
            _menu.Promise(0);
            await Frame.Delay(1);
            _menu.Finish(99, false);
            _menu.Finish(99, true);
        };
        _menu.Play(false);
        _host.Step(0.5);
        Wager[] arrows = [];
        _menu.Script = () => Task.FromResult(arrows = _menu.SplitRound(2));
        _menu.Play(false);
        _host.Step(1);
        Assert.Equal((-20, 10), Gems);
        arrows[0].Promise(30);
        arrows[1].Promise(5);
        _host.Step(1);
        Assert.Equal((-20, 35), Gems);

        _menu.Finish(arrows[1], 7);
        _menu.Finish(arrows[1], 7);
        Assert.Equal((-13, 30), Gems);
        _menu.CancelRound();
        _menu.Finish(arrows[0], 30);
        Assert.Equal((17, 0), Gems);
    }

    private static AccountViewModel Account => GameManager.Instance.Account;

    private (long Change, long Owed) Gems => (Account.SoftCurrencyBalance - _before, Account.OwedGems);

    private sealed class Menu : CoinMenu
    {
        public bool Table, PerTurn, Parallel;
        public Func<Task> Script = static () => Task.CompletedTask;

        protected override MenuType ClaimMenuType => MenuType.None;
        protected override bool IsMultiBetGame => Table;
        protected override bool IsBetSpendPerTurn => PerTurn;
        protected override bool AllowsParallelPlays => Parallel;

        public new void Promise(long win) => base.Promise(win);
        public new void CancelRound() => base.CancelRound();
        public new bool TrySpendExtraBet(long amount) => base.TrySpendExtraBet(amount);
        public new Wager[] SplitRound(int count) => base.SplitRound(count);
        public void SettleStake(long stake, long payout) => base.SettleStake(stake, payout);
        public void Finish(long reward, bool isWin) => FinishAndGiveReward(reward, 1, isWin);
        public void Finish(Wager wager, long reward) => FinishAndGiveReward(wager, reward, 1, true);

        public void PlaceChip()
        {
            SpendCurrency();
            UpdateGameState(true);
        }

        protected override Task PlayRoundAsync() => Script();
    }
}
