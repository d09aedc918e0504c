// Stands in for what a phone's system gives an app: permissions, its settings pages, the installed apps and the store's review.
using Newtonsoft.Json;
using Orvel.Engine.Hosting;

namespace Orvel.Platform;

public enum Permission { Denied = 0, Granted = 1, ShouldAsk = 2 }

public enum PermissionAnswer { Denied, Granted, Dismissed }

[JsonObject(MemberSerialization.OptIn)]
public sealed class Phone
{
    public static Phone Current => Runtime.Get<Phone>();

    /// <summary>Below 33 nobody has to be asked for notices.</summary>
    [JsonProperty] public int SdkLevel { get; set; } = 32;

    /// <summary>While it is <see cref="Permission.ShouldAsk"/>, the system would ask again.</summary>
    [JsonProperty] public Permission Notifications { get; set; } = Permission.ShouldAsk;

    [JsonProperty] public Permission Microphone { get; set; } = Permission.ShouldAsk;

    /// <summary>How the player answers the question for a permission.</summary>
    [JsonProperty] public PermissionAnswer Answer { get; set; } = PermissionAnswer.Granted;

    [JsonProperty] public string[] InstalledApps { get; set; } = [];

    [JsonProperty] public bool HasReview { get; set; } = true;

    public PermissionAnswer AskForNotifications()
    {
        Notifications = After(Notifications);
        return Answer;
    }

    public void AskForMicrophone() => Microphone = After(Microphone);

    /// <summary>A desktop has no such page: the player counts as having switched on what he went there for.</summary>
    public void OpenNotificationSettings() => Notifications = Permission.Granted;

    public void OpenAppSettings() => Log.Info("A phone would show the app's settings now.");

    /// <summary>What a review is launched with, or null when the store has none.</summary>
    public async Task<string?> RequestReviewAsync()
    {
        await Frame.Next();
        return HasReview && Connectivity.IsReachable ? "review" : null;
    }

    /// <summary>There is no store whose dialog could open, so its page does.</summary>
    public void LaunchReview(string review, string? address) => Host.OpenLink(address);

    private Permission After(Permission before) => Answer == PermissionAnswer.Dismissed ? before : (Permission)Answer;
}
