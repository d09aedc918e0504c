// The event that reports which player has signed in, and through which provider.
namespace Orvel.Services.Auth;

public readonly record struct AuthenticationSucceedEvent(AuthenticationType AuthenticationType, string Identifier, string Token) : IEvent
{
    public string EventName => EventNames.AuthenticationSucceed;
}
