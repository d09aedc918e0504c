// Keeps showing the finished board until the player has collected the result.
namespace Orvel.Play.Popups;

/// <summary>Marks an object that the game resets after a round. Until the player has collected the result, they still see it as it was.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>Keeps showing objects with this component as they look now, until the result is collected. Save the win first, in case this crashes.</summary>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>Keeps showing an object as it looks now until the result is collected, even if the game resets it meanwhile.</summary>
    public static void HoldPart(SceneObject part, RewardArgs result)
    {
        result.Collected += part.Unfreeze;
        if (result.IsCollected)
            part.Unfreeze();
        else
            part.Freeze();
    }
}
