// The first round, in two steps: turn the drum to a number, then say under or over.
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
        // A drum with one number can't be turned to another.
        if (DiceRules.GetChoices(menu.CurrentBoard).Count() > 1)
        {
            int first = numberPicker.SelectedIndex;
            ApplyHighlight(menu.Machine.Object);
            Spotlight(numberPicker.Object);
            SetDescription(Text("DICE.TUTORIAL.NUMBER"));
            ShowPointer(numberPicker.Object, new SwipeArgs(90, -140, new Vector2(-60, 50)));
            yield return new WaitForConditionAction(() => numberPicker.SelectedIndex != first);
            // The next notch of a wheel may be turning it already, and the host is about to name the number.
            numberPicker.StopAndSnap();
            ClearPointer();
            ClearAllHighlights();
        }
        // A wheel turns the drum notch by notch, and the first has ended the step: it can be turned on.
        numberPicker.OnSelectedIndexChanged += AskAgain;
        foreach (ITutorialAction action in base.Build())
            yield return action;
    }

    private void AskAgain(int index) => Introduce();
}
