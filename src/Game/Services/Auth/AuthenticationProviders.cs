// Who the player is to a platform: a guest of this device, or known to its games service.
using Orvel.Engine.Storage;
using Orvel.Platform;

namespace Orvel.Services.Auth;

public interface IAuthenticationProvider
{
    AuthenticationType AuthenticationType { get; }
    string Identifier { get; }
    string Token { get; }

    /// <summary>Fails with the reason when the platform doesn't vouch for the player.</summary>
    Task SignIn(bool isSilent, CancellationToken cancellationToken = default);

    void SignOut();
}

public sealed class GuestPlatform : IAuthenticationProvider
{
    public AuthenticationType AuthenticationType => AuthenticationType.Guest;
    public string Token => "";

    /// <summary>This installation's own: nothing of the machine is read.</summary>
    public string Identifier
    {
        get
        {
            PreferenceFile store = PrefsUtils.Store;
            if (!store.Has("device_id"))
                store.SetText("device_id", Guid.NewGuid().ToString("N"));
            return store.GetText("device_id");
        }
    }

    public Task SignIn(bool isSilent, CancellationToken cancellationToken = default)
    {
        new AuthenticationSucceedEvent(AuthenticationType, Identifier, Token).Raise();
        return Task.CompletedTask;
    }

    public void SignOut()
    {
    }
}

public sealed class GPGSPlatform : IAuthenticationProvider
{
    public AuthenticationType AuthenticationType => AuthenticationType.Google;
    public string Identifier => GameServices.Current.UserId;
    public string Token { get; private set; } = "";

    public async Task SignIn(bool isSilent, CancellationToken cancellationToken = default)
    {
        GameSignInStatus status = await GameServices.Current.SignInAsync(isSilent).WaitAsync(cancellationToken);
        if (status != GameSignInStatus.Success)
            throw new InvalidOperationException($"GPGS Sign-in failed: {status}");
        Token = await GameServices.Current.RequestServerAuthCodeAsync().WaitAsync(cancellationToken);
    }

    public void SignOut()
    {
    }
}
