// Scroll views that the player moves in fewer ways.
namespace Orvel.Ui.Scrolling;

public class NoWheelScrollView : ScrollView
{
    public override void OnScrolled(Pointer pointer, float notches)
    {
    }
}

/// <summary>Only code moves it.</summary>
public sealed class ProgrammaticOnlyScrollView : NoWheelScrollView
{
    public ProgrammaticOnlyScrollView() => Draggable = false;
}
