// Popup that offers a booster for a rewarded video, and shows the player's character.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

/// <param name="characters">Pictures already in the popup, one for each character.</param>
public abstract class CharacterBoosterMenu(IReadOnlyList<SceneObject> characters) : BaseRewardedFeatureMenu
{
    /// <summary>Gives the player the booster, after the rewarded video.</summary>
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
