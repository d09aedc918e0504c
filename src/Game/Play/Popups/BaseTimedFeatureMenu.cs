// The popup in which a timed booster is earned by a video.
using Orvel.App.Models;

namespace Orvel.Play.Popups;

/// <typeparam name="TModel">The booster's configuration.</typeparam>
/// <typeparam name="TEarned">Raised when it was earned: its controller applies it, its button counts down.</typeparam>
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
