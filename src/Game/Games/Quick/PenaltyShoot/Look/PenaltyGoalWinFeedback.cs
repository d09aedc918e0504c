// Messages in front of the goal: the hint to tap a target, and the shot's result.
using Orvel.Ui.Effects;

namespace Orvel.Games.Quick.PenaltyShoot;

public readonly record struct PenaltyShootSavedEvent : IEvent;

public sealed class PenaltyGoalWinFeedback(SceneObject goal, Goalkeeper keeper, SceneObject hint, Label word, Burst confetti) : OrvelBehaviour
{
    private readonly SceneObject _shade = goal.Child("goal-shade")!;

    public bool IsHintEnabled { get; set; }

    public static SceneObject Build(SceneObject goal, Goalkeeper keeper)
    {
        var confetti = new Burst
        {
            Picture = Picture.From(20, 12, static (canvas, _, _) => canvas.DrawColor(SKColors.White), "penalty-confetti"),
            Colors = [Look.Bright, SKColors.White, Look.Bad, PenaltyArt.Ice],
            Count = 26, Spread = 28, Speed = (700, 1700), Drag = 2.2f, Gravity = -800,
            Life = (1, 1.6f), Size = (16, 28), Spin = 500,
        };
        SceneObject hint = Make.Text(Text("PENALTY_SHOOT.HINT"), 50, weight: 800, outline: 5, outlineColor: new(0xFF0C5222)).At(300, -385);
        return new SceneObject("Feedback").With(
            hint,
            new SceneObject("Confetti").With(confetti),
            Make.Text("", 140, weight: 800, outline: 11, outlineColor: PenaltyArt.Navy).Named("Word").At(230, -365).Out(out Label word))
            .With(new PenaltyGoalWinFeedback(goal, keeper, hint, word, confetti));
    }

    public void Show(Shot shot)
    {
        Clear();
        word.Text = Text(shot.IsGoal ? "PENALTY_SHOOT.GOAL" : "PENALTY_SHOOT.SAVED");
        word.Gradient = (SKColors.White, shot.IsGoal ? Look.Bright : Look.Bad);
        new Sequence()
            .Append(word.Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Interval(1)
            .Append(word.Object.ScaleTo(0, 0.15f).Ease(Ease.InQuad))
            .For(word.Object);
        if (!shot.IsGoal)
        {
            new PenaltyShootSavedEvent().Raise();
            return;
        }
        // Show the win away from the ball, so that the bulging net stays visible.
        float takenX = shot.Point.Object.Position.X;
        if (takenX == 0)
            takenX = keeper.Aim.X;
        float side = takenX > 0 ? -1 : 1;
        WinShow.Play(WinShow.EffectFor(shot.Multiplier), shot.Reward, goal.ToWorld(new Vector2(220 * side, -110)), gems: 0);
        confetti.Play(new Vector2(-470, -120));
        confetti.Play(new Vector2(470, -120));
        // Lighten the shade in the goal for a moment, so the cheering crowd shows through the net.
        new Sequence()
            .Interval(0.5f)
            .Append(_shade.FadeTo(0.5f, 0.3f))
            .Interval(0.7f)
            .Append(_shade.FadeTo(1, 0.3f))
            .For(_shade);
    }

    public void Clear()
    {
        Tween.Kill(word.Object);
        Tween.Kill(_shade);
        word.Object.Scale = Vector2.Zero;
        _shade.Alpha = 1;
    }

    // Hides the hint "tap a target" during tutorials and while the shot's result covers its place.
    protected override void OnUpdate()
    {
        bool isHintVisible = IsHintEnabled && !IsTutorialActive && word.Object.Scale.X == 0;
        hint.Alpha = Math.Clamp(hint.Alpha + (isHintVisible ? 7 : -7) * Time.RealDelta, 0, 1);
    }
}
