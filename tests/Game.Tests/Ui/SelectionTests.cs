// Bets, boards and risks: what can be chosen, and how a video unlocks the next one.
using Orvel.Engine.Hosting;
using Orvel.Engine.Interface;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;
using Orvel.Ui.Selection;

namespace Orvel.Game.Tests.Ui;

public sealed class SelectionTests : IDisposable
{
    private static readonly string[] s_names = ["a", "b", "c", "d"];

    private readonly HeadlessHost _host = new(static () => GameConfigs.Instance.Game = new GameDefinition { App = OrvelApp.Plinko, Title = new("GAME"), Model = GameModel.Of<object>(""), Build = static () => { } }) { FailOnErrors = true };
    private readonly RiskSelector _risks;
    private readonly BoardSelector _boards;

    public SelectionTests()
    {
        _host.StepUntil(static () => GameManager.Instance.IsDataLoaded);
        SceneObject risks = Scene.Root.Add(RiskSelector.Build().At(0, 200)), boards = Scene.Root.Add(BoardSelector.Build(590).At(0, 0));
        (_risks, _boards) = (risks.Require<RiskSelector>(), boards.Require<BoardSelector>());
    }

    private static AccountViewModel Account => GameManager.Instance.Account;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void LockedOptionsOpenOneAfterTheOtherAndTheNewOneIsChosen()
    {
        SelectionController choice = Choose(SelectionRelationship.Independent);
        Assert.Equal([ButtonType.Selected, ButtonType.Rewarded, ButtonType.FirstLocked, ButtonType.Locked], States(_boards));
        _host.Tap("Boards/c");
        Watch(_boards, StatusCode.Success);
        Assert.Equal((1, 1, 0), (Account.UnlockedBoardIndex, choice.SelectedBoardIndex, choice.SelectedRiskIndex));
        Assert.Equal([ButtonType.NotSelected, ButtonType.Selected, ButtonType.Rewarded, ButtonType.FirstLocked], States(_boards));
        Watch(_boards, StatusCode.UnknownError);
        Watch(_boards, StatusCode.Success);
        Watch(_boards, StatusCode.Success);
        Watch(_boards, StatusCode.Success);
        Assert.Equal((3, 0), (Account.UnlockedBoardIndex, Account.UnlockedRiskIndex));

        var heard = new List<int>();
        Observer.Instance.Get<BoardIndexChangedEvent>().Subscribe(change => heard.Add(change.Index));
        _host.Tap("Boards/b");
        _host.Tap("Boards/b");
        Assert.Equal([1], heard);
    }

    [Fact]
    public void EveryBoardHasItsOwnRisksOrEveryRiskItsOwnBoards()
    {
        SelectionController choice = Choose(SelectionRelationship.BoardDependentRisk);
        Watch(_risks, StatusCode.Success);
        Watch(_boards, StatusCode.Success);
        Assert.Equal((1, 0), (choice.SelectedBoardIndex, choice.SelectedRiskIndex));
        Watch(_risks, StatusCode.Success);
        Watch(_risks, StatusCode.Success);
        Assert.Equal([1, 2], Account.UnlockedRiskFactorByBoard);
        _host.Tap("Boards/a");
        Assert.Equal((0, 1), (choice.SelectedBoardIndex, choice.SelectedRiskIndex));
        Assert.Equal(ButtonType.Rewarded, _risks.GetState(2));
        choice.Object.Destroy();

        choice = Choose(SelectionRelationship.RiskDependentBoard);
        Watch(_boards, StatusCode.Success);
        Watch(_boards, StatusCode.Success);
        Watch(_risks, StatusCode.Success);
        Assert.Equal((1, 0), (choice.SelectedRiskIndex, choice.SelectedBoardIndex));
        Assert.Equal([2], Account.UnlockedBoardIndexByRisk);
    }

    [Fact]
    public void TheFirstLockedBetIsOfferedForAVideoAndNoneBeyond()
    {
        var bets = Scene.Root.Add(BetController.Build().At(0, -400)).Require<BetController>();
        var heard = new List<int>();
        Observer.Instance.Get<BetIndexChangedEvent>().Subscribe(change => heard.Add(change.Index));
        bets.Configure([10, 20, 50, 100, 200], 2, 9);
        _host.Step();
        Assert.Equal((20, false), (bets.CurrentBet, IsOffered()));

        _host.Tap("More");
        _host.Tap("More");
        Assert.Equal((50, true), (bets.CurrentBet, IsOffered()));
        _host.PressKey("Escape");
        Assert.Equal((20, false), (bets.CurrentBet, IsOffered()));

        _host.Tap("More");
        bets.RewardedBetPopover!.Object.Find<BaseRewardedVideoBtn>()!.VideoCompleted!(new RewardedVideoShowCompleteArgs(StatusCode.Success, ""));
        Assert.Equal((50, 1, false), (bets.CurrentBet, Account.UnlockedBetIndex, IsOffered()));
        _host.Tap("More");
        Assert.Equal([1, 2, 1, 2, 3], heard);

        bool IsOffered() => bets.RewardedBetPopover!.Object.Active;
    }

    [Fact]
    public void AHeldStepperGoesOnAndAClickIsOneStep()
    {
        var bets = Scene.Root.Add(BetController.Build().At(0, -400)).Require<BetController>();
        bets.Configure([.. Enumerable.Range(1, 40).Select(static bet => 10L * bet)], 40, 0);
        _host.Step();
        _host.Tap("More");
        Assert.Equal(1, bets.SelectedBetIndex);
        var more = (IPressHandler)bets.Stepper.More;
        more.OnPressed(Input.Pointer);
        Assert.Equal(2, bets.SelectedBetIndex);
        _host.Step(0.35);
        Assert.Equal(2, bets.SelectedBetIndex);
        _host.Step(1);
        Assert.InRange(bets.SelectedBetIndex, 10, 14);
    }

    private static IEnumerable<ButtonType> States(ButtonGroupRewardedSelector selector) => Enumerable.Range(0, s_names.Length).Select(selector.GetState);

    private static void Watch(RewardedSelector selector, StatusCode status)
    {
        var result = new RewardedVideoShowCompleteArgs(status, "");
        (status == StatusCode.Success ? selector.RewardedButton.VideoCompleted : selector.RewardedButton.VideoFailed)!(result);
    }

    private SelectionController Choose(SelectionRelationship relationship)
    {
        var controller = new SelectionController { RiskSelector = _risks, BoardSelector = _boards, Relationship = relationship };
        Scene.Root.Add(new SceneObject("Choice") { Components = { controller } });
        controller.ConfigureSelectedIndices(-1, -1);
        controller.ConfigureBoards(s_names.Length, s_names).ConfigureRisks(s_names.Length, s_names);
        _host.Step();
        return controller;
    }
}
