// The offer of a booster whose picture shows the player's character.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

/// <param name="characters">A look for each character, in their order; all lie in the popup's picture.</param>
public abstract class CharacterBoosterMenu(IReadOnlyList<SceneObject> characters) : BaseRewardedFeatureMenu
{
    /// <summary>Raises the booster's event. The popup is closed by now.</summary>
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

    /// <summary>Without it the configured character is shown.</summary>
    public new sealed class Args(int characterIndex) : BaseRewardedFeatureMenu.Args(null, null)
    {
        public int CharacterIndex => characterIndex;
    }
}
