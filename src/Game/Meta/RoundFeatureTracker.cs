// Counts the uses of a feature within a round, and the rounds in which it rests after one.
using Orvel.App.Models;

namespace Orvel.Meta;

public sealed class RoundFeatureTracker
{
    private RoundFeatureModel? _config;
    private int _roundNumber, _lastUsedRound;

    public int UsesLeft { get; private set; }
    public bool IsAvailable => UsesLeft > 0;

    /// <summary>Holds from the next round on.</summary>
    public void SetConfig(RoundFeatureModel? model) => _config = model;

    public void BeginRound(long totalPlayCount)
    {
        _roundNumber++;
        UsesLeft = _config is { Enabled: true } config && totalPlayCount > config.PlayCountThreshold && IsOffered(config.RoundInterval) ? Math.Max(0, config.MaxUsesPerRound) : 0;
    }

    public void EndRound() => UsesLeft = 0;

    /// <summary>False when no use is left.</summary>
    public bool Consume()
    {
        if (!IsAvailable)
            return false;
        UsesLeft--;
        _lastUsedRound = _roundNumber;
        return true;
    }

    /// <summary>So many rounds have begun since its last use.</summary>
    public bool IsOffered(int interval) => interval <= 1 || _lastUsedRound == 0 || _roundNumber - _lastUsedRound >= interval;
}
