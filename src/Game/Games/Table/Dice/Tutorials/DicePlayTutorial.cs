// Tutorial for the first round of Dice: pick a number, then tap under or over.
using Orvel.Tutorial;
using Orvel.Ui.Scrolling;

namespace Orvel.Games.Table.Dice;

internal sealed class DicePlayTutorial(DiceMenu menu, SnappyScrollPicker numberPicker) : MultiButtonsClickTutorial
{
    public static DicePlayTutorial For(DiceMenu menu, DiceGameControlGroup group) => new(menu, group.NumberPicker)
    {
        ButtonsToClick = [group.Under.Object, group.Over.Object],
        HighlightObjects = [menu.Machine.Object, group.NumberPicker.Object],
        Description = "DICE.TUTORIAL.SIDE",
    };

    public override void StopTutorial()
    {
        numberPicker.OnSelectedIndexChanged -= AskAgain;
        base.StopTutorial();
    }

    protected override object[] GetDescriptionArguments() => [menu.SelectedNumber];

    protected override IEnumerable<ITutorialAction> Build()
    {
        // Skip the first step if there is only one number to pick.
        if (DiceRules.GetChoices(menu.CurrentBoard).Count() > 1)
        {
            int first = numberPicker.SelectedIndex;
            ApplyHighlight(menu.Machine.Object);
            Spotlight(numberPicker.Object);
            SetDescription(Text("DICE.TUTORIAL.NUMBER"));
            ShowPointer(numberPicker.Object, new SwipeArgs(90, -140, new Vector2(-60, 50)));
            yield return new WaitForConditionAction(() => numberPicker.SelectedIndex != first);
            // Stop the number picker at once, because the next step's text contains the picked number.
            numberPicker.StopAndSnap();
            ClearPointer();
            ClearAllHighlights();
        }
        // Update the number in the text, because the player can still turn the picker during this step.
        numberPicker.OnSelectedIndexChanged += AskAgain;
        foreach (ITutorialAction action in base.Build())
            yield return action;
    }

    private void AskAgain(int index) => Introduce();
}
