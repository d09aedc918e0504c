// The screen of Plinko: each play drops chips, and each chip is paid when it lands.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;

namespace Orvel.Games.Plinko;

public sealed class PlinkoMainMenu : BaseMainMenu<PlinkoModel, GameControlGroup, BasePlinkoMachine>
{
    private const int SaveWhenChipsCollected = 50;

    private readonly BasePlinkoMachine _machine;
    private int _collectedChipsCount;
    private int _bulkPlayCount;
    private bool _isBoosted;
    private BetsByRiskSegment? _currentBetSegment;

    public PlinkoMainMenu(BasePlinkoMachine machine) => _machine = machine;

    /// <summary>Light that flashes where the balls start to fall.</summary>
    public SceneObject? BallGlow { get; init; }

    /// <summary>The sign with the game's name, from behind which the chips drop.</summary>
    public SceneObject? Sign { get; init; }

    /// <summary>The boosters that stay on the board for a limited time: shield, gate and jackpot.</summary>
    public IReadOnlyList<BoardBooster> Boosters { get; init; } = [];

    public PlinkoBoardModel CurrentBoardModel => MachineModel!.BoardModels[SelectedBoardIndex];

    /// <summary>Number of balls that the next play drops.</summary>
    public int SpawnCount => _bulkPlayCount > 0 ? _bulkPlayCount : Math.Max(1, CurrentBoardModel.SpawnCount);

    public override BasePlinkoMachine Machine => _machine;
    public override int RiskOptionCount => MachineModel!.BoardModels[0].ChanceItems[0].SlotModels?.Count ?? 0;
    public override int BoardOptionCount => MachineModel!.BoardModels.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. MachineModel!.BoardModels.Select(static board => $"{board.RowCount}")];

    protected override MenuType ClaimMenuType => MenuType.None;
    protected override int DefaultBetIndex => _currentBetSegment?.BetsByRisk[SelectedRiskIndex].DefaultIndex ?? 0;
    protected override bool AllowsParallelPlays => true;
    protected override bool UseBoardFeatureResetting => true;
    protected override bool IsAutoExperienceAtGameComplete => false;

    // Counts a boosted board as in use, because setting it up again would end the boost.
    protected override bool IsBoardInUse => IsGameRunning || _machine.SlotController.IsAnyBoosted;

    protected override bool IsConfigChanged => base.IsConfigChanged || MachineModel!.Shape != _machine.Shape;

    public override void LoadMachineData() => _machine.LoadAsync().Forget("the recorded falls");

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<SlotCollectedChipEvent>(OnChipCollected);
        ListenWhileShown<PlinkoCompletedEvent>(_ => UpdateGameState(false));
        ListenWhileShown<ChipAddedEvent>(added => added.Chip.Carry(AddWager(added.Source.Wager!.Bet, isRewarded: true)));
        ListenWhileShown<GemPurchasedEvent>(_ => RefreshBets());
        ListenWhileShown<FreeBallsEarnedEvent>(OnFreeBallsEarned);
    }

    protected override void OnLateUpdate()
    {
        bool isBoosted = _machine.SlotController.IsAnyBoosted;
        for (int i = 0; i < Boosters.Count; i++)
            isBoosted |= Boosters[i].IsRunning;
        if (isBoosted == _isBoosted)
            return;
        _isBoosted = isBoosted;
        UpdateBoardRiskBlock();
        TryToUpdateConfig(false);
    }

    protected override List<long> LoadBets()
    {
        _currentBetSegment = SegmentForBalance;
        if (_currentBetSegment != null)
            return _currentBetSegment.BetsByRisk[SelectedRiskIndex].Bets;
        Log.Warning("No bet segment found. Using old bet system.");
        return CurrentBoardModel.Bets;
    }

    protected override void UpdateConfig()
    {
        Account.MinBalanceForPlay = MachineModel!.MinBalanceForPlay;
        base.UpdateConfig();
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        // This pays the chips that are still falling, before the new board removes them.
        UpdateGameState(false);
        _machine.Setup(MachineModel!, CurrentBoardModel, SelectedBoardIndex, SelectedRiskIndex);
        // Block the controls until the new board is ready.
        UpdateBoardRiskBlock();
    }

    protected override void ChangeRiskIndex()
    {
        _machine.UpdateMultipliersWith(SelectedRiskIndex);
        UpdateBets();
    }

    protected override Task PlayRoundAsync()
    {
        PlinkoChip[] chips = _machine.Drop(SpawnCount);
        _bulkPlayCount = 0;
        foreach ((PlinkoChip chip, Wager wager) in chips.Zip(SplitRound(chips.Length)))
            chip.Carry(wager);
        Flash();
        Sounds.Play(PlinkoSounds.Drop, Rng.Range(0.95f, 1.05f));
        new PlinkoPlayEvent(chips.Length, false).Raise();
        return Task.CompletedTask;
    }

    protected override void UpdateGameState(bool isRunning)
    {
        base.UpdateGameState(isRunning);
        UpdateBoardRiskBlock();
        RefreshBets();
    }

    protected override void ProcessBoardFeatureResetting()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 0).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndexByBoard, new List<int> { 0 }).Raise();
        new BoardIndexChangedEvent().Raise();
        new RiskFactorChangedEvent().Raise();
    }

    protected override Func<bool> GetConditionFor(TutorialType type) => type == TutorialType.BasketWithAds
        ? () => !IsGameRunning && HasChargedSlot
        : base.GetConditionFor(type);

    private bool HasChargedSlot =>
        _machine.SlotController.SpawnedSlots.Any(static slot => slot.CurrentChargeState == Slot.ChargeState.ChargeCompleted);

    private BetsByRiskSegment? SegmentForBalance => MachineModel!.BetsByRiskSegments?.GetSegmentForBalance(Account.SoftCurrencyBalance);

    // Offers higher bets once the player can afford them, and keeps offering them even if the balance drops.
    private void RefreshBets()
    {
        if (!IsGameRunning && SegmentForBalance?.MinBalance > _currentBetSegment?.MinBalance)
            UpdateBets();
    }

    private void OnChipCollected(SlotCollectedChipEvent landing)
    {
        Slot slot = landing.Slot;
        long reward = slot.GetWin(landing.Wager!.Bet);
        WinShow.Play(slot.EffectType, reward, slot.WinPlace, slot.Color, isOneOfMany: true);
        ProgressExperience(Configs.BallDropExperience);
        FinishAndGiveReward(landing.Wager, reward, slot.Multiplier, isWin: true);
        if (++_collectedChipsCount < SaveWhenChipsCollected)
            return;
        _collectedChipsCount = 0;
        Account.SaveData(false);
    }

    private void OnFreeBallsEarned(FreeBallsEarnedEvent earned)
    {
        _bulkPlayCount = earned.BallCount;
        Play(true);
    }

    private void Flash()
    {
        if (Sign != null)
        {
            Tween.Kill(Sign, complete: true);
            Sign.PunchPosition(new Vector2(0, 10), 0.2f, 6);
        }
        if (BallGlow == null)
            return;
        Tween.Kill(BallGlow, complete: true);
        BallGlow.Alpha = 0;
        BallGlow.FadeTo(1, 0.05f).Ease(Ease.InOutElastic).Loops(6, LoopMode.Yoyo);
    }

    // Locks the selectors for board and risk during a boost, because changing the board or risk would end it.
    private void UpdateBoardRiskBlock()
    {
        UpdateGameplayAvoidedItems(IsGameRunning || !_machine.IsReadyToUse);
        // Lock everything except the bet selector, which stays usable during a boost.
        if (_isBoosted)
            UpdateGameplayAvoidedItems(true, ControlGroup.BetController.Object);
    }
}
