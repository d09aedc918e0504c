// A bet spot on the Roulette table: its type of bet and the numbers that it covers.
namespace Orvel.Games.Table.Roulette;

public sealed class RouletteBetSlot(RouletteBetType type, int anchor) : Component
{
    public RouletteBetType Type => type;
    public int Anchor => anchor;

    public IReadOnlySet<int> Numbers { get; } = RouletteWheelUtils.GetCoveredNumbers(type, anchor);

    /// <summary>Bit mask of the covered numbers.</summary>
    public long Mask => field == 0 ? field = Numbers.Sum(static number => 1L << number) : field;

    public string Label => LabelOf(type, anchor);

    public static string LabelOf(RouletteBetType type, int anchor) => type switch
    {
        RouletteBetType.Straight => RouletteWheelUtils.Name(anchor),
        RouletteBetType.Dozen => anchor switch { 1 => "1st 12", 2 => "2nd 12", _ => "3rd 12" },
        RouletteBetType.Column => "2:1",
        RouletteBetType.Odd => "ODD",
        RouletteBetType.Even => "EVEN",
        RouletteBetType.Low => "1-18",
        RouletteBetType.High => "19-36",
        _ => "",
    };
}
