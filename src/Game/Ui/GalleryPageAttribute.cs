// Marks a method that makes a page of the gallery, which shows widgets and screens separately.
namespace Orvel.Ui;

/// <summary>
/// Add it to a static method without parameters that returns the page. A method without a result can open a menu or start an
/// animation instead: it's called after the game's main screen has opened.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Keeps the player's account after the window closes. Other pages start with a new player each time.</summary>
    public bool KeepsAccount { get; init; }
}
