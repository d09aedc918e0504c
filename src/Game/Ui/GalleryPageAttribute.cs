// Marks a method that builds a page of the developers' gallery, in which widgets and screens can be tried one by one.
namespace Orvel.Ui;

/// <summary>
/// Add it to a static method without parameters that returns the page's object. A method that returns nothing is called after the game's
/// main screen has opened, e.g. to open a menu there.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Keeps the player's account when the gallery is closed. Other pages start with a new player each time.</summary>
    public bool KeepsAccount { get; init; }
}
