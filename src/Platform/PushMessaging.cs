// Simulates a phone's push notifications, which a desktop lacks.
using Newtonsoft.Json;

namespace Orvel.Platform;

[JsonObject(MemberSerialization.OptIn)]
public sealed class PushMessaging
{
    public static PushMessaging Current => Runtime.Get<PushMessaging>();

    /// <summary>Raised with the device's address for push notifications.</summary>
    public event Action<string>? TokenReceived;

    [JsonProperty] public bool IsAvailable { get; set; }

    public void ReceiveToken(string token) => TokenReceived?.Invoke(token);
}
