// Reports wait for the analytics service to start, and have the names that dashboards expect.
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Services.Analytics;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Drives the analytics factory on a headless host and compares the lines of the event log, in
/// order, with exact expected strings. Reports made before the host has been stepped are held back,
/// so a test either reports first and steps afterwards, or calls Touch and steps before it reports.
/// After that a report reaches the log within the call itself.
/// </summary>
public sealed class AnalyticsTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FailOnErrors = true };

    private static AnalyticFactory Reports => AnalyticFactory.Instance;

    private static IEnumerable<string> Sent => EventLog.Current.Lines;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void TheNewestHundredWaitUntilReportsAreTaken()
    {
        // 150 reports go in while nothing is sent, and 100 come out: Range(51, 100) is a start and
        // a count, so bets 51 to 150 remain and 1 to 50 are gone.
        for (int i = 1; i <= 150; i++)
            Reports.GameStart(i);
        Assert.Empty(Sent);
        _host.Step(0.2);
        Assert.Equal(Enumerable.Range(51, 100).Select(static i => $"game_start bet_amount={i}"), Sent);
        // With the queue emptied, this line must be in the log without another step.
        Reports.MachineReady();
        Assert.Equal("machine_ready", Sent.Last());
    }

    [Fact]
    public void ReportsHaveTheirFixedNamesAndValues()
    {
        Reports.Touch();
        _host.Step(0.2);
        Reports.GameFinish(10, isRewarded: true, 25, 1, 2, 2.5f, -1, place: null);
        // A null place leaves its field out, while an amount or multiplier of zero is still
        // written.
        Reports.GameFinish(10, isRewarded: false, 0, 1, 2, 0, -1, "paris");
        Reports.BalanceChange(0, "gem", "play");
        // 101 characters are cut into pieces of 100 and 1, and the log tells only their lengths.
        Reports.SetPushToken(new string('a', 100) + "b");
        Reports.TutorialFinished("boardselection", 3, rewarded: false, isCompleted: true);
        // One paid ad gives two lines, and names that were not set come out empty.
        Reports.OnAdRevenuePaidEvent(new AdPaidArgs(AD_UNIT_TYPES.REWARDED_VIDEO) { AdPlatform = "ApplovinMax", Value = 0.5, Currency = "USD" });
        Assert.Equal(
            [
                "game_finish amount=25 bet_amount=10 board_index=2 risk_index=1 multiplier=2.5 segment=-1 rewarded=1",
                "game_finish amount=0 bet_amount=10 board_index=2 risk_index=1 multiplier=0 segment=-1 rewarded=0 place=paris",
                "spend_virtual_currency currency=gem path=play value=0",
                "push_token push_token_0=(100 hidden) push_token_1=(1 hidden)",
                "attribution: push token",
                "tutorial_complete type=boardselection amount=3 rewarded=False state=completed",
                "ad_impression ad_platform=ApplovinMax ad_source= ad_unit_name= ad_format=REWARDED value=0.5 currency=USD precision=",
                "attribution: ad revenue source=applovin_max_sdk revenue=0.5 USD network= unit= placement=",
            ],
            Sent);
    }

    [Fact]
    public void WhereThePlayerComesFromIsToldInTheFirstRunOnly()
    {
        int changes = 0;
        Observer.Instance.Get<AdjustAttributionChangedEvent>().Subscribe(_ => changes++);
        Reports.Touch();
        _host.Step(1.2);
        Assert.Equal(["property campaign_name=", "property campaign_network=organic", "property ad_group="], Sent);

        // Handing over the data folder is what makes this a later run; the new game logs nothing,
        // and the count of changes stays at 1.
        Host.SwitchGame(static () => AnalyticFactory.Instance.Touch(), new RuntimeSettings { DataFolder = Runtime.Current.Settings.DataFolder });
        _host.Step(2);
        Assert.Equal((1, 0), (changes, Sent.Count()));
    }
}
