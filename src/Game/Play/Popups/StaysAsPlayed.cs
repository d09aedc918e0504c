// Keeps showing the finished board until the player has collected the result.
namespace Orvel.Play.Popups;

public sealed class StaysAsPlayed : Component
{
    /// <summary>Freezes the finished board; callers save the win first, in case the game crashes during this.</summary>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>Keeps an object's picture unchanged until the player collects the win, even if it's reset meanwhile.</summary>
    public static void HoldPart(SceneObject part, RewardArgs result)
    {
        part.Freeze();
        result.Collected += part.Unfreeze;
        // After a quick COLLECT, fade to the reset part, or it would jump.
        if (result.IsCollected)
            part.Unfreeze();
    }
}
