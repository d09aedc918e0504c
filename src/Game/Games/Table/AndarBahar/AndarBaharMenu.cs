// Andar Bahar's screen: runs each round from the bets to the payout.
using Orvel.Play.Chance;
using static Orvel.Games.Table.AndarBahar.AndarBaharRules;

namespace Orvel.Games.Table.AndarBahar;

/// <summary>Raised when dealing starts, with the number of cards that Andar and Bahar will get together.</summary>
public readonly record struct AndarBaharDrawnEvent(int DealCount) : IEvent;

/// <summary>Raised when the player stops the deal to change the bets, just before their chips are refunded.</summary>
public readonly record struct AndarBaharStoppedEvent : IEvent;

public sealed class AndarBaharMenu(AndarBaharMachine machine, IReadOnlyList<Spot> spots, Plaque plaque)
    : BaseMultiBetMenu<AndarBaharModel, AndarBaharSegmentModel, AndarBaharControlGroup, AndarBaharMachine>
{
    private const float ResultMenuDelaySeconds = 1.5f, SecondsBeforeNewCard = 0.5f;

    private CachedRandomDistribution _sideWinDistribution = null!, _rangeDistribution = null!;

    // Chances that the deal ends after 0 cards, 1 card and so on.
    private double[] _chances = [];

    public override AndarBaharMachine Machine => machine;

    protected override string BetWarningKey => "ANDAR_BAHAR.PLAY.BET_WARNING";

    // A deal can't be stopped once the matching card is on its way, because that card decides all bets.
    private bool CanStop => CurrentState == MultiBetMenuStates.Run && machine.IsUndecided;

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void OnCreated()
    {
        base.OnCreated();
        AndarBaharControlGroup group = ControlGroups[0];
        group.ShuffleRewardedVideoBtn.VideoCompleted += _ => OnShuffleVideoCompleted();
        group.StopReBetRewardedVideoBtn.VideoCompleted += _ => OnStopReBetVideoCompleted();
        // Cancel a loading video when CanMakeBet or CanStop changes: its reward would come too late.
        group.ShuffleRewardedVideoBtn.Offer = group.StopReBetRewardedVideoBtn.Offer = () => (CanMakeBet, CanStop);
        machine.IsHeld = () => group.IsVideoAwaited;
        machine.OnStateChanged += OnMachineStateChanged;
        machine.OnCardDealt += UpdateHighlight;
    }

    protected override void OnLateUpdate() => ControlGroups[0].SetInGameRewardedButtons(CanMakeBet || CanStop, CanStop);

    protected override bool TryToUpdateSegment(bool force)
    {
        if (!base.TryToUpdateSegment(force))
            return false;
        _sideWinDistribution = DistributorCreation.CreateCachedRandomDistribution(
            CurrentSegment.SideWeights, BagSize, $"andarbahar_side_{SegmentIndex}", 1);
        _rangeDistribution = DistributorCreation.CreateCachedRandomDistribution(
            CurrentSegment.RangeWeights, BagSize, $"andarbahar_range_{SegmentIndex}_{CurrentSegment.RangeBets.Count}", 1);
        return true;
    }

    protected override IEnumerable<BetsWithOption> CreateBetOptions() =>
        CurrentSegment.CreateBets().Select(option => machine.SeenCardCount > 0 ? Reprice(option, _chances, machine.SeenCardCount) : option);

    protected override void UpdateBetLocks()
    {
        for (int range = 0; range < CurrentSegment.RangeBets.Count; range++)
        {
            int index = SideCount + range;
            bool isFree = range < CurrentSegment.FreeRangeBetCount || IsUnlocked(range);
            BetButtons[index].SetLocked(!isFree && Bets[index].Multiplier > 0);
        }
    }

    protected override void OnBetUnlockRequested(int betIndex) => Unlock(betIndex - SideCount);

    protected override void OnBeginInBet()
    {
        UpdateBetOptions();
        foreach ((Spot spot, BetsWithOption option) in spots.Zip(Bets))
            spot.Open(canWin: option.Multiplier > 0);
    }

    protected override Task OnEnterRun()
    {
        int target = machine.TargetDealCount > 0 ? machine.TargetDealCount : DrawDealCount();
        Promise(Bets.Sum(option => option.PaysAt(target)));
        new AndarBaharDrawnEvent(target).Raise();
        machine.Deal(target);
        return Frame.Until(() => machine.CurrentState == AndarBaharMachineState.Completed, RoundToken);
    }

    // Betting reopens while the new centre card is still on its way. Keep the game running until it has landed, or the screen flickers.
    protected override void UpdateGameState(bool isRunning) => base.UpdateGameState(isRunning || IsGameRunning && !machine.IsReadyToUse);

    protected override async Task FinishGame()
    {
        int count = machine.TargetDealCount;
        BetsWithOption[] won = [.. Bets.Where(option => option.PaysAt(count) > 0)];
        long reward = won.Sum(option => option.PaysAt(count));
        foreach ((Spot spot, BetsWithOption option) in spots.Zip(Bets))
            spot.ShowResult(option.WinsAt(count), option.PaysAt(count));
        PlayResultSound(reward);
        machine.Peacock.Act(reward > TotalBet ? Peacock.Cheer : Peacock.Regret);
        await Frame.Delay(ResultMenuDelaySeconds, RoundToken);
        Settle(reward, won.Sum(static option => option.Multiplier));
    }

    // Don't wait for the result popup to close, because the next centre card is dealt while it's open.
    protected override Task UntilTableClears(CancellationToken token) => Frame.Delay(SecondsBeforeNewCard, token);

    protected override void ResetGame(bool isImmediate)
    {
        machine.Setup(CurrentSegment.DealTime, isImmediate);
        base.ResetGame(isImmediate);
    }

    private int DrawDealCount()
    {
        int playersSide = GetPlayersSide(Bets);
        int sideDraw = _sideWinDistribution.GetValue();
        _chances = CurrentSegment.GetChances(playersSide);
        RangeBet range = CurrentSegment.RangeBets[_rangeDistribution.GetValue()];
        return EnumerableUtils.PickRandom(GetCandidates(range, playersSide, sideDraw));
    }

    private void UpdateHighlight()
    {
        for (int i = SideCount; i < Bets.Count; i++)
            BetButtons[i].IsHighlighted = Bets[i].WinsAt(machine.DealtCardCount);
    }

    private void OnMachineStateChanged(AndarBaharMachineState state)
    {
        plaque.Announce(machine);
        if (state == AndarBaharMachineState.Ready && CanMakeBet)
            UpdateGameState(false);
    }

    private void OnShuffleVideoCompleted()
    {
        if (CanStop)
        {
            machine.CollectAndRestartDealing();
            UpdateHighlight();
        }
        if (!CanMakeBet)
            return;
        bool wasStopped = machine.CurrentState == AndarBaharMachineState.Paused;
        machine.SwapCenterCard();
        // Refund chips placed since the player stopped the deal: the new centre card changes their odds.
        if (wasStopped)
            ReturnToBetting();
    }

    private void OnStopReBetVideoCompleted()
    {
        if (!CanStop)
            return;
        new AndarBaharStoppedEvent().Raise();
        machine.Pause();
        ReturnToBetting();
    }
}
