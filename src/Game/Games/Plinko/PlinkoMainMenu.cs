// The screen of Plinko: a play drops chips, and each one is paid when it lands.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;

namespace Orvel.Games.Plinko;

public sealed class PlinkoMainMenu : BaseMainMenu<PlinkoModel, GameControlGroup, BasePlinkoMachine>
{
    private const int SaveWhenChipsCollected = 50;

    private readonly BasePlinkoMachine _machine;

    // Those that are active: a renewed one is still one.
    private readonly HashSet<string> _boosters = [];
    private int _collectedChipsCount;
    private int _bulkPlayCount;
    private BetsByRiskSegment? _currentBetSegment;

    public PlinkoMainMenu(BasePlinkoMachine machine) => _machine = machine;

    /// <summary>Flashes with every play.</summary>
    public SceneObject? BallGlow { get; init; }

    /// <summary>Jumps as it lets a chip out.</summary>
    public SceneObject? Sign { get; init; }

    public PlinkoBoardModel CurrentBoardModel => MachineModel!.BoardModels[SelectedBoardIndex];

    /// <summary>Chips of the next play: those that were earned, else those of the board.</summary>
    public int SpawnCount => _bulkPlayCount > 0 ? _bulkPlayCount : CurrentBoardModel.SpawnCount;

    public override BasePlinkoMachine Machine => _machine;
    public override int RiskOptionCount => MachineModel!.BoardModels[0].ChanceItems[0].SlotModels?.Count ?? 0;
    public override int BoardOptionCount => MachineModel!.BoardModels.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. MachineModel!.BoardModels.Select(static board => $"{board.RowCount}")];

    protected override MenuType ClaimMenuType => MenuType.None;
    // With other bets to choose from the player's own stays, or the next lower one.
    protected override int DefaultBetIndex
    {
        get
        {
            if (_currentBetSegment?.BetsByRisk[SelectedRiskIndex] is not { } offer)
                return 0;
            long chosen = CurrentBet;
            return chosen > 0 ? Math.Max(0, offer.Bets.FindLastIndex(bet => bet <= chosen)) : offer.DefaultIndex;
        }
    }

    protected override bool AllowsParallelPlays => true;
    protected override bool UseBoardFeatureResetting => true;
    protected override bool IsAutoExperienceAtGameComplete => false;
    protected override bool IsConfigChanged => base.IsConfigChanged || MachineModel!.Shape != _machine.Shape;

    public override void LoadMachineData() => _machine.LoadAsync().Forget("the recorded falls");

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<SlotCollectedChipEvent>(OnChipCollected);
        ListenWhileShown<PlinkoCompletedEvent>(_ => UpdateGameState(false));
        ListenWhileShown<InventoryUpdateEvent>(_ => RefreshBets());
        ListenWhileShown<FreeBallsEarnedEvent>(OnFreeBallsEarned);
        ListenWhileShown<ShieldStateChangedEvent>(change => SetBooster($"shield {change.Id}", change.IsActive));
        ListenWhileShown<MultiplyGateEarnedEvent>(_ => SetBooster("gates", true));
        ListenWhileShown<MultiplyGatesClosedEvent>(_ => SetBooster("gates", false));
        ListenWhileShown<JackpotEarnedEvent>(_ => SetBooster("jackpot", true));
        ListenWhileShown<JackpotClosedEvent>(_ => SetBooster("jackpot", false));
    }

    protected override List<long> LoadBets()
    {
        if (MachineModel!.BetsByRiskSegments is { } segments)
        {
            _currentBetSegment = segments.GetSegmentForBalance(Account.SoftCurrencyBalance);
            return _currentBetSegment.BetsByRisk[SelectedRiskIndex].Bets;
        }
        _currentBetSegment = null;
        Log.Warning("No bet segment found. Using old bet system.");
        return CurrentBoardModel.Bets;
    }

    protected override void UpdateConfig()
    {
        Account.MinBalanceForPlay = MachineModel!.MinBalanceForPlay;
        base.UpdateConfig();
    }

    // The panels are free again when the machine is ready.
    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        UpdateGameState(false);
        UpdateGameplayAvoidedItems(true);
        _machine.Setup(MachineModel!, CurrentBoardModel, SelectedBoardIndex, SelectedRiskIndex);
    }

    protected override void ChangeRiskIndex()
    {
        _machine.UpdateMultipliersWith(SelectedRiskIndex);
        UpdateBets();
    }

    protected override Task PlayRoundAsync()
    {
        int chips = SpawnCount;
        _bulkPlayCount = 0;
        Flash();
        Sounds.Play(PlinkoSounds.Drop, Rng.Range(0.95f, 1.05f));
        foreach ((Wager chip, long win) in SplitRound(Math.Max(1, chips)).Zip(_machine.Drop(chips, RoundBet)))
            chip.Promise(win);
        new PlinkoPlayEvent(chips, false).Raise();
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
        ? () => !IsGameRunning && _machine.SlotController.SpawnedSlots.Any(static slot => slot.CurrentChargeState == Slot.ChargeState.ChargeCompleted)
        : base.GetConditionFor(type);

    // A player who has become richer, or poorer, gets other bets between two rounds.
    private void RefreshBets()
    {
        if (!IsGameRunning && _currentBetSegment != null && MachineModel!.BetsByRiskSegments!.GetSegmentForBalance(Account.SoftCurrencyBalance) != _currentBetSegment)
            UpdateBets();
    }

    private void OnChipCollected(SlotCollectedChipEvent landing)
    {
        Slot slot = landing.Slot;
        long reward = slot.GetWin(landing.Bet);
        ShowWin(slot, reward);
        ProgressExperience(Configs.BallDropExperience);
        // Chips of the same bet and promise are alike, so any of their wagers will do. The slot may have been boosted since.
        // One that a gate made was promised nothing and has none yet.
        Wager? chip = landing.Promised == 0 ? AddWager(landing.Bet, isRewarded: true) : OpenWagers.FirstOrDefault(one => one.Bet == landing.Bet && one.Owed == landing.Promised);
        FinishAndGiveReward(chip, reward, slot.Multiplier, true);
        if (++_collectedChipsCount < SaveWhenChipsCollected)
            return;
        _collectedChipsCount = 0;
        Account.SaveData(false);
    }

    private static void ShowWin(Slot slot, long win) =>
        WinShow.Play(slot.EffectType, win, slot.Object.WorldPosition, slot.Color, notes: 2 * slot.Multiplier.CompareTo(1), isOneOfMany: true);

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

    private void SetBooster(string name, bool isActive)
    {
        if (isActive)
            _boosters.Add(name);
        else
            _boosters.Remove(name);
        UpdateBoardRiskBlock();
    }

    // A shield, a gate or a jackpot belongs to its board: while one is active, board and risk stay as they are.
    private void UpdateBoardRiskBlock()
    {
        BlockExceptionsWhilePlaying.Clear();
        if (_boosters.Count == 0)
        {
            UpdateGameplayAvoidedItems(IsGameRunning);
            return;
        }
        UpdateGameplayAvoidedItems(true, ControlGroup.BetController.Object);
        BlockExceptionsWhilePlaying.AddRange(new[] { ControlGroup.SelectionController.BoardSelector?.Object, ControlGroup.SelectionController.RiskSelector?.Object }.OfType<SceneObject>());
    }
}
