// Boosters: Twin Arrow shoots extra arrows, and No Loss pays back at least the bet.
using Orvel.App.Models;

namespace Orvel.Games.Nerve.ArrowRush;

public sealed class TwinArrowModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.TwinArrow;
    /// <summary>
    /// Arrows per round, including the one that isn't a twin: 2 gives one extra. ArrowRushMenu
    /// raises values below 1 to 1 and limits the round to the machine's free arrows.
    /// </summary>
    public int ArrowCount { get; set; } = 2;
}

public sealed class NoLossModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.NoLoss;
}

public static class ArrowRushBoosterConfigs
{
    /// <summary>
    /// Lets callers read the booster configurations as if they were properties of GameConfigs.
    /// </summary>
    extension(GameConfigs configs)
    {
        public TwinArrowModel TwinArrowModel => configs.Get<TwinArrowModel>();
        public NoLossModel NoLossModel => configs.Get<NoLossModel>();
    }
}

/// <summary>
/// Raised at the end of ArrowRushMenu.RefreshFeatures, once the sign and the archer are up to date.
/// </summary>
public readonly record struct ArrowRushFeaturesRefreshedEvent : IEvent { public string EventName => EventNames.ArrowRushFeaturesRefreshed; }
public readonly record struct TwinArrowEarnedEvent : IEvent { public string EventName => EventNames.TwinArrowEarned; }
public readonly record struct NoLossEarnedEvent : IEvent { public string EventName => EventNames.NoLossEarned; }
