// Leads the player to an item of a menu that may be folded.
using System.Collections;
using Orvel.Ui.Widgets;

namespace Orvel.Tutorial;

public sealed class FoldedClickStep : TutorialClickStep
{
    protected override IEnumerator Execute(TutorialContext context)
    {
        SceneObject entry = ClickTargets[0];
        ExpandableMenuButton fold = entry.FindAbove<ExpandableMenuButton>()!;
        using var click = new OneShotClickCatcher(entry);
        while (!click.IsClicked)
        {
            bool isOpen = fold.IsOpen;
            // Wait until the menu has unfolded, because its items can't be tapped before.
            yield return Wait.Until(() => !isOpen || entry.Interactable || !fold.IsOpen);
            SceneObject target = isOpen ? entry : fold.ToggleButton.Object;
            context.Tutorial.ApplyHighlight(target, sortingOrder: TutorialOrder.Focus);
            context.Tutorial.ShowPointer(target, PointerArgs);
            yield return Wait.Until(() => click.IsClicked || fold.IsOpen != isOpen);
            context.Tutorial.ClearPointer();
            context.Tutorial.ClearHighlight(target);
        }
    }
}
