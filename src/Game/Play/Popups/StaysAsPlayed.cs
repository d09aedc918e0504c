// Keeps showing part of the board as it was at the end of the round until the player has collected the result. The real board is already reset
// for the next round.
namespace Orvel.Play.Popups;

/// <summary>Marks a part of the board that is reset when a round ends. Don't add it to characters, which should keep moving.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>
    /// Freezes the picture of all parts with this component until the player collects the result. This is slow, so save the player's gems first,
    /// in case the game is closed meanwhile.
    /// </summary>
    /// <param name="result">The reward to wait for. If it is already collected, nothing is frozen.</param>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>
    /// Freezes the picture of a single part until the player collects the result. For parts that are still animated when the result opens: call
    /// it just before the part is cleared.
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
