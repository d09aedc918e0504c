// The screen of Radivavi: cups and balls to choose from, and two helps for a video while the cups wait for a pick.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Play.Popups;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Radivavi;

public sealed class ThimbleMenu(ThimbleMachine machine, ThimbleGameControlGroup group, RectStater rectStater, Label infoText) : BaseCellGameMenu<ThimbleModel, RadivaviSegmentModel>
{
    private const int MultiSelectPicks = 2;

    public override ThimbleMachine Machine => machine;

    /// <summary>The picks that a video has granted. What a round leaves of them stays.</summary>
    public int PickCount { get; private set; }

    public bool HasMultiSelect => PickCount > 1;

    /// <summary>There are more empty cups than picks to spare.</summary>
    private bool CanMiss => machine.RemainingMineCount > (HasMultiSelect ? 1 : 0);

    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. CurrentSegment.Boards.Select(static board => $"{board.CellCount}")];
    public override IReadOnlyList<string> RiskOptionDescriptions => [.. Risks.Select(static risk => Describe(risk, "\n"))];

    // The boosters have settings of their own, which no other test of the configuration looks at.
    protected override bool IsConfigChanged => true;

    protected override Func<SceneObject> FinishIcon => () => Cup.Portrait(CurrentCharacterData!.Id, "laugh", 1.3f);
    protected override string FinishDescriptionKey => "RADIVAVI.SECOND_CHANCE";

    // The risks are asked for before a choice from an earlier configuration is cut to this one.
    private List<ThimbleRiskModel> Risks => OfBoard(CurrentSegment.Boards).Risks;

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.OnDecided += OnDecided;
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

    // The lesson turns to the balls that a video unlocks, so there must be such.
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
        // One offer at a time: the other stays due.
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

    private static string Describe(ThimbleRiskModel risk, string gap) =>
        FormattableString.Invariant($"{risk.ItemCount} {Text(risk.ItemCount == 1 ? "RADIVAVI.BALL" : "RADIVAVI.BALL_PLURAL")}{gap}{risk.GetMultiplierByRevealCount(1):0.0#}x");

    private void SetLayout(ControlGroupState state)
    {
        group.GameStater.State = state;
        rectStater.SetState((int)state);
    }

    private void OnDecided()
    {
        SetInGameFeatureButtons();
        if (!CanMiss)
            PromiseTheBall();
        // An empty cup loses nothing while a pick is to spare.
        else if (HasMultiSelect && machine.IsLost)
            Promise(RoundBet);
    }

    // It takes no more luck to find it.
    private void PromiseTheBall() => Promise(Gems.WinRounded(RoundBet, GetMultiplier(1)));

    private void OnFeatureEarned(RewardedFeatureEarnedEvent earned)
    {
        if (!machine.IsWaitingForPick)
            return;
        if (earned.Feature == RewardedFeatureType.MultiSelect)
            PickCount = MultiSelectPicks;
        else
            machine.RemoveCup();
        if (!CanMiss)
        {
            PromiseTheBall();
            new CellDecidedEvent(IsLost: false, machine.GemReveals).Raise();
        }
        AskForPick(showsPicks: HasMultiSelect);
    }

    private void AskForPick(bool showsPicks)
    {
        group.Say(showsPicks ? Text("RADIVAVI.PICKS", PickCount) : Text("RADIVAVI.PICK"));
        SetInGameFeatureButtons();
    }

    // No video is offered to one who can't lose any more.
    private void SetInGameFeatureButtons()
    {
        group.RemoveCupButton.SetButtonActive(CanMiss);
        group.MultiSelectButton.SetButtonActive(CanMiss && !HasMultiSelect);
        group.AllowBoosters(machine.IsWaitingForPick);
    }
}
