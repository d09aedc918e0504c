// The root of the running game: it owns what lives as long as the game does.
namespace Orvel.App;

public sealed class GameManager : SingletonBehaviour<GameManager>
{
    public AccountViewModel Account { get; } = new();
}
