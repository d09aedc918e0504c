// Raised when a provider has identified the player.
namespace Orvel.Services.Auth;

public readonly record struct AuthenticationSucceedEvent(AuthenticationType AuthenticationType, string Identifier, string Token) : IEvent
{
    public string EventName => EventNames.AuthenticationSucceed;
}
