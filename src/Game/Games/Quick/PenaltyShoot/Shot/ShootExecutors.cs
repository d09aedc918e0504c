// The two kinds of shot: with a kicker, or with a ball that flies off alone.
namespace Orvel.Games.Quick.PenaltyShoot;

public enum ShootExecutor { None = 0, Kicker = 1 }

public class PenaltyShootExecutor(Football ball, GoalNetSimulation net, PenaltyBallFlight ballFlight, PenaltyBallPostImpact ballPostImpact)
{
    public Football Ball => ball;

    public virtual Task PrepareAsync(CancellationToken token) => Task.CompletedTask;

    public Task AnimateShotAsync(ShootPoint point, bool isGoal, CancellationToken token) => ballFlight.AnimateAsync(point, isGoal, token);

    public Task AnimatePostImpactAsync(CancellationToken token) => ballPostImpact.AnimateAsync(token);

    /// <summary>Lets the kicker, if there is one, cheer or sulk after the shot.</summary>
    public virtual void React(bool isGoal) { }

    public virtual void ResetState() => ball.PutOnSpot();

    /// <summary>Stops the ball and resets the net when the shot is cancelled.</summary>
    public void Kill()
    {
        Tween.Kill(ball.Object);
        net.ResetNet();
    }
}

public sealed class KickerBallShootExecutor(
    Kicker kicker, Football ball, GoalNetSimulation net, PenaltyBallFlight ballFlight, PenaltyBallPostImpact ballPostImpact)
    : PenaltyShootExecutor(ball, net, ballFlight, ballPostImpact)
{
    public override async Task PrepareAsync(CancellationToken token)
    {
        Sounds.Play(PenaltySounds.Whistle);
        kicker.Play(Kicker.Walk);
        await Frame.Delay(Kicker.WalkSeconds, token);
        kicker.Play(Kicker.Shoot);
        await Frame.Delay(Kicker.SecondsToContact, token);
    }

    public override void React(bool isGoal) => kicker.Play(isGoal ? Kicker.Cheer : Kicker.Sulk);

    public override void ResetState()
    {
        base.ResetState();
        kicker.Play(Kicker.Idle);
    }
}
