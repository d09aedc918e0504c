// Configuration of the two boosters, and the events that start them.
using Orvel.App.Models;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Gives each booster a key for its timed feature and an event that announces that it was earned.
/// The popups and buttons in BubbleBoosters take both as type arguments.
/// </summary>
public sealed class GoldenPinModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.GoldenPin;
}

public sealed class GrowingBubbleFeatureModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.GrowingBubble;
}

public static class BubbleBoosterConfigs
{
    /// <summary>
    /// Lets menus and buttons read a booster's model as a property of GameConfigs, with the lookup
    /// by type kept here.
    /// </summary>
    extension(GameConfigs configs)
    {
        public GoldenPinModel GoldenPinModel => configs.Get<GoldenPinModel>();
        public GrowingBubbleFeatureModel GrowingBubbleModel => configs.Get<GrowingBubbleFeatureModel>();
    }
}

public readonly record struct GoldenPinEarnedEvent : IEvent { public string EventName => EventNames.GoldenPinEarned; }
public readonly record struct GrowingBubbleEarnedEvent : IEvent { public string EventName => EventNames.GrowingBubbleEarned; }
