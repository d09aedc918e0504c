// A newcomer's first round shows him what can be won, whatever his deck begins with.
using Orvel.Games.Cards.VideoPoker;
using Orvel.Games.Nerve.DuridEzoroz;
using Orvel.Games.Quick.Scratch;
using Orvel.Play.Flight;

namespace Orvel.Game.Tests.Games;

/// <summary>
/// Starts ten newcomers per game, with seeds 1 to 10, and checks the first round just after it
/// begins. For most games the result can be read at once from the card, hand, target or expected
/// gems; the price in DuridEzoroz has to be watched by Rises.
/// </summary>
public sealed class FirstRoundTests
{
    private const int Newcomers = 10;

    [Theory]
    [InlineData(OrvelApp.Crash)]
    [InlineData(OrvelApp.BalloonCrash)]
    [InlineData(OrvelApp.IceFishing)]
    [InlineData(OrvelApp.DuridEzoroz)]
    [InlineData(OrvelApp.ZezoveRevoved)]
    [InlineData(OrvelApp.Scratch)]
    [InlineData(OrvelApp.VideoPoker)]
    public void ItIsALuckyOne(OrvelApp app)
    {
        for (int seed = 1; seed <= Newcomers; seed++)
        {
            using var game = new RestartableGame(app) { Seed = seed };
            game.Start();
            game.Visitor.Begin(game.Run);
            Assert.True(app switch
            {
                OrvelApp.DuridEzoroz => Rises(game, 12),
                OrvelApp.ZezoveRevoved => game.Visitor.Expected > 0,
                OrvelApp.Scratch => Scene.Find<OrvelScratchCard>()!.Reward.Value > Scene.Find<ScratchMenu>()!.RoundBet,
                OrvelApp.VideoPoker => VideoPokerHandEvaluator.GetCombo(Scene.Find<VideoPokerMachine>()!.GetHand(0).CardIds) != VideoPokerCombo.None,
                _ => Scene.Find<BaseFlightMachine>()!.Config.TargetMultiplier > 1.3f,
            }, $"Newcomer {seed} had no luck.");
        }
    }

    /// <summary>
    /// The condition also records the highest point at each step. A price that reaches 12 and then
    /// crashes therefore still counts, while a crash, a stop or 60 seconds below 12 does not.
    /// </summary>
    private static bool Rises(RestartableGame game, float percent)
    {
        StockTraderMachine machine = Scene.Find<StockTraderMachine>()!;
        float highest = 0;
        game.Run.StepUntil(() => (highest = Math.Max(highest, machine.CurrentPoint)) >= percent || machine.HasCrashed || !machine.IsRunning, 60);
        return highest >= percent;
    }
}
