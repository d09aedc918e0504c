/*
 * Attaches four tutorials to the control group: playing, choosing a board, choosing a risk, and
 * claiming a charged slot's bonus. They share the menu's machine, and the two selection tutorials
 * draw their pictures through `PlinkoPreviews`. The group's selectors must exist before `Add`
 * runs, since it hands them to the tutorials.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Plinko;

internal static class PlinkoTutorials
{
    /// <summary>Adds the tutorials to the control panel, so that they only run while the panel is shown.</summary>
    public static void Add(GameControlGroup group, PlinkoMainMenu menu)
    {
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        group.Object
            .With(new ClickTutorial
            {
                ButtonToClick = group.Object.Child("Play"),
                HighlightObjects = [menu.Machine.Object],
                Description = "PLINKO.TUTORIAL.PLAY",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = menu.Machine,
                Description = "PLINKO.TUTORIAL.ROWS",
                Anim = () => PlinkoPreviews.Boards(menu, boards),
            })
            .With(new RiskSelectionTutorial(menu.Machine.SlotController)
            {
                Selector = risks,
                Machine = menu.Machine,
                Anim = () => PlinkoPreviews.Risks(menu, risks),
            })
            .With(new BasketWithAdsTutorial(menu.Machine));
    }
}

internal sealed class RiskSelectionTutorial(SlotController slotController) : BaseRiskSelectionTutorial
{
    /// <summary>
    /// Queried from the spawned slots on each read, so a list built after the slots change holds
    /// the new ones.
    /// </summary>
    protected override IEnumerable<SceneObject> MultipliersToHighlight => slotController.SpawnedSlots.Select(static slot => slot.Object);
}

internal sealed class BasketWithAdsTutorial : BaseTutorial
{
    private readonly BasePlinkoMachine _machine;

    public BasketWithAdsTutorial(BasePlinkoMachine machine) => (_machine, TutorialType) = (machine, TutorialType.BasketWithAds);

    /// <summary>
    /// An iterator: the highlighting below runs only once the actions are enumerated, not when
    /// `Build` is called.
    /// </summary>
    protected override IEnumerable<ITutorialAction> Build()
    {
        // Throws if no slot is fully charged, so start this tutorial only when one is.
        Slot slot = _machine.SlotController.SpawnedSlots.First(static slot => slot.CurrentChargeState == Slot.ChargeState.ChargeCompleted);
        // Keep the board below the bright plate that `Spotlight` puts behind the slot.
        ApplyHighlight(_machine.Object, clickable: false, TutorialOrder.Plate - 1);
        Spotlight(slot.Object);
        // Shows the multiplier with the bonus applied: a slot of 2 with a bonus multiplier of 5
        // reads 10.
        SetDescription(Text("BONUS_WITH_ADS.TUTORIAL.DESCRIPTION", slot.Multiplier * slot.ChargeableSlot!.BonusMultiplier));
        yield return new WaitForClickAction(slot.RewardedButton.Object, autoHighlight: false, PointerArgs.Hand);
    }
}
