// The gallery lets developers look at the game's controls and screens.
namespace Orvel.Ui;

/// <summary>Marks a method that returns a gallery page, or changes the game's main screen.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The game that the page runs, or whose configuration it reads.</summary>
    public OrvelApp App { get; init; } = OrvelApp.Plinko;

    /// <summary>Saves the player's account in the gallery's own folder; other pages start with a new account each time.</summary>
    public bool KeepsAccount { get; init; }
}
