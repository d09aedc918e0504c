// Features such as swapping a card are offered only in some rounds.
using Orvel.App.Models;
using Orvel.Meta;
using Orvel.Meta.PayoutInfo;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Checks in which rounds RoundFeatureTracker grants a feature, and that the payout list shows its
/// rows correctly when it is reused. The first test needs only a tracker; the second starts the
/// game and opens the menu three times.
/// </summary>
public sealed class RoundFeatureTests() : RestartableGame(OrvelApp.Plinko)
{
    /// <summary>
    /// Each digit of the last argument is the number of uses granted in one of seven rounds. With
    /// threshold 10 and interval 3, starting at play 8 gives 0001001: plays 8 to 10 get nothing, 11
    /// is the first, and 14 follows three rounds later.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 3, 11, "1001001")]
    [InlineData(true, 2, 1, 11, "2222222")]
    [InlineData(true, 1, 3, 8, "0001001")]
    [InlineData(true, -1, 0, 11, "0000000")]
    [InlineData(false, 1, 0, 11, "0000000")]
    public void AFeatureComesAfterItsThresholdAndRestsAfterEachUse(bool enabled, int uses, int interval, int firstPlay, string used)
    {
        var tracker = new RoundFeatureTracker();
        tracker.SetConfig(new RoundFeatureModel { Enabled = enabled, PlayCountThreshold = 10, MaxUsesPerRound = uses, RoundInterval = interval });
        Assert.Equal(used, string.Concat(Enumerable.Range(firstPlay, 7).Select(play =>
        {
            tracker.BeginRound(play);
            return Enumerable.Range(0, 5).Count(_ => tracker.Consume());
        })));
    }

    [Fact]
    public void TheListOfPayoutsShowsEachRowInOrderHoweverLongTheOneBeforeWas()
    {
        Start();
        // A long list comes first, so the shorter ones would reveal rows left over from it.
        foreach (int count in (int[])[60, 3, 5])
        {
            string[] titles = [.. Enumerable.Range(0, count).Select(i => $"{count - i} of {count}")];
            List<KeyValuePair<string, string>> rows = [.. titles.Select(static title => KeyValuePair.Create(title, "x2"))];
            MenuManager.Navigate(MenuType.PayoutInfo, new PayoutInfoMenu.Args(new(rows), "RESULT.WIN"));
            Run.Step(0.5);
            // Sorts by height on the screen, since the order in the scene need not be the visible
            // one.
            Assert.Equal(titles, Scene.FindAll<PayoutInfoRow>()
                .Where(static row => row.IsActive)
                .OrderByDescending(static row => row.Object.WorldPosition.Y)
                .Select(static row => row.Object.Find<Label>()!.Text));
            Run.Tap("PayoutInfo/Close");
            Run.Step(0.5);
        }
    }
}
