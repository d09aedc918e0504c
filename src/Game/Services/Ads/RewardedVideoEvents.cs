// What the game hears of rewarded videos.
namespace Orvel.Services.Ads;

/// <summary>The player asks for the rewarded video of a place.</summary>
public readonly record struct RewardedVideoRequestedEvent(AdPlaces Place) : IEvent
{
    public string EventName => EventNames.RewardedVideoRequested;
    public string AdPlace => StringUtils.ToLowerEnglish(Place);
}

/// <summary>A rewarded video was closed or couldn't be shown.</summary>
public sealed class RewardedVideoCompleteEvent(RewardedVideoShowCompleteArgs args) : IEvent
{
    public string EventName => EventNames.RewardedVideoCompleted;
    public RewardedVideoShowCompleteArgs Args => args;
}
