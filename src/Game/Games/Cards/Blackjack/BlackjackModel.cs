// Blackjack's configuration: decks, bets, payouts, and whether each seat gets random, helpful or harmful cards.
using Orvel.App.Models;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>Ways to choose a seat's next card.</summary>
public enum ProfileMode { Random = 0, PlayerFavoring = 1, HouseFavoring = 2, Predefined = 3 }

public sealed class BlackjackModel : PlayCountSegmentedModelContainer<BlackjackSegmentModel>
{
    public const int DefaultDeckCount = 8;

    public override List<BlackjackSegmentModel> Segments { get; set; } = [];

    /// <summary>Number of decks in the shoe; less than 1 counts as 1.</summary>
    public int DeckCount { get; set; } = DefaultDeckCount;

    public float TapToContinueDelay { get; set; } = 1.3f;

    public override void Check()
    {
        base.Check();
        Require(DeckCount <= 100);
        Require(TapToContinueDelay <= 10);
    }
}

public sealed class BlackjackSegmentModel : PlayCountSegmentedModel
{
    public List<BlackjackRiskModel> Risks { get; set; } = [];

    /// <summary>The main bets on offer, unless the selected city defines its own.</summary>
    public List<long> Bets { get; set; } = [];

    public override void Check()
    {
        Require(Risks.Count > 0);
        RequireBets(Bets);
    }
}

/// <summary>The payouts of a risk level, as multiples of the bet, stake included.</summary>
public sealed class BlackjackRiskModel : JsonModel
{
    public List<BlackjackBoardModel> Boards { get; set; } = [];
    public float WinPayout { get; set; } = 2;
    public float BlackjackPayout { get; set; } = 2.5f;
    public float PushPayout { get; set; } = 1;

    public override void Check()
    {
        Require(Boards.Count > 0);
        Require(WinPayout is > 0 and <= 1000 && BlackjackPayout is > 0 and <= 1000 && PushPayout is > 0 and <= 1000);
    }
}

public sealed class BlackjackBoardModel : JsonModel
{
    public List<BlackjackRoundModel> RoundModels { get; set; } = [];

    public override void Check() => Require(RoundModels.Exists(static round => round.Probability > 0), "a round model that can be drawn");
}

public sealed class BlackjackRoundModel : JsonModel
{
    public float Probability { get; set; }

    /// <summary>How each seat's cards are chosen. The dealer's entry comes first, then the player's, then the bots'.</summary>
    public List<BlackjackPlayerProfile> Profiles { get; set; } = [];

    public override void Check() => Require(Profiles.Count > 0);
}

public sealed class BlackjackPlayerProfile : JsonModel
{
    /// <summary>Weights for the seat's next card: random, helping the player, helping the house, or predefined.</summary>
    public List<float> ModeProbabilities { get; set; } = [];

    [AnyValue] public List<int> PredefinedCards { get; set; } = [];

    public override void Check()
    {
        Require(ModeProbabilities.Count <= 20);
        RequireWeights(ModeProbabilities, ModeProbabilities.Count);
    }
}
