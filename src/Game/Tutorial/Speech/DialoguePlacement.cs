// Positions of the speech bubble and the speaker in a tutorial's dialogue, and its texts.
namespace Orvel.Tutorial;

public enum DialogueBubbleSide { Left = 0, Mid = 1, Right = 2 }

public enum DialogueBubbleType { Standard = 0, Long = 1 }

/// <param name="AvatarIndex">The host character's pose for this text; by default, the pose of the whole dialogue.</param>
public readonly record struct DialogueEntry(string Text, int AvatarIndex = DialogueEntry.InheritAvatar)
{
    public const int InheritAvatar = -1;
}

/// <summary>The position of a tutorial's speech bubble or host character.</summary>
public readonly struct DialoguePlacement
{
    private readonly Func<Rect, Vector2, Vector2>? _center;

    private DialoguePlacement(Func<Rect, Vector2, Vector2> center) => _center = center;

    /// <summary>A position at one of the screen's anchor points, where positive offsets point inwards.</summary>
    public static DialoguePlacement At(ScreenAnchorPreset preset, Vector2 offset = default) =>
        new((screen, size) => preset.CenterIn(screen, size, offset));

    /// <summary>Centres the bubble or character on a point in scene coordinates, not pixels.</summary>
    public static DialoguePlacement AtScreenPoint(Vector2 point, Vector2 offset = default) => new((_, _) => point + offset);

    /// <summary>A position that follows an object at a fixed distance from its centre.</summary>
    public static DialoguePlacement RelativeTo(SceneObject reference, Vector2 offset = default) => new((_, _) => reference.WorldRect.Center + offset);

    internal Vector2? CenterIn(Rect screen, Vector2 size) => _center?.Invoke(screen, size);
}
