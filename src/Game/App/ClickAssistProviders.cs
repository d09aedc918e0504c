// Settings of the hint hand, which points an idle player to the next useful button.
namespace Orvel.App;

/// <param name="RepeatDelayMs">Added to the delay before the next hint if the player ignores a hint and taps another button.</param>
public sealed record ClickAssistConfig(float InactivityDelayMs, float RepeatDelayMs = 15_000, bool SuspendWhenTutorialActive = true);

public abstract class BaseClickAssist(float inactivityDelayMs)
{
    public ClickAssistConfig ClickAssistConfig { get; init; } = new(inactivityDelayMs);

    /// <summary>Despite its name, for targets right of centre: 90 puts the hint hand on their right.</summary>
    public float LeftPointerAngle { get; init; } = 90;

    /// <summary>Despite its name, for targets left of centre: 90 puts the hint hand on their right.</summary>
    public float RightPointerAngle { get; init; } = 90;

    /// <summary>Distance of the hint hand from the target's edge; negative places the hand inside.</summary>
    public float PointerRadiusOffset { get; init; } = -100;

    /// <summary>Returns the object that the hint hand points at, or null if there's nothing to suggest now.</summary>
    public abstract SceneObject? GetHintTarget();

    /// <summary>Returns whether the player still has to tap the suggested target; if not, the hint hand disappears.</summary>
    public virtual bool IsWaitingFor(SceneObject target) => true;
}

/// <param name="findFirst">Returns what the hint hand should point at instead of the play button, or null.</param>
public sealed class MainMenuClickAssistProvider(SceneObject playButton, Func<SceneObject?>? findFirst = null) : BaseClickAssist(8000)
{
    public override SceneObject GetHintTarget() => findFirst?.Invoke() ?? playButton;

    public override bool IsWaitingFor(SceneObject target) => target == GetHintTarget();
}

public sealed class WheelSpinAssistProvider : BaseClickAssist
{
    private readonly SceneObject _spinButton;

    public WheelSpinAssistProvider(SceneObject spinButton) : base(4000)
    {
        _spinButton = spinButton;
        PointerRadiusOffset = -40;
    }

    public override SceneObject GetHintTarget() => _spinButton;
}

public sealed class DailyRewardClickAssistProvider(Func<SceneObject?> targetResolver) : BaseClickAssist(4000)
{
    public override SceneObject? GetHintTarget() => targetResolver();
}
