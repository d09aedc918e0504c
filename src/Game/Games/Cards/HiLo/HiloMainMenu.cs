// Runs a round of Hi-Lo, guess after guess, until it ends or the player collects.
using Orvel.App.Models;
using Orvel.Games.Common.Cards;
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Drives a round through button clicks instead of one long task: PlayRoundAsync opens the controls
/// and returns at once. Each guess then goes from MoveNext to HandleMoveNext, which settles the
/// result, waits for the machine to deal, and either opens the controls again or ends the round in
/// HandleBoardCompletionAsync. Collecting goes straight to that last step, and a skip takes the
/// path of a guess without a bet type. The machine's CardMovedNextEvent puts the next guesses on
/// the buttons while the deal is still being awaited. SetupCore prepares the next round.
/// </summary>
public sealed class HiloMainMenu(HiloMachine machine, RectStater rectStater)
    : BaseMainMenuSegmented<HiloModel, HiloSegmentModel, HiloGameControlGroup, HiloMachine>
{
    private const int IdleLayout = 0, RoundLayout = 1;

    private const float SecondsBeforeLoss = 0.25f, SecondsBeforeNewCard = 0.4f;

    /// <summary>
    /// Nothing here sets this back, so skips add up across rounds against the limit of the current
    /// risk level.
    /// </summary>
    private int _usedSkipCount;

    public override HiloMachine Machine => machine;
    public HiloModel Model => MachineModel!;
    public IReadOnlyList<HiloBoardModel> Boards => CurrentSegment.Boards;

    public override float LastMultiplier => machine.LastMultiplier;
    public override int BoardOptionCount => Boards.Count;
    public override int RiskOptionCount => OfBoard(Boards).Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. Boards.Select(static board => $"{board.CardCount}")];

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override bool UseBoardFeatureResetting => true;
    protected override float RewardedClaimMultiplier => Model.RewardedMultiplier;
    protected override float ReclaimMultiplier => Model.ReclaimMultiplier;

    /// <summary>
    /// Unless the type is Always, a skip is offered only while there is no reward to lose. With a
    /// SkipCount of 3, the third skip is the last.
    /// </summary>
    private bool IsSkipOffered =>
        (Model.SkipType == SkipType.Always || CurrentReward <= 0)
        && _usedSkipCount < machine.CurrentRiskModel.SkipCount
        && !(IsTutorialActive && TutorialService.CurrentTutorial!.TutorialType == TutorialType.Play);

    private bool IsFirstStepTutorialPending =>
        Model.FirstStepTutorialCount > 0
        && !TutorialUtils.IsCompleted(TutorialType.FirstStepTutorial)
        && TutorialUtils.GetActiveAutoShowTutorials(Configs.TutorialsConfig).Contains(TutorialType.FirstStepTutorial);

    /// <summary>Makes this guess and deals the next card, but only if a guess button offers it.</summary>
    public void MoveNext(HiloMachine.BetType betType)
    {
        if (!Enum.IsDefined(betType))
            Log.Error($"{betType} is not a valid bet type.");
        else if (machine.CurrentBetModel is { } bet && (betType == bet.Low || betType == bet.High))
            ContinueRound(() => HandleMoveNext(betType));
    }

    public void OnCollectButtonClicked()
    {
        if (ControlGroup.IsCollectEnabled)
            ContinueRound(() => HandleBoardCompletionAsync(isWon: true));
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<CardMovedNextEvent>(OnCardMovedNext);
        ListenWhileShown<TutorialStartedEvent>(_ => ConfigureSkipButton());
        ListenWhileShown<TutorialCompletedEvent>(_ => ConfigureSkipButton());
        ControlGroup.SkipButton.VideoCompleted = _ => Skip();
    }

    protected override List<long> LoadBets() => Model.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        SetupCore();
    }

    protected override Task PlayRoundAsync()
    {
        // No refund if the game closes, or players would quit after a bad card.
        Promise(0);
        machine.IsRunning = true;
        new HiloRoundStartedEvent().Raise();
        rectStater.SetState(RoundLayout);
        machine.Table.Invite();
        OpenControls();
        return Task.CompletedTask;
    }

    /// <summary>
    /// The machine sets IsReadyToUse after a deal only if a single card has been dealt, so the
    /// first-step tutorial can start only on a round's first card.
    /// </summary>
    protected override Func<bool> GetConditionFor(TutorialType type) => type switch
    {
        TutorialType.Collect => () => ControlGroup.IsCollectEnabled,
        TutorialType.FirstStepTutorial => () =>
            machine is { IsRunning: true, IsReadyToUse: true }
            && ControlGroup.CanGuess
            && Model.FirstStepTutorialCount > 0
            && HiloRules.MiddleCardIds.Contains(machine.CurrentCard!.Id),
        _ => base.GetConditionFor(type),
    };

    protected override void OnBrokenOff() => SetupCore();

    private void SetupCore()
    {
        // All guesses win in this tutorial, so avoid cards with high payouts.
        int firstCardId = IsFirstStepTutorialPending ? EnumerableUtils.PickRandom(HiloRules.MiddleCardIds) : Deck.AnyCard;
        // Setup must come first: it selects the risk level whose SkipCount ConfigureSkipButton
        // reads. It starts dealing the first card without waiting for it to land.
        machine.Setup(Model, ControlGroup.HistoryController, SegmentIndex, SelectedBoardIndex, SelectedRiskIndex, firstCardId);
        rectStater.SetState(IdleLayout, isImmediate: true);
        ControlGroup.SetInGameControls(claimEnabled: false, inGameEnabled: false, collectAmount: 0);
        ControlGroup.ResetGuesses();
        ConfigureSkipButton();
    }

    private void OpenControls()
    {
        ControlGroup.SetInGameControls(claimEnabled: CurrentReward > 0, inGameEnabled: true, CurrentReward);
        ConfigureSkipButton();
        TryShowTutorial();
    }

    // A null bet type means that the player skips the card.
    private async Task HandleMoveNext(HiloMachine.BetType? betType)
    {
        HiloGuess? guess = null;
        GuessButton? pressed = null;
        if (betType is { } type)
        {
            guess = DecideAndPromise(type);
            // Look the button up now, because new guesses reach the buttons during the deal and
            // betType may then match neither.
            pressed = ControlGroup.ButtonOf(type);
        }
        // Closed before the wait, so that the buttons take no second guess or collect while the
        // card is on its way.
        ControlGroup.SetInGameControls(claimEnabled: false, inGameEnabled: false, CurrentReward);
        pressed?.Hold();

        bool canGoOn = await machine.MoveNextAsync(guess, RoundToken);
        // A skip counts as right, so a skip that empties the deck still pays out a reward already
        // won.
        bool isRight = guess?.IsRight ?? true;
        pressed?.ShowVerdict(isRight);
        if (canGoOn)
            OpenControls();
        else
            // A win of less than one gem is a loss: `FinishAndGiveReward` would pay the whole bet.
            await HandleBoardCompletionAsync(isRight && CurrentReward > 0);
    }

    private HiloGuess DecideAndPromise(HiloMachine.BetType betType)
    {
        HiloGuess guess = machine.Decide(betType);
        // Promised before the card is dealt, with 0 for a wrong guess. The multiplier is the
        // round's total, so it applies to the round's bet and not to the last reward.
        Promise(guess.IsRight ? Gems.Win(RoundBet, guess.Multiplier) : 0);
        guess.Raise();
        return guess;
    }

    private async Task HandleBoardCompletionAsync(bool isWon)
    {
        ControlGroup.SetInGameControls(claimEnabled: false, inGameEnabled: false, isWon ? CurrentReward : 0);
        if (!isWon)
            await Frame.Delay(SecondsBeforeLoss, RoundToken);
        else if (CurrentReward > RoundBet)
            machine.Table.Celebrate();
        // Pay before SetupCore, which clears the multipliers and so turns LastMultiplier back to
        // 0.
        FinishAndGiveReward(CurrentReward, LastMultiplier, isWon);
        await Frame.Delay(SecondsBeforeNewCard, RoundToken);
        // Keep showing the last card until the player collects the result.
        KeepInSight(machine.Object);
        if (ProgressRemainingPlayCount())
            UpdateBoard();
        else
            SetupCore();
    }

    private void Skip()
    {
        // Check again, since the offer may have ended while the video played. The skip is counted
        // only if ContinueRound accepts it.
        if (IsSkipOffered && ContinueRound(() => HandleMoveNext(betType: null)))
            _usedSkipCount++;
    }

    // Shows the next guesses on the buttons, unless the round is over.
    private void OnCardMovedNext(CardMovedNextEvent moved)
    {
        // The machine records a correct guess before it raises this event, so RemainingBetCount
        // already includes it. The first card raises the event too, which fills the buttons before
        // PLAY.
        if (!machine.Table.ShowsWrongCard && machine.RemainingBetCount > 0)
            ControlGroup.SetBets(moved.Bets);
        ConfigureSkipButton();
    }

    private void ConfigureSkipButton() => ControlGroup.SkipButton.Object.Active = IsSkipOffered;
}

/// <summary>Tells the tests' simulated players that a round has started.</summary>
public readonly record struct HiloRoundStartedEvent : IEvent;
