// Popup that offers a booster for a video and shows the player's character in its picture.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

/// <param name="characters">All characters' pictures, by index. Add all of them to the popup, which shows only the configured one.</param>
public abstract class CharacterBoosterMenu(IReadOnlyList<SceneObject> characters) : BaseRewardedFeatureMenu
{
    /// <summary>Called after the video: raises the event that gives the player the booster.</summary>
    protected abstract void Grant();

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        Grant();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        int shown = Math.Clamp((param as Args)?.CharacterIndex ?? Configs.Character, 0, characters.Count - 1);
        for (int i = 0; i < characters.Count; i++)
            characters[i].Active = i == shown;
    }

    /// <summary>Pass this to open the popup with a certain character instead of the configured one.</summary>
    public new sealed class Args(int characterIndex) : BaseRewardedFeatureMenu.Args(null, null)
    {
        public int CharacterIndex => characterIndex;
    }
}
