// Tutorial step in which the player picks some numbers, whichever they like.
using System.Collections;
using Orvel.Tutorial;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// Runs a tutorial step that highlights the number grid, points at one cell and waits until enough
/// numbers are selected. Run holds a click catcher on each cell, which clears the pointer when
/// clicked, and removes everything it set up when the step ends.
/// </summary>
public sealed class KenoPickNumberStep(KenoMachine kenoMachine, SceneObject numberCellGrid) : BaseClickAction
{
    private readonly List<OneShotClickCatcher> _clicks = [];

    public int HighlightedCellIndex { get; init; }
    public int RequiredClickCount { get; init; } = 5;
    public PointerArgs PointerArgs { get; init; } = new();
    public TutorialStepDescription Description { get; init; } = new();

    public override IEnumerator Run(TutorialContext context)
    {
        // Catchers are bound anew whenever the maximum changes, and the wait below reads the new
        // maximum too.
        kenoMachine.MaxSelectionCountChanged += BindCells;
        try
        {
            Description.Show(context.Tutorial);
            ApplyHighlight(context, numberCellGrid);
            // An index beyond the grid falls back to the last cell; the grid must not be empty.
            context.Tutorial.ShowPointer(kenoMachine.NumberCells[Math.Min(HighlightedCellIndex, kenoMachine.NumberCells.Count - 1)].Object, PointerArgs);
            BindCells(kenoMachine.MaxSelectionCount);
            // Don't wait for more picks than the board allows, because the tutorial would never end.
            yield return Wait.Until(() => kenoMachine.SelectedCellsCount >= Math.Min(RequiredClickCount, kenoMachine.MaxSelectionCount));
        }
        finally
        {
            // Also runs when the step is disposed before the player has finished.
            kenoMachine.MaxSelectionCountChanged -= BindCells;
            ReleaseCells();
            context.Tutorial.ClearHighlight(numberCellGrid);
            context.Tutorial.ClearPointer();
        }

        void BindCells(int _)
        {
            // Removes the earlier catchers, so that a cell doesn't collect several.
            ReleaseCells();
            _clicks.AddRange(kenoMachine.NumberCells.Select(cell => new OneShotClickCatcher(cell.Object, context.Tutorial.ClearPointer)));
        }
    }

    private void ReleaseCells()
    {
        _clicks.ForEach(static click => click.Dispose());
        _clicks.Clear();
    }
}
