// Marks a board whose empty upper corners leave room for buttons.
namespace Orvel.Ui;

public sealed class FreeCorners : Component
{
    /// <summary>Width and height of the empty triangle in each upper corner of the board's rect.</summary>
    public Vector2 Size { get; set; }
}
