// Popup that offers a booster for a video, and starts the booster's cooldown once it is watched.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

public abstract class BoosterMenu : BaseRewardedFeatureMenu
{
    /// <summary>The account property that stores when the booster was last used.</summary>
    protected abstract string LastUsageTimeDataKey { get; }

    /// <summary>Raises the booster's event. The use is already saved, and the popup is closing.</summary>
    protected abstract void Grant();

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        new PlayerDataUpdateRequestEvent(LastUsageTimeDataKey, Time.UtcMilliseconds).Raise();
        Account.SaveData(false);
        Grant();
    }
}
