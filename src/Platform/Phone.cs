// Simulates a phone's permissions, installed apps and store reviews, which a desktop lacks.
using Newtonsoft.Json;
using Orvel.Engine.Hosting;

namespace Orvel.Platform;

public enum Permission { Denied = 0, Granted = 1, ShouldAsk = 2 }

public enum PermissionAnswer { Denied, Granted, Dismissed }

[JsonObject(MemberSerialization.OptIn)]
public sealed class Phone
{
    public static Phone Current => Runtime.Get<Phone>();

    /// <summary>System version of the simulated phone; from 33 on, notifications need the player's permission.</summary>
    [JsonProperty] public int SdkLevel { get; set; } = 32;

    [JsonProperty] public Permission Notifications { get; set; } = Permission.ShouldAsk;

    [JsonProperty] public Permission Microphone { get; set; } = Permission.ShouldAsk;

    /// <summary>Assumed answer of the player, because a desktop can't ask for a phone's permissions.</summary>
    [JsonProperty] public PermissionAnswer Answer { get; set; } = PermissionAnswer.Granted;

    [JsonProperty] public string[] InstalledApps { get; set; } = [];

    [JsonProperty] public bool HasReview { get; set; } = true;

    public PermissionAnswer AskForNotifications()
    {
        Notifications = GetPermissionAfterAsking(Notifications);
        return Answer;
    }

    public void AskForMicrophone() => Microphone = GetPermissionAfterAsking(Microphone);

    /// <summary>Acts as if the player had allowed notifications, because a desktop has no such settings.</summary>
    public void OpenNotificationSettings() => Notifications = Permission.Granted;

    public void OpenAppSettings() => Log.Info("A phone would show the app's settings now.");

    /// <summary>Returns a token for <see cref="LaunchReview"/>, or null if the store doesn't offer a review now.</summary>
    public async Task<string?> RequestReviewAsync()
    {
        await Frame.Next();
        return HasReview && Connectivity.IsReachable ? "review" : null;
    }

    /// <summary>Opens the store's web page, because a desktop can't show the store's review dialog.</summary>
    public void LaunchReview(string review, string? address) => Host.OpenLink(address);

    private Permission GetPermissionAfterAsking(Permission current) => Answer == PermissionAnswer.Dismissed ? current : (Permission)Answer;
}
