// The way to the leaderboard in the header's folding menu, with the lesson that shows it and the word that the score has changed.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Leaderboards;

public sealed class LeaderboardButton : OrvelBehaviour
{
    private const float TooltipSeconds = 4;

    // The button itself is folded away.
    private SceneObject TooltipParent => Object.FindAbove<ExpandableMenuButton>()!.ToggleButton.Object;

    public static SceneObject Build()
    {
        SceneObject entry = ScreenButtons.Entry("trophy", "SCREEN.LEADERBOARD").Calls(static screen => screen.OnLeaderboardButtonClicked());
        return entry.With(new LeaderboardButton()).With(new MenuTutorial
        {
            TutorialType = TutorialType.Leaderboard,
            TargetMenu = MenuType.Leaderboard,
            IsCloseAtLeft = true,
            ClickStep = new FoldedClickStep { ClickTargets = [entry], Description = "LEADERBOARD.TUTORIAL.OPEN", PointerArgs = new PointerArgs(Angle: 270) },
        });
    }

    protected override void OnActivated() => ListenWhileActive<LeaderboardScoreChangedEvent>(OnScoreChanged);

    // Only for a player who has met the board, and when nobody else speaks. A win that is paid as the game ends finds no tooltips any more.
    private void OnScoreChanged(LeaderboardScoreChangedEvent change)
    {
        if (!TutorialUtils.IsCompleted(TutorialType.Leaderboard) || IsTutorialActive
            || MenuManager.Service.CurrentMenu != MenuType.Main || !LeaderboardManager.IsReadyToUseAPI)
            return;
        TooltipManager.InstanceOrNone?.ShowTooltip(new Tooltip.Args(Text("LEADERBOARD.TOOLTIP.RANK_CHANGE"), TooltipParent, Tooltip.Placement.Bottom, TooltipSeconds));
    }
}
