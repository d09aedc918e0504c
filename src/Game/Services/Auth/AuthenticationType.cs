// Who vouches for the player's identity.
namespace Orvel.Services.Auth;

public enum AuthenticationType
{
    Guest = 0,
    Facebook = 1,
    Google = 2,
    Apple = 3,
}
