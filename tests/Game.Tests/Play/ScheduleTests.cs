// Each reason in the popup schedule: when it applies, and which screen it opens.
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Services.Achievements;
using Orvel.Ui;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Offers one popup reason at a time to a running game and checks which screen it opens. Offer
/// writes the remote configuration, starts the game, adds a due entry to the schedule and calls
/// ComeBack, which leaves the main menu and returns to it so that the schedule gets its turn. The
/// configuration file must be written before the start or restart that is to read it. The returned
/// entry is the same object that the schedule marks, so tests can read or reset its LastShown.
/// </summary>
public sealed class ScheduleTests() : RestartableGame(OrvelApp.Plinko)
{
    /// <summary>
    /// Main as the expected screen means that nothing opened. LastShown must then stay 0, so a
    /// reason that can't be shown doesn't use up its turn. The value 99 checks that an unknown
    /// reason is passed over without an error.
    /// </summary>
    [Theory]
    [InlineData(AutoLBReason.RateUs, "", MenuType.Main)]
    [InlineData(AutoLBReason.RateUs, """ "rating": { "required_level_for_rating": 1 }, """, MenuType.Rating)]
    [InlineData(AutoLBReason.RemoveAds, "", MenuType.RemoveAds)]
    [InlineData(AutoLBReason.DownloadVantor, """ "download_app_url": "", """, MenuType.Main)]
    [InlineData(AutoLBReason.RecommendedVersion, "", MenuType.Main)]
    [InlineData(AutoLBReason.RecommendedVersion, """ "recommended_version": "99.0.0", """, MenuType.InfoBox)]
    [InlineData(AutoLBReason.FortuneWheel, "", MenuType.FortuneWheel)]
    [InlineData(AutoLBReason.LevelUp, "", MenuType.Main)]
    [InlineData(AutoLBReason.Leaderboard, "", MenuType.Leaderboard)]
    [InlineData(AutoLBReason.Leaderboard, """ "leaderboard_model": { "leaderboards": [] }, """, MenuType.Main)]
    [InlineData(AutoLBReason.MoreApps, "", MenuType.MoreApps)]
    [InlineData(AutoLBReason.LuckyChest, "", MenuType.LuckyChest)]
    [InlineData(AutoLBReason.EndlessChain, "", MenuType.EndlessChain)]
    [InlineData(AutoLBReason.AccountLinking, "", MenuType.InfoBox)]
    [InlineData(AutoLBReason.DailyReward, "", MenuType.DailyReward)]
    [InlineData(AutoLBReason.Shield, "", MenuType.Shield)]
    [InlineData(AutoLBReason.FreeBalls, "", MenuType.FreeBalls)]
    [InlineData(AutoLBReason.MultiplyGate, "", MenuType.MultiplyGate)]
    [InlineData(AutoLBReason.Jackpot, "", MenuType.Jackpot)]
    [InlineData(AutoLBReason.TwinArrow, "", MenuType.Main)]
    [InlineData(AutoLBReason.NotificationPermission, "", MenuType.Main)]
    [InlineData((AutoLBReason)99, "", MenuType.Main)]
    public void AReasonOpensItsScreenOrKeepsItsTurn(AutoLBReason reason, string config, MenuType opened)
    {
        AutoPopupUserData entry = Offer(reason, config);
        Assert.Equal((opened, opened != MenuType.Main), (CurrentMenu, entry.LastShown > 0));
        if (opened == MenuType.Main)
            return;
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal(MenuType.Main, CurrentMenu);
    }

    [Theory]
    [InlineData(AutoLBReason.DownloadVantor, """ "download_app_url": "https://example.com/app", """, "https://example.com/app")]
    [InlineData(AutoLBReason.RecommendedVersion, """ "recommended_version": "99.0.0", "rate_us": "https://example.com/rate", """, "https://example.com/rate")]
    public void AnAcceptedLinkOpensItsAddress(AutoLBReason reason, string config, string address)
    {
        Offer(reason, config);
        List<string> opened = [];
        // Must be in place before the tap, so that the address is recorded in the list.
        HeadlessHost.InterceptLinks(opened.Add);
        Run.Tap("InfoBox/Accept");
        Run.Step(1);
        Assert.Equal([address], opened);
    }

    [Fact]
    public void WhoRefusedNoticesIsLaterShownTheWayToTheSettings()
    {
        // Written before Offer starts the game, so that the phone refuses the first request. That
        // request changes the permission but opens no menu of the game.
        WriteFile("stand-ins.json", """{ "phone": { "sdkLevel": 33, "answer": "Denied" } }""");
        AutoPopupUserData entry = Offer(AutoLBReason.NotificationPermission);
        Assert.Equal((Permission.Denied, MenuType.Main), (Phone.Current.Notifications, CurrentMenu));
        // Makes the entry look unshown, so that its interval can't hold back the second offer.
        entry.LastShown = 0;
        ComeBack();
        Run.Tap("InfoBox/Accept");
        Run.Step(1);
        Assert.Equal(Permission.Granted, Phone.Current.Notifications);
    }

    [Fact]
    public void WhoHasAProfileIsNotOfferedOneWhileItIsSignedIn()
    {
        Start(2);
        AchievementsPanel.Open();
        Run.Step(2);
        // Written after the panel has signed the player in, so the schedule first counts after the
        // restart. Staying on Main then means that being signed in kept the offer away.
        WriteFile("remote-config.json", """{ "auto_lb": [{ "reason": 11, "type": 1, "interval": 1000, "initial_delay": 0 }] }""");
        Restart(3);
        Assert.Equal((true, MenuType.Main), (AchievementService.IsAuthenticated, CurrentMenu));
    }

    /// <summary>
    /// The config text is pasted in front of the empty schedule, so a fragment needs its own
    /// trailing comma; an empty one leaves valid JSON as well. The empty schedule keeps other
    /// popups out.
    /// </summary>
    private AutoPopupUserData Offer(AutoLBReason reason, string config = "")
    {
        WriteFile("remote-config.json", $$"""{ {{config}} "auto_lb": [] }""");
        Start(3);
        // With 100 plays on record, an entry that asks for 10 is due at once.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 100L).Raise();
        var entry = new AutoPopupUserData { Reason = reason, Type = AutoLBReadyType.PlayCount, Interval = 10 };
        GameConfigs.Instance.AutoLB!.Add(entry);
        ComeBack();
        return entry;
    }

    /// <summary>
    /// The pause lets Settings open before Escape closes it, and the longer one gives the scheduled
    /// popup time to appear.
    /// </summary>
    private void ComeBack()
    {
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(0.6);
        Run.PressKey("Escape");
        Run.Step(2);
    }
}
