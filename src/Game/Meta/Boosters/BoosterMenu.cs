// Popup that offers a booster for watching a video.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

public abstract class BoosterMenu : BaseRewardedFeatureMenu
{
    /// <summary>Key of the account property that stores when the booster was last used.</summary>
    protected abstract string LastUsageTimeDataKey { get; }

    /// <summary>Called after the player has watched the video ad: raises the event that gives the booster.</summary>
    protected abstract void Grant();

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        new PlayerDataUpdateRequestEvent(LastUsageTimeDataKey, Time.UtcMilliseconds).Raise();
        Account.SaveData(false);
        Grant();
    }
}
