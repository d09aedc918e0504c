// Hi-Lo's configuration: the guesses per round, and the multipliers of each risk level.
using Orvel.App.Models;

namespace Orvel.Games.Cards.HiLo;

public enum SkipType { RoundStart = 0, Always = 1 }

public sealed class HiloModel : PlayCountSegmentedModelContainer<HiloSegmentModel>
{
    public SkipType SkipType { get; set; }
    public override List<HiloSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>How many guesses the tutorial for new players has. All of them win.</summary>
    public int FirstStepTutorialCount { get; set; }

    /// <summary>Return to player of a round's first guess, from 0 to 1.</summary>
    public float Rtp { get; set; }

    /// <summary>Cap (0 to 1) on a guess's chance of winning: higher chances are lowered to it.</summary>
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
    /// <summary>The most cards that the player can skip until the program restarts.</summary>
    public int SkipCount { get; set; }

    /// <summary>Multiplies each guess's payout and divides its chance, so that wins are larger but rarer.</summary>
    public float MultiplierFactor { get; set; }

    public override void Check() => Require(MultiplierFactor is > 0 and <= 100);
}
