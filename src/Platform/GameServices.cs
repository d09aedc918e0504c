// Stands in for the games service of a phone. It signs in by itself once the player has agreed to it.
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum GameSignInStatus { Success, InternalError, Canceled }

[JsonObject(MemberSerialization.OptIn)]
public sealed class GameServices
{
    private const string AgreedKey = "games_service_agreed";

    public static GameServices Current => Runtime.Get<GameServices>();

    /// <summary>Seconds until a sign-in ends.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 0.1;

    /// <summary>How the player answers when asked.</summary>
    [JsonProperty] public GameSignInStatus Answer { get; set; }

    public bool IsSignedIn { get; private set; }
    public string UserId => "local-player";

    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();

    /// <param name="isSilent">Without asking the player.</param>
    public async Task<GameSignInStatus> SignInAsync(bool isSilent)
    {
        await Frame.DelayReal(AnswerTime);
        GameSignInStatus status = !Connectivity.IsReachable ? GameSignInStatus.InternalError
            : !isSilent ? Answer
            : Store.GetInt(AgreedKey) == 1 ? GameSignInStatus.Success
            : GameSignInStatus.Canceled;
        IsSignedIn = status == GameSignInStatus.Success;
        if (IsSignedIn)
            Store.SetInt(AgreedKey, 1);
        return status;
    }

    /// <summary>A code with which the cloud can ask for the player itself.</summary>
    public async Task<string> RequestServerAuthCodeAsync()
    {
        await Frame.Next();
        return Guid.NewGuid().ToString("N");
    }
}
