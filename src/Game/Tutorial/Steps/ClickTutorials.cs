// The tutorials that most games need: a few lit things, a sentence, and a click.
using Orvel.Play;

namespace Orvel.Tutorial;

public abstract class BaseClickTutorial : BaseTutorial
{
    /// <summary>Lit besides the buttons, such as the board.</summary>
    public IReadOnlyList<SceneObject> HighlightObjects { get; init; } = [];

    /// <summary>The key of what the host says.</summary>
    public string? Description { get; init; }

    public Vector2 DescriptionOffset { get; init; } = DefaultDescriptionOffset;
    public PointerArgs? PointerArgs { get; init; } = PointerArgs.Hand;

    /// <summary>The description has a place for what the running round would pay now.</summary>
    public bool TellsReward { get; init; }

    /// <summary>What fills the places of the description, at the moment it is shown.</summary>
    protected virtual object[] GetDescriptionArguments() =>
        TellsReward ? [LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(Object.FindAbove<BaseMainMenuWithoutType>()!.CurrentReward, 100_000)] : [];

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

/// <summary>Any one of several buttons will do.</summary>
public class MultiButtonsClickTutorial : BaseClickTutorial
{
    public IReadOnlyList<SceneObject> ButtonsToClick { get; init; } = [];

    /// <summary>Without any, each button has a pointer.</summary>
    public IReadOnlyList<SceneObject>? PointerTargets { get; init; }

    protected override IEnumerable<ITutorialAction> Build()
    {
        Introduce();
        ShowPointers(PointerTargets ?? ButtonsToClick, PointerArgs);
        yield return new WaitForAnyTargetClickAction(ButtonsToClick);
    }
}

/// <summary>Its description tells what the running round would pay now.</summary>
public sealed class CollectTutorial : ClickTutorial
{
    public CollectTutorial() => TellsReward = true;
}
