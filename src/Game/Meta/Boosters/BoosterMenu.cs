// Popup that offers a booster for a video. After the video, it grants the booster and starts its cooldown.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

public abstract class BoosterMenu : BaseRewardedFeatureMenu
{
    /// <summary>Key of the account property that stores when the booster was last used.</summary>
    protected abstract string LastUsageTimeDataKey { get; }

    /// <summary>Raises the event that starts the booster. Called after the video, when the use is already saved.</summary>
    protected abstract void Grant();

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        new PlayerDataUpdateRequestEvent(LastUsageTimeDataKey, Time.UtcMilliseconds).Raise();
        Account.SaveData(false);
        Grant();
    }
}
