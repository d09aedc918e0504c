// The leaderboard screen as a player uses it: the pinned row, names, flags, failures and the tutorial.
using Orvel.App.Models;
using Orvel.Meta.Leaderboards;
using Orvel.Platform;
using Orvel.Services.Leaderboards;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Kit;
using Orvel.Ui.Scrolling;
using Orvel.Ui.Widgets;
using States = Orvel.Meta.Leaderboards.LeaderboardMenu.States;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Uses the leaderboard screen through taps, typed text and Escape, and reads the outcome from its
/// state, its labels and the saved account. Tests provoke failures by setting how many cloud
/// requests fail, by cutting the connection or by expiring the sign-in. Most steps go through Open,
/// Edit, Save and Back, which wait after each action. Edit needs the player's row pinned at the
/// bottom, as it is after Open.
/// </summary>
public sealed class LeaderboardMenuTests : RestartableGame
{
    public LeaderboardMenuTests() : base(OrvelApp.Dice) => Start();

    private static LeaderboardMenu Menu => (LeaderboardMenu)MenuManager.Service.GetMenu(MenuType.Leaderboard)!;
    private static Leaderboard Board => GameManager.Instance.LeaderboardManager.Boards[0];
    private static InfinityScrollView List => Menu.Object.Find<StickyInfinityScrollView>()!;
    private static string ShownName => Menu.GetPlayerRow()!.Object.Child("Name")!.Require<Label>().Text;
    private static string Refusal => Menu.Object.Child("Result")!.Require<Label>().Text;
    /// <summary>
    /// Names of the pinned rows now visible. An empty result means that neither copy of the
    /// player's row is shown.
    /// </summary>
    private static string[] Pinned => [.. ((string[])["PinnedTop", "PinnedBottom"]).Where(static name => Menu.Object.Child(name)!.ActiveInTree)];

    [Fact]
    public void ThePlayersRowIsAlwaysInSightAlsoAfterAJump()
    {
        Open();
        Assert.Equal(["PinnedBottom"], Pinned);
        // A tap on the pinned row scrolls the list to the player's own row, and the pinned copy
        // goes away.
        Run.Tap("PinnedBottom/Score");
        Run.Step(2.2);
        Assert.Empty(Pinned);
        Assert.True(Menu.GetPlayerRow()!.IsCurrentPlayer);
        // At the end of the list the player's row lies above, so it is pinned at the top. At index
        // 0 it lies below and is pinned at the bottom.
        foreach ((int index, string pinned) in new[] { (List.TotalNumberItem - 1, "PinnedTop"), (0, "PinnedBottom") })
        {
            List.SetScroll(index);
            Run.Step();
            Assert.Equal([pinned], Pinned);
        }
    }

    [Fact]
    public void TheListFadesOutAtItsLowerEdgeAtEveryVisit()
    {
        // The second visit shows that the fade survives closing and reopening the screen.
        for (int visit = 0; visit < 2; visit++)
        {
            Open();
            Assert.True(Menu.Object.Find<FadedVerticalScrollView>()!.FadeBottom.Active);
            Back();
        }
    }

    [Fact]
    public void WithoutARowOfThePlayerNothingIsPinned()
    {
        Run.Step(3);
        CloudLeaderboards.Current.FailingRequests = 1;
        Open();
        // One failed request costs only the player's own row. The screen is still Ready, with 50
        // other rows.
        Assert.Equal((States.Ready, 50, null), (Menu.State, List.TotalNumberItem, Menu.GetPlayerRow()));
    }

    [Fact]
    public void ANameIsCleanedOrRefusedWithItsReason()
    {
        Open();
        string first = ShownName;
        (string Typed, string? Saved, string Reason)[] names =
        [
            ("", first, ""),
            ("  Ada   Love!! ", "Ada_Love", ""),
            ("a\u0000\t😀+\u202eb\r\n", "ab", ""),
            ("<size=900%>X", "size900X", ""),
            (new string('W', 16), new string('W', 16), ""),
            (new string('W', 5000), null, "too long"),
            ("   ", null, "letter from A to Z"),
            ("Иван Ли", null, "letter from A to Z"),
        ];
        // A null Saved means refused: the editor stays open and the row keeps its earlier name. In
        // accepted names the outer spaces go, a run of inner ones becomes one underscore and other
        // signs are dropped, so "  Ada   Love!! " is saved as Ada_Love. An empty input keeps the
        // present name.
        foreach ((string typed, string? saved, string reason) in names)
        {
            string before = ShownName;
            Save(typed);
            Assert.Equal((saved == null ? States.EditProfile : States.Ready, saved ?? before), (Menu.State, ShownName));
            Assert.Contains(reason, Refusal);
            // A refusal leaves the editor open, and it must be closed before the next Save can tap
            // the row's Edit button.
            if (saved == null)
                Back();
        }
    }

    [Fact]
    public void ANameThatTheCloudRefusesIsNotCalledSaved()
    {
        Open();
        Edit();
        // Set once the editor is open, so that the failure meets the saving of the name.
        CloudAuthentication.Current.FailingRequests = 1;
        Tap("Field");
        Run.Type("Ada");
        Tap("Save");
        Assert.Equal((States.EditProfile, false), (Menu.State, Account.IsNameSet));
        Assert.Contains("couldn't be saved", Refusal);
        // Nothing is typed again, so the field must have kept the name through the failure.
        Tap("Save");
        Assert.Equal((true, "Ada"), (Account.IsNameSet, ShownName));
    }

    [Fact]
    public void ANameThatIsSavedAsTheBoardClosesStandsThereAtTheNextVisit()
    {
        Open();
        Edit();
        Tap("Field");
        Run.Type("Ada");
        // Uses Run.Tap and not the helper, which would wait 1.2 seconds. The two Escapes then
        // close the editor and the board while the name is being saved.
        Run.Tap("Save");
        Run.PressKey("Escape");
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal((MenuType.Main, true), (CurrentMenu, Account.IsNameSet));
        Open();
        Assert.Equal("Ada", ShownName);
    }

    [Fact]
    public void OnlyAConfirmedFlagReachesTheBoardAndTheTypedNameWaits()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.CountryCode, "AT").Raise();
        Open();
        Edit();
        Tap("Field");
        Run.Type("Ada");
        foreach ((string answer, string code) in new[] { ("Cancel", "AT"), ("Confirm", "br") })
        {
            Tap("ChangeFlag");
            // Checked in both passes: in the second one the choice must be "at" again, which shows
            // that the cancelled flag wasn't kept.
            Assert.Equal("at", Menu.Object.Find<FlagSelectionController>()!.SelectedCountryCode);
            Tap("flag-br");
            Tap($"Flags/{answer}");
            Assert.Equal((code, "Ada"), (Account.CountryCode, Menu.Object.Find<TextField>()!.Text));
        }
        Back();
        Assert.Equal((States.Ready, "br"), (Menu.State, Board.CurrentPlayerEntry.Metadata["flag"]));
    }

    [Fact]
    public void EveryFailureHasAWayOn()
    {
        Run.Step(3);
        Connectivity.IsReachable = false;
        Open();
        Assert.Equal(States.Offline, Menu.State);
        Connectivity.IsReachable = true;
        CloudLeaderboards.Current.FailingRequests = 2;
        Tap("Answer");
        // With two failing requests the first retry still leaves the player without a rank, -1,
        // and the second one brings it.
        Assert.Equal(-1, Board.CurrentPlayerEntry.Rank);
        Tap("Answer");
        Assert.True(Board.CurrentPlayerEntry.Rank > 0);

        // A changed remote configuration brings the screen to Reload. The sign-in expires before
        // that is accepted, so the reload ends in Unavailable, where the answer leads back to the
        // main menu.
        WriteFile("remote-config.json", """{ "starting_chip": 5 }""");
        Run.StepUntil(static () => Menu.State == States.Reload);
        Run.Step(0.5);
        CloudAuthentication.Current.Expire();
        Tap("Reload/Accept");
        Assert.Equal(States.Unavailable, Menu.State);
        Tap("Answer");
        Assert.Equal(MenuType.Main, CurrentMenu);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheLessonLeadsThroughTheFoldingMenuAndEndsWhereThereIsNoBoard(bool isOnline)
    {
        Run.Step(3);
        // All other tutorials count as completed, which leaves the leaderboard's as the only open
        // one.
        TutorialType[] others = [.. Enum.GetValues<TutorialType>().Except([TutorialType.Leaderboard])];
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([.. others])).Raise();
        Connectivity.IsReachable = isOnline;
        Assert.True(TutorialUtils.TryShowTutorial(ServiceManager.Get<ITutorialService>(), TutorialType.Leaderboard));
        Run.Step(1);
        Follow("Menu");
        // Escape collapses the menu, so the tutorial points at its button again.
        Back();
        Follow("Menu");
        Follow("Leaderboard");
        if (isOnline)
        {
            Run.Tap(Vector2.Zero);
            Run.Step(1);
            Follow("Edit");
        }
        // Offline the lesson ends at the Offline screen and isn't marked as completed. Online it
        // goes on to the profile editor and is.
        Assert.Equal((isOnline ? States.EditProfile : States.Offline, false), (Menu.State, Visitor.IsInTutorial));
        Assert.Equal(isOnline, TutorialUtils.IsCompleted(TutorialType.Leaderboard));

        // Follows the only active pointer: its target must have the expected name and is then
        // tapped. No pointer, or two, fails.
        void Follow(string name)
        {
            SceneObject target = Assert.Single(Scene.FindAll<BaseTutorialPointer>(), static pointer => pointer.IsActive).Target!;
            Assert.Equal(name, target.Name);
            Run.Tap(target);
            Run.Step(2);
        }
    }

    [Fact]
    public void TheScheduleTeachesANewcomerOnceAndThenOpensTheBoardItself()
    {
        // A fresh folder holds no earlier progress. The folder, the tutorials switch and the
        // schedule have to be in place before Start.
        Folder = Directory.CreateDirectory(PathOf("newcomer")).FullName;
        Tutorials = true;
        WriteFile("remote-config.json", """{ "auto_lb": [{ "reason": 7, "type": 1, "interval": 2, "initial_delay": 2 }] }""");
        Start(3);
        int visits = 0, tutorials = 0;
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change => visits += change.To == MenuType.Leaderboard ? 1 : 0);
        Observer.Instance.Get<TutorialCompletedEvent>().Subscribe(done => tutorials += done.Tutorial.TutorialType == TutorialType.Leaderboard ? 1 : 0);
        for (int round = 0; round < 6; round++)
        {
            PlayRound();
            Run.Step(1);
        }
        // The lesson comes once in six rounds, while more than one visit shows that the board also
        // opened without it.
        Assert.Equal((1, true), (tutorials, visits > 1));
    }

    [Fact]
    public void ASentScoreIsToldAtTheMenusButton()
    {
        Run.Step(16);
        new GemPurchasedEvent(10, EconomyPlace.Purchase).Raise();
        Run.Step(1);
        Assert.Equal("Menu", Assert.Single(Scene.FindAll<Tooltip>(), static tooltip => tooltip.IsActive).Object.Parent!.Name);
    }

    [Fact]
    public void InARoundTheEntrySaysWhyTheBoardStaysShut()
    {
        // The folding menu is opened before the round begins, so its leaderboard entry can still
        // be tapped during it. The tap must leave the main menu in place and show one tooltip at
        // the menu button.
        Run.Tap("HeaderMenu/Menu");
        Run.Step(0.5);
        ((IGameScreen)MenuManager.Service.GetMenu(MenuType.Main)!).OnPlayButtonClick(false);
        Run.Tap("HeaderMenu/Leaderboard");
        Run.Step(0.5);
        Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
        Assert.Equal("Menu", Assert.Single(Scene.FindAll<Tooltip>(), static tooltip => tooltip.IsActive).Object.Parent!.Name);
    }

    /// <summary>
    /// The leaderboard entry sits in the folding header menu, so that is opened first. The 3
    /// seconds leave time for the board to load.
    /// </summary>
    private void Open()
    {
        Run.Tap("HeaderMenu/Menu");
        Run.Step(0.5);
        Run.Tap("HeaderMenu/Leaderboard");
        Run.Step(3);
    }

    private void Tap(string name)
    {
        Run.Tap(name);
        Run.Step(1.2);
    }

    private void Back()
    {
        Run.PressKey("Escape");
        Run.Step(1.2);
    }

    /// <summary>
    /// Works only while the player's row is pinned at the bottom, so the list must not have been
    /// scrolled to or past it.
    /// </summary>
    private void Edit() => Tap("PinnedBottom/Edit");

    private void Save(string typed)
    {
        Edit();
        Tap("Field");
        Run.Type(typed);
        Tap("Save");
    }
}
