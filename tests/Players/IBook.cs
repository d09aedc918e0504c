// What a player should have, written from what was drawn and never from what was paid.
namespace Orvel.Players;

public interface IBook
{
    /// <summary>The balance and the owed gems together.</summary>
    long Expected { get; set; }

    int Rounds { get; set; }

    /// <summary>Chips on the table that aren't played yet.</summary>
    long Placed { get; set; }

    /// <summary>What the video of the next reward or result popup brings on top.</summary>
    long VideoBrings { get; set; }
}
