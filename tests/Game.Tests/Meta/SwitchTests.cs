// Switching from one game to another and back in the same window.
using System.Runtime.CompilerServices;
using Orvel.Engine.Sound;
using Orvel.Platform;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Switches between Plinko and other games through the list of games and checks what is kept, what
/// is paid and what is let go. TurnTo brings up a game's page and returns its Open button untapped,
/// Arrive waits until the game runs and is at rest, and GoTo joins the two. Runtime.Current and
/// Account change with a switch, so tests note what they need from the old game before they tap.
/// </summary>
public sealed class SwitchTests() : RestartableGame(OrvelApp.Plinko)
{
    private static OrvelApp Running => GameConfigs.Instance.OrvelApp;

    private SceneObject TurnTo(OrvelApp app)
    {
        Run.Tap("OtherGames");
        Run.Step(0.3);
        // The emblem is tapped only if it is there and visible; otherwise the page has to be in
        // view already.
        if (Run.Find("MoreApps").Child($"{app}Emblem") is { ActiveInTree: true } emblem)
            Run.Tap(emblem);
        Run.Step(0.4);
        return Run.Find($"Row/{app}/Open");
    }

    private Visitor Arrive(OrvelApp app)
    {
        Run.StepUntil(() => Running == app, 0.2);
        // Tutorials are skipped first, as they could keep the new game from coming to rest.
        Visitor.SkipTutorials();
        var visitor = new Visitor(app);
        Run.StepUntil(() => visitor.IsAtRest, 2);
        return visitor;
    }

    private Visitor GoTo(OrvelApp app)
    {
        Run.Tap(TurnTo(app));
        return Arrive(app);
    }

    [Fact]
    public void AGameThatBeginsWithoutThePlayerIsSilentAndWaitsForHim()
    {
        Start(0.5);
        Run.Tap(TurnTo(OrvelApp.Dice));
        // The focus goes after the tap but before Dice runs, so the new game begins without it.
        Runtime.Current.Scene.SetFocus(false);
        Run.StepUntil(static () => Running == OrvelApp.Dice, 0.3);
        Run.Step(1);
        Assert.Equal((false, true), (GameManager.IsApplicationFocus, Mixer.Current.Paused));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EachGameKeepsItsOwnGemsAndARunningRoundIsPaidOnce(bool leavesInRound)
    {
        Start(0.5);
        Visitor visitor = Visitor;
        Dictionary<OrvelApp, long> left = [];
        foreach (OrvelApp next in (OrvelApp[])[OrvelApp.Dice, OrvelApp.Plinko, OrvelApp.Dice, OrvelApp.Plinko, OrvelApp.Dice, OrvelApp.Plinko])
        {
            long before = Gems;
            if (leavesInRound)
                visitor.Begin(Run);
            else
                visitor.Play(Run);
            SceneObject open = TurnTo(next);
            Assert.Equal(leavesInRound, Visitor.IsInRound);
            // The switch happens only at the tap below, so Running is still the game being left.
            // Its gems must include the round, finished or not.
            left[Running] = before + visitor.Expected;
            Run.Tap(open);
            visitor = Arrive(next);
            // A game visited for the first time has no entry, so its gems are compared with
            // themselves. Later visits must find the balance that was left.
            Assert.Equal((left.GetValueOrDefault(next, Gems), 0), (Gems, Account.OwedGems));
        }
        Restart(1);
        Assert.Equal(left[OrvelApp.Plinko], Gems);
    }

    [Fact]
    public void WhatThePlayerDecidesAboutHimselfHoldsInAllGames()
    {
        Start(1);
        CloudAuthentication.Current.UpdatePlayerNameAsync("Anna").Forget("a name");
        GameServices.Current.SignInAsync(isSilent: false).Forget("the games service");
        Set(PlayerDataKeys.SoundSetting, false);
        Set(PlayerDataKeys.CountryCode, "PT");
        Run.Step(1);

        GoTo(OrvelApp.Dice);
        // Leaves time for the name and the sign-in, which were started without waiting, to reach
        // the new game.
        Run.Step(5);
        Assert.Equal((false, "PT", true), (Account.Sound, Account.CountryCode, Account.IsPlayGamesLinked));
        Assert.StartsWith("Anna#", CloudAuthentication.Current.PlayerName, StringComparison.Ordinal);
        Set(PlayerDataKeys.SoundSetting, true);

        GoTo(OrvelApp.Plinko);
        Assert.True(Account.Sound);

        static void Set(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    [InlineData(0.2)]
    [InlineData(0.33)]
    public void ADoubleClickSwitchesOnceAndPlaysNothing(double between)
    {
        Start(0.5);
        GoTo(OrvelApp.Dice);
        // Keeps the point, not the button, because the button belongs to the game that is left.
        // Depending on the pause, the second tap falls at a different stage of the switch.
        Vector2 point = TurnTo(OrvelApp.Plinko).WorldRect.Center;
        Run.Tap(point);
        Run.Step(between);
        Run.Tap(point);
        Run.Step(0.3);
        Runtime arrived = Runtime.Current;
        Run.Step(1);
        // The same runtime a second later means that no second switch took place, and a play count
        // of zero that the tap started no round.
        Assert.Same(arrived, Runtime.Current);
        Assert.Equal((OrvelApp.Plinko, MenuType.Main, 0), (Running, CurrentMenu, Account.TotalPlayCount));
    }

    [Fact]
    public void AGameThatIsOpenInAnotherWindowIsNotEnteredUntilThatCloses()
    {
        Start(0.5);
        string folder = Directory.CreateDirectory(PathOf("Dice")).FullName;
        SceneObject open = TurnTo(OrvelApp.Dice);
        // Holds the lock file open without sharing, as another window would. It is released at the
        // end of the block, and then the same button works.
        using (new FileStream(Path.Combine(folder, "running.lock"), FileMode.Create, FileAccess.Write, FileShare.None))
        {
            Run.Tap(open);
            Run.Step(1);
            Assert.Equal((OrvelApp.Plinko, MenuType.MoreApps), (Running, CurrentMenu));
            Assert.Equal("Dice is already open in another window", Message);
        }
        Run.Tap(open);
        Arrive(OrvelApp.Dice);
        Assert.Equal(folder, Runtime.Current.Settings.DataFolder);
    }

    [Fact]
    public void NothingHoldsOnToAGameThatWasLeft()
    {
        Start(0.5);
        List<WeakReference> scenes = [];
        for (int visit = 0; visit < 12; visit++)
            scenes.AddRange(Visit(visit % 2 == 0 ? OrvelApp.Dice : OrvelApp.Plinko));
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        // Each visit adds three references. The last six belong to the two latest visits, which
        // may still be alive; the scenes before them must be gone.
        Assert.DoesNotContain(scenes[..^6], static scene => scene.IsAlive);

        // Without inlining, the strong references stay in this method's own frame and end with it.
        // Otherwise the test itself could keep a game alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference[] Visit(OrvelApp app)
        {
            GoTo(app).Play(Run);
            using var picture = new SKBitmap(135, 240);
            Run.Draw(picture);
            return [new(Runtime.Current), new(Account), new(MenuManager.Service.GetMenu(MenuType.Main))];
        }
    }
}
