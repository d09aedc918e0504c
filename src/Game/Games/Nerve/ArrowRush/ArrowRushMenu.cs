// The main screen of Arrow Rush, where each arrow pays when it hits.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>Raised after each shot; a twin is a free extra arrow from a booster.</summary>
public readonly record struct ArrowShotEvent(Wager Wager, bool IsTwin) : IEvent;

public sealed class ArrowRushMenu : BaseMainMenuSegmented<ArrowRushModel, ArrowRushSegmentModel, GameControlGroup, ArrowMachine>
{
    private const float GemInterval = 0.1f;

    private readonly ArrowMachine _machine;
    private readonly Signpost _sign;

    // For each flying arrow, its wager and the piece of the target that it will hit.
    private readonly Dictionary<Wager, int> _flying = [];

    public ArrowRushMenu(ArrowMachine machine, Signpost sign)
    {
        _machine = machine;
        _sign = sign;
        machine.OnCompleted += OnMachineCompleted;
    }

    public override ArrowMachine Machine => _machine;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => OfBoard(CurrentSegment.Boards).Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. Enumerable.Range(0, BoardOptionCount).Select(static index => index == 0 ? "0" : $"+{index}")];

    public static bool IsTwinArrowActive => Account.GetUsage(Configs.TwinArrowModel).IsActive;
    public static bool IsNoLossActive => Account.GetUsage(Configs.NoLossModel).IsActive;

    protected override MenuType ClaimMenuType => MenuType.None;
    protected override bool AllowsParallelPlays => true;
    protected override bool IsBetSpendPerTurn => true;
    protected override bool IsAutoExperienceAtGameComplete => false;
    protected override bool IsSegmentUpdateLocked => _machine.IsRunning || IsFeatureActive;

    private static bool IsFeatureActive => IsTwinArrowActive || IsNoLossActive;
    private static int ArrowCount => IsTwinArrowActive ? Math.Max(1, Configs.TwinArrowModel.ArrowCount) : 1;
    private static IMultiplierModifier CurrentModifier => IsNoLossActive ? ArrowRushRules.NoLossModifier : NoModifier.Instance;

    /// <summary>Configuration of the target at this risk level, or at the board's highest if that's lower.</summary>
    public RiskModel GetTarget(int board, int risk) => CurrentSegment.Boards[board].Risks.Take(risk + 1).Last();

    // Refuses while all arrows are in use, so that no bet is spent without a shot.
    public override bool Play(bool isRewarded) => _machine.FreeArrowCount > 0 && base.Play(isRewarded);

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<TwinArrowEarnedEvent>(_ => RefreshFeatures());
        ListenWhileShown<NoLossEarnedEvent>(_ => RefreshFeatures());
        RefreshFeatures();
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        _sign.TimerBar.StopTimer();
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        _sign.ShowTopPrize(GetTarget(SelectedBoardIndex, SelectedRiskIndex).TopMultiplier);
        _machine.Setup(CurrentSegment, SegmentIndex, SelectedRiskIndex, SelectedBoardIndex, MachineModel!.SpinSpeed, CurrentModifier);
    }

    // A booster was earned for the current bet and target, so both stay locked while it runs.
    protected override void UpdateGameState(bool isRunning) => base.UpdateGameState(isRunning || IsFeatureActive);

    protected override Task PlayRoundAsync()
    {
        foreach ((int index, Wager wager) in SplitRound(Math.Min(ArrowCount, _machine.FreeArrowCount)).Index())
        {
            _flying[wager] = _machine.Shoot((area, position) => OnArrowHit(wager, area, position))!.Value;
            PromiseHit(wager);
            new ArrowShotEvent(wager, IsTwin: index > 0).Raise();
        }
        ProgressRemainingPlayCount();
        return Task.CompletedTask;
    }

    protected override void OnBrokenOff() => _flying.Clear();

    private void PromiseHit(Wager wager) => wager.Promise(Gems.Win(wager.Bet, _machine.Board.HitAreas[_flying[wager]].Multiplier));

    private void OnArrowHit(Wager wager, RingHitArea area, Vector2 position)
    {
        _flying.Remove(wager);
        long win = Gems.Win(wager.Bet, area.Multiplier);
        ProgressExperience(Configs.BallDropExperience);
        if (win > 0)
            ShowWin(win, area.Multiplier, position);
        FinishAndGiveReward(wager, win, area.Multiplier, win > 0);
    }

    private void ShowWin(long win, float multiplier, Vector2 position)
    {
        EffectType effect = WinShow.EffectFor(multiplier);
        bool isOneOfMany = _machine.ActiveArrowCount > 2;
        if (effect > EffectType.SlotSmallWin)
        {
            // Start the rising text of a single win low enough to stay below the header.
            float highestStart = _machine.Board.Object.WorldPosition.Y + 60;
            Vector2 start = isOneOfMany ? position : position with { Y = Math.Min(position.Y, highestStart) };
            WinShow.Play(effect, win, start, gems: 0, isOneOfMany: isOneOfMany);
        }
        // With many arrows in the air, show the amount only for wins above the bet.
        else if (multiplier > 1 || !_machine.IsCrowded)
        {
            _machine.LastHit!.ShowWin(win, isGain: multiplier > 1);
            VFXSpawner.PlaySoundForEffect(isOneOfMany ? EffectType.Default : effect);
        }
        WinShow.FlyGemsAsync(position, ArrowRushRules.GetEffectCount(multiplier), GemInterval).Forget("flying gems");
    }

    private void OnMachineCompleted()
    {
        if (TryToUpdateSegment(false))
            UpdateBoard();
        UpdateGameState(false);
    }

    private void RefreshFeatures()
    {
        _machine.SetModifier(CurrentModifier);
        foreach (Wager wager in _flying.Keys)
            PromiseHit(wager);
        TimedFeatureModel? feature = null;
        if (IsTwinArrowActive)
            feature = Configs.TwinArrowModel;
        else if (IsNoLossActive)
            feature = Configs.NoLossModel;
        _sign.ShowFeature(feature, RefreshFeatures);
        _machine.Archer.HasTwinArrows = ArrowCount > 1;
        UpdateGameState(_machine.IsRunning);
        new ArrowRushFeaturesRefreshedEvent().Raise();
    }
}
