// Popups and buttons of the boosters Twin Arrow and No Loss.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Popups;

namespace Orvel.Games.Nerve.ArrowRush;

public sealed class TwinArrowMenu : BaseTimedFeatureMenu<TwinArrowModel, TwinArrowEarnedEvent>
{
    public override MenuType MenuType => MenuType.TwinArrow;
    protected override TwinArrowModel Config => Configs.TwinArrowModel;
    protected override string DescriptionKey => "ARROW_RUSH.TWIN_ARROW.INFO";
    /// <summary>
    /// Puts the configured number of arrows into the description, so the text follows the
    /// configuration.
    /// </summary>
    protected override object[] DescriptionArgs => [Config.ArrowCount];
}

public sealed class NoLossMenu : BaseTimedFeatureMenu<NoLossModel, NoLossEarnedEvent>
{
    public override MenuType MenuType => MenuType.NoLoss;
    protected override NoLossModel Config => Configs.NoLossModel;
    protected override string DescriptionKey => "ARROW_RUSH.NO_LOSS.INFO";
}

/// <summary>
/// Keeps the two boosters from being offered side by side. Subclasses name their own configuration
/// and the other booster's; the usage of each is read from the account on every access, so no copy
/// can become outdated here.
/// </summary>
public abstract class ArrowRushTimedFeatureButton<TModel, TEarned> : BaseTimedFeatureButton<TModel, TEarned>
    where TModel : TimedFeatureModel
    where TEarned : IEvent
{
    /// <summary>The other booster. While it runs, this button is hidden.</summary>
    protected abstract TimedFeatureModel ExclusiveFeature { get; }

    protected override long LastUsageTime => Account.GetUsage(Config!).LastUsageTime;
    protected override string LastUsageTimeDataKey => Config!.Key;
    protected override bool IsExclusiveFeatureActive => Account.GetUsage(ExclusiveFeature).IsActive;

    /// <summary>
    /// Earning either booster makes ArrowRushMenu refresh and then raise
    /// ArrowRushFeaturesRefreshedEvent. Listening to that event, and not just to this button's own
    /// TEarned, lets the button react when the other booster starts.
    /// </summary>
    protected override void OnActivated()
    {
        ListenWhileActive<ArrowRushFeaturesRefreshedEvent>(_ => ApplyExclusiveLayout());
        base.OnActivated();
    }
}

public sealed class TwinArrowButton : ArrowRushTimedFeatureButton<TwinArrowModel, TwinArrowEarnedEvent>
{
    public override MenuType TargetMenu => MenuType.TwinArrow;
    protected override TwinArrowModel Config => Configs.TwinArrowModel;
    /// <summary>
    /// Has to be the other booster, as NoLossButton names Twin Arrow in turn. With its own
    /// configuration here, the button would count its own booster as the exclusive one.
    /// </summary>
    protected override TimedFeatureModel ExclusiveFeature => Configs.NoLossModel;
}

public sealed class NoLossButton : ArrowRushTimedFeatureButton<NoLossModel, NoLossEarnedEvent>
{
    public override MenuType TargetMenu => MenuType.NoLoss;
    protected override NoLossModel Config => Configs.NoLossModel;
    protected override TimedFeatureModel ExclusiveFeature => Configs.TwinArrowModel;
}
