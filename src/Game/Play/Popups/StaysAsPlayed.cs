// Keeps showing the finished board until the player has collected the result.
namespace Orvel.Play.Popups;

/// <summary>Marks a part of the board that must stay unchanged until the player has collected the result.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>Freezes the marked parts until the result is collected. Slow, so save the player's gems before calling this.</summary>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>Freezes one part until the player collects the result; call it before clearing the part.</summary>
    public static void HoldPart(SceneObject part, RewardArgs result)
    {
        result.Collected += part.Unfreeze;
        if (result.IsCollected)
            part.Unfreeze();
        else
            part.Freeze();
    }
}
