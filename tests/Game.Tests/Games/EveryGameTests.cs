// What holds for every game of the program. A game joins with a GamePlayer in its test folder, and fails here without one.
using Orvel.Game.Tests.Play;
using Xunit.Abstractions;

namespace Orvel.Game.Tests.Games;

public sealed class EveryGameTests(ITestOutputHelper output)
{
    public static TheoryData<OrvelApp> Apps => [.. GameStart.Apps];

    [Theory]
    [MemberData(nameof(Apps))]
    public void TheRandomPlayersQuitsAndKillsLoseNoGem(OrvelApp app)
    {
        GamePlayer game = GamePlayer.Of(app);
        using var player = new RandomPlayer(RandomPlayerTests.Setting("SEED", 11), book =>
        {
            GameStart.Build(app);
            game.Keep(book);
        })
        { Player = game };
        player.Play(RandomPlayerTests.Setting("ROUNDS", 200));
        output.WriteLine($"{player.Rounds} rounds, {player.Videos} videos, {player.Quits} quits, {player.Kills} pulled plugs");
        Assert.True(player.Kills + player.Quits > 0);
        Assert.Empty(player.Errors);
    }
}
