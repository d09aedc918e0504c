// The signs above the road: each lane's multiplier, and a countdown for choosing a lane.
namespace Orvel.Games.Ladder.Zanthel;

/// <summary>
/// Shows two signs: a board with a multiplier for each lane and a step number, and a plate that
/// counts down the seconds. Each class has a static Build that makes its scene objects, hands the
/// parts to the component and leaves the sign hidden until Show. The board slides and fades in and
/// out, whereas the plate switches on and off at once. The two share no state, so the caller shows,
/// updates and hides each of them separately.
/// </summary>
public sealed class MultiplierBoard(IReadOnlyList<Label> signs, Label step) : Component
{
    private const float BoardOffset = 365;
    private const float ShownY = 458;
    private const float Seconds = 0.5f;

    private static readonly Color s_unselected = new(0xFFFFF3DC);
    private static readonly Color s_ink = new(0xFF3A160E);

    public static SceneObject Build()
    {
        // Starts at the hidden place, 458 + 365 = 823, so that the first Show slides the board
        // down.
        SceneObject board = new SceneObject("Signs").At(0, ShownY + BoardOffset)
            .With(Canyon.Part("rope", -300, 40), Canyon.Part("rope", 300, 40), Make.Drawing(Canyon.Drawing("signs")));
        Label[] signs =
        [
            .. Enumerable.Range(-1, ZanthelRules.LaneCount).Select(lane => board.Add(Text(58).At(236 * lane, -30)).Require<Label>()),
        ];
        board.Alpha = 0;
        return board.With(Text(36).At(0, 53).Out(out Label step)).With(new MultiplierBoard(signs, step));

        static SceneObject Text(float size) => Make.Text("", size, s_unselected, weight: 800, outline: 5, outlineColor: s_ink);
    }

    public void Show() => MoveTo(ShownY, Ease.OutBack, alpha: 1);

    public void Hide() => MoveTo(ShownY + BoardOffset, Ease.InBack, alpha: 0);

    /// <summary>Shows the step's number and deselects all lanes.</summary>
    public void ShowStep(int number, int count)
    {
        step.Text = Text("ZANTHEL.STEP", number, count);
        // No lane has the index -1, so every sign gets the unselected colour.
        SelectLaneSign(-1);
    }

    public void SetLaneMultiplierText(int laneIndex, float multiplier) => signs[laneIndex].Text = LaneButtonView.Format(multiplier);

    public void SelectLaneSign(int laneIndex)
    {
        foreach ((int lane, Label sign) in signs.Index())
            sign.Color = lane == laneIndex ? Look.Bright : s_unselected;
    }

    private void MoveTo(float y, Ease ease, float alpha)
    {
        // Ends a slide or fade still under way, so that Show and Hide calls in quick succession
        // don't pull the board both ways.
        Tween.Kill(Object);
        Object.MoveYTo(y, Seconds).Ease(ease);
        Object.FadeTo(alpha, 0.7f * Seconds);
    }
}

public sealed class LaneSelectionCountdownView(SceneObject root, Surface background, Label title, Label seconds) : Component
{
    private const int GreenThresholdSeconds = 4, OrangeThresholdSeconds = 2;

    public enum CountdownState { Green = 0, Orange = 1, Red = 2 }

    /// <summary>
    /// 4 seconds or more are green, 3 and 2 orange, and 1 or less red.
    /// </summary>
    public static CountdownState GetState(int secondsLeft) => secondsLeft switch
    {
        >= GreenThresholdSeconds => CountdownState.Green,
        < OrangeThresholdSeconds => CountdownState.Red,
        _ => CountdownState.Orange,
    };

    public static SceneObject Build()
    {
        SceneObject root = Make.Box(Look.Pill, 470, 116, "Plate").Out(out Surface background).With(
            Make.Text(Text("ZANTHEL.GO"), 46, weight: 800).At(-50, 0).Out(out Label title),
            Make.Text("", 96, weight: 800).At(165, 0).Out(out Label seconds));
        root.Active = false;
        // The component sits on the outer object, so switching off the plate leaves the
        // component's own object active.
        return new SceneObject("Countdown").With(root).With(new LaneSelectionCountdownView(root, background, title, seconds));
    }

    public void Show(int secondsLeft)
    {
        Color color = GetState(secondsLeft) switch
        {
            CountdownState.Green => Look.Good,
            CountdownState.Orange => new(0xFFFF9A1E),
            _ => new(0xFFFF4356),
        };
        root.Active = true;
        background.Look = Look.Pill with { Rim = color, RimWidth = 6 };
        title.Gradient = seconds.Gradient = (SKColors.White, color);
        seconds.Text = $"{secondsLeft}";
        Tween.Kill(this);
        // A pulse cut short by the line above, or by Hide, can leave the digits enlarged, so each
        // pulse starts again from full size.
        seconds.Object.Scale = Vector2.One;
        new Sequence()
            .Append(seconds.Object.ScaleTo(1.25f, 0.08f).Ease(Ease.OutQuad))
            .Append(seconds.Object.ScaleTo(1, 0.12f).Ease(Ease.InQuad))
            .For(this);
        FeedbackManager.Provider.Feed(ZanthelSounds.Tick);
    }

    public void Hide()
    {
        root.Active = false;
        Tween.Kill(this);
    }
}
