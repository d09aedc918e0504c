// Simple tutorials that highlight some objects, show a sentence and wait for a click.
using Orvel.Play;

namespace Orvel.Tutorial;

public abstract class BaseClickTutorial : BaseTutorial
{
    /// <summary>Objects to highlight besides the buttons, such as the board.</summary>
    public IReadOnlyList<SceneObject> HighlightObjects { get; init; } = [];

    /// <summary>Localization key of the text that the host character says.</summary>
    public string? Description { get; init; }

    public Vector2 DescriptionOffset { get; init; } = DefaultDescriptionOffset;
    public PointerArgs? PointerArgs { get; init; } = PointerArgs.Hand;

    /// <summary>Fills the description's placeholder with the current payout of the running round.</summary>
    public bool ShowsCurrentWin { get; init; }

    /// <summary>Returns the values for the description's placeholders.</summary>
    protected virtual object[] GetDescriptionArguments() =>
        ShowsCurrentWin ? [LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(Object.FindAbove<BaseMainMenuWithoutType>()!.CurrentReward, 100_000)] : [];

    protected void Introduce()
    {
        ApplyHighlight(HighlightObjects);
        if (Description != null)
            SetDescriptionWithPosition(Text(Description, GetDescriptionArguments()), ScreenAnchorPreset.LowerCenter, DescriptionOffset);
    }
}

public class ClickTutorial : BaseClickTutorial
{
    public SceneObject? ButtonToClick { get; init; }

    protected override IEnumerable<ITutorialAction> Build()
    {
        Introduce();
        yield return new WaitForClickAction(ButtonToClick, pointerArgs: PointerArgs);
    }
}

/// <summary>Waits for a click on any of several buttons.</summary>
public class MultiButtonsClickTutorial : BaseClickTutorial
{
    public IReadOnlyList<SceneObject> ButtonsToClick { get; init; } = [];

    /// <summary>The objects at which a hand points; by default, all of <see cref="ButtonsToClick"/>.</summary>
    public IReadOnlyList<SceneObject>? PointerTargets { get; init; }

    protected override IEnumerable<ITutorialAction> Build()
    {
        Introduce();
        ShowPointers(PointerTargets ?? ButtonsToClick, PointerArgs);
        yield return new WaitForAnyTargetClickAction(ButtonsToClick);
    }
}

/// <summary>A click tutorial whose description shows the current payout of the running round.</summary>
public sealed class CollectTutorial : ClickTutorial
{
    public CollectTutorial() => ShowsCurrentWin = true;
}
