// Runs a round of Ziridur Uzov, from the first hop to the payout.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Widgets;
using static Orvel.Games.Ladder.ZiridurUzov.ZiridurUzovMachine;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>Reports a hop's result to the simulated players in the tests.</summary>
public readonly record struct RunnerStepDecidedEvent(int LaneIndex, bool IsLost) : IEvent;

/// <summary>
/// Connects the betting round of the base class to the machine. PlayRoundAsync makes the first hop,
/// later hops come from the Go button, and the machine answers through three callbacks: the result
/// of a hop, a change of state and the end of the round. Second chances take a detour through
/// events, which OnAfterShow passes on to the machine.
/// </summary>
public sealed class ZiridurUzovMainMenu(ZiridurUzovMachine machine, RectStater machineRectStater)
    : BaseMainMenu<ZiridurUzovModel, LadderControlGroup, ZiridurUzovMachine>
{
    /// <summary>
    /// Indexes of the stater's layouts, passed to SetState.
    /// </summary>
    private const int BetweenRounds = 0, InRound = 1;
    private const float SecondsAfterDeath = 1;

    /// <summary>
    /// Kept so that a round broken off during the pause can cancel what was due after it.
    /// </summary>
    private Tween? _afterDeath;

    public override ZiridurUzovMachine Machine => machine;
    public override int RiskOptionCount => OfBoard(MachineModel!.Roads).RiskCount;
    public override int BoardOptionCount => MachineModel!.Roads.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. MachineModel!.Roads.Select(static road => $"{road.ChanceItems.Count}")];

    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float FinishMenuShowChance => MachineModel!.FinishShowChance;
    protected override bool UseBoardFeatureResetting => true;
    /// <summary>
    /// The character counts as configuration because each animal brings its own kinds of lane, so
    /// changing it requires a new Setup.
    /// </summary>
    protected override bool IsConfigChanged => base.IsConfigChanged || CharacterIndex != CharacterManager!.CurrentCharacterIndex;

    private long AmountAtStake => Gems.Win(RoundBet, machine.CurrentMultiplier);

    public void OnMoveButtonClick() => machine.Move();

    public void OnCollectButtonClick() => machine.Collect();

    protected override void OnCreated()
    {
        base.OnCreated();
        // Each callback holds a single handler, so these assignments replace any earlier one.
        machine.OnResultDecided = OnResultDecided;
        machine.OnGameStateUpdate = OnGameStateUpdate;
        machine.OnGameCompleted = OnGameComplete;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        // GiveUp and the finish menu's reward callback are static and know no machine; their
        // events reach it here.
        ListenWhileShown<RunnerRespawnEvent>(_ => machine.Respawn());
        ListenWhileShown<RunnerRestartEvent>(_ => machine.Restart());
        UpdateGameState(false);
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        // A road depends on both board and risk, so either change ends in the same Setup, which
        // rebuilds all lanes.
        ChangeRiskIndex();
    }

    protected override void ChangeRiskIndex() =>
        machine.Setup(MachineModel!, SelectedRiskIndex, SelectedBoardIndex, CharacterManager!.ActiveCharacter!);

    protected override async Task PlayRoundAsync()
    {
        // Set before the wait, so the round already counts as running while the layout changes.
        // The machine clears it on returning to ReadyToPlay.
        machine.IsRunning = true;
        await machineRectStater.SetState(InRound)!.Wait(RoundToken);
        machine.Move();
    }

    protected override void OnBrokenOff()
    {
        // Otherwise a pending GiveUp or retry offer could still appear after the round is gone.
        _afterDeath?.Kill();
        machineRectStater.SetState(BetweenRounds, isImmediate: true);
    }

    /// <summary>
    /// The same test that the Idle handler uses, so a tutorial it asks for also meets its own
    /// condition.
    /// </summary>
    protected override Func<bool> GetConditionFor(TutorialType type) =>
        type == TutorialType.ZiridurUzovIronHay ? () => machine.GetIronHayLaneForTutorial() != null : base.GetConditionFor(type);

    protected override bool ShowCharacterSelection() =>
        CharacterManager!.Characters.Count > 1
        && TryToNavigate(MenuType.CharacterSelection, new CharacterSelectionMenu.Args(CharacterManager.Characters));

    /// <summary>
    /// Under RestartFromBeginning there is nothing to offer, so the round is given up after the
    /// pause.
    /// </summary>
    protected override void ShowFinishMenu() =>
        AfterDeath(MachineModel!.RetryStrategy == RetryStrategy.RestartFromBeginning ? GiveUp : OfferRetry);

    private static void GiveUp() => new RunnerRestartEvent().Raise();

    private void AfterDeath(Action next) => _afterDeath = new Sequence().Interval(SecondsAfterDeath).Done(next).For(this);

    /// <summary>
    /// Declining raises the restart event and a watched video the respawn event. The machine waits
    /// in RunnerDied for one of them.
    /// </summary>
    private void OfferRetry() => MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(
        CurrentCharacterData!.FinishTemplate, GiveUp, static () => new RunnerRespawnEvent().Raise(),
        MachineModel!.RetryStrategy == RetryStrategy.CollectReward ? "CR.FINISH.DESC_COLLECT" : "CR.FINISH.DESC_RESPAWN", [AmountSaved]));

    // The win that a second chance saves. Players who repeat the failed hop keep only the win of the lane before.
    private long AmountSaved => MachineModel!.RetryStrategy == RetryStrategy.RespawnSameState
        ? Gems.Win(RoundBet, machine.MultiplierAt(machine.CurrentLaneIndex - 1))
        : AmountAtStake;

    private void OnResultDecided(float multiplier)
    {
        // A lost hop arrives as multiplier 0 and so promises nothing. After a second chance this
        // runs again with the restored multiplier and replaces that promise.
        Promise(Gems.Win(RoundBet, multiplier));
        new RunnerStepDecidedEvent(machine.CurrentLaneIndex, multiplier == 0).Raise();
    }

    private void OnGameStateUpdate(GameState state)
    {
        // Set the buttons only during a round: between rounds, the control panel does it.
        if (state > GameState.ReadyToPlay)
            ControlGroup.SetButtons(canGo: state == GameState.Idle, canTake: state == GameState.Idle);
        switch (state)
        {
            case GameState.ReadyToPlay:
                machineRectStater.SetState(BetweenRounds);
                break;
            case GameState.Idle:
                ControlGroup.Take.Amount = AmountAtStake;
                // Checked on each return to Idle, since whether the next lane has golden hay ready
                // changes from hop to hop.
                if (machine.GetIronHayLaneForTutorial() != null)
                    TryShowTutorial();
                break;
            case GameState.RunnerDied:
                ControlGroup.Take.Amount = 0;
                // When no offer is shown, give up after the pause; otherwise the machine would
                // stay in RunnerDied and no new round could start.
                if (!TryToShowFinishMenu())
                    AfterDeath(GiveUp);
                break;
            case GameState.RoadEnd:
                ControlGroup.Take.Amount = AmountAtStake;
                // RunnerTransform is already 120 above the character's origin, so the win appears
                // 320 above it, before scaling.
                Vector2 position = machine.RunnerTransform + new Vector2(0, 200);
                WinShow.Play(WinShow.EffectFor(machine.CurrentMultiplier), AmountAtStake, position, gems: 0);
                break;
        }
        // Raised once a hop is settled, with true for a landing and false for an accident; Moving
        // raises nothing.
        if (state is GameState.Idle or GameState.RunnerDied)
            new RunnerJumpEvent(machine.CurrentLaneIndex, machine.TotalLaneCount, state == GameState.Idle).Raise();
    }

    private void OnGameComplete(bool isWin, float multiplier)
    {
        // Start the gem while the character is still where it won, because Clear sends it back to
        // the start.
        if (isWin)
            WinShow.FlyGemsAsync(machine.RunnerTransform, 1, mode: GemAttractMode.Reactive).Forget("the gem of a win");
        FinishAndGiveReward(Gems.Win(RoundBet, multiplier), multiplier, isWin);
        // Comes last, after the payout has used this round's bet and multiplier. It keeps the
        // lanes and leads back to ReadyToPlay.
        machine.Clear(isRestart: true);
    }
}
