// Teach the player to take another risk.
using Orvel.App.Models;
using Orvel.Ui.Selection;

namespace Orvel.Tutorial;

/// <summary>For a row of risks.</summary>
public class BaseRiskSelectionTutorial : BaseSelectionTutorial
{
    public BaseRiskSelectionTutorial() => (TutorialType, Description) = (TutorialType.RiskSelection, "RISK_SELECTION.TUTORIAL");

    public required RiskSelector Selector { get; init; }
    public PointerArgs PointerArgs { get; init; } = PointerArgs.Hand;

    /// <summary>What shows the multipliers that the risk changes; the host keeps clear of them.</summary>
    protected virtual IEnumerable<SceneObject> MultipliersToHighlight => [];

    protected override IEnumerable<ITutorialAction> Build()
    {
        yield return WaitForMachine();
        ApplyHighlight(MultipliersToHighlight, clickable: false, TutorialOrder.Focus);
        foreach (ITutorialAction action in Choose(Selector, PointerArgs))
            yield return action;
    }
}

/// <summary>For risks that are turned like pages.</summary>
public class RiskPagingTutorial : BaseSelectionTutorial
{
    public RiskPagingTutorial() => (TutorialType, Description) = (TutorialType.RiskSelection, "RISK_SELECTION.TUTORIAL");

    /// <summary>The control that turns to another risk, a part of its selector.</summary>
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
        // A press turns the page or asks for a video.
        int chosen = risks.SelectedIndex;
        yield return new WaitForConditionAction(() => risks.SelectedIndex != chosen || IsRewardedRequested);
    }
}
