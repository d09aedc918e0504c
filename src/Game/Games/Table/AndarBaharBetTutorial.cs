// Tutorial of Andar Bahar and Sic Bo: the chip row, then the game's own steps.
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Table;

public sealed class AndarBaharBetTutorial : BaseTutorial
{
    public required CarouselBetController BetController { get; init; }

    /// <summary>Index of the chip that the hand points at.</summary>
    public int CarouselTargetIndex { get; init; }

    public required TutorialStepDescription BetAmountStep { get; init; }
    public required IReadOnlyList<TutorialClickStep> TutorialSteps { get; init; }

    protected override IEnumerable<ITutorialAction> Build()
    {
        List<SceneObject> chips = BetController.Items;
        Spotlight(BetController.Root);
        BetAmountStep.Show(this);
        ShowPointer(chips.ElementAtOrDefault(CarouselTargetIndex) ?? chips[0], PointerArgs.Hand);
        yield return new WaitForAnyTargetClickAction(chips, autoHighlight: false, autoClearHighlight: false);
        ClearPointer();
        ClearAllHighlights();
        yield return new WaitForSecondsAction(0.3f);
        foreach (TutorialClickStep step in TutorialSteps)
            yield return step;
    }
}
