// Tutorial step that highlights the player's own row of the leaderboard, pinned or in the list.
using System.Collections;
using Orvel.Tutorial;

namespace Orvel.Meta.Leaderboards;

public sealed class LeaderboardPlayerRowStep(LeaderboardMenu menu) : BaseTutorialStep
{
    /// <summary>
    /// Kept so that Cleanup clears the highlight from the row that got it, even if the player's
    /// visible row has changed since.
    /// </summary>
    private LeaderboardListItem? _row;

    public enum Interaction { TapAnywhere = 0, TapEditButton = 1 }

    public Interaction Kind { get; init; } = Interaction.TapEditButton;
    public PointerArgs PointerArgs { get; init; } = new();

    /// <summary>
    /// Execute relies on this check when it takes the row as not null.
    /// </summary>
    protected override bool CanStart() => base.CanStart() && menu.GetPlayerRow() != null;

    /// <summary>
    /// This is no iterator, so the highlight and pointer appear as soon as it is called; the
    /// returned action then does the waiting.
    /// </summary>
    protected override IEnumerator Execute(TutorialContext context)
    {
        _row = menu.GetPlayerRow()!;
        context.Tutorial.ApplyHighlight(_row.Object, clickable: false);
        if (Kind == Interaction.TapAnywhere)
            return new WaitForTapAnywhereAction(closeDialogueOnTap: false).Run(context);
        context.Tutorial.ShowPointer(_row.EditButton, PointerArgs);
        return new WaitForAnyTargetClickAction([_row.EditButton]).Run(context);
    }

    protected override void Cleanup(TutorialContext context)
    {
        context.Tutorial.ClearPointer();
        // No row is stored if Execute has not run.
        if (_row != null)
            context.Tutorial.ClearHighlight(_row.Object);
        _row = null;
    }
}
