// Marks a board whose upper corners are empty, so that buttons can be placed there. Without this component, buttons stay outside the
// board's rect.
namespace Orvel.Ui;

public sealed class FreeCorners : Component
{
    /// <summary>Width and height of the empty triangle in each upper corner of the board's rect.</summary>
    public Vector2 Size { get; set; }
}
