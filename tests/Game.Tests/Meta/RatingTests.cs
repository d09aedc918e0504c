// The popup that asks for a rating reports that it was shown, and then the answer.
using Orvel.Platform;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

public sealed class RatingTests() : RestartableGame(OrvelApp.Plinko)
{
    [Fact]
    public void TheAnswerIsReportedOnceAfterTheQuestion()
    {
        Start(1);
        MenuManager.Navigate(MenuType.Rating);
        Run.Step(0.5);
        Run.Tap("Star2");
        Run.Tap("Rate");
        Run.Step(0.5);
        Assert.Equal(["rate_us_showed", "rate_app amount=1"], EventLog.Current.Lines.Where(static line => line.StartsWith("rate_")));
    }
}
