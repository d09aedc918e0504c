// Tells the screen that a board leaves its upper corners empty, so that buttons may stand there.
namespace Orvel.Ui;

/// <summary>Sits on the board. Without it the whole of the board's rect stays free of buttons.</summary>
public sealed class FreeCorners : Component
{
    /// <summary>The empty triangle at each upper corner of the board's rect: how far it reaches inwards, and how far down.</summary>
    public Vector2 Size { get; set; }
}
