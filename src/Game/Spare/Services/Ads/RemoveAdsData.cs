// Stores when to offer the removal of ads again, and which version of the offer the player saw last.
using Newtonsoft.Json;

namespace Orvel.Services.Ads;

public struct RemoveAdsData
{
    [JsonProperty("next_seen_time")] public long NextSeenTime { get; private set; }
    [JsonProperty("last_index")] public int LastIndex { get; private set; }

    public void UpdateIndex(long nextSeenTime, int index) => (NextSeenTime, LastIndex) = (nextSeenTime, index);
}
