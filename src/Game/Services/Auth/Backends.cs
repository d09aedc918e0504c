// The ways to sign in: SkyraBackend uses the cloud, PrefsBackend works offline, and HybridBackend tries both.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.Services.Auth;

/// <summary>
/// Signs a player in and holds the resulting UserId and LoggedIn state. Call Initialize first:
/// HybridBackend creates its two backends there, and PrefsBackend loads the stored id. SkyraBackend
/// and PrefsBackend report a sign-in by raising LoginCompletedEvent, while HybridBackend raises
/// nothing itself and leaves that to the backend it calls.
/// </summary>
public interface IBackend
{
    string UserId { get; set; }
    bool LoggedIn { get; set; }

    Task Initialize();

    /// <summary>Signs the player in, and reports success or failure with <see cref="LoginCompletedEvent"/>.</summary>
    Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken);

    Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken);

    void SignOut();
}

/// <summary>Signs in through the cloud, with up to three attempts.</summary>
public sealed class SkyraBackend : IBackend
{
    private string _userId = "";
    /// <summary>
    /// Carries the reason for a failure from SafeLoginAsync, which returns only a bool, to the
    /// event raised in SignInAsync.
    /// </summary>
    private string _lastError = "";

    /// <summary>The player's id in the cloud, which only the cloud can assign.</summary>
    public string UserId
    {
        get => _userId;
        set => throw new NotSupportedException("It is not allowed to set UserId directly.");
    }

    public bool LoggedIn { get; set; }

    private static CloudAuthentication Cloud => CloudAuthentication.Current;

    public Task Initialize()
    {
        LoggedIn = false;
        return Task.CompletedTask;
    }

    /// <summary>
    /// The switch runs inside the request, after the provider has signed in. So provider.Token is
    /// read at each attempt, and an unsupported type ends as a failed LoginCompletedEvent instead
    /// of an exception for the caller.
    /// </summary>
    public Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken) =>
        SignInAsync(provider, isSilent: false, isAccountLinking: false, () => provider.AuthenticationType switch
        {
            AuthenticationType.Guest => Cloud.SignInAnonymouslyAsync(),
            AuthenticationType.Google => Cloud.SignInWithGamesAsync(provider.Token),
            var other => throw new NotImplementedException($"{other} is not supported."),
        }, cancellationToken);

    public Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken) =>
        SignInAsync(provider, isSilent, isAccountLinking: true, () => provider.AuthenticationType == AuthenticationType.Google
            ? Cloud.LinkWithGamesAsync(provider.Token, force: true)
            : throw new NotImplementedException($"{provider.AuthenticationType} is not supported."), cancellationToken);

    public void SignOut()
    {
        Cloud.SignOut();
        LoggedIn = false;
    }

    /// <summary>
    /// Runs the provider's own sign-in once, then the cloud request with retries. Exceptions from
    /// both end up in the event's error text, so a caller that awaits this learns of a failure only
    /// from the event.
    /// </summary>
    private async Task SignInAsync(
        IAuthenticationProvider provider, bool isSilent, bool isAccountLinking, Func<Task> request, CancellationToken cancellationToken)
    {
        bool success;
        try
        {
            await provider.SignIn(isSilent, cancellationToken);
            success = await SafeLoginAsync(request, maxRetries: 3, delayInSeconds: 2);
        }
        catch (Exception error)
        {
            _lastError = error.Message;
            success = false;
        }
        // Linking leaves the id and LoggedIn as they were, although the event below still carries
        // the cloud's player id on success.
        if (success && !isAccountLinking)
        {
            _userId = Cloud.PlayerId;
            LoggedIn = true;
        }
        new LoginCompletedEvent(provider.AuthenticationType, success ? Cloud.PlayerId : "", isAccountLinking, success ? "" : _lastError).Raise();
    }

    // Retries a failed sign-in, doubling the delay each time.
    private async Task<bool> SafeLoginAsync(Func<Task> loginFunc, int maxRetries, double delayInSeconds)
    {
        _lastError = "LoginFailed";
        for (int attempt = 0; attempt < maxRetries; attempt++)
        {
            // With a delay of 2, the waits are 2 * 2^0 = 2 seconds before the second attempt and 2
            // * 2^1 = 4 before the third. There is none before the first or after the last.
            if (attempt > 0)
                await Frame.Delay(delayInSeconds * Math.Pow(2, attempt - 1));
            try
            {
                await loginFunc();
                return true;
            }
            catch (Exception error)
            {
                _lastError = error.Message;
            }
        }
        return false;
    }
}

/// <summary>Signs in offline, as the last user known on this device.</summary>
public sealed class PrefsBackend : IBackend
{
    private string _userId = "";

    public bool LoggedIn { get; set; }

    public string UserId
    {
        get => _userId;
        // The field is assigned first, then the same value is stored on the device, where
        // Initialize finds it the next time.
        set => PrefsUtils.SetValue(PrefsKeys.Account.UserId, _userId = value);
    }

    public Task Initialize()
    {
        // With nothing stored yet, the player signs in offline under the id "0".
        _userId = PrefsUtils.GetValue(PrefsKeys.Account.UserId, "0");
        LoggedIn = false;
        return Task.CompletedTask;
    }

    public async Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken)
    {
        await Frame.Next(cancellationToken);
        // Reports a guest whatever the provider is, because this backend never calls the provider.
        new LoginCompletedEvent(AuthenticationType.Guest, UserId, IsAccountLinking: false, "").Raise();
        LoggedIn = true;
    }

    public Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken) =>
        throw new NotImplementedException("LinkAccount is not supported in PrefsBackend.");

    public void SignOut() => LoggedIn = false;
}

/// <summary>Signs in online, or offline if the online backend throws.</summary>
public sealed class HybridBackend<TOnline, TOffline> : IBackend where TOnline : IBackend, new() where TOffline : IBackend, new()
{
    /// <summary>
    /// Either of the two below. It's null until Initialize, so UserId and LoggedIn can't be read
    /// earlier.
    /// </summary>
    private IBackend _currentBackend = null!;
    private IBackend _onlineBackend = null!;
    private IBackend _offlineBackend = null!;

    public string UserId
    {
        get => _currentBackend.UserId;
        set => _currentBackend.UserId = value;
    }

    public bool LoggedIn
    {
        get => _currentBackend.LoggedIn;
        set => _currentBackend.LoggedIn = value;
    }

    public Task Initialize()
    {
        _onlineBackend = new TOnline();
        _offlineBackend = new TOffline();
        _onlineBackend.Initialize().Forget("the online sign-in");
        _currentBackend = _onlineBackend;
        return Task.CompletedTask;
    }

    public async Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken)
    {
        // Each sign-in tries online again, even if the previous one fell back to the offline
        // backend.
        _currentBackend = _onlineBackend;
        try
        {
            await _onlineBackend.SignIn(provider, cancellationToken);
            // After a failed online sign-in, the id is empty: keep the one stored for signing in offline.
            if (_onlineBackend.UserId.Length > 0)
                _offlineBackend.UserId = _onlineBackend.UserId;
        }
        catch (Exception error)
        {
            Log.Warning($"Failed to sign in with online backend: {error.Message}. Falling back to offline backend.");
            _currentBackend = _offlineBackend;
            // Not awaited, but PrefsBackend loads its id before its Initialize returns, so SignIn
            // already sees it. This wouldn't hold for an offline backend that loads its id
            // asynchronously.
            _offlineBackend.Initialize().Forget("the offline sign-in");
            await _offlineBackend.SignIn(provider, cancellationToken);
        }
    }

    /// <summary>
    /// Linking goes to the online backend even while the offline one is current, since PrefsBackend
    /// can't link. An exception is logged and goes no further.
    /// </summary>
    public async Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken)
    {
        try
        {
            await _onlineBackend.LinkAccount(provider, isSilent, cancellationToken);
        }
        catch (Exception error)
        {
            Log.Warning($"Failed to link account with online backend: {error.Message}.");
        }
    }

    /// <summary>
    /// Signs out of both, because after a fallback and a later online sign-in both can be logged
    /// in.
    /// </summary>
    public void SignOut()
    {
        _onlineBackend.SignOut();
        _offlineBackend.SignOut();
    }
}
