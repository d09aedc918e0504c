// Decides which cards a hand gets, at the deal and at the draw.
using Orvel.Play.Chance;

namespace Orvel.Games.Cards.VideoPoker;

public interface IVideoPokerResolver
{
    /// <summary>So many cards of the deck for a hand that shows <paramref name="cards"/>, which is none at the deal. Null if they weren't found.</summary>
    List<int>? GenerateCardIds(int count, IReadOnlyList<int> cards, IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck);
}

public sealed class VideoPokerRandomResolver : IVideoPokerResolver
{
    public List<int> GenerateCardIds(int count, IReadOnlyList<int> cards, IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck) =>
        [.. EnumerableUtils.PickRandom(availableDeck, count)];
}

/// <summary>Draws the combination first, and builds the cards for it.</summary>
public sealed class VideoPokerDeterministicResolver(VideoPokerRiskModel risk, int numberOfSamples) : IVideoPokerResolver
{
    public const string DeckKey = "video_poker_combo_probability";

    private readonly CachedRandomDistribution _initialDistribution = DistributorCreation.CreateCachedRandomDistribution(risk.GetDealWeights(), numberOfSamples, DeckKey, 1);

    /// <summary>From the weakest up.</summary>
    public static List<VideoPokerCombo> GetReachable(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count) =>
        [.. Enum.GetValues<VideoPokerCombo>().Where(combo => VideoPokerHandEvaluator.Get(combo).CanGenerate(heldCards, availableDeck, count))];

    public List<int>? GenerateCardIds(int count, IReadOnlyList<int> cards, IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck)
    {
        if (count <= 0)
            return [];
        VideoPokerCombo? target = cards.Count == 0 ? risk.Combos[_initialDistribution.GetValue()].Type : ResolveCombo(GetReachable(heldCards, availableDeck, count));
        return target is { } combo ? VideoPokerHandEvaluator.Get(combo).Generate(heldCards, availableDeck, count) : null;
    }

    /// <summary>By the exact weights, so that the rarest can come too. Null if nothing can be reached.</summary>
    public VideoPokerCombo? ResolveCombo(IReadOnlyList<VideoPokerCombo> validCombos)
    {
        double left = Rng.Value;
        (VideoPokerCombo Combo, double Chance)[] chances = VideoPokerRules.GetDrawChances(risk, validCombos);
        foreach ((VideoPokerCombo combo, double chance) in chances)
            if ((left -= chance) < 0)
                return combo;
        return chances.Length > 0 ? chances[0].Combo : null;
    }
}
