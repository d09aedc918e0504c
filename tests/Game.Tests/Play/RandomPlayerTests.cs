// Thousands of rounds by the random player, in each way of paying: no gem is lost and none comes from nowhere.
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Models;
using Orvel.Engine;
using Orvel.Games.Plinko;
using Orvel.Play.Chance;
using Orvel.Play.Popups;

namespace Orvel.Game.Tests.Play;

public sealed class RandomPlayerTests
{
    /// <summary>All of them with ROUNDS=10000; a share in every run.</summary>
    private static int Rounds => int.TryParse(Environment.GetEnvironmentVariable("ROUNDS"), out int rounds) ? rounds : 150;

    [Theory]
    [InlineData(MenuType.None)]
    [InlineData(MenuType.RewardCollect)]
    [InlineData(MenuType.Result)]
    public void EveryGemIsAccountedFor(MenuType claim)
    {
        using var player = new RandomPlayer(7, player => GameStart.Build(OrvelApp.Dice, CoinGame.Definition(group => new Menu(player, claim) { ControlGroups = [group] })));
        player.Play(Rounds);
        Assert.True(player.Kills > 0 && player.Quits > 0);
        Assert.DoesNotContain(player.Errors, error => !error.Contains("The coin") && !error.Contains("template not found"));
    }

    [Fact]
    public void EveryChipOfPlinkoIsAccountedFor()
    {
        using var player = new RandomPlayer(11, static player =>
        {
            GameStart.Build(OrvelApp.Plinko);
            long stake = 0;
            Observer.Instance.Get<PlayEvent>().Subscribe(play => stake = play.BetAmount);
            Observer.Instance.Get<PlinkoPlayEvent>().Subscribe(play =>
            {
                player.Expected += DrawnWins(play.ChipCount) - stake;
                stake = 0;
            });
            Observer.Instance.Get<GemPurchasedEvent>().Subscribe(gift => player.Expected += gift.Place == EconomyPlace.Rewarded ? gift.Items.Sum(static item => item.Value) : 0);
            // A video may have charged the slot in which a chip lands.
            Observer.Instance.Get<SlotCollectedChipEvent>().SubscribePrimary(landing => player.Expected += (long)(landing.Bet * (decimal)landing.Slot.Multiplier) - landing.Promised);
        });
        player.Play(Rounds);
        Assert.True(player.Kills > 0 && player.Quits > 0);
        Assert.DoesNotContain(player.Errors, static error => !error.Contains("template not found"));
    }

    // Read from the stored deck, so that the game can't be wrong in the same way: the cards drawn last, times the bet.
    private static long DrawnWins(int chips)
    {
        var machine = Scene.Find<BasePlinkoMachine>()!;
        var menu = Scene.Find<PlinkoMainMenu>()!;
        string key = BasePlinkoMachine.GetDistributionKey(machine.BoardIndex, menu.SelectedRiskIndex);
        Assert.True(CachedRandomDistribution.Decode(PrefsUtils.Store.GetText(key), out int[] deck));
        int last = PrefsUtils.GetValue(key + "_index", 0);
        Assert.Equal(1, chips);
        return (long)(menu.RoundBet * (decimal)machine.SlotController.SpawnedSlots[deck[last]].Multiplier);
    }

    // Writes into the player's book what is drawn, and fails now and then: before the draw, or in the middle of the animation.
    private sealed class Menu : CoinMenu
    {
        private readonly RandomPlayer _player;
        private readonly MenuType _claim;
        private long _bet, _win;

        public Menu(RandomPlayer player, MenuType claim)
        {
            (_player, _claim) = (player, claim);
            Observer.Instance.Get<GemPurchasedEvent>().Subscribe(OnPaid);
        }

        protected override MenuType ClaimMenuType => _claim;
        protected override float RewardedClaimMultiplier => 2;
        protected override float ReclaimMultiplier => 0.5f;

        protected override async Task PlayRoundAsync()
        {
            Task round = base.PlayRoundAsync();
            if (_player.Chance(0.05))
                throw new InvalidOperationException("The coin rolled away.");
            await round;
        }

        protected override float Draw()
        {
            if (_player.Chance(0.05))
                throw new InvalidOperationException("The coin stuck.");
            float multiplier = base.Draw();
            _bet = RoundBet;
            _win = multiplier > 0 ? _bet * 19 / 10 : 0;
            _player.Expected += _win - (IsPlayedWithRewardedAds ? 0 : _bet);
            return multiplier;
        }

        private void OnPaid(GemPurchasedEvent payment)
        {
            if (payment.Place == EconomyPlace.Play && _player.TakeVideo())
                _player.Expected += _win > 0 ? _win : _bet / 2;
        }
    }
}
