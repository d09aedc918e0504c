// Tracks which board and risk are selected, and how many of each are unlocked.
namespace Orvel.Ui.Selection;

/// <summary>
/// Keeps the selected risk and board, and sets up both selectors from them. When a selector reports
/// a new index, it's stored here and the selector is set up again. An unlock goes to the strategy,
/// which raises a request to save it; that same request comes back to OnPlayerDataUpdated, which
/// selects the highest unlocked option. Relationship chooses the strategy, and whether a change of
/// one selection also resets the other. Call ConfigureSelectedIndices before ConfigureRisks and
/// ConfigureBoards, because only those two limit the indices to the options offered and pass them
/// to the selectors.
/// </summary>
public sealed class SelectionController : OrvelBehaviour
{
    private ISelectionStrategy? _strategy;
    private int _riskOptionCount, _boardOptionCount;
    private IReadOnlyList<string> _riskOptionNames = [], _boardOptionNames = [];

    public BaseSelector? RiskSelector { get; init; }
    public BaseSelector? BoardSelector { get; init; }
    public SelectionRelationship Relationship { get; init; }

    /// <summary>Called after selectors have been shown or hidden, so that the panel can update its layout.</summary>
    public Action? VisibilitiesChanged { get; init; }

    public int SelectedRiskIndex { get; private set; }
    public int SelectedBoardIndex { get; private set; }
    public int LastUnlockedRiskIndex => Strategy.GetLastUnlockedRiskIndex(SelectedBoardIndex);
    public int LastUnlockedBoardIndex => Strategy.GetLastUnlockedBoardIndex(SelectedRiskIndex);

    /// <summary>
    /// Created on first use, when the init-only Relationship has its value, and then kept.
    /// </summary>
    public ISelectionStrategy Strategy => _strategy ??= Relationship switch
    {
        SelectionRelationship.Independent => new IndependentSelectionStrategy(),
        SelectionRelationship.BoardDependentRisk => new BoardDependentRiskStrategy(),
        SelectionRelationship.RiskDependentBoard => new RiskDependentBoardStrategy(),
        _ => throw new ArgumentOutOfRangeException(nameof(Relationship), Relationship, "Unknown relationship of board and risk."),
    };

    // The account may have more options unlocked than the game currently offers, so limit the index.
    private int HighestRisk => Math.Clamp(LastUnlockedRiskIndex, 0, Math.Max(0, _riskOptionCount - 1));

    /// <summary>
    /// With 4 boards offered and an unlocked index of 5, this gives 3; with no boards it gives 0.
    /// </summary>
    private int HighestBoard => Math.Clamp(LastUnlockedBoardIndex, 0, Math.Max(0, _boardOptionCount - 1));

    /// <summary>Sets the initial selection; a negative index selects the last unlocked option.</summary>
    public void ConfigureSelectedIndices(int riskIndex, int boardIndex)
    {
        // The risk is set first because, with RiskDependentBoard, the last unlocked board on the
        // next line is looked up by it.
        SelectedRiskIndex = riskIndex < 0 ? LastUnlockedRiskIndex : riskIndex;
        SelectedBoardIndex = boardIndex < 0 ? LastUnlockedBoardIndex : boardIndex;
        // Read the last unlocked risk again: it may depend on the board, only set just now.
        SelectedRiskIndex = riskIndex < 0 ? LastUnlockedRiskIndex : riskIndex;
    }

    /// <summary>
    /// With BoardDependentRisk, call ConfigureBoards first: it may lower the selected board, by
    /// which the unlocked risk is looked up, and it doesn't set up the risk selector again.
    /// </summary>
    public SelectionController ConfigureRisks(int optionCount, IReadOnlyList<string> optionNames)
    {
        _riskOptionCount = optionCount;
        _riskOptionNames = optionNames;
        SelectedRiskIndex = Math.Min(SelectedRiskIndex, Math.Max(0, optionCount - 1));
        SetupRiskSelector();
        return this;
    }

    public SelectionController ConfigureBoards(int optionCount, IReadOnlyList<string> optionNames)
    {
        _boardOptionCount = optionCount;
        _boardOptionNames = optionNames;
        SelectedBoardIndex = Math.Min(SelectedBoardIndex, Math.Max(0, optionCount - 1));
        SetupBoardSelector();
        return this;
    }

    /// <summary>Hides a selector with only one option.</summary>
    public (bool IsRiskShown, bool IsBoardShown) SetVisibilities()
    {
        (bool risk, bool board) shown = (_riskOptionCount > 1, _boardOptionCount > 1);
        RiskSelector?.SetRootActive(shown.risk);
        BoardSelector?.SetRootActive(shown.board);
        VisibilitiesChanged?.Invoke();
        return shown;
    }

    protected override void OnActivated()
    {
        ListenWhileActive<BoardIndexChangedEvent>(OnBoardIndexChanged, first: true);
        ListenWhileActive<RiskFactorChangedEvent>(OnRiskFactorChanged, first: true);
        ListenWhileActive<RewardedSelectorUnlockedEvent>(OnUnlocked);
        ListenWhileActive<PlayerDataUpdateRequestEvent>(OnPlayerDataUpdated);
    }

    /// <summary>True for keys in the player's saved data under which unlocked boards are stored.</summary>
    public static bool IsBoardKey(string key) => key is PlayerDataKeys.LastUnlockedBoardIndex or PlayerDataKeys.LastUnlockedBoardIndexByRisk;

    /// <summary>
    /// Accepts the shared key and the key by board, so handlers needn't check the relationship.
    /// </summary>
    private static bool IsRiskKey(string key) => key is PlayerDataKeys.LastUnlockedRiskIndex or PlayerDataKeys.LastUnlockedRiskIndexByBoard;

    /// <summary>
    /// The minimum lets a selector keep a selection above the saved unlock: with risk 2 selected
    /// and 1 saved, a minimum of 2 makes the selector treat 2 as unlocked.
    /// </summary>
    private void SetupRiskSelector(int minUnlockedIndex = 0)
    {
        // Set the dependency before Setup, during which a selector such as RiskPagingSelector
        // picks its save key by it.
        RiskSelector?.SetDependent(Relationship == SelectionRelationship.BoardDependentRisk, SelectedBoardIndex);
        RiskSelector?.Setup(_riskOptionCount, _riskOptionNames, SelectedRiskIndex, Math.Max(minUnlockedIndex, LastUnlockedRiskIndex));
    }

    private void SetupBoardSelector(int minUnlockedIndex = 0)
    {
        BoardSelector?.SetDependent(Relationship == SelectionRelationship.RiskDependentBoard, SelectedRiskIndex);
        BoardSelector?.Setup(_boardOptionCount, _boardOptionNames, SelectedBoardIndex, Math.Max(minUnlockedIndex, LastUnlockedBoardIndex));
    }

    private void OnBoardIndexChanged(BoardIndexChangedEvent change)
    {
        SelectedBoardIndex = change.Index;
        SetupBoardSelector();
        if (Relationship != SelectionRelationship.BoardDependentRisk)
            return;
        // Each board has its own unlocked risks, so the old risk may be locked on the new board.
        // If boards 0 and 1 have risks 2 and 0 unlocked, moving from board 0 to board 1 selects
        // risk 0. HighestRisk reads SelectedBoardIndex, which must therefore be updated first.
        SelectedRiskIndex = HighestRisk;
        SetupRiskSelector();
    }

    private void OnRiskFactorChanged(RiskFactorChangedEvent change)
    {
        SelectedRiskIndex = change.Index;
        SetupRiskSelector();
        if (Relationship != SelectionRelationship.RiskDependentBoard)
            return;
        SelectedBoardIndex = HighestBoard;
        SetupBoardSelector();
    }

    private void OnUnlocked(RewardedSelectorUnlockedEvent unlock)
    {
        if (IsBoardKey(unlock.PlayerDataKey))
            Strategy.HandleBoardUnlock(SelectedRiskIndex, unlock.UnlockedIndex);
        else if (IsRiskKey(unlock.PlayerDataKey))
            Strategy.HandleRiskUnlock(SelectedBoardIndex, unlock.UnlockedIndex);
    }

    // Selects the highest unlocked option after one has been unlocked, or locked again. A disabled selector keeps its selection.
    private void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        // HighestRisk reads the account and not the value in the request. Raising the event,
        // instead of setting the index here, sends the change through OnRiskFactorChanged, which
        // also resets a dependent board.
        if (IsRiskKey(update.Key) && RiskSelector is { IsUsable: true })
            new RiskFactorChangedEvent(HighestRisk).Raise();
        else if (IsRiskKey(update.Key))
            SetupRiskSelector(minUnlockedIndex: SelectedRiskIndex);
        else if (IsBoardKey(update.Key) && BoardSelector is { IsUsable: true })
            new BoardIndexChangedEvent(HighestBoard).Raise();
        else if (IsBoardKey(update.Key))
            SetupBoardSelector(minUnlockedIndex: SelectedBoardIndex);
    }
}
