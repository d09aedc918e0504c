// The event raised when the player asks for a rewarded video.
namespace Orvel.Services.Ads;

public readonly record struct RewardedVideoRequestedEvent(AdPlaces Place) : IEvent
{
    public string EventName => EventNames.RewardedVideoRequested;
    public string AdPlace => StringUtils.ToLowerEnglish(Place);
}
