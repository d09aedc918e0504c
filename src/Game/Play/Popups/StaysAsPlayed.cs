// Keeps showing a part of the board as the round has left it, until the player has collected the result. The real board is already reset.
namespace Orvel.Play.Popups;

/// <summary>Add it to board parts that are reset when a round ends. Don't add it to characters, which should keep moving.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>Freezes all parts with this component until the result is collected. This is slow, so save the player's gems first.</summary>
    /// <param name="result">The reward to wait for. If it is already collected, nothing is frozen.</param>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>
    /// Freezes a single part until the result is collected, even without this component. Use it for a part that is still animated when the
    /// result opens, just before the part is cleared.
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
