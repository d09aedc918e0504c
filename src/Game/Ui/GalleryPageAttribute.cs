// Marks a method as a page of the gallery, in which developers look at the game's controls and screens.
namespace Orvel.Ui;

/// <summary>A page's method returns the content to show. A void method instead runs on the game's main screen, for example to open a popup.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Saves the player's account in the gallery's own folder; other pages start with a new account each time.</summary>
    public bool KeepsAccount { get; init; }
}
