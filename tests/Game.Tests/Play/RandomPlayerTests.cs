// No gem is lost or paid twice, whatever the player taps or interrupts.
using Orvel.Game.Tests.Play.Kinds;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;
using Xunit.Abstractions;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Lets a RandomPlayer play a coin game that fails on purpose, and then one game for each kind of
/// round. Both theories go through Play, which hands the player a function to build the game and
/// checks the counts and logged errors at the end. Wrong amounts don't reach those assertions: the
/// player throws as soon as its account and the game's differ.
/// </summary>
public sealed class RandomPlayerTests(ITestOutputHelper output)
{
    /// <summary>Reads an environment variable: ROUNDS=10000 plays that many rounds in each test, and SEED=2 plays different ones.</summary>
    public static int Setting(string name, int defaultValue) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : defaultValue;

    [Theory]
    [InlineData(MenuType.None, false)]
    [InlineData(MenuType.RewardCollect, false)]
    [InlineData(MenuType.Result, false)]
    [InlineData(MenuType.None, true)]
    public void EveryGemIsAccountedFor(MenuType claim, bool isParallel) =>
        Play((player, group) => new Menu(player, claim, isParallel) { ControlGroups = [group] });

    /// <summary>
    /// Book connects a game with the player. The last arm makes Spins, so a new kind needs a row
    /// and an arm of its own, or its row would test Spins again.
    /// </summary>
    [Theory]
    [InlineData(nameof(ScratchCard))]
    [InlineData(nameof(Flight))]
    [InlineData(nameof(Ladder))]
    [InlineData(nameof(HiLo))]
    [InlineData(nameof(SecondChance))]
    [InlineData(nameof(Blackjack))]
    [InlineData(nameof(Poker))]
    [InlineData(nameof(Table))]
    [InlineData(nameof(Arrows))]
    [InlineData(nameof(Spins))]
    public void EachKindOfRoundPaysByItsRule(string kind) => Play((player, group) => kind switch
    {
        nameof(ScratchCard) => new ScratchCard { Book = player, ControlGroups = [group] },
        nameof(Flight) => new Flight { Book = player, ControlGroups = [group] },
        nameof(Ladder) => new Ladder { Book = player, ControlGroups = [group] },
        nameof(HiLo) => new HiLo { Book = player, ControlGroups = [group] },
        nameof(SecondChance) => new SecondChance { Book = player, ControlGroups = [group] },
        nameof(Blackjack) => new Blackjack { Book = player, ControlGroups = [group] },
        nameof(Poker) => new Poker { Book = player, ControlGroups = [group] },
        nameof(Table) => new Table { Book = player, ControlGroups = [group] },
        nameof(Arrows) => new Arrows { Book = player, ControlGroups = [group] },
        _ => new Spins { Book = player, ControlGroups = [group] },
    });

    private void Play(Func<RandomPlayer, GameControlGroup, CoinMenu> make)
    {
        // The function runs again after each restart of the program, so it has to make a new menu
        // each time.
        using var player = new RandomPlayer(Setting("SEED", 7), player => CoinGame.Build(group => make(player, group)));
        player.Play(Setting("ROUNDS", 200));
        output.WriteLine($"{player.Rounds} rounds, {player.Videos} videos, {player.Quits} quits, {player.Crashes} crashes");
        // Without a restart, saved data would go untested. A very small ROUNDS can fail here for
        // that reason alone.
        Assert.True(player.Crashes + player.Quits > 0);
        // Only the two errors that Menu throws contain this text, so one logged by the game itself
        // fails the test.
        Assert.All(player.Errors, static error => Assert.True(error.Contains("The coin"), error));
    }

    // Runs a coin game that sometimes throws an error or reports its result twice.
    private sealed class Menu(RandomPlayer player, MenuType claim, bool isParallel) : CoinMenu
    {
        protected override MenuType ClaimMenuType => claim;
        protected override bool AllowsParallelPlays => isParallel;
        /// <summary>
        /// Draw's ExtraForVideo depends on these two values: a doubled win adds the win once more,
        /// and a lost round gives back half of the bet.
        /// </summary>
        protected override float RewardedClaimMultiplier => 2;
        protected override float ReclaimMultiplier => 0.5f;

        protected override void OnCreated()
        {
            base.OnCreated();
            Object.Add(Make.Button("Free", Look.Gold, EarnRound).Top(200));
        }

        protected override async Task PlayRoundAsync()
        {
            // The round has already started when the error is thrown, so it goes on unobserved and
            // must still be paid correctly.
            Task round = base.PlayRoundAsync();
            if (player.Chance(0.03))
                throw new InvalidOperationException("The coin rolled away.");
            await round;
            // Reports a second result for a finished round. Expected doesn't change, so paying
            // these gems would fail the next Check.
            if (player.Chance(0.1))
                FinishAndGiveReward(1000, 2, isWin: true);
        }

        protected override float Draw()
        {
            // Thrown before anything is booked, so the stake must come back to the player.
            if (player.Chance(0.03))
                throw new InvalidOperationException("The coin stuck.");
            float multiplier = base.Draw();
            long bet = IsPlayedWithRewardedAds ? 70 : CurrentBet;
            // A bet of 100 wins 190, so Expected rises by 90 and a video adds 190. A loss takes
            // 100, and a video adds 50. A free round of 70 costs nothing and wins 133. Multiplying
            // before dividing keeps the whole-number result exact.
            long win = multiplier > 0 ? bet * 19 / 10 : 0;
            player.Rounds++;
            player.Expected += win - (IsPlayedWithRewardedAds ? 0 : bet);
            player.ExtraForVideo = win > 0 ? win : bet / 2;
            return multiplier;
        }

        private void EarnRound()
        {
            // The 70 must match the bet that Draw assumes for free rounds. Nothing is booked here,
            // because only the round's win counts.
            if (player.Chance(0.1))
                new RewardedPlayEarnedEvent(70).Raise();
        }
    }
}
