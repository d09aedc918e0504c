// Marks a board whose empty upper corners leave room for buttons.
namespace Orvel.Ui;

public sealed class FreeCorners : Component
{
    /// <summary>Size of the empty triangle that each upper corner of the game's board leaves for buttons.</summary>
    public Vector2 Size { get; set; }
}
