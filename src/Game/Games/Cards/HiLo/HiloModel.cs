// Hi-Lo's configuration: the guesses of a round on each board, and the multipliers of each risk.
using Orvel.App.Models;

namespace Orvel.Games.Cards.HiLo;

public enum SkipType { RoundStart = 0, Always = 1 }

public sealed class HiloModel : PlayCountSegmentedModelContainer<HiloSegmentModel>
{
    public SkipType SkipType { get; set; }
    public override List<HiloSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>Number of guesses in the first-step tutorial, all of which win.</summary>
    public int FirstStepTutorialCount { get; set; }

    /// <summary>Return to player of a round's first guess, 0 to 1. Later guesses are fair, except that their chance is rounded down to whole percent.</summary>
    public float Rtp { get; set; }

    /// <summary>Upper limit for the chance of any guess, 0 to 1.</summary>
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
    /// <summary>How often the player may skip a card before the program is restarted. New rounds don't reset it.</summary>
    public int SkipCount { get; set; }

    /// <summary>Higher factors make wins larger but rarer: every payout is multiplied by it, and its chance divided by it.</summary>
    public float MultiplierFactor { get; set; }

    // The lowest factor is 48/52, because with less, a right guess could shrink the win.
    public override void Check() => Require(MultiplierFactor is >= 48 / 52f and <= 100 && SkipCount <= 100);
}
