// After the ball hits the net, lets it slide or bounce down.
namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Plays what the ball does once it has struck the net. AnimateAsync picks one of three courses at
/// random: slide down the net, drop off it at once, or slide part of the way and then drop. Each
/// course ends with the same small bounces on the floor. The stages run in turn and hand over only
/// through the ball's own position, rotation and scale, so their order matters. While the ball is
/// in the net, drag forces pull the net down with it.
/// </summary>
public enum PostImpactBehavior { NetSlide = 0, NetBounce = 1, PartialSlide = 2 }

/// <param name="floor">Marks the height where the ball's centre comes to rest.</param>
public sealed class PenaltyBallPostImpact(Football ball, GoalNetSimulation net, SceneObject floor)
{
    private const float NetSlideWeight = 0.4f, NetBounceWeight = 0.3f, PartialSlideMinRatio = 0.2f, PartialSlideMaxRatio = 0.6f;
    private const float ImpactMomentum = 0.05f, MomentumDecayDuration = 0.4f, PocketScale = 0.8f;
    private const float SlideSpeed = 640, SlideFriction = 220, SlideSpin = 0.92f, SlideRandomness = 0.15f;
    private const float SinkDistance = 15, SinkDuration = 0.24f;
    private const float BounceDistance = 80, BounceHeight = 50, BounceDuration = 0.42f, BounceScale = 1.3f, BounceRandomness = 0.2f;
    private const float FloorBounceDuration = 0.22f, FloorBounceHeight = 40, FloorBounceDecay = 0.5f;
    private const int FloorBounceCount = 2;

    private SceneObject Ball => ball.Object;
    private Vector2 BallInNet => net.WorldToNetLocal(Ball.WorldPosition);

    /// <summary>
    /// The peak is a control point that the curve only leans towards, not a height it reaches: from
    /// 0 to 0 with a peak of 40, t = 0.5 gives 20.
    /// </summary>
    public static float ParabolicArc(float start, float peak, float end, float t) => float.Lerp(float.Lerp(start, peak, t), float.Lerp(peak, end, t), t);

    public async Task AnimateAsync(CancellationToken token)
    {
        float floorY = Ball.Parent!.ToLocal(floor.WorldPosition).Y;
        PostImpactBehavior behavior = PickPostImpactBehavior();
        // Not awaited, because it changes only the scale while the next stage moves the ball. The
        // bounce scales the ball too, but only after a first phase as long as this tween.
        SinkIntoPocket();
        if (behavior != PostImpactBehavior.NetBounce)
        {
            float ratio = behavior == PostImpactBehavior.NetSlide ? 1 : Rng.Range(PartialSlideMinRatio, PartialSlideMaxRatio);
            await AnimateNetSlide(floorY, ratio, token);
        }
        if (behavior != PostImpactBehavior.NetSlide)
            await AnimateBounceToFloor(floorY, token);
        await AnimateFloorBounce(floorY, token);
    }

    private static PostImpactBehavior PickPostImpactBehavior() => Rng.Value switch
    {
        < NetSlideWeight => PostImpactBehavior.NetSlide,
        < NetSlideWeight + NetBounceWeight => PostImpactBehavior.NetBounce,
        _ => PostImpactBehavior.PartialSlide,
    };

    // Shrinks the ball for a moment, as if it flew deeper into the bulging net.
    private void SinkIntoPocket() => Animate(SinkDuration, Ease.Linear, t => ScaleBall(PocketScale, MathF.Sin(MathF.PI * t)));

    private async Task AnimateNetSlide(float floorY, float ratio, CancellationToken token)
    {
        // A ball 200 above the net's bottom with a ratio of 0.5 stops 100 further down, but never
        // below the floor.
        float endY = Math.Max(floorY, Ball.Position.Y - (BallInNet.Y - net.GetNetBottomLocalY()) * ratio);
        float cruise = SlideSpeed * (1 + Rng.Range(-SlideRandomness, SlideRandomness));
        for (float elapsed = 0; Ball.Position.Y > endY;)
        {
            elapsed += Time.Delta;
            // Momentum grows here, despite the name of the duration: from 0.05 through 0.525 after
            // 0.2 s to 1 after 0.4 s, so the ball hangs briefly before it slides at full speed.
            float momentum = float.Lerp(ImpactMomentum, 1, Math.Min(1, elapsed / MomentumDecayDuration));
            float step = cruise * momentum * Time.Delta;
            Ball.Position = new Vector2(Ball.Position.X + 0.05f * step * (float)Math.Sin(8 * Time.Game), Math.Max(endY, Ball.Position.Y - step));
            Ball.Rotation += step * SlideSpin;
            net.ApplyDragForce(BallInNet, -Vector2.UnitY, SlideFriction * momentum);
            await Frame.Next(token);
        }
    }

    private async Task AnimateBounceToFloor(float floorY, CancellationToken token)
    {
        Vector2 start = Ball.Position;
        await Animate(SinkDuration, Ease.OutQuad, t =>
        {
            Ball.Position = start with { Y = start.Y - SinkDistance * t };
            net.ApplyDragForce(BallInNet, -Vector2.UnitY, SlideFriction);
        }).Wait(token);

        Vector2 from = Ball.Position;
        float turn = Ball.Rotation;
        float strength = 1 + Rng.Range(-BounceRandomness, BounceRandomness);
        float reach = Rng.Range(-0.3f, 0.3f) * strength * BounceDistance;
        // Strength lies between 0.8 and 1.2, which puts the control point 40 to 60 above the ball
        // or the floor, whichever is higher.
        float peak = strength * BounceHeight + Math.Max(from.Y, floorY);
        await Animate(BounceDuration, Ease.Linear, time =>
        {
            // Squaring the time lets the ball leave the net slowly and speed up; at 1 it is on
            // floorY, where the floor bounces begin.
            float t = time * time;
            Ball.Position = new Vector2(from.X + reach * t, ParabolicArc(from.Y, peak, floorY, t));
            Ball.Rotation = turn - 720 * time * (2 - time);
            ScaleBall(BounceScale, MathF.Sin(MathF.PI * t));
        }).Wait(token);
    }

    private async Task AnimateFloorBounce(float floorY, CancellationToken token)
    {
        for (int i = 0; i < FloorBounceCount; i++)
        {
            // Halves both time and height for the second bounce: 0.22 s and then 0.11 s.
            float size = MathF.Pow(FloorBounceDecay, i);
            await Animate(FloorBounceDuration * size, Ease.Linear, t =>
                Ball.Position = Ball.Position with { Y = ParabolicArc(floorY, floorY + FloorBounceHeight * size, floorY, t) }).Wait(token);
        }
    }

    private Tween Animate(float seconds, Ease ease, Action<float> step) => Tween.Value(0f, 1f, seconds, step).Ease(ease).For(Ball);

    private void ScaleBall(float to, float amount) => Ball.Scale = new Vector2(Football.EndScale * float.Lerp(1, to, amount));
}
