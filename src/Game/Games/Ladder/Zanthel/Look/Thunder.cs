// What is felt of the boulders: the ground trembles, more and more, and as they pass all goes under in dust and flying stones.
using static Orvel.Games.Ladder.Zanthel.Canyon;

namespace Orvel.Games.Ladder.Zanthel;

public sealed class Thunder(SceneObject track) : Component
{
    private readonly Burst _puffs = new() { Picture = Drawing("puff"), Count = 5, Capacity = 15, Speed = (120, 560), Direction = 100, Spread = 80, Gravity = 60, Drag = 1.5f, Life = (0.6f, 1.2f), Size = (130, 260), Area = new Vector2(150, 50), Colors = [SKColors.White, new(0xFFFFE4C4)] };
    private readonly Burst _stones = new() { Picture = Drawing("chip"), Count = 12, Speed = (500, 1300), Direction = 90, Spread = 60, Gravity = -2300, Life = (0.6f, 1), Size = (18, 56), Spin = 500, Colors = [SKColors.White], Area = new Vector2(140, 10) };

    private bool _hasPassed;

    public static SceneObject Build(SceneObject track)
    {
        var thunder = new Thunder(track);
        return new SceneObject("Thunder").At(0, Feet).With(thunder).With(thunder._puffs).With(thunder._stones);
    }

    /// <summary>Goes along with boulders that roll down these lanes past the goat.</summary>
    public void Roll(IReadOnlyList<int> lanes, int runnerLane, ZanthelCharacter goat)
    {
        Stop();
        _hasPassed = false;
        goat.DangerSide = lanes.All(lane => lane < runnerLane) ? -1 : lanes.All(lane => lane > runnerLane) ? 1 : 0;
        Tween.Value(0f, 1f, RollSeconds, time =>
        {
            float near = time < PassAt ? MathF.Pow(time / PassAt, 3) : 1 - (time - PassAt) / (1 - PassAt);
            goat.Danger = Math.Clamp(time < PassAt ? (time / PassAt - 0.45f) * 1.9f : near, 0, 1);
            Tremble(22 * near);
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
            Vector2 place = new((lane - 1) * LaneWidth, 0);
            _puffs.Play(place);
            _stones.Play(place);
        }
    }

    private void Tremble(float strength) => track.Position = strength * new Vector2(MathF.Sin(71 * (float)(Time.Game % 60)), 0.8f * MathF.Sin(97 * (float)(Time.Game % 60)));
}
