// Stands in for the service that sends notices to a phone. None reaches a desktop, and nobody has to be asked for them.
using Newtonsoft.Json;

namespace Orvel.Platform;

public enum NotificationPermission { Denied = 0, Granted = 1, CanAsk = 2 }

[JsonObject(MemberSerialization.OptIn)]
public sealed class PushMessaging
{
    public static PushMessaging Current => Runtime.Get<PushMessaging>();

    /// <summary>The service gave this device an address to send to.</summary>
    public event Action<string>? TokenReceived;

    [JsonProperty] public bool IsAvailable { get; set; }

    [JsonProperty] public NotificationPermission Permission { get; set; } = NotificationPermission.Granted;

    public Task<NotificationPermission> RequestPermissionAsync() => Task.FromResult(Permission);

    public void GiveToken(string token) => TokenReceived?.Invoke(token);
}
