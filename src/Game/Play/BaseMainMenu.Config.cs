// Applies the configuration to the screen, once the running round has ended.
using Orvel.App.Models;
using Orvel.Ui.Stating;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private int _controlGroupIndex = -1;
    private bool _isConfigUpToDate;
    private object? _appliedModel;

    /// <summary>Applies a changed configuration now, or after the running round or tutorial has ended.</summary>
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

    /// <summary>Called between rounds when the selected board or risk may have changed. Override it to set up the machine for them.</summary>
    protected virtual void UpdateBoard()
    {
        ControlGroup.UpdateSelections(this);
        UpdateBets();
    }

    /// <summary>Reloads the bets. If the selected bet is gone, selects the next lower one, or else the lowest.</summary>
    protected void UpdateBets()
    {
        List<long> bets = LoadBets();
        long chosen = ControlGroup.CurrentBet == 0 ? bets.ElementAtOrDefault(DefaultBetIndex) : ControlGroup.CurrentBet;
        ControlGroup.UpdateBets(bets, RewardedBetStartIndex, bets.IndexOf(bets.Where(bet => bet <= chosen).DefaultIfEmpty(bets.Min()).Max()));
        ShowNextBet();
    }

    /// <summary>Starts the given tutorial, or else the first automatic one that can start now.</summary>
    protected (bool IsStarted, IReadOnlyList<TutorialType> Candidates) TryShowTutorial(TutorialType? tutorialType = null)
    {
        List<TutorialType> candidates = tutorialType is { } only ? [only] : TutorialUtils.GetActiveAutoShowTutorials(Configs.TutorialsConfig);
        bool isStarted = ServiceManager.TryGet(out ITutorialService? tutorials)
            && candidates.Exists(type => tutorials.StartTutorial(new TutorialSettings(type)
            {
                Condition = GetConditionFor(type),
                FadeBgValue = TutorialSettings.FullFade,
            }));
        return (isStarted, candidates);
    }

    protected virtual Func<bool> GetConditionFor(TutorialType type) => type switch
    {
        TutorialType.RiskSelection => SelectorInteractableCondition(ControlGroup.SelectionController.RiskSelector?.Root),
        TutorialType.BoardSelection => SelectorInteractableCondition(ControlGroup.SelectionController.BoardSelector?.Root),
        _ => () => !IsGameRunning,
    };

    protected Func<bool> SelectorInteractableCondition(SceneObject? panelRoot) => () =>
        panelRoot != null
        && !IsGameRunning
        && _blockPanelsWhilePlaying.TrueForAll(panel => panel != panelRoot || panel is { ActiveInTree: true, Interactable: true });

    private void ApplyConfig()
    {
        // Keep the current board while a round or booster uses it, because a new board would end them.
        if (_appliedModel == null || !IsBoardInUse)
            _appliedModel = Configs.MachineModel;
        UpdateConfig();
        _isConfigUpToDate = _appliedModel == Configs.MachineModel;
    }

    // Switches to the configured design of the control panel, and keeps the selected board and risk.
    private void UpdateControlGroup()
    {
        (int board, int risk) = (-1, -1);
        if (_controlGroupIndex >= 0)
        {
            board = ControlGroup.SelectionController.SelectedBoardIndex;
            risk = ControlGroup.SelectionController.SelectedRiskIndex;
        }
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
