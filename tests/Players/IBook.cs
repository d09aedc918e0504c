// Records how many gems a player should have, calculated from results, not payments.
namespace Orvel.Players;

public interface IBook
{
    /// <summary>The gems that the player should own, including wins that aren't paid yet.</summary>
    long Expected { get; set; }

    int Rounds { get; set; }

    /// <summary>Gems in chips that lie on the table before the round starts.</summary>
    long Placed { get; set; }

    /// <summary>Extra gems for watching the video that the next reward or result popup offers.</summary>
    long ExtraForVideo { get; set; }
}
