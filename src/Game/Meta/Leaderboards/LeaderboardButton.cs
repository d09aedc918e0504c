// The leaderboard's entry in the header menu, with its tutorial and a tooltip for score changes.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Leaderboards;

public sealed class LeaderboardButton : OrvelBehaviour
{
    private const float TooltipSeconds = 4;

    // Attach the tooltip to the menu's toggle button, because a folded menu hides this one.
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

    // Tells the player that their rank may have changed, if they have finished the leaderboard's tutorial.
    private void OnScoreChanged(LeaderboardScoreChangedEvent change)
    {
        if (!TutorialUtils.IsCompleted(TutorialType.Leaderboard) || IsTutorialActive
            || MenuManager.Service.CurrentMenu != MenuType.Main || !LeaderboardManager.IsReadyToUseAPI)
            return;
        var args = new Tooltip.Args(Text("LEADERBOARD.TOOLTIP.RANK_CHANGE"), TooltipParent, Tooltip.Placement.Bottom, TooltipSeconds);
        // A win can still be paid while the game closes, when the tooltip manager may no longer exist.
        TooltipManager.InstanceOrNone?.ShowTooltip(args);
    }
}
