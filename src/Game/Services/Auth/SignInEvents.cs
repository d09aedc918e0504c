// Who signed in, and how.
namespace Orvel.Services.Auth;

public readonly record struct AuthenticationSucceedEvent(AuthenticationType AuthenticationType, string Identifier, string Token) : IEvent { public string EventName => EventNames.AuthenticationSucceed; }

/// <summary>A sign-in has ended, well or with an error.</summary>
public readonly record struct LoginCompletedEvent(AuthenticationType AuthType, string UserID, bool IsAccountLinking, string Error) : IEvent
{
    public string EventName => EventNames.LoginSucceed;
    public bool IsSuccess => string.IsNullOrEmpty(Error);
}
