// The offer of a booster that rests for a time after each use: a video grants it.
using Orvel.Play.Popups;

namespace Orvel.Meta.Boosters;

public abstract class BoosterMenu : BaseRewardedFeatureMenu
{
    /// <summary>The account property that holds the time of the last use.</summary>
    protected abstract string LastUsageTimeDataKey { get; }

    /// <summary>Raises the booster's event. The popup is closed by now, and the use is stored.</summary>
    protected abstract void Grant();

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        new PlayerDataUpdateRequestEvent(LastUsageTimeDataKey, Time.UtcMilliseconds).Raise();
        Account.SaveData(false);
        Grant();
    }
}
