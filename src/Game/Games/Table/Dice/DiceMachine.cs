// Animates a dice roll whose result is already decided.
using Orvel.Play;
using Orvel.Ui.Stating;

namespace Orvel.Games.Table.Dice;

public enum RollResult { Win = 0, Lose = 1 }

/// <summary>
/// RollAndAnimateAsync plays a roll up to its result, and ShowRollResult then presents it with the
/// number and side that the roll left in _shown and _isUnder, so the order matters. Setup must run
/// before the first roll, because the flicker takes its numbers from _board.
/// </summary>
public sealed class DiceMachine : BaseMachine
{
    private const int FlickerSteps = 21;
    private const float RestSeconds = 0.25f;

    private DiceBoardModel _board = null!;
    private Sequence? _roll;
    private int _selected, _shown;
    private bool _isUnder;

    public required GreatDie Die { get; init; }
    public required NumberLine Line { get; init; }
    public required Captain Captain { get; init; }
    public required Label RolledNumberText { get; init; }

    /// <summary>The treasure chest that the won amount floats up from.</summary>
    public required SceneObject Chest { get; init; }

    /// <summary>Text above the die: before a roll, which numbers win; afterwards, why the roll won or lost.</summary>
    public required Label Verdict { get; init; }

    public required StateBy<RollResult> RollResultState { get; init; }

    /// <summary>Parts of the winning look that need a win above the bet; a very likely win can pay less.</summary>
    public required SceneObject[] Celebration { get; init; }

    public Vector2 WinEffectPosition => RolledNumberText.Object.WorldPosition;

    /// <summary>
    /// Cancels a running roll and resets the look, but leaves the verdict and the chosen number to
    /// SetSelectedNumber, which DiceMenu triggers next.
    /// </summary>
    public void Setup(DiceBoardModel board)
    {
        IsReadyToUse = false;
        _board = board;
        Line.Setup(board.Min, board.Max);
        Clear();
        IsReadyToUse = true;
    }

    /// <summary>Sets the chosen number and clears the colours of the last result.</summary>
    public void SetSelectedNumber(int value)
    {
        _selected = value;
        // -1 is neither Win nor Lose, so neither result is selected.
        RollResultState.IntState = -1;
        Line.Select(value);
        ShowVerdict("DICE.QUESTION", DiceArt.Ink);
    }

    public async Task RollAndAnimateAsync(int result, bool isUnder, CancellationToken token)
    {
        CancelRollAnimation();
        IsReadyToUse = false;
        IsRunning = true;
        _isUnder = isUnder;
        RollResultState.IntState = -1;
        RolledNumberText.Gradient = (SKColors.White, DiceArt.Side(isUnder).Mix(SKColors.White, 0.25f));
        Line.HighlightSide(isUnder);
        Captain.SetMood(Mood.Watching);
        ShowVerdict(isUnder ? "DICE.CALL_UNDER" : "DICE.CALL_OVER", DiceArt.Side(isUnder).Mix(SKColors.Black, 0.4f));

        Sequence roll = _roll = Flicker(result);
        await roll.Wait(token);
        // The roll was cancelled or replaced while this call waited. Throwing keeps the caller
        // from showing a result, and leaves IsRunning and IsReadyToUse alone, which may already
        // belong to a newer roll.
        if (_roll != roll)
            throw new OperationCanceledException();
        IsRunning = false;
        IsReadyToUse = true;
    }

    /// <param name="isGain">Whether the reward is above the bet.</param>
    public void ShowRollResult(bool isWin, long reward, bool isGain)
    {
        RollResultState.State = isWin ? RollResult.Win : RollResult.Lose;
        foreach (SceneObject part in Celebration)
            part.Active = isGain;
        RolledNumberText.Gradient = null;
        Line.ShowResult(_shown, isWin);
        Die.React(isWin);
        // A win that doesn't exceed the bet only gets the calm face: a bet of 100 at multiplier 1
        // pays 100, which is no gain.
        Captain.SetMood((isWin, isGain) switch
        {
            (_, true) => Mood.Cheering,
            (true, _) => Mood.Calm,
            _ => Mood.Sulking,
        });
        string verdict = (isWin, _isUnder) switch
        {
            (true, true) => "DICE.IS_UNDER",
            (true, false) => "DICE.IS_OVER",
            (false, true) => "DICE.NOT_UNDER",
            _ => "DICE.NOT_OVER",
        };
        ShowVerdict(verdict, DiceArt.Result(isWin).Mix(SKColors.Black, 0.35f), reward);
        FeedbackManager.Provider.Feed(isWin ? Feedback.Success : Feedback.Fail, volume: 0.2f);
    }

    public void CancelRollAnimation()
    {
        Sequence? roll = _roll;
        // Cleared before the kill, so that a waiting RollAndAnimateAsync that resumes already sees
        // that its roll is gone.
        _roll = null;
        roll?.Kill();
    }

    public override void BreakOff()
    {
        base.BreakOff();
        Clear();
        // Clear keeps _selected, so the question for the same number can be shown again. The
        // cancelled roll doesn't reach the line that makes the machine ready, so that happens
        // here.
        SetSelectedNumber(_selected);
        IsReadyToUse = true;
    }

    protected override void OnDeactivated()
    {
        CancelRollAnimation();
        IsRunning = false;
        base.OnDeactivated();
    }

    private Sequence Flicker(int result)
    {
        var roll = new Sequence();
        for (int i = 0; i < FlickerSteps; i++)
        {
            // Each step lasts longer than the one before, from about 0.035 to 0.131 seconds, so
            // the roll slows down; all 21 take about 1.45 seconds.
            float seconds = MathF.Pow((i + 1f) / (FlickerSteps + 1), 2) * 0.105f + 0.035f;
            roll.Call(() =>
            {
                Show(_board.Min + Rng.Range(0, _board.Size), seconds);
                Sounds.Play(DiceSounds.Roll);
            }).Interval(seconds);
        }
        // Read before the result step is added, so that the die's throw, inserted at 0, is given
        // exactly the length of the flicker.
        float flickerSeconds = (float)roll.Duration;
        roll.Call(() => Show(result, 0.12f)).Interval(RestSeconds).Insert(0, Die.Throw(flickerSeconds)).For(this);
        return roll;
    }

    private void Show(int number, float seconds)
    {
        _shown = number;
        RolledNumberText.Text = $"{number}";
        Line.MoveMarker(number, seconds);
    }

    private void ShowVerdict(string key, Color color, long reward = 0)
    {
        // Each text gets the chosen number, the shown number and the reward, in this order. Until
        // a roll has ended, the last two are not its result.
        Verdict.Text = Text(key, _selected, _shown, LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(reward, 100_000));
        Verdict.Color = color;
    }

    private void Clear()
    {
        CancelRollAnimation();
        RollResultState.IntState = -1;
        RolledNumberText.Gradient = null;
        RolledNumberText.Text = "-";
        Die.Rest();
        Captain.SetMood(Mood.Calm);
    }
}
