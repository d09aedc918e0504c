// Configuration of Scratch: the kinds of cards for each risk, with their prizes and probabilities.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Holds the bets and a tree of segments, risks, cards and prizes. ScratchMachine picks a card by
/// these indices and draws its result with GetItem; ScratchRules then prints amounts that match.
/// The Check methods enforce what that code relies on, such as lists that aren't empty.
/// </summary>
public sealed class ScratchModel : PlayCountSegmentedModelContainer<SegmentedScratchCardModel>
{
    public List<long> BetAmounts { get; set; } = [];

    [JsonProperty("segmented_cards")] public override List<SegmentedScratchCardModel> Segments { get; set; } = [];

    public List<string> GetCardSkinRemoteAssetKeys()
    {
        IEnumerable<ScratchCardModel> cards = Segments.SelectMany(static segment => segment.Risks).SelectMany(static risk => risk.Cards);
        // Cards without skins count as an empty list, and a skin shared by several cards is listed
        // once.
        return [.. cards.SelectMany(static card => card.SkinRemoteAssetKeys ?? []).Distinct()];
    }

    public override void Check()
    {
        base.Check();
        RequireBets(BetAmounts);
    }
}

public sealed class SegmentedScratchCardModel : PlayCountSegmentedModel
{
    public List<ScratchRiskModel> Risks { get; set; } = [];

    /// <summary>
    /// The menu limits its risk index to Count - 1, which would be -1 for an empty list.
    /// </summary>
    public override void Check() => Require(Risks.Count > 0);
}

public sealed class ScratchRiskModel : JsonModel
{
    public ScratchCardModel[] Cards { get; set; } = [];

    public override void Check() => Require(Cards.Length > 0);
}

public sealed class ScratchCardModel : BaseDistributorModel
{
    public const int MaxItems = 50;

    public int ItemCount { get; set; }

    /// <summary>Number of equal amounts needed to win.</summary>
    public int WinningItemCount { get; set; }

    public ScratchCardItemModel[] Items { get; set; } = [];
    public List<string>? SkinRemoteAssetKeys { get; set; }

    /// <summary>
    /// In the order of Items, because GetItem uses the drawn value as an index into Items.
    /// </summary>
    [JsonIgnore] public override float[] Probabilities => [.. Items.Select(static item => item.Probability)];

    /// <summary>Multipliers that the player can win with this kind of card.</summary>
    [JsonIgnore] public List<float> Prizes => [.. Items.Where(static item => item.IsWinning).Select(static item => item.Multiplier)];

    public ScratchCardItemModel GetItem() => Items[Distributor.GetValue()];

    public override void Check()
    {
        base.Check();
        // Printing repeats each losing amount WinningItemCount - 1 times. With 1 that would be no
        // copies at all, and the loop that fills the card would never end. The upper limit makes
        // sure that the winning amounts fit on the card.
        Require(WinningItemCount >= 2 && WinningItemCount <= ItemCount && ItemCount <= MaxItems);
        // Printing takes the highest and lowest prize, which throws for an empty list.
        Require(Prizes.Count > 0);
        // A loss may have a multiplier of 0 or less, but a probability may not be negative.
        Require(Items.All(static item => item.Probability >= 0));
    }
}

public sealed class ScratchCardItemModel : BaseChanceItem
{
    /// <summary>0 or less for a loss.</summary>
    [AnyValue] public override float Multiplier { get; set; }

    /// <summary>Replaces Multiplier if the player watches a rewarded video.</summary>
    public float RewardedMultiplier { get; set; }

    /// <summary>
    /// Decides whether a card gets WinningItemCount equal amounts or only amounts that can't win.
    /// </summary>
    [JsonIgnore] public bool IsWinning => Multiplier > 0;
}
