// Freezes the picture of a board part while the player reads the result. Underneath, the machine already prepares the next round.
namespace Orvel.Play.Popups;

/// <summary>Add it to parts that reset with the finish or soon after, but not to figures beside them that should keep moving.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>Freezes all parts with this component until the result is collected. Slow, so secure the gems first.</summary>
    /// <param name="result">Collecting it releases the parts. If it couldn't open its popup, it is already collected.</param>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>
    /// Freezes a part that has no such component, because the round's end is still playing there when the result opens. Call it just
    /// before clearing the part.
    /// </summary>
    public static void HoldPart(SceneObject part, RewardArgs result)
    {
        result.Collected += part.Unfreeze;
        if (result.IsCollected)
            part.Unfreeze();
        else
            part.Freeze();
    }
}
