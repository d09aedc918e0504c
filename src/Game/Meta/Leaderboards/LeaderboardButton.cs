// The leaderboard's entry in the header menu, with its tutorial and a tooltip for changes of the player's score.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Leaderboards;

public sealed class LeaderboardButton : OrvelBehaviour
{
    private const float TooltipSeconds = 4;

    // The entry is hidden while the menu is folded, so the tooltip points at the menu's own button.
    private SceneObject TooltipParent => Object.FindAbove<ExpandableMenuButton>()!.ToggleButton.Object;

    public static SceneObject Build()
    {
        SceneObject entry = ScreenButtons.Entry("trophy", "SCREEN.LEADERBOARD").Calls(static screen => screen.OnLeaderboardButtonClicked());
        return entry.With(new LeaderboardButton()).With(new MenuTutorial
        {
            TutorialType = TutorialType.Leaderboard,
            TargetMenu = MenuType.Leaderboard,
            IsCloseAtLeft = true,
            ClickStep = new FoldedClickStep
            {
                ClickTargets = [entry],
                Description = "LEADERBOARD.TUTORIAL.OPEN",
                PointerArgs = new PointerArgs(Angle: 270),
            },
        });
    }

    protected override void OnActivated() => ListenWhileActive<LeaderboardScoreChangedEvent>(OnScoreChanged);

    // Only for players who know the leaderboard, and never during a tutorial. On exit, a last win can be paid when no tooltip manager is left.
    private void OnScoreChanged(LeaderboardScoreChangedEvent change)
    {
        if (!TutorialUtils.IsCompleted(TutorialType.Leaderboard) || IsTutorialActive
            || MenuManager.Service.CurrentMenu != MenuType.Main || !LeaderboardManager.IsReadyToUseAPI)
            return;
        var args = new Tooltip.Args(Text("LEADERBOARD.TOOLTIP.RANK_CHANGE"), TooltipParent, Tooltip.Placement.Bottom, TooltipSeconds);
        TooltipManager.InstanceOrNone?.ShowTooltip(args);
    }
}
