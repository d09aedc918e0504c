// Signs the player in to the cloud and to the service that stores achievements.
using System.Diagnostics.CodeAnalysis;

namespace Orvel.Services.Auth;

/// <summary>
/// Finds the provider for the chosen type of sign-in and hands it to a single backend, which signs
/// the player in and knows whether they are logged in. The constructor calls Initialize, so callers
/// needn't do so, but the start of the backend isn't awaited and may still be running when the
/// constructor returns. Logging out goes to the backend first and then to the provider of the last
/// login.
/// </summary>
public interface IAuthenticator
{
    bool IsLoggedIn { get; }

    void Initialize();

    /// <summary>Signs the player in, and reports success or failure with <see cref="LoginCompletedEvent"/>.</summary>
    Task LoginAsync(AuthenticationType authenticationType);

    void Logout();
}

public sealed class AuthenticationManager : IAuthenticator
{
    /// <summary>
    /// A type that is missing here can be used neither to log in nor to link an account.
    /// </summary>
    private readonly Dictionary<AuthenticationType, IAuthenticationProvider> _authenticationProviders = new()
    {
        [AuthenticationType.Guest] = new GuestPlatform(),
        [AuthenticationType.Google] = new GPGSPlatform(),
    };

    /// <summary>
    /// Null until the first login; a Logout before that signs out only the backend.
    /// </summary>
    private IAuthenticationProvider? _currentProvider;
    private IBackend _currentBackendPlatform = null!;

    public AuthenticationManager() => Initialize();

    public bool IsLoggedIn => _currentBackendPlatform.LoggedIn;

    public void Initialize()
    {
        _currentBackendPlatform = new HybridBackend<SkyraBackend, PrefsBackend>();
        _currentBackendPlatform.Initialize().Forget("the start of the sign-in");
        foreach (IAuthenticationProvider provider in _authenticationProviders.Values)
            provider.Initialize();
    }

    public async Task LoginAsync(AuthenticationType authenticationType)
    {
        if (!TryGetProvider(authenticationType, out IAuthenticationProvider? provider))
            return;
        // Set before the sign-in ends, so a Logout during it, or after it failed, reaches this
        // provider too.
        _currentProvider = provider;
        await _currentBackendPlatform.SignIn(provider, CancellationToken.None);
    }

    /// <param name="isSilent">Links without asking the player, which works only if they agreed before.</param>
    public async Task LinkAccountAsync(AuthenticationType authenticationType, bool isSilent)
    {
        if (!IsLoggedIn)
            Log.Error("Cannot link account when not logged in.");
        else if (TryGetProvider(authenticationType, out IAuthenticationProvider? provider))
            await _currentBackendPlatform.LinkAccount(provider, isSilent, CancellationToken.None);
    }

    public void Logout()
    {
        _currentBackendPlatform.SignOut();
        _currentProvider?.SignOut();
    }

    /// <summary>
    /// Logs an unknown type instead of throwing, and the callers then stop.
    /// </summary>
    private bool TryGetProvider(AuthenticationType type, [NotNullWhen(true)] out IAuthenticationProvider? provider)
    {
        if (_authenticationProviders.TryGetValue(type, out provider))
            return true;
        Log.Error($"Authentication provider for {type} not found.");
        return false;
    }
}
