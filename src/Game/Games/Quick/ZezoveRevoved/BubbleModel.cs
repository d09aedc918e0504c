// Configuration of Zezove Revoved: the bubbles of each risk and board.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.ZezoveRevoved;

public sealed class BubbleModel : PlayCountSegmentedModelContainer<BubbleSegmentModel>
{
    public static readonly Color DefaultGrowingBubbleColor = new(0xFFFFD700);

    public List<long> Bets { get; set; } = [];

    /// <summary>Colours and sizes of the bubbles, each for a range of multipliers, lowest first.</summary>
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
    private const int MaxBubbles = 100;

    /// <summary>Only shown in the board's name: the bubbles have their own multipliers.</summary>
    public float MaxMultiplier { get; set; }

    public List<BubblePopModel> Bubbles { get; set; } = [];

    /// <summary>Stages of a growing bubble. The first one's MaxBubbleCount limits all growing bubbles, whatever their stage.</summary>
    public List<GrowingBubbleModel> GrowingBubbles { get; set; } = [];

    /// <summary>Highest number of bubbles on the field at the same time, without those that are popping.</summary>
    [JsonIgnore] public int Capacity => Bubbles.Concat(GrowingBubbles.Take(1)).Sum(static kind => kind.MaxBubbleCount);

    public override void Check()
    {
        Require(Bubbles.TrueForAll(static kind => kind.MinBubbleCount <= kind.MaxBubbleCount), "no lowest count above the highest");
        // New bubbles only replace lost ones, so an empty field would stay empty.
        Require(Bubbles.Exists(static kind => kind.MinBubbleCount > 0), "a bubble to begin with");
        Require(Capacity <= MaxBubbles);
    }
}

/// <summary>A kind of bubble, which pays when a tap pops it.</summary>
public class BubblePopModel : JsonModel
{
    private const int BagSize = 1000;

    private RandomDistribution? _bag, _goldenPinBag;

    public float Multiplier { get; set; }
    public int MinBubbleCount { get; set; }
    public int MaxBubbleCount { get; set; }
    public float PopProbability { get; set; }

    /// <summary>Replaces PopProbability while the golden pin is active.</summary>
    public float GoldenPinProbability { get; set; }

    /// <summary>Canvas units per second.</summary>
    public float MinBubbleSpeed { get; set; }

    public float MaxBubbleSpeed { get; set; }

    /// <summary>Share of taps that pop the bubble while the golden pin booster is off.</summary>
    [JsonIgnore]
    public double PopShare
    {
        get
        {
            int[] odds = DistributorCreation.CountResults(Weights(PopProbability), BagSize);
            return (double)odds[1] / odds.Sum();
        }
    }

    /// <summary>Decides at random whether a tap pops the bubble.</summary>
    public bool IsPopped(bool goldenPinActive)
    {
        RandomDistribution bag = goldenPinActive
            ? _goldenPinBag ??= NewBag(GoldenPinProbability)
            : _bag ??= NewBag(PopProbability);
        return bag.GetValue() == 1;
    }

    public override void Check()
    {
        Require(Multiplier is > 0 and <= 1e6f);
        Require(PopProbability <= 1 && GoldenPinProbability <= 1);
        Require(MaxBubbleCount is >= 0 and <= 1000);
        Require(MinBubbleSpeed > 0 && MinBubbleSpeed <= MaxBubbleSpeed && MaxBubbleSpeed <= 2000);
    }

    private static float[] Weights(float chance) => [1 - chance, chance];

    private static RandomDistribution NewBag(float chance) => DistributorCreation.CreateRandomDistribution(Weights(chance), BagSize);
}

/// <summary>A stage of a growing bubble, which grows when a tap doesn't pop it.</summary>
public sealed class GrowingBubbleModel : BubblePopModel
{
    /// <summary>Number of taps that the bubble must survive to grow; less than 1 counts as 1.</summary>
    public int ClicksPerGrowth { get; set; }

    /// <summary>Added to the bubble's scale when it grows to the next stage.</summary>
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

    /// <summary>Highest multiplier at which a bubble gets this colour and size.</summary>
    public float Threshold { get; set; }

    [JsonProperty("color")] public string? ColorHex { get; set; }

    /// <summary>Scale of the word of praise after a pop.</summary>
    public float FeedbackScale { get; set; }

    public float MinScale { get; set; }
    public float MaxScale { get; set; }

    [JsonIgnore] public Color Color => _color ??= ParseHtml(ColorHex) ?? SKColors.White;

    public override void Check() =>
        Require(MinScale is >= 0.2f and <= 4 && MaxScale is >= 0.2f and <= 4 && FeedbackScale <= 4, "scales from 0.2 to 4");

    internal static Color? ParseHtml(string? text)
    {
        if (text is not ['#', ..])
            return null;
        // HTML colours end with the opacity, Skia's start with it.
        string argb = text.Length == 9 ? text[7..] + text[1..7] : text;
        return Color.TryParse(argb, out Color color) ? color : null;
    }
}
