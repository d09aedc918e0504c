// Freezes the picture of a board part while the player reads the result. Meanwhile, the machine already prepares the next round.
namespace Orvel.Play.Popups;

/// <summary>Add it to board parts that are reset when a round ends. Don't add it to characters, which should keep moving.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>Freezes all parts with this component until the result is collected. It's slow, so pay or reserve the gems first.</summary>
    /// <param name="result">The parts are released when it is collected. If that has already happened, they aren't frozen.</param>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>
    /// Freezes a part without this component. Use it if the part is still animated when the result opens, and call it just before the part
    /// is cleared.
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
