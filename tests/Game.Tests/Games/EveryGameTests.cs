// A new game needs a `GamePlayer` in its test folder, or these tests fail.
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Orvel.App.RemoteConfig;
using Orvel.Game.Tests.Play;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;
using Xunit.Abstractions;

namespace Orvel.Game.Tests.Games;

/// <summary>
/// Puts each game through the same checks: first rounds, window sizes, added risks and segments,
/// the best win, returns and random play. Most tests change the shipped configuration or the
/// player's data, let the game's Visitor play, and compare the gems with what the rounds should
/// have left. A configuration file must be written before Start. PlayAtRandom serves both random
/// tests, with one game or with them all.
/// </summary>
public sealed class EveryGameTests(ITestOutputHelper output)
{
    /// <summary>
    /// Other test classes also take their games from here through MemberData.
    /// </summary>
    public static TheoryData<OrvelApp> Apps => [.. GameStart.Apps];

    /// <summary>The games whose boards and odds can change with the number of rounds played.</summary>
    public static TheoryData<OrvelApp> SegmentedApps =>
        [.. GameStart.Apps.Where(static app => GameStart.Find(app)!.Model.Type.GetProperty("Segments") != null)];

    [Theory]
    [MemberData(nameof(Apps))]
    public void ANewcomerPlaysHisFirstRoundsWithoutAnErrorAndKeepsWhatWasDrawn(OrvelApp app)
    {
        using var game = new RestartableGame(app) { Tutorials = true };
        game.WriteFile("remote-config.json", """
            {
              "auto_lb": [
                { "reason": 6, "type": 1 },
                { "reason": 13, "type": 1 },
                { "reason": 4, "type": 1, "interval": 100, "initial_delay": 410 }
              ]
            }
            """);
        game.Start();
        // The order of the operands matters, as C# evaluates them from left to right: the gems
        // before the round, then what the round changes, then the gifts, which may arrive while it
        // is played.
        long expected = RestartableGame.Gems + game.PlayRound() + game.Visitor.Gifts;
        Assert.Equal(expected, RestartableGame.Gems);

        game.Visitor.Begin(game.Run);
        game.Run.Step(0.1);
        // The round has begun but is not finished. What the account owes at this moment must be in
        // the balance after the restart.
        expected = RestartableGame.Gems + RestartableGame.Account.OwedGems;
        game.Restart();
        Assert.Equal(expected, RestartableGame.Gems);

        // Enough gems and plays for the later tutorials and offers.
        Visitor.GetRich();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 400L).Raise();
        for (int round = 0; round < 20; round++)
        {
            game.Visitor.Play(game.Run);
            // Tutorials and offers open only in a pause between rounds.
            game.Run.Step(1);
        }
        // Checks the tutorials found in the scene, so a game that has none of this kind passes
        // here.
        Assert.All(
            Scene.FindAll<BaseSelectionTutorial>(),
            static tutorial => Assert.True(TutorialUtils.IsCompleted(tutorial.TutorialType), $"{tutorial} never came."));
    }

    [Theory]
    [MemberData(nameof(Apps))]
    public void ItsWorldFillsAnyWindowAndARoundCanBePlayedThere(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(1);
        foreach ((int width, int height) in (ReadOnlySpan<(int, int)>)[(360, 640), (360, 800), (1260, 540)])
        {
            using var picture = new SKBitmap(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
            game.Run.Resize(width, height);
            game.Run.Step(0.5);
            game.Visitor.Begin(game.Run);
            game.Run.Step(0.5);
            game.Run.Draw(picture);
            // Looks at both edges and the middle, where a window of another shape could show bars.
            // A column of one flat colour counts as 1, far below the 20 that must be exceeded.
            foreach (int x in (int[])[0, width / 2, width - 1])
            {
                int colours = Enumerable.Range(0, height).DistinctBy(y => picture.GetPixel(x, y)).Count();
                Assert.True(colours > 20, $"Column {x} of {width} x {height} is empty.");
            }
            game.Visitor.Play(game.Run, 0);
        }
    }

    [Theory]
    [MemberData(nameof(Apps))]
    public void AFourthRiskIsTaughtAndPlayedWithoutAName(OrvelApp app)
    {
        string key = GameStart.Find(app)!.Model.Key;
        JToken model = RemoteConfigSettings.ReadDefaults(app)[key]!;
        // Collected into an array before the lists grow, because SelectTokens searches lazily and
        // the search would otherwise run over a changing model.
        JArray[] byRisk = [.. model.SelectTokens("$..*").OfType<JArray>().Where(HasEntryPerRisk)];
        // Without a list per risk there is nothing to extend, and the test passes without starting
        // the game.
        if (byRisk.Length == 0)
            return;
        // Repeats the last entry until there are four: a list of three gets one copy, a list of
        // two gets two. Index 3, chosen below, then has an entry in each list.
        foreach (JArray list in byRisk)
            while (list.Count < 4)
                list.Add(list[^1]!.DeepClone());
        using var game = new RestartableGame(app) { Tutorials = true };
        game.WriteFile("remote-config.json", new JObject { [key] = model }.ToString());
        game.Start(1);
        // Builds the picture of each risk tutorial directly, instead of waiting for it to open.
        // Adding and destroying it shows that it can be made with a fourth risk.
        List<SceneObject> cards =
            [.. Scene.FindAll<BaseRiskSelectionTutorial>().Select(static tutorial => tutorial.Anim?.Invoke()).OfType<SceneObject>()];
        cards.ForEach(static card => Scene.Root.Add(card).Destroy());
        new RiskFactorChangedEvent(3).Raise();
        game.Run.Step(1);
        game.PlayRound();
        Assert.Equal(3, Scene.Find<SelectionController>()!.SelectedRiskIndex);

        // Accepts a list that begins with another list, or a filled one that stands directly under
        // one of these names.
        static bool HasEntryPerRisk(JArray list) => list is [JArray, ..]
            or { Count: > 0, Parent: JProperty { Name: "risks" or "models_by_risk" or "lane_by_risk" or "slot_by_risk" or "bets_by_risk" } };
    }

    [Theory]
    [MemberData(nameof(SegmentedApps))]
    public void TheNextSegmentBeginsWhileThePlayerGoesOnAndCostsNoGem(OrvelApp app)
    {
        const int Rounds = 5;
        string key = GameStart.Find(app)!.Model.Key;
        JToken model = RemoteConfigSettings.ReadDefaults(app)[key]!;
        JObject first = model.SelectTokens("$..*").OfType<JObject>().First(static entry => entry.ContainsKey("min_play_count"));
        var next = (JObject)first.DeepClone();
        // The copy differs from the first segment in its start alone, so the index moves from 0 to
        // 1 after five rounds while boards and odds stay the same.
        next["min_play_count"] = Rounds;
        first.AddAfterSelf(next);
        using var game = new RestartableGame(app);
        game.WriteFile("remote-config.json", new JObject { [key] = model }.ToString());
        game.Start(1);
        long gems = RestartableGame.Gems;
        game.Visitor.Play(game.Run, Rounds);
        game.Run.Step(1);
        Assert.Equal((1, gems + game.Visitor.Expected + game.Visitor.Gifts), (SegmentIndex, RestartableGame.Gems));
        // One more round shows that the game can still be played in the new segment.
        game.Visitor.Play(game.Run);
    }

    [Theory]
    [MemberData(nameof(Apps))]
    public void TheBestWinIsSeenBetweenTheRoundsAndOutlivesACrash(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start();
        Visitor.GetRich();
        long spent = 0, paid = 0;
        // PlayRound returns the change in gems with the bet taken off, so the cost is added back
        // to get the win. With a bet of 20 and a win of 50, it returns 30, and 30 + 20 = 50. A
        // lost round gives -20 + 20 = 0, and the loop goes on.
        Observer.Instance.Get<GemSpentEvent>().Subscribe(cost => spent += cost.Items.Sum(static item => item.Value));
        for (int i = 0; i < 60 && paid <= 0; i++)
        {
            Assert.Null(BestWin);
            spent = 0;
            paid = game.PlayRound() + spent;
        }
        game.Run.Step(2);
        string best = paid.ToString("N0", CultureInfo.InvariantCulture);
        // The space in front keeps a win of 250 from matching the end of 1,250.
        Assert.EndsWith($" {best}", BestWin);

        game.CrashAndRestart(1);
        Assert.EndsWith($" {best}", BestWin);
        game.Visitor.Begin(game.Run);
        game.Run.Step(0.2);
        Assert.Null(BestWin);
    }

    // Plays only the first and the last choice of board and risk; "tools/Odds --play" plays them all.
    [Theory]
    [MemberData(nameof(Apps))]
    public void ItsReturnsAreInRangeAndRoundsReallyPlayedAgree(OrvelApp app)
    {
        ILookup<(int Board, int Risk), GameReturn> returns = Returns.Of(app);
        Assert.All(returns.SelectMany(static choice => choice), static computed => Assert.True(Returns.IsInRange(computed)));
        // Distinct keeps a game with a single choice from being played twice.
        foreach ((int board, int risk) in new[] { returns.First().Key, returns.Last().Key }.Distinct())
        {
            IEnumerable<GameReturn> computed = returns[(board, risk)];
            PlayedReturn played = Returns.Play(app, board, risk);
            Assert.True(played.Agrees(computed) && played.CostsGems(computed), $"{played} against {string.Join(", ", computed)}");
        }
    }

    [Theory]
    [MemberData(nameof(Apps))]
    public void QuittingAndCrashingAtRandomLosesNoGem(OrvelApp app) => PlayAtRandom(app);

    [Fact]
    public void SwitchingGamesAtRandomLosesNoGem() => PlayAtRandom([.. GameStart.Apps]);

    /// <summary>
    /// Reads the main menu's non-public property by reflection, as the menus of the different games
    /// share no type that offers it here. Renaming the property breaks this at run time, not at
    /// compile time.
    /// </summary>
    private static object? SegmentIndex
    {
        get
        {
            BaseMenu main = MenuManager.Service.GetMenu(MenuType.Main)!;
            return main.GetType().GetProperty("SegmentIndex", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(main);
        }
    }

    // The best win as the player reads it, or null while hidden.
    private static string? BestWin => Scene.FindAll<BestScorePanel>().Single(static panel => panel.Object.ActiveInTree).Object is { Alpha: > 0 } line
        ? Regex.Replace(line.Require<Label>().Text, "<.*?>", "")
        : null;

    /// <summary>
    /// Plays with a seed and a number of rounds that settings can replace; without them, the seed
    /// is 11 and the rounds are 200.
    /// </summary>
    private void PlayAtRandom(params OrvelApp[] apps)
    {
        using var player = new RandomPlayer(RandomPlayerTests.Setting("SEED", 11), static book =>
        {
            GameStart.Build(book.App);
            book.Game = GamePlayer.Of(book.App, book);
        }, apps);
        player.Play(RandomPlayerTests.Setting("ROUNDS", 200));
        // The random player must close or crash the game at least once.
        while (player.Crashes + player.Quits == 0)
            player.Play(player.Rounds + 50);
        // Written before the check, so that a failed run also shows how far it came.
        output.WriteLine($"{player.Rounds} rounds, {player.Videos} videos, {player.Quits} quits, {player.Crashes} crashes");
        Assert.Empty(player.Errors);
    }
}
