// Keeps showing the finished board until the player has collected the result.
namespace Orvel.Play.Popups;

public sealed class StaysAsPlayed : Component
{
    /// <summary>Freezes all objects with this component until the result is collected; save the win first.</summary>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>Freezes the look of one object until the result is collected.</summary>
    public static void HoldPart(SceneObject part, RewardArgs result)
    {
        result.Collected += part.Unfreeze;
        if (result.IsCollected)
            part.Unfreeze();
        else
            part.Freeze();
    }
}
