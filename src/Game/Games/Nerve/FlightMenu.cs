// Base of the crash games' main screens, where one button starts and cashes out.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Play.Flight;
using Orvel.Ui.Controls;

namespace Orvel.Games.Nerve;

/// <param name="Multiplier">The cash-out value, or the crash point.</param>
/// <param name="Reward">Gems won; after a crash, the gems that a cash-out just before it would have paid.</param>
public readonly record struct FlightEnd(bool IsWin, float Multiplier, long Reward);

/// <summary>Raised at take-off, when <paramref name="End"/> is null, and again at the cash-out or crash.</summary>
public readonly record struct FlightChangedEvent(FlightEnd? End) : IEvent;

/// <param name="bagName">Names the game's shuffle bags of crash points. They're saved under this name, so don't change it.</param>
public abstract class FlightMenu<TMachine>(TMachine machine, string bagName) : BaseMainMenu<FlightModel, KestivaGameControlGroup, TMachine>
    where TMachine : BaseFlightMachine
{
    // The cash-out tutorial opens at this multiplier: a worthwhile win that most flights reach.
    private const float TutorialMultiplier = 1.3f;

    private CachedRandomDistribution _bag = null!;
    private TaskCompletionSource<FlightEnd>? _flight;
    private bool _wasTutorialTried;

    public FlightModel Model => MachineModel!;
    public FlightBoardModel CurrentModel => OfBoard(Boards);
    public string BagKey => $"{bagName}_r{SelectedRiskIndex}_b{SelectedBoardIndex}";

    public override TMachine Machine => machine;
    public override float LastMultiplier => machine.MultiplierController.Value;
    public override int RiskOptionCount => Model.ModelsByRisk.Count;
    public override int BoardOptionCount => Boards.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. Boards.Select(static board => FormattableString.Invariant($"{board.MaxMultiplier}x"))];

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => Model.RewardedMultiplier;
    protected override float ReclaimMultiplier => Model.ReclaimMultiplier;
    protected override int RewardedBetStartIndex => Model.RewardedBetStartIndex;
    protected override bool UseBoardFeatureResetting => true;

    private List<FlightBoardModel> Boards => OfRisk(Model.ModelsByRisk).Boards;

    /// <summary>Starts a round if none is running; during a flight, cashes out.</summary>
    public override bool Play(bool isRewarded)
    {
        if (_flight == null)
            return base.Play(isRewarded);
        if (!isRewarded && machine.CanCashOut)
            EndFlight(isWin: true, machine.CashOut());
        return false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.MultiplierController.OnMultiplierUpdated += OnClimbed;
        machine.MultiplierController.Crashed += () => EndFlight(isWin: false, machine.Config.TargetMultiplier);
    }

    protected override List<long> LoadBets() => Model.BetAmounts;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        ControlGroup.SelectionController.SetVisibilities();
        _bag = CurrentModel.FlightData.CreateBag(Model.DistributionSampleCount, BagKey);
    }

    /// <summary>Picks the crash point, but not the payout, which depends on the cash-out.</summary>
    protected FlightConfig DrawFlight(float insurance = 0) => CurrentModel.CreateFlight(_bag.GetValue(), insurance);

    /// <summary>
    /// Lets the player cash out, and waits until they do or the flight crashes.
    /// Call it in the frame in which the multiplier starts: after a crash that it missed, the round would never end.
    /// </summary>
    protected Task<FlightEnd> FollowFlightAsync()
    {
        _flight = new TaskCompletionSource<FlightEnd>();
        _wasTutorialTried = false;
        // If the game closes during the flight, the player still gets the current cash-out value.
        KeepPromising(() => CurrentReward);
        ControlGroup.ShowPayout(CurrentReward);
        ControlGroup.UpdatePlayButton(KestivaButtonState.Payout);
        new FlightChangedEvent(null).Raise();
        return _flight.Task.WaitAsync(RoundToken);
    }

    protected void Finish(FlightEnd end) => FinishAndGiveReward(end.Reward, end.Multiplier, end.IsWin);

    protected override void OnBrokenOff() => _flight = null;

    protected override void UpdateGameState(bool isRunning)
    {
        if (!isRunning)
        {
            ControlGroup.UpdatePlayButton(KestivaButtonState.Ready);
        }
        else if (!IsGameRunning)
        {
            ControlGroup.HoldText.Text = Text("KESTIVA.HOLD");
            ControlGroup.UpdatePlayButton(KestivaButtonState.Hold);
        }
        base.UpdateGameState(isRunning);
    }

    protected override Func<bool> GetConditionFor(TutorialType type) =>
        type == TutorialType.Collect ? () => _flight != null : base.GetConditionFor(type);

    protected override void ProcessBoardFeatureResetting()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndexByBoard, new List<int> { 0 }).Raise();
        new RiskFactorChangedEvent(0).Raise();
    }

    private void OnClimbed(float multiplier)
    {
        if (_flight == null)
            return;
        ControlGroup.ShowPayout(CurrentReward);
        if (_wasTutorialTried || multiplier < TutorialMultiplier || multiplier >= machine.Config.TargetMultiplier)
            return;
        _wasTutorialTried = true;
        if (Ui.MenuManager.Service.CurrentMenu == MenuType.Main)
            TryShowTutorial(TutorialType.Collect);
    }

    private void EndFlight(bool isWin, float multiplier)
    {
        if (_flight is not { } flight)
            return;
        _flight = null;
        long reward = Gems.Win(RoundBet, multiplier);
        // Count a win of 0 gems as a loss: `FinishAndGiveReward` takes 0 for the whole bet.
        var end = new FlightEnd(isWin && reward > 0, multiplier, reward);
        Promise(end.IsWin ? reward : 0);
        ControlGroup.HoldText.Text = FormattableString.Invariant($"x{multiplier:F2}");
        ControlGroup.UpdatePlayButton(isWin ? KestivaButtonState.Hold : KestivaButtonState.FlyAway);
        new FlightChangedEvent(end).Raise();
        flight.SetResult(end);
    }
}
