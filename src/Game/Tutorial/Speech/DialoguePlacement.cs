// What a dialogue says, and where its bubble and the host stand.
namespace Orvel.Tutorial;

public enum DialogueBubbleSide { Left = 0, Mid = 1, Right = 2 }

public enum DialogueBubbleType { Standard = 0, Long = 1 }

/// <param name="AvatarIndex">The host's look for this entry; without one, that of the whole dialogue.</param>
public readonly record struct DialogueEntry(string Text, int AvatarIndex = DialogueEntry.InheritAvatar)
{
    public const int InheritAvatar = -1;
}

/// <summary>Without one the bubble stands at the left of the screen, and the host below it.</summary>
public readonly struct DialoguePlacement
{
    private readonly Func<Rect, Vector2, Vector2>? _center;

    private DialoguePlacement(Func<Rect, Vector2, Vector2> center) => _center = center;

    /// <summary>Pinned to a point of the screen; the offset leads inwards.</summary>
    public static DialoguePlacement At(ScreenAnchorPreset preset, Vector2 offset = default) => new((screen, size) => preset.CenterIn(screen, size, offset));

    /// <summary>Its middle on a point of the scene.</summary>
    public static DialoguePlacement AtScreenPoint(Vector2 point, Vector2 offset = default) => new((_, _) => point + offset);

    /// <summary>Its middle so far from that of an object, wherever that goes.</summary>
    public static DialoguePlacement RelativeTo(SceneObject reference, Vector2 offset = default) => new((_, _) => reference.WorldRect.Center + offset);

    internal Vector2? CenterIn(Rect screen, Vector2 size) => _center?.Invoke(screen, size);
}
