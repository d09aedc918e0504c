// Stands in for the service that sends notices to a phone. None reaches a desktop.
using Newtonsoft.Json;

namespace Orvel.Platform;

[JsonObject(MemberSerialization.OptIn)]
public sealed class PushMessaging
{
    public static PushMessaging Current => Runtime.Get<PushMessaging>();

    /// <summary>The service gave this device an address to send to.</summary>
    public event Action<string>? TokenReceived;

    [JsonProperty] public bool IsAvailable { get; set; }

    public void GiveToken(string token) => TokenReceived?.Invoke(token);
}
