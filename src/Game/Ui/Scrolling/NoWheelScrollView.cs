// Scroll views that ignore the mouse wheel, or all of the player's input.
namespace Orvel.Ui.Scrolling;

public class NoWheelScrollView : ScrollView
{
    public override void OnScrolled(Pointer pointer, float notches)
    {
    }
}

/// <summary>Can only be scrolled by code.</summary>
public sealed class ProgrammaticOnlyScrollView : NoWheelScrollView
{
    public ProgrammaticOnlyScrollView() => Draggable = false;
}
