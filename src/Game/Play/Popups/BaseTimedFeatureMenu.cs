// Base for popups in which a video earns a timed booster.
using Orvel.App.Models;

namespace Orvel.Play.Popups;

/// <typeparam name="TModel">The booster's configuration.</typeparam>
/// <typeparam name="TEarned">Event raised when the player has earned the booster.</typeparam>
public abstract class BaseTimedFeatureMenu<TModel, TEarned> : BaseRewardedFeatureMenu
    where TModel : TimedFeatureModel
    where TEarned : struct, IEvent
{
    protected abstract TModel Config { get; }

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        Account.RecordUsage(Config, Time.UtcMilliseconds);
        Account.SaveData(false);
        new TEarned().Raise();
    }
}
