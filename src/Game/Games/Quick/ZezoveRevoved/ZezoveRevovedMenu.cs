// Runs the rounds of Zezove Revoved, each a single tap that spends a bet.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>Raised when a tap's result is decided, so that tests can record it.</summary>
public readonly record struct BubbleDecidedEvent(Bubble Bubble) : IEvent;

public sealed class ZezoveRevovedMenu(BubbleMachine machine, GoldenPinController goldenPinController, Lagoon lagoon, TapHint hint)
    : BaseMainMenuSegmented<BubbleModel, BubbleSegmentModel, GameControlGroup, BubbleMachine>
{
    private const float PraiseDelay = 0.2f;

    private Bubble? _tapped;
    private (bool Pin, bool Growing) _boosters;

    public override BubbleMachine Machine => machine;
    public override int RiskOptionCount => CurrentSegment.ModelsByRisk.Count;
    public override int BoardOptionCount => BoardsOf(SelectedRiskIndex).Count;
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        BoardsOf(SelectedRiskIndex).ConvertAll(static board => BubbleRules.Format(board.MaxMultiplier));

    protected override MenuType ClaimMenuType => MenuType.None;
    protected override int ReportedSegment => CurrentSegment.MinPlayCount;
    protected override bool IsAutoExperienceAtGameComplete => false;
    protected override bool IsBetSpendPerTurn => true;

    public List<BubbleKind> GetKinds(int risk, int board)
    {
        List<BubbleBoardModel> boards = BoardsOf(risk);
        return MachineModel!.GetKinds(boards[Math.Clamp(board, 0, boards.Count - 1)]);
    }

    public override bool Play(bool isRewarded)
    {
        // Apply a new configuration first, because it can remove the tapped bubble.
        UpdateGameState(false);
        return _tapped != null && base.Play(isRewarded);
    }

    protected override void OnAfterShow(object? param)
    {
        // Keep the growing bubbles, earned with a video, when the base call rebuilds the field.
        int[] growing = [.. machine.Bubbles.Where(static bubble => bubble.Type == BubbleType.Growing).Select(static bubble => bubble.StageIndex)];
        base.OnAfterShow(param);
        machine.RestoreGrowingBubbles(growing);
        if (machine.HasActiveGrowingBubble)
            UpdateGameState(true);
        machine.OnTryToPopBubble += OnTryToPopBubble;
        ListenWhileShown<GrowingBubbleEarnedEvent>(_ => machine.ActivateGrowingBubble());
    }

    protected override void OnAfterHide()
    {
        base.OnAfterHide();
        machine.OnTryToPopBubble -= OnTryToPopBubble;
    }

    // Boosters can end between two taps, so check them in every frame.
    protected override void OnUpdate()
    {
        (bool Pin, bool Growing) boosters = (goldenPinController.IsActive, machine.HasActiveGrowingBubble);
        if (boosters == _boosters || !machine.IsReadyToUse)
            return;
        _boosters = boosters;
        hint.Advise(boosters.Pin, boosters.Growing);
        UpdateGameState(false);
    }

    protected override bool TryToOffer(AutoLBReason reason) =>
        (reason != AutoLBReason.GrowingBubble || machine.IsGrowingBubbleConfigured) && base.TryToOffer(reason);

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        _tapped = null;
        machine.Setup(MachineModel!, CurrentSegment, SelectedRiskIndex, SelectedBoardIndex);
    }

    /// <summary>An active booster counts as a running game, which locks bet and board.</summary>
    protected override void UpdateGameState(bool isRunning) =>
        base.UpdateGameState(isRunning || goldenPinController.IsActive || machine.HasActiveGrowingBubble);

    protected override Task PlayRoundAsync()
    {
        Bubble bubble = _tapped!;
        BubbleKind kind = bubble.Kind!;
        Vector2 place = bubble.Object.WorldPosition;
        bool hasPin = goldenPinController.IsActive;
        bool isPopped = machine.TryToPopBubble(bubble, hasPin);
        long reward = Gems.WinOrStake(RoundBet, kind.Model.Multiplier);
        Promise(isPopped ? reward : 0);
        new BubbleDecidedEvent(bubble).Raise();

        ProgressExperience(Configs.BallDropExperience);
        if (hasPin)
            goldenPinController.PlayPinAnimation(bubble);
        lagoon.React(isPopped, place, kind);
        hint.Tell(kind, isPopped, reward, hasGrown: bubble.Kind != kind);
        if (isPopped)
            PlayPopEffectAsync(kind, place, reward).Forget("the praise for a pop");
        FinishAndGiveReward(reward, kind.Model.Multiplier, isPopped);
        if (ProgressRemainingPlayCount())
            UpdateBoard();
        return Task.CompletedTask;
    }

    private List<BubbleBoardModel> BoardsOf(int risk) => CurrentSegment.ModelsByRisk[Math.Clamp(risk, 0, RiskOptionCount - 1)].Boards;

    private void OnTryToPopBubble(Bubble bubble)
    {
        _tapped = bubble;
        OnPlayButtonClick(false);
        _tapped = null;
    }

    // Shows the win at the bubble's place, then a word of praise below it.
    private async Task PlayPopEffectAsync(BubbleKind kind, Vector2 place, long reward)
    {
        EffectType effect = WinShow.EffectFor(kind.Model.Multiplier);
        Rect field = machine.Object.WorldRect;
        float spaceAbove = effect == EffectType.SlotBigWin ? 680 : 330;
        float y = Math.Min(Math.Max(place.Y, field.Y + 170), field.Top - spaceAbove);
        place = new Vector2(Math.Clamp(place.X, -330, 330), y);
        // Play the small effect instead: the medium one also praises the player, as BubbleVFX does below.
        if (effect == EffectType.SlotMediumWin)
            WinShow.Play(EffectType.SlotSmallWin, reward, place, gems: 6);
        else
            WinShow.Play(effect, reward, place);
        await Frame.Delay(PraiseDelay, Lifetime);
        WinShow.Spawn<BubbleVFX>()?
            .Setup(kind.PhaseIndex, kind.Phase.Color, kind.Phase.FeedbackScale, place - new Vector2(0, 110))
            .Play();
    }
}
