// Listens for the videos of a selector's ad place and announces that its next option is unlocked.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Selection;

/// <param name="playerDataKey">Where the account keeps the last unlocked option.</param>
/// <param name="onRewardedVideoCompleted">Hears before the unlock whether the video was watched.</param>
public sealed class RewardedSelector(string playerDataKey, AdPlaces adPlace, int lastUnlockedIndex, int itemCount, Action<bool>? onRewardedVideoCompleted)
{
    public string PlayerDataKey => playerDataKey;
    public int LastUnlockedIndex { get; private set; } = lastUnlockedIndex;

    /// <summary>The unseen button by which a selector asks for its videos, with the ring that turns while one loads.</summary>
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
