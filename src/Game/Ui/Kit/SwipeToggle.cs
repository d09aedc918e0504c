// A switch that can be tapped or swiped.
namespace Orvel.Ui.Kit;

public sealed class SwipeToggle : Toggle, IDragHandler
{
    /// <summary>The shortest sideways drag that counts, in canvas units.</summary>
    public float MinSwipeDistance { get; init; } = 40;

    void IDragHandler.OnDragStarted(Pointer pointer) { }

    void IDragHandler.OnDragged(Pointer pointer) { }

    void IDragHandler.OnDragEnded(Pointer pointer)
    {
        float distance = pointer.Position.X - pointer.Start.X;
        if (Interactable && Math.Abs(distance) >= MinSwipeDistance)
            IsOn = distance > 0;
    }
}
