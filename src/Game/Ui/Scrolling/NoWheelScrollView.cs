// Scroll views that ignore the mouse wheel, or all of the player's input.
namespace Orvel.Ui.Scrolling;

public class NoWheelScrollView : ScrollView
{
    public override void OnScrolled(Pointer pointer, float notches)
    {
    }
}

public sealed class ProgrammaticOnlyScrollView : NoWheelScrollView
{
    public ProgrammaticOnlyScrollView() => Draggable = false;
}
