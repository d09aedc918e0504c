// Decides in which rounds the player can use a feature, such as swapping a card, and how often.
using Orvel.App.Models;

namespace Orvel.Meta;

public sealed class RoundFeatureTracker
{
    private RoundFeatureModel? _config;
    private int _roundNumber, _lastUsedRound;

    public int UsesLeft { get; private set; }
    public bool IsAvailable => UsesLeft > 0;

    /// <summary>Takes effect at the next round.</summary>
    public void SetConfig(RoundFeatureModel? model) => _config = model;

    public void BeginRound(long totalPlayCount)
    {
        _roundNumber++;
        UsesLeft = 0;
        if (_config is { Enabled: true } config && totalPlayCount > config.PlayCountThreshold && IsOffered(config.RoundInterval))
            UsesLeft = Math.Max(0, config.MaxUsesPerRound);
    }

    public void EndRound() => UsesLeft = 0;

    /// <summary>Uses the feature once, such as a card swap; false if this round allows no more.</summary>
    public bool Consume()
    {
        if (!IsAvailable)
            return false;
        UsesLeft--;
        _lastUsedRound = _roundNumber;
        return true;
    }

    /// <summary>True if the feature was never used, or last used at least `interval` rounds ago.</summary>
    public bool IsOffered(int interval) => interval <= 1 || _lastUsedRound == 0 || _roundNumber - _lastUsedRound >= interval;
}
