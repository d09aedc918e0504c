// When the offer to remove the ads comes next, and which one came last.
using Newtonsoft.Json;

namespace Orvel.Services.Ads;

public struct RemoveAdsData
{
    [JsonProperty("next_seen_time")] public long NextSeenTime { get; private set; }
    [JsonProperty("last_index")] public int LastIndex { get; private set; }

    public void UpdateIndex(long nextSeenTime, int index) => (NextSeenTime, LastIndex) = (nextSeenTime, index);
}
