// The thunder of rolling boulders: the ground shakes, and dust and stones fly up.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>
/// Shakes the track, drives the goat's fear and throws up dust and stones while boulders roll. Roll
/// starts one tween that lasts as long as the boulders' run and sets everything from its progress.
/// Pass fires the bursts once, when the boulders reach the goat. Stop ends the tween and puts the
/// track back in place.
/// </summary>
public sealed class Thunder(SceneObject track) : Component
{
    private readonly Burst _puffs = new()
    {
        Picture = Drawing("puff"),
        Colors = [SKColors.White, new(0xFFFFE4C4)],
        Count = 5,
        Capacity = 15,
        Area = new Vector2(150, 50),
        Direction = 100,
        Spread = 80,
        Speed = (120, 560),
        Gravity = 60,
        Drag = 1.5f,
        Life = (0.6f, 1.2f),
        Size = (130, 260),
    };

    private readonly Burst _stones = new()
    {
        Picture = Drawing("chip"),
        Colors = [SKColors.White],
        Count = 12,
        Area = new Vector2(140, 10),
        Direction = 90,
        Spread = 60,
        Speed = (500, 1300),
        Gravity = -2300,
        Life = (0.6f, 1),
        Size = (18, 56),
        Spin = 500,
    };

    private bool _hasPassed;

    public static SceneObject Build(SceneObject track)
    {
        var thunder = new Thunder(track);
        return new SceneObject("Thunder").At(0, Feet).With(thunder).With(thunder._puffs).With(thunder._stones);
    }

    /// <summary>Shakes the ground, throws up dust and scares the goat while boulders roll by.</summary>
    public void Roll(IReadOnlyList<int> lanes, int runnerLane, ZanthelCharacter goat)
    {
        Stop();
        _hasPassed = false;
        // Danger comes from the left (-1) if all boulders are left of the goat, from the right (1)
        // if all are right of it, and otherwise from neither side. An empty list counts as left,
        // because All is true for it.
        if (lanes.All(lane => lane < runnerLane))
            goat.DangerSide = -1;
        else if (lanes.All(lane => lane > runnerLane))
            goat.DangerSide = 1;
        else
            goat.DangerSide = 0;
        Tween.Value(0f, 1f, RollSeconds, time =>
        {
            // Rises as a cube to 1 at PassAt, then falls evenly to 0: halfway to the goat it is
            // 0.125, so the shaking swells late.
            float near = time < PassAt ? MathF.Pow(time / PassAt, 3) : 1 - (time - PassAt) / (1 - PassAt);
            // Fear stays at 0 for the first 45% of the approach and reaches 1 just before the
            // boulders arrive.
            goat.Danger = Math.Clamp(time < PassAt ? (time / PassAt - 0.45f) * 1.9f : near, 0, 1);
            Shake(22 * near);
            // A frame rarely lands exactly on PassAt, so the first one at or after it counts, and
            // the flag stops later frames from repeating the bursts.
            if (!_hasPassed && time >= PassAt)
                Pass(lanes);
        }).Ease(Ease.Linear).Done(() => goat.Danger = 0).For(this);
    }

    public void Stop()
    {
        Tween.Kill(this);
        track.Position = Vector2.Zero;
    }

    private void Pass(IReadOnlyList<int> lanes)
    {
        _hasPassed = true;
        foreach (int lane in lanes)
        {
            Vector2 position = new((lane - 1) * LaneWidth, 0);
            _puffs.Play(position);
            _stones.Play(position);
        }
    }

    private void Shake(float strength)
    {
        // The remainder keeps the number small, so that a float still resolves the fast sine waves
        // after long play.
        float time = (float)(Time.Game % 60);
        track.Position = strength * new Vector2(MathF.Sin(71 * time), 0.8f * MathF.Sin(97 * time));
    }
}
