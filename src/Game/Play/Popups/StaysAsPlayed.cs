// Keeps showing the finished board until the player has collected the result.
namespace Orvel.Play.Popups;

/// <summary>Marks a part of the board that must stay unchanged until the player has collected the result.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>Freezes all parts of the screen that have this component. Save the player's gems first: a crash while freezing would lose them.</summary>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>Keeps showing a part of the board as it looks now until the result is collected, even if the part is cleared meanwhile.</summary>
    public static void HoldPart(SceneObject part, RewardArgs result)
    {
        result.Collected += part.Unfreeze;
        if (result.IsCollected)
            part.Unfreeze();
        else
            part.Freeze();
    }
}
