// Simulates a phone's service for achievements, which a desktop lacks.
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

    /// <summary>Raised with the id of an achievement when its progress reaches 100 %.</summary>
    public event Action<string>? Unlocked;

    /// <summary>Seconds that the simulated service takes to answer.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 0.1;

    /// <summary>The simulated player's answer when asked to sign in.</summary>
    [JsonProperty] public GameSignInStatus Answer { get; set; }

    /// <summary>Simulates an outage, in which achievements can't be loaded or reported.</summary>
    [JsonProperty] public bool IsDown { get; set; }

    public IReadOnlyList<string> AchievementIds { get; set; } = [];

    public bool IsSignedIn { get; private set; }
    public string UserId => "local-player";

    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();
    private bool IsServing => IsSignedIn && !IsDown && Connectivity.IsReachable;

    /// <param name="isSilent">If true, doesn't ask the player, and only succeeds if they agreed before.</param>
    public async Task<GameSignInStatus> SignInAsync(bool isSilent)
    {
        await Frame.DelayReal(AnswerTime);
        GameSignInStatus status = GetSignInResult(isSilent);
        IsSignedIn = status == GameSignInStatus.Success;
        if (IsSignedIn)
            PlayerFile.Store.SetInt(AgreedKey, 1);
        return status;
    }

    /// <summary>Returns a code that lets the cloud verify the player.</summary>
    public async Task<string> RequestServerAuthCodeAsync()
    {
        await Frame.Next();
        return Guid.NewGuid().ToString("N");
    }

    /// <summary>Returns null if the achievements can't be loaded.</summary>
    public async Task<IReadOnlyList<GameAchievement>?> LoadAchievementsAsync()
    {
        await Frame.DelayReal(AnswerTime);
        return IsServing ? [.. AchievementIds.Select(static id => new GameAchievement(id, PercentOf(id)))] : null;
    }

    /// <summary>Saves the progress of an achievement, or returns false if the service can't be reached.</summary>
    public bool ReportProgress(string id, double percent)
    {
        if (!IsServing)
            return false;
        percent = Math.Min(percent, 100);
        if (percent <= PercentOf(id))
            return true;
        // Saved as text, because SetFloat would round the number and lose small steps.
        Store.SetText(AchievementKey + id, percent.ToString("R", CultureInfo.InvariantCulture));
        if (percent == 100)
            Unlocked?.Invoke(id);
        return true;
    }

    private GameSignInStatus GetSignInResult(bool isSilent)
    {
        if (!Connectivity.IsReachable)
            return GameSignInStatus.InternalError;
        if (!isSilent)
            return Answer;
        bool hasAgreed = PlayerFile.Store.GetInt(AgreedKey, Store.GetInt(AgreedKey)) == 1;
        return hasAgreed ? GameSignInStatus.Success : GameSignInStatus.Canceled;
    }

    private static double PercentOf(string id)
    {
        double.TryParse(Store.GetText(AchievementKey + id), CultureInfo.InvariantCulture, out double percent);
        return percent > 0 ? Math.Min(percent, 100) : 0;
    }
}
