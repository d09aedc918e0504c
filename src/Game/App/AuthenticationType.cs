// Who vouches for the player's identity, and how a sign-in ended.
namespace Orvel.App;

public enum AuthenticationType
{
    Guest = 0,
    Facebook = 1,
    Google = 2,
    Apple = 3,
}

/// <summary>A sign-in has ended, well or with an error.</summary>
public readonly record struct LoginCompletedEvent(AuthenticationType AuthType, string UserID, bool IsAccountLinking, string Error) : IEvent
{
    public string EventName => EventNames.LoginSucceed;
    public bool IsSuccess => string.IsNullOrEmpty(Error);
}
