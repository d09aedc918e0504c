// Signs the player in and links the account to the games service.
namespace Orvel.Services.Auth;

public interface IAuthenticator
{
    bool IsLoggedIn { get; }

    /// <summary>Ends normally also when the sign-in fails: see <see cref="LoginCompletedEvent"/>.</summary>
    Task LoginAsync(AuthenticationType authenticationType);

    void Logout();
}

public sealed class AuthenticationManager : IAuthenticator
{
    private readonly IAuthenticationProvider[] _authenticationProviders = [new GuestPlatform(), new GPGSPlatform()];
    private readonly HybridBackend _backend = new();
    private IAuthenticationProvider? _currentProvider;

    public bool IsLoggedIn => _backend.LoggedIn;

    public async Task LoginAsync(AuthenticationType authenticationType)
    {
        if (Find(authenticationType) is not { } provider)
            return;
        _currentProvider = provider;
        await _backend.SignIn(provider);
    }

    /// <param name="isSilent">Only if the player agreed before.</param>
    public async Task LinkAccountAsync(AuthenticationType authenticationType, bool isSilent)
    {
        if (!IsLoggedIn)
            Log.Error("Cannot link account when not logged in.");
        else if (Find(authenticationType) is { } provider)
            await _backend.LinkAccount(provider, isSilent);
    }

    public void Logout()
    {
        _backend.SignOut();
        _currentProvider?.SignOut();
    }

    private IAuthenticationProvider? Find(AuthenticationType type)
    {
        IAuthenticationProvider? provider = Array.Find(_authenticationProviders, one => one.AuthenticationType == type);
        if (provider == null)
            Log.Error($"Authentication provider for {type} not found.");
        return provider;
    }
}
