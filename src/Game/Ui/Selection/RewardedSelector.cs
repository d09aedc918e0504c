// A selector whose next option is unlocked by a video.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Selection;

public abstract class RewardedSelector : BaseSelector
{
    /// <summary>Asks for the video, at the selector's own ad place.</summary>
    public required BaseRewardedVideoBtn RewardedButton { get; init; }

    /// <summary>Where the account keeps the last unlocked option.</summary>
    protected abstract string PlayerDataKey { get; }

    protected bool IsEverythingUnlocked => LastUnlockedIndex >= ItemCount - 1;

    /// <summary>The unseen part that asks for the videos of a selector.</summary>
    protected static SceneObject VideoButton(AdPlaces place, SceneObject loading, out BaseRewardedVideoBtn button)
    {
        loading.Active = false;
        button = new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading };
        return new SceneObject("Video") { Components = { new Button(), button } };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        RewardedButton.VideoCompleted += _ => EndVideo(true);
        RewardedButton.VideoFailed += _ => EndVideo(false);
        RewardedButton.VideoLoadCompleted += result =>
        {
            if (!result.IsSuccess)
                EndVideo(false);
        };
    }

    /// <summary>The video was watched, or it wasn't: nothing was unlocked then.</summary>
    protected virtual void OnRewardedVideoShowComplete(bool isSuccess) { }

    private void EndVideo(bool isSuccess)
    {
        OnRewardedVideoShowComplete(isSuccess);
        if (isSuccess && !IsEverythingUnlocked)
            new RewardedSelectorUnlockedEvent(LastUnlockedIndex + 1, PlayerDataKey).Raise();
    }
}
