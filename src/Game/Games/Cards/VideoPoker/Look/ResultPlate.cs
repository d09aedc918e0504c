// The plate under a hand: what it shows so far, and at the end what it won.
using Orvel.Ui.Stating;
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

public enum VideoPokerResult { None = -1, Lose = 0, Win = 1 }

public sealed class ResultPlate : Component
{
    private const float FadeSeconds = 0.3f;

    private StateBy<VideoPokerResult> _resultStates = [];
    private Label _note = null!, _comboText = null!, _rewardText = null!;
    private Burst _confetti = null!;

    public static SceneObject Build()
    {
        var plate = new ResultPlate
        {
            _confetti = new Burst
            {
                Colors = [new(0xFFFF4D6D), Mint, Cream, Look.Bright], Area = new Vector2(380, 10), Spread = 35, Speed = (500, 1150), Gravity = -1900, Life = (0.6f, 1.1f), Size = (14, 30),
            },
        };
        SceneObject note = Make.Text("", 46, Mint, 800).Named("Note").At(0, 4).Out(out plate._note);
        SceneObject lose = Make.Box(Unlit with { Radius = 36 }, 340, 72, "Lose").With(Make.Text(LocalizationUtils.GetLocalizedString("VIDEO_POKER.NO_WIN"), 48, new(0xFF9CC9D1), 800));
        SceneObject win = Make.Box(Lit with { Radius = 42 }, 760, 84, "Win").At(0, 6).With(
            Make.Text("", 56, Look.Brown, 800, Align.Left).Named("Combo").Stretch(40, 0, 290, 0).Out(out plate._comboText),
            Make.Text("", 60, Look.Brown, 800, Align.Right).Named("Reward").Stretch(470, 0, 40, 0).Out(out plate._rewardText));
        plate._comboText.AutoShrink = plate._rewardText.AutoShrink = true;
        plate._resultStates = new() { { VideoPokerResult.None, note }, { VideoPokerResult.Lose, lose }, { VideoPokerResult.Win, win } };
        return new SceneObject("Result") { BlocksInput = false }.With(plate).With(new SceneObject("Confetti").With(plate._confetti), note, lose, win);
    }

    public void Hide() => Note("");

    public void Invite() => Note(LocalizationUtils.GetLocalizedString("VIDEO_POKER.INVITE"));

    public void ShowSoFar(VideoPokerCombo combo) =>
        Note(combo == VideoPokerCombo.None ? LocalizationUtils.GetLocalizedString("VIDEO_POKER.NOTHING_YET") : VideoPokerComboLocalizationKeys.GetLocalizedString(combo)!, combo != VideoPokerCombo.None);

    public Tween ShowResult(VideoPokerCombo combo, long reward)
    {
        _resultStates.State = combo == VideoPokerCombo.None ? VideoPokerResult.Lose : VideoPokerResult.Win;
        if (combo != VideoPokerCombo.None)
        {
            _comboText.Text = VideoPokerComboLocalizationKeys.GetLocalizedString(combo)!;
            _rewardText.Text = $"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(reward)}";
            _confetti.Count = 4 + 8 * (int)combo;
            _confetti.Play();
            Object.ScaleTo(1, FadeSeconds).From(0.6f).Ease(Ease.OutBack);
        }
        Object.Alpha = 0;
        return Object.FadeTo(1, FadeSeconds).Ease(Ease.Linear);
    }

    private void Note(string text, bool isGood = false)
    {
        Tween.Kill(Object, complete: true);
        _resultStates.State = VideoPokerResult.None;
        (_note.Text, _note.Color) = (text, isGood ? Look.Bright : Mint);
    }
}
