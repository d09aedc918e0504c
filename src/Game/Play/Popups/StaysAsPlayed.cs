// Keeps a part of the board in sight as the round has left it while its result is read: the machine makes ready for the next one beneath it.
namespace Orvel.Play.Popups;

/// <summary>Belongs on what begins anew with the finish or soon behind it, and not on figures that live on beside it.</summary>
public sealed class StaysAsPlayed : Component
{
    /// <summary>To be called when the gems are safe: the drawing takes its time.</summary>
    /// <param name="result">It stays until this is collected, which it is already if its popup couldn't come.</param>
    public static void Hold(SceneObject screen, RewardArgs result)
    {
        foreach (StaysAsPlayed part in screen.FindAll<StaysAsPlayed>())
            HoldPart(part.Object, result);
    }

    /// <summary>For a part without this component, because the round's end still plays there when the result opens: call this just before clearing it.</summary>
    public static void HoldPart(SceneObject part, RewardArgs result)
    {
        result.Collected += part.LetGo;
        if (result.IsCollected)
            part.LetGo();
        else
            part.Hold();
    }
}
