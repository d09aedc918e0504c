// The round of Zezove Revoved is one tap: the bet is spent, the bubble pops or wobbles, and a pop is paid at once.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>A tap on this bubble has been decided. The players of the tests keep their book by it.</summary>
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
    public override IReadOnlyList<string> BoardOptionDescriptions => BoardsOf(SelectedRiskIndex).ConvertAll(static board => BubbleRules.Format(board.MaxMultiplier));

    protected override MenuType ClaimMenuType => MenuType.None;
    protected override int ReportedSegment => CurrentSegment.MinPlayCount;
    protected override bool IsAutoExperienceAtGameComplete => false;
    protected override bool IsBetSpendPerTurn => true;

    /// <summary>The kinds of bubbles of a choice, or of the nearest one that there is.</summary>
    public List<BubbleKind> GetKinds(int risk, int board) => MachineModel!.GetKinds(BoardsOf(risk)[Math.Clamp(board, 0, BoardsOf(risk).Count - 1)]);

    /// <summary>Only a tap on a bubble begins a round.</summary>
    public override bool Play(bool isRewarded)
    {
        // A configuration that has waited for the last round comes now, and takes the tapped bubble with it before a bet is spent.
        UpdateGameState(false);
        return _tapped != null && base.Play(isRewarded);
    }

    protected override void OnAfterShow(object? param)
    {
        // The field is built anew, but a look at the leaderboard doesn't cost what a video has earned.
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

    // Both boosters end without a tap: the pin's time runs out, the last growing bubble escapes.
    protected override void OnUpdate()
    {
        (bool Pin, bool Growing) boosters = (goldenPinController.IsActive, machine.HasActiveGrowingBubble);
        if (boosters == _boosters || !machine.IsReadyToUse)
            return;
        _boosters = boosters;
        hint.Advise(boosters.Pin, boosters.Growing);
        UpdateGameState(false);
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        _tapped = null;
        machine.Setup(MachineModel!, CurrentSegment, SelectedRiskIndex, SelectedBoardIndex);
    }

    /// <summary>A booster keeps the game running, and so the bet and the board as they are.</summary>
    protected override void UpdateGameState(bool isRunning) => base.UpdateGameState(isRunning || goldenPinController.IsActive || machine.HasActiveGrowingBubble);

    protected override Task PlayRoundAsync()
    {
        Bubble bubble = _tapped!;
        (BubbleKind kind, Vector2 place, bool hasPin) = (bubble.Kind!, bubble.Object.WorldPosition, goldenPinController.IsActive);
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

    // The amount rises from where the bubble was, and the word follows below it; both stay clear of the stage's edges.
    private async Task PlayPopEffectAsync(BubbleKind kind, Vector2 place, long reward)
    {
        EffectType effect = WinShow.EffectFor(kind.Model.Multiplier);
        Rect field = machine.Object.WorldRect;
        place = new Vector2(Math.Clamp(place.X, -330, 330), Math.Min(Math.Max(place.Y, field.Y + 170), field.Top - (effect == EffectType.SlotBigWin ? 680 : 330)));
        // A middling win would bring a word of its own.
        if (effect == EffectType.SlotMediumWin)
            WinShow.Play(EffectType.SlotSmallWin, reward, place, gems: 6);
        else
            WinShow.Play(effect, reward, place);
        await Frame.Delay(PraiseDelay, Lifetime);
        WinShow.Spawn<BubbleVFX>()?.Setup(kind.PhaseIndex, kind.Phase.Color, kind.Phase.FeedbackScale, place - new Vector2(0, 110)).Play();
    }
}
