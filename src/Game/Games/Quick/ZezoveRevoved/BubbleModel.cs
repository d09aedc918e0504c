// The configuration of Zezove Revoved: the kinds of bubbles of every risk and board, and the phases that give them colour and size.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.ZezoveRevoved;

public sealed class BubbleModel : PlayCountSegmentedModelContainer<BubbleSegmentModel>
{
    public static readonly Color DefaultGrowingBubbleColor = new(0xFFFFD700);

    public List<long> Bets { get; set; } = [];

    /// <summary>Shared by all boards; the first whose threshold covers a multiplier applies.</summary>
    public List<BubblePhaseModel> Phases { get; set; } = [];

    public string? GrowingBubbleColor { get; set; }
    public override List<BubbleSegmentModel> Segments { get; set; } = [];

    [JsonIgnore] public Color GrowingBubbleColorValue => BubblePhaseModel.ParseHtml(GrowingBubbleColor) ?? DefaultGrowingBubbleColor;

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        Require(Phases.Count > 0);
    }
}

public sealed class BubbleSegmentModel : PlayCountSegmentedModel
{
    public List<BubbleRiskModel> ModelsByRisk { get; set; } = [];

    public override void Check() => Require(ModelsByRisk.Count > 0);
}

public sealed class BubbleRiskModel : JsonModel
{
    public List<BubbleBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class BubbleBoardModel : JsonModel
{
    private const int MostBubbles = 100;

    /// <summary>Only the name of the board: nothing enforces it.</summary>
    public float MaxMultiplier { get; set; }

    public List<BubblePopModel> Bubbles { get; set; } = [];

    /// <summary>The stages of the growing bubble; none where the board has no such bubble.</summary>
    public List<GrowingBubbleModel> GrowingBubbles { get; set; } = [];

    /// <summary>The most bubbles that can be tapped at a time.</summary>
    [JsonIgnore] public int Capacity => Bubbles.Concat(GrowingBubbles.Take(1)).Sum(static kind => kind.MaxBubbleCount);

    public override void Check()
    {
        Require(Bubbles.TrueForAll(static kind => kind.MinBubbleCount <= kind.MaxBubbleCount), "no lowest count above the highest");
        // A bubble only ever comes for one that went, so a field that began empty would stay so.
        Require(Bubbles.Exists(static kind => kind.MinBubbleCount > 0), "a bubble to begin with");
        Require(Capacity <= MostBubbles);
    }
}

/// <summary>One kind of bubble. All bubbles of a kind share its two bags, which begin anew with every start.</summary>
public class BubblePopModel : JsonModel
{
    private const int BagSize = 1000;

    private RandomDistribution? _bag, _goldenPinBag;

    public float Multiplier { get; set; }
    public int MinBubbleCount { get; set; }
    public int MaxBubbleCount { get; set; }
    public float PopProbability { get; set; }

    /// <summary>Takes the place of the plain chance while the golden pin is active.</summary>
    public float GoldenPinProbability { get; set; }

    /// <summary>Canvas units a second.</summary>
    public float MinBubbleSpeed { get; set; }

    public float MaxBubbleSpeed { get; set; }

    /// <summary>The share of a whole bag's taps that pop, without the pin.</summary>
    [JsonIgnore]
    public double PopShare
    {
        get
        {
            int[] cards = DistributorCreation.CountCards(Weights(PopProbability), BagSize);
            return (double)cards[1] / cards.Sum();
        }
    }

    /// <summary>Draws the outcome of one tap.</summary>
    public bool IsPopped(bool goldenPinActive) =>
        (goldenPinActive ? _goldenPinBag ??= NewBag(GoldenPinProbability) : _bag ??= NewBag(PopProbability)).GetValue() == 1;

    public override void Check()
    {
        Require(Multiplier is > 0 and <= 1e6f);
        Require(PopProbability <= 1 && GoldenPinProbability <= 1);
        Require(MaxBubbleCount <= 1000);
        Require(MinBubbleSpeed > 0 && MinBubbleSpeed <= MaxBubbleSpeed && MaxBubbleSpeed <= 2000);
    }

    private static float[] Weights(float chance) => [1 - chance, chance];

    private static RandomDistribution NewBag(float chance) => DistributorCreation.CreateRandomDistribution(Weights(chance), BagSize);
}

/// <summary>One stage of the growing bubble. Of the counts only the first stage's highest is read: so many come at once.</summary>
public sealed class GrowingBubbleModel : BubblePopModel
{
    /// <summary>Taps that fail before it grows; less than 1 counts as 1.</summary>
    [AnyValue] public int ClicksPerGrowth { get; set; }

    /// <summary>How much larger the next stage is.</summary>
    public float ScalePerGrowth { get; set; }

    public override void Check()
    {
        base.Check();
        Require(ScalePerGrowth <= 2);
    }
}

public sealed class BubblePhaseModel : JsonModel
{
    private Color? _color;

    /// <summary>The highest multiplier that belongs to the phase.</summary>
    public float Threshold { get; set; }

    [JsonProperty("color")] public string? ColorHex { get; set; }

    /// <summary>The size of the word that praises a pop.</summary>
    public float FeedbackScale { get; set; }

    public float MinScale { get; set; }
    public float MaxScale { get; set; }

    [JsonIgnore] public Color Color => _color ??= ParseHtml(ColorHex) ?? SKColors.White;

    public override void Check() => Require(MinScale is >= 0.2f and <= 4 && MaxScale is >= 0.2f and <= 4 && FeedbackScale <= 4, "scales from 0.2 to 4");

    // HTML has the opacity last, Skia has it first.
    internal static Color? ParseHtml(string? text) =>
        text is ['#', ..] && Color.TryParse(text.Length == 9 ? text[7..] + text[1..7] : text, out Color color) ? color : null;
}
