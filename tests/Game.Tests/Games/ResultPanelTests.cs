// The result of a round in every game that has a popup for it: it lies over the controls, and no tap on it stakes the next bet.
using Orvel.Ui;
using Orvel.Ui.Controls;
using static Orvel.Game.Tests.RestartableGame;

namespace Orvel.Game.Tests.Games;

public sealed class ResultPanelTests
{
    private static readonly OrvelApp[] s_withoutPopup = [OrvelApp.Plinko, OrvelApp.PenaltyShoot, OrvelApp.IceFishing, OrvelApp.ArrowRush, OrvelApp.Dice, OrvelApp.ZezoveRevoved];

    public static TheoryData<OrvelApp> Games => [.. GameStart.Apps.Except(s_withoutPopup)];

    [Theory]
    [MemberData(nameof(Games))]
    public void ADoubleClickWherePlayWasStakesNoBet(OrvelApp app)
    {
        using var game = new RestartableGame(app);
        game.Start(1);
        GameConfigs.Instance.AutoLB!.Clear();
        game.Run.StepUntil(() =>
        {
            if (CurrentMenu is MenuType.Result or MenuType.RewardCollect)
                return true;
            game.Visitor.NextMove(int.MaxValue)?.Make();
            return false;
        }, 600);

        SceneObject popup = MenuManager.Service.GetMenu(CurrentMenu)!.Object;
        (Rect controls, Rect play) = Scene.FindAll<ControlPanel>().First(static one => one.Object.Active).RestingRects;
        SceneObject? goOn = null;
        long gems = Account.SoftCurrencyBalance + Account.OwedGems;
        // Blackjack's leaves by itself: there the taps come just then.
        game.Run.StepUntil(() => MenuManager.Service.IsNavigating
            || (goOn = Input.HitTest(play.Center)?.FindAbove<Button>()?.Object) is { InteractableInTree: true, Name: "Collect" or "Continue", Scale.X: 1 } && popup.Child("Column")!.Scale.X == 1, 5);
        if (goOn != null)
        {
            Assert.Equal(play, goOn.WorldRect);
            Assert.Equal((controls.X, controls.Y, controls.Width), (popup.Child("Panel")!.WorldRect.X, popup.Child("Panel")!.WorldRect.Y, popup.Child("Panel")!.Width));
        }
        for (int tap = 0; tap < 4; tap++)
        {
            game.Run.Tap(play.Center);
            game.Run.Step(0.04);
        }
        game.Run.Step(2);
        Assert.Equal((MenuType.Main, false, gems, 0), (CurrentMenu, Visitor.IsInRound, Account.SoftCurrencyBalance, Account.OwedGems));
    }
}
