// Achievements: which events count, what the games service is told, and the panel that the menu's entry opens.
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Services.Achievements;
using Orvel.Services.Leaderboards;
using Orvel.Ui;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Plays the Dice game against a games service whose answers a test can change, and checks what
/// achievement progress arrives there. The constructor starts the game. A test then usually links
/// the player through the menu with Connect, causes progress by raised events, real rounds or a
/// restart, and compares it with what Reported loads from the service. Tell turns the short step
/// words of Stories into game events. Connect, OpenEntry and Reported advance the game's time
/// themselves, so their seconds count towards the delays that a test checks.
/// </summary>
public sealed class AchievementTests : RestartableGame
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so each one begins in a freshly started
    /// game, two seconds after its main menu has opened.
    /// </summary>
    public AchievementTests() : base(OrvelApp.Dice) => Start(2);

    /// <summary>
    /// A row holds an achievement's JSON fields without the outer braces, the steps for Tell, and
    /// the percentage that the service must hold afterwards. With progressType 1 amounts add up:
    /// "win:1.5 loss win:2" gives 150 + 0 + 200 = 350 of 1000, so 35. With progressType 2 the best
    /// streak remains: two wins, a loss and one win leave 2 of 5, so 40. With progressType 3 these
    /// rows end at 0 or 100, with nothing between: three deaths at the same index complete the
    /// achievement, but not if a restart interrupts them.
    /// </summary>
    public static TheoryData<string, string, double> Stories => new()
    {
        { """ "type": 0, "target": 4, "details": [{ "kind": "Risk", "riskIndex": 2 }] """, "play:2 play:1 play:2", 50 },
        { """ "type": 0, "target": 7 """, "play:0 play:0 play:0 play:0 play:0 play:0 play:0", 100 },
        { """ "type": 0, "target": 1, "details": [{ "kind": "Unheard" }] """, "play:0", 0 },
        { """ "type": 0, "target": 1, "details": [{ "kind": "CharacterIndex", "characterIndex": 1 }] """, "play:0", 0 },
        { """ "type": 1, "target": 4, "details": [{ "kind": "Multiplier", "minimumMultiplier": 2 }] """, "win:1.5 win:2 loss", 25 },
        { """ "type": 1, "target": 1000, "progressType": 1 """, "win:1.5 loss win:2", 35 },
        {
            """ "type": 1, "target": 9, "progressType": 3, "details": [{ "kind": "Score", "score": 3 }, { "kind": "Value", "minimumValue": 200 }] """,
            "win:2", 100
        },
        { """ "type": 1, "target": 9, "progressType": 3, "details": [{ "kind": "Score", "score": 4 }] """, "win:2", 0 },
        { """ "type": 3, "target": 4 """, "loss win:2 loss", 50 },
        { """ "type": 14, "target": 5, "progressType": 2 """, "win:2 win:2 loss win:2", 40 },
        { """ "type": 14, "target": 5, "progressType": 2 """, "win:2 win:2 loss win:2 win:2 win:2", 60 },
        { """ "type": 4, "target": 4, "details": [{ "kind": "Rewarded", "requireRewarded": true }] """, "wheel:1 wheel:0", 25 },
        { """ "type": 6, "target": 4, "details": [{ "kind": "ProgressPercentage", "minimumPercentage": 50 }] """, "chain:1 chain:2", 25 },
        { """ "type": 7, "target": 4, "details": [{ "kind": "LeaderboardRank", "maximumRank": 9 }] """, "rank:-1 rank:10 rank:9", 25 },
        { """ "type": 9, "target": 4, "details": [{ "kind": "ProgressCount", "minimumProgress": 2 }] """, "jump:0 jump:1 death:2", 25 },
        { """ "type": 10, "target": 4 """, "jump:0 death:1 jump:1 restart jump:0", 50 },
        { """ "type": 11, "target": 3, "progressType": 3 """, "death:4 death:4 restart death:4 death:5 death:5", 0 },
        { """ "type": 11, "target": 3, "progressType": 3 """, "death:4 jump:4 death:4 death:4", 100 },
        { """ "type": 13, "target": 4, "details": [{ "kind": "EventId", "eventId": 102 }] """, "feat:102 feat:101", 25 },
    };

    [Theory]
    [MemberData(nameof(Stories))]
    public void EventsCountAsTheAchievementSays(string declared, string story, double percent)
    {
        Connect();
        GameServices.Current.AchievementIds = ["play_1"];
        // With two dollar signs, single braces are plain JSON and double braces insert a value, so
        // the row's fields land inside the outer object.
        AchievementModel achievement = ObjectUtils.FromJson<AchievementModel>($$"""{ "id": "play_1", {{declared}} }""");
        // The game declares a play_1 of its own. Its achievements are switched off first, so that
        // they don't answer the same events under the same id.
        AchievementService.Instance.DeactivateAchievements();
        achievement.Enable(new AchievementAgentFactory().CreateAgent(achievement));
        foreach (string step in story.Split(' '))
            Tell(step);
        // Reports can be held back for a while, so the progress is synchronised before the service
        // is asked.
        achievement.Sync(true);
        // Rounding to six places removes floating-point noise. The achievement must count as
        // completed at exactly 100 percent and not before.
        Assert.Equal((percent, percent == 100), (Math.Round(Reported("play_1"), 6), achievement.IsCompleted));
    }

    [Fact]
    public void ReportsAreHeldBackButNeverLost()
    {
        Connect();
        Tell("play:0");
        Tell("play:0");
        // Two rounds were played, but play_100 stands at 1 percent, not 2: the first round was
        // reported at once and the second is still waiting.
        Assert.Equal((100, 1), (Reported("play_1"), Math.Round(Reported("play_100"))));

        // The third round falls into an outage. After the restart all three must have arrived,
        // which shows that waiting progress survives the end of the game.
        GameServices.Current.IsDown = true;
        Run.Step(3);
        Tell("play:0");
        GameServices.Current.IsDown = false;
        Restart(3);
        Assert.Equal(3, Math.Round(Reported("play_100")));
        Tell("play:0");
        Assert.Equal(4, Math.Round(Reported("play_100")));
    }

    [Theory]
    [InlineData(23, 1)]
    [InlineData(25, 2)]
    public void AVisitCountsAfterADayAway(int hours, int visits)
    {
        Connect();
        // Quit takes the next start time from the running game's clock, so the skipped hours carry
        // over into the restarted game.
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromHours(hours));
        Restart(3);
        // Turns the percentage back into visits: 2 of 7 is reported as about 28.57, and 28.57 * 7
        // / 100 rounds to 2. The first visit was counted when the player connected.
        Assert.Equal(visits, Math.Round(Reported("visits_7") * 7 / 100));
    }

    [Fact]
    public void AVisitThatTheCloudKnowsNothingOfDoesNotCount()
    {
        Connect();
        // The file goes into the folder that the next start uses as well, so the failing sign-in
        // takes effect with the restart.
        WriteFile("stand-ins.json", """{ "signIn": { "failingRequests": 100 } }""");
        Restart(10);
        OpenEntry();
        Assert.Equal(1, Math.Round(Reported("visits_7") * 7 / 100));
    }

    [Fact]
    public void TheFirstRoundEarnsAMedalOnceAndIsToldSoWhenItsPopupsAreClosed()
    {
        Connect();
        List<string> earned = [];
        GameServices.Current.Unlocked += earned.Add;
        Visitor.Begin(Run);
        Run.Step(0.5);
        // The service hears of the medal as soon as the round begins, but the player sees no
        // message during the round.
        Assert.Equal((1, null), (earned.Count, Message));
        // Settings is opened during the round and stays open past its end, so the message now has
        // to wait for the menu alone. It appears within a second after Escape.
        MenuManager.Navigate(MenuType.Settings);
        Run.StepUntil(static () => !Visitor.IsInRound, 10);
        Run.Step(2);
        Assert.Null(Message);
        Run.PressKey("Escape");
        Run.StepUntil(static () => Message != null, 1);
        Assert.Contains("First Step", Message);

        // A new round closes the message about the medal early, but leaves time to read it.
        Visitor.Begin(Run);
        // The message must still be there 1.3 seconds into the new round and be gone after 2.3
        // seconds.
        Run.Step(1.3);
        Assert.NotNull(Message);
        Run.Step(1);
        Assert.Null(Message);
        Visitor.Play(Run, 0);
        // Two rounds were played by now, yet the medal was unlocked once, while play_100 counts
        // both and shows 2 / 100.
        Assert.Single(earned, "play_1");
        OpenEntry();
        Assert.NotNull(Scene.Root.Child("Medals")!.Child("play_1")!.Child("Earned"));
        Assert.Equal("2 / 100", Scene.Root.Child("Medals")!.Child("play_100")!.Child("Steps")!.Require<Label>().Text);
    }

    [Fact]
    public void AProfileThatCouldNotBeConnectedIsTriedAgain()
    {
        // The first attempt fails on the service's side. The panel then offers Retry, which must
        // link the account without a restart once the service answers with success.
        GameServices.Current.Answer = GameSignInStatus.InternalError;
        OpenEntry();
        Run.Tap("InfoBox/Accept");
        Run.Step(2);
        Assert.False(AchievementService.IsAuthenticated);
        GameServices.Current.Answer = GameSignInStatus.Success;
        Run.Tap("Medals/Retry");
        Run.Step(2);
        Assert.True(Account.IsPlayGamesLinked);
        Assert.NotNull(Scene.Root.Child("Medals")!.Child("play_1"));
    }

    [Fact]
    public void NoOfferOpensBehindThePanel()
    {
        OpenEntry();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 100L).Raise();
        // 100 and 200 plays are both multiples of the interval 10, so either update is a reason to
        // open the lucky chest.
        GameConfigs.Instance.AutoLB!.Add(new AutoPopupUserData { Reason = AutoLBReason.LuckyChest, Type = AutoLBReadyType.PlayCount, Interval = 10 });
        Run.Tap("InfoBox/Accept");
        Run.Step(2);
        Assert.Equal(MenuType.Main, CurrentMenu);
        // This second update arrives while the panel is still open. The menu may change only after
        // Escape has closed the panel.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 200L).Raise();
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.NotEqual(MenuType.Main, CurrentMenu);
    }

    [Fact]
    public void WhatEachGameDeclaresCanBeShownAndFollowed()
    {
        foreach (OrvelApp app in GameStart.Apps)
        {
            // The configuration is loaded anew for each game before that game's file is merged
            // into it, and the ids must be unique in the merged list.
            AchievementsConfig config = AchievementsConfig.LoadOrCreateInstance();
            config.MergeGameFile(app);
            Assert.Distinct(config.Achievements.Select(static achievement => achievement.Id));
            Assert.All(config.Achievements, static achievement =>
            {
                Assert.True(achievement.Target > 0 && !achievement.Details.Contains(null), achievement.Id);
                Assert.NotNull(new AchievementAgentFactory().CreateAgent(achievement));
                Assert.NotNull(Picture.Named(achievement.Icon));
                // A text that still contains the key's prefix counts as untranslated. Both the
                // name and its longer text are checked.
                Assert.DoesNotContain("ACHIEVEMENT.", LocalizationUtils.GetLocalizedString(achievement.Name));
                Assert.DoesNotContain("ACHIEVEMENT.", LocalizationUtils.GetLocalizedString($"{achievement.Name}.TEXT"));
            });
        }
    }

    private static void Tell(string step)
    {
        // A step without a number, such as "loss" or "restart", gets 0. The invariant culture
        // keeps "1.5" the same number on machines that write decimals with a comma.
        float value = step.Split(':') is [_, var number] ? float.Parse(number, System.Globalization.CultureInfo.InvariantCulture) : 0;
        switch (step.Split(':')[0])
        {
            case "play": new PlayEvent(100, (int)value).Raise(); break;
            // The win is based on 100, so "win:1.5" pays 150. The scores 1 and 3 let a row ask for
            // a score that occurs (3) or one that doesn't (4).
            case "win": new FinishEvent((long)(100 * value), 0, value, [1, 3]).Raise(); break;
            case "loss": new FinishEvent(0, 0, 0, Scores: null).Raise(); break;
            case "wheel": new FortuneWheelEvent(value > 0, new ProductItem()).Raise(); break;
            // The index counts from 0 in a chain of 6: index 1 is 2 of 6, or 33 percent, and index
            // 2 is 3 of 6, which just reaches a minimum of 50.
            case "chain": new EndlessChainItemClaimEvent(new ChainItem(new EndlessChainStepModel(), (int)value, 6)).Raise(); break;
            case "rank": new LeaderboardRankChangedEvent(new LeaderboardEntry { Rank = (int)value }).Raise(); break;
            case "jump": new RunnerJumpEvent((int)value, 10, IsSuccessful: true).Raise(); break;
            case "death": new RunnerJumpEvent((int)value, 10, IsSuccessful: false).Raise(); break;
            case "restart": new RunnerRestartEvent().Raise(); break;
            // Any other word ends up here, so "feat:102" raises event 102. A new kind of step
            // needs its own case above.
            default: new GameAchievementEvent((int)value).Raise(); break;
        }
    }

    /// <summary>
    /// Leads to a question box while the player isn't connected, and to the medals panel
    /// afterwards. The pauses let the menu and the panel open before the next tap.
    /// </summary>
    private void OpenEntry()
    {
        Run.Tap("HeaderMenu/Menu");
        Run.Step(0.6);
        Run.Tap("HeaderMenu/Achievements");
        Run.Step(1);
    }

    /// <summary>
    /// Accepts the question, waits for the sign-in, then closes the panel with Escape, so that the
    /// test goes on in the main menu.
    /// </summary>
    private void Connect()
    {
        OpenEntry();
        Run.Tap("InfoBox/Accept");
        Run.Step(2);
        Run.PressKey("Escape");
        Run.Step(1);
    }

    /// <summary>
    /// Lets 0.2 seconds of game time pass so that the request can finish before its result is
    /// taken. It throws if the service returns no list or if the id isn't in it exactly once.
    /// </summary>
    private double Reported(string id)
    {
        Task<IReadOnlyList<GameAchievement>?> loading = GameServices.Current.LoadAchievementsAsync();
        Run.Step(0.2);
        return loading.GetAwaiter().GetResult()!.Single(achievement => achievement.Id == id).PercentCompleted;
    }

    private sealed record ChainItem(EndlessChainStepModel Step, int Index, int TotalCount) : IEndlessChainItem;
}
