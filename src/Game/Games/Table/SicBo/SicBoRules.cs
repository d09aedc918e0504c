// Rules of Sic Bo: the winning spots, their payouts, and the return to player.
using static Orvel.Games.Table.SicBo.SicBoBetType;

namespace Orvel.Games.Table.SicBo;

/// <summary>A class, not a struct: the runtime compiles LINQ for each struct, which makes the game stutter.</summary>
/// <param name="Hits">How often the bet wins: a number wins once per matching die.</param>
public sealed record SpotResult(int Hits, long Reward);

public static class SicBoRules
{
    /// <summary>All types of bets. The table's bets and their buttons are in the same order.</summary>
    public static IReadOnlyList<SicBoBetType> BetTypes { get; } = Enum.GetValues<SicBoBetType>();

    /// <summary>Localization key of a spot's name, or null for single numbers, which show a die.</summary>
    public static string? NameKeyOf(SicBoBetType type) => type switch
    {
        AllDifferent => "SIC_BO.BET_DIFFERENT",
        AnyDouble => "SIC_BO.BET_DOUBLE",
        AnyTriple => "SIC_BO.BET_TRIPLE",
        Small => "SIC_BO.BET_SMALL",
        Big => "SIC_BO.BET_BIG",
        Odd => "SIC_BO.BET_ODD",
        Even => "SIC_BO.BET_EVEN",
        _ => null,
    };

    public static IBetOptionDetail CreateDetail(SicBoBetType type, string name = "") => type switch
    {
        >= One and <= Six => new EqualOptionDetail((int)type, name),
        AllDifferent => new EqualOptionDetail(3, name),
        AnyDouble => new RangeOptionDetail(1, 2, name),
        AnyTriple => new EqualOptionDetail(1, name),
        Small => new RangeOptionDetail(4, 10, name),
        Big => new RangeOptionDetail(11, 17, name),
        Odd or Even => new ParityOptionDetail(type == Even, name),
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };

    /// <summary>Returns the values that decide the bet, such as the total of the dice.</summary>
    public static IReadOnlyList<int> GetDetailValues(SicBoBetType type, IReadOnlyList<int> result) => type switch
    {
        >= One and <= Six => result,
        >= AllDifferent and <= AnyTriple => [result.Distinct().Count()],
        // Small, big, odd and even lose if all three dice are equal.
        >= Small and <= Even => IsTriple(result) ? [] : [result.Sum()],
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };

    public static bool CanBeLocked(SicBoBetType type) => type is <= Six or AnyDouble or AnyTriple;

    public static bool IsTriple(IReadOnlyList<int> dice) => dice[0] == dice[1] && dice[1] == dice[2];

    public static SpotResult Judge(SicBoBetType type, BetsWithOption option, IReadOnlyList<int> dice)
    {
        IReadOnlyList<int> values = GetDetailValues(type, dice);
        return new SpotResult(values.Count(option.Detail.HasWon), values.Sum(option.GetReward));
    }

    /// <summary>Return to player, as a share of the stake. Rounding favours small stakes.</summary>
    public static double GetReturn(this SicBoSegmentModel segment, SicBoBetType type, long stake)
    {
        var option = new BetsWithOption(segment.GetMultiplier(type), CreateDetail(type));
        option.PlaceBet(stake);
        (int[] Dice, int Count)[] rolls = SicBoOutcomeSampler.CountResults(segment.DiceChanceItems);
        return rolls.Sum(roll => (double)roll.Count * Judge(type, option, roll.Dice).Reward) / rolls.Sum(static roll => roll.Count) / stake;
    }

    public static IEnumerable<GameReturn> GetReturns(SicBoModel model) => model.Segments.SelectMany(segment =>
        BetTypes.Select(type => new GameReturn($"{type}, from {segment.MinPlayCount} plays", model.Bets.Max(bet => segment.GetReturn(type, bet)))));
}
