// Shows the player's best win, or best multiplier, between rounds.
using System.Globalization;

namespace Orvel.Ui.Widgets;

/// <summary>
/// The type selects both the figure compared in OnFinished and the format in WriteScore, so the two
/// must agree on what Account.BestScore holds.
/// </summary>
public sealed class BestScorePanel(BestScorePanel.BestScoreType type, Label scoreText) : OrvelBehaviour
{
    public enum BestScoreType { Number = 0, Multiplier = 1 }

    public static SceneObject Build(BestScoreType type = BestScoreType.Number) =>
        Make.Caption("", Align.Right).Named("BestScore").Out(out Label text).With(new BestScorePanel(type, text));

    protected override void OnActivated()
    {
        ListenWhileActive<GameStateChangedEvent>(change => Show(!change.IsRunning));
        ListenWhileActive<FinishEvent>(OnFinished);
        Show(true);
        // Completes the fade that Show(true) has just started, so an existing score is fully
        // visible on activation; only later changes of the game state fade it in.
        Tween.Kill(Object, complete: true);
    }

    private void Show(bool isShown)
    {
        WriteScore();
        // Stops a running fade first, as it would otherwise raise the alpha again after it is set
        // to 0.
        Tween.Kill(Object);
        // Hide the score without fading: in table games, the total bet appears in the same place.
        Object.Alpha = 0;
        if (isShown && Account.BestScore > 0)
            Object.FadeTo(1, 0.15f);
    }

    private void OnFinished(FinishEvent finish)
    {
        float score = type == BestScoreType.Number ? finish.WinAmount : finish.EarnedMultiplier;
        // Equalling the best score is no record, and a round without a win never counts, whatever
        // its multiplier.
        if (finish.WinAmount <= 0 || score <= Account.BestScore)
            return;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.BestScore, score).Raise();
        // Reads Account.BestScore rather than the local score, so the text shows the record only
        // as far as the request above has updated the account.
        WriteScore();
    }

    private void WriteScore() => scoreText.Text = Text("SCREEN.BEST", type == BestScoreType.Number
        ? Account.BestScore.ToString("N0", CultureInfo.InvariantCulture)
        : NumberUtils.ToMultiplier(Account.BestScore));
}
