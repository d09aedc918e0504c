// Runs a round of Zuzur and sets up its boards, mines and lucky chest.
using Orvel.Games.Common.Cells;
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Layout;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// Connects the wall, the chest and the number displays: the machine holds the board's state, and
/// this class passes it on after each step of a round. The chest calls back into OpenLuckyChest.
/// </summary>
public sealed class MineMenu(MineMachine machine, MineKeyManager keyManager) : BaseCellGameMenu<MineModel, MineSegmentModel>
{
    public override MineMachine Machine => machine;
    public IReadOnlyList<MineRiskModel> Risks => CurrentSegment.Risks;

    public override int RiskOptionCount => Risks.Count;
    public override int BoardOptionCount => ChancesByMineCount.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. ChancesByMineCount.Select(static board => $"{board.MineCount}")];

    public override IReadOnlyList<string> RiskOptionDescriptions =>
    [
        .. Risks
            .Select(static risk => RectTransformUtils.CalculateBestDivision(risk.CellCount))
            .Select(static grid => $"{grid.Columns}x{grid.Rows}"),
    ];

    protected override Func<SceneObject> SecondChanceIcon => Stone.BuildShieldedMine;
    protected override string SecondChanceDescriptionKey => "ZUZUR.SHIELD";

    /// <summary>
    /// The choices of mine counts belong to one risk, so their number and descriptions can change
    /// when the player picks another size.
    /// </summary>
    private List<MineBoard> ChancesByMineCount => OfRisk(Risks).Boards;

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<LuckyChestEvent>(_ => keyManager.SetCompleted());
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        // SetupKeys reads the machine's current board, so it comes after the base update.
        SetupKeys();
        UpdateBoardInfoWithCounts();
    }

    protected override Task OnGameStarted()
    {
        // Not awaited here, so the keys are reset and the stones vibrate without waiting for the
        // shuffle to end. The caller gets the task to wait for it.
        Task shuffle = base.OnGameStarted();
        SetupKeys();
        machine.VibratePlayableCells();
        return shuffle;
    }

    protected override async Task OnCellRevealed(Cell cell, HitItem? hit, int reveals)
    {
        UpdateBoardInfoWithCounts();
        // Update the payout before a key flies to the chest, so that the flight doesn't delay it.
        if (cell.IsPositiveResult())
            ShowPayout();
        // With the last key, this returns only after the keys have landed and the chest's popup
        // has been requested, so the wait below finds it opening.
        await keyManager.OnCellRevealed(cell, machine.RemainingGems, RoundToken);
        // Wait for the chest's popup to close, so that the result doesn't open on top of it.
        await Frame.Until(static () => MenuManager.Service is { CurrentMenu: MenuType.Main, IsNavigating: false }, RoundToken);
        await base.OnCellRevealed(cell, hit, reveals);
    }

    protected override void OnPostCompletion(bool segmentChanged)
    {
        if (segmentChanged)
        {
            // A new segment can bring other sizes and mine counts, so everything is set up again,
            // including the keys and the counts.
            UpdateBoard();
            return;
        }
        // The same board stays, so the wall shows the last round's gems again. The keys aren't
        // reset until the next round starts, which leaves a full chest open to taps in between.
        machine.Generate();
        machine.PreviewCells();
        UpdateBoardInfoWithCounts();
    }

    protected override void ProcessBoardFeatureResetting()
    {
        // The first event requests the change of the stored index, the second announces the new
        // choice; both need the same index.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 0).Raise();
        new BoardIndexChangedEvent(0).Raise();
    }

    private void SetupKeys()
    {
        MineBoard board = machine.BoardModel;
        // Without rewards to give, a target of 0 hides the chest and stops keys from appearing.
        keyManager.Setup(Configs.LuckyChest.HasRewards ? board.RequiredKeys : 0, board.KeySpawnChance, OpenLuckyChest);
    }

    /// <summary>
    /// A tap is dropped only if a round runs and can't pay out at that moment. The call for the
    /// last key, with `isClicked` false, passes even then, but without rewards neither opens the
    /// chest.
    /// </summary>
    private void OpenLuckyChest(bool isClicked)
    {
        // Ignore chest taps while a stone opens: the chest's popup could cover the round's result.
        if (isClicked && GameInProgress && !CanPayout || !Configs.LuckyChest.HasRewards)
            return;
        // Reported in lower case, as "luckychest".
        AnalyticFactory.Instance.MenuOpened(nameof(MenuType.LuckyChest).ToLowerInvariant(), isClicked);
        MenuManager.Navigate(MenuType.LuckyChest);
    }

    private void UpdateBoardInfoWithCounts() => ControlGroup.UpdateBoardInfo(machine.RemainingGems, machine.MineCount);
}
