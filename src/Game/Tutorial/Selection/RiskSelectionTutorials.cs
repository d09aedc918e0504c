using Orvel.App.Models;
using Orvel.Ui.Selection;

namespace Orvel.Tutorial;

/// <summary>Teaches the player to choose from a row of risk buttons.</summary>
public class BaseRiskSelectionTutorial : BaseSelectionTutorial
{
    public BaseRiskSelectionTutorial()
    {
        TutorialType = TutorialType.RiskSelection;
        Description = "RISK_SELECTION.TUTORIAL";
    }

    public required RiskSelector Selector { get; init; }
    public PointerArgs PointerArgs { get; init; } = PointerArgs.Hand;

    /// <summary>Objects that show the selected risk's multipliers. They are highlighted, and the host character avoids covering highlights.</summary>
    protected virtual IEnumerable<SceneObject> MultipliersToHighlight => [];

    protected override IEnumerable<ITutorialAction> Build()
    {
        yield return WaitForMachine();
        ApplyHighlight(MultipliersToHighlight, clickable: false, TutorialOrder.Focus);
        foreach (ITutorialAction action in Choose(Selector, PointerArgs))
            yield return action;
    }
}

/// <summary>Teaches the player to use a control that shows one risk at a time.</summary>
public class RiskPagingTutorial : BaseSelectionTutorial
{
    public RiskPagingTutorial()
    {
        TutorialType = TutorialType.RiskSelection;
        Description = "RISK_SELECTION.TUTORIAL";
    }

    /// <summary>The button that switches to another risk, inside the selector.</summary>
    public required SceneObject ClickTarget { get; init; }

    public PointerArgs PointerArgs { get; init; } = PointerArgs.Hand;

    protected virtual IEnumerable<SceneObject> ExtraHighlights => [];

    protected override IEnumerable<ITutorialAction> Build()
    {
        yield return WaitForMachine();
        BaseSelector risks = ClickTarget.FindAbove<BaseSelector>()!;
        Introduce(risks.Root);
        ApplyHighlight(ExtraHighlights);
        ShowPointer(ClickTarget, PointerArgs);
        // Wait until the tap has selected another risk, or requested the video that unlocks it.
        int chosen = risks.SelectedIndex;
        yield return new WaitForConditionAction(() => risks.SelectedIndex != chosen || IsRewardedRequested);
    }
}
