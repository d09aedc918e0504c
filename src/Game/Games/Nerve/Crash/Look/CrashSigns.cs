// Texts around the climbing multiplier, such as the highest multiplier possible and the gems won.
using Orvel.Play.Flight;
using static Orvel.Games.Nerve.Crash.Crew;

namespace Orvel.Games.Nerve.Crash;

/// <summary>
/// Shows the texts around the multiplier of a round. Build creates the tree with an empty note and
/// a hidden earning panel, and the public methods then change it as the round goes on. The range
/// bar and the hint sit in the idle group, which ShowRunning fades out during a flight. The note,
/// the warning and the earning panel lie outside that group, so they can be seen while it is faded.
/// </summary>
public sealed class CrashSigns : Component
{
    private const float RangeSeconds = 0.75f;
    private const float TrackWidth = 470;

    private static readonly Color s_pale = new(0xFF8FE6FF);

    private readonly SceneObject _idle = new("Idle"), _range, _top;
    private readonly ProgressBar _track;
    private readonly EarningPanel _earningPanel;
    private readonly Label _minText, _maxText, _noteText, _hintText;
    private float _max;

    private CrashSigns()
    {
        _top = Part("top").With(Make.Text("", 66, weight: 800, outline: 5, outlineColor: new(0xFF5C0C2C)).Out(out _maxText));
        _range = new SceneObject("Range").With(
            Make.Progress(0, TrackWidth, 44).Out(out _track),
            Make.Box(Look.Violet.Surface with { Radius = 60, Depth = 8 }, 104, 96)
                .At(-TrackWidth / 2 - 20, 4)
                .With(Make.Text("", 56, weight: 800, outline: 4).Out(out _minText)),
            _top);
        EarningPanel.Build().Out(out _earningPanel);
        Sentence("", s_pale).Named("Note").Out(out _noteText);
        Sentence(Text("CRASH.HINT"), SKColors.White).Out(out _hintText);
    }

    public static SceneObject Build()
    {
        var signs = new CrashSigns();
        signs.Clear();
        return new SceneObject("Signs").With(signs).At(0, CrashBoard.NumberY).With(
            signs._idle.With(signs._range.At(-20, 10), signs._hintText.Object.At(0, -140)),
            signs._noteText.Object.At(0, 122),
            TopWarning.Build("CRASH.NEAR_TOP", Look.Bad, Ink).At(0, -140),
            signs._earningPanel.Object.At(0, -164));
    }

    /// <summary>Shows or hides the progress bar between the board's lowest and highest multiplier.</summary>
    public void AnimateMultiplierRange(FlightBoardModel board, bool isShown)
    {
        // Count reads _max on each step of the tween below, so it has to be set before the
        // sequence starts.
        _max = board.MaxMultiplier;
        _range.Active = isShown;
        _minText.Text = Times(board.StartMultiplier);
        // The label of the highest multiplier starts invisible at the bar's left end, x -235, and
        // travels to its right end at 235 while the bar fills.
        _top.Alpha = 0;
        _top.Scale = Vector2.Zero;
        _top.Position = new Vector2(-TrackWidth / 2, 0);
        // Ends an earlier animation, which the For call below tied to _range, so that two
        // sequences never move the same label.
        Tween.Kill(_range);
        new Sequence()
            .Join(_top.FadeTo(1, RangeSeconds / 4))
            .Join(_top.ScaleTo(1, RangeSeconds).Ease(Ease.OutBack))
            .Join(_top.MoveXTo(TrackWidth / 2, RangeSeconds).Ease(Ease.OutBack))
            .Join(Tween.Value(0f, 1f, RangeSeconds, Count).Ease(Ease.OutCubic))
            .For(_range);
    }

    public void ShowRunning(bool isRunning)
    {
        // Without this, a fade still running from the previous change would compete with the new
        // one for the same alpha.
        Tween.Kill(_idle);
        _idle.FadeTo(isRunning ? 0 : 1, isRunning ? 0.15f : 0.25f);
    }

    public void ShowInsurance(float multiplier) =>
        _noteText.Text = multiplier > 0 ? Text("CRASH.INSURANCE.INFO", FormattableString.Invariant($"x{multiplier:F2}")) : "";

    /// <summary>After a cash-out, shows how far the craft would have got.</summary>
    public void ShowEnd(FlightEnd end, float crashPoint)
    {
        // Without a win this is empty, which also removes an insurance note left from
        // ShowInsurance.
        string held = end.IsWin ? Text("CRASH.HELD", MultiplierController.MultiplierText(crashPoint)) : "";
        _noteText.Text = held;
        _hintText.Text = end.IsWin ? held : Text("CRASH.HINT");
        _hintText.Color = end.IsWin ? s_pale : SKColors.White;
        if (end.IsWin)
            _earningPanel.Show(end.Reward);
    }

    /// <summary>
    /// Leaves the hint alone: after a win it keeps the text and colour from ShowEnd until a later
    /// ShowEnd without a win restores them.
    /// </summary>
    public void Clear()
    {
        _earningPanel.Hide();
        _noteText.Text = "";
    }

    private static SceneObject Sentence(string text, Color color) => Make.Text(text, 42, color, weight: 700, outline: 5, outlineColor: Ink);

    private static string Times(float multiplier) => FormattableString.Invariant($"{multiplier}x");

    /// <summary>
    /// Runs as a tween step with share going from 0 to 1. The cast drops the fraction so that whole
    /// numbers count up, and only the last step shows the exact value: with a maximum of 24.5,
    /// share 0.5 gives "12x" and share 1 gives "24.5x".
    /// </summary>
    private void Count(float share)
    {
        _track.Value = share;
        _maxText.Text = Times(share < 1 ? (int)(share * _max) : _max);
    }
}
