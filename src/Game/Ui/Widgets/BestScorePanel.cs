// The player's best win, or best multiplier, between the rounds.
using System.Globalization;

namespace Orvel.Ui.Widgets;

public sealed class BestScorePanel(BestScorePanel.BestScoreType type, Label scoreText) : OrvelBehaviour
{
    public enum BestScoreType { Number = 0, Multiplier = 1 }

    public static SceneObject Build(BestScoreType type)
    {
        SceneObject score = Make.Text("", 44, Look.Bright, 800, Align.Left).Named("Score").Stretch(92, 36, 20, 4).Out(out Label text);
        text.AutoShrink = true;
        return Make.Box(Look.Pill with { Radius = 34 }, 240, 96, "BestScore").With(new BestScorePanel(type, text)).With(
            Make.Icon("crown", 68).Left(14),
            Make.Text(Text("SCREEN.BEST"), 26, Look.Quiet, 700, Align.Left).Put(92, 26),
            score);
    }

    protected override void OnActivated()
    {
        ListenWhileActive<GameStateChangedEvent>(change => Show(!change.IsRunning));
        ListenWhileActive<FinishEvent>(OnFinished);
        Show(true);
        Tween.Kill(Object, complete: true);
    }

    private void Show(bool isShown)
    {
        WriteScore();
        Tween.Kill(Object);
        Object.FadeTo(isShown && Account.BestScore > 0 ? 1 : 0, 0.15f);
    }

    private void OnFinished(FinishEvent finish)
    {
        float score = type == BestScoreType.Number ? finish.WinAmount : finish.EarnedMultiplier;
        if (finish.WinAmount <= 0 || score <= Account.BestScore)
            return;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.BestScore, score).Raise();
        WriteScore();
    }

    private void WriteScore() => scoreText.Text = type == BestScoreType.Number
        ? Account.BestScore.ToString("N0", CultureInfo.InvariantCulture)
        : NumberUtils.ToMultiplier(Account.BestScore);
}
