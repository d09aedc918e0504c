// Where each screen wants the hand that shows an idle player the next useful button, and when.
namespace Orvel.App;

/// <param name="RepeatDelayMs">Added to the next wait after the player has answered a hint with another button.</param>
public sealed record ClickAssistConfig(float InactivityDelayMs, float RepeatDelayMs = 15_000, bool SuspendWhenTutorialActive = true);

public abstract class BaseClickAssist(float inactivityDelayMs)
{
    public ClickAssistConfig ClickAssistConfig { get; init; } = new(inactivityDelayMs);

    /// <summary>Where the hand stands at a target in the right half of the screen, in degrees clockwise from above.</summary>
    public float LeftPointerAngle { get; init; } = 90;

    /// <summary>The same for a target in the left half.</summary>
    public float RightPointerAngle { get; init; } = 90;

    /// <summary>How far beyond the target's edge the hand stands; less than 0 is within it.</summary>
    public float PointerRadiusOffset { get; init; } = -100;

    /// <summary>Null while there is nothing to point at.</summary>
    public abstract SceneObject? GetHintTarget();

    /// <summary>False once the player has done what the hand asks for.</summary>
    public virtual bool IsWaitingFor(SceneObject target) => true;
}

/// <param name="findFirst">What has to be tapped before the play button, as a spot for a bet; null once that is done.</param>
public sealed class MainMenuClickAssistProvider(SceneObject playButton, Func<SceneObject?>? findFirst = null) : BaseClickAssist(8000)
{
    public override SceneObject GetHintTarget() => findFirst?.Invoke() ?? playButton;

    public override bool IsWaitingFor(SceneObject target) => target == GetHintTarget();
}

public sealed class WheelSpinAssistProvider : BaseClickAssist
{
    private readonly SceneObject _spinButton;

    public WheelSpinAssistProvider(SceneObject spinButton) : base(4000) => (_spinButton, PointerRadiusOffset) = (spinButton, -40);

    public override SceneObject GetHintTarget() => _spinButton;
}

public sealed class DailyRewardClickAssistProvider(Func<SceneObject?> targetResolver) : BaseClickAssist(4000)
{
    public override SceneObject? GetHintTarget() => targetResolver();
}
