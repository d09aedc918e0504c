// Stands in for the games service of a phone. It signs in by itself once the player has agreed to it, and keeps his achievements.
using System.Globalization;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum GameSignInStatus { Success, InternalError, Canceled }

public sealed record GameAchievement(string Id, double PercentCompleted);

[JsonObject(MemberSerialization.OptIn)]
public sealed class GameServices
{
    private const string AgreedKey = "games_service_agreed", AchievementKey = "games_service_achievement_";

    public static GameServices Current => Runtime.Get<GameServices>();

    /// <summary>Called with the id of an achievement that has just been earned.</summary>
    public event Action<string>? Unlocked;

    /// <summary>Seconds until a sign-in ends or the achievements are there.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 0.1;

    /// <summary>How the player answers when asked.</summary>
    [JsonProperty] public GameSignInStatus Answer { get; set; }

    /// <summary>Whether loading and reporting achievements fail.</summary>
    [JsonProperty] public bool IsDown { get; set; }

    /// <summary>The achievements that the app has declared.</summary>
    public IReadOnlyList<string> AchievementIds { get; set; } = [];

    public bool IsSignedIn { get; private set; }
    public string UserId => "local-player";

    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();
    private bool IsServing => IsSignedIn && !IsDown && Connectivity.IsReachable;

    /// <param name="isSilent">Without asking the player.</param>
    public async Task<GameSignInStatus> SignInAsync(bool isSilent)
    {
        await Frame.DelayReal(AnswerTime);
        GameSignInStatus status = !Connectivity.IsReachable ? GameSignInStatus.InternalError
            : !isSilent ? Answer
            : PlayerFile.Store.GetInt(AgreedKey, Store.GetInt(AgreedKey)) == 1 ? GameSignInStatus.Success
            : GameSignInStatus.Canceled;
        IsSignedIn = status == GameSignInStatus.Success;
        if (IsSignedIn)
            PlayerFile.Store.SetInt(AgreedKey, 1);
        return status;
    }

    /// <summary>A code with which the cloud can ask for the player itself.</summary>
    public async Task<string> RequestServerAuthCodeAsync()
    {
        await Frame.Next();
        return Guid.NewGuid().ToString("N");
    }

    /// <summary>Null when they can't be had.</summary>
    public async Task<IReadOnlyList<GameAchievement>?> LoadAchievementsAsync()
    {
        await Frame.DelayReal(AnswerTime);
        return IsServing ? [.. AchievementIds.Select(static id => new GameAchievement(id, PercentOf(id)))] : null;
    }

    /// <summary>Progress never goes back. False when the report didn't arrive.</summary>
    public bool ReportProgress(string id, double percent)
    {
        if (!IsServing)
            return false;
        percent = Math.Min(percent, 100);
        if (percent <= PercentOf(id))
            return true;
        // As text, since a float loses single steps of a long way.
        Store.SetText(AchievementKey + id, percent.ToString("R", CultureInfo.InvariantCulture));
        if (percent == 100)
            Unlocked?.Invoke(id);
        return true;
    }

    private static double PercentOf(string id) =>
        double.TryParse(Store.GetText(AchievementKey + id), CultureInfo.InvariantCulture, out double percent) && percent > 0 ? Math.Min(percent, 100) : 0;
}
