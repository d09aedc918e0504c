// Marks a method that builds a page of the developers' gallery.
namespace Orvel.Ui;

/// <summary>A method that returns void, not a page, is called after the game's main screen has opened.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Saves the player's account in the gallery's own folder; other pages start with a new account each time.</summary>
    public bool KeepsAccount { get; init; }
}
