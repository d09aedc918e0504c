// Which control panel, bets, boards and character the screen shows. A new configuration waits for the end of the round.
using Orvel.App.Models;
using Orvel.Ui.Stating;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private int _controlGroupIndex = -1;
    private bool _isConfigUpToDate;
    private object? _appliedModel;

    /// <summary>Applies a changed configuration now, or between rounds and outside tutorials when it can't.</summary>
    protected void TryToUpdateConfig(bool isConfigChanged)
    {
        if (isConfigChanged)
            _isConfigUpToDate = false;
        if (!_isConfigUpToDate && !IsBoardInUse && !IsTutorialActive)
            ApplyConfig();
    }

    protected virtual void UpdateConfig()
    {
        CharacterManager?.Select(CharacterIndex);
        UpdateControlGroup();
        UpdateBoard();
        RefreshControlGroupState();
    }

    /// <summary>Hands the choices and the bets to the control panel; a game also sets up its machine for the chosen board.</summary>
    protected virtual void UpdateBoard()
    {
        ControlGroup.UpdateSelections(this);
        UpdateBets();
    }

    /// <summary>Loads the bets anew. One that the list doesn't have any more gives way to the next lower one.</summary>
    protected void UpdateBets()
    {
        List<long> bets = LoadBets();
        long chosen = ControlGroup.CurrentBet == 0 ? bets.ElementAtOrDefault(DefaultBetIndex) : ControlGroup.CurrentBet;
        ControlGroup.UpdateBets(bets, RewardedBetStartIndex, bets.IndexOf(bets.Where(bet => bet <= chosen).DefaultIfEmpty().Max()));
    }

    /// <summary>Starts a tutorial, without a type the first of those that start by themselves. Also answers which ones were tried.</summary>
    protected (bool IsStarted, IReadOnlyList<TutorialType> Tried) TryShowTutorial(TutorialType? tutorialType = null)
    {
        List<TutorialType> candidates = tutorialType is { } only ? [only] : TutorialUtils.GetActiveAutoShowTutorials(Configs.TutorialsConfig);
        bool isStarted = ServiceManager.TryGet(out ITutorialService? tutorials) && candidates.Exists(type => tutorials.StartTutorial(new TutorialSettings(type)
        {
            Condition = GetConditionFor(type),
            FadeBgValue = TutorialSettings.FullFade,
        }));
        return (isStarted, candidates);
    }

    /// <summary>When a tutorial may start.</summary>
    protected virtual Func<bool> GetConditionFor(TutorialType type) => type switch
    {
        TutorialType.RiskSelection => SelectorInteractableCondition(ControlGroup.SelectionController.RiskSelector?.Root),
        TutorialType.BoardSelection => SelectorInteractableCondition(ControlGroup.SelectionController.BoardSelector?.Root),
        _ => () => !IsGameRunning,
    };

    protected Func<bool> SelectorInteractableCondition(SceneObject? panelRoot) => () =>
        panelRoot != null && !IsGameRunning && _blockPanelsWhilePlaying.TrueForAll(panel => panel != panelRoot || panel is { ActiveInTree: true, Interactable: true });

    // Back from another screen, a board on which a booster goes on keeps its model until that is over.
    private void ApplyConfig()
    {
        if (_appliedModel == null || !IsBoardInUse)
            _appliedModel = Configs.MachineModel;
        UpdateConfig();
        _isConfigUpToDate = _appliedModel == Configs.MachineModel;
    }

    // The player's choice outlives a change of the panel's design.
    private void UpdateControlGroup()
    {
        (int board, int risk) = _controlGroupIndex < 0 ? (-1, -1) : (ControlGroup.SelectionController.SelectedBoardIndex, ControlGroup.SelectionController.SelectedRiskIndex);
        _controlGroupIndex = Math.Max(0, Configs.ControlGroupDesign);
        foreach (TControlGroup group in ControlGroups)
            group.Object.Active = group == ControlGroup;
        ControlGroup.SelectionController.ConfigureSelectedIndices(risk, board);

        _blockPanelsWhilePlaying.Clear();
        _blockPanelsWhilePlaying.AddRange(BlockedPanelsWhilePlaying.Union(ControlGroup.BlockWhilePlaying));
        ControlGroup.PlayLoading.Active = false;
        foreach (AbTestItem item in ControlGroupRelatedObjects)
            item.Apply();
    }

    private void OnRemoteConfigSynced(RemoteConfigSyncedEvent synced)
    {
        if (IsConfigChanged)
            TryToUpdateConfig(true);
    }
}
