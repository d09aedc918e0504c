// The way to the leaderboard in the header's folding menu, with the lesson that shows it and the word that the score has changed.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Leaderboards;

public sealed class LeaderboardButton : OrvelBehaviour
{
    private const float TooltipSeconds = 4;

    private double _silentUntil;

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

    protected override void OnActivated()
    {
        ListenWhileActive<LeaderboardScoreChangedEvent>(OnScoreChanged);
        ListenWhileActive<MenuChangedEvent>(OnMenuChanged);
    }

    // Who has just been there knows his rank.
    private void OnMenuChanged(MenuChangedEvent change)
    {
        if (change.From == MenuType.Leaderboard)
            BeSilent();
    }

    // Only for a player who has met the board, and when nobody else speaks.
    private void OnScoreChanged(LeaderboardScoreChangedEvent change)
    {
        if (Time.Real < _silentUntil || !TutorialUtils.IsCompleted(TutorialType.Leaderboard) || IsTutorialActive
            || MenuManager.Service.CurrentMenu != MenuType.Main || !LeaderboardManager.IsReadyToUseAPI)
            return;
        // The score changes with every round: told each time, the word would hardly ever leave the screen.
        BeSilent();
        StartRoutine(BaseMainMenuWithoutType.ShowHintAtRest(new(Text("LEADERBOARD.TOOLTIP.RANK_CHANGE"), TooltipParent, Tooltip.Placement.Bottom, TooltipSeconds)));
    }

    private void BeSilent() => _silentUntil = Time.Real + RemoteConfigManager.GetConfig(RemoteConfigKeys.ScoreTooltipPauseMs, 0) / 1000.0;
}
