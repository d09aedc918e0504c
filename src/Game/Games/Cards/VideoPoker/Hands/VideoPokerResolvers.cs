// Decides which cards a hand gets, at the deal and at the draw.
using Orvel.Play.Chance;

namespace Orvel.Games.Cards.VideoPoker;

public interface IVideoPokerResolver
{
    /// <summary>Picks cards to deal or exchange; null if the deck can't make the randomly chosen combination.</summary>
    List<int>? GenerateCardIds(int count, IReadOnlyList<int> cards, IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck);
}

public sealed class VideoPokerRandomResolver : IVideoPokerResolver
{
    public List<int> GenerateCardIds(int count, IReadOnlyList<int> cards, IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck) =>
        [.. EnumerableUtils.PickRandom(availableDeck, count)];
}

/// <summary>Random, despite its name: chooses a combination by configured weight, then cards that make it.</summary>
/// <param name="numberOfSamples">Size of the shuffle bag from which combinations are drawn.</param>
public sealed class VideoPokerDeterministicResolver(VideoPokerRiskModel risk, int numberOfSamples) : IVideoPokerResolver
{
    public const string BagKey = "video_poker_combo_probability";

    private readonly CachedRandomDistribution _initialDistribution =
        DistributorCreation.CreateCachedRandomDistribution(risk.GetDealWeights(), numberOfSamples, BagKey, saveThreshold: 1);

    /// <summary>The combinations that the held cards can still become, from weakest to strongest.</summary>
    public static List<VideoPokerCombo> GetReachable(IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck, int count) =>
        [.. Enum.GetValues<VideoPokerCombo>().Where(combo => VideoPokerHandEvaluator.Get(combo).CanGenerate(heldCards, availableDeck, count))];

    public List<int>? GenerateCardIds(int count, IReadOnlyList<int> cards, IReadOnlyList<int> heldCards, IReadOnlyList<int> availableDeck)
    {
        if (count <= 0)
            return [];
        VideoPokerCombo? target = cards.Count == 0
            ? risk.Combos[_initialDistribution.GetValue()].Type
            : ResolveCombo(GetReachable(heldCards, availableDeck, count));
        return target is { } combo ? VideoPokerHandEvaluator.Get(combo).Generate(heldCards, availableDeck, count) : null;
    }

    /// <summary>Chooses a possible combination by its exact chance, as a shuffle bag would leave out the rarest; null if there is none.</summary>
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
