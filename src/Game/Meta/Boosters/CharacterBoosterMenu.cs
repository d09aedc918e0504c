// Popup that offers a booster for a video and shows the player's character in its picture.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

/// <param name="characters">One figure per character, in character order. All are in the popup's picture; only one is shown.</param>
public abstract class CharacterBoosterMenu(IReadOnlyList<SceneObject> characters) : BaseRewardedFeatureMenu
{
    /// <summary>Raises the booster's event. The popup is already closing.</summary>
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

    /// <summary>Shows this character instead of the configured one.</summary>
    public new sealed class Args(int characterIndex) : BaseRewardedFeatureMenu.Args(null, null)
    {
        public int CharacterIndex => characterIndex;
    }
}
