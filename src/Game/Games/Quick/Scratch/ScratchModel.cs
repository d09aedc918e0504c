// The configuration of the scratch cards: by play count and risk the kinds of card, each with its prizes and their deck.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchModel : PlayCountSegmentedModelContainer<SegmentedScratchCardModel>
{
    public List<long> BetAmounts { get; set; } = [];

    [JsonProperty("segmented_cards")] public override List<SegmentedScratchCardModel> Segments { get; set; } = [];

    public List<string> GetCardSkinRemoteAssetKeys() =>
        [.. Segments.SelectMany(static segment => segment.Risks).SelectMany(static risk => risk.Cards).SelectMany(static card => card.SkinRemoteAssetKeys ?? []).Distinct()];

    public override void Check()
    {
        base.Check();
        RequireBets(BetAmounts);
    }
}

public sealed class SegmentedScratchCardModel : PlayCountSegmentedModel
{
    public List<ScratchRiskModel> Risks { get; set; } = [];

    public override void Check() => Require(Risks.Count > 0);
}

public sealed class ScratchRiskModel : JsonModel
{
    public ScratchCardModel[] Cards { get; set; } = [];

    public override void Check() => Require(Cards.Length > 0);
}

/// <summary>A kind of card.</summary>
public sealed class ScratchCardModel : BaseDistributorModel
{
    public const int MostItems = 50;

    public int ItemCount { get; set; }

    /// <summary>So many equal values win.</summary>
    public int WinningItemCount { get; set; }

    public ScratchCardItemModel[] Items { get; set; } = [];
    public List<string>? SkinRemoteAssetKeys { get; set; }

    [JsonIgnore] public override float[] Probabilities => [.. Items.Select(static item => item.Probability)];

    /// <summary>The multipliers that a card can show.</summary>
    [JsonIgnore] public List<float> Prizes => [.. Items.Where(static item => item.IsWinning).Select(static item => item.Multiplier)];

    public ScratchCardItemModel GetItem() => Items[Distributor.GetValue()];

    public override void Check()
    {
        base.Check();
        Require(WinningItemCount >= 2 && WinningItemCount <= ItemCount && ItemCount <= MostItems);
        Require(Prizes.Count > 0);
        Require(Items.All(static item => item.Probability >= 0));
    }
}

public sealed class ScratchCardItemModel : BaseChanceItem
{
    /// <summary>What a video pays in the place of this prize.</summary>
    public float RewardedMultiplier { get; set; }

    [JsonIgnore] public bool IsWinning => Multiplier > 0;
}
