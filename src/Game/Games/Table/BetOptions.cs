// The bets of a table: multipliers, winning results and placed chips.
namespace Orvel.Games.Table;

public enum BetType { Equal = 0, Range = 1, Parity = 2, Set = 3 }

public interface IBetOptionDetail
{
    string? Name { get; }
    BetType BetType { get; }

    bool HasWon(int result);
}

public sealed class EqualOptionDetail(int index, string? name) : IBetOptionDetail
{
    public string? Name => name;
    public BetType BetType => BetType.Equal;

    public bool HasWon(int result) => result == index;
}

public sealed class RangeOptionDetail(int min, int max, string? name = null) : IBetOptionDetail
{
    public int Min => min;
    public int Max => max;
    public string Name => name ?? $"{min} - {max}";
    public BetType BetType => BetType.Range;

    public bool HasWon(int result) => min <= result && result <= max;
}

public sealed class ParityOptionDetail(bool isEven, string? name) : IBetOptionDetail
{
    public string? Name => name;
    public BetType BetType => BetType.Parity;

    public bool HasWon(int result) => result % 2 == (isEven ? 0 : 1);
}

public sealed class SetOptionDetail(IEnumerable<int> values, string? name) : IBetOptionDetail
{
    private readonly HashSet<int> _values = [.. values];

    public string? Name => name;
    public BetType BetType => BetType.Set;

    public bool HasWon(int result) => _values.Contains(result);
}

/// <param name="multiplier">Payout per gem, stake included: 2 doubles the bet.</param>
public class BetOption(float multiplier, IBetOptionDetail detail)
{
    public float Multiplier => multiplier;
    public IBetOptionDetail Detail => detail;

    /// <summary>Payout of a bet, rounded up to whole gems, which favours small bets.</summary>
    public long GetReward(int result, long bet) => detail.HasWon(result) ? Gems.WinRoundedUp(bet, multiplier) : 0;
}

public sealed class BetsWithOption(float multiplier, IBetOptionDetail detail) : BetOption(multiplier, detail)
{
    private readonly List<long> _bets = [];

    /// <summary>Amounts of the chips placed on this bet, oldest first.</summary>
    public IReadOnlyList<long> Bets => _bets;

    public long TotalBet => _bets.Sum();

    public void PlaceBet(long bet) => _bets.Add(bet);

    /// <summary>Removes the newest chip and returns its amount, or 0 if there is none.</summary>
    public long RemoveLastBet()
    {
        if (_bets.Count == 0)
            return 0;
        long last = _bets[^1];
        _bets.RemoveAt(_bets.Count - 1);
        return last;
    }

    public void Clear() => _bets.Clear();

    /// <summary>Payout of all chips on this bet. Only their total is rounded up, not the win of each chip.</summary>
    public long GetReward(int result) => GetReward(result, TotalBet);
}
