// Helper of the selectors with locked options: after a rewarded video, raises the event that unlocks the next one.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Selection;

/// <param name="playerDataKey">Key in the player's saved data for the highest unlocked index.</param>
/// <param name="onRewardedVideoCompleted">Called with true before the unlock, or with false if an unfinished video unlocks nothing.</param>
public sealed class RewardedSelector(
    string playerDataKey, AdPlaces adPlace, int lastUnlockedIndex, int itemCount, Action<bool>? onRewardedVideoCompleted)
{
    public string PlayerDataKey => playerDataKey;
    public int LastUnlockedIndex { get; private set; } = lastUnlockedIndex;

    /// <summary>Builds a hidden video button, which the selector triggers when the player chooses a locked option.</summary>
    public static SceneObject BuildButton(BaseSelector selector, AdPlaces place, out BaseRewardedVideoBtn button)
    {
        SceneObject loading = Make.Spinner(68);
        loading.Active = false;
        button = new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading, Offer = () => selector.NextUnlock };
        return new SceneObject("Video") { BlocksInput = false, Components = { new Button(), button }, Children = { loading } };
    }

    public void Enable()
    {
        Disable();
        ReVedudu.Instance.OnRewardedVideoShowCompleteEvent += OnShowComplete;
    }

    public void Disable() => ReVedudu.Instance.OnRewardedVideoShowCompleteEvent -= OnShowComplete;

    private void OnShowComplete(object? sender, RewardedVideoShowCompleteArgs video)
    {
        if (video.Place != adPlace.ToString())
            return;
        onRewardedVideoCompleted?.Invoke(video.IsSuccess);
        if (video.IsSuccess && LastUnlockedIndex < itemCount - 1)
            new RewardedSelectorUnlockedEvent(++LastUnlockedIndex, playerDataKey).Raise();
    }
}
