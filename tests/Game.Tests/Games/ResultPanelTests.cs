// Repeated taps on a result popup never place the next bet.
using System.Reflection;
using System.Runtime.CompilerServices;
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Controls;
using static Orvel.Game.Tests.RestartableGame;

namespace Orvel.Game.Tests.Games;

/// <summary>
/// Plays each game that has a result popup until one opens, then taps quickly where the Play button
/// was. The popup's button lies exactly there, so the taps after the first could reach Play once
/// the popup closes. The games are found by reflection while xUnit collects the cases.
/// </summary>
public sealed class ResultPanelTests
{
    public static TheoryData<OrvelApp> Games => [.. GameStart.Apps.Where(HasResultPopup)];

    [Theory]
    [MemberData(nameof(Games))]
    public void ADoubleClickWherePlayWasStakesNoBet(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(1);
        // Offers that open by themselves would get in the way of the rounds.
        GameConfigs.Instance.AutoLB!.Clear();
        game.Run.StepUntil(() =>
        {
            if (CurrentMenu is MenuType.Result or MenuType.RewardCollect)
                return true;
            game.Visitor.NextMove(int.MaxValue)?.Make();
            return false;
        }, 600);

        SceneObject popup = MenuManager.Service.GetMenu(CurrentMenu)!.Object;
        (Rect controls, Rect play) = Scene.FindAll<ControlPanel>().First(static panel => panel.Object.Active).RestingRects;
        SceneObject? button = null;
        // Includes gems still owed, as the win may be credited only when it's collected. A bet
        // placed by a later tap would make the final balance lower.
        long gems = Account.SoftCurrencyBalance + Account.OwedGems;
        // Blackjack's popup closes by itself: taps during that mustn't place a bet either.
        game.Run.StepUntil(() =>
        {
            if (MenuManager.Service.IsNavigating)
                return true;
            button = Input.HitTest(play.Center)?.FindAbove<Button>()?.Object;
            // Waits until the button and the column have reached full size, because their
            // rectangles are compared below.
            return button is { InteractableInTree: true, Name: "Collect" or "Continue", Scale.X: 1 } && popup.Child("Column")!.Scale.X == 1;
        }, 5);
        // Stays null if the popup closed before a button was found.
        if (button != null)
        {
            Assert.Equal(play, button.WorldRect);
            SceneObject panel = popup.Child("Panel")!;
            Assert.Equal((controls.X, controls.Y, controls.Width), (panel.WorldRect.X, panel.WorldRect.Y, panel.Width));
        }
        // Four taps within 0.16 seconds, so that some fall into the closing of the popup.
        for (int tap = 0; tap < 4; tap++)
        {
            game.Run.Tap(play.Center);
            game.Run.Step(0.04);
        }
        game.Run.Step(2);
        Assert.Equal(
            (MenuType.Main, false, gems, 0),
            (CurrentMenu, Visitor.IsInRound, Account.SoftCurrencyBalance, Account.OwedGems));
    }

    // False for games that pay each win at once, such as Plinko.
    private static bool HasResultPopup(OrvelApp app)
    {
        string? gameNamespace = GameStart.Find(app)!.Build.Method.DeclaringType!.Namespace;
        // Single throws unless the game's namespace holds exactly one main menu class.
        Type menu = typeof(GameStart).Assembly.GetTypes().Single(type =>
            type.Namespace == gameNamespace && type.IsSubclassOf(typeof(BaseMainMenuWithoutType)));
        PropertyInfo popup = menu.GetProperty("ClaimMenuType", BindingFlags.Instance | BindingFlags.NonPublic)!;
        // No constructor runs, so the getter must work without any field being set.
        return popup.GetValue(RuntimeHelpers.GetUninitializedObject(menu)) is MenuType.Result or MenuType.RewardCollect;
    }
}
