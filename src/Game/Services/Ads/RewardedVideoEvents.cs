// What the game hears of rewarded videos.
namespace Orvel.Services.Ads;

/// <summary>The player asks for the rewarded video of a place.</summary>
public readonly record struct RewardedVideoRequestedEvent(AdPlaces Place) : IEvent
{
    public string EventName => EventNames.RewardedVideoRequested;
    public string AdPlace => StringUtils.ToLowerEnglish(Place);
}
