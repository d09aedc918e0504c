// Hi-Lo's configuration: how many guesses a round has on each board, and the multipliers of each risk level.
using Orvel.App.Models;

namespace Orvel.Games.Cards.HiLo;

public enum SkipType { RoundStart = 0, Always = 1 }

public sealed class HiloModel : PlayCountSegmentedModelContainer<HiloSegmentModel>
{
    public SkipType SkipType { get; set; }
    public override List<HiloSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>Number of guesses in the first-step tutorial. All of them are certain to win.</summary>
    public int FirstStepTutorialCount { get; set; }

    /// <summary>
    /// Return to player of a round's first guess, 0 to 1. Later guesses have no house edge, except that their chance is rounded down to
    /// whole percent.
    /// </summary>
    public float Rtp { get; set; }

    /// <summary>The highest chance of winning that any guess can have, 0 to 1.</summary>
    public float MaxProbability { get; set; }

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
    }
}

public sealed class HiloSegmentModel : PlayCountSegmentedModel
{
    public List<HiloBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class HiloBoardModel : JsonModel
{
    /// <summary>Guesses per round.</summary>
    public int CardCount { get; set; }

    public List<HiloRiskModel> Risks { get; set; } = [];

    public override void Check()
    {
        Require(CardCount is > 0 and <= 52);
        Require(Risks.Count > 0);
    }
}

public sealed class HiloRiskModel : JsonModel
{
    /// <summary>Number of cards that the player may skip until the program is restarted. A new round doesn't reset the count.</summary>
    public int SkipCount { get; set; }

    /// <summary>Multiplies the payout of every guess, and divides its chance. Higher factors therefore make wins larger but rarer.</summary>
    public float MultiplierFactor { get; set; }

    // The safest guess wins with 48 of 52 cards, so its payout is 52/48 times the factor. With a factor below 48/52, a right guess would
    // shrink the win.
    public override void Check() => Require(MultiplierFactor is >= 48 / 52f and <= 100 && SkipCount <= 100);
}
