// The configuration of Hi-Lo: how many guesses a round has, and what a risk makes of their multipliers.
using Orvel.App.Models;

namespace Orvel.Games.Cards.HiLo;

public enum SkipType { RoundStart = 0, Always = 1 }

public sealed class HiloModel : PlayCountSegmentedModelContainer<HiloSegmentModel>
{
    public SkipType SkipType { get; set; }
    public override List<HiloSegmentModel> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>So many guesses are guided, and can't go wrong.</summary>
    public int FirstStepTutorialCount { get; set; }

    /// <summary>What the first guess of a round pays back; the later ones are fair.</summary>
    public float Rtp { get; set; }

    /// <summary>No guess is surer than this.</summary>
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
    /// <summary>The guesses of a round.</summary>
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
    /// <summary>For a whole run of the program, not for each round.</summary>
    public int SkipCount { get; set; }

    /// <summary>Raises every multiplier and lowers its chance alike.</summary>
    public float MultiplierFactor { get; set; }

    // Below that a right guess would shrink the win.
    public override void Check() => Require(MultiplierFactor is >= 48 / 52f and <= 100 && SkipCount <= 100);
}
