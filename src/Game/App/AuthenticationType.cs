// The ways to sign in, and the event that reports the result.
namespace Orvel.App;

public enum AuthenticationType
{
    Guest = 0,
    Facebook = 1,
    Google = 2,
    Apple = 3,
}

/// <summary>Raised after each attempt to sign in, successful or not.</summary>
public readonly record struct LoginCompletedEvent(AuthenticationType AuthType, string UserID, bool IsAccountLinking, string Error) : IEvent
{
    public string EventName => EventNames.LoginSucceed;
    public bool IsSuccess => string.IsNullOrEmpty(Error);
}
