// Runs a round of Scratch, from buying the card to paying its win.
using System.Collections;
using Orvel.Play;
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Sells the card that the machine holds, lets the player scratch it and pays when it is completed.
/// A round starts with the play button, after which a hand scratches the card, or with a touch on
/// the foil, after which the player does. PlayRoundAsync prints the amounts, promises the reward
/// and opens the card; ScratchCardCompletedEvent later brings control back to OnCardCompleted,
/// which pays. The play button is disabled between those two. Changes of board, risk or segment are
/// passed to the machine, which replaces its card.
/// </summary>
public sealed class ScratchMenu(ScratchMachine machine)
    : BaseMainMenuSegmented<ScratchModel, SegmentedScratchCardModel, GameControlGroup, ScratchMachine>
{
    // Seconds between scratching sounds; negative, so that each starts while the previous one fades.
    private const float OffsetBetweenSoundCycles = -0.06f;

    private const float SoundVolume = 0.4f;

    /// <summary>
    /// Set before the reward is given, because CalculateRewardedRewards reads it.
    /// </summary>
    private ScratchCardCompletedEvent _lastCompleted;
    private Routine? _soundRoutine;
    /// <summary>
    /// True only during the click that OnTouched makes, so that Play can tell who is going to
    /// scratch.
    /// </summary>
    private bool _isBoughtByTouch;

    public required Button PlayButton { get; init; }

    public override ScratchMachine Machine => machine;
    public override int RiskOptionCount => CurrentSegment.Risks.Count;
    public override int BoardOptionCount => CurrentCards.Length;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. CurrentCards.Select(static card => $"{card.ItemCount}")];

    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override int ReportedSegment => CurrentSegment.MinPlayCount;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;
    protected override bool UseBoardFeatureResetting => true;

    // A new card alone doesn't end the round: the last win must be paid, too.
    protected override bool IsGameFinishedOnMachineReady => OpenWagers.Count == 0;

    /// <summary>True while the player can scratch a card that they have bought.</summary>
    private bool IsCardOpen
    {
        set
        {
            // OnUpdate assigns this again and again, so the label is looked up and translated only
            // on a change.
            if (field == value)
                return;
            field = value;
            PlayButton.Object.Require<ButtonFace>().Text = Text(value ? "SCRATCH.GO_ON" : "CONTROLS.PLAY");
        }
    }

    /// <summary>
    /// The selection may be beyond what this segment offers: option 4 of 3 becomes index 2. The
    /// models require at least one risk and one card, so the limit is never -1.
    /// </summary>
    private int RiskIndex => Math.Min(SelectedRiskIndex, RiskOptionCount - 1);
    private ScratchCardModel[] CurrentCards => CurrentSegment.Risks[RiskIndex].Cards;
    private int SelectedCardIndex => Math.Min(SelectedBoardIndex, CurrentCards.Length - 1);

    public override bool Play(bool isRewarded)
    {
        bool isStarted = base.Play(isRewarded);
        // The machine answers this request by letting the hand scratch. After a touch it is left
        // out, because the player is already scratching.
        if (isStarted && !_isBoughtByTouch)
            new ScratchRequestEvent().Raise();
        return isStarted;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.ScratchStateChangedEvent += OnScratchStateChanged;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<ScratchCardCompletedEvent>(OnCardCompleted);
        ListenWhileShown<ScratchStartEvent>(OnTouched);
    }

    protected override void OnUpdate() => IsCardOpen = machine.CurrentCard is { ScratchMask.InputEnabled: true };

    protected override List<long> LoadBets() => MachineModel!.BetAmounts;

    protected override void UpdateConfig()
    {
        List<string> skins = MachineModel!.GetCardSkinRemoteAssetKeys();
        // Loads only pictures named after a configured skin plus ".surface". The menu doesn't wait
        // for them.
        Picture.Preload(name => skins.Exists(skin => name == skin + ".surface")).Forget("reading the tickets");
        base.UpdateConfig();
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        ControlGroup.SelectionController.SetVisibilities();
        // The first call creates a card, later ones discard the current card so that it is
        // replaced. During a running round the machine keeps its card and only remembers the new
        // choices.
        machine.Setup(MachineModel!, CurrentSegment, ControlGroup.SelectedBetIndex, SelectedCardIndex, RiskIndex);
    }

    protected override void ChangeBoardIndex() => machine.ChangeCardIndex(SelectedCardIndex);

    protected override void ProcessBoardFeatureResetting()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 0).Raise();
        // Selects the first board as well, so that the selection agrees with the reset unlock
        // index.
        new BoardIndexChangedEvent(0).Raise();
    }

    protected override bool TryToUpdateSegment(bool force)
    {
        bool isUpdated = base.TryToUpdateSegment(force);
        // The machine keeps its own reference to the segment and generates cards from it, so it
        // must hear about the change.
        if (isUpdated)
            new ScratchSegmentChangeEvent(CurrentSegment).Raise();
        return isUpdated;
    }

    protected override Task PlayRoundAsync()
    {
        OrvelScratchCard card = machine.CurrentCard!;
        // A free round may have another bet than the card shows.
        card.PrintAmounts(RoundBet);
        // The reward is known before the first scratch: the ticket's result was drawn when the
        // machine created the card.
        Promise(card.Reward.Value);
        new ScratchCardBoughtEvent().Raise();
        // Enables the foil and marks the machine as running, which also keeps changes of bet or
        // board from discarding the bought card.
        machine.ConfigureScratchInput(true);
        PlayButton.Interactable = false;
        // The task is complete as soon as the card is open. The round itself lasts until
        // ScratchCardCompletedEvent.
        return Task.CompletedTask;
    }

    protected override void OnBrokenOff() => PlayButton.Interactable = true;

    /// <summary>
    /// Ignores the given rewards, because the completed card carries its own reward for watching a
    /// video.
    /// </summary>
    protected override List<ProductItem> CalculateRewardedRewards(List<ProductItem> rewards) => [_lastCompleted.AdReward];

    // Buys the card when the player touches its foil, unless the card is already leaving.
    private void OnTouched(ScratchStartEvent touch)
    {
        // The machine isn't ready while a bought card is being scratched either, so further
        // strokes don't buy again.
        if (!machine.IsReadyToUse)
            return;
        _isBoughtByTouch = true;
        OnPlayButtonClick(false);
        _isBoughtByTouch = false;
    }

    private void OnCardCompleted(ScratchCardCompletedEvent completed)
    {
        // A card that made no progress pays nothing and leaves the button and the last result as
        // they are.
        if (!completed.ProgressedAny)
            return;
        _lastCompleted = completed;
        PlayButton.Interactable = true;
        FinishAndGiveReward(completed.Reward.Value, 0, completed.IsWin);
        // May move the player to another segment's cards, so the board is set up again, after the
        // win has been handed over.
        if (ProgressRemainingPlayCount())
            UpdateBoard();
    }

    private void OnScratchStateChanged(bool isScratching)
    {
        // Stops the old loop first; otherwise two loops would play over each other.
        _soundRoutine?.Stop();
        _soundRoutine = isScratching ? StartRoutine(PlayScratchSound()) : null;
    }

    private IEnumerator PlayScratchSound()
    {
        // Also ends when the card is removed, because IsScratching is false without a card.
        while (machine.IsScratching)
        {
            Sounds.Play(ScratchSounds.Scratch, 1, SoundVolume);
            // The clip is 0.36 seconds long, so the next one starts after 0.3 seconds.
            yield return Wait.Seconds(ScratchSounds.Scratch.Length + OffsetBetweenSoundCycles);
        }
    }
}
