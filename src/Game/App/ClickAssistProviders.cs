// Settings of the hint hand, which points an idle player to the next useful button.
namespace Orvel.App;

/// <param name="RepeatDelayMs">Extra delay before the next hint, after the player pressed a button while a hint was visible.</param>
public sealed record ClickAssistConfig(float InactivityDelayMs, float RepeatDelayMs = 15_000, bool SuspendWhenTutorialActive = true);

public abstract class BaseClickAssist(float inactivityDelayMs)
{
    public ClickAssistConfig ClickAssistConfig { get; init; } = new(inactivityDelayMs);

    /// <summary>Position of the hint hand around a target with more room on its left, in degrees: 0 is above, 90 to the right.</summary>
    public float LeftPointerAngle { get; init; } = 90;

    /// <summary>Position of the hint hand around a target with more room on its right, in degrees: 0 is above, 90 to the right.</summary>
    public float RightPointerAngle { get; init; } = 90;

    /// <summary>The hand's distance from the target's edge; negative is inside.</summary>
    public float PointerRadiusOffset { get; init; } = -100;

    /// <summary>Returns null while there is nothing to point at.</summary>
    public abstract SceneObject? GetHintTarget();

    /// <summary>Returns false once the player has followed the hint, which hides the hand.</summary>
    public virtual bool IsWaitingFor(SceneObject target) => true;
}

/// <param name="findFirst">Returns the object to tap before the play button, or null if there's none.</param>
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
