// Video Poker's round: PLAY turns the cards, and DRAW replaces those not held.
using System.Globalization;
using Orvel.App.Models;
using Orvel.Meta.PayoutInfo;
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Widgets;
using static Orvel.Games.Cards.VideoPoker.VideoPokerControlGroup;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>Raised with all hands after the deal and again after the draw; the latest ones decide the payout.</summary>
public readonly record struct VideoPokerHandsEvent(IReadOnlyList<IReadOnlyList<int>> Hands, bool IsFinal) : IEvent;

public sealed class VideoPokerMainMenu(VideoPokerMachine machine, RectStater rectStater)
    : BaseMainMenuSegmented<VideoPokerModel, VideoPokerSegmentModel, VideoPokerControlGroup, VideoPokerMachine>
{
    public override VideoPokerMachine Machine => machine;
    public IReadOnlyList<VideoPokerBoardModel> Boards => CurrentSegment.Boards;
    public override int BoardOptionCount => Boards.Count;
    public override int RiskOptionCount => BoardModel.Risks.Count;
    public VideoPokerRiskModel RiskModel => OfRisk(BoardModel.Risks);

    public override IReadOnlyList<string> BoardOptionDescriptions => [.. Boards.Select(static board =>
        Text(board.HandCount > 1 ? "VIDEO_POKER.BUTTON.MULTIPLE_HANDS" : "VIDEO_POKER.BUTTON.ONE_HAND", board.HandCount))];

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override bool CanShowResultAtLose => false;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;

    // The machine gets ready while `PrepareMenuToNewGame` is still running, which unlocks the controls itself.
    protected override bool IsGameFinishedOnMachineReady => false;

    private VideoPokerBoardModel BoardModel => OfBoard(Boards);

    public void OnDrawCards()
    {
        if (ControlGroup.CurrentState == GameState.DrawCards)
            ContinueRound(DrawAsync);
    }

    public void OnPayoutInfoButtonClicked()
    {
        IEnumerable<KeyValuePair<string, string>> rows =
            from entry in machine.RiskModel.Combos
            where entry.Type != VideoPokerCombo.None
            orderby entry.Multiplier descending
            select KeyValuePair.Create(
                VideoPokerComboLocalizationKeys.GetLocalizedString(entry.Type)!,
                entry.Multiplier.ToString("0.##", CultureInfo.InvariantCulture));
        MenuManager.Navigate(MenuType.PayoutInfo, new PayoutInfoMenu.Args(new(rows), "VIDEO_POKER.PAYOUT_INFO.TITLE"));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.StateChanged += state => ControlGroup.SetState(state switch
        {
            VideoPokerMachineState.Preparing or VideoPokerMachineState.ReadyToPlay => GameState.ReadyToPlay,
            VideoPokerMachineState.Selecting => GameState.DrawCards,
            _ => GameState.InGame,
        });
        machine.GameCompleted += OnGameCompleted;
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        machine.Setup(MachineModel!, BoardModel, RiskModel, () => ControlGroup.ShownBet);
    }

    protected override void UpdateGameState(bool isRunning)
    {
        rectStater.SetState(isRunning ? 1 : 0);
        base.UpdateGameState(isRunning);
    }

    protected override Task PlayRoundAsync()
    {
        // Save the dealt hands' payout for players who quit now: refunds would reward quitting bad hands.
        PromiseHands([.. machine.Hands.Select(static hand => hand.CardIds)], isFinal: false);
        Task flips = machine.StartGame(RoundToken);
        TryShowTutorial();
        return flips;
    }

    protected override void PrepareMenuToNewGame()
    {
        if (ProgressRemainingPlayCount())
            UpdateBoard();
        else
            machine.Reset();
        base.PrepareMenuToNewGame();
    }

    protected override Func<bool> GetConditionFor(TutorialType type) =>
        type == TutorialType.FirstStepTutorial
            ? () => machine.State is VideoPokerMachineState.Flipping or VideoPokerMachineState.Selecting
            : base.GetConditionFor(type);

    private Task DrawAsync()
    {
        List<int>[] drawn = machine.DecideDraw();
        PromiseHands([.. machine.Hands.Zip(drawn, static (hand, ids) => hand.HeldCardIds.Concat(ids).ToList())], isFinal: true);
        return machine.SwapCards(drawn, RoundBet, RoundToken);
    }

    private void OnGameCompleted(VideoPokerOutcome outcome)
    {
        FinishAndGiveReward(outcome.Reward, outcome.Multiplier, outcome.IsWin);
        if (outcome.IsWin)
            FeedbackManager.Provider.Feed(Feedback.Success, volume: 0.4f);
    }

    private void PromiseHands(IReadOnlyList<int>[] hands, bool isFinal)
    {
        Promise(machine.RiskModel.GetOutcome(hands, RoundBet).Reward);
        new VideoPokerHandsEvent(hands, isFinal).Raise();
    }
}
