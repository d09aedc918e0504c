// Marks a method that builds a page of the developers' gallery.
namespace Orvel.Ui;

/// <summary>Methods that return nothing are called after the game's main screen has opened.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Keeps the player's account when the gallery is closed.</summary>
    public bool KeepsAccount { get; init; }
}
