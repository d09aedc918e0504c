// The plate below a hand of cards, with its combination and its win.
using Orvel.Ui.Stating;
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Keys for the plate's three panels. None stands for the note panel, which carries hints, the
/// combination so far or nothing, so it isn't an outcome of a round.
/// </summary>
public enum VideoPokerResult { None = -1, Lose = 0, Win = 1 }

/// <summary>
/// Shows one of three sibling panels at a time, chosen through _resultStates. Before the result,
/// notes go through ShowNote; at the end of a round, ShowResult picks the losing or winning panel
/// and fades the whole plate in. Call Place before Invite or ShowSoFar, because they read
/// _isOverCards.
/// </summary>
public sealed class ResultPlate : Component
{
    private const float FadeSeconds = 0.3f;

    private StateBy<VideoPokerResult> _resultStates = [];
    private Label _note = null!, _comboText = null!, _rewardText = null!;
    private Burst _confetti = null!;
    private bool _isOverCards;

    public static SceneObject Build()
    {
        var plate = new ResultPlate
        {
            _confetti = new Burst
            {
                Colors = [new(0xFFFF4D6D), Mint, Cream, Look.Bright], Area = new Vector2(380, 10), Spread = 35, Gravity = -1900,
            },
        };
        SceneObject note = Make.Box(Unlit with { Radius = 34 }, 560, 68, "Note")
            .With(Make.Text("", 44, Mint, weight: 800).At(0, 1).Out(out plate._note));
        SceneObject lose = Make.Box(Unlit with { Radius = 34 }, 340, 68, "Lose")
            .With(Make.Text(Text("VIDEO_POKER.NO_WIN"), 46, new(0xFF9CC9D1), weight: 800));
        SceneObject win = Make.Box(Lit with { Radius = 38 }, 780, 76, "Win").With(
            Make.Text("", 54, Look.Brown, weight: 800, Align.Left).Named("Combo").Stretch(40, -8, 290, -8).Out(out plate._comboText),
            Make.Text("", 58, Look.Brown, weight: 800, Align.Right).Named("Reward").Stretch(470, -8, 40, -8).Out(out plate._rewardText));
        plate._comboText.AutoShrink = plate._rewardText.AutoShrink = true;
        plate._resultStates = new() { { VideoPokerResult.None, note }, { VideoPokerResult.Lose, lose }, { VideoPokerResult.Win, win } };
        return new SceneObject("Result") { BlocksInput = false }.With(plate).With(new SceneObject("Confetti").With(plate._confetti), note, lose, win);
    }

    /// <param name="isOverCards">True if the plate covers some cards: it then hides its hints, such as "Any pair pays!"</param>
    public void Place(float height, bool isOverCards)
    {
        Object.Position = new Vector2(0, height);
        _isOverCards = isOverCards;
    }

    /// <summary>
    /// An empty note makes the note panel transparent; the plate's own object stays active.
    /// </summary>
    public void Hide() => ShowNote("");

    public void Invite() => ShowNote(_isOverCards ? "" : Text("VIDEO_POKER.INVITE"));

    /// <summary>
    /// A combination is named even when the plate covers cards; only the hint for an empty hand
    /// gives way to them.
    /// </summary>
    public void ShowSoFar(VideoPokerCombo combo)
    {
        if (combo != VideoPokerCombo.None)
            ShowNote(VideoPokerComboLocalizationKeys.GetLocalizedString(combo)!, isGood: true);
        else
            ShowNote(_isOverCards ? "" : Text("VIDEO_POKER.NOTHING_YET"));
    }

    /// <summary>
    /// The reward is ignored when there is no combination. The returned tween is the fade-in, which
    /// lasts as long as the pop of a winning plate.
    /// </summary>
    public Tween ShowResult(VideoPokerCombo combo, long reward)
    {
        _resultStates.State = combo == VideoPokerCombo.None ? VideoPokerResult.Lose : VideoPokerResult.Win;
        if (combo != VideoPokerCombo.None)
        {
            _comboText.Text = VideoPokerComboLocalizationKeys.GetLocalizedString(combo)!;
            _rewardText.Text = $"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(reward)}";
            Celebrate(combo);
            Object.ScaleTo(1, FadeSeconds).From(0.6f).Ease(Ease.OutBack);
        }
        Object.Alpha = 0;
        return Object.FadeTo(1, FadeSeconds).Ease(Ease.Linear);
    }

    private void Celebrate(VideoPokerCombo combo)
    {
        // Relies on the numeric order of the combinations: a higher value means a bigger
        // celebration. A combination with value 3 throws 4 + 8 * 3 = 28 pieces.
        bool isGreat = combo >= Cabinet.Great;
        _confetti.Count = 4 + 8 * (int)combo;
        _confetti.Speed = isGreat ? (900, 2000) : (500, 1150);
        _confetti.Life = isGreat ? (1, 1.8f) : (0.6f, 1.1f);
        _confetti.Size = isGreat ? (22, 46) : (14, 30);
        // Drop a throw that is still waiting from an earlier win, or it would go off along with
        // the new one.
        Tween.Kill(_confetti);
        // For a great hand, throw the confetti only after the darkened diner is bright again.
        new Sequence().Interval(isGreat ? Cabinet.NightSeconds : 0).Call(_confetti.Play).For(_confetti);
    }

    private void ShowNote(string text, bool isGood = false)
    {
        // Finish a running fade or pop instead of just stopping it, or the note would appear on a
        // half-transparent, shrunken plate.
        Tween.Kill(Object, complete: true);
        _resultStates.State = VideoPokerResult.None;
        _note.Text = text;
        _note.Color = isGood ? Look.Bright : Mint;
        SceneObject board = _note.Object.Parent!;
        board.Alpha = text == "" ? 0 : 1;
        // Fit the panel to the text, with 55 to spare on either side: a text 200 wide gets a panel
        // of 310. The text must be set before it is measured.
        board.Size = new Vector2(_note.PreferredSize.X + 110, board.Size.Y);
    }
}
