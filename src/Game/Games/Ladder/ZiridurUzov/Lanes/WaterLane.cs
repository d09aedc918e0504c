// A canal between two roads, with boats, fish and an ice floe to land on.
using Orvel.Ui.Pooling;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

public sealed class WaterLane : Lane
{
    private const float FishChance = 0.4f;

    private readonly FishEffectSpawner _fish = new();

    protected override GroundLook Ground => GroundLook.Canal;

    public override void StartMovement()
    {
        base.StartMovement();
        if (Car.Object.Active && Rng.Value < FishChance)
            _fish.SpawnRandomFish(new Vector2(900, FeetY + 40), new Vector2(-700, FeetY + Rng.Range(10f, 70f)));
    }

    protected override SceneObject BuildVehicle() =>
        new AnimatedVehicle(sway: 4, seconds: 0.9f).Build(new(175, 73), "boat-red", "boat-yellow");

    protected override SceneObject BuildBarrier() => Part("boom");

    // The fish swim beneath the ice floe.
    protected override SceneObject BuildCrossing() =>
        new SceneObject().With(new SceneObject("Fish").With(_fish), Part("floe", 1.1f).At(CrossingX(FeetY), FeetY - 8));

    protected override SceneObject BuildNextMark() => Part("pad-lit").At(CrossingX(FeetY), FeetY - 8);
}

/// <summary>Lets a fish or a small shoal swim from one point to another.</summary>
internal sealed class FishEffectSpawner : Component
{
    private const int MinShoalSize = 2, MaxShoalSize = 5, MaxSize = 20;
    private const float Spread = 60, ScaleVariation = 0.3f, ShoalChance = 0.3f;

    private static readonly string[] s_kinds = ["fish-orange", "fish-pink", "fish-yellow"];

    private ObjectPool<EffectFish> Pool => field ??= new(static () => Part(s_kinds[0], 0.8f).With(new EffectFish()), Object, 0, MaxSize);

    public void SpawnRandomFish(Vector2 start, Vector2 end)
    {
        int count = Rng.Value < ShoalChance ? Rng.Range(MinShoalSize, MaxShoalSize + 1) : 1;
        Picture kind = Named(s_kinds[Rng.Range(0, s_kinds.Length)]);
        for (int i = 0; i < count; i++)
        {
            Vector2 offset = count == 1 ? default : Spread * new Vector2(i - count / 2f, Rng.Range(-0.4f, 0.4f));
            Pool.GetObject()!.Animate(kind, start + offset, end, 1 + Rng.Range(-ScaleVariation, ScaleVariation), Rng.Range(5f, 9f), i);
        }
    }

    protected override void OnDeactivated() => Pool.ResetPool();
}

internal sealed class EffectFish : Component
{
    // Rotation that turns the upright drawings of fish into their swimming direction, in degrees.
    private const float Heading = -90;

    public void Animate(Picture kind, Vector2 start, Vector2 end, float scale, float duration, int shoalIndex)
    {
        Tween.Kill(Object);
        Object.Require<Image>().Picture = kind;
        Object.Scale = new Vector2(scale);
        Object.Rotation = Heading + Rng.Range(-10f, 10f);
        float sway = Rng.Range(4f, 12f);
        float frequency = Rng.Range(3f, 6f);
        Swim(0);
        Tween.Value(0f, 1f, duration, Swim)
            .Ease(Ease.Linear)
            .Delay(Rng.Range(0, 0.3f) + 0.2f * shoalIndex)
            .Done(() => Object.Active = false)
            .For(Object);

        void Swim(float progress)
        {
            float offset = sway * MathF.Sin(progress * duration * frequency + shoalIndex);
            Object.Position = Vector2.Lerp(start, end, progress) + new Vector2(0, offset);
            // Fish rise from the depths and dive again, because wide windows show the whole way.
            Object.Alpha = Math.Min(1, 10 * Math.Min(progress, 1 - progress));
        }
    }
}
