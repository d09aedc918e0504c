// Configuration of Penalty Shoot's two boosters, and the events that switch them on and off.
using Orvel.App.Models;

namespace Orvel.Games.Quick.PenaltyShoot;

public sealed class FreezeModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.Freeze;
}

public sealed class GoldenGoalModel : TimedFeatureModel
{
    public override string Key => FeatureKeys.GoldenGoal;
}

public static class PenaltyBoosterConfigs
{
    extension(GameConfigs configs)
    {
        public FreezeModel FreezeModel => configs.Get<FreezeModel>();
        public GoldenGoalModel GoldenGoalModel => configs.Get<GoldenGoalModel>();
    }
}

public readonly record struct GoldenGoalStateChangedEvent(bool IsActive) : IEvent { public string EventName => EventNames.GoldenGoalStateChanged; }

/// <param name="ExceptionShootPointIds">Unused: <see cref="FreezeController"/> has its own list.</param>
public record struct FreezeStateChangedEvent(bool IsActive, int[]? ExceptionShootPointIds = null) : IEvent
{
    public int[] ExceptionShootPointIds { get; set; } = ExceptionShootPointIds ?? [];

    public readonly string EventName => EventNames.FreezeStateChanged;
}
