// Identifies a player as a guest of this device, or through the platform's games service.
using Orvel.App.NativeTools;
using Orvel.Platform;

namespace Orvel.Services.Auth;

/// <summary>
/// Gives the ways of signing in one shape, so that AuthenticationManager and its backend can use
/// them alike. After SignIn, Identifier and Token describe the player. GPGSPlatform asks the
/// platform's games service for both, while GuestPlatform uses the identifier of the device and
/// waits for nothing.
/// </summary>
public interface IAuthenticationProvider
{
    AuthenticationType AuthenticationType { get; }
    string Identifier { get; }
    string Token { get; }

    void Initialize();

    /// <summary>Identifies the player through the platform, or throws an exception that says why that failed.</summary>
    Task SignIn(bool isSilent, CancellationToken cancellationToken);

    void SignOut();
}

public sealed class GuestPlatform : IAuthenticationProvider
{
    public AuthenticationType AuthenticationType => AuthenticationType.Guest;
    public string Token { get; private set; } = "";
    public string Identifier => NativeUtilsFactory.DeviceUniqueIdentifier;

    public void Initialize()
    {
    }

    /// <summary>
    /// There is nothing to ask the player and nothing to wait for, so both arguments are ignored
    /// and the returned task is already finished.
    /// </summary>
    public Task SignIn(bool isSilent, CancellationToken cancellationToken)
    {
        new AuthenticationSucceedEvent(AuthenticationType, Identifier, Token).Raise();
        return Task.CompletedTask;
    }

    public void SignOut() => Token = "";
}

public sealed class GPGSPlatform : IAuthenticationProvider
{
    public AuthenticationType AuthenticationType => AuthenticationType.Google;
    public string Identifier => GameServices.Current.UserId;
    public string Token { get; private set; } = "";

    public void Initialize()
    {
    }

    public async Task SignIn(bool isSilent, CancellationToken cancellationToken)
    {
        // Cancelling ends only the wait, with an OperationCanceledException; the platform's own
        // request may go on.
        GameSignInStatus status = await GameServices.Current.SignInAsync(isSilent).WaitAsync(cancellationToken);
        if (status != GameSignInStatus.Success)
            throw new InvalidOperationException($"GPGS Sign-in failed: {status}");
        // Runs only after a successful sign-in. If this request fails, Token keeps its former
        // value.
        Token = await GameServices.Current.RequestServerAuthCodeAsync().WaitAsync(cancellationToken);
    }

    public void SignOut()
    {
    }
}
