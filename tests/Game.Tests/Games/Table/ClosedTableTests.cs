// A tap on a closed table is answered with a notice, which leaves as soon as betting reopens.
using Orvel.Games.Table;
using static Orvel.Game.Tests.RestartableGame;

namespace Orvel.Game.Tests.Games.Table;

public sealed class ClosedTableTests
{
    [Theory]
    [InlineData(OrvelApp.Roulette)]
    [InlineData(OrvelApp.SicBo)]
    [InlineData(OrvelApp.AndarBahar)]
    [InlineData(OrvelApp.HorseRace)]
    public void TheNoticeToWaitLeavesWhenBettingReopens(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(1);
        string? notice = null;
        Observer.Instance.Get<FinishEvent>().Subscribe(_ =>
        {
            Scene.Find<BaseBetButton>()!.OnBetClicked();
            notice = Message;
        });
        game.Visitor.Play(game.Run);
        Assert.Equal("Wait for the next round", notice);
        game.Run.Step(0.6);
        Assert.Null(Message);
    }
}
