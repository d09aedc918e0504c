// Thousands of rounds by the random player, in each way of staking and paying: no gem is lost and none comes from nowhere.
using Orvel.App;
using Orvel.Engine;
using Orvel.Ui.Kit;
using Xunit.Abstractions;

namespace Orvel.Game.Tests.Play;

public sealed class RandomPlayerTests(ITestOutputHelper output)
{
    public enum Staking { Single, PerTurn, Parallel, Table }

    /// <summary>ROUNDS=10000 plays so many in each of the ways, SEED=2 plays other ones.</summary>
    public static int Setting(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : usual;

    [Theory]
    [InlineData(Staking.Single, MenuType.None)]
    [InlineData(Staking.Single, MenuType.RewardCollect)]
    [InlineData(Staking.Single, MenuType.Result)]
    [InlineData(Staking.PerTurn, MenuType.None)]
    [InlineData(Staking.Parallel, MenuType.None)]
    [InlineData(Staking.Table, MenuType.Result)]
    public void EveryGemIsAccountedFor(Staking staking, MenuType claim)
    {
        using var player = new RandomPlayer(Setting("SEED", 7), player =>
            GameStart.Build(OrvelApp.Dice, CoinGame.Definition(group => new Menu(player, staking, claim) { ControlGroups = [group] })));
        Play(player);
    }

    private void Play(RandomPlayer player)
    {
        player.Play(Setting("ROUNDS", 200));
        output.WriteLine($"{player.Rounds} rounds, {player.Videos} videos, {player.Quits} quits, {player.Kills} pulled plugs");
        Assert.True(player.Kills + player.Quits > 0);
        Assert.DoesNotContain(player.Errors, static error => !error.Contains("The coin"));
    }

    // Writes into the player's book what is drawn, and misbehaves now and then: fails before the draw or in the animation, finishes twice.
    private sealed class Menu(RandomPlayer player, Staking staking, MenuType claim) : CoinMenu
    {
        private readonly Stack<long> _chips = new();

        protected override MenuType ClaimMenuType => claim;
        protected override bool IsBetSpendPerTurn => staking == Staking.PerTurn;
        protected override bool AllowsParallelPlays => staking == Staking.Parallel;
        protected override bool IsMultiBetGame => staking == Staking.Table;
        protected override float RewardedClaimMultiplier => 2;
        protected override float ReclaimMultiplier => 0.5f;

        protected override void OnCreated()
        {
            base.OnCreated();
            if (IsMultiBetGame)
                Object.With(Make.Button("Chip", Look.Gold, PlaceChip).Top(200), Make.Button("Chip", Look.Gold, PlaceChip).Top(350), Make.Button("Undo", Look.Violet, TakeChipBack).Top(500));
            else
                Object.Add(Make.Button("Free", Look.Gold, EarnRound).Top(200));
        }

        protected override async Task PlayRoundAsync()
        {
            Task round = base.PlayRoundAsync();
            if (player.Chance(0.03))
                throw new InvalidOperationException("The coin rolled away.");
            await round;
            if (player.Chance(0.1))
                FinishAndGiveReward(1000, 2, true);
        }

        protected override float Draw()
        {
            long placed = player.Placed;
            ClearTable();
            if (player.Chance(0.03))
                throw new InvalidOperationException("The coin stuck.");
            float multiplier = base.Draw();
            long bet = IsMultiBetGame ? placed : IsPlayedWithRewardedAds ? 70 : CurrentBet;
            long win = multiplier > 0 ? bet * 19 / 10 : 0;
            player.Rounds++;
            player.Expected += win - (IsPlayedWithRewardedAds ? 0 : bet);
            player.VideoBrings = win > 0 ? win : bet / 2;
            return multiplier;
        }

        protected override void PrepareMenuToNewGame()
        {
            ClearTable();
            base.PrepareMenuToNewGame();
        }

        private void EarnRound()
        {
            if (player.Chance(0.1))
                new RewardedPlayEarnedEvent(70).Raise();
        }

        private void PlaceChip()
        {
            if (Machine.IsRunning || OpenWagers.Count > 0 && _chips.Count == 0 || !SpendCurrency())
                return;
            _chips.Push(CurrentBet);
            player.Placed += CurrentBet;
            UpdateGameState(true);
        }

        private void TakeChipBack()
        {
            if (!_chips.TryPop(out long chip))
                return;
            SettleStake(chip, chip);
            player.Placed -= chip;
        }

        private void ClearTable()
        {
            _chips.Clear();
            player.Placed = 0;
        }
    }
}
