// Shows a side bet's chips during the round, then its result.
using Orvel.Ui.Effects;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Shows one side bet on the table through a round: first the stake, then an animated win or loss.
/// Build returns the object hidden; ShowPlaced makes it visible and clears what an earlier result
/// left behind, and ShowResult relies on that, since it doesn't activate the object. A loss fades
/// the whole object out, while a win leaves the spot with its payout on the table until Hide or the
/// next ShowPlaced.
/// </summary>
public sealed class SideBetResultDisplay(BetSlot slot, BetSpot spot, Label resultText, SceneObject[] winChips) : Component
{
    private const float FloatDistance = 90, ResultHeight = 140;
    private const float ChipStagger = 0.08f, ChipHopHeight = 18;

    /// <summary>
    /// Kept so that ShowPlaced and Hide can stop a running result, which would otherwise go on
    /// changing the alpha and scale they set.
    /// </summary>
    private Sequence? _sequence;

    public BetSlot Slot => slot;

    private SceneObject Result => resultText.Object;

    public static SceneObject Build(BetSlot slot)
    {
        SceneObject root = BetSpot.Build(slot).Out(out BetSpot spot);
        SceneObject result = Make.Text("", 64, weight: 800, outline: 6, outlineColor: BlackjackArt.DeepFelt).Named("Result");
        SceneObject[] chips = [.. Enumerable.Range(0, 5).Select(static i => ChipStack.Chip(i, 0.62f))];
        root.Active = false;
        return root.Named($"{slot}Result")
            .With(chips)
            .With(result)
            .With(new SideBetResultDisplay(slot, spot, result.Require<Label>(), chips));
    }

    public void ShowPlaced(long bet)
    {
        _sequence?.Kill();
        Object.Active = true;
        Object.Alpha = 1;
        Result.Alpha = 0;
        spot.IsSelected = false;
        spot.Caption = BlackjackArt.NameOf(slot);
        Array.ForEach(winChips, static chip => chip.Scale = Vector2.Zero);
        spot.Chips.Show(bet);
    }

    public void ShowResult(SideBetOutcome outcome)
    {
        Result.Position = new Vector2(0, ResultHeight);
        // A win starts at half size because ShowWin scales it up to 1; a loss appears at full
        // size.
        Result.Scale = new Vector2(outcome.IsWin ? 0.5f : 1);
        resultText.Color = outcome.IsWin ? Look.Bright : Look.Bad;
        // A win starts at 0 and is counted up to the payout by ShowWin; a loss shows the stake at
        // once, as -50 for a bet of 50.
        SetResult(outcome.IsWin ? 0 : -outcome.Bet);
        _sequence = new Sequence().Join(Result.FadeTo(1, 0.2f));
        if (outcome.IsWin)
            ShowWin(_sequence, outcome);
        else
            _sequence.Interval(0.3).Append(Result.MoveYTo(ResultHeight - 50, 0.5f)).Join(Object.FadeTo(0, 0.5f));
        _sequence.Join(Result.FadeTo(0, 0.5f)).For(Object);
    }

    public void Hide()
    {
        _sequence?.Kill();
        Object.Active = false;
    }

    private void ShowWin(Sequence sequence, SideBetOutcome outcome)
    {
        spot.IsSelected = true;
        spot.Caption = Text($"BLACKJACK.COMBINATION.{outcome.Combination.ToString().ToUpperInvariant()}");
        spot.Chips.Show(outcome.Payout);
        WinShow.FlyGems(Object, 6);
        sequence.Join(Result.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Join(Tween.Value(0L, outcome.Payout, 0.6f, SetResult));
        foreach ((int i, SceneObject chip) in winChips.Index())
        {
            // Spreads the five chips over an arc in steps of 36 degrees: 162, 126, 90, 54 and 18.
            // The middle one, at 90, lands at (0, 88). Another number of chips in Build needs
            // other angles here.
            float angle = float.DegreesToRadians(162 - 36 * i);
            chip.Position = 88 * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            // Chip i starts i * 0.08 s into the sequence, so the last one starts at 0.32 s. The
            // hop plays forwards and back, 0.175 s each way, and ends at the position set above.
            sequence.Insert(i * ChipStagger, chip.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
                .Join(chip.MoveYTo(chip.Position.Y + ChipHopHeight, 0.175f).Ease(Ease.OutQuad).Loops(2, LoopMode.Yoyo));
        }
        sequence.Interval(0.5).Append(Result.MoveYTo(ResultHeight + FloatDistance, 0.5f));
        // Remove the winning chips from the table, because the hands need the space after a split.
        foreach (SceneObject chip in winChips)
            sequence.Join(chip.ScaleTo(0, 0.3f).Ease(Ease.InBack));
    }

    /// <summary>
    /// Adds a plus sign from 0 upwards, as a negative number has its own sign.
    /// </summary>
    private void SetResult(long amount) => resultText.Text = (amount >= 0 ? "+" : "") + NumberUtils.ToAbbreviatedValue(amount, BlackjackArt.AbbreviatedFrom);
}
