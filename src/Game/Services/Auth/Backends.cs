// What turns a platform's word into a signed-in user: the cloud, and the last known user where the cloud breaks down.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.Services.Auth;

public interface IBackend
{
    string UserId { get; }
    bool LoggedIn { get; }

    /// <summary>Ends normally either way: the outcome is told by <see cref="LoginCompletedEvent"/>.</summary>
    Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken = default);

    Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken = default);

    void SignOut();
}

/// <summary>The cloud. A request that fails is made up to three times.</summary>
public sealed class SkyraBackend : IBackend
{
    private const int MostAttempts = 3;
    private const double FirstDelay = 2;

    private string _lastError = "";

    public string UserId { get; private set; } = "";
    public bool LoggedIn { get; private set; }

    private static CloudAuthentication Cloud => CloudAuthentication.Current;

    public Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken = default) =>
        SignInAsync(provider, false, false, () => provider.AuthenticationType switch
        {
            AuthenticationType.Guest => Cloud.SignInAnonymouslyAsync(),
            AuthenticationType.Google => Cloud.SignInWithGamesAsync(provider.Token),
            var other => throw new NotImplementedException($"{other} is not supported."),
        }, cancellationToken);

    public Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken = default) =>
        SignInAsync(provider, isSilent, true, () => provider.AuthenticationType == AuthenticationType.Google
            ? Cloud.LinkWithGamesAsync(provider.Token, true)
            : throw new NotImplementedException($"{provider.AuthenticationType} is not supported."), cancellationToken);

    public void SignOut()
    {
        Cloud.SignOut();
        LoggedIn = false;
    }

    private async Task SignInAsync(IAuthenticationProvider provider, bool isSilent, bool isAccountLinking, Func<Task> request, CancellationToken cancellationToken)
    {
        bool success;
        try
        {
            await provider.SignIn(isSilent, cancellationToken);
            success = await SafeLoginAsync(request);
        }
        catch (Exception error)
        {
            _lastError = error.Message;
            success = false;
        }
        if (success && !isAccountLinking)
            (UserId, LoggedIn) = (Cloud.PlayerId, true);
        new LoginCompletedEvent(provider.AuthenticationType, success ? Cloud.PlayerId : "", isAccountLinking, success ? "" : _lastError).Raise();
    }

    private async Task<bool> SafeLoginAsync(Func<Task> request)
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                await request();
                return true;
            }
            catch (Exception error)
            {
                _lastError = error.Message;
                if (attempt == MostAttempts)
                    return false;
            }
            await Frame.Delay(FirstDelay * (1 << (attempt - 1)));
        }
    }
}

/// <summary>The user of the last sign-in, kept on this device.</summary>
public sealed class PrefsBackend : IBackend
{
    public bool LoggedIn { get; private set; }

    public string UserId
    {
        get => PrefsUtils.GetValue(PrefsKeys.Account.UserId, "0");
        set => PrefsUtils.SetValue(PrefsKeys.Account.UserId, value);
    }

    public async Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken = default)
    {
        await Frame.Next(cancellationToken);
        new LoginCompletedEvent(AuthenticationType.Guest, UserId, false, "").Raise();
        LoggedIn = true;
    }

    public Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken = default) =>
        throw new NotImplementedException("LinkAccount is not supported in PrefsBackend.");

    public void SignOut() => LoggedIn = false;
}

/// <summary>The cloud first; where it breaks down, the last known user.</summary>
public sealed class HybridBackend : IBackend
{
    private readonly SkyraBackend _online = new();
    private readonly PrefsBackend _offline = new();
    private IBackend _current;

    public HybridBackend() => _current = _online;

    public string UserId => _current.UserId;
    public bool LoggedIn => _current.LoggedIn;

    public async Task SignIn(IAuthenticationProvider provider, CancellationToken cancellationToken = default)
    {
        _current = _online;
        try
        {
            await _online.SignIn(provider, cancellationToken);
            // A failed sign-in knows no user; the stored one stays.
            if (_online.UserId.Length > 0)
                _offline.UserId = _online.UserId;
        }
        catch (Exception error)
        {
            Log.Warning($"Failed to sign in with online backend: {error.Message}. Falling back to offline backend.");
            _current = _offline;
            await _offline.SignIn(provider, cancellationToken);
        }
    }

    public async Task LinkAccount(IAuthenticationProvider provider, bool isSilent, CancellationToken cancellationToken = default)
    {
        try
        {
            await _online.LinkAccount(provider, isSilent, cancellationToken);
        }
        catch (Exception error)
        {
            Log.Warning($"Failed to link account with online backend: {error.Message}.");
        }
    }

    public void SignOut()
    {
        _online.SignOut();
        _offline.SignOut();
    }
}
