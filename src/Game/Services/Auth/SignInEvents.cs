// Who signed in, and how.
namespace Orvel.Services.Auth;

public readonly record struct AuthenticationSucceedEvent(AuthenticationType AuthenticationType, string Identifier, string Token) : IEvent { public string EventName => EventNames.AuthenticationSucceed; }
