// Runs a round of Radivavi and offers its two boosters before each pick.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Play.Popups;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Radivavi;

public sealed class ThimbleMenu(ThimbleMachine machine, ThimbleGameControlGroup group, RectStater rectStater, Label infoText)
    : BaseCellGameMenu<ThimbleModel, RadivaviSegmentModel>
{
    private const int MultiSelectPicks = 2;

    public override ThimbleMachine Machine => machine;

    /// <summary>Picks left from the extra-pick booster; an interrupted round's picks carry over to the next.</summary>
    public int PickCount { get; private set; }

    public bool HasMultiSelect => PickCount > 1;

    /// <summary>True if enough empty cups are left for the player to lose: one or, with an extra pick, two.</summary>
    private bool CanLose => machine.RemainingMineCount > (HasMultiSelect ? 1 : 0);

    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. CurrentSegment.Boards.Select(static board => $"{board.CellCount}")];
    public override IReadOnlyList<string> RiskOptionDescriptions => [.. Risks.Select(static risk => Describe(risk, "\n"))];

    // Apply every new configuration, because the base class doesn't notice changed boosters.
    protected override bool IsConfigChanged => true;

    protected override Func<SceneObject> SecondChanceIcon => () => Cup.Portrait(CurrentCharacterData!.Id, "laugh", 1.3f);
    protected override string SecondChanceDescriptionKey => "RADIVAVI.SECOND_CHANCE";

    private List<ThimbleRiskModel> Risks => OfBoard(CurrentSegment.Boards).Risks;

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.OnResultDecided += OnResultDecided;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<RewardedFeatureEarnedEvent>(OnFeatureEarned);
        SetLayout(ControlGroupState.Betting);
    }

    protected override void UpdateConfig()
    {
        base.UpdateConfig();
        group.MultiSelectButton.Setup(Configs.MultiSelectModel, MenuType.MultiSelect);
        group.RemoveCupButton.Setup(Configs.RemoveCupModel, MenuType.RemoveCup);
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        infoText.Text = Describe(machine.ChanceModel, " ");
    }

    protected override LevelUpArgs CreateLevelUpArgs() =>
        new(Configs.SkinProgression.Enabled ? new SkinLevelUpProgression(Configs.SkinProgression, Account, CharacterManager!) : null);

    // This tutorial explains how to unlock a risk, so one must still be locked.
    protected override Func<bool> GetConditionFor(TutorialType type) => type == TutorialType.RiskSelection
        ? () => group.Pager.IsNextRewarded(SelectedRiskIndex) && base.GetConditionFor(type)()
        : base.GetConditionFor(type);

    protected override Task OnGameStarted()
    {
        Task shuffle = base.OnGameStarted();
        SetLayout(ControlGroupState.InGame);
        SetInGameFeatureButtons();
        group.Say(Text("RADIVAVI.SHUFFLING"));
        return shuffle;
    }

    protected override void OnGameReadyToPlay()
    {
        AskForPick(showsPicks: HasMultiSelect);
        // Open at most one of these: a tutorial or one of the two booster popups.
        if (!TryShowTutorial().IsStarted && !HasMultiSelect && !group.MultiSelectButton.ShowAutoPopup())
            group.RemoveCupButton.ShowAutoPopup();
    }

    protected override Task OnCellRevealed(Cell cell, HitItem? hit, int reveals)
    {
        if (HasMultiSelect && cell.CellResult == Cell.Result.Bomb)
        {
            cell.SetResult(Cell.Result.ShieldedBomb);
            machine.ResetAllowedReveals();
        }
        PickCount--;
        group.Say(Text(cell.IsBomb() ? "RADIVAVI.EMPTY" : "RADIVAVI.FOUND"));
        return base.OnCellRevealed(cell, hit, reveals);
    }

    protected override void OnCellsUnlocked() => AskForPick(showsPicks: PickCount > 0);

    protected override void OnPostCompletion(bool segmentChanged)
    {
        SetLayout(ControlGroupState.Betting);
        if (segmentChanged)
        {
            UpdateBoard();
            return;
        }
        machine.Generate();
        machine.PreviewCells();
    }

    private static string Describe(ThimbleRiskModel risk, string gap)
    {
        string balls = Text(risk.ItemCount == 1 ? "RADIVAVI.BALL" : "RADIVAVI.BALL_PLURAL");
        return FormattableString.Invariant($"{risk.ItemCount} {balls}{gap}{risk.GetMultiplierByRevealCount(1):0.0#}x");
    }

    private void SetLayout(ControlGroupState state)
    {
        group.GameStater.State = state;
        rectStater.SetState((int)state);
    }

    private void OnResultDecided()
    {
        SetInGameFeatureButtons();
        if (!CanLose)
            PromiseWin();
        // The picked cup was empty, but the booster's extra pick remains: an interruption returns the stake, if there was one.
        else if (HasMultiSelect && machine.IsLost)
            Promise(IsPlayedWithRewardedAds ? 0 : RoundBet);
    }

    // Call this once the player can't lose: even an interrupted round then pays.
    private void PromiseWin() => Promise(Gems.WinRounded(RoundBet, GetMultiplier(1)));

    private void OnFeatureEarned(RewardedFeatureEarnedEvent earned)
    {
        if (!machine.IsWaitingForPick)
            return;
        if (earned.Feature == RewardedFeatureType.MultiSelect)
            PickCount = MultiSelectPicks;
        else
            machine.RemoveCup();
        if (!CanLose)
        {
            PromiseWin();
            new CellDecidedEvent(IsLost: false, machine.GemReveals).Raise();
        }
        AskForPick(showsPicks: HasMultiSelect);
    }

    private void AskForPick(bool showsPicks)
    {
        group.Say(showsPicks ? Text("RADIVAVI.PICKS", PickCount) : Text("RADIVAVI.PICK"));
        SetInGameFeatureButtons();
    }

    // The boosters help to avoid a loss, so show their buttons only while the player can still lose.
    private void SetInGameFeatureButtons()
    {
        group.RemoveCupButton.SetButtonActive(CanLose);
        group.MultiSelectButton.SetButtonActive(CanLose && !HasMultiSelect);
        group.AllowBoosters(machine.IsWaitingForPick);
    }
}
