// Control panel of Dice, with a number picker between the "under" and "over" buttons.
using Orvel.Ui.Controls;
using Orvel.Ui.Scrolling;

namespace Orvel.Games.Table.Dice;

public enum SideButtonState { Inactive = 0, Active = 1, Selected = 2 }

public sealed class DiceGameControlGroup : GameControlGroup
{
    private const float Height = 262, Depth = 14, PickerWidth = 256, Gap = 20;

    /// <summary>
    /// This and both sides are null until BuildSides has run.
    /// </summary>
    public SnappyScrollPicker NumberPicker { get; private set; } = null!;
    public DiceSide Under { get; private set; } = null!;
    public DiceSide Over { get; private set; } = null!;

    public SceneObject BuildSides(float width, Action playUnder, Action playOver)
    {
        // The sides share what the picker and a gap on each side of it leave: a width of 900 gives
        // (900 - 256) / 2 - 20 = 302 each.
        var size = new Vector2((width - PickerWidth) / 2 - Gap, Height);
        SceneObject row = new SceneObject("Sides") { Size = new Vector2(width, Height + Depth) }.With(
            DiceSide.Build(isUnder: true, size, playUnder).Left(0, Depth / 2).Out(out DiceSide under),
            SnappyScrollPicker.Build(PickerWidth, Height + 24, 94).At(0, -5).Named("Numbers").Out(out SnappyScrollPicker picker),
            DiceSide.Build(isUnder: false, size, playOver).Right(0, Depth / 2).Out(out DiceSide over));
        Under = under;
        NumberPicker = picker;
        Over = over;
        // The click assist needs the finished button, so it is set here, with "under" as its
        // target.
        ClickAssistProvider = new MainMenuClickAssistProvider(under.Object);
        return row;
    }

    public void SetMultipliers(float underMultiplier, float overMultiplier)
    {
        Under.Multiplier = underMultiplier;
        Over.Multiplier = overMultiplier;
    }

    public void SetSideButtonStatesIdle()
    {
        Under.State = Over.State = SideButtonState.Active;
        NumberPicker.Object.Interactable = true;
    }

    public void SetSideButtonStatesPlaying(bool isUnder)
    {
        (isUnder ? Under : Over).State = SideButtonState.Selected;
        (isUnder ? Over : Under).State = SideButtonState.Inactive;
        // Locks the picker and, through the check in DiceMenu.Choose, the number line too. A new
        // choice during the roll would call SetSelectedNumber on the machine, which replaces the
        // verdict and the number it refers to.
        NumberPicker.Object.Interactable = false;
    }
}
