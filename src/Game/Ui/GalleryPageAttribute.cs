// Marks a method that builds a page of the gallery, in which developers look at the game's controls and screens.
namespace Orvel.Ui;

/// <summary>The marked method returns the page's content; a void method instead runs after the game's main screen has opened.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Saves the player's account in the gallery's own folder; other pages start with a new account each time.</summary>
    public bool KeepsAccount { get; init; }
}
