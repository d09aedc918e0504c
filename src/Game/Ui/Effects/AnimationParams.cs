// Parameters of an effect's animation, such as the moving object, where it starts and how far it rises.
namespace Orvel.Ui.Effects;

public record AnimationParams(SceneObject Transform, Vector2 StartWorldPosition, float StartScale)
{
    public float Scale { get; init; } = 1;
    public float UpMove { get; init; } = Units.World * Rng.Range(0.6f, 1f);
    public float DownMove { get; init; } = -0.2f * Units.World;
    public float FinalScale { get; init; }
    public Action? OnAnimationCompleted { get; init; }
}

/// <param name="Attractor">The object to fly to.</param>
public sealed record AttractedAnimationParams(SceneObject Transform, SceneObject Attractor, Vector2 StartWorldPosition, float StartScale)
    : AnimationParams(Transform, StartWorldPosition, StartScale)
{
    public Vector2 Aim => Attractor.ToWorld(Attractor.Rect.Center);
}

/// <param name="WinObject">The banner above the won amount.</param>
public sealed record SlotTextAnimationParams(
    SceneObject Transform, SceneObject WinObject, SceneObject DisplayText, Vector2 StartWorldPosition, float StartScale)
    : AnimationParams(Transform, StartWorldPosition, StartScale);
