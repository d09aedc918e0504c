// Simulates signing in to the cloud, with one local player.
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

[JsonObject(MemberSerialization.OptIn)]
public sealed class CloudAuthentication
{
    private const string IdKey = "cloud_player_id", NameKey = "cloud_player_name";

    private static readonly string[] s_names =
        ["LuckyOtter", "BraveBadger", "SunnyFox", "QuickHeron", "HappyWhale", "CleverLynx", "MerryToad", "BoldFinch"];

    public static CloudAuthentication Current => Runtime.Get<CloudAuthentication>();

    public event Action? Expired, SignedOut;

    /// <summary>How long the simulated cloud takes to answer a request, in seconds.</summary>
    [JsonProperty] public double AnswerTime { get; set; } = 0.2;

    /// <summary>Number of requests that fail before the simulated cloud answers one.</summary>
    [JsonProperty] public int FailingRequests { get; set; }

    public bool IsSignedIn { get; private set; }
    public string PlayerId => Store.GetText(IdKey);

    /// <summary>The player's name with a number, as in "SunnyFox#1234", because names aren't unique.</summary>
    public string PlayerName => PlayerFile.Store.GetText(NameKey, Store.GetText(NameKey));

    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();

    public async Task SignInAnonymouslyAsync()
    {
        await AnswerAsync();
        if (PlayerId.Length == 0)
            Store.SetText(IdKey, Guid.NewGuid().ToString("N"));
        IsSignedIn = true;
    }

    public Task SignInWithGamesAsync(string serverAuthCode) => SignInAnonymouslyAsync();

    public Task LinkWithGamesAsync(string serverAuthCode, bool force) => AnswerPlayerAsync();

    /// <summary>Returns the player's name, after choosing a random one if they have none.</summary>
    public async Task<string> GetPlayerNameAsync()
    {
        await AnswerPlayerAsync();
        if (PlayerName.Length == 0)
            SetName(s_names[Rng.Range(0, s_names.Length)]);
        return PlayerName;
    }

    public async Task<string> UpdatePlayerNameAsync(string name)
    {
        await AnswerPlayerAsync();
        SetName(name);
        return PlayerName;
    }

    /// <summary>Ends the session but keeps the player's id, so that the next sign-in continues as the same player.</summary>
    public void SignOut()
    {
        IsSignedIn = false;
        SignedOut?.Invoke();
    }

    /// <summary>Ends the sign-in as if it had expired, for tests and developers.</summary>
    public void Expire()
    {
        IsSignedIn = false;
        Expired?.Invoke();
    }

    private static void SetName(string name) => PlayerFile.Store.SetText(NameKey, $"{name}#{Rng.Range(1000, 10000)}");

    private async Task AnswerPlayerAsync()
    {
        await AnswerAsync();
        if (!IsSignedIn)
            throw new CloudRequestException("Nobody is signed in.");
    }

    private async Task AnswerAsync()
    {
        await Frame.DelayReal(AnswerTime);
        if (!Connectivity.IsReachable)
            throw new CloudRequestException("There is no network.");
        if (FailingRequests > 0)
        {
            FailingRequests--;
            throw new CloudRequestException("The cloud does not answer.");
        }
    }
}

public sealed class CloudRequestException(string message) : Exception(message);
