// Moves the ball on a curve from the penalty spot to a target.
namespace Orvel.Games.Quick.PenaltyShoot;

public sealed class PenaltyBallFlight(Football ball, GoalNetSimulation net, Burst turf, Burst success, Burst fail)
{
    public const float Duration = 0.55f;
    private const float CurveStrength = 260, SpinRotations = 3;

    /// <summary>The ball's path curves to the right for a target on the right.</summary>
    /// <param name="strength">Distance of the control point from the straight path.</param>
    public static Vector2 CalculateBezierControlPoint(Vector2 start, Vector2 end, float strength)
    {
        float length = Vector2.Distance(start, end);
        Vector2 direction = length > 0.00001f ? (end - start) / length : Vector2.Zero;
        return (start + end) / 2 + new Vector2(-direction.Y, direction.X) * (start.X <= end.X ? -strength : strength);
    }

    public static Vector2 EvaluateQuadraticBezier(Vector2 start, Vector2 control, Vector2 end, float t) =>
        Vector2.Lerp(Vector2.Lerp(start, control, t), Vector2.Lerp(control, end, t), t);

    public async Task AnimateAsync(ShootPoint point, bool isGoal, CancellationToken token)
    {
        net.ResetNet();
        SceneObject body = ball.Object;
        Vector2 start = body.Position;
        Vector2 target = body.Parent!.ToLocal(point.Object.WorldPosition);
        Vector2 control = CalculateBezierControlPoint(start, target, CurveStrength);
        Sounds.Play(PenaltySounds.Kick);
        turf.Play();
        ball.HasTrail = true;
        await Tween.Value(0f, 1f, Duration, time =>
        {
            // The ball slows down on its way, but is still fast when it arrives.
            float progress = time * (1.45f - 0.45f * time);
            body.Position = EvaluateQuadraticBezier(start, control, target, progress);
            body.Scale = new Vector2(float.Lerp(1, Football.EndScale, progress));
            body.Rotation = -360 * SpinRotations * time;
        }).Ease(Ease.Linear).For(body).Wait(token);

        ball.HasTrail = false;
        (isGoal ? success : fail).Play(target);
        if (!isGoal)
            return;
        ball.GoBehindKeeper();
        net.ApplyBallImpact(net.WorldToNetLocal(body.WorldPosition));
        Sounds.Play(PenaltySounds.Net);
    }
}
